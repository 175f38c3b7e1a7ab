/*
 * Builds one day of the seven-day login panel as a lamp with the day's number and a gift cell on
 * it. The whole lamp is touchable, and sevendayloginitem receives its parts.
 */
import { dayLamp, LAMP } from '../../../src/art/feast';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, touchable } from '../../../src/kit';
import { sevendayloginitem } from '../../../src/offers/welfare/sevendayloginitem';

const ITEM = 74;

export default () => {
  // Index 0 is dayLamp(false) and index 1 is dayLamp(true); the lamp starts with the latter. Keep
  // the order, since the component gets the pair as it is.
  const sprfDayBg = [dayLamp(false), dayLamp(true)] as const;
  const sprDayBg = image(sprfDayBg[1], { name: 'sprDayBg', ...LAMP });
  const lblDay = label({ name: 'lblDay', type: 'title', size: 30, color: '#8A1E14', x: -46, y: 2, width: 36, height: 40 });
  const cell = itemCell({ name: 'nodeItem', size: ITEM, x: 17, y: 1, tells: false });
  const node = group({ name: 'sevendayloginitem', ...LAMP }, sprDayBg, lblDay, cell);
  touchable(node);
  return node.with(sevendayloginitem, { sprDayBg, sprfDayBg, lblDay, cell });
};
