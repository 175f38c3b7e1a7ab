/*
 * Builds the betrothal market with two tabs, shop and warehouse, over one scrolling list. There is
 * a single list for both, so the dowrysalepanel component has to fill it again according to the
 * chosen toggle.
 */
import { dowrysalepanel } from '../../../src/contests/tournament/dowrysalepanel';
import { paperPanel, scrollList, tabs } from '../../../src/kit';
import buildItem from './dowrysalepanelitem';

export default () => {
  const pages = tabs(
    [
      { name: 'toggle_Mall', tip: 'shop' },
      { name: 'toggle_Warehouse', tip: 'warehouse' },
    ],
    { name: 'toggles_DowrySale', y: 188, tabWidth: 150 },
  );
  for (const { node } of pages.toggles) node.height = 70;
  const scrollView_Items = scrollList({
    name: 'scrollView_Items',
    width: 744,
    height: 360,
    y: -40,
    gap: 4,
    cell: buildItem,
    bar: false,
  });
  // Taken by position, so this order must follow the tabs listed above: shop first, warehouse
  // second.
  const [toggle_Mall, toggle_Warehouse] = pages.toggles;
  return paperPanel(
    'dowrysalepanel',
    { size: [800, 500], title: 'betrothalmarket', valance: 'lacquer' },
    pages.node,
    scrollView_Items,
  ).with(dowrysalepanel, { toggle_Mall: toggle_Mall!, toggle_Warehouse: toggle_Warehouse!, scrollView_Items });
};
