/*
 * Builds one page tab of 172 by 54 whose two faces lie on each other, and hands the upper face and
 * the name label to the serverlistitem component.
 */
import { buttonPicture } from '../../../src/art/kit';
import { add, group, image, label, touchable } from '../../../src/kit';
import { serverlistitem } from '../../../src/login/serverlistitem';

const [WIDTH, HEIGHT] = [172, 54];

/** A page of zones: dark wood, and red lacquer while it is open. */
export default () => {
  const face = (open: boolean) =>
    image(buttonPicture(open ? 'red' : 'wood', 'normal', WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT });
  // The red face covers the wooden one exactly, so switching this node alone changes the look of
  // the tab.
  const clicknode = face(true).node;
  const namelab = label({ name: 'namelab', type: 'board', size: 19, width: WIDTH - 28, height: 30, y: 3 });
  const node = group({ name: 'serverlistitem', width: WIDTH, height: HEIGHT }, face(false), clicknode);
  touchable(node);
  return add(node, namelab).with(serverlistitem, { namelab, clicknode });
};
