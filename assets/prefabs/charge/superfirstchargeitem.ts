/*
 * Builds the contents of one gift packet: four item cells, and to their right a button and a short
 * note on the same spot. Both start hidden, so superfirstchargeitem decides which of them appears.
 */
import { itemCell } from '../../../src/common/cells';
import { button, group, label } from '../../../src/kit';
import { superfirstchargeitem } from '../../../src/offers/firstcharge/superfirstchargeitem';

export const ROW = { width: 560, height: 88 };

export default () => {
  // Centres run from -240 to 30, 90 apart, so the cells end at 70 and leave the right side to the
  // button.
  const cells = [0, 1, 2, 3].map((i) => itemCell({ size: 80, x: -ROW.width / 2 + 40 + 90 * i }));
  const btnGet = button('btnGet', { kind: 'jade', text: '领 取', x: 206, width: 130, height: 54, size: 22, active: false });
  const lblTips = label({ name: 'lblTips', size: 18, text: '第一天免费领', width: 150 });
  const nodeTips = group({ name: 'nodeTips', x: 206, active: false }, lblTips);
  return group({ name: 'superfirstchargeitem', ...ROW }, ...cells, btnGet, nodeTips).with(superfirstchargeitem, {
    cells,
    btnGet,
    lblTips,
    nodeTips,
  });
};
