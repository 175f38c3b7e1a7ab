/*
 * Builds the shortlist panel: a list with five cells to a row, whose cells come from buildItem, on
 * a paper panel run by shortlistpanel.
 */
import { shortlistpanel } from '../../../src/contests/tournament/shortlistpanel';
import { listView, paperPanel } from '../../../src/kit';
import buildItem from './shortlistitem';

export default () => {
  const list = listView({ name: 'list', width: 870, height: 470, y: -18, gridnum: 5, cell: buildItem, empty: '还没有人入围' });
  return paperPanel('shortlistpanel', { size: [960, 570], title: 'shortlist', valance: 'lacquer' }, list).with(shortlistpanel, {
    list,
  });
};
