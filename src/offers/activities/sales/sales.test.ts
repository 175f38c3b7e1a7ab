/*
 * Plays the sales pages in a simulated game, and checks the newcomers' ladder as a plain function.
 * Before each test a new game is started and openStandIn is set to answer 'done'. The open helper
 * brings up an activity, taps and game.run carry it forward, and the checks read node texts and
 * the player's items.
 */
import { beforeEach, expect, test } from 'vitest';
import { play } from '../../../../tests/game';
import { TIME_LIMIT_ACTIVITY_TYPE as kind } from '../../../data/activitykinds';
import { getProfileDb } from '../../../data/datamanager';
import { ask } from '../../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_SANDERS_FAN, ITEMID_SHELL_MONEY } from '../../../proto';
import { openStandIn } from '../../../workshop/standin';
import type { mainactivitypanel } from '../hub/mainactivitypanel';
import { shownProducts } from './newcomerladder';

let game: Awaited<ReturnType<typeof play>>;
let leave: () => void;
beforeEach(async () => {
  game = await play({ level: 60, chapter: 9, vip: 0, items: { [ITEMID_SANDERS_FAN]: 100, [ITEMID_SHELL_MONEY]: 3000 } });
  leave = await openStandIn(null, async () => 'done');
  // Vitest runs the returned function after the test. The arrow looks up leave at that time, so a
  // replacement made during the test is closed as well.
  return () => leave();
});
/** Opens the centre at an activity of one of its groups. */
async function open(activity: number, group?: number, mode?: number): Promise<void> {
  // Without a group the argument is left out altogether, not passed as undefined.
  const centre = (await game.open(
    'mainactivity/mainactivitypanel',
    ...(group === undefined ? [] : [group]),
  )) as mainactivitypanel;
  centre.shiftMode(mode);
  centre.jumpSubMode(activity);
  await game.run(1);
}
const text = (name: string) => game.node(name)?.text ?? '';

test('a gift shop gives one thing away, and sells the rest as often as it says', async () => {
  await open(kind.LIMIT_SHOP, 4);
  const dot = () => game.node('freegiftbtn/redpoint') !== null;
  expect([dot(), text('activitysinglebuymodule').includes('限购：3')]).toEqual([true, true]);
  await game.tap('freegiftbtn');
  await game.run(1);
  expect([dot(), game.node('dialawardpanel') !== null]).toEqual([false, true]);
  await game.tap('btnclose');
  await game.tap('btnBuy', 1);
  await game.run(4);
  // One bag was bought, so 3 left has become 2.
  expect(text('activitysinglebuymodule')).toContain('限购：2');
});

test('what is swapped comes at once, and the page counts it', async () => {
  await open(kind.ITEM_EXCHANGE);
  expect(text('activityitemexchangemodule')).toContain('(0/10)');
  await game.tap('btnExchange', 1);
  await game.tap('buybtn');
  await game.run(1);
  expect(text('activityitemexchangemodule')).toContain('(1/10)');
  // One swap took 20 of the 100 fans, and the banner has to show the same 80 as the bag.
  expect([game.item(ITEMID_SANDERS_FAN), text('lblJadeSealAmount')]).toEqual([80, '80']);
});

test('packs for jade ask first; those for VIPs say so', async () => {
  await open(kind.DIVINE_VIP_BUY_ITEM);
  await game.tap('btnBuy', 1);
  // The player starts at VIP 0, so this pack is refused before any question is asked.
  expect(game.toast()).toContain('VIP');
  await game.tap('btnBuy', 0);
  // The tap has only opened the question; the jade may go down only after okbtn.
  expect(game.item(ITEMID_SHELL_MONEY)).toBe(3000);
  await game.tap('okbtn');
  await game.run(1);
  expect(game.item(ITEMID_SHELL_MONEY)).toBeLessThan(3000);
  expect(text('activityvipbuymodule')).toContain('限购：4');
});

test('who falls from the sky wants a gift to be chosen first', async () => {
  await open(kind.KPI_ACTIVE_SKY_FALLING, 4);
  await game.tap('btnBuy');
  // Read at once, before the later taps can bring up another message.
  const seen = [game.toast()];
  await game.tap('btnChoose');
  // A packet is chosen like anything else.
  await game.tap('commonawardpanelitem/icon', 0);
  await game.tap('certainbtn');
  expect([seen[0] !== '', text('lblMoney')]).toEqual([true, '¥98']);
  await game.tap('btnBuy');
  await game.run(4);
  expect(game.item(1101)).toBe(25);
  expect(game.node('dialawardpanel')).not.toBeNull();
  await game.tap('btnclose');
  expect(game.node('btnBuy')!.enabled).toBe(false);
});

test('who pays for two of his gifts before the money has arrived hears of the one that came, and of no other', async () => {
  // Closes what beforeEach opened, then opens one that answers 'late'; the clean-up after the test
  // closes the new one.
  leave();
  leave = await openStandIn(null, async () => 'late');
  await open(kind.KPI_ACTIVE_SKY_FALLING, 4);
  for (const gift of [1, 2]) {
    await game.tap('btnChoose');
    await game.tap('commonawardpanelitem/icon', gift);
    await game.tap('certainbtn');
    await game.tap('btnBuy');
    game.later(6);
    await game.run(1);
  }
  const told: string[] = [];
  for (let i = 0; i < 2; i++) {
    ask(cmd.CMD_HEARTBEAT, {});
    await game.run(4);
    told.push(text('dialawardpanel'));
    if (game.node('dialawardpanel')) await game.tap('btnclose');
    game.later(6);
  }
  expect(told).toEqual([expect.stringMatching(/获得 15 1 /), '']);
  // 15 of item 36 came and none of item 39, yet ishellmoney counts both payments: 2 * 980 = 1960.
  expect([game.item(36), game.item(39), getProfileDb()!.stvipdb!.ishellmoney]).toEqual([15, 0, 2 * 980]);
});

test('the dearest products for newcomers wait for those before them', () => {
  // Multiplied by 100 below, so 328 and 648 become 32800 and 64800, the two prices at which goods
  // wait.
  const prices: Readonly<Record<number, number>> = { 1: 6, 101: 328, 102: 328, 103: 648, 104: 648, 105: 328 };
  // Takes the skus already sold, once each. With a limit of 1 a single sale sells them out. The
  // bare 7 has no limit and must be dropped.
  const shown = (...sold: number[]) =>
    shownProducts('101:1|102:1|103:1|7|104:1|105:1|1:2', (sku) => ({
      price: 100 * (prices[sku] ?? 0),
      bought: Number(sold.includes(sku)),
    })).map(({ sku }) => sku);
  // Unsold, 101 holds back 102 and 105, and 103 holds back 104; sku 1 costs 600 and does not wait.
  expect(shown()).toEqual([101, 103, 1]);
  expect(shown(101)).toEqual([101, 102, 103, 1]);
  // At 328 each sale unlocks just the next one: 105 needs 102 sold, not only 101.
  expect(shown(101, 102)).toEqual([101, 102, 103, 105, 1]);
  expect(shown(103, 104)).toEqual([101, 103, 104, 1]);
});
