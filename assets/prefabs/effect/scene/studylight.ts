/*
 * Builds a pillar of light with a pool at its foot and motes that rise through it. A looping clip
 * makes only the pillar breathe, in brightness and in width; the pool stays as it is.
 */
import { glow, pillar, spark } from '../../../../src/art/effect/pieces';
import { ClipPlayer, course, Particles } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const [WIDTH, HEIGHT] = [230, 500];
/** The column ends on the cushion. */
const BELOW = 18;

/** A column of light over a seat that waits for somebody; dust dances in it. */
export default () => {
  // Placed by its middle: 250 - 18 = 232, so the lower end lies 18 below the node.
  const light = image(pillar('gold'), { name: 'light', y: HEIGHT / 2 - BELOW, width: WIDTH, height: HEIGHT, additive: true });
  const pool = image(glow('gold', 300), { name: 'pool', width: 260, height: 84, additive: true, opacity: 150 });
  const dust = group({ name: 'dust', y: 10 });
  const motes = dust.addComponent(Particles);
  motes.picture = spark('gold');
  // Written into the emitter's existing rules, so those not named here keep their values.
  Object.assign(motes.rules, {
    ...{ rate: 5, life: [4, 7], speed: [30, 55], direction: [84, 96], scale: [0.25, 0.6], endScale: 0.2, spin: [-20, 20] },
    ...{ area: [WIDTH / 2, 20], additive: true },
  });
  const node = group({ name: 'studylight' }, pool, light, dust);
  const player = node.addComponent(ClipPlayer);
  // First and last keys are equal, so the breathing runs on without a jump.
  player.clips = [
    {
      ...{ name: 'breathe', seconds: 5, loop: true },
      tracks: [
        course('light', 'opacity', [0, 120, 'inout'], [2.5, 230, 'inout'], [5, 120]),
        course('light', 'scaleX', [0, 0.9, 'inout'], [2.5, 1.1, 'inout'], [5, 0.9]),
      ],
    },
  ];
  player.first = 'breathe';
  return node;
};
