import { puff } from '../../../../src/art/effect/pieces';
import { type Clip, ClipPlayer, course } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const WIDTH = 440;
/** Rows from above, so that the lower ones lie before them. */
const PUFFS = [190, 125, 60, -5, -70].flatMap((y, row) =>
  [-540, -270, 0, 270, 540].map((x) => [x + 90 * ((row % 3) - 1), y] as const),
);
const named = (name: string, seconds: number, trackOf: (path: string, late: number) => Clip['tracks']): Clip => ({
  name,
  seconds,
  tracks: PUFFS.flatMap((_, i) => trackOf(`puff${i}`, 0.05 * ((i * 2) % 5))),
});

/** Smoke before everybody on a stage: it rises, stays as long as it must, and clears. */
export default () => {
  const puffs = PUFFS.map(([x, y], i) => image(puff('paper', WIDTH), { name: `puff${i}`, x, y, scale: 0 }));
  const player = group({ name: 'smoke' }, ...puffs).addComponent(ClipPlayer);
  player.clips = [
    named('smoke01', 0.6, (path, late) => [course(path, 'scale', [late, 0, 'backout'], [0.6, 1])]),
    named('smoke02', 0.8, (path) => [course(path, 'scale', [0, 1, 'inout'], [0.4, 1.08, 'inout'], [0.8, 1])]),
    named('smoke03', 0.6, (path, late) => [
      course(path, 'scale', [late, 1, 'out'], [0.6, 1.3]),
      course(path, 'opacity', [late, 255, 'in'], [0.6, 0]),
    ]),
  ];
  return player.node;
};
