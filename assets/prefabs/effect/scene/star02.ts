/*
 * Builds a light, a ring and twelve grains of dust, all unseen at first, and one clip of 1.3
 * seconds that pours the dust down while the light flares and the ring spreads. The tracks are
 * made from the same array as the grains, so each grain gets its own pair.
 */
import { glint } from '../../../../src/art/constellations';
import { glow, ring } from '../../../../src/art/effect/pieces';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const STARS = 12;
/** Over the two attributes. */
const MIDDLE = 150;

/** Stardust is poured over the attributes of a star. */
export default () => {
  const light = image(glow('gold', 300), { name: 'light', y: MIDDLE, width: 460, height: 240, opacity: 0, additive: true });
  // Held small and dark until 0.3, so the ring spreads only once the light is at its brightest.
  const wave = image(ring('gold'), { name: 'wave', y: MIDDLE, width: 300, height: 90, opacity: 0, additive: true });
  // Twelve grains 32 apart, centred by the 5.5: from -176 to 176.
  const dust = Array.from({ length: STARS }, (_, i) =>
    image(glint(), { name: `dust${i}`, x: (i - 5.5) * 32, y: 240, width: 34, height: 34, opacity: 0, additive: true }),
  );
  const node = group({ name: 'star02' }, light, wave, ...dust);
  node.addComponent(ClipPlayer).clips = [
    {
      name: 'star02',
      seconds: 1.3,
      tracks: [
        {
          path: 'light',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.3, 200, 'out'],
            [1.2, 0],
          ],
        },
        {
          path: 'wave',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.3, 0],
            [0.4, 220, 'out'],
            [1.1, 0],
          ],
        },
        {
          path: 'wave',
          property: 'scale',
          keys: [
            [0, 0.3],
            [0.3, 0.3, 'out'],
            [1.1, 1.5],
          ],
        },
        ...dust.flatMap((_, i) => {
          // Five and twelve share no factor, so each grain gets a delay of its own, and neighbours
          // do not fall in order: 0, 0.2, 0.4, 0.12 and so on. The longest is 0.44, so the last
          // grain lands at 1.14, before the clip ends. Another count of stars must keep this true.
          const at = ((i * 5) % STARS) * 0.04;
          return [
            {
              path: `dust${i}`,
              property: 'y' as const,
              keys: [
                [0, 240],
                [at, 240, 'in'],
                [at + 0.7, 92],
              ] as const,
            },
            {
              path: `dust${i}`,
              property: 'opacity' as const,
              keys: [
                [0, 0],
                [at, 0],
                [at + 0.15, 255],
                [at + 0.7, 0],
              ] as const,
            },
          ];
        }),
      ],
    },
  ];
  return node;
};
