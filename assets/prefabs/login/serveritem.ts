/*
 * Builds one list row, 276 by 60, from a board, a sheet of light, a name and a flag. The
 * serveritem component gets the last three, while the board stays as it is drawn.
 */
import { nameBoard, ribbonPicture, rowPicture } from '../../../src/art/kit';
import { add, group, image, label, touchable } from '../../../src/kit';
import { serveritem } from '../../../src/login/serveritem';

const [WIDTH, HEIGHT] = [276, 60];

export default () => {
  const board = image(nameBoard(WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT });
  // A sheet of light over the wood, stronger on the chosen zone.
  const bg = image(rowPicture(true, WIDTH - 10, HEIGHT - 10), { name: 'bg', width: WIDTH - 10, height: HEIGHT - 10 }).node;
  const zonenamelab = label({ name: 'zonenamelab', type: 'board', size: 20, width: WIDTH - 90, height: 32 });
  // With x = -138 + 26 = -112 and a width of 46, the flag begins 3 inside the left edge. It starts
  // inactive.
  const newflag = add(
    image(ribbonPicture(46, 24), { name: 'newflag', width: 46, height: 24, x: -WIDTH / 2 + 26, active: false }),
    label({ tip: 'new', color: '#FFF0C8', size: 14, x: -4 }),
  ).node;
  const node = group({ name: 'serveritem', width: WIDTH, height: HEIGHT }, board, bg);
  touchable(node);
  return add(node, zonenamelab, newflag).with(serveritem, { zonenamelab, bg, newflag });
};
