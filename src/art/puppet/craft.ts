import type { SkinPart } from '../../engine/figuredata';
import type { Brush } from '../../engine/picture';
import { dice, GOLD, GOLD_DARK, INK, LIT, mix } from '../brush';
import { openwork, type Pattern } from './patterns';

/** Full for portraits and big figures, battle for about half size, tiny for passers-by: coarser patterns, fewer details. */
export type Size = 'full' | 'battle' | 'tiny';

const DETAIL = { full: 1, battle: 1.7, tiny: 2.4 };
/** Pixels of texture for one unit of the figure. */
const TEXTURE = { full: 1, battle: 0.75, tiny: 0.45 };
const EDGE = { full: 1.8, battle: 2.1, tiny: 2.7 };

export interface Leather {
  readonly colour: string;
  /** How far the upper front goes toward lamp light, and the lower back toward the dark. */
  readonly light?: number;
  readonly dark?: number;
  readonly pattern?: Pattern;
  readonly lit?: string;
  readonly trim?: string;
  readonly band?: number;
  /** Width of the cut edge; 0 leaves it out. */
  readonly edge?: number;
  readonly shadow?: boolean;
  /** Whether the leather's grain is painted. Small things leave it out, since it takes most of the time. */
  readonly grain?: boolean;
}

let grain: OffscreenCanvas | undefined;

/** Fine blotches of tanned hide, painted once and laid over every piece. */
function hide(): OffscreenCanvas {
  if (grain) return grain;
  const side = 128;
  const sheet = new OffscreenCanvas(side, side);
  const brush = sheet.getContext('2d')!;
  const roll = dice('hide');
  const image = brush.createImageData(side, side);
  const coarse = Array.from({ length: 256 }, roll);
  const smooth = (x: number, y: number, cell: number) => {
    const count = side / cell;
    const [i, j] = [Math.floor(x / cell), Math.floor(y / cell)];
    const [u, v] = [x / cell - i, y / cell - j];
    const at = (a: number, b: number) => coarse[((a % count) + (b % count) * 17) & 255];
    return (at(i, j) * (1 - u) + at(i + 1, j) * u) * (1 - v) + (at(i, j + 1) * (1 - u) + at(i + 1, j + 1) * u) * v;
  };
  for (let i = 0; i < side * side; i++) {
    const [x, y] = [i % side, Math.floor(i / side)];
    const shade = 128 + (smooth(x, y, 16) - 0.5) * 130 + (smooth(x, y, 8) - 0.5) * 70 + (roll() - 0.5) * 50;
    // Warmer than grey: the lamp shines through the hide.
    image.data.set([shade + 26, shade + 16, shade - 8, 255], i * 4);
  }
  brush.putImageData(image, 0, 0);
  grain = sheet;
  return sheet;
}

const boxes = new Map<string, readonly [number, number, number, number]>();

/** The bounds of a path of absolute pairs of coordinates (M, L, C, Q, Z only). */
function boundsOf(shape: string) {
  const known = boxes.get(shape);
  if (known) return known;
  const numbers = shape.match(/-?[\d.]+/g)!.map(Number);
  const xs = numbers.filter((_, i) => i % 2 === 0);
  const ys = numbers.filter((_, i) => i % 2 === 1);
  const box = [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] as const;
  boxes.set(shape, box);
  return box;
}

/** A puppet cutter's tools: cuts, dyes and punches one part of a figure, around its pivot at (0, 0), y downward. */
export class Craft {
  readonly detail: number;
  readonly edge: number;
  /** Size of the target's pixels, which shadows need: they ignore the brush's scale. */
  private readonly zoom: number;

  constructor(
    readonly brush: Brush,
    readonly size: Size,
    readonly far: boolean,
  ) {
    this.detail = DETAIL[size];
    this.edge = EDGE[size];
    const { a, b } = brush.getTransform();
    this.zoom = Math.hypot(a, b);
    brush.lineJoin = 'round';
    brush.lineCap = 'round';
  }

  /** Limbs on the far side lie in the shade. */
  tone(colour: string): string {
    return this.far ? mix(colour, '#1A0808', 0.3) : colour;
  }

  /** One sheet of dyed leather: fill, openwork, trim, grain and cut edge. */
  piece(shape: string, leather: Leather): void {
    const { brush } = this;
    const path = new Path2D(shape);
    const [left, top, right, bottom] = boundsOf(shape);
    const colour = this.tone(leather.colour);
    const fill = brush.createLinearGradient(right, top, left + (right - left) * 0.2, bottom);
    fill.addColorStop(0, mix(colour, '#FFD77A', leather.light ?? 0.3));
    fill.addColorStop(0.45, colour);
    fill.addColorStop(1, mix(colour, '#2A0A08', leather.dark ?? 0.35));
    brush.save();
    if (leather.shadow !== false) {
      brush.shadowColor = 'rgba(35,10,0,0.5)';
      brush.shadowBlur = 5 * this.zoom;
      brush.shadowOffsetY = 1.5 * this.zoom;
    }
    brush.fillStyle = fill;
    brush.fill(path);
    brush.restore();

    const { pattern, trim, grain = true } = leather;
    if (pattern || trim || grain) this.surface(path, leather, [left, top, right, bottom]);

    const edge = leather.edge ?? this.edge;
    if (edge) this.stroke(path, INK, edge);
  }

  private surface(path: Path2D, leather: Leather, [left, top, right, bottom]: Box): void {
    const { brush } = this;
    brush.save();
    brush.clip(path);
    if (leather.pattern) openwork(brush, leather.pattern, [left, top, right, bottom], this.detail, this.tone(leather.lit ?? LIT));
    if (leather.trim) this.band(path, this.tone(leather.trim), leather.band ?? 4.2);
    if (leather.grain !== false) {
      brush.globalCompositeOperation = 'overlay';
      brush.globalAlpha = 0.34;
      brush.fillStyle = brush.createPattern(hide(), 'repeat')!;
      brush.fillRect(left, top, right - left, bottom - top);
    }
    brush.restore();
  }

  private band(path: Path2D, colour: string, width: number): void {
    const { brush } = this;
    brush.lineWidth = 2 * width + 2.4;
    brush.strokeStyle = INK;
    brush.stroke(path);
    brush.lineWidth = 2 * width;
    brush.strokeStyle = colour;
    brush.stroke(path);
    if (this.size !== 'full' || width < 3) return;
    brush.lineWidth = width * 1.12;
    brush.strokeStyle = mix(colour, '#3A1408', 0.55);
    brush.setLineDash([0.01, width * 1.35]);
    brush.stroke(path);
    brush.setLineDash([]);
  }

  private stroke(path: Path2D, colour: string, width: number): void {
    const { brush } = this;
    brush.lineWidth = width;
    brush.strokeStyle = this.tone(colour);
    brush.stroke(path);
  }

  line(shape: string, colour: string = INK, width = 1.2): void {
    this.stroke(new Path2D(shape), colour, width);
  }

  fill(shape: string, colour: string): void {
    this.brush.fillStyle = this.tone(colour);
    this.brush.fill(new Path2D(shape));
  }

  /** Draws only inside a shape. */
  inside(shape: string, draw: () => void): void {
    this.brush.save();
    this.brush.clip(new Path2D(shape));
    draw();
    this.brush.restore();
  }

  /** A bead or stud with its own light. */
  bead(x: number, y: number, radius: number, colour: string, edge = 1.3): void {
    const { brush } = this;
    const shine = brush.createRadialGradient(x + radius * 0.3, y - radius * 0.35, 0, x, y, radius);
    shine.addColorStop(0, mix(this.tone(colour), '#FFF6DC', 0.5));
    shine.addColorStop(0.6, this.tone(colour));
    shine.addColorStop(1, mix(this.tone(colour), '#2A0A08', 0.2));
    brush.beginPath();
    brush.arc(x, y, radius, 0, Math.PI * 2);
    brush.fillStyle = shine;
    brush.fill();
    if (!edge) return;
    brush.lineWidth = edge;
    brush.strokeStyle = INK;
    brush.stroke();
  }

  /** The house's spiral with its tail, as a punched line. */
  curl(x: number, y: number, radius: number, colour: string = LIT, mirrored = false, width = radius * 0.34): void {
    const { brush } = this;
    const side = mirrored ? -1 : 1;
    brush.beginPath();
    for (let i = 0; i <= 18; i++) {
      const angle = -0.4 + (i / 18) * Math.PI * 2.6;
      const r = radius * (0.2 + (0.8 * i) / 18);
      brush.lineTo(x + side * Math.cos(angle) * r, y + Math.sin(angle) * r);
    }
    brush.lineWidth = width;
    brush.strokeStyle = this.tone(colour);
    brush.lineTo(x - side * radius * 1.5, y + radius * 1.15);
    brush.stroke();
  }

  flower(x: number, y: number, radius: number, colour: string, heart: string = GOLD, edge = 0): void {
    const { brush } = this;
    brush.beginPath();
    for (let i = 0; i < 5; i++) {
      const angle = -Math.PI / 2 + (i * Math.PI * 2) / 5;
      const [px, py] = [x + Math.cos(angle) * radius * 0.58, y + Math.sin(angle) * radius * 0.58];
      brush.moveTo(px + radius * 0.42, py);
      brush.arc(px, py, radius * 0.42, 0, Math.PI * 2);
    }
    if (edge) {
      brush.lineWidth = edge * 2;
      brush.strokeStyle = INK;
      brush.stroke();
    }
    brush.fillStyle = this.tone(colour);
    brush.fill();
    brush.beginPath();
    brush.arc(x, y, radius * 0.26, 0, Math.PI * 2);
    brush.fillStyle = this.tone(heart);
    brush.fill();
  }

  /** Hanging threads under a bead. */
  tassel(x: number, y: number, length: number, width: number, colour: string, knot = 2.2): void {
    const [left, right, foot] = [x - width / 2, x + width / 2, y + length];
    this.piece(`M ${x - width * 0.3} ${y} L ${x + width * 0.3} ${y} L ${right} ${foot} L ${left} ${foot} Z`, {
      colour,
      shadow: false,
      edge: 1,
    });
    if (width > 5)
      this.line(
        `M ${x} ${y + 3} L ${x} ${foot - 1} M ${x - width / 5} ${y + 4} L ${x - width / 4} ${foot - 1} M ${x + width / 5} ${y + 4} L ${x + width / 4} ${foot - 1}`,
        mix(colour, INK, 0.6),
        0.6,
      );
    if (knot) this.bead(x, y, knot, GOLD, 1);
  }

  /** A ribbon or cord of even width along a line. */
  ribbon(shape: string, width: number, colour: string, dots = ''): void {
    const path = new Path2D(shape);
    const { brush } = this;
    brush.save();
    brush.lineCap = 'butt';
    this.stroke(path, INK, width + this.edge * 1.6);
    this.stroke(path, colour, width);
    if (dots) {
      brush.lineCap = 'round';
      brush.setLineDash([0.01, 6]);
      this.stroke(path, dots, 1.5);
    }
    brush.restore();
  }
}

type Word = string | number | boolean;
export type Box = readonly [left: number, top: number, right: number, bottom: number];

export interface View {
  readonly size: Size;
  readonly far?: boolean;
}

/** Declares how one kind of part is painted. Its picture's key holds everything the painting depends on. */
export function cut<Args extends readonly Word[]>(name: string, box: Box, paint: (craft: Craft, ...args: Args) => void) {
  const [left, top, right, bottom] = box;
  return ({ size, far = false }: View, ...args: Args): SkinPart => {
    const share = TEXTURE[size];
    return {
      picture: {
        key: `puppet/${name}/${[size, far ? 'far' : 'near', ...args].join('/')}`,
        width: Math.ceil((right - left) * share),
        height: Math.ceil((bottom - top) * share),
        paint: (brush) => {
          brush.save();
          brush.scale(share, share);
          brush.translate(-left, -top);
          paint(new Craft(brush, size, far), ...args);
          brush.restore();
        },
      },
      pivotX: -left * share,
      pivotY: -top * share,
      scale: 1 / share,
    };
  };
}

/** Hides a place that an animation or a costume fills. */
export const NONE: SkinPart = { picture: { key: 'puppet/none', width: 1, height: 1, paint: () => {} }, pivotX: 0, pivotY: 0 };

export { GOLD, GOLD_DARK, INK, LIT, mix };
