/*
 * Builds the panel for selling an item: its cell, its name and the money it brings lie on a sunken
 * well, with a count picker and the sell button below. The itemsellpanel component gets the parts
 * that change with the item and the count.
 */
import { currencyBar, wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { itemsellpanel } from '../../../src/items/bag/itemsellpanel';
import { add, button, countPicker, image, label, paperPanel } from '../../../src/kit';
import { ITEMID_MONEY } from '../../../src/proto';

const WIDTH = 500;

export default () => {
  const cell = itemCell({ name: 'cell', size: 124, x: -150, y: 92 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 25, x: 56, y: 118, width: 250, align: 'left' });
  const lblGain = label({ name: 'lblGain', type: 'number', size: 22, color: '#FFF0CC', x: 16, width: 130 });
  // The board's left edge is at 31 - 200 / 2 = -69, the same as that of the name above it (56 -
  // 250 / 2). The money icon is fixed here, so the component receives just the figure.
  const gain = add(
    image(currencyBar(200, 38), { name: 'gain', x: 31, y: 66, width: 200, height: 38 }),
    image(getItemSpriteFrame(ITEMID_MONEY), { x: -88, width: 46, height: 46 }),
    lblGain,
  );
  const selectCountCtrl = countPicker({ name: 'selectCountCtrl', y: -40 });
  // The well is listed first so that the cell, name and gain lie over it.
  return paperPanel(
    'itemsellpanel',
    { size: [WIDTH, 410], title: 'itemsell' },
    image(wellPicture(WIDTH - 56, 150), { y: 92, width: WIDTH - 56, height: 150 }),
    cell,
    lblName,
    gain,
    selectCountCtrl,
    button('btnSell', { tip: 'sell', width: 190, height: 56, size: 24, y: -128 }),
  ).with(itemsellpanel, { cell, lblName, lblGain, selectCountCtrl });
};
