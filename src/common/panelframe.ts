import { Label, Layout, type Node, ScrollView } from '../engine';
import { measure } from '../shell/widgets/cells';
import type { scrollview } from '../shell/widgets/scrollview';

/** How much room the frame, its title and its lower edge take of a panel's height. */
const MARGIN = { top: 50, bottom: 34 };
const LETTER = 40;

const sizeChild = (panel: Node, name: string, grow: number) => {
  const child = panel.getChild(name);
  if (child) child.height += grow;
};

/** Writes another title on a panel of the kit; its board grows with the text. */
export function setPanelTitle(panel: Node, text: string): void {
  const board = panel.getChild('titlebg');
  const title = board?.getChild('lblTitle');
  const label = title?.getComponent(Label);
  if (!board || !title || !label) return;
  board.width = Math.min(panel.width - 90, Math.max(200, [...text].length * LETTER + 110));
  title.width = board.width - 76;
  label.text = text;
}

/** Makes a panel of the kit higher or lower; what stands at its edges moves along. */
export function setPanelHeight(panel: Node, height: number): void {
  const grow = height - panel.height;
  if (!grow) return;
  panel.height = height;
  for (const name of ['shadow', 'bg']) sizeChild(panel, name, grow);
  for (const name of ['titlebg', 'btnclose', 'closebtn']) {
    const child = panel.getChild(name);
    if (child) child.y += grow / 2;
  }
}

/** The same for its width. */
export function setPanelWidth(panel: Node, width: number): void {
  const grow = width - panel.width;
  if (!grow) return;
  panel.width = width;
  for (const name of ['shadow', 'bg']) {
    const child = panel.getChild(name);
    if (child) child.width += grow;
  }
  for (const name of ['btnclose', 'closebtn']) {
    const child = panel.getChild(name);
    if (child) child.x += grow / 2;
  }
}

/** Makes a panel just as high as the column of what it shows now. */
export function fitPanel(panel: Node, column: Node, margin = MARGIN): void {
  column.getComponent(Layout)?.refresh();
  setPanelHeight(panel, column.height + margin.top + margin.bottom);
  column.y = (margin.bottom - margin.top) / 2;
}

/** Gives a list the room for its lines of cells, up to `mostLines` at once; a single line stands in the middle. */
export function fitList(list: scrollview, mostLines = 2): void {
  const cell = measure(list.itemPrefab!);
  const count = list.itemAmount();
  const lines = Math.max(1, Math.ceil(count / list.amountPerLine));
  const [width, height] = [
    Math.max(1, Math.min(count, list.amountPerLine)) * cell.width,
    Math.min(lines, mostLines) * cell.height,
  ];
  list.setContentSize(width, height);
  list.recaculateSize();
  list.getComponent(ScrollView)?.scrollToTop();
  const bar = list.node.getChild('scrollbar');
  if (!bar) return;
  bar.setPosition(width / 2 + 9, 0).setSize(bar.width, height);
  bar.active = lines > mostLines;
}
