/*
 * Builds the square cell used for a general or an item in the upgrade panels. The layers run from
 * the background and picture, through frame, corner signs and numbers, to the add button, lock,
 * choice frame and check mark. Most of the signs start hidden, and the upgradeitem component gets
 * a reference to nearly every layer.
 */
import { cellShade, chosenFrame, footPlate, gradeCrest } from '../../../src/art/cells';
import { charDisc, lockPicture, signMedal } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { upgradeitem } from '../../../src/generals/growth/upgradeitem';
import { add, group, image, label, pictureButton } from '../../../src/kit';

const NUMBER = { type: 'number', color: '#FFF6DC', outline: true } as const;

/** A cell of 104 units: the frame takes 100, the rest is air between neighbours. */
export default () => {
  // The background, picture, frame and two of the corner signs are made without a picture; only
  // their size and place are settled here.
  const bg = image(null, { name: 'bg', width: 100, height: 100 });
  const icon = image(null, { name: 'icon', width: 90, height: 90 });
  const questionicon = label({ type: 'title', text: '？', size: 54, color: '#F4E4B8', active: false }).node;
  const sprTopFrame = image(null, { name: 'sprTopFrame', width: 116, height: 116, active: false });
  // Shares the upper right corner (36, 36) with careericon, and both start hidden. Showing the two
  // together would lay one over the other.
  const cornerTag = image(charDisc('信', '#C88A2A', '#6A3410', 28), { x: 36, y: 36, width: 28, height: 28, active: false }).node;
  const attributeicon = image(null, { name: 'attributeicon', x: -36, y: 36, width: 32, height: 32, active: false });
  const careericon = image(null, { name: 'careericon', x: 36, y: 36, width: 30, height: 30, active: false });
  const plate = image(footPlate(92, 24), { y: -37, active: false });
  const upgradelvlab = label({ ...NUMBER, name: 'upgradelvlab', size: 22, width: 60, height: 26, x: 16, y: -36, align: 'right' });
  // Lies wholly below the cell: its upper edge is at -53 and the cell ends at -52. A list that
  // shows this line has to leave room between its rows.
  const undernumlab = group({ name: 'undernumlab', y: -67, width: 130, height: 28, active: false }).addComponent(RichText);
  Object.assign(undernumlab, { size: 24, align: 'center', maxWidth: 0 });
  const neednumlab = label({ ...NUMBER, name: 'neednumlab', size: 24, y: -66, text: 'x999', active: false });
  const addicon = image(signMedal('plus', 50), { width: 50, height: 50 }).node;
  // The button takes taps on 96 by 96 units, almost the full cell, though the plus is only 50
  // wide.
  const addpetbtn = pictureButton('addpetbtn', signMedal('plus', 50), { width: 96, height: 96, active: false });
  // The button's own picture is switched off and a separate plus is put in its place, so addicon
  // can be shown or hidden without touching the button.
  addpetbtn.sprite!.node.active = false;
  add(addpetbtn, addicon);
  // The padlock is a child of the shade, so switching locknode shows or hides both at once.
  const locknode = add(
    image(cellShade(0.5), { name: 'locknode', active: false }),
    image(lockPicture(), { width: 44, height: 44 }),
  ).node;
  const checkitem = image(signMedal('check', 40), {
    name: 'checkitem',
    x: 30,
    y: -28,
    width: 40,
    height: 40,
    active: false,
  }).node;
  const clickeff = image(chosenFrame(), { name: 'clickeff', active: false }).node;
  // The order of the children is the order of the layers. At the end, gradeFrames turns seven
  // positions into four crests: positions 0 and 1 use crest 1, 4 and 5 use crest 3, and 6 uses
  // crest 4.
  return group(
    { name: 'upgradeitem', width: 104, height: 104 },
    bg,
    icon,
    questionicon,
    plate,
    sprTopFrame,
    attributeicon,
    careericon,
    cornerTag,
    upgradelvlab,
    undernumlab,
    neednumlab,
    addpetbtn,
    locknode,
    clickeff,
    checkitem,
  ).with(upgradeitem, {
    bg,
    icon,
    cornerTag,
    careericon,
    attributeicon,
    questionicon,
    undernumlab,
    neednumlab,
    upgradelvlab,
    addpetbtn: addpetbtn.node,
    addicon,
    checkitem,
    clickeff,
    locknode,
    sprTopFrame,
    gradeFrames: [1, 1, 2, 2, 3, 3, 4].map(gradeCrest),
  });
};
