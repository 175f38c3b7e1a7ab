/*
 * Builds one row of gifts, a title followed by five cells, and passes the title and the cells to
 * the row component.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { ghostvalleyrankgiftitem } from '../../../src/contests/rankings/ghostvalleyrankgiftitem';
import { group, image, label } from '../../../src/kit';

const ROW = { width: 580, height: 92 };

export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 20, x: -196, width: 168 });
  // The cells stand at x -64, 11, 86, 161 and 236, with 3 between them. They start inactive, so
  // unused ones leave no empty frames.
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ size: 72, x: -64 + 75 * i, active: false }));
  return group(
    { name: 'ghostvalleyrankgiftitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    lblTitle,
    group({ name: 'nodeGiftList' }, ...cells),
  ).with(ghostvalleyrankgiftitem, { lblTitle, cells });
};
