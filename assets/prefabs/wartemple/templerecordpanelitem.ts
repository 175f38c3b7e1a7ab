/*
 * Lays out one row of the battle record, with the name, time and power at the left, a line of text
 * above the heads in the middle and the play button at the right. The labels and heads are handed
 * empty to the templerecordpanelitem component.
 */
import { emblem } from '../../../src/art/emblem';
import { nameBoard, rowPicture, signMedal } from '../../../src/art/kit';
import { templerecordpanelitem } from '../../../src/contests/temple/templerecordpanelitem';
import { pethead } from '../../../src/generals/pethead';
import { group, image, label, pictureButton, put } from '../../../src/kit';
import buildHead from '../pet/pethead';

const ROW = { width: 860, height: 124 };
const TEAM = 5;

export default () => {
  // With the anchor at 0, text grows rightwards from x. lblPowerNum spreads this first and then
  // sets its own x of -378 to clear the sword; a spread placed last would undo that.
  const left = { anchor: [0, 0.5], align: 'left', x: -410 } as const;
  const lblNickname = label({ ...left, name: 'lblNickname', type: 'heading', size: 23, y: 36, width: 194 });
  const lblHappenTimeDesc = label({ ...left, name: 'lblHappenTimeDesc', type: 'note', size: 20, y: 4, width: 160 });
  const lblPowerNum = label({
    ...left,
    name: 'lblPowerNum',
    type: 'number',
    size: 21,
    color: '#7A5A38',
    x: -378,
    y: -28,
    width: 150,
  });
  const lblEvolutionTimes = label({ name: 'lblEvolutionTimes', size: 21, x: -16, y: 39, width: 366 });
  // Heads stand 78 apart, from -174 to 138. They start inactive, so a slot that is not filled
  // shows nothing.
  const heads = Array.from({ length: TEAM }, (_, i) =>
    put(buildHead().getComponent(pethead)!, { x: -174 + i * 78, y: -18, scale: 0.62, active: false }),
  );
  return group(
    { name: 'templerecordpanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    image(nameBoard(392, 38), { x: -16, y: 38, width: 392, height: 38 }),
    lblNickname,
    lblHappenTimeDesc,
    image(emblem('sword_0'), { x: -396, y: -28, width: 28, height: 28 }),
    lblPowerNum,
    lblEvolutionTimes,
    ...heads,
    pictureButton('btnPlay', signMedal('right', 64), { x: 362 }),
  ).with(templerecordpanelitem, { lblNickname, lblHappenTimeDesc, lblEvolutionTimes, lblPowerNum, heads });
};
