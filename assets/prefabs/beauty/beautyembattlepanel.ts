/*
 * Builds the panel in which a row of cards stands above a sunken well holding three lines of
 * description. The cards come from `buildCard` through the scroll list, while the description
 * lines are built here straight away. The finished widgets go to `beautyembattlepanel` under the
 * names it expects, and a waiting notice shares the well's place.
 */
import { nameBoard, wellPicture } from '../../../src/art/kit';
import { beautyembattlepanel, type Description } from '../../../src/beauties/stars/beautyembattlepanel';
import { group, image, label, type Part, paperPanel, scrollList } from '../../../src/kit';
import buildCard, { CARD } from './beautyembattleitem';

const [WIDTH, HEIGHT] = [1060, 584];
const GAP = 16;
/**
 * Exactly three cards and the two gaps between them; the well takes the same width, so both stand
 * flush.
 */
const INNER = 3 * CARD.width + 2 * GAP;
const BOARD = { width: 150, height: 42 } as const;
const WELL = { width: INNER, height: 184 } as const;
const LINE = 56;

/** One line about the chosen programme. */
function description(_: unknown, i: number): Description & { node: Part } {
  // Counted from the row's middle, this puts the board's left edge 12 inside the row's left edge.
  const x = (BOARD.width - INNER) / 2 + 12;
  const lblTitle = label({ name: 'lblTitle', type: 'board', size: 23, x, width: BOARD.width - 16 });
  // The text begins 16 to the right of the board, and its width lets it end 20 short of the row's
  // right edge.
  const lblDesc = label({
    name: 'lblDesc',
    size: 23,
    x: x + BOARD.width / 2 + 16,
    anchor: [0, 0.5],
    width: INNER - BOARD.width - 48,
    height: LINE,
    lines: 2,
    align: 'left',
  });
  const board = image(nameBoard(BOARD.width, BOARD.height), { x });
  // The rows run downwards at y 56, 0 and -56, taking 168 of the well's 184.
  const node = group({ name: 'nodeDesTemplate', y: (1 - i) * LINE, width: INNER, height: LINE }, board, lblTitle, lblDesc);
  return { lblTitle, lblDesc, node };
}

export default () => {
  const nodeEmbattleList = scrollList({
    name: 'nodeEmbattleList',
    kind: 'row',
    y: 92,
    width: INNER,
    height: CARD.height,
    gap: GAP,
    cell: buildCard,
  });
  const descriptions = Array.from({ length: 3 }, description);
  const well = image(wellPicture(WELL.width, WELL.height), WELL);
  const nodeContentArea = group({ name: 'nodeContentArea', y: -166, ...WELL }, well, ...descriptions.map(({ node }) => node));
  // It lies on the same spot as the content area and starts inactive; with both active the two
  // would overprint.
  const lblWait = label({ name: 'lblWait', type: 'heading', tip: 'staytuned', size: 36, y: -166, active: false });
  return paperPanel(
    'beautyembattlepanel',
    { size: [WIDTH, HEIGHT], title: '同台', valance: 'silk' },
    nodeEmbattleList,
    nodeContentArea,
    lblWait,
  ).with(beautyembattlepanel, { nodeEmbattleList, nodeContentArea, descriptions, lblWait });
};
