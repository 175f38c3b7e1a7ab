import { Component } from '../component';
import type { Sprite } from './sprite';

/** Shows a share from 0 to 1 as the length of its bar. */
export class ProgressBar extends Component {
  bar: Sprite | null = null;
  /** Length of the full bar; taken from the bar itself when left out. */
  total = 0;
  vertical = false;
  private share = 0;

  get progress(): number {
    return this.share;
  }
  set progress(value: number) {
    this.share = Number.isFinite(value) ? Math.max(0, Math.min(1, value)) : 0;
    this.refresh();
  }
  override onLoad(): void {
    if (this.bar && !this.total) this.total = this.vertical ? this.bar.node.height : this.bar.node.width;
    this.refresh();
  }
  private refresh(): void {
    if (!this.bar || !this.total) return;
    if (this.bar.mode === 'fill') this.bar.setFill(this.share);
    else if (this.vertical) this.bar.node.height = this.total * this.share;
    else this.bar.node.width = this.total * this.share;
  }
}
