import { Component, type Node, stage } from '../../engine';

type Box = ReturnType<Node['worldBox']>;

const touch = (a: Box, b: Box): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

/** Panels that have come and haven't been closed; whoever closes one may take along others that are open on it. */
const panels = new Set<Node>();

/** A node's place in the order of painting; a negative one for what is in no tree. */
const orderOf = (node: Node): number[] =>
  node.parent ? [...orderOf(node.parent), node.parent.children.indexOf(node)] : [stage.trees().indexOf(node)];
/** False, too, where one holds the other. */
function liesBelow(at: readonly number[], above: readonly number[]): boolean {
  const parting = at.findIndex((place, i) => place !== above[i]);
  return at[parting] < above[parting];
}

/** The board with the title of a place or a panel. */
export class titlesign extends Component {
  private isCovered = false;

  cover(isCovered: boolean): void {
    if (isCovered === this.isCovered) return;
    this.isCovered = isCovered;
    this.node.opacity = isCovered ? 0 : 255;
  }
}

/** Titles make way for panels above them that would leave half of their letters to be seen. */
export function arrangeTitles(): void {
  const covers = [...panels].map((panel) => ({
    order: orderOf(panel),
    boards: ['bg', 'titlebg'].flatMap((name) => panel.getChild(name)?.worldBox() ?? []),
  }));
  for (const sign of stage.trees().flatMap((tree) => tree.getComponentsInChildren(titlesign))) {
    const [order, box] = [orderOf(sign.node), sign.node.worldBox()];
    sign.cover(covers.some((cover) => liesBelow(order, cover.order) && cover.boards.some((board) => touch(board, box))));
  }
}

/** The panel has come. */
export function coverTitles(panel: Node): void {
  panels.add(panel);
  arrangeTitles();
}
/** The panel goes. */
export function uncoverTitles(panel: Node): void {
  if (panels.delete(panel)) arrangeTitles();
}
