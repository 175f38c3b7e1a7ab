/*
 * Builds a chapter's row, with a landscape at the left and a column of four outputs at the right.
 * The picture bg starts empty, and landOf gives the component the landscape of a chapter at the
 * size of the view. Both the row and the picture in it are made touchable.
 */
import { lockPicture, nameBoard, rowPicture } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvemaintarqitem } from '../../../src/campaign/chapters/pvemaintarqitem';
import { pveoutputitem } from '../../../src/campaign/idle/pveoutputitem';
import { column, group, image, label, touchable, window } from '../../../src/kit';
import { output } from './pvechapterpanel';

const ROW = { width: 372, height: 172 };
const VIEW = { width: 224, height: 150 };

export default () => {
  const bg = image(null, { name: 'bg', ...VIEW });
  const chaptername = label({ name: 'chaptername', type: 'board', size: 21, width: 120, y: 2 });
  const chaptername2 = label({ name: 'chaptername2', type: 'scenery', size: 17, width: 210, y: -58 });
  const lock = image(lockPicture(), { name: 'lock', scale: 1.3 }).node;
  // With a width of 224 the picture covers -174 to 50, which leaves 12 at the row's left edge and
  // 7 before the column that starts at 57.
  const picture = group(
    { name: 'picture', ...VIEW, x: -62 },
    window({ name: 'view', ...VIEW }, bg),
    group({ x: -34, y: 54 }, image(nameBoard(146, 38), { width: 146, height: 38 }), chaptername),
    chaptername2,
    lock,
  );
  touchable(picture);
  // Array.from calls output with undefined and the index, so a parameter added to output would
  // receive those here.
  const outputs = Array.from({ length: 4 }, output);
  const selecteffect = image(rowPicture(true, ROW.width, ROW.height), { name: 'selecteffect', ...ROW }).node;
  const face = group(
    { name: 'face', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    selecteffect,
    column({ name: 'outputitemnode', x: 118, width: 122, height: 152, spaceY: 6 }, ...outputs),
  );
  const node = group({ name: 'pvemaintarqitem', ...ROW }, face, picture);
  face.addChild(picture);
  touchable(node);
  return node.with(pvemaintarqitem, {
    face,
    bg,
    chaptername,
    chaptername2,
    selecteffect,
    lock,
    outputitemlist: outputs.map((each) => each.getComponent(pveoutputitem)!),
    landOf: (chapter) => landPicture(chapter, VIEW.width, VIEW.height),
  });
};
