/*
 * Lays a paper with a left-aligned text, two scatters of petals and a drifting air on the shared
 * reveal stage. The stage's widgets go to the petals component together with the ones made here.
 */
import { cardPicture } from '../../../../src/art/kit';
import { petals } from '../../../../src/beauties/gifts/petals';
import { scatter } from '../../../../src/common/moment';
import { Particles } from '../../../../src/engine';
import { weather } from '../../../../src/generals/scene/weather';
import { group, image, label } from '../../../../src/kit';
import { revealStage } from './revealstage';

export default () => {
  const deslab = label({
    name: 'deslab',
    type: 'heading',
    // Nine to a line, as she breaks her words.
    size: 31,
    x: 6,
    width: 306,
    height: 150,
    lines: 4,
    align: 'left',
  });
  const size = { width: 350, height: 190 };
  const paper = group({ name: 'paper', x: -372, ...size }, image(cardPicture('normal', size.width, size.height), size), deslab);
  // Two scatters, at x -90 and 90; the same array is placed on the stage and handed to the
  // component.
  const joy = [-1, 1].map((side) => scatter(26, 'petals', { x: side * 90, y: -20 }));
  const air = group({ name: 'air' });
  air.addComponent(Particles);
  const { node, widgets } = revealStage('petals', air.with(weather), paper, ...joy);
  // The weather was attached while the arguments of revealStage were built, so the lookup finds
  // it.
  air.getComponent(weather)!.blow('petals', 1400, 760);
  return node.with(petals, { ...widgets, deslab, paper, joy });
};
