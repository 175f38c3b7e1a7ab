/*
 * Lays out the panel with a purse at the top right and a two-column list beneath it. The rows come
 * from the item builder, and the panel component receives the list, the jade count and the note
 * for an empty list.
 */
import { currencyBar } from '../../../src/art/kit';
import { emptyNote, group, image, label, listView, paperPanel } from '../../../src/kit';
import { platformtravelmannerpanel } from '../../../src/outings/kites/platformtravelmannerpanel';
import { jade } from './jade';
import buildRow, { ROW } from './platformtravelmannerpanelitem';

export default () => {
  // Two rows of 436 and a gap of 8 make the width 880, so a change to ROW carries through to the
  // list.
  const generals = listView({
    name: 'generals',
    width: ROW.width * 2 + 8,
    height: 420,
    y: -44,
    gridnum: 2,
    spaceY: 6,
    cell: buildRow,
  });
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  const lblJade = label({ name: 'lblJade', type: 'number', size: 20, color: '#FFF0CC', x: 12, width: 110 });
  return paperPanel(
    'platformtravelmannerpanel',
    { size: [960, 570], title: 'dispatchtitle', valance: 'water' },
    group({ name: 'purse', x: 330, y: 200 }, image(currencyBar(170, 38)), jade({ x: -62 }), lblJade),
    generals,
    lblNoInfo,
  ).with(platformtravelmannerpanel, { generals, lblJade, lblNoInfo });
};
