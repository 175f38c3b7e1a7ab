/*
 * Builds one ware with its name, number, discount ribbon, price tag and sold-out mark, and hands
 * the parts to the component. Its size, the height where the thing stands and the tag come from
 * shopitem, so a change there moves both kinds of ware.
 */
import { ribbonPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { add, group, image, label } from '../../../src/kit';
import { mysteryshopitem } from '../../../src/offers/shops/mysteryshopitem';
import { soldOutMark } from './shopfront';
import { PLACE, priceTag, STANDS } from './shopitem';

export default () => {
  const icon = itemCell({ name: 'icon', size: 74, y: STANDS });
  const lblName = label({ name: 'lblName', type: 'heading', size: 19, y: 75, width: 204 });
  const lblItemNum = label({ name: 'lblItemNum', type: 'number', size: 20, x: 72, y: 4, width: 56, align: 'right' });
  const lblDiscount = label({ name: 'lblDiscount', type: 'button', size: 17, x: -4, y: 1, width: 44 });
  // The label is a child of the ribbon: its x and y count from the ribbon's middle, and it
  // vanishes with it.
  const discount = add(image(ribbonPicture(58, 28), { name: 'discount', x: -76, y: 50, width: 58, height: 28 }), lblDiscount);
  const soldout = soldOutMark();
  const { tag, price, icon: moneyicon } = priceTag();
  return group({ name: 'mysteryshopitem', ...PLACE }, icon, lblName, lblItemNum, discount, tag, soldout).with(mysteryshopitem, {
    icon,
    lblName,
    lblItemNum,
    moneyicon,
    lblPrice: price,
    btnBuy: tag,
    discount: discount.node,
    lblDiscount,
    soldout,
  });
};
