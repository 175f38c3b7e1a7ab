/*
 * Builds the ranking panel: a podium on the left, and on the right two pages under tabs. The first
 * page lists the ranks; the second lists the awards and, below them, the player's own place. The
 * pages, tabs and labels go to leaguechasekillrankpanel together, with the parts of the own place
 * spread among the other fields.
 */
import { nameBoard } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { podium } from '../../../src/contests/rankings/podium';
import { getTips } from '../../../src/data/configdata';
import { RichText } from '../../../src/engine';
import { group, image, label, listView, paperPanel, put, tabs } from '../../../src/kit';
import { leaguechasekillrankpanel } from '../../../src/league/hunt/leaguechasekillrankpanel';
import buildRank, { ROW } from '../darknightbattlefield/darknightbattlefieldrankitem';
import buildAward from '../darknightbattlefield/tcavespringrankawardcf';
import buildPodium from '../ranking/podium';

const SIZE = [1010, 664] as const;
const RIGHT = 200;
const FOOT = -276;
const BOARD = { width: 500, height: 48 };

/** What the player's own place is, and what it would bring. */
function ownPlace() {
  // Anchored on its left, so the text starts at -34 whatever its length.
  const current = group({ name: 'current', x: -34, y: -62, width: 50, height: 30, anchor: [0, 0.5] }).addComponent(RichText);
  Object.assign(current, { size: 24 });
  const lblBest = label({ name: 'lblBest', type: 'number', size: 22, color: '#FFE6A8', x: 198, y: -62, width: 84 });
  // Anchored on the right, so x is where the caption ends: the second ends at 156, exactly where
  // the box of lblBest begins (198 - 42).
  const caption = (tip: string, x: number) => label({ type: 'board', size: 20, tip, x, y: -62, anchor: [1, 0.5] });
  const held = [0, 1, 2].map((i) => itemCell({ size: 66, x: 30 + 78 * i, y: -144 }));
  const text = getTips('keeprankyoucanget') + getTips('colon');
  // Lies on the same line as hint, at y -144; keep shows the prizes and hint tells how to get a
  // place, so they are alternatives.
  const keep = group({ name: 'keep' }, label({ type: 'heading', size: 20, text, x: -128, y: -144, width: 220 }), ...held);
  const hint = label({ name: 'hint', type: 'note', size: 21, text: '打中一个杀手，就能上榜', y: -144, width: 460 }).node;
  // Its coordinates count from the middle of the page, which is put at RIGHT.
  const node = group(
    { name: 'own' },
    image(nameBoard(BOARD.width, BOARD.height), { ...BOARD, y: -62 }),
    caption('yourcurrentrank', -68),
    current,
    caption('youhistorymaxrank', 156),
    lblBest,
    keep,
    hint,
    label({ type: 'note', size: 18, tip: 'leagueseasonawardgrantrule', y: -214, width: 480 }),
  );
  return { node, current, lblBest, keep, hint, held };
}

export default () => {
  const stage = put(buildPodium(), { x: -286, y: -12 });
  // The toggles come in the same order as pages below: ranks first, then awards.
  const { node, toggles } = tabs(
    [
      { name: 'toggle_ScoreRank', tip: 'scorerank' },
      { name: 'toggle_RankAward', tip: 'rankaward' },
    ],
    { x: RIGHT, y: 258, tabWidth: 180 },
  );
  // A finger needs more than the eye.
  for (const { node: tab } of toggles) tab.height = 74;
  // The list reaches from 230 down to -246, which leaves the foot line at -276 free.
  const rows = { y: -8, width: ROW.width + 4, height: 476, cell: buildRank, spaceY: 4 };
  const ranks = listView({ name: 'ranks', ...rows, empty: '还没有人上榜' });
  // Its top is also at 230, but it stops at -30 to leave room for the player's own place.
  const awards = listView({ name: 'awards', y: 100, width: 440, height: 260, cell: buildAward, spaceY: 4 });
  const own = ownPlace();
  const pages = [group({ name: 'page0', x: RIGHT }, ranks), group({ name: 'page1', x: RIGHT }, awards, own.node)];
  // Shares its place with lblRemain, so only one of them can be read at a time.
  const lblMyRank = label({ name: 'lblMyRank', type: 'heading', size: 22, x: RIGHT, y: FOOT, width: 460 });
  const lblRemain = label({ name: 'lblRemain', type: 'heading', size: 22, x: RIGHT, y: FOOT, width: 460 });
  return paperPanel(
    'leaguechasekillrankpanel',
    { size: SIZE, title: 'ranktitle', valance: 'lantern' },
    stage,
    ...pages,
    node,
    lblMyRank,
    lblRemain,
  ).with(leaguechasekillrankpanel, {
    ...{ toggles, stage: stage.getComponent(podium)!, pages, ranks, lblMyRank, lblRemain, awards },
    ...{ current: own.current, lblBest: own.lblBest, keep: own.keep, hint: own.hint, held: own.held },
  });
};
