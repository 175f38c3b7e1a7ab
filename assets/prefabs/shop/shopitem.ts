/*
 * Builds one ware for a shelf and exports the measures and the price tag that the mystery ware
 * uses too. Ribbons sit on the left, the purchase limit on the right, the name on top, a condition
 * on the board and the tag under it. Some parts share a spot, so what shows at one time depends on
 * which of them are active.
 */
import { ribbonPicture } from '../../../src/art/kit';
import { BOARD, silkPicture } from '../../../src/art/shopfront';
import { itemCell } from '../../../src/common/cells';
import { Label } from '../../../src/engine';
import { add, button, group, image, label, put } from '../../../src/kit';
import { shopitem } from '../../../src/offers/shops/shopitem';
import { soldOutMark } from './shopfront';

/**
 * As high as a shelf; four side by side take 896 of its 912 units.
 */
export const PLACE = { width: 224, height: 190 };
/** Where a thing stands, and the middle of the board below it. */
export const STANDS = 24;
/**
 * Middle of the board, counted from the lower edge of the place: -95 + 54 = -41 is the board's
 * underside, and half its thickness leads to the middle. A thicker board therefore moves the
 * condition text with it.
 */
const PLANK = -PLACE.height / 2 + 54 + BOARD / 2;
/**
 * The tag reaches from -90 to -44: 3 below the board's underside and 5 above the lower edge of the
 * place.
 */
const TAG = { y: -67, width: 156, height: 46 };

/** A price tag that hangs from the board: a tap buys. */
export function priceTag() {
  const tag = button('btnBuy', { kind: 'gold', ...TAG });
  // Reuses the button's text as the price. Its left edge, 16 - 46 = -30, falls where the icon
  // ends, -48 + 19 = -29.
  const price = put(tag.text!.node, { x: 16, width: 92 }).getComponent(Label)!;
  price.setStyle({ size: 22, weight: 700 });
  const icon = image(null, { name: 'moneyicon', x: -48, y: 2, width: 38, height: 38 });
  return { tag: add(tag, icon), price, icon };
}

export default () => {
  const icon = itemCell({ name: 'icon', size: 74, y: STANDS });
  const lblName = label({ name: 'lblName', type: 'heading', size: 19, y: 75, width: 204 });
  const lblItemNum = label({ name: 'lblItemNum', type: 'number', size: 20, x: 72, y: 4, width: 56, align: 'right' });
  const flag = (name: string, tip: string, y: number) =>
    add(
      image(ribbonPicture(58, 28), { name, x: -76, y, width: 58, height: 28 }),
      label({ type: 'button', size: 17, tip, x: -4, y: 1, width: 44 }),
    ).node;
  const hot = flag('hot', 'hot', 53);
  const lblRawPrice = label({ name: 'lblRawPrice', type: 'number', size: 18, color: '#7A5A38' });
  // A ribbon picture pressed to a height of 2 makes the line through the old price; it follows the
  // label so that it lies over it.
  const strike = group({ name: 'strike', height: 2 }, image(ribbonPicture(58, 28), { name: 'line', width: 44, height: 2 }));
  // This ribbon and the one in leaving have the same place at y 23. Have one of the two groups
  // active at most, or they cover each other.
  const discount = group({ name: 'discount' }, flag('ink', 'nowprice', 23), group({ x: -78, y: -1 }, lblRawPrice, strike));
  const lblLeft = label({ name: 'lblLeft', type: 'number', size: 16, color: '#B8200F', x: -75, y: -1, width: 74 });
  const leaving = group({ name: 'leaving', active: false }, flag('clock', 'timelimit', 23), lblLeft);
  const lblLimit = label({ name: 'lblLimit', type: 'number', size: 24, color: '#B8200F', x: 78, y: 24, width: 60 });
  const limitbadge = group(
    { name: 'limitbadge' },
    label({ type: 'note', size: 16, tip: 'limitbuy', x: 78, y: 48, width: 60 }),
    lblLimit,
  );
  // Two units lower than the board is thick, which leaves a unit free above and below.
  const lblCondition = label({
    name: 'lblCondition',
    type: 'note',
    size: 16,
    color: '#FFE6A8',
    y: PLANK,
    width: 208,
    height: BOARD - 2,
  });
  const cloth = image(silkPicture(), { name: 'cloth', y: -20 }).node;
  const soldout = soldOutMark();
  const { tag, price, icon: moneyicon } = priceTag();
  return group(
    { name: 'shopitem', ...PLACE },
    cloth,
    icon,
    lblName,
    lblItemNum,
    hot,
    discount,
    leaving,
    limitbadge,
    lblCondition,
    tag,
    soldout,
  ).with(shopitem, {
    icon,
    lblName,
    lblItemNum,
    moneyicon,
    lblPrice: price,
    btnBuy: tag,
    hot,
    cloth,
    soldout,
    limitbadge,
    lblLimit,
    discount,
    lblRawPrice,
    strike,
    leaving,
    lblLeft,
    lblCondition,
  });
};
