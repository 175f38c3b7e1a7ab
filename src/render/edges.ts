import { Code, PLAIN } from './dictation';

type Context = OffscreenCanvasRenderingContext2D;

/** What was clipped: there the picture as it was, and the shape's own pixels. */
interface Clip {
  readonly level: number;
  readonly x: number;
  readonly y: number;
  readonly before: Context;
  readonly shape: Context;
}

/**
 * The canvas of a page clips with soft edges, an `OffscreenCanvas` with hard ones. So this class doesn't clip to the shape, but
 * remembers what the canvas held before. When the clip ends, it keeps the new pixels inside the shape and puts the old ones
 * back outside.
 */
export class SoftEdges {
  private level = 0;
  private readonly clips: Clip[] = [];
  constructor(private readonly brush: Context) {}

  save(): void {
    this.level++;
  }
  restore(): void {
    this.end();
    if (this.level > 0) this.level--;
  }
  begin(shape: Shape, rule: CanvasFillRule): void {
    const { brush } = this;
    const at = brush.getTransform();
    const box = boxOf(shape.reach, at, brush.canvas);
    const { x, y, width, height } = box;
    const [before, mask] = [0, 1].map(() => new OffscreenCanvas(width, height).getContext('2d')!);
    before.drawImage(brush.canvas, -x, -y);
    mask.setTransform(at.a, at.b, at.c, at.d, at.e - x, at.f - y);
    mask.fill(shape.path, rule);
    const frame = new Path2D();
    frame.rect(x, y, width, height);
    brush.resetTransform();
    brush.clip(frame);
    brush.setTransform(at);
    this.clips.push({ level: this.level, x, y, before, shape: mask });
  }
  /** Ends the clips of the present level. */
  end(): void {
    const { brush, clips } = this;
    while (clips.at(-1)?.level === this.level) {
      const { x, y, before, shape } = clips.pop()!;
      before.globalCompositeOperation = 'destination-out';
      before.drawImage(shape.canvas, 0, 0);
      brush.save();
      brush.resetTransform();
      Object.assign(brush, { globalAlpha: 1, shadowColor: 'transparent' });
      brush.globalCompositeOperation = 'destination-in';
      brush.drawImage(shape.canvas, x, y);
      brush.globalCompositeOperation = 'lighter';
      brush.drawImage(before.canvas, x, y);
      brush.restore();
    }
  }
  endAll(): void {
    for (; this.level >= 0; this.level--) this.end();
  }
}

/** A path, and points that enclose it; no points if nobody knows how far it reaches. */
export interface Shape {
  readonly path: Path2D;
  readonly reach: readonly number[];
}

/** What lies in the box of these points, a little larger, in whole pixels. */
function boxOf(points: readonly number[], { a, b, c, d, e, f }: DOMMatrix, { width, height }: OffscreenCanvas) {
  if (!points.length) return { x: 0, y: 0, width, height };
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let i = 0; i < points.length; i += 2) {
    const [x, y] = [a * points[i] + c * points[i + 1] + e, b * points[i] + d * points[i + 1] + f];
    [left, top, right, bottom] = [Math.min(left, x), Math.min(top, y), Math.max(right, x), Math.max(bottom, y)];
  }
  const [x, y] = [Math.max(0, Math.floor(left) - 2), Math.max(0, Math.floor(top) - 2)];
  const most = [Math.min(width, Math.ceil(right) + 2) - x, Math.min(height, Math.ceil(bottom) + 2) - y];
  return { x, y, width: Math.max(1, most[0]), height: Math.max(1, most[1]) };
}

/** Makes a shape from an SVG path. How far it reaches is only known if it consists of absolute pairs of coordinates. */
export function shapeOf(path: Path2D, words: string): Shape {
  return { path, reach: /[a-zHVA]/.test(words) ? [] : (words.match(/-?[\d.]+(e-?\d+)?/g) ?? []).map(Number) };
}

/** How many numbers belong to a call that is no part of a path. */
function lengthOf(n: ArrayLike<number>, at: number): number {
  const code = n[at];
  if (code < Code.Size) return 1;
  if (code === Code.Fill || code === Code.Stroke || code === Code.Clip) {
    let length = 2;
    for (let part = 0; part < n[at + 2]; part++) length += 2 + n[at + length + 2];
    return length;
  }
  if (code === Code.LineDash) return 1 + n[at + 1];
  if (code === Code.Gradient) return 3 + n[at + 3];
  if (code === Code.PatternStyle) return 9;
  if (code === Code.DrawImage) return 2 + n[at + 2];
  return code === Code.Size || code === Code.GradientStyle ? 2 : 3;
}

/** The path that was drawn between two places of what was dictated; null when the canvas was turned meanwhile. */
export function drawnShape(n: ArrayLike<number>, from: number, to: number): Shape | null {
  const path = new Path2D();
  const reach: number[] = [];
  const box = (x: number, y: number, w: number, h: number) => reach.push(x, y, x + w, y, x, y + h, x + w, y + h);
  for (let i = from; i < to; ) {
    const code = n[i++];
    if (code === Code.RoundRect) {
      const [x, y, w, h, length] = [n[i], n[i + 1], n[i + 2], n[i + 3], n[i + 4]];
      path.roundRect(
        x,
        y,
        w,
        h,
        Array.from({ length }, (_, at) => n[i + 5 + at]),
      );
      box(x, y, w, h);
      i += 5 + length;
      continue;
    }
    if (code >= Code.Amounts) {
      i += lengthOf(n, i - 1);
      continue;
    }
    const [name, count] = PLAIN[code];
    const v = Array.from({ length: count }, (_, at) => n[i + at]);
    i += count;
    if (name === 'save') continue;
    if (name === 'arc' || name === 'ellipse') {
      const most = name === 'arc' ? v[2] : Math.max(v[2], v[3]);
      box(v[0] - most, v[1] - most, most * 2, most * 2);
    } else if (name === 'rect') box(v[0], v[1], v[2], v[3]);
    else if (name === 'moveTo' || name === 'lineTo' || name === 'quadraticCurveTo' || name === 'bezierCurveTo') reach.push(...v);
    else if (name !== 'closePath') return null;
    (path[name] as (...values: number[]) => void)(...v);
  }
  return { path, reach };
}
