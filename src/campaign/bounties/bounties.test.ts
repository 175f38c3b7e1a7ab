/*
 * Plays the bounty board from taps to the gateway's answers: taking bounties on, ending them
 * early, collecting, refreshing and the turn of the day. `start` prepares a player at a fixed
 * morning and opens the board, and the tests then compare posters, generals away, points, jade and
 * tickets. Most of the checks gather several values into one array, so that a failure shows them
 * side by side. The last group leaves the panels out and tries `chooseTeam` on a made-up cast of
 * generals.
 */
import { describe, expect, test, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { DAY } from '../../../gateway/store/clock';
import { play } from '../../../tests/game';
import { configDb, getTips } from '../../data/configdata';
import { getOwnPet, getUin, ownGenerals } from '../../data/datamanager';
import { Button, LOOK } from '../../engine';
import { topmost } from '../../engine/driver';
import {
  COMMCONF_REWARD_SYSTEM_ACCERLATE_COST,
  ITEMID_REWARD_POINTS,
  ITEMID_REWARD_REFRESH_VOLUME,
  ITEMID_SHELL_MONEY,
  REWARD_SYSTEM_TASK_GRADE_EPIC,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { chooseTeam, Kind } from './conditions';
import { pverewardsyslinepanel } from './pverewardsyslinepanel';
import type { pverewardsyspanel } from './pverewardsyspanel';

type Game = Awaited<ReturnType<typeof play>>;
const BOARD = 'pve/pverewardsyspanel';
const MORNING = '2026-03-02T06:00:00+08:00';
const WOOD = 20001;

/** Somebody who can do any bounty: a general of each element, beyond gold. */
async function start(items: Record<number, number> = {}, Server = Gateway, common: Record<string, string> = {}) {
  const things = { [WOOD]: 1, [ITEMID_REWARD_POINTS]: 500, ...items };
  const game = await play({ date: MORNING, level: 40, chapter: 6, items: things }, Server);
  // Has to happen before the board opens, because a poster reads its price from this table when it
  // is filled.
  Object.assign(configDb.mzonecommcfMap!, common);
  const player = game.gateway.player(1, getUin())!;
  // Both the client's generals and those in the gateway's login data are raised, so that the two
  // sides judge a team alike.
  for (const general of [getOwnPet()!, player.login.mallgeneral].flatMap(Object.values)) general.shqualitylvl = 6;
  const board = (await game.open(BOARD)) as pverewardsyspanel;
  const closeAwards = async () => {
    panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();
    await game.run(0.5);
  };
  return Object.assign(game, { board, closeAwards });
}
/**
 * Counts generals, not bounties: one bounty may take up to three.
 */
const away = () => ownGenerals().filter(({ brewardsystem }) => brewardsystem).length;
const left = ({ board }: { board: pverewardsyspanel }) => board.itemlist.length;

/**
 * Takes on the topmost poster that is still new. Calling it again takes the next one, since a
 * poster that has been taken on no longer shows `pickupbtn`.
 */
async function send(game: Game): Promise<void> {
  for (const button of ['pickupbtn', 'onkeybtn', 'dispatchbtn']) await game.tap(button);
}

test.each([Gateway, PlainServer])('generals leave for points, and are paid for when they are back (%o)', async (Server) => {
  const game = await start({ [ITEMID_SHELL_MONEY]: 200 }, Server);
  const grades = game.board.itemlist.map(({ iGrade }) => iGrade);
  // All are new here, so the grade alone decides the order, from the highest down.
  expect(grades).toEqual([...grades].sort((a, b) => b - a));
  await send(game);
  await send(game);
  expect([game.node('pverewardsyslinepanel'), game.toast()]).toEqual([null, expect.stringContaining('出发了')]);
  // Two bounties are under way, so at least two generals must be gone.
  const gone = away();
  expect([gone > 1, game.item(ITEMID_REWARD_POINTS) < 500]).toEqual([true, true]);

  // One is called back for jade, the other comes by himself.
  await game.tap('quickenbtn');
  // The first tap only asks. Neither jade nor generals may change before the player agrees.
  expect([game.item(ITEMID_SHELL_MONEY), away()]).toEqual([200, gone]);
  await game.tap('okbtn');
  await game.closeAwards();
  expect([left(game), away() < gone, game.item(ITEMID_SHELL_MONEY) < 200]).toEqual([4, true, true]);
  // Eight hours, enough for the second bounty to end. The poster finds this out in its own
  // `update`, which is why the game has to run a moment before the button is looked for.
  game.later(DAY / 3);
  await game.run(0.5);
  expect(game.node('quickenbtn')).toBe(null);
  await game.tap('onekeygetbtn');
  expect(game.node('dialawardpanel')).toBeTruthy();
  await game.closeAwards();
  // Each paid bounty leaves the board: four were left after the first, three after this one.
  expect([left(game), away()]).toEqual([3, 0]);
});

test('an empty place chooses for whoever has chosen nobody, and a fourth general hears that the places are taken', async () => {
  const game = await start();
  await game.tap('pickupbtn');
  const panel = topmost('pverewardsyslinepanel')!.getComponent(pverewardsyslinepanel)!;
  const team = () => Object.values(panel.onlineList).filter(Boolean).length;
  // The third frame is tapped, but the team is filled from the first place on. One general is
  // enough because one alone can meet what this bounty asks.
  await game.tap('petheadnode/place', 2);
  expect(team()).toBe(1);
  // From now on the choice is his: the other frames are silent.
  const answer = vi.spyOn(Button, 'answer');
  await game.tap('petheadnode/place', 2);
  expect([team(), answer.mock.calls.length]).toEqual([1, 0]);
  answer.mockRestore();
  // One of these four may already stand in the team, and tapping him changes nothing. At least
  // three others remain: two fill the free places, and the next hears that the line is full.
  for (const place of [0, 1, 2, 3]) await game.tap('generals/pethead', place);
  expect([team(), game.toast()]).toEqual([3, getTips('linefull')]);
});

test('whoever sees them back a second early pays nothing', async () => {
  const game = await start({ [ITEMID_SHELL_MONEY]: 200 });
  await send(game);
  const { totalTime } = game.board.itemlist.find((bounty) => bounty.totalTime)!;
  // The poster turns to finished as soon as the time it reads reaches `totalTime`. Collecting
  // sends the same request as ending a bounty at once, so the unchanged 200 jade is what proves
  // that nothing was charged.
  game.ahead(totalTime);
  await game.run(0.1);
  await game.tap('receivebtn');
  expect([left(game), game.item(ITEMID_SHELL_MONEY)]).toEqual([4, 200]);
});

test('where nobody tells what it costs to end a bounty at once, the question names no sum', async () => {
  const game = await start({ [ITEMID_SHELL_MONEY]: 200 }, Gateway, { [COMMCONF_REWARD_SYSTEM_ACCERLATE_COST]: '' });
  await send(game);
  await game.tap('quickenbtn');
  // The number after the `x` is the reward's count, not a price.
  expect(game.node('yesnocommonpanel')!.text).toMatch(/花费玉贝，马上办完.*x[1-9]/);
  await game.tap('okbtn');
  await game.closeAwards();
  expect([left(game), away()]).toEqual([4, 0]);
});

test('refreshing is free at first, then costs a ticket, then jade', async () => {
  const game = await start({ [ITEMID_SHELL_MONEY]: 100, [ITEMID_REWARD_REFRESH_VOLUME]: 1 });
  const refresh = async (button: string) => {
    // The board asks before it throws away a new poster of epic grade or above, and `okbtn` is
    // there only then. Which posters come up isn't fixed, so this is worked out before each
    // refresh.
    const great = game.board.itemlist.some(({ iGrade }) => iGrade >= REWARD_SYSTEM_TASK_GRADE_EPIC);
    const before = game.board.itemlist.map(({ iTaskid }) => iTaskid);
    await game.tap(button);
    if (great) await game.tap('okbtn');
    await game.run(LOOK);
    expect(game.board.itemlist.every(({ iTaskid }) => !before.includes(iTaskid))).toBe(true);
    return [game.item(ITEMID_REWARD_REFRESH_VOLUME), game.item(ITEMID_SHELL_MONEY)];
  };
  const spent = [];
  for (const button of ['freerefreshbtn', 'freerefreshbtn', 'refreshbtn', 'refreshbtn']) spent.push(await refresh(button));
  // Tickets and jade after each refresh: two are free, the third takes the one ticket, the fourth
  // takes 20 jade.
  expect(spent).toEqual([
    [1, 100],
    [1, 100],
    [0, 100],
    [0, 80],
  ]);
});

test('a privilege that is bought over the board puts up its poster at once, beside the others', async () => {
  const game = await start({ [ITEMID_SHELL_MONEY]: 500 });
  const posters = () => game.board.itemlist.map(({ iTaskid }) => iTaskid);
  const epics = () => game.board.itemlist.filter(({ iGrade }) => iGrade === REWARD_SYSTEM_TASK_GRADE_EPIC).length;
  const before = posters();
  // With no epic poster beforehand, the one that is counted at the end must come from the
  // purchase.
  expect(epics()).toBe(0);
  await game.tap('privilegebtn');
  await game.tap('gotoactive1');
  await game.run(1);
  await game.tap('buybtn2', 0);
  await game.tap('okbtn');
  await game.run(1);
  // The empty list means that no earlier poster has gone: the board was extended, not refreshed.
  expect([epics(), posters().length, before.filter((id) => !posters().includes(id))]).toEqual([1, before.length + 1, []]);
});

test('the guide leads a new player through the first bounty', async () => {
  const game = await start();
  const map = getCurrentSceneScript()!;
  await commpanelmanager.showRewardSysPanel(map);
  const board = panelOf<pverewardsyspanel>(map, BOARD)!;
  // The guide calls these methods instead of tapping. The line-up opens asynchronously, and
  // `autoSetPet` and `doDispatch` silently do nothing until it shows, hence the pause after each
  // step.
  for (const step of [() => board.clickItemByIndex(0), () => board.autoSetPet(), () => board.doDispatch()]) {
    step();
    await game.run(0.6);
  }
  expect([away() > 0, game.node('pverewardsyslinepanel')]).toEqual([true, null]);
});

test('a poster that a new day has taken down sends nobody', async () => {
  const game = await start();
  await game.tap('pickupbtn');
  await game.tap('onkeybtn');
  const before = game.board.itemlist.map(({ iTaskid }) => iTaskid);
  // The line-up stays open over the change of day, so it still holds the id of a poster from
  // yesterday.
  game.later(DAY);
  await game.tap('dispatchbtn');
  await game.run(0.5);
  // The line-up closes by itself: once the board has loaded its list again, it hides a line-up
  // whose bounty no longer hangs there.
  expect([game.node('pverewardsyslinepanel'), game.toast()]).toEqual([null, expect.stringContaining('换下去了')]);
  expect([away(), game.item(ITEMID_REWARD_POINTS)]).toEqual([0, 500]);
  expect(game.board.itemlist.some(({ iTaskid }) => before.includes(iTaskid))).toBe(false);
});

describe('who is chosen by one key', () => {
  // Elements 1, 2 and 3 are water, fire and wood. The rule for beyond gold doesn't look at
  // `iyval`, so 0 does there.
  const [water, fire, wood, quality, beyond] = [
    ...[1, 2, 3].map((iyval) => ({ itype: Kind.element, ixval: 1, iyval })),
    { itype: Kind.quality, ixval: 1, iyval: 5 },
    { itype: Kind.beyondGold, ixval: 1, iyval: 0 },
  ];
  /** Elements and qualities of the candidates, from the weakest on. */
  const cast = ['water 2', 'fire 5', 'wood 5', 'water 5', 'fire 6', 'wood 7'];
  // For quality, beyond and wood together, 'fire 6' and 'wood 7' pass the first two. The weaker
  // would be 'fire 6', but 'wood 7' also meets the element, so nobody else has to go.
  test.each([
    ['the weakest of the element', [water], ['water 2']],
    ['one for both', [water, quality], ['water 5']],
    ['one beyond gold for both', [quality, beyond], ['fire 6']],
    ['of those the one who brings the element along', [quality, beyond, wood], ['wood 7']],
    ['one for the same element twice', [fire, fire], ['fire 5']],
    ['three where nobody has two', [quality, wood, water, fire], ['wood 5', 'water 2', 'fire 5']],
    ['nobody without a condition', [], null],
  ])('%s', async (_, conditions, names) => {
    await play({ level: 40, items: { [WOOD]: 1 } });
    const all = ownGenerals();
    const ids = { water: 20005, fire: 20003, wood: WOOD };
    const candidates = cast.map((name, i) => {
      const [element, level] = name.split(' ');
      // The first six generals are recast in the order of `cast`. `chooseTeam` doesn't sort, so
      // this order is what makes 'water 2' the weakest.
      Object.assign(all[i], { iid: ids[element as keyof typeof ids], shqualitylvl: Number(level) });
      return all[i].igeneralinsid;
    });
    // Ids are turned back into names by their position among the candidates, in the order chosen;
    // null stays null.
    expect(chooseTeam(conditions, candidates)?.map((id) => cast[candidates.indexOf(id)]) ?? null).toEqual(names);
  });
});
