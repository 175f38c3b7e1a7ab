/*
 * Builds one row of the ranking: place mark, head, name, and a sword beside the power. The x
 * values are exported, so that the panel can set its column heads over the same middles.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';
import { battlerankitem } from '../../../src/outings/schoolbattle/battlerankitem';
import { placeMark } from './place';

export const ROW = { width: 760, height: 84 };
/** Middles of place, head, name and power. */
export const COLUMNS = [-310, -206, -24, 254];

export default () => {
  // The cast tells the compiler that there are four numbers but checks nothing, so COLUMNS must
  // keep its length and order.
  const [place, head, name, power] = COLUMNS as [number, number, number, number];
  const mark = placeMark({ x: place, width: 110 });
  const face = playerHead({ name: 'headpos', x: head, size: 68 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 24, x: name, width: 250 });
  // Stands right of the column's middle, at 254 + 16 = 270, to leave room for the sword at 192.
  const powerlab = label({ name: 'powerlab', type: 'number', size: 22, x: power + 16, width: 130 });
  return group(
    { name: 'battlerankitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 4), ROW),
    mark,
    face,
    namelab,
    image(emblem('sword_0'), { x: power - 62, width: 28, height: 28 }),
    powerlab,
  ).with(battlerankitem, { place: mark, head: face, namelab, powerlab });
};
