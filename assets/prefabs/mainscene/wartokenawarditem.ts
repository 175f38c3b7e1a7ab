/*
 * Builds one row of the award preview: an item cell at the left, its name, a note that goes with
 * the count, and a bar showing how much of it has been received.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, valueBar } from '../../../src/kit';
import { wartokenawarditem } from '../../../src/offers/wartoken/wartokenawarditem';

/**
 * Exported because the list that holds these rows works out its width from it.
 */
export const ROW = { width: 372, height: 96 };

export default () => {
  const cell = itemCell({ size: 80, x: -138 });
  const lblName = label({
    name: 'lblName',
    type: 'heading',
    size: 21,
    anchor: [0, 0.5],
    align: 'left',
    x: -84,
    y: 20,
    width: 172,
  });
  // Centred at 44 and 256 wide, it begins at -84, in line with the name above.
  const bar = valueBar('jade', { x: 44, y: -18, width: 256, height: 22, text: true });
  return group(
    { name: 'wartokenawarditem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    cell,
    lblName,
    label({ type: 'note', size: 17, tip: 'alreadyget', x: 136, y: 18, width: 72 }),
    bar,
  ).with(wartokenawarditem, { lblName, cell, bar });
};
