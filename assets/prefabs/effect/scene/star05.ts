/*
 * Spreads small stars over a wide field and lets each light up once in a round of six seconds.
 * Places, sizes and times are computed from the index, so every build gives the same sky.
 */
import { glint } from '../../../../src/art/constellations';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const SECONDS = 6;
const STARS = 22;
/** Steps that never fall into a pattern. */
const [ACROSS, DOWN] = [0.618, 0.377];

/** Small stars that light up and fade, each in its own time. */
export default () => {
  // The remainder after division by one keeps each value below 1: the first star gets x = 0.618 *
  // 720 - 360, about 85. Starts stay below 4.3, so a star is dark again before 5.9, inside the
  // round.
  const places = Array.from({ length: STARS }, (_, i) => ({
    x: (((i + 1) * ACROSS) % 1) * 720 - 360,
    y: (((i + 1) * DOWN) % 1) * 440 - 180,
    side: 14 + (i % 4) * 5,
    at: 0.3 + (((i + 1) * 0.754) % 1) * (SECONDS - 2),
  }));
  const stars = places.map(({ x, y, side }, i) =>
    image(glint(), { name: `star${i}`, x, y, width: side, height: side, opacity: 0, additive: true }),
  );
  const node = group({ name: 'star05' }, ...stars);
  const tracks = places.map(({ at }, i) => ({
    path: `star${i}`,
    property: 'opacity' as const,
    keys: [
      [0, 0],
      [at, 0, 'inout'],
      [at + 0.6, 230, 'inout'],
      [at + 1.6, 0],
    ] as const,
  }));
  Object.assign(node.addComponent(ClipPlayer), {
    clips: [{ name: 'star05', seconds: SECONDS, loop: true, tracks }],
    first: 'star05',
  });
  return node;
};
