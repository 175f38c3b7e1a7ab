/*
 * Makes the effects that stay with a fighter, such as orbiting stars, flames, vines and shields,
 * together with some that play once. A bit has moves for its entrance and may have idle tracks for
 * the time afterwards; the helper lasting adds the common duration and loop. Idle tracks have to
 * end on the value they began with, within the recipe's loop, or the repeat shows a jump. Bits
 * without idle tracks belong to the entrance alone.
 */
import type { Key } from '../../../engine/figuredata';
import type { Picture } from '../../../engine/picture';
import { dice } from '../../brush';
import type { ToneName } from '../pieces';
import * as cut from '../pieces';
import { type Bit, grow, keys, type Make, type Moves, type Recipe, show, stream } from '../recipe';
import { CHEST, sprout, TOP } from './stage';

/** Small things that circle round him at a height, for ever. */
function orbit(picture: Picture, count: number, radius: number, y: number, seconds: number, scale = 1): Bit[] {
  const steps = 12;
  return Array.from({ length: count }, (_, i) => {
    // Spreads the pieces evenly and counts a full turn in twelve steps. The remainder brings step
    // 12 back to the angle of step 0, so the last key matches the first and the circle closes.
    const at = (k: number) => ((k / steps + i / count) * Math.PI * 2) % (Math.PI * 2);
    const round = (value: (turn: number) => number) =>
      Array.from({ length: steps + 1 }, (_, k) => [(k / steps) * seconds, value(at(k))] as const);
    // The circle is flattened to 0.26 of its height to look level. At the top of the ellipse, the
    // far side, a piece shrinks to 0.75 of its scale and dims to 0.56; at the bottom it grows to
    // 1.25 at full opacity.
    const circling: Moves = {
      x: round((turn) => Math.cos(turn) * radius),
      y: round((turn) => Math.sin(turn) * radius * 0.26),
      scale: round((turn) => scale * (1 - Math.sin(turn) * 0.25)),
      opacity: round((turn) => 0.78 - Math.sin(turn) * 0.22),
    };
    // Hidden throughout the entrance; the circling begins with the idle tracks. The seconds should
    // equal the recipe's loop.
    return { picture, y, moves: { opacity: keys([0, 0]) }, idle: circling };
  });
}

/** A ring on the ground that breathes. */
const halo = (tone: ToneName, scale = 0.72): Bit => ({
  picture: cut.ring(tone),
  y: 4,
  scale,
  moves: { scale: grow(0, 0.4, 0.4, 1), opacity: show(0, 0.1, 0.5, 0.51) },
  idle: {
    scale: keys([0, 1, 'inout'], [1.2, 1.06, 'inout'], [2.4, 1]),
    opacity: keys([0, 0.9, 'inout'], [1.2, 0.6, 'inout'], [2.4, 0.9]),
  },
});

/**
 * Length of one round of the idle tracks. Those written as fractions of it follow a change here,
 * while halo and weaken hold plain numbers that must be changed too.
 */
const LOOP = 2.4;

/** An effect that comes up at once and then stays as it is. */
const lasting = (bits: readonly Bit[]): Recipe => ({ duration: 0.5, loop: LOOP, bits });

/** Arrows through the body: one of the fighter's values rises, or sinks. */
export const arrows =
  (rising: boolean): Make =>
  (tone, seed) => ({
    duration: 0.8,
    hit: 0.4,
    bits: [
      {
        picture: cut.glow(tone),
        y: CHEST * 0.7,
        moves: { scaleX: keys([0, 0.6]), scaleY: keys([0, 1]), opacity: show(0, 0.14, 0.46, 0.76) },
      },
      {
        picture: cut.arrows(tone),
        angle: rising ? 0 : 180,
        y: CHEST * 0.7,
        moves: {
          y: rising ? keys([0, -90, 'out'], [0.5, 30], [0.78, 60]) : keys([0, 80, 'in'], [0.5, -40], [0.78, -70]),
          opacity: show(0, 0.12, 0.5, 0.78),
        },
      },
      ...stream(cut.spark(tone, 30), 6, 0.78, 130, rising ? 10 : TOP * 0.8, rising ? TOP * 0.8 : 10, seed),
    ],
  });

export const heal: Make = (tone, seed) => ({
  duration: 1,
  hit: 0.3,
  bits: [
    { picture: cut.glow(tone), y: CHEST * 0.7, moves: { scale: grow(0, 0.3, 0.4, 1.1), opacity: show(0, 0.14, 0.6, 0.98) } },
    { picture: cut.ring(tone), y: 4, moves: { scale: grow(0, 0.5, 0.3, 0.9), opacity: show(0, 0.1, 0.6, 0.94) } },
    sprout(cut.bloom('rose'), { y: -16 }, 0.8, 0.02, 0.96),
    ...stream(cut.spark(tone, 36), 12, 1, 170, 10, TOP * 0.85, seed),
    ...stream(cut.petal('rose'), 8, 1, 190, 20, TOP * 0.8, `${seed}p`, 180),
  ],
});

export const pillar: Make = (tone, seed) => ({
  duration: 1,
  hit: 0.4,
  bits: [
    { picture: cut.ring(tone), y: 4, moves: { scale: grow(0, 0.4, 0.3, 1), opacity: show(0, 0.1, 0.6, 0.94) } },
    {
      picture: cut.pillar(tone),
      grows: true,
      moves: {
        scaleX: keys([0.04, 0.1, 'backout'], [0.3, 1], [0.66, 1, 'in'], [0.98, 0.1]),
        scaleY: keys([0, 0.9]),
        opacity: show(0.04, 0.14, 0.7, 0.98),
      },
    },
    ...stream(cut.spark(tone), 12, 1, 150, 10, TOP, seed),
  ],
});

/** The shield's egg of light round a body, or the wooden stand-in that takes the blows. */
export const egg: Make = (tone) =>
  lasting([
    {
      picture: cut.egg(tone),
      y: CHEST * 0.92,
      scale: 1.2,
      moves: { scale: keys([0, 0.4, 'backout'], [0.36, 1]), opacity: keys([0, 0], [0.14, 1]) },
      idle: {
        scale: keys([0, 1, 'inout'], [LOOP / 2, 1.03, 'inout'], [LOOP, 1]),
        opacity: keys([0, 1, 'inout'], [LOOP / 2, 0.78, 'inout'], [LOOP, 1]),
      },
    },
  ]);

export const clone: Make = () =>
  lasting([
    {
      picture: cut.dummy(),
      grows: true,
      y: -8,
      moves: {
        scaleY: keys([0, 0.2, 'backout'], [0.36, 1.06]),
        scaleX: keys([0, 1.06]),
        angle: keys([0, 0]),
        opacity: keys([0, 0], [0.1, 1]),
      },
      idle: {
        scale: keys([0, 1.06]),
        angle: keys([0, 0, 'inout'], [LOOP / 4, -1.4, 'inout'], [(LOOP * 3) / 4, 1.4, 'inout'], [LOOP, 0]),
        opacity: keys([0, 1]),
      },
      more: {
        _2: { scaleY: keys([0, 0.7, 'backout'], [0.3, 1.06]), opacity: keys([0, 1]) },
        _3: { angle: keys([0, 0], [0.06, -13, 'out'], [0.2, 7, 'inout'], [0.32, -4, 'inout'], [0.46, 0]), opacity: keys([0, 1]) },
      },
    },
    ...[-1, 1].map(
      (side): Bit => ({
        picture: cut.puff('paper', 150),
        x: side * 40,
        y: 20,
        moves: { x: keys([0, 0, 'out'], [0.5, side * 90]), opacity: show(0, 0.08, 0.26, 0.5) },
      }),
    ),
  ]);

/** Stars circle over the dazed; and a beauty's anger flares up. */
export const daze: Make = (tone, seed) => ({
  ...lasting([
    ...orbit(cut.spark('gold', 44), 5, 66, 322, 1.6, 1.2),
    {
      picture: cut.glow(tone),
      y: CHEST * 0.9,
      scale: 0.55,
      moves: { scale: grow(0, 0.3, 0.5, 1), opacity: show(0, 0.14, 0.44, 0.76) },
    },
    {
      picture: cut.signs(tone, '怒'),
      // Above her face.
      y: TOP + 24,
      scale: 0.22,
      moves: { y: keys([0, 0, 'out'], [0.7, 44]), scale: grow(0, 0.2, 0.4, 1, 'backout'), opacity: show(0, 0.08, 0.5, 0.76) },
    },
    ...stream(cut.petal(tone), 6, 0.8, 110, 60, 230, seed),
  ]),
  duration: 0.8,
  hit: 0.4,
  loop: 1.6,
});

/** Weakness sinks through a body; and a beauty's anger goes down. */
export const weaken: Make = (tone, seed) => {
  // Borrows the bits of the sinking arrows for the entrance; their duration and hit are not taken
  // over but set below.
  const sinking = arrows(false)(tone, seed).bits;
  return {
    duration: 0.8,
    hit: 0.4,
    loop: LOOP,
    bits: [
      ...sinking,
      ...[0, 1, 2].map((i): Bit => {
        // The arrows set out at 0, 0.7 and 1.4, each needing 0.9. The last is gone at 2.3, just
        // inside the loop of 2.4, so none is cut off.
        const start = i * 0.7;
        return {
          picture: cut.arrows(tone),
          angle: 180,
          x: (i - 1) * 46,
          y: CHEST * 0.6,
          scale: 0.52,
          moves: { opacity: keys([0, 0]) },
          idle: {
            y: keys([start, 60], [start + 0.9, -60]),
            opacity: keys([start, 0], [start + 0.25, 0.85], [start + 0.6, 0.85], [start + 0.9, 0]),
          },
        };
      }),
    ],
  };
};

/** What burns, flickers; each flame in its own time. */
export const burning: Make = (tone, seed) =>
  lasting([
    ...[-52, 44, -8].map((x, i): Bit => {
      const high = 0.42 + i * 0.08;
      // Nine keys, 0.3 apart, switch between 0.9 and 1.16 of the flame's height: about 0.38 and
      // 0.49 for the first. The first and the ninth are both low, so the loop closes.
      const flicker = Array.from({ length: 9 }, (_, k) => [(k / 8) * LOOP, high * (k % 2 ? 1.16 : 0.9), 'inout'] as Key);
      flicker[8] = [LOOP, high * 0.9, 'inout'];
      return {
        picture: cut.flame(tone, i % 2 ? 1 : 0),
        grows: true,
        x,
        y: -6 + i * 2,
        moves: { scaleY: grow(0, 0.4, 0.1, high), scaleX: keys([0, high]), opacity: keys([0, 0], [0.1, 1]) },
        idle: { scaleY: flicker, scaleX: keys([0, high]), opacity: keys([0, 0.95]) },
      };
    }),
    ...orbit(cut.spark(tone, 30), 3, 60, 70 + dice(seed)() * 20, LOOP, 0.8),
  ]);

export const entangled: Make = (tone) =>
  lasting([
    halo(tone, 0.6),
    ...[-46, 40].map(
      (x, i): Bit => ({
        picture: cut.vine(tone),
        grows: true,
        x,
        moves: { scale: keys([0, 0.1, 'backout'], [0.4, 0.56]), angle: keys([0, -x * 0.3]), opacity: keys([0, 0], [0.08, 1]) },
        idle: {
          scale: keys([0, 0.56]),
          angle: keys([0, -x * 0.3, 'inout'], [LOOP / 2, -x * 0.3 + (i ? 4 : -4), 'inout'], [LOOP, -x * 0.3]),
          opacity: keys([0, 0.95]),
        },
      }),
    ),
  ]);

/**
 * Takes the picture as a function because the tone is known only when the recipe is made. The seed
 * is ignored, as the pieces are spaced evenly on a radius of 84 and nothing is rolled.
 */
export const circled =
  (picture: (tone: ToneName) => Picture, count: number, y: number, size = 1): Make =>
  (tone) =>
    lasting([halo(tone), ...orbit(picture(tone), count, 84, y, LOOP, size)]);
