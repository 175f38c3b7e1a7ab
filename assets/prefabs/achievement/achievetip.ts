/*
 * Builds the achievement banner, hidden until its root node is made active. A cloth carries a
 * medal and two lines of text, and a fireworks effect hangs beside it. The builder makes each part
 * first, then hands the same parts to the achievetip component, which works on them from there.
 */
import { honourCloth } from '../../../src/art/career';
import { emblem } from '../../../src/art/emblem';
import { achievetip } from '../../../src/career/achievetip';
import { group, image, label } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

const CLOTH = { width: 524, height: 176 };

/** Hangs from its own place, the upper edge of the screen. */
export default () => {
  const titletip = image(emblem('medal_3'), { name: 'titletip', y: 48, width: 54, height: 54 }).node;
  const titlelab = label({ name: 'titlelab', type: 'title', size: 36, y: 5, width: 430 });
  const deslab = label({ name: 'deslab', type: 'board', size: 24, y: -37, width: 430 });
  const sparks = effectPrefab('effect/fireworks').getComponent(simpleani)!;
  sparks.bEndHide = true;
  // The effect starts inactive on its own account, so showing the banner's root does not yet show
  // the sparks.
  sparks.node.active = false;
  // They burst at both sides of the cloth.
  sparks.node.y = -230;
  const cloth = group(
    { name: 'cloth', ...CLOTH },
    image(honourCloth(CLOTH.width, CLOTH.height), CLOTH),
    titletip,
    titlelab,
    deslab,
  );
  // The sparks are a sibling of the cloth, not its child, so moving or scaling the cloth leaves
  // them where they are.
  return group({ name: 'achievetip', active: false }, cloth, sparks.node).with(achievetip, {
    cloth,
    titletip,
    titlelab,
    deslab,
    sparks,
  });
};
