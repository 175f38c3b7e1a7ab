/*
 * Builds a kite with a name plate that can be tapped as a whole. The ship has a sway group of its
 * own, beside the plate, so it can be rocked while the name stays still.
 */
import { nameBoard } from '../../../src/art/kit';
import { kitePicture } from '../../../src/art/kites/kite';
import { add, group, image, label, touchable } from '../../../src/kit';
import { flygledeship } from '../../../src/outings/kites/flygledeship';

/** A kite in the sky. */
export default () => {
  const ship = image(kitePicture('bamboo', 150), { name: 'ship' });
  const sway = group({ name: 'sway' }, ship);
  const lblName = label({ name: 'lblName', type: 'board', size: 19, width: 126, y: 3 });
  const bg = add(image(nameBoard(146, 34), { name: 'bg', width: 146, height: 34 }), lblName).node;
  const node = group({ name: 'flygledeship', width: 150, height: 117 }, sway, bg);
  touchable(node);
  return node.with(flygledeship, { ship, sway, bg, lblName });
};
