/*
 * Builds the recipes for battle effects that cross the stage: each maker takes a tone and a seed
 * and returns a duration, a moment of impact and a list of bits. A bit's `way` is a share of the
 * distance to the target, either fixed or keyed over time, while `y` is its height. The makers in
 * the table share one pair of times, so they can be exchanged without changing when the blow
 * lands. Swarms and trails come from two helpers further down, and `rebound` reuses the bits of
 * the gold strike.
 */
import type { Key } from '../../../engine/figuredata';
import type { Picture } from '../../../engine/picture';
import { dice } from '../../brush';
import type { ToneName } from '../pieces';
import * as cut from '../pieces';
import { type Bit, fling, grow, keys, type Make, show, star, stream } from '../recipe';
import { CHEST, raise, SEALS, sprout, TOP } from './stage';

/** When a strike reaches its target, and when it has faded away. */
const [HIT, FADED] = [0.3, 0.8];

/**
 * Keys for a `way` that takes 0.22 to cross. The third crescent of the gold strike starts at 0.09
 * and arrives at 0.31, just after HIT, stopping at 0.88 because its `to` is 1 - 2 * 0.06.
 */
const run = (start: number, from = 0.04, to = 0.98): readonly Key[] => keys([start, from, 'in'], [start + 0.22, to]);

/**
 * `satisfies` checks each maker against Make but keeps the exact keys, which lets `rebound` call
 * `STRIKES.gold` as a known member.
 */
export const STRIKES = {
  /** Fire runs along the ground and grows with every step. */
  fire: (tone, seed) => {
    const roll = dice(seed);
    return {
      duration: FADED,
      hit: HIT,
      bits: [
        ...[0.2, 0.4, 0.6, 0.8].map(
          (way): Bit => ({
            picture: cut.sweep(tone, 640, 120),
            way,
            y: 4,
            moves: { scaleX: keys([0, 0.25]), scaleY: keys([0, 0.18]), opacity: show(way * 0.27, way * 0.27 + 0.08, 0.5, FADED) },
          }),
        ),
        ...Array.from({ length: 15 }, (_, i): Bit => {
          const share = (i + 1) / 15;
          // Without the roll, sizes climb from about 0.21 for the first flame to 1.06 for the
          // fifteenth; the power of 1.5 keeps the early ones low and saves the growth for the
          // target.
          const size = 0.2 + 0.86 * share ** 1.5 + roll() * 0.12;
          const place = { way: 0.06 + share * 0.98, y: (roll() - 0.6) * 16, angle: -4 - roll() * 10 };
          // The last flame starts at 0.26, is full at 0.4 and ends at 0.8, exactly FADED. A later
          // end would be cut off by the duration, and `sprout` needs well over 0.3 between start
          // and end to keep its keys in order.
          return sprout(cut.flame(tone, i % 2 ? 1 : 0), place, size, share * 0.26, 0.56 + share * 0.24);
        }),
        ...raise(fling(cut.spark(tone, 30), 8, HIT - 0.04, 170, 0.46, seed, 40), CHEST * 0.6).map((bit) => ({
          ...bit,
          way: 0.94,
        })),
      ],
    };
  },
  /** A wave rolls over the stage and breaks. */
  water: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      ...[0.2, 0.4, 0.6, 0.78].map(
        (way, i): Bit => sprout(cut.wave(tone), { way }, 0.26 + i * 0.07, way * 0.26, 0.5 + way * 0.26),
      ),
      ...[0, 1, 2].map(
        (i): Bit => ({
          picture: cut.wave(tone),
          grows: true,
          y: -10 + i * 6,
          way: keys([i * 0.04, 0.02, 'in'], [HIT + i * 0.04, 0.92 - i * 0.07, 'out'], [FADED, 1.04 - i * 0.05]),
          moves: {
            scaleX: keys([i * 0.04, 0.3], [HIT, 0.96 - i * 0.14]),
            scaleY: keys([i * 0.04, 0.2], [HIT, 1.16 - i * 0.2, 'in'], [FADED, 0.3]),
            opacity: show(i * 0.04, i * 0.04 + 0.06, 0.5, FADED),
          },
        }),
      ),
      ...raise(fling(cut.drop(tone), 12, HIT - 0.04, 190, 0.48, seed, 90), CHEST * 0.7).map((bit) => ({ ...bit, way: 0.94 })),
    ],
  }),
  /** Leaves fly in a whirl, and vines shoot up below them. */
  wood: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      ...[0.14, 0.32, 0.5, 0.68, 0.84, 0.97].map((way, i) =>
        sprout(cut.vine(tone), { way, angle: i % 2 ? -12 : 10 }, 0.36 + i * 0.12, way * 0.26, 0.54 + way * 0.26),
      ),
      {
        picture: cut.leafring(tone),
        y: CHEST * 0.8,
        way: keys([0, 0.05, 'in'], [HIT, 0.95]),
        moves: {
          angle: keys([0, 0], [FADED, -560]),
          scale: keys([0, 0.4], [HIT, 0.86, 'in'], [FADED, 1.05]),
          opacity: show(0, 0.06, 0.46, FADED),
        },
      },
      ...flight(cut.singleleaf(tone), 26, seed, 80, 1.5),
    ],
  }),
  /** A seal rolls ahead of dark flames. */
  dark: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      ...Array.from({ length: 10 }, (_, i) =>
        sprout(
          cut.flame(tone, i % 2 ? 1 : 0),
          { way: 0.08 + i * 0.098, angle: -8 },
          0.2 + i * 0.07,
          (i / 10) * 0.26,
          0.52 + i * 0.028,
        ),
      ),
      {
        picture: cut.signs(tone, SEALS[tone]),
        y: CHEST * 0.8,
        way: keys([0, 0.05, 'in'], [HIT, 0.96]),
        moves: {
          angle: keys([0, 0], [HIT, -360, 'out'], [FADED, -390]),
          scale: keys([0, 0.24], [HIT, 0.7, 'in'], [FADED, 1]),
          opacity: show(0, 0.06, 0.44, 0.74),
        },
      },
      ...flight(cut.spark(tone, 36), 8, seed, 70),
    ],
  }),
  /** Blades fly in a flock. */
  steel: (tone, seed) => {
    const roll = dice(seed);
    return {
      duration: FADED,
      hit: HIT,
      bits: [
        ...Array.from({ length: 7 }, (_, i): Bit => {
          // Starts spread from 0 to just under 0.12 and each flight takes 0.2, so the blades
          // arrive between 0.2 and 0.32, around HIT rather than all at once.
          const start = i * 0.018 + roll() * 0.01;
          return {
            picture: cut.blade(tone),
            y: CHEST * 0.55 + i * 17 + roll() * 8,
            scale: 0.9,
            way: keys([start, 0.08, 'in'], [start + 0.2, 0.92 + roll() * 0.1]),
            moves: {
              y: keys([start, 0, 'out'], [start + 0.1, 16, 'in'], [start + 0.2, 0]),
              angle: keys([start, 9], [start + 0.2, -9]),
              opacity: show(start, start + 0.03, 0.42, 0.62),
            },
          };
        }),
        ...trail(tone, CHEST * 0.8),
        ...[0, 1, 2].map((i) => ({ ...star(tone, HIT - 0.06 + i * 0.05, 0.4, 0, CHEST * 0.6 + i * 44), way: 0.95 })),
      ],
    };
  },
  /** Crescents of light, one behind the other. */
  gold: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      ...trail(tone, CHEST * 0.8),
      ...[0, 1, 2].map(
        (i): Bit => ({
          picture: cut.crescent(tone, false),
          y: CHEST * 0.8,
          way: run(i * 0.045, 0.06, 1 - i * 0.06),
          moves: {
            scale: keys([i * 0.045, 0.3], [HIT, 0.66 - i * 0.1]),
            angle: keys([0, i * 14 - 14]),
            opacity: show(i * 0.045, i * 0.045 + 0.04, 0.4, 0.66),
          },
        }),
      ),
      ...flight(cut.spark(tone, 36), 10, seed, 60),
    ],
  }),
  /** Petals on the wind, as beauties send them. */
  petals: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      ...trail(tone, CHEST * 0.75),
      ...flight(cut.petal(tone), 34, seed, 90, 1.5),
      ...flight(cut.spark(tone, 30), 6, `${seed}s`, 70),
    ],
  }),
  /** Lightning walks over. */
  thunder: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      ...[0.2, 0.42, 0.64, 0.84, 1].map((way, i): Bit => {
        // Each bolt strikes 0.06 after the one before and is a little larger. The fifth starts at
        // 0.24 and has its full height at 0.29, just before HIT.
        const [start, size] = [i * 0.06, 0.4 + i * 0.08];
        // Only the height grows; the single scaleX key holds the width at 1.1 times the size. The
        // drop to 0.25 between two opacity keys of 1 makes the bolt flicker.
        return {
          picture: cut.bolt(tone),
          grows: true,
          way,
          angle: i % 2 ? 5 : -5,
          moves: {
            scaleY: keys([start, size * 0.3, 'in'], [start + 0.05, size]),
            scaleX: keys([0, size * 1.1]),
            opacity: keys(
              [start, 0],
              [start + 0.03, 1],
              [start + 0.1, 1, 'hold'],
              [start + 0.13, 0.25, 'hold'],
              [start + 0.17, 1],
              [start + 0.4, 0],
            ),
          },
        };
      }),
      ...[0.2, 0.42, 0.64, 0.84].map((way, i) => ({ ...star(tone, i * 0.06 + 0.02, 0.34 + i * 0.06, 0, 16), way })),
      ...raise(fling(cut.spark(tone, 30), 8, HIT - 0.04, 150, 0.44, seed), 60).map((bit) => ({ ...bit, way: 0.97 })),
    ],
  }),
  /** Strength gathers round whoever helps his own side; nothing crosses the stage. */
  gather: (tone, seed) => ({
    duration: FADED,
    hit: HIT,
    bits: [
      { picture: cut.ring(tone), y: 4, moves: { scale: grow(0, 0.5, 1.5, 0.8), opacity: show(0, 0.1, 0.5, FADED) } },
      { picture: cut.glow(tone), y: CHEST * 0.8, moves: { scale: grow(0, HIT, 0.4, 1.1), opacity: show(0, 0.14, 0.34, 0.7) } },
      ...raise(stream(cut.spark(tone, 36), 12, FADED, 200, 0, TOP * 0.8, seed), 0),
    ],
  }),
} satisfies Record<string, Make>;

/** Small things that fly over in a swarm, each a little later and on a path of its own. */
function flight(picture: Picture, count: number, seed: string, spread: number, size = 1): Bit[] {
  // The suffix keeps these dice apart from others made from the plain seed, such as those of
  // `fling`. A maker that calls this twice must pass two seeds, as `petals` does, or both swarms
  // draw from the same one.
  const roll = dice(`${seed}flight`);
  return Array.from({ length: count }, (_, i) => {
    const start = (i / count) * 0.16;
    // Starts stay below 0.16 and a flight lasts less than 0.32, so `end` stays below 0.48 and the
    // closing keys at FADED come after it.
    const end = start + 0.2 + roll() * 0.12;
    // Lies between -spread and +spread: with a spread of 80, a roll of 0.75 gives 40 and a roll of
    // 0.25 gives -40.
    const bow = (roll() - 0.5) * spread * 2;
    // The height swings out to the full bow halfway, is back to a fifth of it on arrival and then
    // sinks to -50. Fading ends between 0.62 and 0.8, so nothing is left over when the clip stops.
    return {
      picture,
      y: CHEST * 0.8 + (roll() - 0.5) * spread,
      way: keys([start, 0.03, 'in'], [end, 0.84 + roll() * 0.2]),
      moves: {
        y: keys([start, 0, 'out'], [(start + end) / 2, bow, 'in'], [end, bow * 0.2, 'in'], [FADED, -50]),
        angle: keys([start, roll() * 360], [FADED, roll() * 720 - 360]),
        scale: keys([start, size * 0.6], [end, size * (0.8 + roll() * 0.5)]),
        opacity: show(start, start + 0.04, 0.44 + roll() * 0.1, 0.62 + roll() * 0.18),
      },
    };
  });
}

/** The light that is left on the way. */
const trail = (tone: ToneName, y: number): Bit[] =>
  [0.3, 0.52, 0.74, 0.94].map((way, i) => ({
    picture: cut.glow(tone),
    y,
    way,
    moves: {
      scaleX: keys([0, 0.9]),
      scaleY: keys([0, 0.3 + i * 0.1]),
      opacity: show(way * 0.25, way * 0.25 + 0.06, 0.34, 0.4 + way * 0.3),
    },
  }));

/**
 * Shorter than the strikes above, with a hit of its own: `run` takes 0.22, so the first blade
 * arrives just as the hit is told and the second 0.03 later. The sparks get `y` and `way` after
 * the spread, which replaces whatever height `fling` gave them.
 */
export const shot: Make = (tone, seed) => ({
  duration: 0.6,
  hit: 0.22,
  bits: [
    ...trail(tone, CHEST * 0.8),
    ...[0, 1].map(
      (i): Bit => ({
        picture: cut.blade(tone),
        y: CHEST * 0.8 + i * 22,
        way: run(i * 0.03, 0.1, 0.98),
        moves: { angle: keys([0, 3 - i * 4]), opacity: show(i * 0.03, i * 0.03 + 0.02, 0.24, 0.32) },
      }),
    ),
    ...fling(cut.spark(tone, 30), 6, 0.2, 90, 0.34, seed).map((bit) => ({ ...bit, y: CHEST * 0.8, way: 0.96 })),
  ],
});

/**
 * The shell has no `way`, so it stays with the one who throws the blow back, and it comes first in
 * the list to lie beneath the crescents. Duration and hit are set here and not read from the gold
 * recipe; if the timing of gold changes, these must change with it.
 */
export const rebound: Make = (tone, seed) => ({
  duration: FADED,
  hit: HIT,
  bits: [
    {
      picture: cut.egg(tone),
      y: CHEST * 0.9,
      moves: { scale: grow(0, 0.2, 0.9, 1.2), opacity: show(0, 0.04, 0.12, 0.34) },
    },
    ...STRIKES.gold(tone, seed).bits,
  ],
});
