/*
 * Builds a panel with a headed list and a note for when it is empty, and passes both to the panel
 * component. The rows come from the item builder.
 */
import { emptyNote, listView, paperPanel } from '../../../src/kit';
import { touristinfopanel } from '../../../src/outings/kites/touristinfopanel';
import { columns } from './parts';
import buildRow, { ROW } from './touristinfopanelitem';

export default () => {
  const tourists = listView({ name: 'tourists', width: ROW.width, height: 420, y: -32, spaceY: 4, cell: buildRow });
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  // The headings use the x values of the row's labels, -312, -140 and 190. Move a column in both
  // places or they drift apart.
  return paperPanel(
    'touristinfopanel',
    { size: [830, 560], title: 'touristinfo', valance: 'water' },
    columns(200, [
      ['ordernumber', -312],
      ['nickname', -140],
      ['detailtip', 190],
    ]),
    tourists,
    lblNoInfo,
  ).with(touristinfopanel, { tourists, lblNoInfo });
};
