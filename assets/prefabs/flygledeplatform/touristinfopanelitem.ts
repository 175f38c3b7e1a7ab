/*
 * Builds one row of the tourist list in three columns, the last of which holds two lines. Its
 * labels go to the row component, and ROW gives the panel the width of its list.
 */
import { rowPicture } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';
import { touristinfopanelitem } from '../../../src/outings/kites/touristinfopanelitem';

export const ROW = { width: 740, height: 72 };

export default () => {
  const lblNumber = label({ name: 'lblNumber', type: 'number', size: 23, x: -312, width: 70 });
  const lblNickname = label({ name: 'lblNickname', type: 'heading', size: 22, x: -140, width: 220 });
  const lblGeneral = label({ name: 'lblGeneral', size: 19, x: 190, y: 15, width: 300 });
  // This text is a RichText on a bare group, so size and alignment are set on the component
  // afterwards. It shares x 190 with lblGeneral, 30 below it.
  const lblScore = group({ name: 'lblScore', x: 190, y: -15 }).addComponent(RichText);
  Object.assign(lblScore, { size: 19, align: 'center' });
  return group(
    { name: 'touristinfopanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[lblNumber, lblNickname, lblGeneral, lblScore],
  ).with(touristinfopanelitem, { lblNumber, lblNickname, lblGeneral, lblScore });
};
