/*
 * Builds a 486 by 136 row that shows a line-up: a name at the top left and five heads below it, on
 * the shared plain and lit backgrounds.
 */
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { wantstrongitem3 } from '../../../src/items/strong/wantstrongitem3';
import { group, label, put } from '../../../src/kit';
import buildHead from '../pve/pvelinehead';
import { litRow } from './wantstrongitem2';

/**
 * Places counted from the middle. Times 92 they give -184, -92, 0, 92 and 184, and the component
 * gets the heads in this order, left to right.
 */
const HEADS = [-2, -1, 0, 1, 2];

export default () => {
  const [width, height] = [486, 136];
  const { row, effect } = litRow(width, height);
  const lblName = label({
    name: 'lblName',
    type: 'heading',
    size: 21,
    x: -width / 2 + 24,
    y: 46,
    width: 300,
    align: 'left',
    anchor: [0, 0.5],
  });
  const heads = HEADS.map((i) => put(buildHead(), { x: i * 92, y: -16, scale: 0.75 }).getComponent(pvelinehead)!);
  return group({ name: 'wantstrongitem3', width, height }, row, effect, lblName, ...heads).with(wantstrongitem3, {
    effect,
    lblName,
    heads,
  });
};
