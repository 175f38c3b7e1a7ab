import { type Component, type Node, reporter } from '../../engine';

/** Builds a new node with every call, as `loadPrefab` hands them out. */
export type Prefab = () => Node;

/** What a list shows: a component on the cell's root that can be given any entry at any time. */
export interface ListCell extends Component {
  /** The entry shown now; the lists find and recycle their cells by it. */
  index: number;
  updateItem(index: number, data: unknown): void;
  setCallBack?(target: unknown, callback: unknown): void;
}

export type CellCallback = (...args: never[]) => unknown;

/** How `show` of every list takes its entries; what is left out stays as it was. */
export interface ShowOptions {
  /** The entry to begin with. Without it the list stays where the player has scrolled it. */
  at?: number;
}

const isCell = (component: Component): component is ListCell => 'updateItem' in component;

/** The cell on a node: the component of that name, or the first one that shows entries. */
export function cellOf(node: Node, componentname: string): ListCell | null {
  const cell = componentname ? node.getComponent<ListCell>(componentname) : (node.components.find(isCell) ?? null);
  if (!cell) reporter.error(`${node.name} has no cell ${componentname}`);
  return cell;
}

export function showEntry(cell: ListCell, index: number, data: unknown): void {
  cell.node.active = true;
  cell.index = index;
  cell.updateItem(index, data);
}

/**
 * One item for each entry, in their order: those that are there take the first entries, what is missing is made, and what
 * is too much goes to `spare`.
 */
export function fillItems(
  content: Node,
  entries: readonly unknown[],
  {
    make,
    show = showInCell,
    spare,
  }: { make: () => Node; show?: (node: Node, data: unknown, i: number) => void; spare: (node: Node) => void },
): void {
  for (const node of content.children.slice(entries.length)) spare(node);
  for (const [i, data] of entries.entries()) {
    const node = content.children[i] ?? make();
    if (node.parent !== content) content.addChild(node);
    show(node, data, i);
  }
}
const showInCell = (node: Node, data: unknown, i: number): void => {
  const cell = cellOf(node, '');
  if (cell) showEntry(cell, i, data);
};

interface Measure {
  readonly name: string;
  readonly width: number;
  readonly height: number;
}

const measures = new WeakMap<Prefab, Measure>();

/** Name and size of what a prefab builds; one node is built to see, once. */
export function measure(prefab: Prefab): Measure {
  const known = measures.get(prefab);
  if (known) return known;
  const node = prefab();
  const { name, width, height } = node;
  node.destroy();
  const result = { name, width, height };
  measures.set(prefab, result);
  return result;
}
