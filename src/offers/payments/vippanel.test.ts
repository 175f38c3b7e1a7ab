import { afterEach, beforeEach, expect, test } from 'vitest';
import { contentsOf } from '../../../gateway/player/packets';
import { play } from '../../../tests/game';
import { worthOf } from '../../../tools/worth';
import { configDb } from '../../data/configdata';
import { getProfileDb, getServerTime, getVip } from '../../data/datamanager';
import { DAY, getHowLongSunday, HOUR } from '../../data/times';
import { Toggle } from '../../engine';
import { topmost } from '../../engine/driver';
import { ask } from '../../net/ask';
import { COMMCONF_IS_CHARGE_OPEN, ParamWrapper_SORP as cmd, ITEMID_SHELL_MONEY as JADE } from '../../proto';
import { clearGameCache } from '../../shell/gamecache';
import { getPersistRootComponent } from '../../shell/shell';
import { type Choice, openStandIn } from '../../workshop/standin';
import { daygiftitem } from './daygiftitem';

const PANEL = 'vip/vippanel';
/**
 * These must agree with the numbers of VIP_VIEW, since they are handed to the panel as the view to
 * open.
 */
const [LEVELS, CHARGE, GIFTS, PRIVILEGES] = [0, 1, 2, 3];

let game: Awaited<ReturnType<typeof play>>;
let leave: () => void;
beforeEach(async () => {
  game = await play({ level: 40, vip: 3, items: { [JADE]: 1000 } });
  leave = await openStandIn(null, async () => 'done');
});
afterEach(() => leave());

/**
 * Gives the name of the checked tab, or undefined if none is checked; a tab that isn't found fails
 * the test.
 */
const chosen = () =>
  ['toggle_vip', 'toggle_charge', 'toggle_daygift', 'toggle_privilegeshop'].find(
    (name) => topmost(name)!.getComponent(Toggle)!.checked,
  );
/** Pays, and waits until the scene has heard of it. */
const pay = async (button: string) => {
  await game.tap(button);
  await game.run(4);
};

test('jade comes with its first bonus, the level rises before the player’s eyes, and the next price is the ordinary one', async () => {
  await game.open(PANEL);
  await game.run(1);
  // No view is passed here, so this also checks that the panel opens on the charge view by
  // default.
  expect([chosen(), game.node('chargetile')!.text]).toEqual(['toggle_charge', expect.stringContaining('仅限首次购买')]);
  const before = game.item(JADE);
  // The greatest amount stands last.
  await pay('chargeitem');
  // The first bonus equals the amount itself: 6480 bought and 6480 added make 12960.
  expect(game.item(JADE) - before).toBe(2 * 6480);
  expect(game.node('dialawardpanel')!.text).toContain(String(2 * 6480));
  expect(getVip()).toBeGreaterThan(3);
  // The header names the level after the one reached, so it has to be compared with the new VIP
  // plus one.
  expect(game.node('header')!.text).toContain(`VIP${getVip() + 1}`);
  expect(game.node('chargetile')!.text).not.toContain('仅限首次购买');
});

test('an amount bought again while its first money is late promises the ordinary bonus, and each brings what it has promised', async () => {
  leave();
  leave = await openStandIn(null, async () => 'late');
  await game.open(PANEL);
  await game.run(1);
  const before = game.item(JADE);
  const promised = [];
  for (let i = 0; i < 2; i++) {
    // Read before the tap, because the start of a charge already redraws the tiles and may change
    // the promised bonus.
    promised.push(Number(game.node('sendlab')!.text));
    await game.tap('chargeitem');
    await game.run(1);
    // Time between the two purchases keeps their payments apart, so that they also arrive one
    // after the other.
    game.later(5);
  }
  const shown = [];
  for (let i = 0; i < 2; i++) {
    await game.run(3);
    // Each pair holds all jade gained since the start and the first number in the award panel,
    // which should tell of the latest payment alone.
    shown.push([game.item(JADE) - before, Number(game.node('dialawardpanel')!.text.match(/\d+/)![0])]);
    game.later(5);
  }
  // The first payment brings 6480 + 6480 = 12960. The second brings 6480 and whatever its tile
  // promised, so the ordinary bonus isn't written down here.
  const [first, second] = promised.map((bonus) => 6480 + bonus);
  expect([promised[0], shown]).toEqual([
    6480,
    [
      [first, first],
      [first + second, second],
    ],
  ]);
});

test.each([false, true])('money on its way is known at the next log-in, also when it has come by then: %s', async (hasCome) => {
  leave();
  leave = await openStandIn(null, async () => 'late');
  await game.open(PANEL);
  await game.run(1);
  await game.tap('chargeitem');
  await game.run(1);
  // In one case the money is due before the new log-in, in the other only after the panel has been
  // opened again. The first bonus must be gone from the tile either way.
  if (hasCome) game.later(12);
  clearGameCache();
  ask(cmd.CMD_ENTER_GAME, {});
  await game.run(1);
  await game.open(PANEL);
  await game.run(0.5);
  expect(game.node('chargetile')!.text).not.toContain('仅限首次购买');
  if (!hasCome) game.later(12);
  getPersistRootComponent()!.requireCountOnlineTime();
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(3);
  expect(game.node('dialawardpanel')!.text).toContain(String(2 * 6480));
});

test('the first bonus is promised again when a sheet was called off, but not soon after one was left open', async () => {
  const promised: boolean[] = [];
  // Enters the game anew before each look, so that the promise has to outlast a log-in and can't
  // come from a panel that was merely left open.
  const look = async () => {
    clearGameCache();
    ask(cmd.CMD_ENTER_GAME, {});
    await game.run(1);
    await game.open(PANEL);
    await game.run(1);
    promised.push(game.node('chargetile')!.text.includes('仅限首次购买'));
  };
  // The first sheet is called off; the second promise never settles, like a sheet that nobody
  // answers.
  const answers = [Promise.resolve<Choice>('cancelled'), new Promise<Choice>(() => {})];
  leave();
  leave = await openStandIn(null, () => answers.shift()!);
  await look();
  while (answers.length) {
    await game.tap('chargeitem');
    await game.run(1);
    await game.tap('btnclose');
    await look();
  }
  await game.tap('btnclose');
  game.later(600);
  await look();
  // In order: before any purchase, after the sheet called off, soon after the one left open, and
  // once 600 more seconds have gone by.
  expect(promised).toEqual([true, true, false, true]);
});

test('the gift of the day is free once; a bag of the day is sold once', async () => {
  await game.open(PANEL, GIFTS);
  await game.run(1);
  await game.tap('freegiftbtn');
  expect([game.item(1002), game.node('freegiftbtn')]).toMatchObject([1, { text: '已领取', enabled: false }]);
  await pay('buybtn');
  expect(game.item(1543)).toBe(1);
  expect(getProfileDb()!.stchargedb!.stdailygiftactivedb!.mrecord).toEqual({ 23: 1 });
  expect(game.node('buybtn')!.enabled).toBe(false);
  // Tomorrow it is there again, also for those who wait for it here.
  game.later(DAY);
  // The panel isn't opened again, so the buttons can only come back through its own refresh.
  await game.run(3);
  expect([game.node('buybtn')!.enabled, game.node('freegiftbtn')!.enabled]).toEqual([true, true]);
});

test('each bag of the day holds what its row promises: the jade twice, and as much as the rest is said to cost', async () => {
  await game.open(PANEL, GIFTS);
  await game.run(1);
  const rows = topmost('daygiftnode')!.getComponentsInChildren(daygiftitem);
  // The first character is cut off each text, because Number would give NaN with a sign in front
  // of the digits.
  const promised = rows.map(({ lblJade, lblWorth }) => [lblJade, lblWorth].map(({ text }) => Number(text.slice(1))));
  // A bag with 120 jade and a worth of 300 in all would have to promise 60 jade and 180 for the
  // rest: half of the jade it holds, and the worth without any jade.
  const held = [1541, 1542, 1543].map((bag) => {
    const jade = contentsOf(bag).find(([id]) => id === JADE)![1];
    return [jade / 2, worthOf(bag) - jade];
  });
  expect(promised).toEqual(held);
});

test('who has paid and looks at the levels can take the award of the new one at once', async () => {
  leave();
  leave = await openStandIn(null, async () => 'late');
  // The player starts again at VIP 0, so that the purchase is sure to lift him to a level whose
  // award he couldn't take before.
  game = await play({ level: 40, vip: 0 });
  await game.open(PANEL);
  await game.run(1);
  await game.tap('chargeitem');
  await game.tap('toggle_vip');
  await game.run(1);
  await game.tap('btnright');
  await game.run(1);
  const button = () => game.node('receivebtn')!.enabled;
  // Read while the money is still on its way: the page of the next level is open, but its award
  // can't be taken yet.
  const before = button();
  game.later(12);
  // The levels stay in view while the payment arrives, so the button can only change if the open
  // page is refreshed in place.
  await game.run(5);
  expect([before, button()]).toEqual([false, true]);
});

test('the award of a level is taken from its page, which stays open', async () => {
  await game.open(PANEL, LEVELS);
  await game.run(1);
  await game.tap('btnleft');
  const jade = game.item(1003);
  await game.tap('receivebtn');
  await game.run(1);
  expect(game.item(1003)).toBe(jade + 1);
  // The key 2 shows that the panel had opened on level 3, and that one tap to the left led to the
  // page below.
  expect(getProfileDb()!.stvipdb!.mvipaward).toEqual({ 2: 1 });
  expect(game.node('vippageitem')!.text).toContain('已获得');
  // Next time the panel begins with the highest level whose award still waits.
  ask(cmd.CMD_GET_VIP_AWARD, { iviplvl: 3 });
  await game.tap('toggle_charge');
  await game.tap('toggle_vip');
  await game.run(1);
  expect([game.node('vippageitem')!.text, game.node('receivebtn')!.enabled]).toEqual([expect.stringContaining('70个'), true]);
});

test('a privilege is bought with jade after a question', async () => {
  await game.open(PANEL, PRIVILEGES);
  await game.run(1);
  await game.tap('buybtn2');
  await game.tap('okbtn');
  await game.run(1);
  // The bag costs 200 of the 1000 jade that the player started with.
  expect([game.item(JADE), game.item(1555)]).toEqual([800, 1]);
  expect(game.node('privilegeshopitem')!.text).toContain('已购买');
  // The bag of the week comes back on Monday morning, at the end of Sunday's night.
  game.later(getHowLongSunday() + DAY + 2 * HOUR - getServerTime());
  // Tapping the tab that is already open fills its list again, which brings the new state of the
  // shop into view.
  await game.tap('toggle_privilegeshop');
  await game.run(0.5);
  expect(game.node('vippanel')!.text).toContain('剩余1天');
});

test('a closed view leaves the player where he is; with charging closed there are only the levels', async () => {
  await game.open(PANEL, CHARGE);
  await game.run(1);
  configDb.mPrivilegeMailActiveCF = {};
  await game.tap('toggle_privilegeshop');
  // The tap has moved the check to the other tab; the panel must put it back on the view that is
  // still shown.
  expect(chosen()).toBe('toggle_charge');
  expect(game.toast()).toContain('敬请期待');
  await game.tap('btnclose');
  configDb.mzonecommcfMap![COMMCONF_IS_CHARGE_OPEN] = '0';
  // The gifts are asked for on purpose: with charging closed the panel must turn any wish into the
  // levels.
  await game.open(PANEL, GIFTS);
  await game.run(1);
  expect([game.node('tabs'), game.node('chargenode'), game.node('vippageitem')].map((node) => node !== null)).toEqual([
    false,
    false,
    true,
  ]);
});
