/*
 * Lays out an activity page that is one list of targets under an empty banner node; both go to the
 * component.
 */
import { group, listView } from '../../../src/kit';
import { activitygeneralcomposemodule } from '../../../src/offers/activities/tasks/activitygeneralcomposemodule';
import buildTarget, { ROW } from '../charge/accumulationactiveitem';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: (PAGE.height - BANNER.height) / 2 });
  // With y below, the list's bottom meets the page's bottom and its top stays 8 under the banner.
  const height = PAGE.height - BANNER.height - 8;
  const list = listView({
    ...{ name: 'list', width: ROW.width, height, y: (height - PAGE.height) / 2, spaceY: 4 },
    ...{ cell: buildTarget, bar: false },
  });
  return group({ name: 'activitygeneralcomposemodule', ...PAGE }, list, nodeBg).with(activitygeneralcomposemodule, {
    ...{ nodeBg, list },
  });
};
