import { listView, paperPanel, tabs } from '../../../src/kit';
import { leaguewarattackpanel } from '../../../src/league/war/leaguewarattackpanel';
import buildRow from './leaguewarattackitem';

export default () => {
  const pair = (first: string, second: string, x: number) => {
    const names = [
      { name: 'toggle1', tip: first },
      { name: 'toggle2', tip: second },
    ];
    const { node, toggles } = tabs(names, { x, y: 240, tabWidth: 130 });
    // A finger needs more than the eye.
    for (const toggle of toggles) toggle.node.height = 70;
    return { node, toggles: [toggles[0], toggles[1]] as const };
  };
  const teams = pair('myteam', 'otherteam', -390);
  const views = pair('attacktitle', 'defencetitle', 390);
  const rows = listView({ name: 'rows', width: 1064, height: 460, y: -28, spaceY: 4, cell: buildRow, empty: '还没有人出手' });
  return paperPanel(
    'leaguewarattackpanel',
    { size: [1140, 590], title: '战斗日志', valance: 'lantern' },
    teams.node,
    views.node,
    rows,
  ).with(leaguewarattackpanel, { teams: teams.toggles, views: views.toggles, rows });
};
