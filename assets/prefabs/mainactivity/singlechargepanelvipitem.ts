/*
 * Lays out one pack row: title and level text on top, item cells below them, then a price and the
 * buy button. Widgets are built first, grouped in drawing order and handed to the attached
 * component, which fills them in. The doubling flag starts hidden.
 */
import { cornerFlag } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label } from '../../../src/kit';
import { singlechargepanelvipitem } from '../../../src/offers/activities/sales/singlechargepanelvipitem';

export const PACK = { width: 764, height: 112 };
const [SIDE, STEP] = [66, 90];

export default () => {
  // With the anchor at the left end, x is where the text begins: 16 inside the row's edge at -382.
  const left = { align: 'left', anchor: [0, 0.5], x: -366 } as const;
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 20, y: 39, width: 240 });
  const lblLimitVip = label({ name: 'lblLimitVip', type: 'heading', size: 18, color: '#7A2FA8', x: -70, y: 39, width: 80 });
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ size: SIDE, x: -331 + STEP * i, y: -14 }));
  // Overlaps the upper left corner of the first cell, which begins at -364. It comes after the
  // cells in the group, or they would cover it.
  const sprfJiao = add(
    image(cornerFlag(44, 24), { name: 'sprfJiao', x: -345, y: 9, active: false }),
    label({ type: 'button', size: 14, text: '双倍', y: 1 }),
  ).node;
  const lblOriginalPrice = label({
    ...{ name: 'lblOriginalPrice', size: 17, color: '#7A5A38', x: 150, y: -14, width: 128 },
  });
  const lblLimitBuy = label({ name: 'lblLimitBuy', size: 18, color: '#7A4A20', x: 288, y: 33, width: 160 });
  const btnBuy = button('btnBuy', { kind: 'gold', x: 288, y: -12, width: 150, height: 54, size: 25 });
  const nodeYuBei = image(emblem('9'), { name: 'nodeYuBei', x: -48, y: 2, width: 34, height: 34 }).node;
  // As a child of the button it moves and hides with it. Its x counts from the button's middle, so
  // it stands at 288 - 48 = 240 in the row.
  add(btnBuy, nodeYuBei);
  return group(
    { name: 'singlechargepanelvipitem', ...PACK },
    image(rowPicture(false, PACK.width, PACK.height), PACK),
    ...[lblTitle, lblLimitVip],
    ...cells,
    ...[sprfJiao, lblOriginalPrice, lblLimitBuy, btnBuy],
  ).with(singlechargepanelvipitem, {
    ...{ lblTitle, lblLimitVip, cells, sprfJiao, lblOriginalPrice, lblLimitBuy, btnBuy, nodeYuBei },
  });
};
