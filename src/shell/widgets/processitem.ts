/*
 * Paints both labels in the colours of the stage's state, picks its icon and shows the lock while
 * it isn't reached.
 */
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';

const REACHED = { color: '#ffffff', outline: '#F36E6E' };
const AHEAD = { color: '#000000', outline: '#ffffff' };

/** One step of a line of stages, reached or still locked. */
export class processitem extends Component {
  locknode!: Node;
  icon!: Sprite;
  processlab!: Label;
  statuslab!: Label;
  /** Reached, not yet reached. */
  iconframe: readonly Picture[] = [];

  setData(reached: boolean, stageName: string, status: string): void {
    const look = reached ? REACHED : AHEAD;
    for (const [label, text, size] of [
      [this.processlab, stageName, 26],
      [this.statuslab, status, 20],
    ] as const) {
      // The style holds size and outline; the letters' own colour is set on the node.
      label.setStyle({ size, outline: { color: look.outline, width: 2 } });
      label.node.color = look.color;
      label.text = text;
    }
    // With no picture for this state the icon keeps the one it has.
    this.icon.picture = this.iconframe[reached ? 0 : 1] ?? this.icon.picture;
    this.locknode.active = !reached;
  }
}
