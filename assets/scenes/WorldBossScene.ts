/*
 * Builds the world boss scene from a lair drawn for the current shadow element, and gives its
 * backdrop component to worldbossscene.
 */
import { lairScenery } from '../../src/art/worldboss/lair';
import { shadowElement } from '../../src/contests/worldboss/kinds';
import { worldbossscene } from '../../src/contests/worldboss/worldbossscene';
import { sceneRoot } from '../../src/kit';
import { backdrop, scenerybehind } from '../../src/shell/backdrop';

export default () => {
  const behind = scenerybehind(lairScenery(shadowElement()));
  return sceneRoot(behind).with(worldbossscene, { behind: behind.getComponent(backdrop)! });
};
