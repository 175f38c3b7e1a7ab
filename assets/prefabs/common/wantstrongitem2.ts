/*
 * Builds a 366 by 92 row with an item cell, a name and a detail text, and also offers the pair of
 * plain and lit backgrounds that other rows use.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { wantstrongitem2 } from '../../../src/items/strong/wantstrongitem2';
import { group, image, label } from '../../../src/kit';

/** A row, and the same row lit. */
export function litRow(width: number, height: number) {
  // The lit picture has the same size and place as the plain one and starts inactive, so
  // activating it lights the row without shifting anything.
  const effect = image(rowPicture(true, width, height), { name: 'effect', width, height, active: false }).node;
  return { row: image(rowPicture(false, width, height), { name: 'row', width, height }), effect };
}

export default () => {
  const [width, height] = [366, 92];
  const { row, effect } = litRow(width, height);
  const cell = itemCell({ name: 'cell', size: 72, x: -134 });
  // With the anchor at the left edge, x is where the text begins: it runs from -86 to 164, inside
  // the row's right edge at 183.
  const left = { anchor: [0, 0.5], align: 'left', x: -86, width: 250 } as const;
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 21, y: 20 });
  const lblDetail = label({ ...left, name: 'lblDetail', size: 16, color: '#6E4A28', y: -16, lines: 2 });
  const about = group({ name: 'about' }, cell, lblName, lblDetail);
  return group({ name: 'wantstrongitem2', width, height }, row, effect, about).with(wantstrongitem2, {
    effect,
    about,
    cell,
    lblName,
    lblDetail,
  });
};
