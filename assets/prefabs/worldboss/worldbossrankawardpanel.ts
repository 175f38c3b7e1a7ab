/*
 * Builds the window of rank awards, with the players' ranking in the left column and the awards
 * for each rank in the right. Under the lists stand the player's own league, rank and score, and
 * the award he would get. The row sizes come from the two item builders, so lists, wells and the
 * facts at the left follow them. The worldbossrankawardpanel component receives the lists and
 * labels and fills them.
 */
import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { worldbossrankawardpanel } from '../../../src/contests/worldboss/worldbossrankawardpanel';
import { group, image, label, listView, paperPanel } from '../../../src/kit';
import buildAward, { ROW as AWARD } from './worldbossrankawarditem';
import buildPlayer, { ROW as PLAYER } from './worldbossrankplayeritem';

const SIZE = [1020, 560] as const;
const [LEFT, RIGHT] = [-236, 262];
/**
 * Shared by both lists and their wells. A well is 12 higher and 14 wider than its list, which
 * leaves an even rim around it.
 */
const HEIGHT = 330;

export default () => {
  const head = { type: 'heading', size: 25, color: '#8A2E26', y: 212 } as const;
  const lblRankTitle = label({ ...head, name: 'lblRankTitle', tip: 'achievementrank', x: LEFT });
  // The facts begin 6 inside the left edge of the player rows: -236 - 235 + 6 = -465. lblMyScore
  // overrides x with -226 to share a line with lblMyRank, whose 220 of width ends at -245, so the
  // two do not touch.
  const fact = { type: 'heading', size: 20, anchor: [0, 0.5], align: 'left', x: LEFT - PLAYER.width / 2 + 6 } as const;
  const lblLeague = label({ ...fact, name: 'lblLeague', y: -186, width: 440 });
  const lblMyRank = label({ ...fact, name: 'lblMyRank', y: -226, width: 220 });
  const lblMyScore = label({ ...fact, name: 'lblMyScore', x: LEFT + 10, y: -226, width: 220 });
  const nodeRankList = listView({
    name: 'nodeRankList',
    x: LEFT,
    y: 18,
    width: PLAYER.width,
    height: HEIGHT,
    cell: buildPlayer,
    spaceY: 4,
  });
  const nodeAwardList = listView({
    name: 'nodeAwardList',
    x: RIGHT,
    y: 18,
    width: AWARD.width,
    height: HEIGHT,
    cell: buildAward,
    spaceY: 4,
  });
  const lblNoRankData = label({
    name: 'lblNoRankData',
    type: 'note',
    size: 21,
    tip: 'notdatainsideboard',
    active: false,
    x: LEFT,
    y: 18,
    width: 300,
  });
  // Stands where the player's own award cells are and, unlike them, starts visible, so the place
  // reads as none until the cells are shown. Whoever shows the cells has to hide it.
  const lblnulltip = label({ name: 'lblnulltip', type: 'heading', size: 24, tip: 'none', x: RIGHT + 90, y: -206 });
  const ownCells = [0, 1, 2].map((i) => itemCell({ x: RIGHT + 6 + 80 * i, y: -206, size: 70, active: false }));
  return paperPanel(
    'worldbossrankawardpanel',
    { size: SIZE, title: 'rankaward', valance: 'lacquer' },
    lblRankTitle,
    label({ ...head, name: 'lblAwardTitle', tip: 'rankaward', x: RIGHT }),
    image(wellPicture(PLAYER.width + 14, HEIGHT + 12), { x: LEFT, y: 18 }),
    image(wellPicture(AWARD.width + 14, HEIGHT + 12), { x: RIGHT, y: 18 }),
    ...[nodeRankList, nodeAwardList, lblNoRankData, lblLeague, lblMyRank, lblMyScore],
    label({ name: 'lbltip', type: 'heading', size: 18, tip: 'keeprankingget', x: RIGHT - 116, y: -206, width: 178, lines: 2 }),
    lblnulltip,
    group({ name: 'nodeContent' }, ...ownCells),
  ).with(worldbossrankawardpanel, {
    ...{ lblRankTitle, lblLeague, lblMyRank, lblMyScore, lblNoRankData: lblNoRankData.node, nodeRankList, nodeAwardList },
    ...{ lblnulltip: lblnulltip.node, ownCells },
  });
};
