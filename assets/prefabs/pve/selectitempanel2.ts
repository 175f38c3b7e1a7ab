/*
 * Builds the dialog in which one of several items is picked from a sideways list and confirmed
 * with a button that can show a price. The component gets the list, the button and the two parts
 * of the price.
 */
import { emblem } from '../../../src/art/emblem';
import { selectitempanel2 } from '../../../src/campaign/games/selectitempanel2';
import { tray } from '../../../src/common/tray';
import { getItemPicUrl } from '../../../src/data/datamanager';
import { add, button, dialogPanel, image, label, listView } from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';
import buildItem from '../item/item_new';

export default () => {
  const list = listView({ width: 420, height: 112, horizontal: true, spaceX: 4, cell: buildItem });
  const coinnum = label({ name: 'coinnum', type: 'number', size: 20, x: 30, y: 0, color: '#4A1E0C' });
  // The number is a child of the coin, so hiding the coin hides the price as a whole. Its x counts
  // from the coin: -76 and 30 put it at -46 on the button.
  const pic = add(
    image(emblem(getItemPicUrl(ITEMID_SHELL_MONEY)), { name: 'pic', x: -76, y: 2, width: 34, height: 34 }),
    coinnum,
  ).node;
  const confirmbtn = button('confirmbtn', { kind: 'gold', tip: 'confirm', y: -104, width: 220, height: 58, size: 25 });
  confirmbtn.node.addChild(pic);
  return dialogPanel(
    'selectitempanel2',
    { size: [520, 336], title: 'tipstitle' },
    label({ name: 'subtitle', size: 20, tip: 'openchestgetaward', y: 90, width: 440 }),
    tray({ width: 452, y: 8 }, list),
    confirmbtn,
  ).with(selectitempanel2, { list, confirmbtn, pic, coinnum });
};
