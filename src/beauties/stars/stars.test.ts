/*
 * Plays the sky of stars through its real scene: filling a constellation, changing who shines,
 * washing attributes, and reading them in their panel. The helpers look up the scene, its page and
 * its stars anew at each call, because turning pages and coming back rebuild them. Results are
 * read from the screen and from the player's data alike, so a test notices when the two drift
 * apart. The last table of cases leaves the scene out and asks the rules for free places directly.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getCommConfInt } from '../../data/configdata';
import { getBeautyDb, getProfileDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Node } from '../../engine';
import { stage, Toggle } from '../../engine';
import { BEAUTY_STARS_REBUILD_BEST, COMMCONF_BEAUTY_STARS_OPEN_LVL, create, TBeautyStarsInfoSchema } from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { beautygalaxyscene } from './beautygalaxyscene';
import type { beautygalaxystars } from './beautygalaxystars';
import { getBeautyGalaxyUnequipSoltData, getBeautyGalaxyUnequipSoltList, isBeautyGalaxyAbleToEquip } from './freestars';

const STARDUST = 28;
/** One for each place of the first constellation: three of them bold, as its second condition wants. */
const COMPANY = [30012, 30004, 30007, 30021, 30024];
/** She may shine in the second. */
const NEXT = 30016;
/**
 * Turns ids into a stock of one each: [30012, 30004] becomes 30012: 1 and 30004: 1.
 */
const owned = (ids: readonly number[]) => Object.fromEntries(ids.map((id) => [id, 1]));

type Game = Awaited<ReturnType<typeof play>>;
const sky = () => getCurrentSceneScript() as beautygalaxyscene;
const page = (index = 0) => sky().pages.getPageviewItem(index) as beautygalaxystars;
const star = (k: number) =>
  page()
    .node.find('group0')!
    .children.filter(({ name }) => name === 'star')[k];
/**
 * Counts rows of the open picker, so it works only while that panel is up.
 */
const choice = (i: number) => stage.scene!.find('cells')!.find('content')!.children[i].getChild('btnSelecet');
const isMarked = (k: number) => star(k).getComponent(Toggle)!.checked;
const isDotted = (k: number) => star(k).getChild('redpoint')!.active;
/**
 * The old name is put back before the wait, which relies on the tap having found its node by the
 * time the call returns. Without a name of its own, the first node with the shared name would be
 * tapped instead.
 */
async function tapOne(game: Game, node: Node | null): Promise<void> {
  const { name } = node!;
  node!.name = 'thisone';
  const done = game.tap('thisone');
  node!.name = name;
  await done;
}

/**
 * Only the company is made fond of the player. Whoever comes with the extra items is owned but has
 * no favour yet, so she lights no red point until a test raises it.
 */
async function enterSky(items: Record<number, number> = {}): Promise<Game> {
  const game = await play({ level: 40, items: { ...owned(COMPANY), ...items } });
  for (const id of COMPANY) getBeautyDb(id)!.shfavorlvl = 1;
  await game.go('BeautyOwnScene');
  await game.tap('btnGalaxy');
  await game.run(3);
  return game;
}
/** Sends somebody up to an empty star. */
async function light(game: Game, k: number, candidate: number): Promise<void> {
  await tapOne(game, star(k).getChild('btnAdd'));
  await tapOne(game, choice(candidate));
}

// The second constellation is out of reach until all five places of the first are lit, and the
// page turns back by itself.
test('a constellation is filled star by star, and the next one waits for it', async () => {
  const game = await enterSky({ [NEXT]: 1 });
  expect([game.node('titlebg')?.text, game.node('wash')?.text]).toEqual(['提灯座', expect.stringContaining('0/240')]);
  expect(isMarked(0)).toBe(true);
  await game.tap('btnright');
  await game.run(1.5);
  expect([game.toast(), sky().curPageIndex]).toEqual([expect.stringContaining('先把这个星座点满'), 0]);
  // Quick taps pass several before the first of them turns back, and a tap on the way back changes nothing.
  for (const _ of [1, 2, 3]) await game.tap('btnright');
  // Read before any time passes: the index moves with the tap, and the turn back comes only later.
  expect(sky().curPageIndex).toBeGreaterThan(1);
  await game.run(0.8);
  await game.tap('btnright');
  await game.run(3);
  expect(sky().curPageIndex).toBe(0);

  // Each of the five is fond enough and may shine at one of the places, so no place goes without a
  // red point.
  expect([0, 1, 2, 3, 4].map(isDotted)).toEqual([true, true, true, true, true]);
  // Of three who may shine there the player knows one.
  await tapOne(game, star(0).getChild('btnAdd'));
  // Her button can't be used, so the tap chooses nobody and the picker stays open.
  await tapOne(game, choice(1));
  expect(game.node('beautygalaxyselectone')).not.toBeNull();
  await game.tap('btnclose');
  // The picker lists candidates in the order of the table, so her index there is also her row.
  for (const [k, id] of COMPANY.entries()) await light(game, k, sky().galaxy[0].grids[k].beauties.indexOf(id));
  const stars = getUserDb('loginDataOut')!.mbeautystarsinfo[1];
  // Number keys come out in ascending order, so the records line up with the places and can be
  // compared with the company directly.
  expect(Object.values(stars.mbeautystarsgridinfo).map(({ ibeautyid }) => ibeautyid)).toEqual(COMPANY);
  expect([0, 1, 2, 3, 4].some(isDotted)).toBe(false);
  expect(stars.vexattr).toContain(11);
  expect(stars.vexpkattr).toContainEqual(expect.objectContaining({ itype: 3, ivalue: 120 }));
  await game.tap('btnright');
  await game.run(1.5);
  expect([game.node('titlebg')?.text, sky().curPageIndex]).toEqual(['渡船座', 1]);
  await game.tap('btnleft');
  await game.run(1);
  // Moves the mark away from the star that was lit last, so that the return below can show that
  // the choice is kept.
  await tapOne(game, star(2));
  await game.tap('btnright');
  await game.run(1);
  // Back again: one star for each place, and the one that is marked is the one on the paper.
  await game.tap('btnleft');
  await game.run(1);
  expect(
    page()
      .node.find('group0')!
      .children.filter(({ name }) => name === 'star'),
  ).toHaveLength(5);
  // Five places need four lines, as each star but the first is joined to the one before; more
  // would mean that an earlier build was left behind.
  expect(
    page()
      .node.find('group0')!
      .children.filter(({ name }) => name === 'line'),
  ).toHaveLength(4);
  expect([sky().curGridIndex, isMarked(2)]).toEqual([2, true]);
  await game.tap('btnClose');
  await game.run(2);
  expect(stage.sceneName).toBe('BeautyOwnScene');
  // Somebody who can light one of the next: that is where the red point leads.
  getBeautyDb(NEXT)!.shfavorlvl = 1;
  await game.tap('btnGalaxy');
  await game.run(3);
  expect(sky().curPageIndex).toBe(1);
});

// Lighting the second star moves the mark there, so the next tap on the first star is a choosing
// one and must not open the picker.
test('a first tap chooses a star, a second one changes who shines there', async () => {
  const game = await enterSky();
  await light(game, 0, 0);
  await light(game, 1, 0);
  await tapOne(game, star(0));
  expect([sky().curGridIndex, game.node('beautygalaxyselectone')]).toEqual([0, null]);
  await tapOne(game, star(0));
  expect(game.node('beautygalaxyselectone')?.text).toContain('已激活');
});

// The 22 stardust are used up exactly: a single wash takes 2, and the multiple one takes the 20
// that are left.
test('washing costs stardust and is only an offer until it is taken over', async () => {
  const game = await enterSky({ [STARDUST]: 22, 1: 100_000 });
  // Adds up the score of all generals, so a gain shows whichever of them it reaches.
  const power = () => Object.values(getUserDb('loginDataOut')!.mallgeneral).reduce((sum, { iscore }) => sum + iscore, 0);
  const grid = () => getUserDb('loginDataOut')!.mbeautystarsinfo[1].mbeautystarsgridinfo[1];
  await game.tap('btnWash');
  // An empty star can't be washed: the player is told so and keeps the dust.
  expect([game.toast(), game.item(STARDUST)]).toEqual([expect.stringContaining('还暗着'), 22]);
  await light(game, 0, 0);
  await game.tap('btnReplace');
  await game.tap('btnWash');
  // The new value lies beside the old one, which is still 0 here, until it is taken over.
  expect([game.item(STARDUST), grid().iattrval1, sky().wash.canReplace]).toEqual([20, 0, true]);
  await game.tap('toggleMulti');
  await game.tap('btnWash');
  expect(game.item(STARDUST)).toBe(0);
  // Both are noted now because taking over clears the offer and changes the power.
  const [before, offered] = [power(), grid().iattrnewval1];
  expect(offered).toBeGreaterThan(0);
  await game.tap('btnReplace');
  expect([grid().iattrval1, grid().iattrnewval1, sky().wash.canReplace]).toEqual([offered, 0, false]);
  expect(power()).toBeGreaterThan(before);
  await game.tap('btnWash');
  // A wash that can't be paid leaves neither a debt nor an offer.
  expect([game.item(STARDUST), grid().iattrnewval1]).toEqual([0, 0]);
  // Whoever lacks dust hears where it comes from.
  await game.tap('commoniteminfopanel/btnclose');
  // Wherever it is touched, a way to wash is chosen first, and what it takes explained then.
  await game.tap('toggleAdvance/cost1');
  expect([sky().wash.curWashMode, game.node('commoniteminfopanel')]).toEqual([BEAUTY_STARS_REBUILD_BEST, null]);
  await game.tap('toggleAdvance/cost1');
  expect(game.node('commoniteminfopanel')).not.toBeNull();
  await game.tap('btnclose');
  await game.tap('btnAttr');
  expect(game.node('beautygalaxyattrpanel')?.text).toContain(String(offered));
});

// The same panel is shown twice, first with nine rows and somebody's values, then with five rows
// and no record, so anything left from the first showing would be seen.
test('the attribute panel: nobody’s sky after somebody’s, and lists longer than its rows', async () => {
  const game = await play({ level: 40 });
  // The same 1550 is used in both ways: as hundredths of a percent it is 15.5, shown as +15%, and
  // as a plain number it stays +1550.
  const extra = { condi_type: 1, condi_external: 0, condi_num: 5, attr_type: 7, stars_desc: '都在' };
  const extras = new Map([
    [1, { ...extra, num_type: 1, attr_num: '1550' }],
    [2, { ...extra, num_type: 0, attr_num: '1550' }],
  ]);
  const types = ['3', '4', '5', '7', '8', '9', '10', '13', '14'];
  const [vbasepkattr, vexpkattr] = [[{ itype: 3, ivalue: 77 }], [{ itype: 3, ivalue: 120 }]];
  const stars = create(TBeautyStarsInfoSchema, { istarsid: 1, vbasepkattr, vexpkattr, vexattr: [2] });
  const panel = await game.open('beauty/beautygalaxyattrpanel', '1|2', types, extras, stars);
  const rows = () => game.node('nodeBaseAttrs') && stage.scene!.find('nodeBaseAttrs')!.children.filter(({ active }) => active);
  expect(rows()).toHaveLength(9);
  expect(game.node('beautygalaxyattrpanel')?.text).toMatch(/77.*\(\+120\)/s);
  expect(game.node('nodeExtAttrs')?.text).toMatch(/\+15%.*\+1550/s);
  panel.show(getCurrentSceneScript(), '1|2', types.slice(0, 5), extras, null);
  await game.run(0.6);
  expect(rows()).toHaveLength(5);
  // Neither the base value of 77 nor the bracket for the extra one may survive from the first
  // showing.
  expect(game.node('nodeBaseAttrs')?.text).not.toMatch(/77|\(/);
});

// The number beside each id is her favour; 0 means that she is owned but not fond. In the third
// case the first known candidate has 0 and decides for the place, although the other has 1. In the
// fourth there is a free place, but the constellation to be filled now is still the first.
test.each([
  ['nobody who could shine', {}, false],
  ['somebody for the first constellation', { 30012: 1 }, true],
  ['only the first whom the player knows counts', { 30012: 0, 30023: 1 }, false],
  ['somebody for a later constellation only', { 30016: 1 }, false],
])('free stars: %s', async (_who, hearts, able) => {
  await play({ level: 40, items: owned(Object.keys(hearts).map(Number)) });
  for (const [id, favour] of Object.entries(hearts)) getBeautyDb(Number(id))!.shfavorlvl = favour;
  expect([isBeautyGalaxyAbleToEquip(), getBeautyGalaxyUnequipSoltData() !== false]).toEqual([able, true]);
  // One level below the opening there is no answer at all, whoever the player knows.
  getProfileDb()!.shlvl = getCommConfInt(COMMCONF_BEAUTY_STARS_OPEN_LVL) - 1;
  expect([isBeautyGalaxyAbleToEquip(), getBeautyGalaxyUnequipSoltList()]).toEqual([false, false]);
});
