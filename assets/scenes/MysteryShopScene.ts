/*
 * Builds the shop screen: a grid of item cells on shelves, the keeper, the sign, page and entrance
 * controls, and places for two purses. Each piece is made first, then layered in the root and
 * passed to mysteryshopscene, which gets the cells as mysteryshopitem components in reading order.
 */
import { sceneryFor } from '../../src/art/scenery';
import { group, label, pin, sceneRoot, wayBack } from '../../src/kit';
import { mysteryshopitem } from '../../src/offers/shops/mysteryshopitem';
import { mysteryshopscene } from '../../src/offers/shops/mysteryshopscene';
import { scenerybehind } from '../../src/shell/backdrop';
import buildItem from '../prefabs/shop/mysteryshopitem';
import {
  BELOW,
  entranceBar,
  keeperBehindCounter,
  LINES,
  pageSelecter,
  refreshButton,
  SHELF,
  shelves,
  shopSign,
} from '../prefabs/shop/shopfront';

const PLACES = [0, 1, 2, 3];
const STEP = (SHELF.width - 8) / PLACES.length;

export default () => {
  // Row by row, so cell 5 is the second one of the second line. The offset of 1.5 centres the four
  // columns: they stand at -1.5, -0.5, 0.5 and 1.5 steps.
  const cells = LINES.flatMap((y) => PLACES.map((i) => buildItem().setPosition((i - 1.5) * STEP, y)));
  // The two purses take the right half.
  const sign = shopSign().setPosition(-20, 258);
  const keeper = keeperBehindCounter();
  const selecter = pageSelecter();
  const entrances = entranceBar();
  const lblRefresh = label({ name: 'lblRefresh', type: 'scenery', size: 18, x: -222, y: BELOW.y, width: 230 });
  // The first purse is pinned 220 from the right, the second 20. At a width of 184 this leaves a
  // gap of 16 between them.
  const moneynodes = [200, 0].map((right, i) => {
    const node = group({ name: `moneynode_${i}`, height: 46, width: 184 });
    pin(node, { right: right + 20, top: 12 });
    return node;
  });
  const refresher = refreshButton({ x: 472, y: BELOW.y });
  const btnClose = wayBack('btnClose');
  return sceneRoot(
    scenerybehind(sceneryFor('MysteryShopScene')),
    keeper,
    shelves(...cells),
    sign,
    lblRefresh,
    selecter,
    refresher,
    entrances,
    ...moneynodes,
    btnClose,
  ).with(mysteryshopscene, {
    ...{ btnClose, sign, keeper, selecter, entrances, lblRefresh, moneynodes, refresher },
    allShopItems: cells.map((cell) => cell.getComponent(mysteryshopitem)!),
  });
};
