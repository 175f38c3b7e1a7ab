/*
 * Builds the award panel: a lacquer board with the legend grade and its three bonus items on top,
 * a line about the time, and a list of award rows below. Row and cell sizes come from the row's
 * module, so the list and its well grow with the rows.
 */
import { closeMedal, wellPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { itemCell } from '../../../src/common/cells';
import { championshipsawardpanel } from '../../../src/contests/championships/championshipsawardpanel';
import { group, image, label, listView, paperPanel, pictureButton } from '../../../src/kit';
import buildRow, { CELL, ROW } from './championshipsawarditem';
import { gradeBadge } from './championshipsrankicon';

const SIZE = [740, 570] as const;
const BONUS = 3;

export default () => {
  const legend = gradeBadge({ size: 82, x: -262, y: 14 });
  const bonus = Array.from({ length: BONUS }, (_, i) => itemCell({ size: CELL, x: 50 + 92 * i }));
  const board = group(
    { name: 'legendbonus', y: 178 },
    image(lacquerBoard(SIZE[0] - 60, 116)),
    legend,
    label({ type: 'board', size: 23, tip: 'legendbonustip', x: -100, width: 180 }),
    ...bonus,
  );
  const lblTime = label({ name: 'lblTime', type: 'note', size: 21, y: 98, width: 640 });
  // The window holds 3.6 rows, 324 high, so from the top the fourth row is cut off. Its height
  // must come after the spread of `ROW`, which carries that of a single row.
  const awards = listView({ name: 'awards', ...ROW, height: ROW.height * 3.6, y: -86, spaceY: 0, cell: buildRow });
  // `close` is false because the panel brings a medal of its own, `closebtn`, for the corner.
  return paperPanel(
    'championshipsawardpanel',
    { size: SIZE, title: 'competitionseasonaward', close: false, valance: 'lacquer' },
    image(wellPicture(ROW.width + 14, ROW.height * 3.6 + 10), { y: -86 }),
    board,
    lblTime,
    awards,
    pictureButton('closebtn', closeMedal(), { x: SIZE[0] / 2 - 8, y: SIZE[1] / 2 - 8 }),
  ).with(championshipsawardpanel, { legend, bonus, lblTime, awards });
};
