/*
 * Builds one small award as a row, an icon followed by its number, and hands both to the
 * commonawarditem component.
 */
import { commonawarditem } from '../../../src/common/commonawarditem';
import { image, label, row } from '../../../src/kit';

export default () => {
  const item = image(null, { name: 'item', width: 34, height: 34 });
  const numlab = label({ name: 'numlab', type: 'number', size: 17, outline: true, text: 'x1' });
  return row({ name: 'commonawarditem', gap: 4, height: 40 }, item, numlab).with(commonawarditem, { item, numlab });
};
