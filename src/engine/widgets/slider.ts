import { Component } from '../component';
import type { TouchEvent } from '../input';
import type { Node } from '../node';

/** A knob on a rail; the finger may also touch the rail. */
export class Slider extends Component {
  knob: Node | null = null;
  onSlide: ((slider: Slider) => void) | null = null;
  onRelease: ((slider: Slider) => void) | null = null;
  private share = 0;

  get progress(): number {
    return this.share;
  }
  set progress(value: number) {
    this.share = Math.max(0, Math.min(1, value));
    if (this.knob) this.knob.x = (this.share - this.node.anchorX) * this.node.width;
  }
  override onLoad(): void {
    this.progress = this.share;
    // At an end of the rail, half of the knob lies beside it.
    for (const seen of [this.node, this.knob]) seen?.listen('touchstart', this.slide, this);
    this.node.listen('touchmove', this.slide, this);
    const release = () => this.onRelease?.(this);
    this.node.listen('touchend', release);
    this.node.listen('touchcancel', release);
  }
  private slide(event: TouchEvent): void {
    event.stopPropagation();
    if (!this.enabled) return;
    this.progress = this.node.toNode(event.point).x / this.node.width + this.node.anchorX;
    this.onSlide?.(this);
  }
}
