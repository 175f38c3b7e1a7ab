/*
 * Builds the attribute panel: six basic attributes in a grid, a divider, and three extra
 * attributes in a column below. Two builders make the rows and return their labels beside the
 * node, so `beautygalaxyattrpanel` can write to them without searching the tree. Both the built
 * rows and the builders themselves are handed over.
 */
import { dividerPicture, nameBoard, rowPicture } from '../../../src/art/kit';
import { type AttrRow, beautygalaxyattrpanel } from '../../../src/beauties/stars/beautygalaxyattrpanel';
import { column, grid, group, image, label, paperPanel } from '../../../src/kit';

const [WIDTH, HEIGHT] = [660, 530];
const INNER = WIDTH - 90;
/**
 * INNER is 570, so a row is 277 wide; two of them with the grid's gap of 8 take 562, which leaves
 * no room for a third.
 */
const BASE = { width: INNER / 2 - 8, height: 46 };
const EXTRA = { width: INNER, height: 56 };
const TAG = 230;

/**
 * Label places count from the row's middle, hence the half width taken off: the type starts 16
 * from the left edge, the value 116 and the change 188. Widening one column means moving the next.
 */
function baseRow(): AttrRow {
  const text = { anchor: [0, 0.5], align: 'left' } as const;
  const bg = image(rowPicture(false, BASE.width, BASE.height), { name: 'bg', ...BASE });
  const lblType = label({ ...text, name: 'lblType', size: 23, x: -BASE.width / 2 + 16, width: 96 });
  const lblValue = label({ ...text, name: 'lblValue', type: 'number', size: 23, x: -BASE.width / 2 + 116, width: 74 });
  const lblValueChange = label({
    ...text,
    name: 'lblValueChange',
    type: 'number',
    size: 22,
    color: '#2F7A34',
    x: -BASE.width / 2 + 188,
    width: 88,
  });
  return {
    node: group({ name: 'baseattr', ...BASE }, bg, lblType, lblValue, lblValueChange),
    bg: bg.node,
    lblType,
    lblValue,
    lblValueChange,
  };
}

/** The condition stands in gold on lacquer, what it brings on the paper beside it. */
function extRow(): AttrRow {
  // Puts the tag flush with the left edge: -285 + 115 = -170.
  const x = -EXTRA.width / 2 + TAG / 2;
  const lblType = label({ name: 'lblType', type: 'heading', size: 22, width: TAG - 30, style: { spacing: 0 } });
  // Half the tag's width is also the middle of what the tag leaves free: from -55 to 285 that is
  // 115. The width keeps 15 clear on either side.
  const lblValue = label({ name: 'lblValue', type: 'heading', size: 25, x: TAG / 2, width: EXTRA.width - TAG - 30 });
  // No `bg` or `lblValueChange` here, so code that takes an `AttrRow` of either kind must allow
  // for their absence.
  return {
    node: group(
      { name: 'extattr', ...EXTRA },
      image(rowPicture(false, EXTRA.width, EXTRA.height), EXTRA),
      group({ x }, image(nameBoard(TAG, EXTRA.height), { width: TAG, height: EXTRA.height }), lblType),
      lblValue,
    ),
    lblType,
    lblValue,
  };
}

export default () => {
  const baseRows = Array.from({ length: 6 }, baseRow);
  const extRows = Array.from({ length: 3 }, extRow);
  const nodeBaseAttrs = grid({ name: 'nodeBaseAttrs', width: INNER, gap: 8 }, ...baseRows.map(({ node }) => node));
  const nodeExtAttrs = column({ name: 'nodeExtAttrs', gap: 8 }, ...extRows.map(({ node }) => node));
  const content = column({ gap: 20 }, nodeBaseAttrs, image(dividerPicture(INNER - 60)), nodeExtAttrs);
  return paperPanel(
    'beautygalaxyattrpanel',
    { size: [WIDTH, HEIGHT], title: 'attribute', valance: 'silk' },
    group({ y: -8 }, content),
  ).with(beautygalaxyattrpanel, { nodeBaseAttrs, nodeExtAttrs, baseRows, extRows, baseRow, extRow });
};
