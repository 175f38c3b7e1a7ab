/*
 * Builds the panel for giving to a school: two levels over a growth bar, the item with its stock
 * and gain, then the amount between step buttons, and the send button at the foot. thing() ties an
 * item's picture and its touch to one id, so they cannot drift apart. The labels and the bar go to
 * the component, while the buttons are placed under their names only.
 */
import { cardPicture, signMedal, wellPicture } from '../../../src/art/kit';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { button, group, image, label, paperPanel, stepButton, touchable } from '../../../src/kit';
import { schoolsenditempanel } from '../../../src/outings/schools/schoolsenditempanel';
import { ITEMID_PRESTIGE, ITEMID_WENMO_VALUE } from '../../../src/proto';
import { CommOnItemClick } from '../../../src/shell/factories';
import { growthBar } from './growthbar';

const start = { align: 'left', anchor: [0, 0.5] } as const;
/** A thing that tells more about itself when it is touched. */
const thing = (id: number, x: number, y: number) => {
  // The group takes the touch and is 6 units wider than the picture on each side.
  const node = group({ name: 'thing', width: 64, height: 64, x, y }, image(getItemSpriteFrame(id), { width: 52, height: 52 }));
  touchable(node, () => CommOnItemClick(id));
  return node;
};

export default () => {
  const levellab = label({ name: 'levellab', type: 'heading', size: 27, x: -150, y: 138, width: 120 });
  const nextlab = label({ name: 'nextlab', type: 'heading', size: 27, x: 150, y: 138, width: 120 });
  // The bar also carries frontprogress, the paler bar behind it, so the component reaches both
  // through this one field. The height of 30 replaces growthBar's own 26.
  const bar = growthBar({ width: 470, height: 30, y: 90 });
  // Starts at x -20 and ends at 90 at the most, 6 units before the gain at 96.
  const wenmolab = label({ name: 'wenmolab', type: 'number', size: 23, ...start, x: -20, y: 22, width: 110 });
  const addlab = label({ name: 'addlab', type: 'number', size: 23, color: '#2F7A34', ...start, x: 96, y: 22 });
  // Lies in the middle of the well, between the step buttons, whose outer edges at -142 and 142
  // stay within the well's 165.
  const numlab = label({ name: 'numlab', type: 'number', size: 28, x: 0, y: -56 });
  // Shares x -206 with the second item and stands below it, so the number reads as that item's.
  const costlab = label({ name: 'costlab', type: 'number', size: 21, x: -206, y: -98, width: 130 });
  return paperPanel(
    'schoolsenditempanel',
    { size: [640, 490], title: 'give', valance: 'water' },
    image(cardPicture('normal', 540, 192), { y: 92 }),
    levellab,
    image(signMedal('right', 40, 'gold'), { y: 138 }),
    nextlab,
    bar,
    thing(ITEMID_WENMO_VALUE, -70, 22),
    wenmolab,
    addlab,
    image(wellPicture(330, 66), { x: 0, y: -56 }),
    thing(ITEMID_PRESTIGE, -206, -54),
    costlab,
    stepButton('minusbtn', 'minus', 52, { x: -116, y: -56 }),
    numlab,
    stepButton('plusbtn', 'plus', 52, { x: 116, y: -56 }),
    button('maxbtn', { kind: 'jade', tip: 'max', width: 88, height: 52, size: 21, x: 220, y: -56 }),
    button('sendbtn', { tip: 'give', width: 210, height: 60, size: 26, y: -164 }),
  ).with(schoolsenditempanel, { levellab, nextlab, bar, wenmolab, addlab, numlab, costlab });
};
