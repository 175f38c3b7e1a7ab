import { type Box, lossAt, type Thing } from '../city/clearing';
import { type Point, stage } from '../engine';

/** Where a guide's hand and words cover least of what one has to read: prices, titles, and what the words are about. */

/** How the hand lies. */
export interface Pose extends Point {
  readonly angle: number;
  /** It comes from the right, or from the left as in a mirror. */
  readonly way: 1 | -1;
}

/** Its finger and its palm: how far from the fingertip they are, and how large. */
const PARTS = [
  [20, 20],
  [62, 56],
] as const;
/** From the fingertip to the wrist, in degrees. */
const DOWNWARD = -49;
/** The turns that are tried, and what each costs: from below aside, from straight below, from aside, from above. */
const TURNS = [
  [0, 0],
  [-40, 4],
  [46, 5],
  [92, 16],
] as const;
const MIRRORED = 2;
/** The fingertip stays on what it points at, and so near to its middle. */
const [SHARE, FURTHEST] = [0.38, 45];
/** What a step from the middle costs. */
const OFF = 0.12;
/** What lies beyond the screen's edge is lost. */
const CUT = 0.012;

const cutOff = (x: number, y: number, size: number): number => {
  const beyond = (at: number, screen: number) => Math.max(0, Math.min(size, Math.abs(at) + (size - screen) / 2));
  return CUT * size * (beyond(x, stage.size.width) + beyond(y, stage.size.height));
};

/** The middles of the hand's parts and how wide they are; `large` is its scale. */
export const handParts = ({ x, y, angle, way }: Pose, large = 1) =>
  PARTS.map((part) => {
    const [far, size] = part.map((length) => length * large);
    const turn = ((DOWNWARD + angle) * Math.PI) / 180;
    return { x: x + way * far * Math.cos(turn), y: y + far * Math.sin(turn), size };
  });

export function bestPose({ x, y, width, height }: Box, words: readonly Thing[], large = 1): Pose {
  const middle = { x: x + width / 2, y: y + height / 2 };
  const [aside, up] = [width, height].map((size) => Math.min(size * SHARE, FURTHEST));
  let best: { pose: Pose; cost: number } | null = null;
  for (const dx of [0, aside, -aside])
    for (const dy of [0, -up, up])
      for (const [angle, effort] of TURNS)
        for (const way of [1, -1] as const) {
          const pose = { x: middle.x + dx, y: middle.y + dy, angle, way };
          let cost = effort + OFF * Math.hypot(dx, dy) + (way < 0 ? MIRRORED : 0);
          for (const { x, y, size } of handParts(pose, large)) cost += lossAt(words, x, y, size, size) + cutOff(x, y, size);
          if (!best || cost < best.cost) best = { pose, cost };
        }
  return best!.pose;
}

/** How far the words go aside, down and up from whoever says them, in which steps, and what that costs for each unit. */
const STRAY = { aside: 160, down: 160, up: 160, step: 20, cost: 0.15 };
/** Left free at the edges of the screen. */
const EDGE = 6;

/** The best middle for a box of words that belongs to a place. */
export function bestPlace({ x, y }: Point, width: number, height: number, things: readonly Thing[]): Point {
  const [right, top] = [(stage.size.width - width) / 2 - EDGE, (stage.size.height - height) / 2 - EDGE];
  const within = (at: number, edge: number) => Math.max(-edge, Math.min(edge, at));
  let best = { x: within(x, right), y: within(y, top), cost: Number.POSITIVE_INFINITY };
  for (let dx = -STRAY.aside; dx <= STRAY.aside; dx += STRAY.step)
    for (let dy = -STRAY.down; dy <= STRAY.up; dy += STRAY.step) {
      const at = { x: within(x + dx, right), y: within(y + dy, top) };
      const cost = STRAY.cost * Math.hypot(at.x - x, at.y - y) + lossAt(things, at.x, at.y, width, height);
      if (cost < best.cost) best = { ...at, cost };
    }
  return { x: best.x, y: best.y };
}
