/*
 * Builds one entry for the list of activity types, with an icon, a title and a countdown over a
 * background that can be swapped. A double flag, a new flag and a red dot start hidden. The whole
 * entry takes touches, and the component gets the parts along with two sets of backgrounds.
 */
import { cornerFlag } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { buttonPicture, cardPicture } from '../../../src/art/kit';
import { add, group, image, label, redDot, touchable } from '../../../src/kit';
import { mainactivitytypeitem } from '../../../src/offers/activities/mainactivitytypeitem';

const SIZE = { width: 216, height: 78 };

/** A tab beside pages of activities: wood, and paper while it is chosen. */
export default () => {
  // These three pictures make two pairs, wood or red for an idle tab, each with paper for a chosen
  // one. In both pairs index 0 is idle and index 1 chosen, so the component can swap them by the
  // same index.
  const other = buttonPicture('wood', 'normal', SIZE.width, SIZE.height);
  const chosen = cardPicture('chosen', SIZE.width, SIZE.height);
  const sale = buttonPicture('red', 'normal', SIZE.width, SIZE.height);
  const bg = image(other, { name: 'bg', ...SIZE });
  const sprIcon = image(null, { name: 'sprIcon', x: -72, y: 2, width: 50, height: 50 });
  const lblTitle = label({ name: 'lblTitle', type: 'button', size: 22, width: 136, x: 28, y: 3 });
  const lblCountDown = label({
    name: 'lblCountDown',
    type: 'number',
    size: 15,
    color: '#FFE6A8',
    width: 136,
    x: 28,
    y: -18,
  });
  // The text is a child of the flag, so showing or hiding this node takes both.
  const addSprite = add(
    image(cornerFlag(58, 26), { name: 'addSprite', x: -79, y: 32, active: false }),
    label({ type: 'button', size: 15, text: '×2', x: -3, y: 1 }),
  ).node;
  const nodeNew = add(
    image(cornerFlag(34, 24, '#3F7D4E'), { name: 'nodeNew', x: SIZE.width / 2 - 18, y: 32, active: false }),
    label({ type: 'button', size: 15, text: '新', x: -3, y: 1 }),
  ).node;
  // Centred at x 98, y 29, it overlaps the new flag at x 90, y 32, and is added after it so that
  // it stays on top.
  const nodeRedPoint = redDot({ x: SIZE.width / 2 - 10, y: SIZE.height / 2 - 10, active: false });
  const node = group(
    { name: 'mainactivitytypeitem', ...SIZE },
    bg,
    sprIcon,
    lblTitle,
    lblCountDown,
    addSprite,
    nodeNew,
    nodeRedPoint,
  );
  touchable(node);
  // spraIcon is an object with just getSpriteFrame, so an icon asked for by name is drawn by
  // emblem.
  return node.with(mainactivitytypeitem, {
    lblTitle,
    lblCountDown,
    sprIcon,
    spraIcon: { getSpriteFrame: emblem },
    nodeRedPoint,
    nodeNew,
    bg,
    itembgFrames: [other, chosen],
    itemFlowerbgFrames: [sale, chosen],
    addSprite,
  });
};
