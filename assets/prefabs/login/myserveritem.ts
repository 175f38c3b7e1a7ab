import { nameBoard, rowPicture } from '../../../src/art/kit';
import { add, group, image, label, touchable } from '../../../src/kit';
import { myserveritem } from '../../../src/login/myserveritem';

const [WIDTH, HEIGHT] = [276, 104];
const HEAD = 0.72;

/** The player's face, and below each other the name of the zone and the one he has there. */
export default () => {
  const board = image(nameBoard(WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT });
  const bg = image(rowPicture(true, WIDTH - 10, HEIGHT - 10), { name: 'bg', width: WIDTH - 10, height: HEIGHT - 10 }).node;
  const headimagenode = group({ name: 'headimagenode', x: -WIDTH / 2 + 56, scale: HEAD });
  const text = { width: WIDTH - 120, height: 30, x: 48, align: 'left' } as const;
  const zonenamelab = label({ ...text, name: 'zonenamelab', type: 'board', size: 19, y: 18 });
  const namelab = label({ ...text, name: 'namelab', color: '#F0C878', size: 17, y: -18 });
  const node = group({ name: 'myserveritem', width: WIDTH, height: HEIGHT }, board, bg);
  touchable(node);
  return add(node, headimagenode, zonenamelab, namelab).with(myserveritem, { zonenamelab, namelab, bg, headimagenode });
};
