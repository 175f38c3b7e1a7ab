/*
 * Builds one row of a list of chests: a chest picture, an item cell, a name, a price with its
 * currency icon and a gold button. The boxdescitem component gets the parts it has to fill.
 */
import { currencyBar, rowPicture } from '../../../src/art/kit';
import { chestPicture } from '../../../src/art/prison/altar';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label } from '../../../src/kit';
import { boxdescitem } from '../../../src/outings/prison/boxdescitem';

/**
 * Exported because boxdescpanel takes its list's width from here, so a wider row widens that list
 * too.
 */
export const ROW = { width: 870, height: 92 } as const;

export default () => {
  // Kind 1 is only the first picture; the component also gets kinds 1 to 3 at indices 0 to 2.
  const chest = image(chestPicture(1), { name: 'chest', x: -372, width: 76, height: 76 });
  const award = itemCell({ size: 80, x: -270 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 23, x: -216, width: 190, anchor: [0, 0.5], align: 'left' });
  const currency = image(null, { name: 'currency', x: 26, width: 44, height: 44 });
  const lblPrice = label({ name: 'lblPrice', type: 'number', size: 23, color: '#FFF0CC', x: 100 });
  return group(
    { name: 'boxdescitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    chest,
    award,
    lblName,
    image(currencyBar(180, 44), { x: 88, width: 180, height: 44 }),
    currency,
    lblPrice,
    button('btnopen', { kind: 'gold', tip: 'openlab_', size: 26, x: 322, width: 180, height: 66 }),
  ).with(boxdescitem, { chest, chests: [1, 2, 3].map(chestPicture), award, lblName, currency, lblPrice });
};
