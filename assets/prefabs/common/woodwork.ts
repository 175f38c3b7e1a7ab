import { stripPicture } from '../../../src/art/kit';
import { DESIGN } from '../../../src/engine';
import { group, image } from '../../../src/kit';

/** Enough for a square window. */
const HEIGHT = 280;

/** A beam above the design and boards below it, where a tall window shows more than a scene has painted. */
export default () => {
  const strips = [-1, 1].map((side) => {
    const y = (side * (DESIGN.height + HEIGHT)) / 2;
    const { node } = image(stripPicture(640, 140), { y, width: DESIGN.width, height: HEIGHT });
    node.scaleY = -side;
    return node;
  });
  return group({ name: 'woodwork' }, ...strips);
};
