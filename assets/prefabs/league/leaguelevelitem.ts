/*
 * Builds a touchable level row whose board can be swapped, with a level label and a lock over it;
 * leaguelevelitem gets these parts.
 */
import { buttonPicture, lockPicture } from '../../../src/art/kit';
import { group, image, label, touchable } from '../../../src/kit';
import { leaguelevelitem } from '../../../src/league/bosses/leaguelevelitem';

const SIZE = { width: 310, height: 62 };

export default () => {
  // Index 0 is gold and index 1 is wood, which a new row shows; swapping them would change the
  // starting look.
  const backgrounds = [
    buttonPicture('gold', 'normal', SIZE.width, SIZE.height),
    buttonPicture('wood', 'normal', SIZE.width, SIZE.height),
  ] as const;
  const bg = image(backgrounds[1], { name: 'bg', ...SIZE });
  const lblLevel = label({ name: 'lblLevel', type: 'button', size: 25, outline: true, width: 200, y: 2 });
  const lock = image(lockPicture(), { name: 'lock', x: 112, y: 2 }).node;
  const node = group({ name: 'leaguelevelitem', ...SIZE }, bg, lblLevel, lock);
  touchable(node);
  return node.with(leaguelevelitem, { bg, backgrounds, lblLevel, lock });
};
