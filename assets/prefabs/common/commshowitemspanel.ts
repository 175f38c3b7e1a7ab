/*
 * Presents a horizontal list of items under a subtitle, with a confirm button below. The panel is
 * built without a close button, and its heading is handed to the component along with the list.
 */
import { commshowitemspanel } from '../../../src/common/commshowitemspanel';
import { tray } from '../../../src/common/tray';
import { Label } from '../../../src/engine';
import { button, group, label, listView, paperPanel } from '../../../src/kit';
import buildItem from '../item/item_new';

const ROW = { width: 400, height: 72 };

export default () => {
  const subtitlelab = label({ name: 'subtitlelab', width: 400, lines: 3, size: 20, y: 62 });
  const listnode = listView({ ...ROW, name: 'listnode', horizontal: true, spaceX: 10, cell: buildItem });
  const listroot = group({ ...ROW, name: 'listroot' }, listnode);
  const panel = paperPanel(
    'commshowitemspanel',
    { size: [500, 320], title: 'tipstitle', close: false },
    subtitlelab,
    tray({ width: 430, height: 88, fits: false, y: -26 }, group(ROW, listroot)),
    button('confirmbtn', { tip: 'anotherconfirm', width: 160, height: 52, y: -108 }),
  );
  // paperPanel makes the heading itself, so its label has to be dug out of titlebg afterwards.
  // This depends on the panel having a title.
  const titlelab = panel.getChild('titlebg')!.getComponentInChildren(Label)!;
  return panel.with(commshowitemspanel, { titlelab, subtitlelab, listnode, listroot });
};
