/*
 * Builds a row of five places for stars, with a grey and a light star in each. All ten start
 * hidden, and the component shows those it needs.
 */
import { starPicture } from '../../../src/art/kit';
import { nightpeakstaritem } from '../../../src/contests/nightpeak/nightpeakstaritem';
import { group, image } from '../../../src/kit';

const APART = 32;

export default () => {
  // Index 2 is the middle: the places lie at -64, -32, 0, 32 and 64.
  const star = (on: boolean) => (i: number) =>
    image(starPicture(on, 32), { name: on ? 'light' : 'grey', x: (i - 2) * APART, active: false }).node;
  // Equal indexes share a place, and the light stars are added last, so they cover the grey ones.
  const [greystar, lightstar] = [[0, 1, 2, 3, 4].map(star(false)), [0, 1, 2, 3, 4].map(star(true))];
  const starnode = group({ name: 'starnode' }, ...greystar, ...lightstar);
  return group({ name: 'nightpeakstaritem', width: 160, height: 34 }, starnode).with(nightpeakstaritem, {
    ...{ greystar, lightstar, starnode },
  });
};
