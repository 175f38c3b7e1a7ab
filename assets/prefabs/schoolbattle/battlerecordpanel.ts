/*
 * Builds the record panel from a list of record rows and a note for when there are none, and hands
 * both to the component.
 */
import { emptyNote, paperPanel, scrollList } from '../../../src/kit';
import { battlerecordpanel } from '../../../src/outings/schoolbattle/battlerecordpanel';
import buildRow, { ROW } from './battlerecorditem';

export default () => {
  const list = scrollList({ name: 'list', width: ROW.width, height: 404, y: -16, gap: 4, cell: buildRow });
  // Takes only the node, so the component gets something to show or hide and not a label to write
  // in.
  const lblNoRecord = emptyNote({ name: 'lblNoRecord', size: 24, tip: 'norecord' }).node;
  return paperPanel(
    'battlerecordpanel',
    { size: [780, 500], title: 'battlerecordtitle', valance: 'lacquer' },
    list,
    lblNoRecord,
  ).with(battlerecordpanel, { list, lblNoRecord });
};
