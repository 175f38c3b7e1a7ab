/*
 * Plays the shops from end to end and checks what the player holds, sees and may still buy. A test
 * starts a game with chosen belongings, opens a scene, and then either taps buttons or sends
 * requests directly with ask, which passes by the checks of the panels. After that it gives the
 * game time to run before it looks at the result. Limits, discounts and free looks depend on the
 * clock, so game.later moves it forward by seconds.
 */
import { expect, onTestFinished, test } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { configDb, getCommConfInt, getTips } from '../../data/configdata';
import { gainsOf, getItemCount, getProfileDb, getScoreByPriceType, getServerTime } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { ask } from '../../net/ask';
import {
  COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION,
  COMMCONF_MYSTERY_SHOP_OPEN_MAP,
  ParamWrapper_SORP as cmd,
  create,
  ITEM_ALREADY_BUY,
  ITEMID_FLY_SHOP,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMID_TOURNAMENT_BRIDE_SCORE,
  ITEMTYPE_PACKET,
  MYSTERY_SHOP_TYPE_FAIR,
  MYSTERY_SHOP_TYPE_MAIN,
  SHOP_BUYLIMITTYPE_DAY,
  SHOP_BUYLIMITTYPE_WEEK,
  SHOP_PRICETYPE_BRIDE,
  SHOP_PRICETYPE_FLYING_KITE,
  SHOP_PRICETYPE_LEAGUE_SHOP,
  SHOP_PRICETYPE_TONGBEI,
  SHOP_SHOW_COUNTDOWN,
  TMysteryShopDBSchema,
} from '../../proto';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { mysteryshopscene } from './mysteryshopscene';
import type { shopitem } from './shopitem';
import type { shopscene } from './shopscene';

/**
 * Reads the scene anew at each call. Places that never had goods give null, and cells without
 * goods on the present page are hidden; both are left out.
 */
const shelves = (): shopitem[] =>
  (getCurrentSceneScript() as shopscene).allShopLineItems
    .flatMap((line) => [0, 1, 2, 3].map((i) => line.getItem(i)))
    .flatMap((cell) => (cell?.node.activeInHierarchy ? [cell] : []));

// Goes the whole way through the buying panel: shelf, panel, purchase, and back to the shelf.
test('goods are paid with the shop’s money, and limited ones run out', async () => {
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_SHELL_MONEY]: 10_000 } });
  await game.go('ShopScene');
  await game.run(1);
  // canBuyAmount gives 0 for goods without a limit, so this finds the first limited one that isn't
  // used up. The last check searches again, so that one must start with at least two purchases
  // left, or another cell would be found.
  const cell = () => shelves().find((each) => each.canBuyAmount() > 0)!;
  const { iitemid, iitemnum } = cell().saleItemCF!;
  const [left, owned, money] = [cell().canBuyAmount(), getItemCount(iitemid), getItemCount(ITEMID_SHELL_MONEY)];
  cell().btnBuy.click();
  await game.run(1);
  await game.tap('buybtn');
  await game.run(1);
  expect(getItemCount(iitemid)).toBe(owned + iitemnum);
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBeLessThan(money);
  // The limit counts purchases, not pieces: one purchase brings iitemnum pieces but takes only 1
  // from what is left.
  expect(cell().canBuyAmount()).toBe(left - 1);
});

test('what is sold out stands on the shelf again the next day, before the eyes of whoever has stayed', async () => {
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_SHELL_MONEY]: 90_000 } });
  await game.go('ShopScene');
  await game.run(1);
  // The same cell is kept for the whole test, because the shelf has to change by itself, without
  // the scene being opened again.
  const daily = shelves().find(({ saleItemCF }) => saleItemCF!.ilimitbuyperiod === SHOP_BUYLIMITTYPE_DAY)!;
  const { isaleid, ilimitbuynum } = daily.saleItemCF!;
  /** What can be bought a second after the server has been heard. */
  const look = async () => {
    await game.run(1);
    game.later(1);
    await game.run(0.1);
    return [daily.canBuyAmount(), daily.btnBuy.interactable];
  };
  // Uses up the whole limit in one request, without the buying panel.
  ask(cmd.CMD_BUY_SALE_ITEM, { isaleid, ibuynum: ilimitbuynum });
  expect(await look()).toEqual([0, false]);
  // A full day is long enough to pass the daily change from whatever hour the game starts at.
  game.later(86_400);
  ask(cmd.CMD_HEARTBEAT, {});
  expect(await look()).toEqual([ilimitbuynum, true]);
});

test('what is sold out for the week isn’t offered before the day that the shop names', async () => {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_FLY_SHOP]: 90_000 } });
  await game.go('ShopScene', { data: { type: SHOP_PRICETYPE_FLYING_KITE } });
  await game.run(1);
  // This shop is opened by a type inside data; the test of the league's plus gives the type
  // directly. The scene takes both.
  const weekly = shelves().find(({ saleItemCF }) => saleItemCF!.ilimitbuyperiod === SHOP_BUYLIMITTYPE_WEEK)!;
  const { isaleid, ilimitbuynum } = weekly.saleItemCF!;
  ask(cmd.CMD_BUY_SALE_ITEM, { isaleid, ibuynum: ilimitbuynum });
  await game.run(1);
  // The button can still be pressed, since only limits by the day and for good mark goods as sold
  // out on the shelf. The scene refuses the tap with a toast, and no buying panel opens.
  weekly.btnBuy.click();
  await game.run(0.5);
  expect([game.toast(), game.node('buybtn')]).toEqual([getTips('soldout'), null]);
  // The time left reads either as one digit of days or as hours, minutes and seconds.
  expect(game.node('lblRefresh')!.text).toMatch(/^(\d天|\d\d:\d\d:\d\d)后刷新$/);
});

test('where a refresh has a price, it brings back what is sold out, and costs nothing before that', async () => {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_TOURNAMENT_BRIDE_SCORE]: 90_000 } });
  await game.go('ShopScene');
  // The shop that opens without a type has no price for a refresh, so its button is hidden.
  expect(game.node('btnRefresh')).toBeNull();
  await game.go('ShopScene', { data: { type: SHOP_PRICETYPE_BRIDE } });
  await game.run(1);
  expect([SHOP_PRICETYPE_BRIDE, SHOP_PRICETYPE_LEAGUE_SHOP].map(getScoreByPriceType)).toEqual([90_000, 0]);
  // Confirms a refresh and returns what it has cost, so 0 means that no money was taken.
  const refresh = async () => {
    const money = game.item(ITEMID_TOURNAMENT_BRIDE_SCORE);
    await game.tap('btnRefresh');
    await game.run(1);
    await game.tap('okbtn');
    await game.run(1);
    return money - game.item(ITEMID_TOURNAMENT_BRIDE_SCORE);
  };
  expect(game.node('btnRefresh')!.text).toContain('50');
  // Nothing has been bought yet, so even a confirmed refresh takes no money and only tells the
  // player that there is no need for it.
  expect([await refresh(), game.toast()]).toEqual([0, expect.stringContaining('不用刷新')]);
  const weekly = shelves().find(({ saleItemCF }) => saleItemCF!.ilimitbuyperiod === SHOP_BUYLIMITTYPE_WEEK)!;
  const { isaleid, ilimitbuynum } = weekly.saleItemCF!;
  ask(cmd.CMD_BUY_SALE_ITEM, { isaleid, ibuynum: ilimitbuynum });
  await game.run(1);
  // The elements are worked out from left to right, so the first amount is read before the refresh
  // and the last one after it. Writing them in another order would change the test.
  expect([weekly.canBuyAmount(), await refresh(), weekly.canBuyAmount()]).toEqual([0, 50, ilimitbuynum]);
});

test('goods of the week say when they leave, on their cheap day what they cost else; then nobody gets them any more', async () => {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 10_000 } });
  await game.go('ShopScene');
  await game.run(1);
  const special = shelves().find(({ saleItemCF }) => saleItemCF!.ishowcountdown === SHOP_SHOW_COUNTDOWN)!;
  const sale = special.saleItemCF!;
  // Sets the cell to a given second directly, so the edges can be tried without waiting for the
  // clock.
  const told = (now: number) => {
    special.refreshCountDown(now);
    return [special.leaving.active, special.discount.active];
  };
  // Writes a discount into the sale itself, from 100 to 200 seconds after the sale begins, so the
  // test doesn't depend on the dates in the settings.
  Object.assign(sale, { irawbegintime: sale.isalebegintime + 100, irawendtime: sale.isalebegintime + 200 });
  // The discount includes its first second but not its last: at 99 it hasn't begun, at 100 it
  // holds, at 200 it is over. While it holds, its sign takes the place of the one for leaving.
  expect([99, 100, 200].map((second) => told(sale.isalebegintime + second))).toEqual([
    [true, false],
    [false, true],
    [true, false],
  ]);
  expect(told(sale.isaleendtime)).toEqual([false, false]);
  // Moves the clock to the very second at which the sale ends. The request then goes straight to
  // the server, which has to refuse it by itself; the money stays at 10,000.
  game.later(sale.isaleendtime - getServerTime());
  ask(cmd.CMD_BUY_SALE_ITEM, { isaleid: sale.isaleid, ibuynum: 1 });
  await game.run(1);
  expect(game.item(ITEMID_SHELL_MONEY)).toBe(10_000);
});

// Both servers have to refuse the old price in the same way.
test.each([Gateway, PlainServer])(
  'whoever has read a discount that has ended reads the new price before he pays it (%o)',
  async (Server) => {
    const items = { [ITEMID_SHELL_MONEY]: 10_000 };
    // The date is fixed so that a discount is running when the shop opens.
    const game = await play({ level: 40, chapter: 5, items, date: '2026-12-24T15:00:00+08:00' }, Server);
    await game.go('ShopScene');
    await game.run(1);
    // Packs are left out because the scene opens another panel for them than the one whose price
    // is read here.
    const cheap = shelves().find(({ discount, itemCF }) => discount.active && itemCF!.shitemtype !== ITEMTYPE_PACKET)!;
    const { isalemoney, irawsalemoney, irawendtime } = cheap.saleItemCF!;
    cheap.btnBuy.click();
    await game.run(1);
    const buy = async () => {
      // The price has to be read before the tap, as the tap may change it.
      const read = game.node('costlab')!.text;
      await game.tap('buybtn');
      await game.run(1);
      return [read, 10_000 - game.item(ITEMID_SHELL_MONEY)];
    };
    // The discount ends while the panel is open. The first tap therefore takes nothing and brings
    // the new price, and only the second one pays, at the price that was read just before.
    game.later(irawendtime - getServerTime());
    expect(await buy()).toEqual([`x${isalemoney}`, 0]);
    expect(await buy()).toEqual([`x${irawsalemoney}`, irawsalemoney]);
  },
);

test('of a bag all things come, unless it lies unopened with the player; of a box to choose from the box', async () => {
  await play({ level: 20 });
  // Without a bag in the player's hands, 1101 gives its contents, so the first thing isn't the
  // bag. 1102 stays as it is, twice.
  expect([gainsOf(1101, 1)[0].id === 1101, gainsOf(1102, 2)]).toEqual([false, [{ id: 1102, num: 2 }]]);
  // A second game in which the player already holds one 1101; now the bag itself is named as the
  // gain.
  await play({ level: 20, items: { 1101: 1 } });
  expect(gainsOf(1101, 1)).toEqual([{ id: 1101, num: 1 }]);
});

test('every shop has goods of its own, also the league’s', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await game.go('ShopScene', { data: { type: SHOP_PRICETYPE_LEAGUE_SHOP } });
  await game.run(1);
  const goods = shelves();
  // The length is checked first because every() is also true for an empty shelf.
  expect(goods.length).toBeGreaterThan(3);
  expect(goods.every(({ saleItemCF }) => saleItemCF!.ipricetype === SHOP_PRICETYPE_LEAGUE_SHOP)).toBe(true);
});

test('the plus beside the league’s money leads to a league, and whoever has none to those that he may join', async () => {
  // A member lands in the scene of his league and sees no list; a player without one stays in the
  // shop, with the list open above it.
  for (const [league, scene, list] of [
    ['慢慢来', 'LeagueMainScene', false],
    ['', 'ShopScene', true],
  ] as const) {
    const game = await play({ level: 40, chapter: 5, league });
    await game.go('ShopScene', { type: SHOP_PRICETYPE_LEAGUE_SHOP });
    await game.tap('btnAdd');
    await game.run(2);
    expect([game.scene(), game.node('leaguelistpanel') !== null]).toEqual([scene, list]);
  }
});

test('the league’s own stall stands behind its shop, and leads on to the others', async () => {
  const game = await play({ level: 40, chapter: 5, league: '慢慢来', items: { [ITEMID_LEAGUE_SHOP_MONEY]: 500 } });
  await game.go('LeagueMainScene');
  await game.tap('storebtn');
  await game.run(1);
  await game.tap('btnStall');
  await game.run(1);
  // Buys whatever the stall offers first; the test only asks that league money was spent, not how
  // much.
  await game.tap('btnBuy');
  await game.tap('okbtn');
  await game.run(1);
  expect(getItemCount(ITEMID_LEAGUE_SHOP_MONEY)).toBeLessThan(500);
  await game.tap('btnClose');
  await game.run(1);
  // The button to the stall is shown only in the league's shop, so finding it shows that the way
  // back led to that shop and not just to any.
  expect([game.scene(), game.node('btnStall') !== null]).toEqual(['ShopScene', true]);
});

test('a mystery shop that has never had goods gets some when somebody comes', async () => {
  const game = await play({ level: 60, chapter: 8 }, PlainServer);
  // The shop is emptied in the server's profile and in the one that the client reads, so neither
  // side still has goods from the start of the game.
  for (const { mstmysteryshopdb } of [game.gateway.everyone(1)[0].profile, getProfileDb()!])
    mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN] = create(TMysteryShopDBSchema, { itype: MYSTERY_SHOP_TYPE_MAIN });
  await game.go('MysteryShopScene');
  await game.run(1);
  expect(game.node('mysteryshopitem')).not.toBeNull();
});

test('ways to the mystery shop open by level, or by the campaign where a server names a place in it', async () => {
  await play({ level: 60, chapter: 8 }, PlainServer);
  const isOpenFrom = (place: string) => {
    configDb.mzonecommcfMap![COMMCONF_MYSTERY_SHOP_OPEN_MAP] = place;
    return getSceneSkipIsOpen(15);
  };
  // The settings are shared with the other tests, so the place is taken out again even if the
  // check below fails.
  onTestFinished(() => void delete configDb.mzonecommcfMap![COMMCONF_MYSTERY_SHOP_OPEN_MAP]);
  // With no place named, the level of 60 is enough. In chapter 8 the place 7:20 has been reached,
  // but 9:1 has not.
  expect(['', '7:20', '9:1'].map(isOpenFrom)).toEqual([true, true, false]);
});

test('the mystery shop sells each piece once, shows others for nothing, and then for a price', async () => {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 10_000, [ITEMID_MONEY]: 1_000_000 } });
  await game.go('MysteryShopScene');
  await game.run(1);
  const shop = () => getProfileDb()!.mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN];
  const [place, goods] = Object.entries(shop().mmysteryshopitemlist)[0];
  const owned = getItemCount(goods.iitemid);
  const scene = getCurrentSceneScript() as mysteryshopscene;
  const pieces = Object.values(shop().mmysteryshopitemlist);
  // Cells stand in the same order as the pieces in the profile, so the index of a piece finds its
  // button. This tap only checks that the question appears, and is then cancelled.
  scene.allShopItems[pieces.findIndex(({ ipricetype }) => ipricetype === SHOP_PRICETYPE_TONGBEI)].btnBuy.click();
  await game.run(1);
  expect(game.node('yesnocommonpanel')!.text).toContain('购买确认');
  await game.tap('cancelbtn');
  await game.run(1);
  scene.allShopItems[0].btnBuy.click();
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  expect(getItemCount(goods.iitemid)).toBe(owned + goods.iitemnum);
  expect(shop().mmysteryshopitemlist[Number(place)].istatus).toBe(ITEM_ALREADY_BUY);
  expect(scene.allShopItems[0].btnBuy.interactable).toBe(false);
  const { iitemid, iitemnum } = goods;
  // Sends the same purchase again although the button is disabled. The count must stay at one
  // purchase, so the server also has to know that the piece is gone.
  ask(cmd.CMD_BUY_MYSTERY_SHOP_ITEM, { itype: MYSTERY_SHOP_TYPE_MAIN, iitemindex: Number(place), iitemid, iitemnum });
  await game.run(1);
  expect(getItemCount(iitemid)).toBe(owned + iitemnum);

  const jade = getItemCount(ITEMID_SHELL_MONEY);
  expect(game.node('btnRefresh')!.text).toContain('免费刷新');
  await game.tap('btnRefresh');
  // The free refresh asks no question: the money is the same, and the first place can be bought
  // from again.
  expect([getItemCount(ITEMID_SHELL_MONEY), scene.allShopItems[0].btnBuy.interactable]).toEqual([jade, true]);
  await game.tap('btnRefresh');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  // The second refresh has to be confirmed and costs 20.
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBe(jade - 20);

  // Others come while the player makes up his mind.
  scene.allShopItems[0].btnBuy.click();
  await game.run(1);
  expect(game.node('okbtn')).not.toBeNull();
  // Once the time for a free refresh has passed, new goods arrive and the open question closes,
  // since it was about a piece that is no longer there.
  game.later(getCommConfInt(COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION));
  await game.run(2);
  expect(game.node('okbtn')).toBeNull();
});

test.each([
  ['okbtn', 1],
  ['cancelbtn', 0],
])('a newcomer is led to his first purchase, decides with %s, and is led out again', async (answer, bought) => {
  const game = await play({ level: 20, chapter: 4, items: { [ITEMID_SHELL_MONEY]: 10_000, [ITEMID_MONEY]: 1_000_000 } });
  // Visited first so that there is a scene to be led back to at the end.
  await game.go('ShopScene');
  await game.go('MysteryShopScene', { type: GuideSceneType.MysteryShopFirstGuide, data: { indeguideid: 24 } });
  // The first and last taps follow the guide; the one between them answers the question about the
  // purchase.
  for (const button of ['tochArea', answer, 'tochArea']) {
    await game.run(2);
    await game.tap(button);
  }
  await game.run(2);
  const goods = Object.values(getProfileDb()!.mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN].mmysteryshopitemlist);
  // Refusing is allowed too: the guide ends in the same scene with no piece bought.
  expect(goods.filter(({ istatus }) => istatus === ITEM_ALREADY_BUY)).toHaveLength(bought);
  expect(game.scene()).toBe('ShopScene');
});

test('the fair gives free looks until they are used up', async () => {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 1000 } });
  await game.open('notice/noticecontentmysterymarket');
  const fair = () => getProfileDb()!.mstmysteryshopdb[MYSTERY_SHOP_TYPE_FAIR];
  const free = fair().ifreerefreshnums;
  expect(free).toBeGreaterThan(0);
  // The number of free looks comes from the profile, so the loop uses up exactly what was given.
  for (let i = 0; i < free; i++) await game.tap('btnRefresh');
  expect([fair().ifreerefreshnums, getItemCount(ITEMID_SHELL_MONEY)]).toEqual([0, 1000]);
  await game.tap('btnRefresh');
  await game.run(1);
  await game.tap('okbtn');
  // With no free look left, the next one costs 20 of the 1000.
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBe(980);
  // The phone sleeps over the moment at which the next one comes.
  game.later(5000);
  await game.run(2);
  // One look has come back after the wait, not the whole number from the start.
  expect(fair().ifreerefreshnums).toBe(1);
});
