/*
 * Builds a looping effect driven wholly by one clip: the glow fades and comes back while each
 * spark passes the corners of a square.
 */
import { chosenFrame, twinkle } from '../../../src/art/cells';
import { ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';

const SIDE = 104;
const HALF = SIDE / 2;

/** A golden frame that breathes, with two sparks that run around it. */
export default () => {
  const node = group(
    { name: 'itemframeffect' },
    image(chosenFrame('gold'), { name: 'glow', width: 128, height: 128 }),
    image(twinkle(), { name: 'spark1', additive: true }),
    image(twinkle(), { name: 'spark2', additive: true }),
  );
  // With start 2 the indexes run 2, 3, 0, 1, 2, so that path begins at (52, -52), opposite to
  // start 0, and ends on the corner where it began; the loop shows no jump.
  const round = (start: number) =>
    [
      [-HALF, HALF],
      [HALF, HALF],
      [HALF, -HALF],
      [-HALF, -HALF],
      [-HALF, HALF],
    ].map((_, i, corners) => corners[(i + start) % 4]);
  // The five keys, 0.8 apart, end at 3.2, the clip's length; change one and the other must follow.
  const run = (path: string, start: number) =>
    (['x', 'y'] as const).map((property, axis) => ({
      path,
      property,
      keys: round(start).map((corner, i) => [i * 0.8, corner[axis]] as const),
    }));
  const player = node.addComponent(ClipPlayer);
  player.clips = [
    {
      name: 'shine',
      seconds: 3.2,
      loop: true,
      tracks: [
        {
          path: 'glow',
          property: 'opacity',
          keys: [
            [0, 255, 'inout'],
            [1.6, 150, 'inout'],
            [3.2, 255],
          ],
        },
        ...run('spark1', 0),
        ...run('spark2', 2),
      ],
    },
  ];
  player.first = 'shine';
  return node;
};
