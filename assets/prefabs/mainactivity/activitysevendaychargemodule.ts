/*
 * Lays out an activity page that lists days under an empty banner node, with the list as wide as
 * the banner.
 */
import { group, listView } from '../../../src/kit';
import { activitysevendaychargemodule } from '../../../src/offers/sevencharge/activitysevendaychargemodule';
import buildDay from '../charge/sevendayawarditem';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: (PAGE.height - BANNER.height) / 2 });
  const height = PAGE.height - BANNER.height - 8;
  // The wrapper calls buildDay without arguments, so nothing the list might pass to its cell
  // builder reaches it.
  const listnode = listView({
    ...{ name: 'listnode', width: BANNER.width, height, y: (height - PAGE.height) / 2, spaceY: 6 },
    ...{ cell: () => buildDay(), bar: false },
  });
  return group({ name: 'activitysevendaychargemodule', ...PAGE }, listnode, nodeBg).with(activitysevendaychargemodule, {
    ...{ nodeBg, listnode },
  });
};
