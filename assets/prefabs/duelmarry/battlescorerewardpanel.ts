/*
 * Builds a panel with a score line above a vertical list of reward rows. The list is 656 wide, a
 * little more than a row's 650, and the component gets both parts.
 */
import { battlescorerewardpanel } from '../../../src/contests/tournament/battlescorerewardpanel';
import { label, listView, paperPanel } from '../../../src/kit';
import buildItem from './battlescorerewarditem';

export default () => {
  const scorelab = label({ name: 'scorelab', type: 'heading', size: 24, y: 184 });
  const list = listView({ name: 'list', width: 656, height: 370, y: -26, spaceY: 2, cell: buildItem });
  return paperPanel('battlescorerewardpanel', { size: [740, 500], title: 'scoreaward', valance: 'lacquer' }, scorelab, list).with(
    battlescorerewardpanel,
    { scorelab, list },
  );
};
