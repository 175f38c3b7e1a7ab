import { Component, DESIGN, stage } from '../../engine';

/** Tall screens cut a scenery at both sides: what stands there moves inward until all of it can be seen. */
export class insight extends Component {
  /** Half of its width. */
  half = 62;
  private home: number | null = null;

  override onResize(): void {
    const { width, height } = stage.size;
    const edge = (width * Math.min(1, DESIGN.height / height)) / 2 - this.half;
    this.home ??= this.node.x;
    this.node.x = Math.max(-edge, Math.min(edge, this.home));
  }
}
