/*
 * Joins a flag picture, the component that owns it and a fire effect. The flag component sits on
 * the picture's own node and is wired by hand, and the board gets that component rather than the
 * picture.
 */
import { rankFlag } from '../../src/art/rankflag';
import { careerclassboard } from '../../src/career/careerclassboard';
import { careerlevelflag } from '../../src/career/careerlevelflag';
import { group, image } from '../../src/kit';
import { effectPrefab } from '../../src/shell/effectprefab';
import { simpleani } from '../../src/shell/widgets/simpleani';

/** A hanging flag with somebody's official rank. */
export default () => {
  const badge = image(rankFlag(1, 'III'), { name: 'flag' });
  const flag = badge.node.addComponent(careerlevelflag);
  flag.badge = badge;
  // The `!` checks nothing at run time: an effect without `simpleani` would fail on the next line.
  const fire = effectPrefab('effect/flagfight').getComponent(simpleani)!;
  fire.bEndHide = true;
  fire.node.scale = 0.6;
  fire.node.active = false;
  return group({ name: 'careerclassboard', width: 92, height: 142 }, badge, fire.node).with(careerclassboard, { flag, fire });
};
