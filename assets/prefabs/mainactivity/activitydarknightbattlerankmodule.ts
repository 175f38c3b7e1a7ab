/*
 * Lays out a ranking page with two tabs over a list of places at the left and a list of gifts at
 * the right. An empty node at the top is reserved for a banner, and the viewer's own name, rank
 * and score stand under the places. The heading row borrows its column positions from the row
 * builder, so headings and rows stay in line. The component gets the lists and the labels whose
 * text changes.
 */
import { wellPicture } from '../../../src/art/kit';
import { button, group, image, label, listView, tabs } from '../../../src/kit';
import { activitydarknightbattlerankmodule } from '../../../src/offers/activities/hub/activitydarknightbattlerankmodule';
import buildGift, { GIFT } from '../charge/ghostvalleyrankgiftitem';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';
import buildPlace, { COLUMNS, PLACE } from './activityrankplayeritem';

const [LEFT, RIGHT] = [-206, 176];
/**
 * The centre height at which a banner of this size touches the top of the page.
 */
const TOP = (PAGE.height - BANNER.height) / 2;

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: TOP });
  const choice = tabs(
    [
      { name: 'toggle1', tip: 'leaguerank' },
      { name: 'toggle2', tip: 'membercontribution' },
    ],
    { x: LEFT, y: 90, tabWidth: 160, gap: 6 },
  );
  // The three headings share this style and height. Adding LEFT to the row's own offsets gives x
  // -342 for rank, -238 for name and -90 for score.
  const column = { type: 'note', size: 17, y: 54 } as const;
  // Kept in a variable because the component receives it; the rank and score headings keep their
  // fixed text.
  const lblNameTitle = label({ ...column, name: 'lblNameTitle', x: LEFT + COLUMNS.name, width: 140 });
  // The list spans y -164 to 42. The well behind it is 10 taller and 12 wider, so a rim of 5 or 6
  // shows all round.
  const players = listView({
    ...{ name: 'scrollViewGhostValleyPlayer', x: LEFT, y: -61, width: PLACE.width, height: 206 },
    ...{ spaceY: 4, cell: buildPlace, bar: false },
  });
  const gifts = listView({
    ...{ name: 'scrollViewGhostValleyGift', x: RIGHT, y: -28, width: GIFT.width, height: 272 },
    ...{ spaceY: 4, cell: buildGift, bar: false },
  });
  const own = { type: 'heading', size: 18, color: '#8A2E26' } as const;
  const lblOwnName = label({ ...own, name: 'lblOwnName', x: LEFT, y: -187, width: 330 });
  const lblOwnRank = label({ ...own, name: 'lblOwnRank', x: LEFT - 84, y: -216, width: 160 });
  const lblOwnScore = label({ ...own, name: 'lblOwnScore', x: LEFT + 84, y: -216, width: 160 });
  return group(
    { name: 'activitydarknightbattlerankmodule', ...PAGE },
    image(wellPicture(PLACE.width + 12, 216), { x: LEFT, y: -61 }),
    choice.node,
    label({ ...column, tip: 'rank', x: LEFT + COLUMNS.rank }),
    lblNameTitle,
    label({ ...column, tip: 'score', x: LEFT + COLUMNS.score }),
    players,
    gifts,
    nodeBg,
    lblOwnName,
    lblOwnRank,
    lblOwnScore,
    label({ type: 'note', size: 16, tip: 'timelimitdarkleaguetip', x: RIGHT - 70, y: -203, width: 250, lines: 2 }),
    button('btnRankingList', { kind: 'wood', tip: 'ranktitle', width: 126, height: 44, size: 18, x: RIGHT + 134, y: -203 }),
  ).with(activitydarknightbattlerankmodule, {
    ...{ nodeBg, players, gifts, lblNameTitle, lblOwnName, lblOwnRank, lblOwnScore },
  });
};
