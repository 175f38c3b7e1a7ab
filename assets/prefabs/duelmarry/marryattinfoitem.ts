/*
 * Builds a small cell with an attribute's icon and its number, both empty until marryattinfoitem
 * fills them.
 */
import { marryattinfoitem } from '../../../src/contests/tournament/marryattinfoitem';
import { group, image, label, type Place } from '../../../src/kit';

const SIDE = 34;

export default (place: Place = {}) => {
  const icon = image(null, { name: 'icon', x: -30, width: SIDE, height: SIDE });
  const attlab = label({ name: 'attlab', type: 'number', size: 20, x: -10, anchor: [0, 0.5], width: 58, align: 'left' });
  // `place` is spread last, so a caller may set the scale and also replace the size.
  return group({ name: 'marryattinfoitem', width: 98, height: 66, ...place }, icon, attlab).with(marryattinfoitem, {
    icon,
    attlab,
  });
};
