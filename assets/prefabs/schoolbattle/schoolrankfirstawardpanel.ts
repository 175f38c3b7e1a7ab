/*
 * Builds a small award panel: a text about the rank, a row of four item cells and a button below.
 */
import { itemCell } from '../../../src/common/cells';
import { button, label, paperPanel, row } from '../../../src/kit';
import { schoolrankfirstawardpanel } from '../../../src/outings/schoolbattle/schoolrankfirstawardpanel';

export default () => {
  const ranktiplab = label({ name: 'ranktiplab', type: 'heading', size: 28, color: '#B8391C', y: 84, width: 440 });
  // The function makes a new cell for each place, as one node cannot stand at four places in the
  // row.
  const cells = Array.from({ length: 4 }, () => itemCell({ size: 94 }));
  return paperPanel(
    'schoolrankfirstawardpanel',
    { size: [560, 330], title: 'firstreachaward', valance: 'lacquer' },
    ranktiplab,
    row({ y: -4, gap: 30 }, ...cells),
    button('okbtn', { text: '收下', width: 200, height: 62, size: 26, y: -112 }),
  ).with(schoolrankfirstawardpanel, { ranktiplab, cells });
};
