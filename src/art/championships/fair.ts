/*
 * Builds the scenery of the fair in two steps: outdoors makes the whole scene from an air, a row
 * of buildings and a row of stalls, then cords of pennants are added as one more layer. The result
 * is a copy of that scene with a new list of layers.
 */
import { pennants } from '../scenery/folk';
import { type Air, outdoors } from '../scenery/outdoors';
import { type Scenery, wide } from '../scenery/stage';
import { pair } from '../scenery/things';

const SCENE = 'championshipsfair';

const NOON: Air = {
  sky: ['#5FB2AE', '#A8D4BC', '#F6E4AE'],
  disc: [250, 96, 40, '#FFFBE0', '#FBE09A'],
  far: ['#8CC0B8', '#BCD8BC', '#F2E4B0'],
  near: ['#4E9690', '#8CBC9C', '#F0DEA8'],
  ground: ['#F4DFA6', '#EACB8C', '#D0A262'],
  streak: '#BE8E50',
  cloud: '#FFF8E2',
  cloudline: '#8FB4A8',
  bare: true,
};

/** A theatre fair at noon: pennants over the whole sky, a row of gay roofs, and half the town on its feet. */
export function fairScenery(): Scenery {
  const fair = outdoors(SCENE, {
    air: NOON,
    horizon: 214,
    hills: 0.55,
    side: 1,
    people: 54,
    back: [
      ...pair('inn', 560, 246, 92, 'red'),
      ['house', -420, 238, 84, 'teal'],
      ['inn', -290, 242, 84, 'plum'],
      ['house', -150, 236, 78, 'gold'],
      ['archway', 0, 240, 96, 'red'],
      ['house', 150, 236, 78, 'blue'],
      ['inn', 290, 242, 84, 'green'],
      ['house', 420, 238, 84, 'red'],
      ...pair('house', 700, 240, 88, 'teal'),
    ],
    things: [
      ['stall', -600, 322, 74, '#2F7F6C'],
      ['stall', -60, 304, 66, '#D79A34'],
      ['stall', 330, 316, 70, '#D8502E'],
      ['stall', 660, 330, 76, '#8A4A86'],
      ['stall', -330, 596, 104, '#D8502E'],
      ['stall', 60, 566, 100, '#3E6FA0'],
    ],
  });
  const cords = wide(
    SCENE,
    'pennants',
    (brush) => {
      // The three runs share their ends at -250 and 290, so moving one end means changing two
      // calls.
      pennants(brush, -840, -250, 64, 34, 20);
      pennants(brush, -250, 290, 64, 26, 18);
      pennants(brush, 290, 840, 64, 34, 20);
    },
    { depth: 0.4 },
    50,
    110,
  );
  // Puts the pennants before the last two layers: a, b, c, d becomes a, b, pennants, c, d.
  // toSpliced returns a new list and leaves that of fair as it was.
  return { ...fair, layers: fair.layers.toSpliced(-2, 0, cords) };
}
