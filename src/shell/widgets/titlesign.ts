import { Component, type Node, stage } from '../../engine';

type Box = ReturnType<Node['worldBox']>;

const touch = (a: Box, b: Box): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

/** The board with the title of a place or a panel. */
export class titlesign extends Component {
  /** The panels that lie on it. */
  readonly covers = new Set<Node>();
}

/** Titles make way for a panel that would leave half of their letters to be seen; what is returned brings them back. */
export function coverTitles(panel: Node): () => void {
  const boards = ['bg', 'titlebg'].flatMap((name) => panel.getChild(name)?.worldBox() ?? []);
  const trees = stage.trees();
  // A message of the whole game lies above all that opens on the scene.
  const below = trees.slice(0, 1 + trees.findIndex((tree) => tree.contains(panel)));
  const signs = boards.length ? below.flatMap((tree) => tree.getComponentsInChildren(titlesign)) : [];
  const covered = signs.filter(({ node }) => !panel.contains(node) && boards.some((board) => touch(board, node.worldBox())));
  for (const { node, covers } of covered) {
    covers.add(panel);
    node.opacity = 0;
  }
  return () => {
    for (const { node, covers } of covered) if (covers.delete(panel) && !covers.size) node.opacity = 255;
  };
}
