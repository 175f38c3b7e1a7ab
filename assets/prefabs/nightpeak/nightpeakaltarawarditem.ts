/*
 * Builds one award row: a title above a row for item cells. The row is empty here, and the
 * nightpeakaltarawarditem component receives it to fill.
 */
import { rowPicture } from '../../../src/art/kit';
import { nightpeakaltarawarditem } from '../../../src/contests/nightpeak/nightpeakaltarawarditem';
import { group, image, label, row } from '../../../src/kit';

export const AWARD = { width: 380, height: 120 };

export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 20, y: 42, width: 340 });
  // Only 6 lies between cells, and the 76 height bounds how large they can be.
  const cells = row({ name: 'cells', y: -14, width: 360, height: 76, gap: 6 });
  return group(
    { name: 'nightpeakaltarawarditem', ...AWARD },
    image(rowPicture(false, AWARD.width, AWARD.height), AWARD),
    lblTitle,
    cells,
  ).with(nightpeakaltarawarditem, { lblTitle, cells });
};
