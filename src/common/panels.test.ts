/*
 * These tests play the purchase, use, pack, award and item panels through a running game and a
 * gateway. `enter` starts a game with chosen items and a bare canvas as scene; `press` taps nodes
 * by name and lets game time pass. Results are read from label texts, item counts and `told`,
 * which gathers what the panels hand to their callbacks. A panel that has closed shows as a null
 * node. The two price functions are tested directly, with tables of numbers.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getAcquireWays, getConfigStruct, getShopAttr, getTips } from '../data/configdata';
import { BuyType, CommAwardType, commonAwardDataType } from '../data/constants';
import { getCurrentVit, getFBInfo, getItemCount } from '../data/datamanager';
import { setUserDb } from '../data/userdata';
import { Node, stage } from '../engine';
import { ask } from '../net/ask';
import {
  ParamWrapper_SORP as cmd,
  INSTANCE_LUBAN_B,
  ITEMID_HONOR,
  ITEMID_SHELL_MONEY,
  ITEMID_VIT,
  SHOP_PRICETYPE_HONOR,
  type TCommAward,
  VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
} from '../proto';
import { commpanelmanager as panels } from '../shell/commpanelmanager';
import { makeCommAward } from '../shell/factories';
import { panelOf } from '../shell/openpanel';
import { caculateBuyMaxAmount, caculateTotalPrice } from './tieredprices';

/**
 * Each of these chests gives 100 jade, which the sums below rely on.
 */
const CHEST = 1001;
const CHARMS = 1102;

/** A player with these things, in a scene on which panels can show. */
async function enter(items: Record<number, number> = {}, settings: Parameters<typeof play>[0] = {}) {
  // `settings` is spread last, so a test can also override the level and the items.
  const game = await play({ level: 40, items, ...settings });
  // The panel manager is one object for all tests in this file, so whatever an earlier test left
  // open has to go first.
  panels.destroyAllPanel();
  const canvas = new Node('Canvas').setSize(1280, 720);
  // Whatever scene is asked for, the stage gets this canvas; the name 'Hall' below needs no scene
  // of its own. The same canvas is the `owner` that panels are opened on and looked up by.
  stage.findScene = async () => () => canvas;
  await stage.loadScene('Hall');
  await game.run(0);
  const told: unknown[] = [];
  return {
    ...game,
    owner: { node: canvas },
    told,
    // Called without a value it records undefined, so a bare callback still counts as one entry.
    tell: (value?: unknown) => void told.push(value),
    /** Taps, and waits for reply, flash and animation. */
    async press(...names: string[]) {
      // One name at a time: a later tap has to meet what the earlier one brought about, such as a
      // button that works only after a choice.
      for (const name of names) {
        game.tap(name);
        await game.run(0.6);
      }
    },
    // An empty string stands for no toast, so comparisons need no null check.
    toast: () => game.node('toastItem')?.text ?? '',
    // The award panel lies over the one that opened it, so tests close it before they go on. It
    // does nothing when no such panel is open.
    closeAwards: async () => {
      panelOf({ node: canvas }, 'luckdial/dialawardpanel')?.hide();
      await game.run(0.5);
    },
  };
}

test('packs open by the handful, until none is left', async () => {
  const game = await enter({ [CHEST]: 3, 5: 0 });
  const jade = getItemCount(ITEMID_SHELL_MONEY);
  panels.showCommonAwardPanel(game.owner, CommAwardType.Open, CHEST, { onDone: game.tell });
  await game.run(0.6);
  // Plus raises the count from 1 to 2, so two of the three chests are opened and `onDone` hears 2.
  await game.press('Plus', 'openbtn');
  expect([game.told, getItemCount(CHEST)]).toEqual([[2], 1]);
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBe(jade + 200);
  expect(game.node('dialawardpanel')?.text).toContain(getTips('congratulationsacquire'));
  await game.closeAwards();
  // The pack panel has stayed open under the awards, and its count is back at 1 for the chest that
  // is left.
  expect(game.node('numlab')?.text).toBe('1');
  await game.press('openbtn');
  await game.closeAwards();
  // With the last chest gone the panel closes by itself.
  expect([getItemCount(CHEST), game.node('commonawardpanel')]).toEqual([0, null]);
});

// The count begins at 5 and Plus makes it 10, so 12 charms leave 2. The step belongs to the pack:
// a chest opened afterwards goes from 1 to 2, not to 6.
test('a choose-one pack gives what was chosen; charms count in fives, the next pack in ones', async () => {
  const game = await enter({ [CHARMS]: 12, [CHEST]: 9 });
  panels.showCommonAwardPanel(game.owner, CommAwardType.Open, CHARMS);
  await game.run(0.6);
  await game.press('openbtn');
  // Nothing has been chosen yet, so the tap only brings a toast and costs no charm.
  expect([game.toast(), getItemCount(CHARMS)]).toEqual([getTips('noitem'), 12]);
  // The last of its four charms is drawn last.
  await game.press('icon', 'Plus', 'openbtn');
  expect([getItemCount(34), getItemCount(31), getItemCount(CHARMS)]).toEqual([50, 0, 2]);
  await game.closeAwards();
  panels.showCommonAwardPanel(game.owner, CommAwardType.Open, CHEST);
  await game.run(0.6);
  await game.press('Plus');
  expect(game.node('numlab')?.text).toBe('2');
});

// One pack costs 120. With a limit of 3, Max goes to 3 for 360 although the purse holds 150, and
// the purchase is refused. With a limit of 0 one pack is bought, and 150 - 120 leaves 30.
test('a pack in a shop keeps to its limit, and is refused when the purse is too light', async () => {
  const game = await enter({ [ITEMID_HONOR]: 150 });
  const shop = getShopAttr(SHOP_PRICETYPE_HONOR);
  const open = async (limit: number) => {
    panels.showCommonAwardPanel(game.owner, CommAwardType.PrestigeScore, 1301, { buyLimit: limit, shop, onDone: game.tell });
    await game.run(0.6);
    await game.press('Max');
  };
  await open(3);
  expect([game.node('numlab')?.text, game.node('costlab')?.text]).toEqual(['3', '360']);
  await game.press('openbtn');
  // A refusal leaves everything as it was: `onDone` is not called, the honour is still there and
  // the panel stays open.
  expect([game.told, getItemCount(ITEMID_HONOR), game.node('commonawardpanel')]).toEqual([[], 150, expect.anything()]);
  await game.press('btnclose');
  await open(0);
  await game.press('openbtn');
  expect([game.told, getItemCount(ITEMID_HONOR), getItemCount(1014)]).toEqual([[1], 30, 1]);
  expect([game.toast(), game.node('commonawardpanel')]).toEqual([getTips('buysuccess'), null]);
});

// `onConfirm` gets the zero-based place in `awardList`, not the item's number: the tapped icon is
// the last of three, hence 2. Confirming without a choice tells nothing and shows a toast.
test('an offer hands over the place of the chosen award', async () => {
  const game = await enter();
  const awardList = [5, 9, 2000107].map((id) => makeCommAward(id, 1));
  const data = { dataType: commonAwardDataType.skyFallingData, awardList };
  panels.showCommonAwardPanel(game.owner, CommAwardType.Choose, 0, { data, onConfirm: game.tell });
  await game.run(0.6);
  await game.press('certainbtn');
  expect([game.told, game.toast()]).toEqual([[], getTips('choosegiftbag')]);
  await game.press('icon', 'certainbtn');
  expect([game.told, game.node('commonawardpanel')]).toEqual([[2], null]);
});

// Vitality goes in bundles of 20 at one jade a point, so 250 jade reach 240. Item 39 costs 60, so
// 150 jade pay for 2. The sale item stops at 5 for 500 although 9000 would pay for more, and the
// last kind offers nothing at any purse.
test.each([
  // Jade held, what is opened, the most it allows, and the price of that.
  { jade: 250, kind: BuyType.BuyVit, id: undefined, shown: '240', cost: 'x240' },
  { jade: 150, kind: BuyType.BuyItem, id: 39, shown: '2', cost: 'x120' },
  { jade: 9000, kind: BuyType.BuySaleItem, id: 138, shown: '5', cost: 'x500' },
  { jade: 9000, kind: 50_312, id: undefined, shown: '0', cost: 'x0' },
])('the slider of purchase $kind ends at $shown', async ({ jade, kind, id, shown, cost }) => {
  const game = await enter({ [ITEMID_SHELL_MONEY]: jade });
  panels.showCommonBuyPanel(game.owner, kind, id);
  await game.run(0.6);
  await game.press('btnmaxmun');
  expect([game.node('editboxBuyNum')?.text, game.node('costlab')?.text]).toEqual([shown, cost]);
});

test('vitality is bought by the bundle; a typed number counts in points', async () => {
  const game = await enter({ [ITEMID_SHELL_MONEY]: 250 });
  panels.showCommonBuyPanel(game.owner, BuyType.BuyVit, undefined, { onBought: game.tell });
  await game.run(0.6);
  // 50 is no multiple of 20, so it is raised to 60, which is three bundles. The callback then
  // hears bundles, 3, and not points, while the purse falls by 60 to 190.
  game.type('editboxBuyNum', '50');
  expect([game.node('editboxBuyNum')?.text, game.node('costlab')?.text]).toEqual(['60', 'x60']);
  await game.press('buybtn');
  expect([game.told, getItemCount(ITEMID_SHELL_MONEY), game.node('commonbuypanel')]).toEqual([[3], 190, null]);
  // Whoever bought without a word to the next opener isn't told of his purchase.
  panels.showCommonBuyPanel(game.owner, BuyType.BuyVit);
  await game.run(0.6);
  await game.press('buybtn');
  expect(game.told).toEqual([3]);
});

// The label reads count/held. Max uses all five at once, and the callback comes once and without a
// value. Opened again with none held, the panel shows 0/0 and the button does nothing, so `told`
// keeps its single entry.
test('a thing is used by the handful', async () => {
  const game = await enter({ [ITEMID_VIT]: 5 });
  panels.showCommonUsePanel(game.owner, ITEMID_VIT, game.tell);
  await game.run(0.6);
  expect(game.node('costlab')?.text).toBe('1/5');
  await game.press('btnmaxmun', 'buybtn');
  expect([game.told, getItemCount(ITEMID_VIT), game.node('commonusepanel')]).toEqual([[undefined], 0, null]);
  panels.showCommonUsePanel(game.owner, ITEMID_VIT, game.tell);
  await game.run(0.6);
  await game.press('buybtn');
  expect([game.told.length, game.node('costlab')?.text]).toEqual([1, '0/0']);
});

test('tries of an instance are bought up to what the rank allows', async () => {
  const game = await enter({ [ITEMID_SHELL_MONEY]: 500 }, { vip: 9 });
  const buy = async () => {
    // The kind of such a purchase is a number put together from the instance and the privilege:
    // 50,000, plus a hundred times the instance, plus the category.
    panels.showCommonBuyPanel(game.owner, 50_000 + 100 * INSTANCE_LUBAN_B + VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT);
    await game.run(0.6);
    await game.press('btnmaxmun', 'buybtn');
  };
  // The first round takes all that the rank allows, for 80 jade. In the second nothing is left to
  // buy: Max finds no valid count, a toast says so and the purse stays at 420.
  await buy();
  expect([getItemCount(ITEMID_SHELL_MONEY), getFBInfo(INSTANCE_LUBAN_B)?.istillpktimes]).toEqual([420, 4]);
  await buy();
  expect([getItemCount(ITEMID_SHELL_MONEY), game.toast()]).toEqual([420, getTips('plsinputright')]);
});

// The whole purse goes in one purchase: 90,000 jade buy 1500 of item 39 at 60 each, or 90,000
// points of vitality. The gain is measured against the count before, since a player may start with
// some.
test.each([
  { kind: BuyType.BuyItem, id: 39, countOf: () => getItemCount(39), bought: 1500 },
  { kind: BuyType.BuyVit, id: undefined, countOf: getCurrentVit, bought: 90_000 },
])('purchase $kind sells all that the purse pays for at once', async ({ kind, id, countOf, bought }) => {
  const game = await enter({ [ITEMID_SHELL_MONEY]: 90_000 });
  const before = countOf();
  panels.showCommonBuyPanel(game.owner, kind, id);
  await game.run(0.6);
  await game.press('btnmaxmun', 'buybtn');
  expect([getItemCount(ITEMID_SHELL_MONEY), countOf() - before]).toEqual([0, bought]);
});

test('nobody is offered more than he could keep', async () => {
  // The stack size from the item's configuration is the ceiling. With room for 25, Max stops
  // there, although a million jade would pay for thousands.
  const most = getConfigStruct('mitemcfMap', 39)!.iheapsize;
  const game = await enter({ [ITEMID_SHELL_MONEY]: 1_000_000, 39: most - 25 });
  panels.showCommonBuyPanel(game.owner, BuyType.BuyItem, 39);
  await game.run(0.6);
  await game.press('btnmaxmun', 'buybtn');
  expect([getItemCount(39), game.node('commonbuypanel')]).toEqual([most, null]);
});

test('what the purse does not pay for is refused, and the panel stays', async () => {
  const game = await enter({ [ITEMID_SHELL_MONEY]: 10 });
  panels.showCommonBuyPanel(game.owner, BuyType.BuySaleItem, 139, { onBought: game.tell });
  await game.run(0.6);
  await game.press('buybtn');
  // No callback, no jade spent and no item gained: a refused purchase must not look like a
  // finished one to the opener.
  expect([game.told, getItemCount(ITEMID_SHELL_MONEY), getItemCount(39)]).toEqual([[], 10, 0]);
  expect([game.toast(), game.node('commonbuypanel')]).toEqual(['玉贝不够，还差一些', expect.anything()]);
});

// The price depends on how many tries were bought before, and the last price holds for all later
// ones. After 1 try, 4 more cost 20 + 40 + 40 + 40 = 140; after 5, three cost 3 × 40 = 120. No
// count or no prices cost nothing.
test.each([
  // Prices, bought before, count, total.
  [[10, 20, 40], 1, 2, 60],
  [[10, 20, 40], 1, 4, 140],
  [[10, 20, 40], 5, 3, 120],
  [[10, 20, 40], 1, 0, 0],
  [[], 0, 3, 0],
])('tries at %j after %i cost, for %i more, %i', (prices, bought, count, total) => {
  expect(caculateTotalPrice(steps(prices), bought, count)).toBe(total);
});
// The reverse sum: how many tries the money pays for. 10 + 20 + 40 = 70, so 69 pays for 2 and 70
// for 3; 150 adds two more at 40. A last price of 0 counts once instead of running on without end,
// and negative money or an empty price list gives 0.
test.each([
  [[10, 20, 40], 0, 69, 2],
  [[10, 20, 40], 0, 70, 3],
  [[10, 20, 40], 0, 150, 5],
  [[10, 0], 0, 100, 2],
  [[10, 20, 40], 7, 85, 2],
  [[10], 0, -5, 0],
  [[], 0, 100, 0],
])('tries at %j after %i: %i pays for %i', (prices, bought, money, count) => {
  expect(caculateBuyMaxAmount(steps(prices), bought, money)).toBe(count);
});
/**
 * Declared below the tables that use it, which works because test bodies run only after the whole
 * module has been evaluated.
 */
const steps = (prices: number[]) => prices.map((ishellmoney) => ({ ishellmoney }));

test('awards flash up one after another, each thing once; the opener goes on when they are closed', async () => {
  const game = await enter();
  const show = (awards: TCommAward[]) => panels.showDialAwardPanel(game.owner, awards, { onClose: () => game.tell('closed') });
  // This makes 1 of item 5, 0 of item 9, 3 of item 1 and 4 of item 5. Shown are 1 + 4 = 5 of item
  // 5 and 3 of item 1; the award of none is dropped.
  const awards = [5, 0, 1, 5].map((id, i) => makeCommAward(id || 9, id ? i + 1 : 0));
  const panel = (await show(awards))!;
  await game.run(0.2);
  // Too early: it is still opening.
  panel.hide();
  expect(game.told).toEqual([]);
  await game.run(1);
  const cells = panel.node.find('view')!.getComponentsInChildren('item') as unknown as {
    getItemId(): number;
    getItemNum(): number;
  }[];
  expect(cells.map((cell) => [cell.getItemId(), cell.getItemNum()])).toEqual([
    [5, 5],
    [1, 3],
  ]);
  // Adding up happens on copies: the opener's own list still says 1.
  expect(awards[0].iawardnums).toBe(1);
  // Hiding twice must still call `onClose` once, or the opener would go on twice.
  panel.hide();
  panel.hide();
  await game.run(0.5);
  expect(game.told).toEqual(['closed']);
  // Skins are unveiled elsewhere: nothing is left to show.
  show([makeCommAward(3_000_101, 1)]);
  await game.run(0.2);
  // With nothing to show, the opener is told all the same; otherwise it would wait for a closing
  // that never comes.
  expect([game.told, panel.node.parent]).toEqual([['closed', 'closed'], null]);
});

test.each([
  ['label_Amount', panels.showCommonItemInfoPanel],
  ['havenumlab', panels.showCommonItemNotEnoughPanel],
] as const)('what comes in while a panel tells of it is counted there: %s', async (count, open) => {
  const game = await enter({ 35: 12 });
  open(game.owner, 35);
  await game.run(0.3);
  // The award is booked at the gateway while the panel is open, and a heartbeat is asked for
  // afterwards. Nothing in the panel is touched, yet its label has to go from 12 to 15.
  game.gateway.ledger.run(() => game.gateway.everyone(1)[0].award(35, 3));
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(1);
  expect(game.node(count)?.text).toBe(`${getTips('own')}：15`);
});

test('covered cards lie before whoever asks for them, until one is turned', async () => {
  const game = await enter();
  setUserDb(
    'randcommawardList',
    [1, 5, 6].map((id) => makeCommAward(id, 2)),
  );
  // The panel takes its cards from the user data and not from an argument, so the list has to be
  // set before it opens. With the list gone, the next opening must not show the old cards.
  const cards = await panels.showDarkBFRandomAwardPanel(game.owner);
  expect([cards!.isSelectedAward(), game.node('btnAward_2') !== null]).toEqual([false, true]);
  setUserDb('randcommawardList', null);
  await panels.showDarkBFRandomAwardPanel(game.owner);
  expect(game.node('btnAward_2')).toBeNull();
});

test('an item tells what it is, how many there are, and the ways that lead to it', async () => {
  const game = await enter({ 35: 12 });
  panels.showCommonItemInfoPanel(game.owner, 35);
  await game.run(0.3);
  expect(game.node('label_ItemName')?.text).toBe('旧榜');
  expect(game.node('label_Amount')?.text).toBe(`${getTips('own')}：12`);
  // The ways to an item are folded away until their button is pressed.
  expect(game.node('nodeSource')).toBeNull();
  await game.press('btnSource');
  for (const { name_desc } of getAcquireWays(35)) expect(game.node('nodeSource')?.text).toContain(name_desc);
  // Keepsakes at a quality: the general stands behind the detail button.
  panels.showCommonItemInfoPanel(game.owner, 8_001_504);
  await game.run(0.3);
  // The ways were unfolded for the item before, and the next item must start with them folded
  // again.
  expect([game.node('detailbtn')?.text, game.node('nodeSource')]).toEqual([getTips('detailtip'), null]);
});
