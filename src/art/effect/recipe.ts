import type { Ease, FigureAnimation, Key } from '../../engine/figuredata';
import type { Picture } from '../../engine/picture';
import { dice } from '../brush';
import type { ToneName } from './pieces';
import * as cut from './pieces';

export type Property = FigureAnimation['tracks'][number]['property'];
export type Moves = Partial<Record<Property | 'scale', readonly Key[]>>;

/** One cut-out of an effect: where it rests and how it moves. */
export interface Bit {
  readonly picture: Picture;
  readonly x?: number;
  readonly y?: number;
  readonly angle?: number;
  readonly scale?: number;
  readonly moves: Moves;
  /** Motion in the endless loop, for effects that stay. */
  readonly idle?: Moves;
  /** Motions for further clips, by the ending of the clip's name. */
  readonly more?: Readonly<Record<string, Moves>>;
  /** Whether it stands on its foot and grows from there. */
  readonly grows?: boolean;
  /** Its place on the way from the striker (0) to the struck (1). */
  readonly way?: number | readonly Key[];
}

export interface Recipe {
  readonly duration: number;
  /** When the blow lands. */
  readonly hit?: number;
  readonly bits: readonly Bit[];
  /** Length of the steady loop; only for effects that stay after their entry. */
  readonly loop?: number;
}

export const keys = (...all: (readonly [number, number, Ease?])[]): readonly Key[] => all;
export const show = (from: number, full: number, hold: number, end: number) => keys([from, 0], [full, 1], [hold, 1], [end, 0]);
export const grow = (from: number, to: number, small: number, large: number, ease: Ease = 'out') =>
  keys([from, small, ease], [to, large]);

/** Small things flung from a middle: each flies its own way and fades. */
export function fling(
  picture: Picture,
  count: number,
  start: number,
  far: number,
  seconds: number,
  seed: string,
  fall = 0,
): Bit[] {
  const roll = dice(seed);
  return Array.from({ length: count }, (_, i) => {
    const turn = (i / count) * Math.PI * 2 + roll() * 0.5;
    const reach = far * (0.6 + roll() * 0.5);
    const from = start + roll() * 0.05;
    const end = from + seconds * (0.7 + roll() * 0.3);
    return {
      picture,
      scale: 0.6 + roll() * 0.6,
      angle: (turn * 180) / Math.PI,
      moves: {
        x: keys([from, 0, 'out'], [end, Math.cos(turn) * reach]),
        y: keys(
          [from, 0, 'out'],
          [(from + end) / 2, Math.sin(turn) * reach * 0.7 + fall * 0.3, 'in'],
          [end, Math.sin(turn) * reach - fall],
        ),
        angle: keys([from, 0], [end, (roll() - 0.5) * 260]),
        opacity: show(from, from + 0.03, end - seconds * 0.4, end),
      },
    };
  });
}

/** Things that rise or fall through a column, one after another. */
export function stream(
  picture: Picture,
  count: number,
  seconds: number,
  width: number,
  from: number,
  to: number,
  seed: string,
  spin = 0,
): Bit[] {
  const roll = dice(seed);
  return Array.from({ length: count }, (_, i) => {
    const start = (i / count) * seconds * 0.5;
    const end = start + seconds * (0.45 + roll() * 0.05);
    const sway = (roll() - 0.5) * 60;
    return {
      picture,
      x: (roll() - 0.5) * width,
      scale: 0.6 + roll() * 0.6,
      angle: spin ? roll() * 360 : 0,
      moves: {
        y: keys([start, from], [end, to]),
        x: keys([start, 0, 'inout'], [(start + end) / 2, sway, 'inout'], [end, 0]),
        angle: keys([start, 0], [end, spin * (roll() < 0.5 ? -1 : 1)]),
        opacity: show(start, start + Math.min(0.12, (end - start) * 0.3), end - Math.min(0.2, (end - start) * 0.4), end),
      },
    };
  });
}

export const flash = (tone: ToneName, start: number, size = 1, y = 0): Bit => ({
  picture: cut.glow(tone),
  y,
  scale: size,
  moves: { scale: grow(start, start + 0.2, 0.3, 1.15), opacity: show(start, start + 0.05, start + 0.16, start + 0.42) },
});
export const star = (tone: ToneName, start: number, size = 1, x = 0, y = 0): Bit => ({
  picture: cut.burst(tone),
  x,
  y,
  scale: size,
  moves: {
    scale: grow(start, start + 0.16, 0.2, 1, 'backout'),
    angle: keys([start, -14], [start + 0.4, 10]),
    opacity: show(start, start + 0.03, start + 0.2, start + 0.38),
  },
});

export type Make = (tone: ToneName, seed: string) => Recipe;
