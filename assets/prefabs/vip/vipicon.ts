/*
 * Builds a small badge whose whole 78 by 46 node takes the touch and passes it to onBtnClick of
 * its own component.
 */
import { vipBadge } from '../../../src/art/honours';
import { group, image, touchable } from '../../../src/kit';
import { vipicon } from '../../../src/offers/payments/vipicon';

export default () => {
  const badge = image(vipBadge(0), { name: 'badge', scale: 0.66 });
  const node = group({ name: 'vipicon', width: 78, height: 46 }, badge).with(vipicon, { badge });
  touchable(node, () => node.getComponent(vipicon)!.onBtnClick());
  return node;
};
