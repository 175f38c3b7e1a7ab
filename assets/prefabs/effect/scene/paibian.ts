/*
 * Builds a round's plaque, a title board with a smaller name board under it, and wires both labels
 * to the paibain component. The whole 260 by 110 node takes the tap, not the boards alone.
 */
import { nameBoard, titleBoard } from '../../../../src/art/kit';
import { paibain } from '../../../../src/common/paibain';
import { add, group, image, label, touchable } from '../../../../src/kit';

const WIDTH = 260;

/** A plaque with the name of a round; a tap tells who has met whom. */
export default () => {
  const titlelab = label({ name: 'titlelab', type: 'title', size: 32, y: 3, width: WIDTH - 60, height: 46 });
  const battleinfotitlelab = label({ name: 'battleinfotitlelab', type: 'board', size: 17, y: 3, width: 176 });
  const plaque = add(image(titleBoard(WIDTH), { name: 'plaque', y: 14 }), titlelab);
  const details = add(image(nameBoard(200, 34), { name: 'details', y: -32 }), battleinfotitlelab);
  const node = group({ name: 'paibian', width: WIDTH, height: 110 }, plaque, details);
  // The component is looked up at the tap, since it is attached only on the next line.
  touchable(node, () => node.getComponent(paibain)?.onBtnClick());
  return node.with(paibain, { titlelab, battleinfotitlelab });
};
