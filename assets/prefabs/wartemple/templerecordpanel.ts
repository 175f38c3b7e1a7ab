import { templerecordpanel } from '../../../src/contests/temple/templerecordpanel';
import { label, paperPanel, scrollList } from '../../../src/kit';
import buildRow from './templerecordpanelitem';

export default () => {
  const records = scrollList({ name: 'scrollView_Fight', width: 880, height: 450, gap: 8, y: -8, cell: buildRow });
  const lblNoRecord = label({ name: 'lblNoRecord', type: 'note', size: 23, tip: 'norecord', active: false }).node;
  return paperPanel('templerecordpanel', { size: [960, 540], title: 'battlerecord' }, records, lblNoRecord).with(
    templerecordpanel,
    {
      records,
      lblNoRecord,
    },
  );
};
