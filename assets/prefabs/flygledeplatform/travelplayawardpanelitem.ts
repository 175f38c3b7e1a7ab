/*
 * Builds one row of the companions list, with a number, a nickname and a score, and hands the
 * three labels to the row component.
 */
import { rowPicture } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { travelplayawardpanelitem } from '../../../src/outings/kites/travelplayawardpanelitem';

/**
 * The award panel takes its list width from here. The x values below are matched by the headings
 * in that panel.
 */
export const ROW = { width: 520, height: 50 };

export default () => {
  const lblNumber = label({ name: 'lblNumber', type: 'number', size: 20, x: -214, width: 60 });
  const lblNickname = label({ name: 'lblNickname', type: 'heading', size: 20, x: -40, width: 220 });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 20, color: '#B8391C', x: 176, width: 120 });
  return group(
    { name: 'travelplayawardpanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[lblNumber, lblNickname, lblScore],
  ).with(travelplayawardpanelitem, { lblNumber, lblNickname, lblScore });
};
