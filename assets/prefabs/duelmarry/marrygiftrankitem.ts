/*
 * Builds a plain row of the bride price ranking with place, name and score. The middles of the
 * columns are exported, so captions above the list can use the same numbers and stay in line.
 */
import { rowPicture } from '../../../src/art/kit';
import { marrygiftrankitem } from '../../../src/contests/tournament/marrygiftrankitem';
import { group, image, label } from '../../../src/kit';

const ROW = { width: 384, height: 46 };
/** Middles of the columns, which the list's captions share. */
export const COLUMNS = [-150, -14, 132] as const;

export default () => {
  // With widths of 64, 180 and 100 the columns run from -182 to -118, -104 to 76 and 82 to 182.
  // Moving one needs a look at its neighbours.
  const [rank, name, score] = COLUMNS;
  const ranklab = label({ name: 'ranklab', type: 'number', size: 21, x: rank, width: 64 });
  const namelab = label({ name: 'namelab', size: 21, x: name, width: 180 });
  const scorelab = label({ name: 'scorelab', type: 'number', size: 21, x: score, width: 100 });
  const bg = image(rowPicture(false, ROW.width, ROW.height), { name: 'bg' });
  return group({ name: 'marrygiftrankitem', ...ROW }, bg, ranklab, namelab, scorelab).with(marrygiftrankitem, {
    ...{ ranklab, namelab, scorelab },
  });
};
