/*
 * Makes a small board with a title and an optional band behind it.
 */
import { nameBoard, rowPicture } from '../../../src/art/kit';
import { embattlerestrainitem } from '../../../src/battle/lineup/embattlerestrainitem';
import { group, image, label } from '../../../src/kit';

const WIDTH = 172;

export default () => {
  // With the anchor at the top, the board spans 0 to -56, so entries can be stacked downwards. The
  // band covers -4 to -30, centred on the title at -17.
  const board = image(nameBoard(WIDTH, 56), { name: 'board', width: WIDTH, height: 56, anchor: [0.5, 1] }).node;
  const titleBG = image(rowPicture(false, WIDTH - 16, 26), {
    name: 'titleBG',
    y: -17,
    width: WIDTH - 16,
    height: 26,
    active: false,
  }).node;
  const lblTitle = label({ type: 'board', size: 17, y: -17 });
  return group({ name: 'embattlerestrainitem', width: WIDTH, height: 56, anchor: [0.5, 1] }, board, titleBG, lblTitle).with(
    embattlerestrainitem,
    { lblTitle, titleBG, board },
  );
};
