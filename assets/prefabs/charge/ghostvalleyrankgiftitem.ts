/*
 * Builds one row of 400 by 106 with a title above five item cells, and hands both to the
 * ghostvalleyrankgiftitem component.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { ghostvalleyrankgiftitem } from '../../../src/contests/rankings/ghostvalleyrankgiftitem';
import { group, image, label } from '../../../src/kit';

export const GIFT = { width: 400, height: 106 };

/** What some places of a ranking are worth, for a narrow list. */
export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 18, align: 'left', x: -31, y: 36, width: 300 });
  // Centres run from -148 to 148, which leaves 8 between cells. All five start hidden, so a cell
  // shows only once it is switched on.
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ size: 66, x: 74 * (i - 2), y: -13, active: false }));
  return group(
    { name: 'ghostvalleyrankgiftitem', ...GIFT },
    image(rowPicture(false, GIFT.width, GIFT.height), GIFT),
    lblTitle,
    ...cells,
  ).with(ghostvalleyrankgiftitem, { lblTitle, cells });
};
