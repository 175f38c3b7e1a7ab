/*
 * Builds the guide layer as one 3600 by 3600 group: a spotlight mask, a tip bubble with rich text,
 * two gesture prefabs, and plain nodes that hold a position or an area. All of them are siblings,
 * so the newguide component can place each one on its own through the references it gets. The mask
 * starts at opacity 0 and the wide node with the hint starts inactive, so neither shows at first.
 */
import { SPOTLIGHT_SCALE, spotlight } from '../../../src/art/city';
import { bubblePicture } from '../../../src/art/kit';
import { newguide } from '../../../src/common/newguide';
import { RichText } from '../../../src/engine';
import { add, group, image, label } from '../../../src/kit';
import tapping from '../effect/scene/click';
import swiping from '../effect/scene/click_shift';

/** Reaches over every screen, wherever the target is. */
const FAR = 3600;

export default () => {
  const mask = image(spotlight(), { name: 'mask', opacity: 0, scale: SPOTLIGHT_SCALE }).node;
  const hint = label({ name: 'hint', type: 'scenery', tip: 'click_anywhere_to_continue', size: 19, y: -240 });
  const nomaskclicknode = add(group({ name: 'nomaskclicknode', width: FAR, height: FAR, active: false }), hint);
  const posnode = group({ name: 'posnode' });
  const words = group({ name: 'tiplab', y: 9 });
  words.color = '#3E2415';
  const tiplab = words.addComponent(RichText);
  Object.assign(tiplab, { size: 21, lineHeight: 30, maxWidth: 380 });
  const tipbg = image(bubblePicture('left', 260, 92), { name: 'tipbg', width: 260, height: 92 });
  // The text becomes a child of the bubble, so moving or hiding tipbg takes the words along.
  add(tipbg, words);
  const tochArea = group({ name: 'tochArea' });
  const [finger, palm] = [tapping(), swiping()];
  const parts = [mask, posnode, tipbg, nomaskclicknode, tochArea, finger, palm];
  return group({ name: 'newguide', width: FAR, height: FAR }, ...parts).with(newguide, {
    posnode,
    tipbg,
    tiplab,
    mask,
    tochArea,
    nomaskclicknode,
    hint: hint.node,
    finger,
    palm,
  });
};
