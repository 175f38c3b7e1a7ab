/*
 * Builds one level of a trial's list as a touchable wooden board with a name, a red board for the
 * chosen state and a lock. Both of the latter start hidden and are handed to the component to
 * switch.
 */
import { buttonPicture, lockPicture } from '../../../src/art/kit';
import { sitecityitem } from '../../../src/campaign/instances/sitecityitem';
import { group, image, label, touchable } from '../../../src/kit';

const SIZE = { width: 200, height: 58 };

/** A level in the list of a trial. */
export default () => {
  const levellab = label({ name: 'levellab', type: 'button', size: 23, width: 150, y: 2 });
  const outnode = group(
    { name: 'outnode', ...SIZE },
    image(buttonPicture('wood', 'normal', SIZE.width, SIZE.height), SIZE),
    levellab,
  );
  const clickeff = image(buttonPicture('red', 'normal', SIZE.width, SIZE.height), {
    name: 'clickeff',
    ...SIZE,
    active: false,
  }).node;
  const covernode = image(lockPicture(), { name: 'covernode', x: -70, active: false }).node;
  // Index 1 lies between the wooden board and the name. The red board thus covers the wood and
  // leaves the name readable; added at the end, it would hide the name.
  outnode.insertChild(clickeff, 1);
  const node = group({ name: 'sitecityitem', ...SIZE }, outnode, covernode);
  touchable(node);
  return node.with(sitecityitem, { outnode, levellab, clickeff, covernode });
};
