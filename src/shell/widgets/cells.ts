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
