/*
 * Builds one cell of the online gift list, with the same breathing light as the gift on the main
 * scene, a place for the item and a short text below. A touch is passed to the component on the
 * cell.
 */
import { group, label, touchable } from '../../../src/kit';
import { onlineitem } from '../../../src/offers/activities/onlineitem';
import { giftLight } from './onlinegiftitem';

export default () => {
  const aninode = giftLight(10);
  const itemnode = group({ name: 'itemnode', y: 10 });
  const gettip = label({ name: 'gettip', type: 'board', size: 16, y: -46 });
  const node = group({ name: 'onlineitem', width: 100, height: 116 }, aninode, itemnode, gettip);
  node.with(onlineitem, { itemnode, aninode, gettip });
  touchable(node, () => node.getComponent(onlineitem)!.onClickEvent());
  return node;
};
