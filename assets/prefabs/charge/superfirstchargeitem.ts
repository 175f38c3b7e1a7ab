import { button, group, label, row } from '../../../src/kit';
import { superfirstchargeitem } from '../../../src/offers/firstcharge/superfirstchargeitem';

export const ROW = { width: 560, height: 88 };

export default () => {
  const nodeItems = row({ name: 'nodeItems', anchor: [0, 0.5], x: -ROW.width / 2, gap: 10 });
  const btnGet = button('btnGet', { kind: 'jade', text: '领 取', x: 206, width: 130, height: 54, size: 22, active: false });
  const lblTips = label({ name: 'lblTips', size: 18, text: '第一天免费领', width: 150 });
  const nodeTips = group({ name: 'nodeTips', x: 206, active: false }, lblTips);
  return group({ name: 'superfirstchargeitem', ...ROW }, nodeItems, btnGet, nodeTips).with(superfirstchargeitem, {
    nodeItems,
    btnGet,
    lblTips,
    nodeTips,
  });
};
