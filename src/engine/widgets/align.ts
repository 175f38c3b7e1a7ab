import { Component } from '../component';
import { DESIGN, stage } from '../stage';

interface Edges {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  /** Height above the middle of the design: the room above and below keeps its proportion on every screen. */
  middle?: number;
  toScreen?: boolean;
}

/**
 * Keeps the node at a distance from the edges of its parent, or of the screen when the parent is the scene; two opposite
 * edges stretch it. Wide screens keep a margin at both sides.
 */
export class Align extends Component implements Edges {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  middle?: number;
  /** Follows the visible area whatever the parent's size is. */
  toScreen = false;

  set(edges: Edges): this {
    Object.assign(this, edges);
    this.refresh();
    return this;
  }
  private readonly follow = () => this.refresh();
  override onEnable(): void {
    this.node.parent?.listen('resize', this.follow);
  }
  override onResize(): void {
    this.refresh();
  }
  override onDisable(): void {
    this.node.parent?.unlisten('resize', this.follow);
  }

  refresh(): void {
    const { node } = this;
    const parent = node.parent;
    if (!parent) return;
    const onScreen = this.toScreen || !parent.parent;
    const box = onScreen
      ? { width: stage.size.width, height: stage.size.height, x: 0.5, y: 0.5 }
      : { width: parent.width, height: parent.height, x: parent.anchorX, y: parent.anchorY };
    const { left, right, top, bottom, middle } = this;
    const stretched = left !== undefined && right !== undefined;
    const margin = onScreen && !stretched ? stage.margin : 0;
    const [low, high] = [margin - box.x * box.width, (1 - box.x) * box.width - margin];
    const [foot, head] = [-box.y * box.height, (1 - box.y) * box.height];
    if (stretched) node.width = (high - low - left - right) / (node.scaleX || 1);
    if (top !== undefined && bottom !== undefined) node.height = (head - foot - top - bottom) / (node.scaleY || 1);
    const [width, height] = [node.width * node.scaleX, node.height * node.scaleY];
    if (left !== undefined) node.x = low + left + width * node.anchorX;
    else if (right !== undefined) node.x = high - right - width * (1 - node.anchorX);
    if (bottom !== undefined) node.y = foot + bottom + height * node.anchorY;
    else if (top !== undefined) node.y = head - top - height * (1 - node.anchorY);
    else if (middle !== undefined) node.y = (middle * (box.height - height)) / (DESIGN.height - height);
  }
}
