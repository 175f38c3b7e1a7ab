/*
 * Builds a small card with a head, a name and four pairs of type and value labels. Both label
 * arrays are mapped from the same places, so index i in typelab and attlab describes one pair.
 */
import { dialogPicture } from '../../../src/art/kit';
import { beautymeiliinfopanel } from '../../../src/beauties/own/beautymeiliinfopanel';
import { group, image, label, left } from '../../../src/kit';

const [WIDTH, HEIGHT] = [380, 216];
const places = [
  [-156, -16],
  [20, -16],
  [-156, -62],
  [20, -62],
] as const;

export default () => {
  const headnode = group({ name: 'headnode', x: -112, y: 48, scale: 0.8 });
  const namelab = label({ ...left, name: 'namelab', type: 'heading', size: 28, x: -56, y: 48 });
  const typelab = places.map(([x, y]) => label({ ...left, name: 'typelab', type: 'heading', size: 23, x, y }));
  // Each value starts 56 to the right of its type, so the second pair has 20 and 76.
  const attlab = places.map(([x, y]) => label({ ...left, name: 'attlab', type: 'number', size: 24, x: x + 56, y, width: 80 }));
  return group(
    { name: 'beautymeiliinfopanel', width: WIDTH, height: HEIGHT },
    image(dialogPicture(WIDTH, HEIGHT)),
    headnode,
    namelab,
    ...typelab,
    ...attlab,
  ).with(beautymeiliinfopanel, { headnode, namelab, typelab, attlab });
};
