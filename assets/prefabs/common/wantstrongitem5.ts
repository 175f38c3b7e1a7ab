/*
 * Builds a 366 by 64 row with one title on the shared plain and lit backgrounds. The title is 326
 * wide, which leaves 20 on each side.
 */
import { wantstrongitem5 } from '../../../src/items/strong/wantstrongitem5';
import { group, label } from '../../../src/kit';
import { litRow } from './wantstrongitem2';

export default () => {
  const [width, height] = [366, 64];
  const { row, effect } = litRow(width, height);
  const lblTitle = label({ name: 'lblTitle', size: 19, width: width - 40, align: 'left' });
  return group({ name: 'wantstrongitem5', width, height }, row, effect, lblTitle).with(wantstrongitem5, { effect, lblTitle });
};
