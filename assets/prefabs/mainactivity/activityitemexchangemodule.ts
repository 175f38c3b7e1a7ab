/*
 * Lays out an activity page that is a grid of goods, five to a row, under an empty banner node.
 */
import { group, listView } from '../../../src/kit';
import { activityitemexchangemodule } from '../../../src/offers/activities/sales/activityitemexchangemodule';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';
import buildGoods, { GOODS } from './timelimitactivityitemexchangeitem';

const [COLUMNS, GAP] = [5, 6];

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: (PAGE.height - BANNER.height) / 2 });
  const height = PAGE.height - BANNER.height - 8;
  // The last column needs no gap after it, so one is taken off: five cells 100 wide would need 5 *
  // 106 - 6 = 524.
  const list = listView({
    ...{ name: 'list', width: COLUMNS * (GOODS.width + GAP) - GAP, height, y: (height - PAGE.height) / 2 },
    ...{ gridnum: COLUMNS, spaceX: GAP, spaceY: GAP, cell: buildGoods, bar: false },
  });
  return group({ name: 'activityitemexchangemodule', ...PAGE }, list, nodeBg).with(activityitemexchangemodule, { nodeBg, list });
};
