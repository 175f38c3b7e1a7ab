/*
 * Builds the skin shop: one list of shelves, a sign and two places for money over the scenery,
 * handed to skinshopscene to be filled.
 */
import { sceneryFor } from '../../src/art/scenery';
import { group, label, listView, pin, sceneRoot, titleSign, wayBack } from '../../src/kit';
import { skinshopscene } from '../../src/offers/shops/skins/skinshopscene';
import { scenerybehind } from '../../src/shell/backdrop';
import buildShelf, { SHELF } from '../prefabs/shop/skinshopshelf';

/** One rail is seen at a time, on phones, too. */
const MIDDLE = -38;

export default () => {
  // The window is exactly as large as one shelf, so the list has to scroll to show the next.
  const list = listView({ name: 'list', width: SHELF.width, height: SHELF.height, y: MIDDLE, spaceY: 12, cell: buildShelf });
  const sign = titleSign('皮肤商城');
  pin(sign, { top: 10 });
  // Distances from the right edge: 14 + 184 leaves a gap of 8 before the other place at 206. Hence
  // money_0 is the left one.
  const moneynodes = [206, 14].map((right, i) => {
    const place = group({ name: `money_${i}`, width: 184, height: 46 });
    pin(place, { right, top: 14 });
    return place;
  });
  const emptytip = label({ name: 'emptytip', type: 'scenery', size: 28, tip: 'temporarynotopen', active: false }).node;
  return sceneRoot(scenerybehind(sceneryFor('SkinShopScene')), list, emptytip, sign, ...moneynodes, wayBack('btnClose')).with(
    skinshopscene,
    { list, moneynodes, emptytip },
  );
};
