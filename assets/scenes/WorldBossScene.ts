import { sceneryFor } from '../../src/art/scenery';
import { worldbossscene } from '../../src/contests/worldboss/worldbossscene';
import { sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';

export default () => {
  return sceneRoot(scenerybehind(sceneryFor('WorldBossScene'))).with(worldbossscene);
};
