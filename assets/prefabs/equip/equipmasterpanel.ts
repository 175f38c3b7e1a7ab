/*
 * Lays out a panel with three tabs, two boards side by side with an arrow between them, and six
 * pieces, each with a progress bar below. The component receives the labels, cells and bars as
 * fields and fills them. Control comes from the tabs, whose changes are passed on to it.
 */
import { trayPicture } from '../../../src/art/awards';
import { signMedal } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { equipmasterpanel, type MasterPiece } from '../../../src/items/equipment/equipmasterpanel';
import { group, image, label, paperPanel, tabs, valueBar } from '../../../src/kit';

const BOX = { width: 332, height: 172 };

/**
 * Returns the two labels beside the node, so that the panel can hand them over without searching
 * the tree.
 */
function box(name: string, x: number) {
  const title = label({ name: 'title', type: 'board', size: 20, y: 62, width: BOX.width - 28 });
  const lines = label({
    name: 'lines',
    size: 18,
    color: '#D4FFF4',
    y: -14,
    width: BOX.width - 20,
    height: 112,
    lines: 4,
  });
  const tray = image(trayPicture(BOX.width, BOX.height), BOX);
  return { node: group({ name, x, y: 68, ...BOX }, tray, title, lines), title, lines };
}

export default () => {
  const kinds = [1, 2, 3].map((mode) => ({ name: `toggle${mode}`, tip: `equipmaster${mode}` }));
  const { node: row, toggles } = tabs(kinds, { name: 'tabs', y: 186, tabWidth: 150 });
  // With a half width of 166 the boards end 24 from the middle, which leaves 48 for the arrow.
  const [current, next] = [box('current', -190), box('next', 190)];
  const arrow = image(signMedal('right', 34), { y: 68 });
  const pieces = Array.from({ length: 6 }, (_, i): MasterPiece => {
    // Runs from -295 for the first piece to 295 for the sixth; cell and bar share it, so each bar
    // stays under its own cell.
    const x = (i - 2.5) * 118;
    const cell = itemCell({ name: `piece${i}`, x, y: -92, size: 90, tells: false });
    return { cell, bar: valueBar('jade', { name: `bar${i}`, x, y: -156, width: 100, height: 18, text: true }) };
  });
  const lblHint = label({ name: 'lblHint', size: 18, color: '#7A5A38', y: -196, width: 500 });
  const parts = pieces.flatMap(({ cell, bar }) => [cell, bar]);
  const panel = paperPanel(
    'equipmasterpanel',
    { size: [800, 480], title: '装备大师', valance: 'fretwork' },
    row,
    current.node,
    next.node,
    arrow,
    ...parts,
    lblHint,
  );
  panel.with(equipmasterpanel, {
    toggles,
    lblHint,
    currenttitle: current.title,
    currentlines: current.lines,
    nexttitle: next.title,
    nextlines: next.lines,
    pieces,
  });
  const master = panel.getComponent(equipmasterpanel)!;
  // Can be set only once the component exists. All three tabs share the handler, so it learns of
  // the choice through its argument alone.
  for (const toggle of toggles) toggle.onChange = (chosen) => master.onToggleEvent(chosen);
  return panel;
};
