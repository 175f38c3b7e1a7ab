/*
 * Lays out an activity page that is one list of packs under an empty banner node; both go to the
 * component.
 */
import { group, listView } from '../../../src/kit';
import { activityvipbuymodule } from '../../../src/offers/activities/sales/activityvipbuymodule';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';
import buildPack, { PACK } from './singlechargepanelvipitem';

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: (PAGE.height - BANNER.height) / 2 });
  // The 8 is the gap under the banner; y then sets the list on the page's bottom.
  const height = PAGE.height - BANNER.height - 8;
  const list = listView({
    ...{ name: 'list', width: PACK.width, height, y: (height - PAGE.height) / 2, spaceY: 6 },
    ...{ cell: buildPack, bar: false },
  });
  return group({ name: 'activityvipbuymodule', ...PAGE }, list, nodeBg).with(activityvipbuymodule, { nodeBg, list });
};
