/*
 * Builds a paper panel around one scrolling list, whose cells are groups with a title and a grid;
 * the component gets just the list.
 */
import { lotteryprobabilitypanel } from '../../../src/generals/draws/lotteryprobabilitypanel';
import { paperPanel, scrollList } from '../../../src/kit';
import buildGroup from './lotteryprobabilitycell';

export default () => {
  const list = scrollList({ name: 'nodeItems', width: 772, height: 484, gap: 10, cell: buildGroup });
  return paperPanel(
    'lotteryprobabilitypanel',
    { title: 'awardpreview', size: [850, 570], close: false, valance: 'fretwork' },
    list,
  ).with(lotteryprobabilitypanel, { list });
};
