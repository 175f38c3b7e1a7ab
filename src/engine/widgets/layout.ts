/*
 * Places the active children of a node by its rules and, with `fits`, sizes the node to hold them.
 * Each late update compares the node's arrangement with the one last handled and starts a refresh
 * only when they differ. A refresh settles nested layouts first, then sends the children through
 * the row and column pass or the grid pass. Positions are relative to the node's anchor and y
 * grows upward, so whatever runs downward is subtracted from the upper edge.
 */
import { Component } from '../component';
import type { Node } from '../node';

export interface LayoutRules {
  kind: 'row' | 'column' | 'grid' | 'none';
  spaceX: number;
  spaceY: number;
  left: number;
  right: number;
  top: number;
  bottom: number;
  /** The node takes the length of its children along the axis. */
  fits: boolean;
  /** Cells of a grid line up along this axis first. */
  startAxis: 'horizontal' | 'vertical';
  /** Across the axis: where children stand. */
  align: 'start' | 'center' | 'end' | 'keep';
  /** Along the axis, when the node keeps its size: where the row of children stands. */
  justify: 'start' | 'center' | 'end';
}

/** Puts the children in a row, a column or a grid; hidden ones take no room. */
export class Layout extends Component {
  rules: LayoutRules = {
    kind: 'row',
    spaceX: 0,
    spaceY: 0,
    left: 0,
    right: 0,
    top: 0,
    bottom: 0,
    fits: true,
    startAxis: 'horizontal',
    align: 'center',
    justify: 'start',
  };
  /** The arrangement that the children stand in. */
  private seen = -1;

  set(rules: Partial<LayoutRules>): this {
    this.rules = { ...this.rules, ...rules };
    // Forgets the handled arrangement, so the children move at the next late update and not within
    // this call.
    this.seen = -1;
    return this;
  }

  override lateUpdate(): void {
    if (this.node.arrangement !== this.seen) this.refresh();
  }

  /** Arranges the children at once, inner layouts first. */
  refresh(): void {
    // An inner layout may change its node's size, which the outer one measures below; the other
    // order would place children by old lengths.
    for (const child of this.node.children) if (child.active) child.getComponent(Layout)?.refresh();
    const children = this.node.children.filter((child) => child.active);
    if (this.rules.kind === 'row') this.line(children, true);
    else if (this.rules.kind === 'column') this.line(children, false);
    else if (this.rules.kind === 'grid') this.grid(children);
    // Read after the placing, so that changes made by this pass itself don't call for another one.
    this.seen = this.node.arrangement;
  }

  private line(children: Node[], across: boolean): void {
    const { node } = this;
    const { spaceX, spaceY, left, right, top, bottom, fits, align, justify } = this.rules;
    const space = across ? spaceX : spaceY;
    const [before, after] = across ? [left, right] : [top, bottom];
    const lengthOf = (child: Node) => (across ? child.width * Math.abs(child.scaleX) : child.height * Math.abs(child.scaleY));
    // Three children of 50 with a space of 10 and 5 at both ends take 150 + 20 + 10 = 180. Without
    // children only the padding is left.
    const total =
      children.reduce((sum, child) => sum + lengthOf(child), 0) + Math.max(0, children.length - 1) * space + before + after;
    if (fits) across ? node.setSize(total, node.height) : node.setSize(node.width, total);
    // What the node has to spare: 300 for a total of 180 leaves 120, so `center` starts 60 further
    // on. Children too long for the node make it negative, and `center` then lets them stick out
    // equally at both ends.
    const room = (across ? node.width : node.height) - total;
    let at = before + (justify === 'center' ? room / 2 : justify === 'end' ? room : 0);
    for (const child of children) {
      const length = lengthOf(child);
      if (across) {
        child.x = -node.anchorX * node.width + at + length * child.anchorX;
        if (align !== 'keep') child.y = this.crossY(child, align);
      } else {
        // `at` counts down from the top, while the child's anchor counts from its foot; the part
        // above the anchor is therefore 1 - anchorY.
        child.y = (1 - node.anchorY) * node.height - at - length * (1 - child.anchorY);
        if (align !== 'keep') child.x = this.crossX(child, align);
      }
      at += length + space;
    }
  }
  private crossY(child: Node, align: string): number {
    const { node, rules } = this;
    const height = child.height * Math.abs(child.scaleY);
    // Lower and upper edge inside the padding. As y grows upward, `start` is the high one.
    const [low, high] = [-node.anchorY * node.height + rules.bottom, (1 - node.anchorY) * node.height - rules.top];
    if (align === 'start') return high - height * (1 - child.anchorY);
    if (align === 'end') return low + height * child.anchorY;
    return (low + high) / 2 + height * (child.anchorY - 0.5);
  }
  private crossX(child: Node, align: string): number {
    const { node, rules } = this;
    const width = child.width * Math.abs(child.scaleX);
    const [low, high] = [-node.anchorX * node.width + rules.left, (1 - node.anchorX) * node.width - rules.right];
    if (align === 'start') return low + width * child.anchorX;
    if (align === 'end') return high - width * (1 - child.anchorX);
    return (low + high) / 2 + width * (child.anchorX - 0.5);
  }

  private grid(children: Node[]): void {
    const { node } = this;
    const { spaceX, spaceY, left, right, top, bottom, fits, startAxis } = this.rules;
    // The largest of no cells would be -Infinity, so an empty grid leaves before measuring and
    // shrinks to its padding.
    if (!children.length) {
      if (fits) startAxis === 'horizontal' ? node.setSize(node.width, top + bottom) : node.setSize(left + right, node.height);
      return;
    }
    // The widest and the highest child together set one cell size for the whole grid.
    const cellWidth = Math.max(...children.map((child) => child.width * Math.abs(child.scaleX)));
    const cellHeight = Math.max(...children.map((child) => child.height * Math.abs(child.scaleY)));
    const across = startAxis === 'horizontal';
    // The last cell of a line needs no space after it, so one space is added to the room: 320 with
    // cells of 100 and spaces of 10 gives 330 / 110 = 3 cells.
    const room = across ? node.width - left - right + spaceX : node.height - top - bottom + spaceY;
    const perLine = Math.max(1, Math.floor((room + 0.01) / (across ? cellWidth + spaceX : cellHeight + spaceY)));
    const lines = Math.ceil(children.length / perLine);
    if (fits) {
      if (across) node.setSize(node.width, top + bottom + lines * cellHeight + (lines - 1) * spaceY);
      else node.setSize(left + right + lines * cellWidth + (lines - 1) * spaceX, node.height);
    }
    children.forEach((child, i) => {
      const [main, line] = [i % perLine, Math.floor(i / perLine)];
      const [column, row] = across ? [main, line] : [line, main];
      // The middle of the cell, moved by the distance from the child's middle to its anchor. The
      // scale keeps its sign here, so a mirrored child is centred too.
      child.x =
        -node.anchorX * node.width +
        left +
        column * (cellWidth + spaceX) +
        cellWidth / 2 +
        child.width * child.scaleX * (child.anchorX - 0.5);
      child.y =
        (1 - node.anchorY) * node.height -
        top -
        row * (cellHeight + spaceY) -
        cellHeight / 2 +
        child.height * child.scaleY * (child.anchorY - 0.5);
    });
  }
}
