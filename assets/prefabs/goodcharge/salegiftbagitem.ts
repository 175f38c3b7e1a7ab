/*
 * Builds one row for a gift bag on sale, from the discount ribbon at the left to the buy button
 * and limit label at the right. Texts that vary stay blank here, and the references passed to
 * `with` let salegiftbagitem reach them. BAG fixes the row size for the list that stacks these
 * rows.
 */
import { ribbonPicture, rowPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { add, button, group, image, label } from '../../../src/kit';
import { salegiftbagitem } from '../../../src/offers/payments/gifts/salegiftbagitem';

export const BAG = { width: 740, height: 124 };

export default () => {
  const lblDiscount = label({ name: 'lblDiscount', type: 'button', size: 26, x: -4, y: 1, width: 66 });
  const discount = add(image(ribbonPicture(88, 44), { name: 'discount', x: -314, y: 26, width: 88, height: 44 }), lblDiscount);
  // The anchor makes x the left edge, so caption and number both start at -356, 14 inside the
  // row's edge at -370.
  const exp = { align: 'left', anchor: [0, 0.5], x: -356 } as const;
  const lblVipExp = label({ ...exp, name: 'lblVipExp', type: 'number', size: 18, color: '#7A2FA8', y: -42, width: 96 });
  // `awards` holds the awardrow component, not the group, so the settings assigned next land on
  // the component.
  const awards = group({ name: 'awards', x: -240, width: 300 }).addComponent(awardrow);
  Object.assign(awards, { size: 74, gap: 14, fromLeft: true });
  const btnBuy = button('btnBuy', { kind: 'gold', x: 258, y: 14, width: 174, height: 58, size: 25 });
  const lblLimit = label({ name: 'lblLimit', size: 18, color: '#7A4A20', x: 258, y: -38, width: 180 });
  return group(
    { name: 'salegiftbagitem', ...BAG },
    image(rowPicture(false, BAG.width, BAG.height)),
    discount,
    label({ ...exp, type: 'note', size: 16, text: 'VIP经验', y: -20, width: 96 }),
    lblVipExp,
    awards,
    btnBuy,
    lblLimit,
  ).with(salegiftbagitem, { awards, lblDiscount, lblVipExp, btnBuy, lblLimit });
};
