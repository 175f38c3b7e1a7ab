/*
 * Lays out a ranking page without tabs: places in a well at the left, gifts at the right and an
 * empty banner node on top. A title and the viewer's rank head the places, with tips and a ranking
 * button below them. The component receives the lists, the labels, the button and the banner node.
 */
import { wellPicture } from '../../../src/art/kit';
import { button, group, image, label, listView } from '../../../src/kit';
import { activityghostvalleyrankmodule } from '../../../src/offers/activities/hub/activityghostvalleyrankmodule';
import buildGift, { GIFT } from '../charge/ghostvalleyrankgiftitem';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';
import buildPlace, { PLACE } from './activityrankplayeritem';

const [LEFT, RIGHT] = [-206, 176];
const TOP = (PAGE.height - BANNER.height) / 2;

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: TOP });
  // The list spans y -173 to 85, and the well behind it is 268 high, which leaves a rim of 5 above
  // and below.
  const players = listView({
    ...{ name: 'scrollViewGhostValleyPlayer', x: LEFT, y: -44, width: PLACE.width, height: 258 },
    ...{ spaceY: 4, cell: buildPlace, bar: false },
  });
  const gifts = listView({
    ...{ name: 'scrollViewGhostValleyGift', x: RIGHT, y: -54, width: GIFT.width, height: 324 },
    ...{ spaceY: 4, cell: buildGift, bar: false },
  });
  // This box ends at x -216, exactly where the one for lblMyRank begins, so widening either makes
  // them overlap.
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 19, x: LEFT - 90, y: 100, width: 160 });
  const lblMyRank = label({ name: 'lblMyRank', type: 'heading', size: 19, color: '#8A2E26', x: LEFT + 80, y: 100, width: 180 });
  const lblRankTips = label({ name: 'lblRankTips', type: 'note', size: 16, x: LEFT, y: -204, width: 344, lines: 2 });
  // The button covers x -160 to -34, the right end of the strip given to lblRankTips, so a tip
  // filling its whole width would meet it.
  const btnRankingList = button('btnRankingList', {
    ...{ kind: 'wood', tip: 'ranktitle', width: 126, height: 44, size: 18, x: LEFT + 109, y: -203 },
  });
  return group(
    { name: 'activityghostvalleyrankmodule', ...PAGE },
    image(wellPicture(PLACE.width + 12, 268), { x: LEFT, y: -44 }),
    players,
    gifts,
    nodeBg,
    lblTitle,
    lblMyRank,
    lblRankTips,
    btnRankingList,
  ).with(activityghostvalleyrankmodule, { nodeBg, players, gifts, lblTitle, lblMyRank, lblRankTips, btnRankingList });
};
