import type { Brush } from '../../engine/picture';
import { dice, GOLD_DARK, mix, scoop } from '../brush';

type Tile = OffscreenCanvas | HTMLCanvasElement;

/** Grain is costly, so each kind is baked once onto a tile that repeats without a seam. */
const tiles = new Map<string, Tile>();

function tile(name: string, width: number, height: number, paint: (brush: Brush) => void): Tile {
  const known = tiles.get(name);
  if (known) return known;
  const canvas = typeof OffscreenCanvas === 'undefined' ? document.createElement('canvas') : new OffscreenCanvas(width, height);
  canvas.width = width;
  canvas.height = height;
  const brush = canvas.getContext('2d') as Brush | null;
  if (brush) paint(brush);
  tiles.set(name, canvas);
  return canvas;
}

/** Smooth noise from 0 to 1 that repeats after `columns` × `rows` cells. */
function noise(seed: string, columns: number, rows: number): (x: number, y: number) => number {
  const roll = dice(seed);
  const values = Float64Array.from({ length: columns * rows }, roll);
  const ease = (t: number) => t * t * (3 - 2 * t);
  // Runs for each pixel while the game starts: taking lists apart here would make it half as fast.
  return (x, y) => {
    const left = Math.floor(x);
    const top = Math.floor(y);
    const u = ease(x - left);
    const v = ease(y - top);
    const from = left % columns;
    const to = (left + 1) % columns;
    const upper = (top % rows) * columns;
    const lower = ((top + 1) % rows) * columns;
    const above = values[upper + from] * (1 - u) + values[upper + to] * u;
    return above * (1 - v) + (values[lower + from] * (1 - u) + values[lower + to] * u) * v;
  };
}

/** Fills a tile's pixels with one colour whose opacity, 0 to 1, comes from `opacity`. */
function dust(
  brush: Brush,
  width: number,
  height: number,
  dark: number[],
  light: number[],
  opacity: (x: number, y: number) => number,
) {
  const image = brush.createImageData(width, height);
  const { data } = image;
  for (let y = 0, i = 0; y < height; y++) {
    for (let x = 0; x < width; x++, i += 4) {
      const value = opacity(x, y);
      const colour = value < 0 ? light : dark;
      data[i] = colour[0];
      data[i + 1] = colour[1];
      data[i + 2] = colour[2];
      data[i + 3] = Math.abs(value) * 255;
    }
  }
  brush.putImageData(image, 0, 0);
}

const PAPER_TILE = 320;

const paperTile = () =>
  tile('paper', PAPER_TILE, PAPER_TILE, (brush) => {
    const [broad, middle] = [noise('paper broad', 4, 4), noise('paper middle', 13, 13)];
    const roll = dice('paper fibre');
    dust(brush, PAPER_TILE, PAPER_TILE, [176, 116, 40], [255, 250, 226], (x, y) => {
      const cloud =
        broad((x * 4) / PAPER_TILE, (y * 4) / PAPER_TILE) * 0.6 + middle((x * 13) / PAPER_TILE, (y * 13) / PAPER_TILE) * 0.4;
      return (cloud - 0.5) * 0.22 + (roll() - 0.5) * 0.07;
    });
    for (let i = 0; i < 150; i++) {
      const [x, y, angle, length] = [roll() * PAPER_TILE, roll() * PAPER_TILE, roll() * Math.PI, 6 + roll() * 13];
      const bend = (roll() - 0.5) * 8;
      brush.strokeStyle = roll() < 0.45 ? `rgba(255,252,236,${0.2 + roll() * 0.2})` : `rgba(160,108,48,${0.08 + roll() * 0.11})`;
      brush.lineWidth = 0.5 + roll() * 0.4;
      for (const [dx, dy] of [
        [0, 0],
        [-PAPER_TILE, 0],
        [0, -PAPER_TILE],
        [-PAPER_TILE, -PAPER_TILE],
      ]) {
        brush.beginPath();
        brush.moveTo(x + dx, y + dy);
        const [ex, ey] = [x + dx + Math.cos(angle) * length, y + dy + Math.sin(angle) * length];
        brush.quadraticCurveTo((x + dx + ex) / 2 + bend, (y + dy + ey) / 2 - bend, ex, ey);
        brush.stroke();
      }
    }
  });

const woodTile = () =>
  tile('wood', 512, 128, (brush) => {
    const [streaks, threads, wave] = [noise('wood streaks', 5, 30), noise('wood threads', 12, 90), noise('wood wave', 3, 4)];
    dust(brush, 512, 128, [14, 4, 2], [176, 104, 58], (x, y) => {
      const bent = (((y + wave((x * 3) / 512, (y * 4) / 128) * 9) % 128) + 128) % 128;
      const grain = streaks((x * 5) / 512, (bent * 30) / 128) * 0.6 + threads((x * 12) / 512, (bent * 90) / 128) * 0.4;
      return (grain - 0.5) * 0.85;
    });
  });

const leatherTile = () =>
  tile('leather', 128, 128, (brush) => {
    const [spots, fine] = [noise('leather spots', 9, 9), noise('leather fine', 40, 40)];
    dust(brush, 128, 128, [30, 10, 4], [255, 240, 200], (x, y) => {
      return (spots((x * 9) / 128, (y * 9) / 128) * 0.55 + fine((x * 40) / 128, (y * 40) / 128) * 0.45 - 0.5) * 0.55;
    });
  });

const grains = { paper: paperTile, wood: woodTile, leather: leatherTile };

/** Lays one of the house's grains over whatever the current clip holds. */
export function grain(brush: Brush, kind: keyof typeof grains, width: number, height: number, strength = 1): void {
  const pattern = brush.createPattern(grains[kind](), 'repeat');
  if (!pattern) return;
  brush.save();
  brush.globalAlpha *= strength;
  brush.fillStyle = pattern;
  brush.fillRect(0, 0, width, height);
  brush.restore();
}

/** Colour stops from the start of the line to its end, evenly spread. */
export function blend(brush: Brush, x0: number, y0: number, x1: number, y1: number, ...colours: string[]): CanvasGradient {
  const gradient = brush.createLinearGradient(x0, y0, x1, y1);
  for (const [i, colour] of colours.entries()) gradient.addColorStop(i / Math.max(1, colours.length - 1), colour);
  return gradient;
}

export function glow(brush: Brush, x: number, y: number, radius: number, ...colours: string[]): CanvasGradient {
  const gradient = brush.createRadialGradient(x, y, 0, x, y, radius);
  for (const [i, colour] of colours.entries()) gradient.addColorStop(i / Math.max(1, colours.length - 1), colour);
  return gradient;
}

/** Gold never is one flat yellow: light runs over it aslant. */
export function gold(brush: Brush, x: number, y: number, width: number, height: number): CanvasGradient {
  return blend(brush, x, y, x + width, y + height, '#FFE9A6', '#C98F35', '#FFE08A', '#B87A28', '#F6CE74');
}

/** A scooped gold line with the thin dark line beneath that makes it stand out. */
export function goldLine(brush: Brush, x: number, y: number, width: number, height: number, radius: number, thick = 1.5): void {
  brush.lineWidth = thick;
  brush.strokeStyle = 'rgba(30,10,4,0.6)';
  scoop(brush, x, y + 1, width, height, radius);
  brush.stroke();
  brush.strokeStyle = gold(brush, x, y, width, height);
  scoop(brush, x, y, width, height, radius);
  brush.stroke();
}

/** Drops a soft shadow under the path that `shape` leaves open, and fills it. */
export function raised(
  brush: Brush,
  shape: () => void,
  fill: string | CanvasGradient,
  blur: number,
  down: number,
  colour = 'rgba(35,10,0,0.5)',
) {
  brush.save();
  // Canvas shadows ignore the transform, so they have to be scaled by hand.
  const scale = brush.getTransform().a;
  brush.shadowColor = colour;
  brush.shadowBlur = blur * scale;
  brush.shadowOffsetY = down * scale;
  brush.fillStyle = fill;
  shape();
  brush.fill();
  brush.restore();
}

/** Lacquered wood with its grain, light along the top and dark at the foot, inside the path of `shape`. */
export function wood(
  brush: Brush,
  shape: () => void,
  x: number,
  y: number,
  width: number,
  height: number,
  base = '#3A1B12',
): void {
  brush.save();
  shape();
  brush.clip();
  brush.fillStyle = base;
  brush.fillRect(x, y, width, height);
  grain(brush, 'wood', x + width, y + height, 0.75);
  brush.fillStyle = blend(
    brush,
    0,
    y,
    0,
    y + height,
    'rgba(255,214,160,0.16)',
    'rgba(255,214,160,0.03)',
    'rgba(0,0,0,0.08)',
    'rgba(0,0,0,0.42)',
  );
  brush.fillRect(x, y, width, height);
  brush.restore();
}

/** Rice paper inside the path of `shape`: cloudy, hairy, lit in the middle and darker towards its edge. */
export function paper(
  brush: Brush,
  shape: () => void,
  x: number,
  y: number,
  width: number,
  height: number,
  tint = '#F3E6C8',
  edge = 0.24,
): void {
  brush.save();
  shape();
  brush.clip();
  brush.fillStyle = tint;
  brush.fillRect(x, y, width, height);
  grain(brush, 'paper', x + width, y + height);
  const reach = Math.hypot(width, height) / 2;
  brush.fillStyle = glow(
    brush,
    x + width / 2,
    y + height / 2,
    reach,
    'rgba(255,250,228,0.3)',
    'rgba(255,250,228,0.12)',
    `rgba(168,108,36,${edge * 0.2})`,
    `rgba(168,108,36,${edge})`,
  );
  brush.fillRect(x, y, width, height);
  brush.restore();
}

/** A polished metal ring: dark cut edges on both sides and light from the upper left. */
export function ring(brush: Brush, x: number, y: number, radius: number, thick: number, metal?: string): void {
  const [light, base, deep] = metal
    ? [mix(metal, '#FFFFFF', 0.45), metal, mix(metal, '#1E0A06', 0.45)]
    : ['#FFE9A6', '#D79A34', GOLD_DARK];
  brush.lineWidth = thick + 2.4;
  brush.strokeStyle = '#2A120A';
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.stroke();
  brush.lineWidth = thick;
  brush.strokeStyle = blend(brush, x - radius, y - radius, x + radius, y + radius, light, base, light, deep, base);
  brush.stroke();
}
