/*
 * Builds a step of the tournament as a round medal with a sign, a lock, and two lines of text
 * below. The sign is fixed when the step is built, while the medal, the lock and the texts go to
 * processitem to follow the state.
 */
import { emblem } from '../../../src/art/emblem';
import { lockPicture, medalPicture } from '../../../src/art/kit';
import { add, group, image, label, type Place } from '../../../src/kit';
import { processitem } from '../../../src/shell/widgets/processitem';

const SIDE = 62;

/** A step of the tournament: its sign, its name and how far it has come. */
export default (place: Place = {}, sign = 'tournament') => {
  // Starts as the wooden medal, which is also the second entry of `iconframe`; the red one is the
  // first. Both have the same side, so a change doesn't shift the layout.
  const icon = image(medalPicture('wood', SIDE), { name: 'icon' });
  const locknode = add(image(lockPicture(), { name: 'lock', x: 22, y: -18, scale: 0.8 })).node;
  const processlab = label({ name: 'processlab', type: 'scenery', size: 26, y: -46 });
  const statuslab = label({ name: 'statuslab', type: 'scenery', size: 20, y: -74 });
  return group(
    { name: 'processitem', width: 150, height: 170, ...place },
    icon,
    image(emblem(sign), { name: 'sign', y: 2, width: 38, height: 38 }),
    locknode,
    processlab,
    statuslab,
  ).with(processitem, {
    icon,
    locknode,
    processlab,
    statuslab,
    iconframe: [medalPicture('red', SIDE), medalPicture('wood', SIDE)],
  });
};
