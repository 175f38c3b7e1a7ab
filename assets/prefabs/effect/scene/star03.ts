/*
 * Builds a wide flood of light and seven sparks, and one clip of a second in which the flood
 * flashes and the sparks rise out of it. All of them begin and end unseen, so nothing is left on
 * the bar afterwards.
 */
import { glint } from '../../../../src/art/constellations';
import { glow } from '../../../../src/art/effect/pieces';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const SPARKS = 7;

/** An attribute takes on its new value: light floods its bar, and stars leap out of it. */
export default () => {
  const flood = image(glow('gold', 300), { name: 'flood', y: -20, width: 420, height: 90, opacity: 0, additive: true });
  // Seven sparks 56 apart, from -168 to 168, at about the height of the flood.
  const sparks = Array.from({ length: SPARKS }, (_, i) =>
    image(glint(), { name: `spark${i}`, x: (i - 3) * 56, y: -27, width: 32, height: 32, opacity: 0, additive: true }),
  );
  const node = group({ name: 'star03' }, flood, ...sparks);
  // Sparks rise to 14, 30 or 46 by their index modulo three, and each reaches full light 0.03
  // after its left neighbour; they all fade out at 0.9.
  node.addComponent(ClipPlayer).clips = [
    {
      name: 'star03',
      seconds: 1,
      tracks: [
        {
          path: 'flood',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.12, 255, 'out'],
            [0.7, 0],
          ],
        },
        ...sparks.flatMap((_, i) => [
          {
            path: `spark${i}`,
            property: 'y' as const,
            keys: [
              [0, -27, 'out'],
              [0.9, 14 + (i % 3) * 16],
            ] as const,
          },
          {
            path: `spark${i}`,
            property: 'opacity' as const,
            keys: [
              [0, 0],
              [0.1 + i * 0.03, 255],
              [0.9, 0],
            ] as const,
          },
        ]),
      ],
    },
  ];
  return node;
};
