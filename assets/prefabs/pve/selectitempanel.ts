/*
 * Builds the dialog in which a general is chosen as a stake: a sideways list of heads on a tray
 * and a button to confirm. The component gets just these two, as the other texts are fixed tips.
 */
import { emblem } from '../../../src/art/emblem';
import { selectitempanel } from '../../../src/campaign/games/selectitempanel';
import { tray } from '../../../src/common/tray';
import { getItemPicUrl } from '../../../src/data/datamanager';
import { button, dialogPanel, image, label, listView } from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';
import buildHead from '../pet/pethead';

export default () => {
  const list = listView({ width: 640, height: 112, horizontal: true, spaceX: 4, cell: buildHead });
  const confirmbtn = button('confirmbtn', { kind: 'gold', y: -112, width: 210, height: 58, size: 25 });
  // The button is built without words of its own. The coin is set left of the middle, from -76 to
  // -40, so that text centred on the button must leave that side free.
  confirmbtn.node.addChild(
    image(emblem(getItemPicUrl(ITEMID_SHELL_MONEY)), { name: 'pic', x: -58, y: 2, width: 36, height: 36 }).node,
  );
  return dialogPanel(
    'selectitempanel',
    { size: [740, 352], title: 'oppset' },
    label({ name: 'subtitle', size: 20, tip: 'selectbetpet', y: 112, width: 600 }),
    tray({ width: 672, y: 22 }, list),
    label({ name: 'dosetlab', type: 'note', size: 17, tip: 'dobet', y: -64 }),
    confirmbtn,
  ).with(selectitempanel, { list, confirmbtn });
};
