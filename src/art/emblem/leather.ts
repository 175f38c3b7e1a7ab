import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_DARK, INK, mix } from '../brush';

export type Openwork = 'scales' | 'coins' | 'clouds' | 'flowers' | 'waves' | 'mesh';

interface CutOptions {
  /** Holes cut through the leather and lit from behind. */
  readonly openwork?: Openwork;
  /** Width of a sewn band inside the edge. */
  readonly trim?: number;
  readonly trimColour?: string;
  readonly edge?: number;
  /** How strongly light and shade model the part, from 0 to 1. */
  readonly depth?: number;
}

/** Colours that tell one emblem from its sisters: cloth, second cloth and fittings. */
export interface Tint {
  readonly main: string;
  readonly other: string;
  readonly metal: string;
}

export type Motif = (leather: Leather, tint: Tint) => void;

export const STEEL = '#C2C8C0';
export const WOOD = '#9A6236';
export const CREAM = '#F7ECCB';
export const SILK = '#D8402A';

export const disc = (x: number, y: number, radius: number, flat = 1) =>
  `M${x - radius} ${y}a${radius} ${radius * flat} 0 1 0 ${radius * 2} 0a${radius} ${radius * flat} 0 1 0 ${-radius * 2} 0Z`;

export const box = (x: number, y: number, width: number, height: number, round = 3) =>
  `M${x + round} ${y}h${width - round * 2}q${round} 0 ${round} ${round}v${height - round * 2}q0 ${round} ${-round} ${round}h${-(width - round * 2)}q${-round} 0 ${-round} ${-round}v${-(height - round * 2)}q0 ${-round} ${round} ${-round}Z`;

/** A closed shape from its right half, which runs from the axis x = 0 at the top to the axis at the foot (M, L, Q and C only). */
export function twin(half: string): string {
  const steps = [...half.matchAll(/([MLQC])([^MLQC]*)/g)].map(([, kind, rest]) => ({
    kind,
    at: (rest.match(/-?[\d.]+/g) ?? []).map(Number),
  }));
  let back = '';
  for (let i = steps.length - 1; i > 0; i--) {
    const points = [...steps[i - 1].at.slice(-2), ...steps[i].at];
    const pairs: string[] = [];
    for (let n = points.length - 4; n >= 0; n -= 2) pairs.push(`${-points[n]} ${points[n + 1]}`);
    back += steps[i].kind + pairs.join(' ');
  }
  return `${half}${back}Z`;
}

/** A star, flower or cog: `count` points that reach from `inner` to `outer`. */
export function star(x: number, y: number, count: number, outer: number, inner: number, turn = -Math.PI / 2): string {
  const points = Array.from({ length: count * 2 }, (_, i) => {
    const [angle, reach] = [turn + (i * Math.PI) / count, i % 2 ? inner : outer];
    return `${(x + Math.cos(angle) * reach).toFixed(2)} ${(y + Math.sin(angle) * reach).toFixed(2)}`;
  });
  return `M${points.join('L')}Z`;
}

/** Round petals about a middle. */
export function petals(x: number, y: number, count: number, reach: number, turn = -Math.PI / 2): string {
  const at = (angle: number, r: number) => `${(x + Math.cos(angle) * r).toFixed(2)} ${(y + Math.sin(angle) * r).toFixed(2)}`;
  const half = Math.PI / count;
  let path = `M${at(turn - half, reach * 0.55)}`;
  for (let i = 0; i < count; i++) {
    const angle = turn + i * half * 2;
    path += `C${at(angle - half * 1.15, reach * 1.08)} ${at(angle - half * 0.25, reach * 1.12)} ${at(angle, reach * 0.96)}`;
    path += `C${at(angle + half * 0.25, reach * 1.12)} ${at(angle + half * 1.15, reach * 1.08)} ${at(angle + half, reach * 0.55)}`;
  }
  return `${path}Z`;
}

/** Cuts, colours and stacks leather parts as the puppet makers do. The origin is the emblem's middle; it reaches 58 each way. */
export class Leather {
  constructor(readonly brush: Brush) {}

  cut(path: string, colour: string, { openwork, trim, trimColour = GOLD, edge = 3.4, depth = 1 }: CutOptions = {}): void {
    const { brush } = this;
    const shape = new Path2D(path);
    const scale = Math.hypot(brush.getTransform().a, brush.getTransform().b);
    brush.save();
    brush.shadowColor = 'rgba(35,10,0,0.5)';
    brush.shadowBlur = 5 * scale;
    brush.shadowOffsetY = 2 * scale;
    const light = brush.createLinearGradient(-34, -46, 34, 46);
    light.addColorStop(0, mix(colour, '#FFE6A0', 0.42 * depth));
    light.addColorStop(0.45, colour);
    light.addColorStop(1, mix(colour, '#2A0A08', 0.38 * depth));
    brush.fillStyle = light;
    brush.fill(shape);
    brush.restore();
    if (openwork || trim) {
      brush.save();
      brush.clip(shape);
      if (openwork) this.punch(openwork, colour);
      if (trim) {
        brush.lineJoin = 'round';
        brush.lineWidth = trim * 2 + 3;
        brush.strokeStyle = mix(colour, INK, 0.75);
        brush.stroke(shape);
        const shine = brush.createLinearGradient(-40, -50, 40, 50);
        shine.addColorStop(0, mix(trimColour, '#FFF4C8', 0.6));
        shine.addColorStop(0.5, trimColour);
        shine.addColorStop(1, mix(trimColour, GOLD_DARK, 0.7));
        brush.lineWidth = trim * 2;
        brush.strokeStyle = shine;
        brush.stroke(shape);
      }
      brush.restore();
    }
    brush.lineJoin = 'round';
    brush.lineWidth = edge;
    brush.strokeStyle = INK;
    brush.stroke(shape);
  }

  /** The openwork is laid over the whole emblem; the clip keeps what belongs to the part. */
  private punch(kind: Openwork, colour: string): void {
    const { brush } = this;
    const lit = fade('#FFE8B4', 0.78);
    brush.lineCap = 'round';
    brush.strokeStyle = lit;
    brush.fillStyle = lit;
    brush.lineWidth = 1.9;
    const pitch = { scales: 11, coins: 15, clouds: 21, flowers: 19, waves: 13, mesh: 12 }[kind];
    for (let row = 0, y = -58; y < 62; y += pitch * (kind === 'scales' ? 0.62 : 0.86), row++) {
      for (let x = -62 + (row % 2) * (pitch / 2); x < 64; x += pitch) {
        brush.beginPath();
        if (kind === 'scales') brush.arc(x, y, pitch * 0.5, 0.1, Math.PI - 0.1);
        else if (kind === 'waves') brush.arc(x, y + pitch * 0.3, pitch * 0.46, Math.PI, 0);
        else if (kind === 'coins') {
          brush.arc(x, y, pitch * 0.42, 0, Math.PI * 2);
          brush.rect(x - 1.6, y - 1.6, 3.2, 3.2);
        } else if (kind === 'mesh') {
          brush.moveTo(x - pitch * 0.36, y + pitch * 0.26);
          brush.lineTo(x, y - pitch * 0.34);
          brush.lineTo(x + pitch * 0.36, y + pitch * 0.26);
        } else if (kind === 'clouds') curl(brush, x, y, pitch * 0.34, 1.4, row, row % 2 === 1);
        else {
          for (let i = 0; i < 5; i++) {
            const angle = (i * Math.PI * 2) / 5 - Math.PI / 2;
            brush.moveTo(x + Math.cos(angle) * 4 + 2.5, y + Math.sin(angle) * 4);
            brush.arc(x + Math.cos(angle) * 4, y + Math.sin(angle) * 4, 2.5, 0, Math.PI * 2);
          }
          brush.fill();
          brush.fillStyle = colour;
          brush.beginPath();
          brush.arc(x, y, 1.5, 0, Math.PI * 2);
          brush.fill();
          brush.fillStyle = lit;
          continue;
        }
        brush.stroke();
      }
    }
  }

  /** A cord, rod or thin limb: a coloured stroke with the dark cut edge on both sides. */
  cord(path: string, colour: string, thick: number, edge = 3): void {
    const { brush } = this;
    const shape = new Path2D(path);
    brush.lineCap = 'round';
    brush.lineJoin = 'round';
    brush.lineWidth = thick + edge * 2;
    brush.strokeStyle = INK;
    brush.stroke(shape);
    brush.lineWidth = thick;
    brush.strokeStyle = colour;
    brush.stroke(shape);
  }

  /** A drawn line without an edge. */
  line(path: string, colour = INK, thick = 2.4): void {
    const { brush } = this;
    brush.lineCap = 'round';
    brush.lineJoin = 'round';
    brush.lineWidth = thick;
    brush.strokeStyle = colour;
    brush.stroke(new Path2D(path));
  }

  /** A hole that the lamp shines through. */
  hole(path: string, colour = '#FFE8B4', edge = 2): void {
    const { brush } = this;
    const shape = new Path2D(path);
    brush.fillStyle = colour;
    brush.fill(shape);
    brush.lineWidth = edge;
    brush.strokeStyle = INK;
    brush.stroke(shape);
  }

  spiral(x: number, y: number, radius: number, colour = '#FFE8B4', thick = 2.4, start = 0, mirrored = false): void {
    const { brush } = this;
    brush.lineCap = 'round';
    brush.lineWidth = thick;
    brush.strokeStyle = colour;
    curl(brush, x, y, radius, 1.5, start, mirrored);
    brush.stroke();
  }

  rivet(x: number, y: number, radius = 4, colour = GOLD): void {
    this.cut(disc(x, y, radius), colour, { edge: 2.2 });
  }

  /** A silk tassel that hangs down from (x, y). */
  tassel(x: number, y: number, length = 22, colour = SILK): void {
    this.cut(`M${x - 3.5} ${y}L${x - 6} ${y + length}L${x + 6} ${y + length}L${x + 3.5} ${y}Z`, colour, { edge: 2.4 });
    this.rivet(x, y, 4);
  }

  /** Draws what follows turned (in degrees), scaled and moved. */
  at(x: number, y: number, turn: number, scale: number, draw: () => void): void {
    const { brush } = this;
    brush.save();
    brush.translate(x, y);
    brush.rotate((turn * Math.PI) / 180);
    brush.scale(scale, scale);
    draw();
    brush.restore();
  }

  /** Draws the same on both sides of the axis. */
  both(draw: () => void): void {
    draw();
    this.brush.save();
    this.brush.scale(-1, 1);
    draw();
    this.brush.restore();
  }
}
