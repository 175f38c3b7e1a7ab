/*
 * Builds a named node that carries a particle emitter and a weather component, then tells the
 * weather which air to blow over a fixed area.
 */
import type { Air } from '../../../../src/art/limelight';
import { Particles } from '../../../../src/engine';
import { weather } from '../../../../src/generals/scene/weather';
import { group } from '../../../../src/kit';

const SIZE = [470, 440] as const;

/** What flies over the hill of lamps. */
export function airOver(name: string, air: Air) {
  const node = group({ name });
  node.addComponent(Particles);
  node
    .with(weather, {})
    .getComponent(weather)!
    .blow(air, ...SIZE);
  return node;
}
