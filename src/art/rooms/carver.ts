import type { Brush } from '../../engine/picture';
import { Leather } from '../emblem/leather';

type CutOptions = Parameters<Leather['cut']>[2];

/** Edge of a thing drawn at its own size, and how it grows with the thing. */
const [EDGE, GROWTH, WIDEST] = [0.62, 0.45, 0.9];

/** Cuts furniture and small things alike: whatever their size, the cut edge stays about as wide as that of the woman beside them. */
export class Carver extends Leather {
  private readonly base: number;
  constructor(brush: Brush) {
    super(brush);
    this.base = this.zoom;
  }
  private get zoom(): number {
    const { a, b } = this.brush.getTransform();
    return Math.hypot(a, b);
  }
  private fine(width: number): number {
    const scale = this.zoom / this.base;
    return (width * Math.min(WIDEST, EDGE * scale ** GROWTH)) / scale;
  }

  override cut(path: string, colour: string, options: CutOptions = {}): void {
    super.cut(path, colour, { ...options, edge: this.fine(options.edge ?? 3.4) });
  }
  override cord(path: string, colour: string, thick: number, edge = 3): void {
    super.cord(path, colour, thick, this.fine(edge));
  }
  override hole(path: string, colour?: string, edge = 2): void {
    super.hole(path, colour, this.fine(edge));
  }
}
