/*
 * Scatters four sparks around a centre and lights them in turn in a looping clip. Each spark has a
 * track for its opacity and one for its angle, both found by the name spark plus its index.
 */
import { twinkle } from '../../../../src/art/cells';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

/** Places of the sparks, and when each of them lights up. */
const sparks = [
  [-36, 34, 0],
  [38, 12, 0.7],
  [-14, -38, 1.3],
  [28, 40, 1.9],
] as const;
/**
 * Must outlast the last spark, which starts at 1.9 and is dark again at 2.55.
 */
const SECONDS = 2.6;

/** Sparks on a precious thing, one after another. */
export default () => {
  // They start unseen, so none shows before its turn.
  const node = group(
    { name: 'signin' },
    ...sparks.map(([x, y], i) => image(twinkle(), { name: `spark${i}`, x, y, opacity: 0, additive: true })),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [
    {
      name: 'signin',
      seconds: SECONDS,
      loop: true,
      tracks: sparks.flatMap(([, , at], i) => [
        {
          path: `spark${i}`,
          property: 'opacity' as const,
          keys: [
            [at, 0],
            [at + 0.25, 255],
            [at + 0.35, 255],
            [at + 0.65, 0],
          ] as const,
        },
        {
          path: `spark${i}`,
          property: 'angle' as const,
          keys: [
            [at, -20],
            [at + 0.65, 40],
          ] as const,
        },
      ]),
    },
  ];
  player.first = 'signin';
  return node;
};
