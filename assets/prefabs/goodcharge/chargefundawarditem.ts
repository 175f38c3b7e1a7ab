/*
 * Builds an award tile: an item cell, the number of days it takes written below, and a mark for an
 * award already taken. The chargefundawarditem component receives the cell, the day label and the
 * mark.
 */
import { cellShade } from '../../../src/art/cells';
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, row } from '../../../src/kit';
import { chargefundawarditem } from '../../../src/offers/funds/chargefundawarditem';

/**
 * Exported because the award panel works out the size of its list from it.
 */
export const AWARD = { width: 112, height: 132 };

export default () => {
  const cell = itemCell({ size: 78, y: 14 });
  const lblDay = label({ name: 'lblDay', type: 'number', size: 19, color: '#B8200F' });
  // Hidden at first. The shade has the cell's size and position, 78 at y 14, and is added after
  // the cell so that it covers it.
  const taken = group(
    { name: 'taken', y: 14, active: false },
    image(cellShade(), { width: 78, height: 78 }),
    image(sealPicture('领', 42), { angle: 8 }),
  );
  return group(
    { name: 'chargefundawarditem', ...AWARD },
    image(rowPicture(false, AWARD.width, AWARD.height), AWARD),
    cell,
    row({ y: -46, gap: 3 }, label({ size: 17, tip: 'addup' }), lblDay, label({ size: 17, tip: 'day' })),
    taken,
  ).with(chargefundawarditem, { lblDay, cell, taken });
};
