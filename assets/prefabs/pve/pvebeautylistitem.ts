/*
 * Builds one card in the grid of candidates: a cell, a name and a charm value, with a mark for the
 * chosen state that starts hidden. The whole card is touchable, and its changing widgets go to the
 * pvebeautylistitem component.
 */
import { chosenFrame } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { rowPicture, togglePicture } from '../../../src/art/kit';
import { pvebeautylistitem } from '../../../src/campaign/level/pvebeautylistitem';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, touchable } from '../../../src/kit';

const CELL = { width: 134, height: 154 };

export default () => {
  const cell = itemCell({ name: 'headnode', y: 28, size: 84, tells: false });
  const namelab = label({ name: 'namelab', type: 'heading', size: 19, width: 116, y: -29 });
  const charmlab = label({ name: 'charmlab', type: 'number', size: 17, width: 70, align: 'left', x: 20, y: -54 });
  // Added to the card last, so the mark lies over the cell. The frame shares the cell's y of 28
  // and is 92 wide against 84, so it stands out by 4 on each side.
  const clickeff = group(
    { name: 'clickeff', active: false },
    image(chosenFrame('gold'), { y: 28, width: 92, height: 92 }),
    image(togglePicture(true, 30), { x: 34, y: -4 }),
  );
  const node = group(
    { name: 'pvebeautylistitem', ...CELL },
    image(rowPicture(false, CELL.width, CELL.height), CELL),
    cell,
    namelab,
    image(emblem('glamour'), { width: 24, height: 24, x: -30, y: -54 }),
    charmlab,
    clickeff,
  );
  // No handler is given, so the answer to a touch has to come from elsewhere.
  touchable(node);
  return node.with(pvebeautylistitem, { cell, namelab, charmlab, clickeff });
};
