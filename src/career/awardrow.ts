import type { item } from '../common/item';
import { Component } from '../engine';
import { createItemIcon } from '../shell/factories';

interface Thing {
  readonly id: number;
  readonly num: number;
}

/** Things to win, side by side; they move together where there are many. */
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
    while (cells.length < things.length) {
      const cell = createItemIcon(node);
      cell.setBgVisible(true);
      cell.node.scale = size / cell.node.width;
      cells.push(cell);
    }
    const step = Math.min(size + gap, things.length > 1 ? (node.width - size) / (things.length - 1) : size);
    const first = this.fromLeft ? size / 2 : (-(things.length - 1) * step) / 2;
    for (const [i, cell] of cells.entries()) {
      cell.node.active = i < things.length;
      cell.node.x = first + i * step;
      if (things[i]) cell.setItem(things[i].id, things[i].num);
    }
    return cells.slice(0, things.length);
  }
}
