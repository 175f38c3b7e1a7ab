/*
 * Builds a node whose emitter lets small petals fall slowly within a narrow strip.
 */
import { airborne } from '../../../../src/art/limelight';
import { Particles } from '../../../../src/engine';
import { group } from '../../../../src/kit';

/** A few petals that drift over a tab. */
export default () => {
  const node = group({ name: 'red_label' });
  const petals = node.addComponent(Particles);
  petals.picture = airborne('petals');
  // The emitter's own rules are spread first, so whatever is not named here keeps its default.
  petals.rules = {
    ...petals.rules,
    rate: 1.2,
    life: [2, 3],
    speed: [14, 26],
    direction: [200, 240],
    scale: [0.3, 0.5],
    area: [130, 10],
  };
  return node;
};
