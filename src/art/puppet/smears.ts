import type { SkinPart } from '../../engine/figuredata';
import { fade } from '../brush';
import { cut, GOLD, INK, mix, type Size } from './craft';

type Point = readonly [x: number, y: number];
/** Pairs of points: the blade's tip, and where the smear ends further down. */
type Path = readonly (readonly Point[])[];

const fixed = (points: readonly Point[]) => points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join(' L ');

/** From the tip toward the other edge of the smear. */
const inward = ([tip, root]: readonly Point[], share: number): Point => [
  tip[0] + (root[0] - tip[0]) * share,
  tip[1] + (root[1] - tip[1]) * share,
];

/** The way of a blade as a cut-out: dark edge, the owner's colour, gold, and white along the tip. */
export function smear(key: string, size: Size, path: Path, accent: string, thrust: boolean): SkinPart {
  const all = path.flat();
  const [xs, ys] = [all.map(([x]) => x), all.map(([, y]) => y)];
  const box = [Math.min(...xs) - 4, Math.min(...ys) - 4, Math.max(...xs) + 4, Math.max(...ys) + 4] as const;
  const [tail, front] = [path[0][0], path[path.length - 1][0]];
  return cut<[string]>(`smear/${key}`, box, ({ brush }, colour) => {
    const fill = (dye: string) => {
      const light = brush.createLinearGradient(tail[0], tail[1], front[0], front[1]);
      light.addColorStop(0, fade(dye, thrust ? 0.4 : 0));
      light.addColorStop(0.4, fade(dye, thrust ? 0.9 : 0.68));
      light.addColorStop(1, fade(dye, 0.92));
      return light;
    };
    const band = (share: number) => {
      const edge = path.map((pair, i) => inward(pair, share * Math.min(1, (i / (path.length - 1)) * 1.3)));
      return new Path2D(`M ${fixed(path.map(([tip]) => tip))} L ${fixed(edge.reverse())} Z`);
    };
    brush.lineWidth = 3;
    brush.strokeStyle = fill(mix(colour, INK, 0.6));
    brush.stroke(band(1));
    for (const [share, dye] of [
      [1, colour],
      [0.72, GOLD],
      [0.42, '#FFF8E4'],
    ] as const) {
      brush.fillStyle = fill(dye);
      brush.fill(band(share));
    }
  })({ size }, accent);
}

/** A thrust leaves a spindle of light beyond its point. */
export const spindle = (tip: Point, [x, y]: Point, width = 10): Path => {
  const [length, across] = [Math.hypot(x, y), width / Math.hypot(x, y)];
  return Array.from({ length: 9 }, (_, i) => {
    const along = i / 8;
    const half = Math.sin(Math.PI * along ** 1.6) * across;
    const [px, py] = [tip[0] + x * (along - 0.58), tip[1] + y * (along - 0.58)];
    return length ? [[px + y * half, py - x * half] as const, [px - y * half, py + x * half] as const] : [[px, py] as const];
  });
};
