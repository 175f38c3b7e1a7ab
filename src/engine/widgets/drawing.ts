/*
 * Collects rectangles, circles and paths as a list of shapes in the order of the calls. Every
 * shape takes the colours, line width and opacity set at that moment, so these have to be set
 * before the shape is added. Adding and clearing both end in a touch().
 */
import { Visual } from '../component';

type Stroke =
  | { readonly kind: 'rect'; x: number; y: number; width: number; height: number; radius: number }
  | { readonly kind: 'circle'; x: number; y: number; radius: number }
  | { readonly kind: 'path'; points: readonly number[]; closed: boolean };

interface Shape {
  readonly stroke: Stroke;
  readonly fill: string | null;
  readonly line: string | null;
  readonly lineWidth: number;
  readonly opacity: number;
}

/** Lines and areas drawn by hand, in the node's space with y upward. */
export class Drawing extends Visual {
  shapes: Shape[] = [];
  fillColor: string | null = '#ffffff';
  lineColor: string | null = null;
  lineWidth = 1;
  fillOpacity = 1;

  clear(): void {
    this.shapes = [];
    this.touch();
  }
  private add(stroke: Stroke): void {
    this.shapes.push({
      stroke,
      fill: this.fillColor,
      line: this.lineColor,
      lineWidth: this.lineWidth,
      opacity: this.fillOpacity,
    });
    this.touch();
  }
  rect(x: number, y: number, width: number, height: number, radius = 0): void {
    this.add({ kind: 'rect', x, y, width, height, radius });
  }
  circle(x: number, y: number, radius: number): void {
    this.add({ kind: 'circle', x, y, radius });
  }
  /** Pairs of x and y. */
  path(points: readonly number[], closed = false): void {
    // The array is kept, not copied: changing it later would alter the shape without a touch().
    this.add({ kind: 'path', points, closed });
  }
}
