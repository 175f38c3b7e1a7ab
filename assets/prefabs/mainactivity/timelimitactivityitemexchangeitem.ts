/*
 * Builds one card of an exchange shop: the goods in the middle, a sale flag at the corner, the
 * limit text below and a button that carries the price. The component attached to the card
 * receives the parts that change from one offer to the next.
 */
import { cornerFlag } from '../../../src/art/cells';
import { cardPicture, sealPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label } from '../../../src/kit';
import { timelimitactivityitemexchangeitem } from '../../../src/offers/activities/sales/timelimitactivityitemexchangeitem';

export const GOODS = { width: 148, height: 168 };

export default () => {
  const cell = itemCell({ size: 82, y: 33 });
  // Shares its middle with the cell and follows it in the group, so the seal lies over the goods
  // once it is shown.
  const iconAlreadyOver = image(sealPicture('罄', 62), { name: 'iconAlreadyOver', y: 33, angle: -12, active: false }).node;
  const sprfSale = add(
    image(cornerFlag(48, 24), { name: 'sprfSale', x: -44, y: 4 }),
    label({ type: 'button', size: 14, text: '特惠', y: 1 }),
  ).node;
  const lblLimitBuy = label({ name: 'lblLimitBuy', size: 16, color: '#7A4A20', y: -22, width: 130 });
  const icon = image(null, { name: 'icon', x: -30, y: 1, width: 32, height: 32 });
  const lblValue = label({ name: 'lblValue', type: 'number', size: 21, color: '#5A2E10', x: 16, y: 1, width: 60 });
  // Icon and value are children of the button, so their x counts from its middle: they fill -46 to
  // -14 and -14 to 46, together centred on the 128 wide face.
  const btnExchange = add(button('btnExchange', { kind: 'gold', y: -56, width: 128, height: 46 }), icon, lblValue);
  return group(
    { name: 'timelimitactivityitemexchangeitem', ...GOODS },
    image(cardPicture('normal', GOODS.width, GOODS.height), GOODS),
    ...[cell, sprfSale, iconAlreadyOver, lblLimitBuy, btnExchange],
  ).with(timelimitactivityitemexchangeitem, { cell, icon, lblValue, lblLimitBuy, iconAlreadyOver, sprfSale });
};
