/*
 * Builds one task strip 940 wide, from the points at the left to a button at the right. Both
 * buttons are made here and handed to the wartokenitem2 component with the labels and the bar,
 * because which one applies depends on the task.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { button, group, image, label, left, valueBar } from '../../../src/kit';
import { wartokenitem2 } from '../../../src/offers/wartoken/wartokenitem2';

/**
 * Exported so that the list of tasks takes its width from the strip.
 */
export const TASK = { width: 940, height: 84 };

/** A strip of paper: the points, the task, how far it is, and a button. */
export default () => {
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 23, x: -336, y: 16, width: 280 });
  const lblInfo = label({ ...left, name: 'lblInfo', size: 18, color: '#7A5A38', x: -336, y: -16, width: 280 });
  const lblPoints = label({ name: 'lblPoints', type: 'number', size: 22, color: '#B8200F', x: -378, width: 62 });
  const bar = valueBar('gold', { x: 92, width: 300, height: 22, text: true });
  // Both buttons take this same place, so only one should be shown at a time or they would cover
  // each other.
  const place = { x: 376, width: 140, height: 54, size: 22 };
  const gotobtn = button('gotobtn', { kind: 'wood', tip: 'goto__', ...place });
  // Made without a caption, unlike the button above.
  const getawardbtn = button('getawardbtn', { kind: 'jade', ...place });
  return group(
    { name: 'wartokenitem2', ...TASK },
    image(rowPicture(false, TASK.width, TASK.height), TASK),
    image(emblem('item_49'), { x: -428, width: 48, height: 48 }),
    lblPoints,
    lblTitle,
    lblInfo,
    bar,
    gotobtn,
    getawardbtn,
  ).with(wartokenitem2, { lblTitle, lblInfo, lblPoints, bar, gotobtn, getawardbtn });
};
