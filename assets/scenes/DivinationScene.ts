import { divinationpanel } from '../../src/generals/draws/divinationpanel';
import { divinationscene } from '../../src/generals/draws/divinationscene';
import { group } from '../../src/kit';
import buildPanel from '../prefabs/divinationroom/divinationpanel';

export default () => {
  const panel = buildPanel().getComponent(divinationpanel)!;
  return group({ name: 'Canvas', width: 1280, height: 720 }, panel).with(divinationscene, { panel });
};
