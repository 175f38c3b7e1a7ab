/*
 * Builds the frame around the trials: a list of tabs, an empty node for the page and a hidden note
 * above the tabs. Pages are not built here; the component gets their builder and the node at the
 * right to put them in.
 */
import { pvechallengepanel } from '../../../src/campaign/instances/pvechallengepanel';
import { group, label, listView, paperPanel } from '../../../src/kit';
import buildTab from '../mainactivity/mainactivitytypeitem';
import buildPage from './pvechallengemodule';

/** The daily trials: their tabs at the left, the chosen one's page at the right. */
export default () => {
  const list = listView({ name: 'tabs', width: 220, height: 430, x: -410, y: -24, spaceY: 8, bar: false, cell: buildTab });
  const nodeRight = group({ name: 'nodeRight', x: 112, y: -14 });
  const lblTips = label({
    name: 'lblTips',
    type: 'body',
    size: 16,
    weight: 600,
    color: '#B8200F',
    text: '活动期间必定获得\n双倍秘境奖励',
    lines: 2,
    y: 222,
    x: -410,
    width: 206,
    active: false,
  });
  // The const assertion keeps the size a pair and the valance a literal; without it they would
  // widen to number[] and string when taken out of the call.
  const look = { size: [1080, 560], title: '试炼', valance: 'bamboo' } as const;
  return paperPanel('pvechallengepanel', look, list, nodeRight, lblTips).with(pvechallengepanel, {
    lblTips: lblTips.node,
    list,
    nodeRight,
    pagePrefab: buildPage,
  });
};
