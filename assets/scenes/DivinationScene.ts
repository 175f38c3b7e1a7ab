/*
 * Wraps the divination panel in a scene root and hands its component to divinationscene, which
 * works through the panel alone.
 */
import { divinationpanel } from '../../src/generals/draws/divinationpanel';
import { divinationscene } from '../../src/generals/draws/divinationscene';
import { sceneRoot } from '../../src/kit';
import buildPanel from '../prefabs/divinationroom/divinationpanel';

export default () => {
  const panel = buildPanel().getComponent(divinationpanel)!;
  return sceneRoot(panel).with(divinationscene, { panel });
};
