/*
 * Builds three sparks that light up in turn for as long as the node plays. The looping clip is set
 * as the player's first.
 */
import { twinkle } from '../../../src/art/cells';
import { ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';

const SECONDS = 2.4;
/**
 * Place x, y and start time. A spark shines for 0.6 seconds, so they take 0 to 0.6, 0.8 to 1.4 and
 * 1.6 to 2.2 and don't overlap.
 */
const sparks = [
  [-26, 22, 0],
  [27, 16, 0.8],
  [20, -22, 1.6],
] as const;

/** Sparks around a gift, so that it isn't overlooked. */
export default () => {
  const node = group(
    { name: 'reward' },
    ...sparks.map(([x, y], i) => image(twinkle(), { name: `spark${i}`, x, y, scale: 0.5, opacity: 0, additive: true })),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [
    {
      name: 'reward',
      seconds: SECONDS,
      loop: true,
      tracks: sparks.map(([, , at], i) => ({
        path: `spark${i}`,
        property: 'opacity' as const,
        keys: [
          [at, 0],
          [at + 0.25, 255],
          [at + 0.6, 0],
        ] as const,
      })),
    },
  ];
  player.first = 'reward';
  return node;
};
