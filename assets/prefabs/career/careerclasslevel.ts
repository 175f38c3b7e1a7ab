/*
 * Builds the page of official classes. The board at the top shows a flag, a caption, the next
 * class and a points bar; below it a horizontal list makes its cells with the careerlevelitem
 * builder. The careerclasslevel component gets the list and the changing parts of the board and
 * fills them.
 */
import { barPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { careerclasslevel } from '../../../src/career/careerclasslevel';
import { button, group, image, label, left, listView, valueBar } from '../../../src/kit';
import { levelFlag } from './careerlevelflag';
import buildClass from './careerlevelitem';

const PAGE = { width: 960, height: 620 };
const BOARD = { width: 960, height: 148 };

/** A board with the way to the next class; below it the silks of all classes on their cord. */
export default () => {
  const flag = levelFlag({ x: -404, y: 2, scale: 0.82 });
  const lblCaption = label({
    ...left,
    name: 'lblCaption',
    type: 'board',
    size: 23,
    color: '#E8CFA0',
    x: -340,
    y: 26,
    width: 128,
  });
  const lblNext = label({ ...left, name: 'lblNext', type: 'board', size: 30, x: -208, y: 27, width: 260 });
  // Reaches from -272 to 188, which leaves 8 after the caption at its left and keeps clear of the
  // button, whose edge is at 302.
  const bar = valueBar('gold', { x: -42, y: -26, width: 460, height: 24, text: true });
  const btnClassLvDes = button('btnClassLvDes', { tip: 'privilege', kind: 'wood', x: 372, width: 140, height: 58, size: 24 });
  const board = group(
    { name: 'board', y: 236, ...BOARD },
    image(lacquerBoard(BOARD.width, BOARD.height), BOARD),
    flag,
    lblCaption,
    lblNext,
    label({ ...left, tip: 'careerpoint', size: 20, color: '#E8CFA0', x: -340, y: -26, width: 60 }),
    bar,
    btnClassLvDes,
  );
  // Added before the list, so the silks hang in front of it. It lies at 124, a little below the
  // list's upper edge at 138.
  const cord = image(barPicture('red', 'fill', PAGE.width, 10), { name: 'cord', y: 124, width: PAGE.width, height: 10 });
  const list = listView({
    name: 'classes',
    y: -72,
    width: PAGE.width,
    height: 420,
    horizontal: true,
    cell: buildClass,
    spaceX: 14,
    paddingX: 4,
  });
  return group({ name: 'careerclasslevel', ...PAGE }, cord, list, board).with(careerclasslevel, {
    list,
    flag,
    lblCaption,
    lblNext,
    bar,
  });
};
