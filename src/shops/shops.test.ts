/*
 * Plays the shop scene through the game driver and compares the player's items before and after a
 * purchase, then looks at the goods of the league's shop. Both tests read the cells from the
 * running scene through shelves.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getItemCount } from '../data/datamanager';
import { ITEMID_SHELL_MONEY, SHOP_PRICETYPE_LEAGUE_SHOP } from '../proto';
import { getCurrentSceneScript } from '../shell/navigation';
import type { shopitem } from './shopitem';
import type { shopscene } from './shopscene';

/**
 * Asks each line for the cells 0 to 3 and drops those that are missing or hidden, so that only
 * goods on show are counted.
 */
const shelves = (): shopitem[] =>
  (getCurrentSceneScript() as shopscene).allShopLineItems
    .flatMap((line) => [0, 1, 2, 3].map((i) => line.getItem(i)))
    .flatMap((cell) => (cell?.node.activeInHierarchy ? [cell] : []));

test('goods are paid with the shop’s money, and limited ones run out', async () => {
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_SHELL_MONEY]: 10_000 } });
  await game.go('ShopScene');
  await game.run(1);
  // A function, so that the last check reads the shelf as it is after the purchase.
  const cell = () => shelves().find((each) => each.canBuyAmount() > 0)!;
  const { iitemid, iitemnum } = cell().saleItemCF!;
  const [left, owned, money] = [cell().canBuyAmount(), getItemCount(iitemid), getItemCount(ITEMID_SHELL_MONEY)];
  cell().btnBuy.click();
  await game.run(1);
  await game.tap('buybtn');
  await game.run(1);
  expect(getItemCount(iitemid)).toBe(owned + iitemnum);
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBeLessThan(money);
  expect(cell().canBuyAmount()).toBe(left - 1);
});

test('every shop has goods of its own, also the league’s', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await game.go('ShopScene', { data: { type: SHOP_PRICETYPE_LEAGUE_SHOP } });
  await game.run(1);
  const goods = shelves();
  expect(goods.length).toBeGreaterThan(3);
  // A test of every element also passes on an empty list, which is why the length is checked
  // first.
  expect(goods.every(({ saleItemCF }) => saleItemCF!.ipricetype === SHOP_PRICETYPE_LEAGUE_SHOP)).toBe(true);
});
