/*
 * Builds the panel for picking something to share in chat: three tabs, a list for each, and
 * buttons to share or cancel. All lists lie on the same spot of one well, so only one should show
 * at a time. The component gets tabs and lists as arrays.
 */
import { wellPicture } from '../../../src/art/kit';
import { add, button, image, label, listView, paperPanel, tabs } from '../../../src/kit';
import type { Prefab } from '../../../src/shell/widgets/cells';
import { generalbeautyequipmentsharepanel } from '../../../src/social/chat/generalbeautyequipmentsharepanel';
import buildItem from '../item/item_new';
import buildHead from '../pet/pethead';

const [WIDTH, HEIGHT] = [680, 348];
/**
 * The well is 696 by 348, which leaves the list a rim of 8 at the sides and 6 above and below.
 */
const PLACE = { y: 4, width: WIDTH, height: HEIGHT - 12 };

const shelf = (name: string, cell: Prefab, gridnum: number, spaceX: number) =>
  listView({ ...PLACE, name, cell, gridnum, spaceX, spaceY: 12, paddingX: 12, paddingY: 8 });

export default () => {
  // The x comes to 12 - 340 + 179 = -149, which keeps the tabs towards the left end of the lists.
  const bar = tabs(
    [
      { name: 'toggleGeneral', tip: 'assassin_' },
      { name: 'toggleBeauty', tip: 'beauty_' },
      { name: 'toggleEquipment', tip: 'equipment_' },
    ],
    { x: 12 - WIDTH / 2 + 179, y: 200, tabWidth: 114 },
  );
  // Same order as the tabs above, so that one index means the same kind in both arrays. A new kind
  // has to be added to both at the same position.
  const lists = [
    shelf('scrollViewGeneral', buildHead, 6, 16),
    shelf('scrollViewBeauty', buildItem, 6, 16),
    shelf('scrollViewEquipment', buildItem, 6, 16),
  ];
  const empty = label({ name: 'empty', type: 'note', size: 18, text: '这一格还空着', y: 4 });
  const well = image(wellPicture(WIDTH + 16, HEIGHT), { y: 4, width: WIDTH + 16, height: HEIGHT });
  return add(
    paperPanel('generalbeautyequipmentsharepanel', { size: [770, 540], title: '分享' }),
    well,
    bar.node,
    ...lists,
    empty,
    button('btnCancel', { kind: 'wood', tip: 'cancel_', x: 110, y: -212, width: 160, height: 54 }),
    button('btnShare', { tip: 'share_', x: -110, y: -212, width: 160, height: 54 }),
  ).with(generalbeautyequipmentsharepanel, { toggles: bar.toggles, lists, empty: empty.node });
};
