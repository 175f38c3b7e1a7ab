import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { getProfileDb } from '../../data/datamanager';
import { evnconf } from '../../data/evnconf';
import { ITEMID_SHELL_MONEY as JADE } from '../../proto';
import { doCharge } from '../../shell/charge';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { openStandIn } from '../../workshop/standin';

let leave: () => void;
beforeEach(async () => {
  leave = await openStandIn(null, async () => 'done');
});
afterEach(() => leave());

const PACKET = 1509;
const charges = () => getProfileDb()!.stchargedb!;
/**
 * Reads the profile on each call, so a check sees the state after the latest reply.
 */
const stage = (type: number) => charges().stsuperfirstchargedb!.msuperfirstchargedetail[type];
/**
 * The award sheet lies over the city and has to go before the next button is tapped; the call
 * fails if no sheet is open.
 */
const closeAwards = () => panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();

test('a first amount brings its gift with a tap; the offer pays at once, and then the city no longer makes it', async () => {
  const game = await enterCity({ vip: 0 });
  doCharge(1); // ¥6
  await game.run(4);
  await game.tap('btn_firstcharge');
  expect(game.node('superfirstchargepanel')!.text).toContain('已充值: 6');
  await game.tap('btnLow');
  // The claimed state, 2, as in the checks of ifirstchargeawardstatus below.
  expect(stage(1).mawardstatus[1]).toBe(2);
  expect(game.node('dialawardpanel')).not.toBeNull();
  await game.run(1);
  closeAwards();
  await game.run(0.5);

  // The higher step first shows its trophy; only after confirming is its own button tapped.
  await game.tap('btnHigh');
  expect(game.node('pvetrophypanel')!.text).toContain('信物');
  await game.tap('confirmbtn');

  await game.tap('btnGet');
  await game.run(4);
  expect(game.item(PACKET)).toBe(1);
  // With both steps paid the panel closes by itself and its door in the city is gone.
  expect([game.node('superfirstchargepanel'), game.node('btn_firstcharge')]).toEqual([null, null]);
  closeAwards();
  await game.run(1);
  await game.tap('btn_vip');
  await game.run(1);
  // The charge page itself must be there, otherwise the missing offer on it would prove nothing.
  expect([game.node('chargenode') === null, game.node('firstCharge')]).toEqual([false, null]);
});

// The same panel words its terms by what the server sends: one names the amount, the other only
// says that enough was charged.
test.each([
  ['our own', undefined, '充满¥6，三天各一份'],
  ['somebody else’s', PlainServer, '充够了，三天各一份'],
])('at %s server the first amounts are named as it tells them', async (_, Server, terms) => {
  const game = await play({ level: 20 }, Server);
  await game.open('charge/superfirstchargepanel');
  expect(game.node('superfirstchargepanel')!.text).toContain(terms);
});

test('the first charge of the day: what is missing, the way to it, and its award', async () => {
  const game = await play({ level: 20, items: { [JADE]: 0 } });
  await game.open('charge/dailyfirstchargepanel');
  // Nothing has been charged yet, so the missing amount shows and there is no button to claim.
  expect([game.node('lblNum')!.text, game.node('btnGet')]).toEqual(['60', null]);
  await game.tap('btnDontWait');
  expect(game.node('dailyfirstchargepanel')).toBeNull();
  doCharge(1);
  await game.run(4);
  // Taken after the charge has arrived, so that the difference holds the award alone and not the
  // jade that was bought.
  const before = game.item(JADE);
  await game.open('charge/dailyfirstchargepanel');
  expect(game.node('btnDontWait')).toBeNull();
  await game.tap('btnGet');
  expect(game.item(JADE) - before).toBe(60);
});

test.each([
  ['MainScene', evnconf.env, undefined],
  ['MainTarqScene', 'android_nalo', PlainServer],
])('whoever has paid for the first time finds his award in %s, beside the other offer', async (scene, edition, Server) => {
  const { env } = evnconf;
  // evnconf is shared by all tests. Restoring it is registered before the change, so it happens
  // even if a check fails.
  onTestFinished(() => void (evnconf.env = env));
  evnconf.env = edition;
  const game = await enterCity({ vip: 0 }, Server);
  const doors = () => ['btn_firstaward', 'btn_firstcharge'].map((name) => game.node(name) !== null);
  // Before any payment only the offer has a door; the award's door appears with the payment.
  expect([game.scene(), doors()]).toEqual([scene, [false, true]]);
  doCharge(1);
  await game.run(4);
  expect([game.hasDot('btn_firstaward'), doors()]).toEqual([true, [true, true]]);
  await game.tap('btn_firstaward');
  await game.tap('firstchargebtn');
  await game.run(1);
  expect(game.node('dialawardpanel')).not.toBeNull();
  closeAwards();
  await game.run(1);
  // Claiming removes the award's door and leaves the offer's in place.
  expect([getProfileDb()!.ifirstchargeawardstatus, game.node('firstchargepanel'), doors()]).toEqual([2, null, [false, true]]);
});

test('an award whose answer got lost comes once, and its sheet closes', async () => {
  const game = await enterCity({ vip: 0 }, PlainServer);
  doCharge(1);
  await game.run(4);
  const before = game.item(JADE);
  await game.tap('btn_firstaward');
  // The server pays, but its answer never reaches the game, so the sheet stays open for a second
  // tap.
  await game.deaf(() => game.tap('firstchargebtn'));
  await game.tap('firstchargebtn');
  await game.run(1);
  // 100 once, not 200: the second claim closes the sheet without paying again.
  expect([game.item(JADE) - before, game.node('firstchargepanel')]).toEqual([100, null]);
});

test('the first purchase ever pays once', async () => {
  const game = await play({ level: 20 });
  await game.open('charge/firstchargepanel');
  expect(game.node('firstchargebtn')!.text).toContain('任意金额');
  // Tapped before anything is paid; the button still says that any amount will do. The same button
  // claims the award after the charge.
  await game.tap('firstchargebtn');
  doCharge(1);
  await game.run(4);
  await game.open('charge/firstchargepanel');
  expect(game.node('firstchargebtn')!.text).toContain('领取');
  await game.tap('firstchargebtn');
  expect(getProfileDb()!.ifirstchargeawardstatus).toBe(2);
  expect(game.node('firstchargepanel')).toBeNull();
});
