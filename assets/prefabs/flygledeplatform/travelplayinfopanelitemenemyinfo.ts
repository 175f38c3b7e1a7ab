/*
 * Builds one row about a foe: a number, two lines of text and a revenge button, which is passed to
 * the row component along with the labels. It has no size of its own but uses the ROW of the
 * journey rows, so the two lists of the panel stay alike.
 */
import { rowPicture } from '../../../src/art/kit';
import { button, group, image, label, left } from '../../../src/kit';
import { travelplayinfopanelitemenemyinfo } from '../../../src/outings/kites/travelplayinfopanelitemenemyinfo';
import { ROW } from './travelplayinfopanelitemmytravel';

export default () => {
  const lblNumber = label({ name: 'lblNumber', type: 'number', size: 23, x: -366, width: 50 });
  // The left settings come before x, y and width, so the values written here win over them.
  const lblFoe = label({ name: 'lblFoe', type: 'heading', size: 21, ...left, x: -330, y: 15, width: 420 });
  const lblTime = label({ name: 'lblTime', type: 'note', size: 18, ...left, x: -330, y: -18, width: 420 });
  const btnRevenge = button('btnRevenge', { tip: 'revenge', width: 140, x: 304 });
  return group(
    { name: 'travelplayinfopanelitemenemyinfo', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[lblNumber, lblFoe, lblTime, btnRevenge],
  ).with(travelplayinfopanelitemenemyinfo, { lblNumber, lblFoe, lblTime, btnRevenge });
};
