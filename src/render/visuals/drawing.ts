/*
 * Turns the shapes of a drawing into Pixi graphics, rebuilding them only when the drawing's
 * version differs from the one last built.
 */
import { Graphics } from 'pixi.js';
import { Drawing } from '../../engine/widgets/drawing';
import type { Part } from '../view';

/** Lines and areas of a drawing. */
class DrawingPart implements Part {
  readonly display = new Graphics();
  private version = -1;
  constructor(private readonly drawing: Drawing) {}

  refresh(): void {
    const { drawing, display } = this;
    // The tint colours what is already built, so a new node colour shows even when the version is
    // unchanged.
    display.tint = drawing.node.color;
    if (drawing.version === this.version) return;
    this.version = drawing.version;
    display.clear();
    // Up is positive in the node's space and negative in Pixi's, where boxes start at their top
    // edge: y 10 with height 30 begins at -40.
    for (const { stroke, fill, line, lineWidth, opacity } of drawing.shapes) {
      if (stroke.kind === 'circle') display.circle(stroke.x, -stroke.y, stroke.radius);
      else if (stroke.kind === 'path')
        display.poly(
          stroke.points.map((value, i) => (i % 2 ? -value : value)),
          stroke.closed,
        );
      else if (stroke.radius > 0)
        display.roundRect(stroke.x, -stroke.y - stroke.height, stroke.width, stroke.height, stroke.radius);
      else display.rect(stroke.x, -stroke.y - stroke.height, stroke.width, stroke.height);
      if (fill && (stroke.kind !== 'path' || stroke.closed)) display.fill({ color: fill, alpha: opacity });
      if (line && lineWidth > 0) display.stroke({ color: line, width: lineWidth, alpha: opacity, cap: 'round', join: 'round' });
    }
  }
  free(): void {}
}

export default [Drawing, (drawing: Drawing) => new DrawingPart(drawing)] as const;
