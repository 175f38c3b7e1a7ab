import { petals } from '../../../../src/beauties/gifts/petals';
import { Particles } from '../../../../src/engine';
import { weather } from '../../../../src/generals/scene/weather';
import { group, label } from '../../../../src/kit';
import { revealStage } from './revealstage';

export default () => {
  const deslab = label({
    name: 'deslab',
    type: 'heading',
    size: 30,
    x: -360,
    y: -30,
    width: 290,
    height: 220,
    lines: 5,
    align: 'left',
    valign: 'top',
  });
  const air = group({ name: 'air' });
  air.addComponent(Particles);
  const { node, widgets } = revealStage('petals', air.with(weather), deslab);
  air.getComponent(weather)!.blow('petals', 1400, 760);
  return node.with(petals, { ...widgets, deslab });
};
