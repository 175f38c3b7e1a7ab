/*
 * Builds a small day tile with an item cell at the left and the day count at the right, both
 * handed to the chargefunditem component.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, row } from '../../../src/kit';
import { chargefunditem } from '../../../src/offers/funds/chargefunditem';

/**
 * Exported for the fund page, which computes its grid from it; a change here moves that grid too.
 */
export const DAY = { width: 148, height: 80 };

export default () => {
  const cell = itemCell({ size: 64, x: -36 });
  const lblDay = label({ name: 'lblDay', type: 'number', size: 24, color: '#B8200F' });
  return group(
    { name: 'chargefunditem', ...DAY },
    image(rowPicture(false, DAY.width, DAY.height), DAY),
    cell,
    label({ type: 'note', size: 17, tip: 'addup', x: 36, y: 17, width: 60 }),
    row({ x: 36, y: -12, gap: 2 }, lblDay, label({ size: 17, tip: 'day' })),
  ).with(chargefunditem, { lblDay, cell });
};
