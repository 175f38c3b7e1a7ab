/*
 * Builds one award row: a place mark at the left, three item cells and a button at the right. The
 * highlight lies over the plain row picture but under the other parts, and starts inactive like
 * the cells.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image } from '../../../src/kit';
import { battleawarditem } from '../../../src/outings/schoolbattle/battleawarditem';
import { placeMark } from './place';

export const ROW = { width: 890, height: 82 };

export default () => {
  // Four units lower than the row, which keeps neighbours apart even though the list in
  // battleawardpanel sets spaceY to 0.
  const size = { width: ROW.width, height: ROW.height - 4 };
  const highlight = image(rowPicture(true, size.width, size.height), { name: 'highlight', ...size, active: false }).node;
  const place = placeMark({ x: -340, width: 170 });
  const items = [-130, -14, 102].map((x) => itemCell({ x, size: 68, active: false }));
  const getawardbtn = button('getawardbtn', { kind: 'jade', tip: 'getlab', width: 150, height: 58, size: 23, x: 340 });
  return group(
    { name: 'battleawarditem', ...ROW },
    image(rowPicture(false, size.width, size.height), size),
    highlight,
    place,
    ...items,
    getawardbtn,
  ).with(battleawarditem, { place, items, getawardbtn, highlight });
};
