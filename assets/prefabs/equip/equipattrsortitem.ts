/*
 * Builds a small tappable board with one word on it, and gives the component a second picture of
 * the same size, so that either fits the background.
 */
import { nameBoard, wellPicture } from '../../../src/art/kit';
import { equipattrsortitem } from '../../../src/items/equipment/equipattrsortitem';
import { group, image, label, touchable } from '../../../src/kit';

const SIZE = { width: 118, height: 46 };

export default () => {
  const background = image(wellPicture(SIZE.width, SIZE.height), { name: 'bg', ...SIZE });
  const lblName = label({ name: 'lblName', size: 19, weight: 700, width: SIZE.width - 14, y: 1 });
  const node = group({ name: 'equipattrsortitem', ...SIZE }, background, lblName).with(equipattrsortitem, {
    background,
    lblName,
    specialFrame: nameBoard(SIZE.width, SIZE.height),
  });
  // The component is looked up at the moment of the tap and does the work.
  touchable(node, () => node.getComponent(equipattrsortitem)?.onTap());
  return node;
};
