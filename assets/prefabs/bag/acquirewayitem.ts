/*
 * Builds one row of a list: an empty picture on the left, a text, and an arrow medal on the right.
 */
import { rowPicture, signMedal } from '../../../src/art/kit';
import { acquirewayitem } from '../../../src/common/acquirewayitem';
import { add, image, label, touchable } from '../../../src/kit';

export default () => {
  const view = image(null, { name: 'view', x: -148, y: 1, width: 98, height: 42 });
  const label_Content = label({ name: 'label_Content', width: 240, align: 'left', x: 34, y: 1 });
  const node = image(rowPicture(false, 420, 56), { name: 'acquirewayitem', width: 420, height: 56 }).node;
  // The row itself takes the touch, not just the arrow at its end.
  touchable(add(node, view, label_Content, image(signMedal('right', 30), { x: 178, y: 1 })));
  return node.with(acquirewayitem, { view, label_Content });
};
