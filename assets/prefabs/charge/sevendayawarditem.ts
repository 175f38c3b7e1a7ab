/*
 * Builds the row of one day: its name, five item cells and two buttons, handed to
 * sevendayawarditem. What stands on the left is measured from the left edge and the buttons from
 * the right, so another width only changes the gap between them.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label } from '../../../src/kit';
import { sevendayawarditem } from '../../../src/offers/sevencharge/sevendayawarditem';

const HEIGHT = 92;
const [SIDE, STEP] = [74, 80];

/** A row as wide as its list. */
export default (width = 764) => {
  // At a width of 740 the last cell ends at 147 and the buttons begin at 232. Below a width of 655
  // they would overlap.
  const edge = width / 2;
  const desdaylab = label({ name: 'desdaylab', type: 'heading', size: 24, x: -edge + 64, width: 104 });
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ size: SIDE, x: -edge + 160 + STEP * i }));
  // Both buttons take this same spot, so only one of them can be shown at a time.
  const place = { x: edge - 76, width: 124, height: 50, size: 21 };
  const receivebtn = button('receivebtn', { ...place, kind: 'jade', tip: 'receive_2' });
  const goshopbtn = button('goshopbtn', { ...place, kind: 'wood', tip: 'goto__' });
  return group(
    { name: 'sevendayawarditem', width, height: HEIGHT },
    image(rowPicture(false, width, HEIGHT), { name: 'bg', width, height: HEIGHT }),
    desdaylab,
    group({ name: 'awardnode' }, ...cells),
    ...[receivebtn, goshopbtn],
  ).with(sevendayawarditem, { desdaylab, cells, receivebtn, goshopbtn });
};
