import { sceneryFor } from '../../src/art/scenery';
import { innerguide } from '../../src/common/innerguide';
import { worldbossscene } from '../../src/contests/worldboss/worldbossscene';
import { group } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';

export default () => {
  const canvas = group({ name: 'Canvas', width: 1280, height: 720 }, scenerybehind(sceneryFor('WorldBossScene')));
  return canvas.with(innerguide, {}).with(worldbossscene, { guide: canvas.getComponent(innerguide)! });
};
