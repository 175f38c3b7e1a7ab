/*
 * Builds two looping light effects as small node trees, each with a ClipPlayer on its root. The
 * clip tracks find their pictures by child name, so the names given to the images and the track
 * paths must stay the same. Both effects run on one loop length, SECONDS.
 */
import { chosenFrame, type Glow, twinkle } from '../../../src/art/cells';
import { ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';

const SECONDS = 2.4;
/**
 * Spots for the sparks, used from the top: a count of 2 takes the first two, and a count above 4
 * adds nothing more, as slice stops at the end.
 */
const places = [
  [-44, 20],
  [44, -12],
  [-8, 46],
  [20, -46],
] as const;

/** A spark that turns over the class numeral of the very best pieces. */
export const numeralSpark = () => {
  const node = group({ name: 'numeralspark' }, image(twinkle(), { name: 'spark', width: 44, height: 44, additive: true }));
  const player = node.addComponent(ClipPlayer);
  // Opacity is 0 at both ends of the loop, so the jump from 180 degrees back to 0 is never seen.
  player.clips = [
    {
      name: 'turn',
      seconds: SECONDS,
      loop: true,
      tracks: [
        {
          path: 'spark',
          property: 'angle',
          keys: [
            [0, 0],
            [SECONDS, 180],
          ],
        },
        {
          path: 'spark',
          property: 'opacity',
          keys: [
            [0, 0, 'inout'],
            [SECONDS / 2, 120, 'inout'],
            [SECONDS, 0],
          ],
        },
      ],
    },
  ];
  player.first = 'turn';
  return node;
};

/** The light around a splendid piece: it breathes, and the better the class, the more sparks fly. */
export const pieceGlow = (colour: Glow, sparks: number) => {
  const node = group(
    { name: 'pieceglow' },
    image(chosenFrame(colour), { name: 'glow', width: 122, height: 122 }),
    ...places
      .slice(0, sparks)
      .map(([x, y], i) => image(twinkle(), { name: `spark${i}`, x, y, width: 28, height: 28, additive: true })),
  );
  const player = node.addComponent(ClipPlayer);
  // Spark i starts at i * 0.5, is brightest 0.3 later and gone after 0.8. The fourth runs from 1.5
  // to 2.3, just inside the 2.4 of the loop; a fifth would run past it.
  player.clips = [
    {
      name: 'glow',
      seconds: SECONDS,
      loop: true,
      tracks: [
        {
          path: 'glow',
          property: 'opacity',
          keys: [
            [0, 110, 'inout'],
            [SECONDS / 2, 230, 'inout'],
            [SECONDS, 110],
          ],
        },
        ...places.slice(0, sparks).map((_, i) => ({
          path: `spark${i}`,
          property: 'opacity' as const,
          keys: [
            [i * 0.5, 0],
            [i * 0.5 + 0.3, 255],
            [i * 0.5 + 0.8, 0],
          ] as const,
        })),
      ],
    },
  ];
  player.first = 'glow';
  return node;
};
