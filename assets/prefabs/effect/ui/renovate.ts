/*
 * Builds twelve additive lights, each in a group turned 30 degrees further than the last, and one
 * clip that moves them outwards while they flash and fade.
 */
import { twinkle } from '../../../../src/art/cells';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const SPARKS = 12;
const [FROM, TO] = [130, 262];

/** Sparks fly from the middle of the wheel to its rim while it gets other prizes. */
export default () => {
  const sparks = Array.from({ length: SPARKS }, (_, i) =>
    group(
      { name: `spark${i}`, angle: (i * 360) / SPARKS },
      image(twinkle(), { name: 'light', y: FROM, width: 64, height: 64, additive: true, opacity: 0 }),
    ),
  );
  const node = group({ name: 'renovate' }, ...sparks);
  node.addComponent(ClipPlayer).clips = [
    {
      ...{ name: 'renovate', seconds: 0.7 },
      tracks: sparks.flatMap(({ name }, i) => {
        // Sparks leave in three waves, at 0, 0.08 and 0.16 seconds; spark 4 gets 4 % 3 = 1 and so
        // 0.08. The last wave ends at 0.66, inside the clip's 0.7.
        const start = (i % 3) * 0.08;
        // Built from the names given above; a rename there must be repeated here.
        const path = `${name}/light`;
        return [
          {
            path,
            property: 'y' as const,
            keys: [
              [start, FROM, 'out'],
              [start + 0.5, TO],
            ] as const,
          },
          {
            path,
            property: 'opacity' as const,
            keys: [
              [0, 0],
              [start, 0],
              [start + 0.1, 255],
              [start + 0.5, 0],
            ] as const,
          },
        ];
      }),
    },
  ];
  return node;
};
