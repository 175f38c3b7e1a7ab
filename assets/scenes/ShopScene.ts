/*
 * Builds the shop: shelves with rows of goods, the keeper, a sign, a page selecter, entrances and
 * buttons, all laid over the shop's scenery. The parts come mostly from the shopfront prefabs;
 * this code places them and hands them to shopscene, which receives the rows as components rather
 * than nodes.
 */
import { sceneryFor } from '../../src/art/scenery';
import { button, group, label, pin, sceneRoot, wayBack } from '../../src/kit';
import { shoplineitem } from '../../src/offers/shops/shoplineitem';
import { shopscene } from '../../src/offers/shops/shopscene';
import { scenerybehind } from '../../src/shell/backdrop';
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
import buildItem from '../prefabs/shop/shopitem';

export default () => {
  // One row for each height in LINES. The step is a quarter of the shelf's width after 8 are taken
  // off, and buildItem is passed on uncalled so that the row can make its own items.
  const allShopLineItems = LINES.map(
    (y) =>
      group({ name: 'shoplineitem', y })
        .with(shoplineitem, { step: (SHELF.width - 8) / 4, makeItem: buildItem })
        .getComponent(shoplineitem)!,
  );
  const emptytip = label({ name: 'emptytip', type: 'heading', tip: 'temporarynotopen', active: false }).node;
  const sign = shopSign();
  const keeper = keeperBehindCounter();
  const selecter = pageSelecter();
  const entrances = entranceBar();
  const lblRefresh = label({ name: 'lblRefresh', type: 'scenery', size: 18, x: -200, y: 254, width: 250 });
  // An empty place of fixed size; the scene component gets it to fill.
  const moneynode = group({ name: 'moneynode', height: 46, width: 184 });
  pin(moneynode, { right: 20, top: 12 });
  const goawakenbtn = button('goawakenbtn', { kind: 'jade', tip: 'gotoawaken', x: -478, y: -250, width: 170, height: 54 });
  // Has the same place and size as goawakenbtn, so only one of the two should be visible at a
  // time.
  const btnStall = button('btnStall', { kind: 'jade', text: '今日小摊', x: -478, y: -250, width: 170, height: 54 });
  const refresher = refreshButton({ x: 472, y: BELOW.y });
  return sceneRoot(
    scenerybehind(sceneryFor('ShopScene')),
    keeper,
    shelves(...allShopLineItems, emptytip),
    sign,
    lblRefresh,
    selecter,
    refresher,
    entrances,
    goawakenbtn,
    btnStall,
    moneynode,
    wayBack('closebtn'),
  ).with(shopscene, {
    sign,
    moneynode,
    lblRefresh,
    goawakenbtn,
    btnStall,
    refresher,
    emptytip,
    keeper,
    allShopLineItems,
    selecter,
    entrances,
  });
};
