/*
 * Builds a panel with two tabs and a list behind each. The panel component receives the pages, the
 * toggles and the lists, and so has what it needs to show one page and fill it.
 */
import { emptyNote, group, listView, paperPanel, tabs } from '../../../src/kit';
import { travelplayinfopanel } from '../../../src/outings/kites/travelplayinfopanel';
import buildFoe from './travelplayinfopanelitemenemyinfo';
import buildJourney, { ROW } from './travelplayinfopanelitemmytravel';

export default () => {
  const choice = tabs(
    [
      { name: 'toggle_MyTravel', tip: 'mytravel' },
      { name: 'toggle_EnemyInfo', tip: 'foeinfo' },
    ],
    { y: 188, tabWidth: 170, scale: 1.1 },
  );
  // One shape serves both lists. This fits because the foe rows borrow the same ROW.
  const list = { width: ROW.width, height: 390, spaceY: 4 };
  const journeys = listView({ name: 'journeys', ...list, cell: buildJourney });
  const foes = listView({ name: 'foes', ...list, cell: buildFoe });
  // Both pages lie at y -46, one on the other. Their order follows that of the tabs, so the same
  // index means the same choice in pages and toggles.
  const pages = [group({ name: 'myTravel', y: -46 }, journeys), group({ name: 'enemyInfo', y: -46 }, foes)];
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  return paperPanel(
    'travelplayinfopanel',
    { size: [890, 570], title: 'travelplayinfo', valance: 'water' },
    choice.node,
    ...pages,
    lblNoInfo,
  ).with(travelplayinfopanel, { pages, toggles: choice.toggles, journeys, foes, lblNoInfo });
};
