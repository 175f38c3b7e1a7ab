/*
 * Builds the name sign of a building on the map in two looks that share one place: a name board,
 * shown at first, and a wooden plate, hidden at first. Each look has its own label, and the
 * component receives both pairs, so it can switch between them without building anything.
 */
import { buttonPicture, nameBoard } from '../../../src/art/kit';
import { mapwriting } from '../../../src/campaign/map/mapwriting';
import { pvebuilding } from '../../../src/campaign/map/pvebuilding';
import { group, image, label } from '../../../src/kit';

const SIZE = { width: 130, height: 40 };

export default () => {
  const namelab1 = label({ type: 'board', size: 21, width: SIZE.width - 16 });
  const namelab2 = label({ type: 'board', size: 19, width: SIZE.width - 16 });
  const buildtype1 = group({ name: 'buildtype1', ...SIZE }, image(nameBoard(SIZE.width, SIZE.height), SIZE), namelab1);
  const buildtype2 = group(
    { name: 'buildtype2', ...SIZE, active: false },
    image(buttonPicture('wood', 'normal', SIZE.width, SIZE.height), SIZE),
    namelab2,
  );
  // mapwriting sits on the common node, so it stays in force whichever look is active.
  const node = group({ name: 'pvebuilding', ...SIZE }, buildtype1, buildtype2).with(mapwriting);
  return node.with(pvebuilding, { namelab1, namelab2, buildtype1, buildtype2 });
};
