/*
 * Builds a member row: head, name over post, four more columns and the buttons at the right end.
 * One object of parts serves twice, as the children of the row and as fields given to
 * leaguememberitem.
 */
import { rowPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { button, group, image, label } from '../../../src/kit';
import { leaguememberitem } from '../../../src/league/leaguememberitem';

const ROW = { width: 760, height: 76 };
/** Middles of the columns. */
export const COLUMN = { name: -240, oil: -116, power: -34, luck: 48, status: 126 };

export default () => {
  const backgrounds = [rowPicture(false, ROW.width, ROW.height), rowPicture(true, ROW.width, ROW.height)] as const;
  const bg = image(backgrounds[0], { name: 'bg', ...ROW });
  const head = playerHead({ name: 'head', size: 58, x: -342 });
  const number = (name: string, x: number, width: number) => label({ name, type: 'number', size: 18, width, x });
  // The text starts at the left edge of a box centred on the column: 126 wide around -240, so from
  // x -303.
  const lblName = label({ name: 'lblName', type: 'heading', size: 19, align: 'left', width: 126, x: COLUMN.name, y: 13 });
  const lblPost = label({ name: 'lblPost', type: 'note', size: 16, align: 'left', width: 126, x: COLUMN.name, y: -14 });
  const lblOil = number('lblOil', COLUMN.oil, 80);
  const lblPower = number('lblPower', COLUMN.power, 84);
  const lblLuck = number('lblLuck', COLUMN.luck, 60);
  const lblStatus = label({ name: 'lblStatus', size: 16, width: 88, x: COLUMN.status });
  const act = (name: string, tip: string, kind: 'red' | 'jade' | 'wood', x: number) =>
    button(name, { kind, tip, size: 18, width: 86, height: 50, x }).node;
  const nominatebtn = act('nominatebtn', 'appoint_', 'jade', 226);
  // Kick and impeach stand at the same x of 322, so just one of them can be shown at a time
  // without overlap.
  const kickbtn = act('kickbtn', 'shot_off', 'wood', 322);
  const impeachbtn = act('impeachbtn', 'impeach_', 'red', 322);
  // The order of the keys is the order of the children, so bg has to stay first or it would cover
  // the rest.
  const parts = { bg, head, lblName, lblPost, lblOil, lblPower, lblLuck, lblStatus, nominatebtn, kickbtn, impeachbtn };
  return group({ name: 'leaguememberitem', ...ROW }, ...Object.values(parts)).with(leaguememberitem, { ...parts, backgrounds });
};
