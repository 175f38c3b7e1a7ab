import { flame } from '../../../src/art/effect/pieces';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';

/** Places of the flames, and how far they are ahead of each other. */
const FLAMES = [
  [-24, 0.5, 0],
  [22, 0.56, 0.35],
  [0, 0.7, 0.15],
] as const;
const SECONDS = 0.7;

const flicker = (i: number): Clip['tracks'][number] => {
  const [, size, ahead] = FLAMES[i];
  const high = (time: number) => size * (1 + 0.13 * Math.sin(((time + ahead) / SECONDS) * Math.PI * 2));
  return {
    path: `flame${i}`,
    property: 'scaleY',
    keys: [0, 1, 2, 3, 4].map((k) => [(k / 4) * SECONDS, high((k / 4) * SECONDS), 'inout'] as const),
  };
};

/** A fire that burns on and on: behind a beauty whose anger is full, and behind great letters. */
export default () => {
  const flames = FLAMES.map(([x, size], i) =>
    image(flame('fire', i === 1 ? 1 : 0), { name: `flame${i}`, x, anchor: [0.5, 0.03], y: -30, scale: size }),
  );
  const node = group({ name: 'property' }, ...flames);
  const player = node.addComponent(ClipPlayer);
  player.clips = [{ name: 'property', seconds: SECONDS, loop: true, tracks: FLAMES.map((_, i) => flicker(i)) }];
  player.first = 'property';
  return node;
};
