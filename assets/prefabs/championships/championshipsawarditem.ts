/*
 * Builds one row of the award table: the grade badge, then four item cells, with a highlight
 * behind and a dividing line on the lower edge. `ROW` and `CELL` are exported because the award
 * panel measures its list and its own cells by them.
 */
import { dividerPicture, rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { championshipsawarditem } from '../../../src/contests/championships/championshipsawarditem';
import { group, image } from '../../../src/kit';
import { gradeBadge } from './championshipsrankicon';

/** Rows stand this far apart. */
export const ROW = { width: 640, height: 90 };
export const CELL = 70;
const THINGS = 4;

export default () => {
  // `height` has to follow the spread of `ROW`, or the full 90 would win and stretch the 88-high
  // picture.
  const highlight = image(rowPicture(true, ROW.width, ROW.height - 2), {
    name: 'highlight',
    ...ROW,
    height: ROW.height - 2,
  }).node;
  const rankicon = gradeBadge({ size: 74, x: -232, y: 10, outline: false });
  // Centres at -84, 8, 100 and 192, with 22 between cells.
  const cells = Array.from({ length: THINGS }, (_, i) => itemCell({ size: CELL, x: -84 + 92 * i }));
  const line = image(dividerPicture(ROW.width - 60), { y: -ROW.height / 2 });
  return group({ name: 'championshipsawarditem', ...ROW }, highlight, line, rankicon, ...cells).with(championshipsawarditem, {
    ...{ rankicon, cells, highlight },
  });
};
