/*
 * Dresses a status text and its countdown in one of two looks, and hides the countdown unless
 * something is running. Nothing here counts: the caller has to keep setCountDown supplied with
 * text.
 */
import { Component, type Label } from '../../engine';

const LOOKS = {
  running: { color: '#FFFFFF', outline: '#F36E6E', y: 13 },
  plain: { color: '#F9EDC8', outline: '#603535', y: 0 },
} as const;

/** A plate that says how something stands, and while it runs, how long it will. */
export class statusitem extends Component {
  statuslab!: Label;
  countlab!: Label;
  private running = false;

  setData(text: string, running: boolean): void {
    this.running = running;
    const { color, outline, y } = LOOKS[running ? 'running' : 'plain'];
    for (const label of [this.statuslab, this.countlab]) {
      label.node.color = color;
      label.setStyle({ outline: { color: outline, width: 2 } });
    }
    this.statuslab.text = text;
    // The text sits at 13 while the countdown shows with it, and at 0 when alone.
    this.statuslab.node.y = y;
    this.countlab.node.active = running;
  }
  isDoing(): boolean {
    return this.running;
  }
  setCountDown(text: string): void {
    this.countlab.text = text;
  }
}
