/*
 * Builds the window that tells how to get an item: the item with its name, held number and
 * description on a tray, and below it the list of ways. Rows come from buildRow, and
 * commonitemnotenoughpanel receives the cell, the labels and the list.
 */
import { itemCell } from '../../../src/common/cells';
import { commonitemnotenoughpanel } from '../../../src/common/commonitemnotenoughpanel';
import { tray } from '../../../src/common/tray';
import { column, label, listView, paperPanel, row } from '../../../src/kit';
import buildRow from './commonitemnotenoughitem';

export default () => {
  const itemnode = itemCell({ name: 'itemnode', size: 102, tells: false });
  const text = { width: 340, align: 'left' } as const;
  const itemnamelab = label({ ...text, name: 'itemnamelab', type: 'heading', size: 23, outline: true });
  const havenumlab = label({ ...text, name: 'havenumlab', size: 16, color: '#E8CFA0' });
  const itemdesclab = label({ ...text, name: 'itemdesclab', size: 16, lines: 2, color: '#CBC7B6', valign: 'top' });
  const scrollview = listView({ name: 'scrollview', width: 462, height: 212, y: -72, cell: buildRow });
  // Centred on the same height as the list, -72, so it takes the list's place when there are no
  // ways to show.
  const noacquirewaytip = label({ name: 'noacquirewaytip', tip: 'noacquireway', type: 'note', size: 18, y: -72 });
  const panel = paperPanel(
    'commonitemnotenoughpanel',
    { size: [560, 440], title: 'acquireway' },
    tray(
      { width: 500, height: 126, fits: false, y: 112 },
      row({ gap: 18 }, itemnode, column({ width: 340, gap: 4 }, itemnamelab, havenumlab, itemdesclab)),
    ),
    scrollview,
    noacquirewaytip,
  );
  // Renamed after the panel is made, since paperPanel names its close button btnclose.
  panel.getChild('btnclose')!.name = 'closebtn';
  return panel.with(commonitemnotenoughpanel, {
    itemnode,
    itemnamelab,
    havenumlab,
    itemdesclab,
    scrollview,
    noacquirewaytip,
  });
};
