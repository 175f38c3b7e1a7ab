/*
 * Builds the panel of awards for bride prices: a line of text with three attributes on top, the
 * list of awards below it and a note at the foot. The attribute cells go into the row as nodes and
 * to the component as their marryattinfoitem parts.
 */
import { dowrygiftrewardpanel } from '../../../src/contests/tournament/dowrygiftrewardpanel';
import type { marryattinfoitem } from '../../../src/contests/tournament/marryattinfoitem';
import { label, listView, paperPanel, row } from '../../../src/kit';
import buildItem from './dowrygiftrewarditem';
import buildAttribute from './marryattinfoitem';

export default () => {
  const lab = label({ name: 'lab', size: 21, x: -340, y: 178, anchor: [0, 0.5], width: 220, align: 'left' });
  const cells = [0, 1, 2].map(() => buildAttribute());
  // Centred at 60 with a width of 360, it begins at -120, exactly where the label before it ends
  // (-340 + 220).
  const attnode = row({ name: 'attnode', x: 60, y: 178, width: 360, justify: 'start' }, ...cells);
  // A row of 96 and a gap of 4 make 100, so a height of 330 shows a little over three rows.
  const giftrewardlist = listView({ name: 'giftrewardlist', width: 700, height: 330, y: -22, spaceY: 4, cell: buildItem });
  return paperPanel(
    'dowrygiftrewardpanel',
    { size: [780, 520], title: 'betrothalaward', valance: 'lacquer' },
    lab,
    attnode,
    giftrewardlist,
    label({ type: 'note', size: 19, tip: 'marrygiftdescription', y: -218 }),
  ).with(dowrygiftrewardpanel, {
    lab,
    attributes: cells.map((cell) => cell.getComponent<marryattinfoitem>('marryattinfoitem')!),
    giftrewardlist,
  });
};
