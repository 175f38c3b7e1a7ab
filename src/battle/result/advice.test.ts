/*
 * Plays the game through a test harness up to a lost campaign battle, then checks what `advice()`
 * says and where its way leads. `advice()` works from live data, namely the `pkReport` and the
 * line-up, beauties, items and free tries of the moment, so these have to be arranged before it is
 * asked. Free help outranks much of the rest, therefore `fetchAll` uses it up where a test wants
 * to hear of something else. The first tests compare texts alone; those built on `lose` open the
 * result panel and mostly follow the advice to the promised step.
 */
import { expect, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { monsters } from '../../../gateway/battle/fighter';
import type { Settings } from '../../../gateway/settings';
import { play } from '../../../tests/game';
import { FightType } from '../../data/constants';
import { getGeneralDb, getLoginDataOut, getOnLineList, getProfileDb, ownBeauties, ownGenerals } from '../../data/datamanager';
import { saveLocalUserData } from '../../data/localrecords';
import { getUserDb, setUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_GOLD_LVL,
  ITEMID_ADVANCED_WANTED,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_PRIMARY_WANTED,
  LINEUP_GENERAL_TEAM_PVE as itype,
  PK_RET_FAIL,
  PK_RET_WIN,
} from '../../proto';
import { resmanager } from '../../shell/resmanager';
import { foeline } from '../lineup/foeline';
import { advice } from './advice';

const HOUR = 3600;
const BOOKS = { [ITEMID_MONEY]: 1e6, [ITEMID_GENERAL_EXP_STUFF]: 1e6 };
/** Takes the place of somebody of fire. */
const SPEARWOMAN = 20_001;
const PUPIL = 20_097;
const [NEEDLES, GOLDEN_CHEST] = [17, 1006];
/** Wooden ones, whom fire beats, and some without an element. */
const [WOOD, ARMOUR] = ['4013|4022|4043|4062', '3051'];
const told = () => advice().map(({ text }) => text);

/** No beauty is free to go with anybody. */
function takeBeauties(): void {
  // `company` takes a beauty for free while her `igeneralid` is zero; `||=` fills in just those
  // and keeps existing partners, so a second call changes nothing.
  for (const beauty of ownBeauties()) beauty.igeneralid ||= SPEARWOMAN;
}
/** Nothing lies there to be fetched, and only so many talents wait. */
function fetchAll(talents = 0): void {
  const profile = getProfileDb()!;
  takeBeauties();
  profile.stquickkilldb!.ifreetime = 0;
  for (const draws of Object.values(profile.mlotterydb)) draws.ifreetimes = 0;
  for (const trial of Object.values(profile.minstancedb)) trial.ipktimes = 9;
  getLoginDataOut('sttalentdb')!.italentnums = talents;
}

// The texts must match in number, too. In the first row the empty place is help in hand, so growth
// comes second and the cut at two drops whatever waits. In the third nothing is in hand or can be
// paid for, which leaves the free tries alone.
test.each<[string, Partial<Settings>, places: number, foes: string, ...told: string[]]>([
  ['an empty place comes first', { level: 12, items: BOOKS }, 4, ARMOUR, '空着位子', '还没练到头'],
  ['then somebody at home whom these foes fear', { items: { [SPEARWOMAN]: 1 } }, 5, WOOD, '鲜于烈替下', '雕影秘境'],
  ['then the free tries', {}, 5, ARMOUR, '雕影秘境'],
  ['then the runner, and whoever can rise', { level: 12, items: BOOKS }, 5, ARMOUR, '免费的速战', '还没练到头'],
])('after a defeat %s', async (_, settings, places, foes, ...words) => {
  const game = await play({ level: 40, chapter: 5, ...settings });
  // Places count from 1, and `iid` is here the id of the general's instance, not of his kind. With
  // `places` at 4 the slice below leaves the fifth place empty.
  const line = Object.entries(getOnLineList(itype)!).map(([place, { iid }]) => [place, iid]);
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype, mindexidlist: Object.fromEntries(line.slice(0, places)), iauraid: 0 });
  await game.run(0.5);
  takeBeauties();
  // The same monsters stand on both sides, for an even fight instead of a hopeless one. `advice()`
  // takes the foes and the damage from the report, but the player's own team from the line-up.
  setUserDb('pkReport', battle(monsters(foes), monsters(foes), 1));
  expect(told()).toEqual(words.map((word) => expect.stringContaining(word)));
});

test.each<[string, Partial<Settings>['items'], told: string]>([
  ['whoever can pay for his next class', { [ITEMID_MONEY]: 1e6, [NEEDLES]: 100 }, '突破'],
  ['the chest in which the price of it lies', { [ITEMID_MONEY]: 1e6, [GOLDEN_CHEST]: 1 }, '打开金箱'],
  ['posters that nobody has torn', { [ITEMID_ADVANCED_WANTED]: 2 }, '榜没撕'],
  ['no old posters to a golden team', { [ITEMID_PRIMARY_WANTED]: 2 }, '没有更划算的'],
  ['that all is done', {}, '没有更划算的'],
])('with everything free fetched a defeat names %s', async (_, items, word) => {
  await play({ level: 40, chapter: 5, items });
  setUserDb('pkReport', battle(monsters(ARMOUR), monsters(ARMOUR), 1));
  fetchAll();
  // The loop can't pass by being empty: when nothing is found, `advice()` still returns its one
  // closing text.
  for (const text of told()) expect(text).toContain(word);
});

// One monster against another team stays far from the 0.6 of their life that `wasClose` asks for.
// Then the purse decides: a step that takes 0.1 of the stock must add at least 0.2 * 0.1 = 2% of
// the team's score, or the foes count as out of reach.
test.each([
  ['whose purse is empty', {}, '今天还不是对手'],
  ['who can still train a lot', BOOKS, '还没练到头'],
])('somebody %s hears first what helps after a fight that was hardly one', async (_, items, word) => {
  await play({ level: 12, chapter: 5, items });
  setUserDb('pkReport', battle(monsters('1011'), monsters(ARMOUR), 1));
  fetchAll();
  expect(told()[0]).toContain(word);
});

// No report is set here. Without one `wasClose` compares 0 with 0 and holds, so nobody is called
// too strong.
test('the income of the camp is named once it pays for something', async () => {
  const game = await play({ level: 9, chapter: 5 });
  fetchAll();
  expect(told()).toEqual([expect.stringContaining('行营还在攒')]);
  // `income` speaks up only when the camp covers every missing item in full, hence the long wait.
  game.later(8 * HOUR);
  expect(told()).toContainEqual(expect.stringContaining('行营进账够'));
});

/** A lost level stands on the screen, and with it what would help. */
async function lose(settings: Partial<Settings>, isFetched = true, foes = ARMOUR, talents = 0) {
  const game = await play({ level: 40, chapter: 5, ...settings });
  // Report, beauties and free tries are settled before the panel opens, so that its advice can
  // already rest on them.
  setUserDb('pkReport', battle(monsters(foes), monsters(foes), 1));
  takeBeauties();
  if (isFetched) fetchAll(talents);
  await game.open('pve/pveresult', FightType.Pve, PK_RET_FAIL);
  await game.run(3);
  return game;
}

test('whoever is told to stand otherwise finds everybody in place already, and fights on like that', async () => {
  // The last of the team would do better against the first of them.
  const game = await lose({}, true, '3041|3042|3043|3045');
  const standing = () => Object.values(getOnLineList(itype)!).map(({ iid }) => iid);
  const before = standing();
  const [{ text, from }] = advice();
  expect(text).toMatch(/次序|位子/);
  await game.tap('advice0');
  await game.run(1);
  await game.tap('pvelinepanel/okbtn');
  await game.run(4);
  expect(game.scene()).toBe('FightScene');
  // `from[i]` is the present place of whoever belongs at i: [4, 1, 2, 3, 0] would swap the first
  // and the last and leave the others.
  expect(standing()).toEqual(from!.map((place) => before[place]));
});

// The fight is even here as well, so it is the outlook, below `PROMISING`, that has to keep a new
// order back.
test('no other order is advised where it would hardly win either', async () => {
  await lose({ level: 14 }, true, '3021|3022|3023|3025');
  for (const text of told()) expect(text).not.toMatch(/次序|位子/);
});

test('the advice leads to the very chest, and what lies in it pays for the next class', async () => {
  const game = await lose({ items: { [ITEMID_MONEY]: 1e6, [GOLDEN_CHEST]: 1, 1001: 1 } });
  await game.tap('advice0');
  await game.run(2);
  expect(game.node('card')?.text).toContain('金箱');
  await game.tap('btnUse');
  await game.tap('openbtn');
  expect(game.item(NEEDLES)).toBeGreaterThan(0);
  // Asked anew, since the chest's contents now lie in the bag and the price is no longer missing.
  expect(told()).toContainEqual(expect.stringContaining('突破'));
});

test('it leads to the page on which somebody breaks through', async () => {
  const game = await lose({ items: { [ITEMID_MONEY]: 1e6, [NEEDLES]: 100 } });
  await game.tap('advice0');
  await game.run(2);
  await game.tap('upclassbtn');
  expect(game.node('okbtn')).not.toBeNull();
});

test('it leads to the clinic, where somebody who fights becomes golden', async () => {
  // He needs a purple one and two blue ones of his element.
  const [ONLY, TWIN] = [20_010, 20_015];
  const people = { [PUPIL]: 1, [ONLY]: 1, [TWIN]: 2, 20021: 2 };
  const game = await lose({ items: { [ITEMID_MONEY]: 25_000, [NEEDLES]: 20, ...people } });
  const pupil = ownGenerals().find(({ iid }) => iid === PUPIL)!;
  const line = Object.entries(getOnLineList(itype)!).map(([place, { iid }]) => [place, iid]);
  // The later key wins, so the pupil replaces whoever stood in place 1. He has to be in the line,
  // because `growth` looks at nobody else.
  const mindexidlist = { ...Object.fromEntries(line), 1: pupil.igeneralinsid };
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype, mindexidlist, iauraid: 0 });
  await game.run(0.5);
  // The panel opened before he joined, so the advice is computed again and its way followed
  // directly instead of by a tap.
  const { way } = advice().find(({ text }) => text.includes('合成金色'))!;
  await game.go(way![0], { data: way![1] });
  await game.run(1);
  for (const [place, count] of [
    [1, 1],
    [2, 2],
  ]) {
    await game.tap('upgradeitem', place);
    await game.run(1);
    for (let i = 0; i < count; i++) await game.tap('upgradechoosepetpanel/upgradeitem', i);
    await game.tap('comfirmbtn');
    await game.run(1);
  }
  await game.tap('composebtn');
  await game.tap('okbtn');
  expect(getGeneralDb(pupil.igeneralinsid)?.shqualitylvl).toBe(GENERAL_GOLD_LVL);
  // Of whom there are two stands first among those who can be given away.
  expect([ONLY, TWIN].map((id) => ownGenerals().filter(({ iid }) => iid === id).length)).toEqual([1, 1]);
});

test('it leads to the beauties who are free, and one of them goes along at once', async () => {
  const game = await lose({});
  const [free, ...others] = ownBeauties().toReversed();
  free.igeneralid = 0;
  const home = ownGenerals().find(
    ({ igeneralinsid }) => !Object.values(getOnLineList(itype)!).some(({ iid }) => iid === igeneralinsid),
  );
  // `takeBeauties` has set only `igeneralid`; this ties the others to a general whom the player
  // owns and who is not in the line-up.
  for (const beauty of others) beauty.igeneralinsid = home!.igeneralinsid;
  const [{ text, way }] = advice();
  expect(text).toContain('搭档');
  await game.go(way![0], { data: way![1] });
  await game.run(1);
  // She stands above all who go with others.
  await game.tap('btnPutOn', 0);
  // `|| []` drops generals without a beauty, so exactly one pair may exist. The first value proves
  // that she was chosen among several.
  expect([others.length > 0, ownGenerals().flatMap(({ ibeautyid }) => ibeautyid || [])]).toEqual([true, [free.iid]]);
});

test('it leads to the talents, where a point can be spent at once', async () => {
  const game = await lose({}, true, ARMOUR, 5);
  await game.tap('advice0');
  await game.run(2);
  await game.tap('addbtn', 0);
  expect(game.node('pettalentpanel')?.text).toContain('1/10');
});

test.each([
  ['the free tries of the secret land', { level: 40 }, 'pvechallengepanel'],
  ['the free runner', { level: 12, items: BOOKS }, 'pvequickkillpanel'],
])('it leads through the map to %s', async (_, settings, panel) => {
  const game = await lose(settings, false);
  // Other help may come first, so the row is picked by the wording of the first text.
  await game.tap(told()[0].includes('免费') ? 'advice0' : 'advice1');
  await game.run(4);
  expect([game.scene(), game.node(panel) !== null]).toEqual(['PveMainScene', true]);
});

test('after each lost level the player sees whom he has met, chooses his order, and tries again at once', async () => {
  const game = await play({ level: 22, chapter: 4, stage: 6 });
  const watched = async () => {
    // The curtain rises.
    await game.run(4);
    // Fights differ in length: it skips whenever that is possible and stops at the result, or
    // after 100 rounds.
    for (let i = 0; i < 100 && !game.node('pveresult'); i++) {
      if (game.node('skipbtn')) game.tap('skipbtn');
      await game.run(1);
    }
    await game.run(4);
    return getUserDb('pkReport');
  };
  // Rested from the last fight.
  saveLocalUserData('lastpvewintime', 0);
  await game.go('PveMainScene');
  await game.run(2);
  game.tap('commTip');
  const first = await watched();
  expect(first?.shpkret).toBe(PK_RET_FAIL);
  await game.tap('linebtn');
  await game.run(0.5);
  // Unused heads are merely inactive, and would spoil the comparison with the foes of the report.
  const heads = stage.scene!.getComponentInChildren(foeline)!.heads.filter(({ node }) => node.active);
  expect(heads.map((head) => head.getPetId())).toEqual(first!.vpasgenerals.map(({ igeneralid }) => igeneralid));
  await game.tap('pvelinepanel/okbtn');
  const second = await watched();
  // A different report object shows that a new battle was fought, not the old one read again.
  expect([stage.sceneName, second === first]).toEqual(['FightScene', false]);
  // What the battles show is there for the second, too.
  expect(resmanager.prefabCache.has('hurt')).toBe(true);

  // Once won it leads on as after the first try.
  game.empower();
  await game.tap('linebtn');
  await game.tap('pvelinepanel/okbtn');
  expect((await watched())?.shpkret).toBe(PK_RET_WIN);
  game.tap('clickarea');
  let light = false;
  for (let i = 0; i < 40; i++) {
    await game.run(0.1);
    // Looked for every 0.1 seconds over four seconds and remembered, since the light may be gone
    // by the end.
    light ||= game.node('pve_light_1') !== null;
  }
  expect([game.scene(), game.node('curlevel')?.text, light]).toEqual(['PveMainScene', expect.stringContaining('4-7'), true]);
});
