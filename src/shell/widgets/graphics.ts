import { Component, type Drawing, type TouchEvent } from '../../engine';

/** Draws a line after the finger. */
export class graphics extends Component {
  drawnode!: Drawing;
  private points: number[] = [];

  override onLoad(): void {
    this.node.listen('touchstart', () => {
      this.points = [];
    });
    this.node.listen('touchmove', (event: TouchEvent) => {
      const { x, y } = this.drawnode.node.toNode(event.point);
      // The line so far grows; strokes of earlier touches stay.
      if (this.points.length) this.drawnode.shapes.pop();
      this.points.push(x, y);
      this.drawnode.path(this.points.slice());
    });
  }
}
