/*
 * Builds the window of past battles from a scrolling list, whose cells come from the row builder,
 * and a note for when there are none; both go to the templerecordpanel component still unfilled.
 */
import { templerecordpanel } from '../../../src/contests/temple/templerecordpanel';
import { emptyNote, paperPanel, scrollList } from '../../../src/kit';
import buildRow from './templerecordpanelitem';

export default () => {
  const records = scrollList({ name: 'scrollView_Fight', width: 880, height: 450, gap: 8, y: -8, cell: buildRow });
  const lblNoRecord = emptyNote({ name: 'lblNoRecord', size: 23, tip: 'norecord' }).node;
  return paperPanel(
    'templerecordpanel',
    { size: [960, 540], title: 'battlerecord', valance: 'lacquer' },
    records,
    lblNoRecord,
  ).with(templerecordpanel, {
    records,
    lblNoRecord,
  });
};
