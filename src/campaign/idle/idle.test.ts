/*
 * Plays the idle income through the real screens and checks the texts and item counts that result.
 * In most cases play sets up a player, later lets hours pass, go and open bring up a scene or
 * panel, and tap and run work it while seconds go by. Some cases change the profile by hand before
 * the panel that reads it is opened. The last one needs no game at all: it calls step frame by
 * frame.
 */
import { expect, onTestFinished, test } from 'vitest';
import { rows as rowsOf } from '../../../gateway/store/tables';
import { play } from '../../../tests/game';
import { getCurrentLv, getProfileDb, isPrivilegShopActivePuttingOn } from '../../data/datamanager';
import { HOUR } from '../../data/times';
import { stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_REWARD_POINTS,
  ITEMID_SHELL_MONEY,
  PRIVILEGE_MAIL_CATEGORY_QUICK_KILL,
  PVE_NORMAL,
  type TCommAward,
} from '../../proto';
import { CommSkipScene } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { type Standing, step } from './growth';
import { perMinute, storiesOf, storyOf } from './outputs';
import { hasFullStarBox } from './starboxes';

test('the camp earns while the player is away; he collects it on the map', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  game.later(3 * HOUR);
  await game.go('PveMainScene');
  const counted = [ITEMID_MONEY, ITEMID_LVL_EXP_EQUIPMENT, ITEMID_REWARD_POINTS];
  const before = counted.map(game.item);
  // Three of fourteen hours.
  expect(game.node('chapteridleitem')!.text).toContain('21%');
  game.tap('getbtn');
  await game.run(3);
  expect(game.node('pveidleawardpanel')!.text).toContain('03:00:');
  // An interval is five seconds, so three hours hold 10800 / 5 = 2160 of them, at 48 coins each.
  // It is a lower bound, as more than three hours may have been counted.
  expect(game.item(ITEMID_MONEY)).toBeGreaterThanOrEqual(48 * 2160);
  expect(game.item(ITEMID_REWARD_POINTS)).toBeGreaterThan(0);
  // All that came is told, and once only.
  const { awards } = panelOf(getCurrentSceneScript(), 'pve/pveidleawardpanel') as unknown as { awards: TCommAward[] };
  // Adds up all entries of one item, so what the panel tells can be held against what the bag
  // gained.
  const told = (id: number) => awards.reduce((sum, each) => sum + (each.iawardid === id ? each.iawardnums : 0), 0);
  expect(counted.map(told)).toEqual(counted.map((id, i) => game.item(id) - before[i]));
  // The sums above would also match if an item were listed in two parts; distinct ids rule that
  // out.
  expect(new Set(awards.map(({ iawardid }) => iawardid)).size).toBe(awards.length);
  await game.tap('btnclose');
  expect(game.node('chapteridleitem')!.text).toContain('0%');
});

test('what comes in a minute is rounded once', async () => {
  await play();
  // Each result is twelve times the rate, 7 * 60 / 5 = 84. Rounding the gain of a second first
  // would lose the fraction: 7 / 5 becomes 1, and the minute only 60.
  expect([7, 41, 82].map(perMinute)).toEqual([84, 492, 984]);
});

test('on a slow phone nothing is counted before its board is painted', async () => {
  const game = await play({ level: 12, chapter: 3 });
  game.later(3 * HOUR);
  await game.go('PveMainScene');
  const ready = async () => {};
  const screen = { follow() {}, draw() {}, ready, rehearse: ready, isPainting: true };
  stage.screen = screen;
  // The stage is shared, so the screen is taken away again even when an expectation fails.
  onTestFinished(() => void (stage.screen = null));
  game.tap('getbtn');
  await game.run(2);
  // Two seconds have gone by and the panel is still out of sight, so its count must not have
  // started.
  expect(game.node('pveidleawardpanel')).toBeNull();
  screen.isPainting = false;
  await game.run(0.1);
  // Just after the painting ends the old level must still be seen; a count that had run on unseen
  // would already show a higher one.
  expect(game.node('pveidleawardpanel')!.text).toContain('Lv.12');
  await game.run(4);
  expect(getCurrentLv()).toBeGreaterThan(12);
  expect(game.node('pveidleawardpanel')!.text).toContain(`Lv.${getCurrentLv()}`);
});

test('the income moves to another land, whose stories can be seen again', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  await game.go('PveMainScene');
  expect(game.node('chapterinfoitem')!.text).toMatch(/5-3\s+千炉城/);
  game.tap('chapterinfoitem');
  await game.run(1);
  expect(game.node('pvechapterpanel')!.text).toContain('第五章');
  expect(getProfileDb()!.stpveidledb!.icuridlemap).toBe(5);
  // Lands beyond the player's own are listed too, but locked; a tap on the lock only brings a
  // toast.
  await game.tap('lock');
  expect(game.toast()).toContain('还没开演');
});

test('the stars of a land open its chests, one after the other', async () => {
  const game = await play({ level: 30, chapter: 2, stage: 5 });
  // The flags are emptied both in the client's profile and in the one the gateway holds, so that
  // the two agree that no chest has been opened.
  for (const { mstpvestatdb } of [getProfileDb()!, game.gateway.everyone(1)[0].profile])
    for (const land of Object.values(mstpvestatdb[PVE_NORMAL].mpvemapdb)) land.mstarboxflag = {};
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('chapterinfoitem');
  await game.run(1);
  const things = [ITEMID_MONEY, ITEMID_GENERAL_EXP_STUFF, ITEMID_SHELL_MONEY];
  const before = things.map(game.item);
  // All three of the first land, then one of the second; the next one only shows what is in it.
  for (const [land, chests] of [3, 2].entries())
    for (let i = 0; i < chests; i++) {
      // The red point must show for all three chests of the first land, but only for the first of
      // the second. The index is compared along with it so that a failure tells which chest it
      // was.
      expect([game.node('starbox/redpoint') !== null, i]).toEqual([land === 0 || i === 0, i]);
      await game.tap('starbox', 0);
      await game.run(0.5);
      await game.tap('certainbtn');
      await game.run(1);
    }
  // The sum of four chests. The fifth round of taps opened a mere preview, so it must add nothing.
  expect(things.map((id, i) => game.item(id) - before[i])).toEqual([6000, 300, 30]);
  // Asks again for a chest of the first land that has already been emptied; the gain in jade must
  // stay at 30.
  const again = { imaptype: PVE_NORMAL, imapid: 1, istarawardidx: 30 };
  ask(cmd.CMD_GET_PVE_MAP_AWARD, again);
  await game.run(1);
  expect([game.item(ITEMID_SHELL_MONEY) - before[2], hasFullStarBox()]).toEqual([30, false]);
});

test('only levels that tell something can be seen again', async () => {
  await play();
  const told = new Set(rowsOf('t_plot').map(({ plot_id }) => Number(plot_id)));
  const offered = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12].map((chapter) =>
    storiesOf(chapter).map((level) => [`${chapter}-${level}`, told.has(storyOf(chapter, level))] as const),
  );
  // Keeps only the levels without a known plot, so a failure names them, as in 7-4.
  expect(offered.flat().filter(([, tells]) => !tells)).toEqual([]);
  // Without this the check above would also pass if no level were offered at all.
  expect(offered[0][0]).toEqual(['1-3', true]);
});

test('a runner fetches two hours at once, first for nothing, then for jade', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3, items: { [ITEMID_SHELL_MONEY]: 100 } });
  await game.go('PveMainScene');
  await game.tap('quickkillbtn');
  await game.tap('btnQuickKill');
  await game.run(3);
  expect(game.node('pveidleawardpanel')!.text).toContain('02:00:00');
  const money = game.item(ITEMID_MONEY);
  // Two hours are 7200 / 5 = 1440 intervals.
  expect(money).toBe(48 * 1440);
  await game.tap('btnclose');
  await game.tap('btnQuickKill2');
  await game.tap('okbtn');
  // The second run brings as much again and takes 50 of the 100 jade.
  expect([game.item(ITEMID_MONEY), game.item(ITEMID_SHELL_MONEY)]).toEqual([2 * money, 50]);
});

test('he also comes when he is called from elsewhere, and shows what he has brought', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  await game.go('BagScene');
  // No map has been visited here, so the jump from the bag has to bring up the runner's button by
  // itself.
  CommSkipScene(getCurrentSceneScript(), 517);
  await game.run(1);
  await game.tap('btnQuickKill');
  await game.run(3);
  expect(game.node('pveidleawardpanel')!.text).toContain('02:00:00');
});

test('a runner who has run enough says so; the button stays there to be asked', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  const { stquickkilldb: kills, stchargedb: charge } = getProfileDb()!;
  // freeRuns takes the smaller of these two counts, so with both at 0 no free run is left. They
  // are set before the panel opens.
  Object.assign(kills!, { ibuytime: 0, ifreetime: 0 });
  charge!.stprivilegemaildb!.mprivilege[PRIVILEGE_MAIL_CATEGORY_QUICK_KILL] = 1;
  await game.open('pve/pvequickkillpanel');
  await game.tap('btnQuickKill');
  expect(game.toast()).toContain('今日已买足');
});

test('a privilege of faster fights tells how long it lasts', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3, items: { [ITEMID_SHELL_MONEY]: 5000 } });
  const { vgift } = isPrivilegShopActivePuttingOn()!;
  // The gift is looked up by its privilege, because the request wants its place in the list.
  const place = vgift.findIndex(({ iprivilegetype }) => iprivilegetype === PRIVILEGE_MAIL_CATEGORY_QUICK_KILL);
  ask(cmd.CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY, { iidx: place });
  await game.run(1);
  await game.open('pve/pvequickkillpanel');
  expect(game.node('pvequickkillpanel')!.text).toMatch(/剩余3[01]天/);
});

/**
 * Level 12 has no entry and so needs 0, which step takes as the end of all growth.
 */
const needed = (level: number): number => ({ 9: 100, 10: 200, 11: 300 })[level] ?? 0;
// The frames follow from 0.03 of a level per frame. From 10 to 90 of 100 is 0.8 of a level, so 27
// frames; half of level 9, all of 10 and a tenth of 11 make 1.6, so 54.
test.each<[string, Standing, Standing, number]>([
  ['within a level', { level: 9, exp: 10 }, { level: 9, exp: 90 }, 27],
  ['through a whole level', { level: 9, exp: 50 }, { level: 11, exp: 30 }, 54],
  ['nothing gained', { level: 9, exp: 50 }, { level: 9, exp: 50 }, 1],
  ['to the highest level, which needs nothing', { level: 11, exp: 290 }, { level: 12, exp: 5 }, 2],
])('the bar of experience runs to what the player has: %s', (_, from, to, frames) => {
  let [shown, count] = [from, 0];
  // step hands back the very object `to` on arrival, so identity ends the loop, and equal values
  // still take one step. The limit of 500 stops a bar that never arrives.
  while (shown !== to && count < 500) {
    shown = step(shown, to, 1 / 60, needed);
    count++;
  }
  expect(Math.abs(count - frames)).toBeLessThanOrEqual(2);
});
