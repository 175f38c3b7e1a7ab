/*
 * Plays both wheels by tapping the game's own buttons, and checks where the wheel stops, what was
 * paid and whether the awards are shown. A test sets up a player with given items, opens a panel,
 * taps, and lets a set number of seconds run before it looks. Those seconds matter: some must
 * outlast a roll, others must end before a roll could finish on its own. Tests that pass
 * PlainServer cover a server that can't repeat a lost turn, runs two great wheels, or isn't asked
 * for new prizes too early.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { getConfDb } from '../../data/configdata';
import { getProfileDb, isLuckDialOnline } from '../../data/datamanager';
import { LOOK } from '../../engine';
import { topmost } from '../../engine/driver';
import {
  ParamWrapper_SORP as cmd,
  decodeText,
  ITEMID_LUCKY_TURNTABLE_HIGH as GOLDEN,
  ITEMID_SHELL_MONEY as JADE,
  LUCKY_TURNTABLE_MYSELF as MYSELF,
  TClientPackSchema,
  ITEMID_LUCKY_TURNTABLE_MYSELF as TICKET,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { dialcirclegamectrl } from './dialcirclegamectrl';
import { dialgamectrl } from './dialgamectrl';

const veteran = { level: 40, chapter: 5 };
const AWARDS = 'luckdial/dialawardpanel';
/**
 * Does nothing if the awards aren't open, so it can be called after any turn.
 */
const closeAwards = () => panelOf(getCurrentSceneScript(), AWARDS)?.hide();
/**
 * Looked up anew at each call, since panels are closed and opened again within a test. It throws
 * if the wheel isn't there.
 */
const ring = () => topmost('nodeGameTable')!.getComponent(dialcirclegamectrl)!;
const square = () => topmost('nodeAwardItems')!.getComponent(dialgamectrl)!;
/**
 * Hands out the list held in the profile itself, so comparing two results by identity tells
 * whether the list was replaced.
 */
const prizes = () => getProfileDb()!.mluckyturntabledb[MYSELF].vluckyturntableitemlist;

// Takes the spy off the gateway again, also when its test failed halfway.
afterEach(() => vi.restoreAllMocks());

test('from the city to the small wheel: it turns, stops on the prize and shows it', async () => {
  const game = await enterCity({ ...veteran, items: { [TICKET]: 30 } });
  await game.tap('btnLuckDial');
  await game.tap('btnLeft');
  await game.run(0.5);
  // The first change of prizes is free, so the free button is up and the paid one can't be found.
  expect([game.node('luckdialselectmodel'), game.node('btnRefresh')!.text, game.node('btnRefreshPay')]).toEqual([
    null,
    '免费换一批',
    null,
  ]);
  // Four turns in a row also prove that the panel is free again once the awards are closed.
  for (let i = 0; i < 4; i++) {
    const held = game.item(TICKET);
    await game.tap('btnPlay_1');
    // The ticket goes at the tap and not when the wheel stops.
    expect([game.item(TICKET), ring().isRolling]).toEqual([held - 1, true]);
    // Nothing else can be done now, but the help can be read.
    await game.tap('btnHelp');
    expect(game.node('commonhelppanel')!.text).toContain('1%');
    panelOf(getCurrentSceneScript(), 'common/commonhelppanel')!.hide();
    await game.run(4.6);
    const { isRolling, curIndex, endIndex, curTotalAngle, onePieceAngle } = ring();
    expect([isRolling, curIndex]).toEqual([false, endIndex]);
    // The wheel must rest near the middle of a piece, not on an edge. If a piece were 30 wide, a
    // total of 255 would leave 255 % 30 = 15, and 15 / 30 = 0.5. One digit of precision lets the
    // share be off by less than 0.05.
    expect((curTotalAngle % onePieceAngle) / onePieceAngle).toBeCloseTo(0.5, 1);
    expect(game.node('dialawardpanel')).not.toBeNull();
    closeAwards();
    await game.run(0.5);
  }
  await game.tap('closebtn');
  expect(game.node('luckdialcirclepanel')).toBeNull();
});

test.each([60, 9])('both wheels stop where the server says, also with %i frames a second', async (rate) => {
  // The wheels are moved by calling update directly, so each step is exactly 1/60 or 1/9 of a
  // second.
  const game = await play(veteran);
  /** Seconds that a roll takes. */
  const roll = (wheel: dialcirclegamectrl | dialgamectrl, end: number): number => {
    let frames = 0;
    // The limit of 1000 frames keeps a wheel that never stops from hanging the test: at 60 frames
    // that is 16.7 seconds, which then breaks the upper bound below.
    for (wheel.startRoll(end); wheel.gameIsRolling() && frames < 1000; frames++) wheel.update(1 / rate);
    return frames / rate;
  };
  await game.open('luckdial/luckdialcirclepanel');
  // From everywhere to everywhere, and over the end of the ring.
  for (const end of [0, 7, 11, 1, 6, 10, 0, 0, 3, 9, 2, 8, 5, 4]) {
    // The ends include 0 twice in a row, so a roll that stops where it began must take its time as
    // well.
    const seconds = roll(ring(), end);
    expect([ring().curIndex, ring().curSelectIndex]).toEqual([end, end]);
    // Time is counted in whole frames. At 9 a second the bounds allow 26 to 48 of them, that is
    // 2.89 to 5.33 seconds.
    expect(seconds).toBeGreaterThan(2.8);
    expect(seconds).toBeLessThan(5.4);
  }
  await game.tap('closebtn');
  await game.open('luckdial/luckdialpanel');
  // As 7 and 19 have no common divisor, the steps 0, 7, 14, 2, 9 and so on reach each of the 19
  // places once, and often pass the end of the row.
  for (let i = 0; i < 19; i++) {
    const seconds = roll(square(), (i * 7) % 19);
    expect(square().curSelectIndex).toBe((i * 7) % 19);
    expect(seconds).toBeGreaterThan(1.5);
    expect(seconds).toBeLessThan(2.1);
  }
});

test('from the wheel to its shop and back, and tickets for whoever has none', async () => {
  const game = await enterCity({ ...veteran, items: { [JADE]: 100 } });
  await game.tap('btnLuckDial');
  await game.tap('btnLeft');
  await game.run(0.5);
  // With no ticket in hand the tap must not turn the wheel; it leads to a purchase, paid from the
  // 100 jade.
  await game.tap('btnPlay_1');
  expect(ring().isRolling).toBe(false);
  await game.tap('buybtn');
  await game.run(0.5);
  expect(game.item(TICKET)).toBe(1);
  closeAwards();
  await game.run(0.5);
  await game.tap('btnShop');
  await game.run(2);
  expect(game.scene()).toBe('ShopScene');
  game.tap('closebtn');
  await game.run(3);
  // Closing the shop must lead back to the city with the wheel's panel open again, not to the bare
  // scene.
  expect([game.scene(), game.node('luckdialcirclepanel') !== null]).toEqual(['MainScene', true]);
});

test.each(['btnPlay_10', 'nodeHurry', 'closebtn'])('a tap on %s hurries the wheel', async (where) => {
  const game = await play({ ...veteran, items: { [TICKET]: 30 } });
  await game.open('luckdial/luckdialcirclepanel');
  await game.tap('btnPlay_1');
  await game.tap(where);
  // An unhurried roll takes more than 2.8 seconds, so a wheel at rest after one second was
  // hurried. The 29 tickets show that the second tap, even on the button for ten turns, paid for
  // nothing.
  await game.run(1);
  expect([ring().isRolling, game.item(TICKET), game.node('dialawardpanel') !== null]).toEqual([false, 29, true]);
});

test('whoever goes elsewhere while the wheel turns is shown there what he has won', async () => {
  const game = await play({ ...veteran, items: { [TICKET]: 3 } });
  await game.go('MainScene');
  await game.open('luckdial/luckdialcirclepanel');
  await game.tap('btnPlay_1');
  await game.go('BagScene');
  // One second is too short for the roll to end, so the awards must come from the change of scene.
  await game.run(1);
  expect([game.scene(), game.node('dialawardpanel') !== null]).toEqual(['BagScene', true]);
});

test('where a server can’t tell a lost turn again, the wheel says what is left, and turns on', async () => {
  const game = await play({ ...veteran, items: { [TICKET]: 18 } }, PlainServer);
  await game.open('luckdial/luckdialcirclepanel');
  // The server takes the ticket although its answer is lost, so 17 of the 18 are left there. The
  // next tap only brings that number to light; the one after it turns the wheel and leaves 16.
  await game.deaf(() => game.tap('btnPlay_1'));
  const left: number[] = [];
  for (let taps = 0; taps < 2; taps++) {
    await game.tap('btnPlay_1');
    left.push(game.item(TICKET));
  }
  expect([left, ring().isRolling]).toEqual([[17, 16], true]);
});

test.each([
  ['luckdialcirclepanel', 'btnPlay_1', TICKET],
  ['luckdialpanel', 'btn_ten', GOLDEN],
])('on %s a turn whose answer got lost is shown at the next tap, and not paid again', async (panel, button, ticket) => {
  // Eighteen tickets pay for ten turns exactly twice, 18, 9, 0, so the last tap of this test can
  // still be paid.
  const game = await play({ ...veteran, items: { [ticket]: 18 } });
  await game.open(`luckdial/${panel}`);
  await game.deaf(() => game.tap(button));
  // The player's side knows nothing of the turn yet: the old count stands and no awards are up.
  expect([game.item(ticket), game.node('dialawardpanel')]).toEqual([18, null]);
  await game.tap(button);
  await game.run(5);
  // Ten turns cost nine.
  const left = button === 'btn_ten' ? 9 : 17;
  expect([game.item(ticket), game.node('dialawardpanel') !== null]).toEqual([left, true]);
  closeAwards();
  await game.run(0.5);
  await game.tap(button);
  // Once the lost turn has been shown, the same button must pay for a new one.
  expect(game.item(ticket)).toBeLessThan(left);
});

test('whoever loses the wheel while it turns sees his prize when he comes back to it', async () => {
  const game = await play({ ...veteran, items: { [TICKET]: 3 } });
  await game.open('luckdial/luckdialcirclepanel');
  await game.tap('btnPlay_1');
  // Takes the panel away in the middle of the roll, without a change of scene.
  commpanelmanager.destroyAllPanel();
  await game.open('luckdial/luckdialcirclepanel');
  await game.run(5);
  // Three tickets less one: coming back shows the turn already paid for and doesn't buy another.
  expect([game.item(TICKET), game.node('dialawardpanel') !== null]).toEqual([2, true]);
});

test('other prizes: free, for jade, and free again after four hours', async () => {
  const game = await play({ ...veteran, items: { [JADE]: 20 } });
  await game.open('luckdial/luckdialcirclepanel');
  const first = prizes();
  await game.tap('btnRefresh');
  await game.run(1);
  // A new list has come, the 20 jade are untouched, and the free button has given way to the paid
  // one.
  expect([prizes() === first, game.item(JADE), game.node('btnRefresh')]).toEqual([false, 20, null]);
  expect(game.node('btnRefreshPay')!.text).toContain('20');
  await game.run(LOOK);
  await game.tap('btnRefreshPay');
  await game.run(1);
  expect(game.item(JADE)).toBe(0);
  await game.tap('btnRefreshPay');
  // The paid change took all 20 jade, so one more is refused with a message.
  expect(game.toast()).not.toBe('');
  await game.tap('closebtn');
  // The clock moves on by four hours while the panel is closed; opening it must bring the free
  // button back.
  game.later(4 * 3600);
  await game.open('luckdial/luckdialcirclepanel');
  await game.run(1);
  expect(game.node('btnRefresh')).not.toBeNull();
});

test('somebody else’s server changes the prizes when it is asked to: that a free change may be due is no reason', async () => {
  const game = await play({ ...veteran, items: { [JADE]: 20 } }, PlainServer);
  await game.open('luckdial/luckdialcirclepanel');
  await game.tap('btnRefresh');
  // The spy is set after the free change, so that request isn't counted below.
  const heard = vi.spyOn(game.gateway, 'answer');
  const changes = () =>
    heard.mock.calls.filter(([body]) => decodeText(TClientPackSchema, body).shcmd === cmd.CMD_REFRESH_LUCKY_TURNTABLE_LIST);
  // Four hours later a free change may be due, yet in 15 seconds nobody has asked the server for
  // one.
  game.later(4 * 3600);
  await game.run(15);
  expect(changes()).toEqual([]);
  // With the first 4 hours this makes a full day. Now one request goes out without a tap, and only
  // one.
  game.later(20 * 3600);
  await game.run(15);
  expect(changes()).toHaveLength(1);
});

test.each([
  ['a newcomer', { level: 5, chapter: 1 }, '第2章'],
  ['somebody of level 16', { level: 16, chapter: 3 }, ''],
])('%s is told what the wheel asks for', async (_, settings, toast) => {
  const game = await play({ ...settings, items: { [TICKET]: 30 } });
  await game.open('luckdial/luckdialselectmodel');
  await game.tap('btnLeft');
  // The newcomer's case ends here, as no wheel was opened for him.
  if (toast) return expect(game.toast()).not.toBe('');
  await game.tap('btnPlay_10');
  expect(game.node('yesnocommonpanel')!.text).toContain('VIP2');
  await game.tap('okbtn');
  // Agreeing leads to the VIP panel, and the ten turns that were refused cost none of the 30
  // tickets.
  expect([game.item(TICKET), game.node('vippanel') !== null]).toEqual([30, true]);
});

test('the great wheel: the light runs to the prize, ten turns show at once, and the chest opens', async () => {
  const game = await play({ ...veteran, items: { [GOLDEN]: 200 } });
  await game.open('luckdial/luckdialselectmodel');
  await game.tap('btnRight');
  await game.run(2);
  await game.tap('btnGetAward');
  expect(game.node('pvetrophypanel')!.text).toContain('手气满了就开箱');
  panelOf(getCurrentSceneScript(), 'pve/pvetrophypanel')?.hide();
  await game.run(0.5);
  for (let i = 0; i < 3; i++) {
    await game.tap('btn_one');
    expect(square().isRolling).toBe(true);
    // A roll of this wheel takes less than 2.1 seconds, so it's over by now.
    await game.run(2.5);
    expect([square().isRolling, square().curSelectIndex]).toEqual([false, square().targetIndex]);
    expect(game.node('dialawardpanel')).not.toBeNull();
    closeAwards();
    await game.run(0.5);
  }
  for (let i = 0; i < 10; i++) {
    await game.tap('btn_ten');
    // Ten turns skip the running light, so the awards can be closed at once.
    expect(square().isRolling).toBe(false);
    closeAwards();
    await game.run(0.5);
  }
  // Ten turns cost nine tickets but count as ten: 3 single turns and 10 times 10 make 103.
  expect(game.node('luckdialpanel')!.text).toContain('103/100');
  await game.tap('btnGetAward');
  expect([game.node('dialawardpanel') !== null, game.node('luckdialpanel')!.text.includes('3/100')]).toEqual([true, true]);
});

test('of two great wheels that turn at once the player’s own is shown', async () => {
  const game = await play({ ...veteran, items: { [GOLDEN]: 1 } }, PlainServer);
  const [dials, prizes] = [getConfDb('mLuckyTurnTableHighCF')!, getConfDb('mLuckyTurnTableHighDetailMap')!];
  const [own] = isLuckDialOnline()!;
  // The copy has the same times as the player's own wheel, so both are on together. It differs in
  // its id and in its count of 7, and its list of prizes is empty.
  Object.assign(dials, { 1: { ...own, iactiveid: 1, iluckycount: 7 } });
  Object.assign(prizes, { 1: { vdetail: [] } });
  // The tables outlive this test, so the added entries are taken out again even if it fails.
  onTestFinished(() => void [delete dials[1], delete prizes[1]]);
  await game.open('luckdial/luckdialpanel');
  await game.tap('btn_one');
  await game.run(3);
  // One turn on the player's own wheel makes 1; the 7 of the other must not show through.
  expect(game.node('luckdialpanel')!.text).toContain('1/100');
});

test('without tickets the great wheel sells some, and a new season goes on at once', async () => {
  // Ten turns cost nine, so eight tickets are one short.
  const game = await play({ ...veteran, items: { [GOLDEN]: 8 } });
  await game.open('luckdial/luckdialpanel');
  await game.tap('btn_ten');
  expect(game.node('commonbuypanel')).not.toBeNull();
  panelOf(getCurrentSceneScript(), 'common/commonbuypanel')?.hide();
  game.later(7 * 86_400);
  await game.run(0.5);
  await game.tap('btn_one');
  await game.run(3);
  // A week later the panel is still open and works for the new season: one of the 8 tickets is
  // spent, and the count towards the chest begins at 1.
  expect([game.item(GOLDEN), game.node('luckdialpanel')!.text.includes('1/100')]).toEqual([7, true]);
});
