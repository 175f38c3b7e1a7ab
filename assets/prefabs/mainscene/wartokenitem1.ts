/*
 * Builds one level of the strip: a lantern with the level number, one free award, two premium
 * awards and a button to receive them. Its sizes are exported because the strip and the milestone
 * beside it must line up with it.
 */
import { watchLantern } from '../../../src/art/nightwatch';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label } from '../../../src/kit';
import { wartokenitem1 } from '../../../src/offers/wartoken/wartokenitem1';

export const LEVEL = { width: 88, height: 376, gap: 5 };
/** Heights at which the awards hang, from the top: everybody's, and two for those who have paid. */
export const PLACES = [78, -5, -81] as const;
export const AWARD = 72;

export default () => {
  const { width, height, gap } = LEVEL;
  // Index 0 is unlit and index 1 is lit. Each is drawn 88 + 5 = 93 wide, the distance from one
  // level to the next, so neighbouring lanterns meet across the gap.
  const pictures = [false, true].map((lit) => watchLantern(lit, width + gap));
  const lantern = image(pictures[0], { name: 'lantern', y: 153 });
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 16, color: '#FFF6DC', outline: true, y: 149, width });
  // The first place, 78, becomes the free cell; the rest, -5 and -81, become the premium ones.
  // Reordering PLACES would change which is which.
  const [free, ...premium] = PLACES.map((y) => itemCell({ size: AWARD, y }));
  const itembtn = button('itembtn', { kind: 'jade', tip: 'receive_2', y: -151, width: 88, height: 56, size: 21 });
  return group({ name: 'wartokenitem1', width, height }, lantern, lblLevel, free, ...premium, itembtn).with(wartokenitem1, {
    lblLevel,
    lantern,
    lanterns: pictures,
    free: free!,
    premium,
    itembtn: itembtn.node,
  });
};
