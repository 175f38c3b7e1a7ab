/*
 * Builds one seat of honour and gives its changing parts to the seat component. The valley's
 * first-down panel sets three of these in a row, and the level panel sets three smaller ones, both
 * spacing them by SEAT.
 */
import { unknownHead } from '../../../src/art/cells';
import { cardPicture, nameBoard, signMedal } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { ghostvalleyfirstdownitem } from '../../../src/contests/ghostvalley/ghostvalleyfirstdownitem';
import { group, image, label, pictureButton } from '../../../src/kit';

export const SEAT = { width: 190, height: 230 };

/** A seat of honour: face, name, and the fight to be watched. */
export default () => {
  const head = playerHead({ name: 'head', size: 104, y: 38 });
  // The unknown face has the same centre as the head, so the two are alternatives for one spot.
  const nodeWen = image(unknownHead(), { name: 'nodeWen', width: 96, height: 96, y: 38 }).node;
  const lblNickName = label({ name: 'lblNickName', type: 'board', size: 23, width: 150, y: -44 });
  const btnShowPkReport = pictureButton('btnPlay', signMedal('right', 50, 'red'), { y: -86 }).node;
  // The name board precedes the label, which is centred on it at y -44.
  return group(
    { name: 'ghostvalleyfirstdownitem', ...SEAT },
    image(cardPicture('normal', SEAT.width, SEAT.height)),
    head,
    nodeWen,
    image(nameBoard(168, 38), { width: 168, height: 38, y: -44 }),
    lblNickName,
    btnShowPkReport,
  ).with(ghostvalleyfirstdownitem, { head, nodeWen, lblNickName, btnShowPkReport });
};
