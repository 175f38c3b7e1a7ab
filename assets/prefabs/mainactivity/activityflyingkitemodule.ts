/*
 * Lays out an activity page with a banner node at the top, a list of targets below it, and a
 * footer with a finished amount and a ranking button. The component receives all four.
 */
import { button, group, label, listView } from '../../../src/kit';
import { activityflyingkitemodule } from '../../../src/offers/activities/hub/activityflyingkitemodule';
import buildTarget, { ROW } from '../charge/accumulationactiveitem';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';

const TOP = (PAGE.height - BANNER.height) / 2;

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: TOP });
  // The list spans y -204 to 104; the footer's label and button are centred at about -222, just
  // under it.
  const list = listView({
    ...{ name: 'list', width: ROW.width, height: 308, y: -50, spaceY: 4 },
    ...{ cell: buildTarget, bar: false },
  });
  const lblFinishAmount = label({ name: 'lblFinishAmount', type: 'note', size: 18, y: -222, width: 260 });
  const btnGoldFingerRank = button('btnGoldFingerRank', {
    ...{ kind: 'wood', tip: 'ranktitle', width: 130, height: 40, size: 18, x: 309, y: -221 },
  }).node;
  return group({ name: 'activityflyingkitemodule', ...PAGE }, list, nodeBg, lblFinishAmount, btnGoldFingerRank).with(
    activityflyingkitemodule,
    { nodeBg, list, lblFinishAmount, btnGoldFingerRank },
  );
};
