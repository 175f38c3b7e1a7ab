import { fillCells, type item } from '../common/item';
import { Component } from '../engine';
import { createItemIcon } from '../shell/factories';

interface Thing {
  readonly id: number;
  readonly num: number;
}

/** Things to win, side by side; they move together where there are many, and are smaller where these have no room. */
export class awardrow extends Component {
  /** Side of a cell. */
  size = 60;
  gap = 8;
  /** Begins at the node's place; otherwise the row has its middle there. */
  fromLeft = false;

  private readonly cells: item[] = [];

  /** The cells, for those who want to mark one. */
  show(things: readonly Thing[]): readonly item[] {
    const { size, gap, cells, node } = this;
    const count = Math.min(things.length, Math.max(1, Math.floor(node.width / size)));
    while (cells.length < count) {
      const cell = createItemIcon(node);
      cell.setBgVisible(true);
      cell.node.scale = size / cell.node.width;
      cells.push(cell);
    }
    const step = count > 1 ? Math.min(size + gap, (node.width - size) / (count - 1)) : 0;
    const first = this.fromLeft ? size / 2 : (-(count - 1) * step) / 2;
    for (const [i, cell] of cells.entries()) cell.node.x = first + i * step;
    return fillCells(cells, things).slice(0, things.length);
  }
}
