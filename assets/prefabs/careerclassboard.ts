import { rankFlag } from '../../src/art/rankflag';
import { careerclassboard } from '../../src/career/careerclassboard';
import { careerlevelflag } from '../../src/career/careerlevelflag';
import { group, image } from '../../src/kit';
import { effectPrefab } from '../../src/shell/effectprefab';

/** A hanging flag with somebody's official rank. */
export default () => {
  const badge = image(rankFlag(1, 'III'), { name: 'flag' });
  const flag = badge.node.addComponent(careerlevelflag);
  flag.badge = badge;
  const firePrefab = () => effectPrefab('effect/flagfight').setPosition(0, 0);
  return group({ name: 'careerclassboard', width: 92, height: 142 }, badge).with(careerclassboard, { flag, firePrefab });
};
