/*
 * Lays out an activity page that is one list of tasks under an empty banner node; both go to the
 * component.
 */
import { group, listView } from '../../../src/kit';
import { activitynewplayertaskmodule } from '../../../src/offers/activities/tasks/activitynewplayertaskmodule';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';
import buildTask, { TASK } from './newplayertaskactiveitem';

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: (PAGE.height - BANNER.height) / 2 });
  // Taking off the banner and 8 more leaves a gap under it, and y then rests the list on the
  // page's bottom.
  const height = PAGE.height - BANNER.height - 8;
  const list = listView({
    ...{ name: 'list', width: TASK.width, height, y: (height - PAGE.height) / 2, spaceY: 8 },
    ...{ cell: buildTask, bar: false },
  });
  return group({ name: 'activitynewplayertaskmodule', ...PAGE }, list, nodeBg).with(activitynewplayertaskmodule, {
    nodeBg,
    list,
  });
};
