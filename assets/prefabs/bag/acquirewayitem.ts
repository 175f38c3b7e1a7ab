import { rowPicture, signMedal } from '../../../src/art/kit';
import { acquirewayitem } from '../../../src/common/acquirewayitem';
import { add, image, label, touchable } from '../../../src/kit';

export default () => {
  const label_Content = label({ name: 'label_Content', width: 330, align: 'left', x: -20, y: 1 });
  const node = image(rowPicture(false, 420, 56), { name: 'acquirewayitem', width: 420, height: 56 }).node;
  touchable(add(node, label_Content, image(signMedal('right', 30), { x: 178, y: 1 })));
  return node.with(acquirewayitem, { label_Content });
};
