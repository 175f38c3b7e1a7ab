import { Component } from '../component';
import { stage } from '../stage';

/** Keeps the node at a distance from the edges of its parent, or of the screen when the parent is the scene; two opposite edges stretch it. */
export class Align extends Component {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  /** Follows the visible area whatever the parent's size is. */
  toScreen = false;

  set(edges: { left?: number; right?: number; top?: number; bottom?: number; toScreen?: boolean }): this {
    Object.assign(this, edges);
    this.refresh();
    return this;
  }
  private readonly follow = () => this.refresh();
  override onEnable(): void {
    stage.resizeListeners.add(this.follow);
    this.node.parent?.listen('resize', this.follow);
    this.refresh();
  }
  override onDisable(): void {
    stage.resizeListeners.delete(this.follow);
    this.node.parent?.unlisten('resize', this.follow);
  }

  refresh(): void {
    const { node } = this;
    const parent = node.parent;
    if (!parent) return;
    const box =
      this.toScreen || !parent.parent
        ? { width: stage.size.width, height: stage.size.height, x: 0.5, y: 0.5 }
        : { width: parent.width, height: parent.height, x: parent.anchorX, y: parent.anchorY };
    const [low, high] = [-box.x * box.width, (1 - box.x) * box.width];
    const [foot, head] = [-box.y * box.height, (1 - box.y) * box.height];
    if (this.left !== undefined && this.right !== undefined)
      node.width = (high - low - this.left - this.right) / (node.scaleX || 1);
    if (this.top !== undefined && this.bottom !== undefined)
      node.height = (head - foot - this.top - this.bottom) / (node.scaleY || 1);
    const [width, height] = [node.width * node.scaleX, node.height * node.scaleY];
    if (this.left !== undefined) node.x = low + this.left + width * node.anchorX;
    else if (this.right !== undefined) node.x = high - this.right - width * (1 - node.anchorX);
    if (this.bottom !== undefined) node.y = foot + this.bottom + height * node.anchorY;
    else if (this.top !== undefined) node.y = head - this.top - height * (1 - node.anchorY);
  }
}
