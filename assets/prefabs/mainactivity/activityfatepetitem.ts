/*
 * Builds one task row with two lines of text, a strip of awards and two buttons, over a plain
 * picture and a hidden picture for the chosen state. The whole row takes touches, so it can be
 * chosen apart from its buttons.
 */
import { rowPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { add, button, group, image, label, touchable } from '../../../src/kit';
import { activityfatepetitem } from '../../../src/offers/activities/tasks/activityfatepetitem';

export const WISH = { width: 496, height: 108 };

/** A row that can be chosen; its buttons go to the task or take what it gives. */
export default () => {
  const left = { align: 'left', anchor: [0, 0.5], x: -236, width: 176 } as const;
  // Same size as the plain row and added right after it, so showing it covers the plain picture
  // while the text and buttons stay on top.
  const selectedbg = image(rowPicture(true, WISH.width, WISH.height), { name: 'selectedbg', ...WISH, active: false }).node;
  const lblDesc = label({ ...left, name: 'lblDesc', type: 'heading', size: 20, y: 20 });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 20, y: -20 });
  const caption = label({ type: 'note', size: 16, tip: 'get', x: -47, width: 18, lines: 2 });
  const awards = group({ name: 'awards', x: -36, width: 152 }).addComponent(awardrow);
  // The awards component is set up here, before the row's component receives it: cells of 70 with
  // gaps of 8, laid from the left.
  Object.assign(awards, { size: 70, gap: 8, fromLeft: true });
  // Both buttons stand in this spot, so they are meant to be shown one at a time.
  const place = { x: 180, width: 116, height: 50, size: 21 };
  const gotobtn = button('gotobtn', { ...place, kind: 'wood', tip: 'goto__' });
  const getbtn = button('getbtn', { ...place, kind: 'jade', tip: 'receive_2' });
  const node = group({ name: 'activityfatepetitem', ...WISH });
  touchable(node);
  return add(
    node,
    image(rowPicture(false, WISH.width, WISH.height), WISH),
    ...[selectedbg, lblDesc, lblName, caption, awards, gotobtn, getbtn],
  ).with(activityfatepetitem, { lblDesc, lblName, awards, gotobtn, getbtn, selectedbg });
};
