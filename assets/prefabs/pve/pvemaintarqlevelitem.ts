/*
 * Builds the row of a level, starting with the plain sheet and an empty disc, and hands
 * pvemaintarqlevelitem both sheets and the discs by kind, so that pictures can be swapped without
 * touching the layout.
 */
import { charDisc, redDot, rowPicture, starPicture } from '../../../src/art/kit';
import { pvemaintarqlevelitem } from '../../../src/campaign/chapters/pvemaintarqlevelitem';
import { group, image, label, touchable } from '../../../src/kit';

const ROW = { width: 280, height: 58 };
/**
 * The record is built once when the module loads and shared by all rows. The discs' size of 36
 * matches levelbg.
 */
const kinds = {
  1: charDisc('影', '#4E8FC0', '#173C63', 36),
  2: charDisc('强', '#E0512E', '#7E1710', 36),
  3: charDisc('美', '#DA7A90', '#8A3450', 36),
  4: charDisc('终', '#E0AA3E', '#8A5A18', 36),
};

export default () => {
  // Both sheets are 54 high in a row of 58, so a swap needs no resize and 2 stay free above and
  // below.
  const sheets = { other: rowPicture(false, ROW.width, ROW.height - 4), next: rowPicture(true, ROW.width, ROW.height - 4) };
  const sheet = image(sheets.other, { name: 'sheet', width: ROW.width, height: ROW.height - 4 });
  const levelbg = image(null, { name: 'levelbg', x: -112, y: 2, width: 36, height: 36 });
  const levelbl = label({ name: 'levelbl', type: 'heading', size: 20, align: 'left', width: 180, x: 8, y: 2 });
  const star = image(starPicture(true, 26), { name: 'star', x: 116, y: 2 }).node;
  const next = image(redDot(), { name: 'next', x: 132, y: 20 }).node;
  const node = group({ name: 'pvemaintarqlevelitem', ...ROW }, sheet, levelbg, levelbl, star, next);
  touchable(node);
  return node.with(pvemaintarqlevelitem, { sheet, levelbg, levelbl, star, next, kinds, sheets });
};
