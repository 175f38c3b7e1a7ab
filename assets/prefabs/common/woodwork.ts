import { stripPicture } from '../../../src/art/kit';
import { DESIGN } from '../../../src/engine';
import { EVERYWHERE, group, image } from '../../../src/kit';

/** Of one board. */
const HEIGHT = 280;

/** Beams above the design and boards below it, where a tall window shows more than a scene has painted. */
export default () => {
  const node = group({ name: 'woodwork' });
  for (let y = (DESIGN.height + HEIGHT) / 2; y < EVERYWHERE.height / 2; y += HEIGHT)
    for (const side of [-1, 1]) {
      const board = image(stripPicture(640, 140), { y: side * y, width: DESIGN.width, height: HEIGHT }).node;
      board.scaleY = -side;
      node.addChild(board);
    }
  return node;
};
