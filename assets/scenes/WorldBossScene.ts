import { sceneryFor } from '../../src/art/scenery';
import { innerguide } from '../../src/common/innerguide';
import { group } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { worldbossscene } from '../../src/worldboss/worldbossscene';

export default () => {
  const canvas = group({ name: 'Canvas', width: 1280, height: 720 }, scenerybehind(sceneryFor('WorldBossScene')));
  return canvas.with(innerguide, {}).with(worldbossscene, { guide: canvas.getComponent(innerguide)! });
};
