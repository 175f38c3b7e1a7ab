import { nameBoard, wellPicture } from '../../../src/art/kit';
import { beautyembattlepanel, type Description } from '../../../src/beauties/stars/beautyembattlepanel';
import { group, image, label, type Part, paperPanel, row, scrollList } from '../../../src/kit';
import buildCard, { CARD } from './beautyembattleitem';

const [WIDTH, HEIGHT] = [1060, 584];
const GAP = 16;
const INNER = 3 * CARD.width + 2 * GAP;
const BLOCK = { width: CARD.width, height: 184 } as const;

function description(): Description & { node: Part } {
  const lblTitle = label({ name: 'lblTitle', type: 'board', size: 23, y: 66, width: 150 });
  const lblDesc = label({
    name: 'lblDesc',
    size: 23,
    y: -22,
    width: BLOCK.width - 36,
    height: 126,
    lines: 4,
    align: 'left',
    valign: 'top',
  });
  const node = group(
    { name: 'nodeDesTemplate', ...BLOCK },
    image(wellPicture(BLOCK.width, BLOCK.height), BLOCK),
    image(nameBoard(170, 42), { y: 66 }),
    lblTitle,
    lblDesc,
  );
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
  const descriptions = [0, 1, 2].map(description);
  const nodeContentArea = row({ name: 'nodeContentArea', gap: GAP }, ...descriptions.map(({ node }) => node));
  nodeContentArea.y = -166;
  const lblWait = label({ name: 'lblWait', type: 'heading', tip: 'staytuned', size: 36, y: -166, active: false });
  return paperPanel(
    'beautyembattlepanel',
    { size: [WIDTH, HEIGHT], title: '同台', valance: 'silk' },
    nodeEmbattleList,
    nodeContentArea,
    lblWait,
  ).with(beautyembattlepanel, { nodeEmbattleList, nodeContentArea, descriptions, lblWait });
};
