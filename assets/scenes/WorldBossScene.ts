import { sceneryFor } from '../../src/art/scenery';
import { worldbossscene } from '../../src/contests/worldboss/worldbossscene';
import { group } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';

export default () => {
  return group({ name: 'Canvas', width: 1280, height: 720 }, scenerybehind(sceneryFor('WorldBossScene'))).with(worldbossscene);
};
