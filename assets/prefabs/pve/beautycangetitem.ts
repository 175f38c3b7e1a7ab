/*
 * Builds a small square of a frame, an icon and a caption, reused by the map and the chapter cards
 * at other scales.
 */
import { beautycangetitem } from '../../../src/campaign/map/beautycangetitem';
import { group, image, label } from '../../../src/kit';

const SIDE = 96;

export default () => {
  // The icon is 12 smaller, which leaves a rim of 6 on each side.
  const frame = image(null, { name: 'frame', width: SIDE, height: SIDE });
  const icon = image(null, { name: 'icon', width: SIDE - 12, height: SIDE - 12 });
  const lab = label({ name: 'lab', type: 'scenery', size: 20, y: -62 });
  return group({ name: 'beautycangetitem', width: SIDE, height: SIDE }, frame, icon, lab).with(beautycangetitem, {
    lab,
    frame,
    icon,
  });
};
