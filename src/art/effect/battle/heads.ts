/*
 * Makes the small effects that are played over round heads and icons instead of at a fighter's
 * feet. Most are built round an origin at the centre of the disc, with a glow, a sign or crescents
 * in the middle and sparks or petals about it. The function onHead wraps a supplier of further
 * bits in a shared glow; the others write their recipes out in full.
 */
import type { Picture } from '../../../engine/picture';
import type { ToneName } from '../pieces';
import * as cut from '../pieces';
import { type Bit, fling, grow, keys, type Make, show, star, stream } from '../recipe';

const RIM = 40;

/**
 * The duration stretches only the glow, which starts to fade halfway and ends with the recipe.
 * What more returns keeps its own timing and has to fit within that duration.
 */
export const onHead =
  (more: (tone: ToneName, seed: string) => Bit[], duration = 0.5): Make =>
  (tone, seed) => ({
    duration,
    bits: [
      {
        picture: cut.glow(tone),
        moves: { scale: grow(0, 0.16, 0.16, 0.44), opacity: show(0, 0.06, duration * 0.5, duration) },
      },
      ...more(tone, seed),
    ],
  });

/** Small things that rise over a fighter's head, within its disc. */
export const climbing = (picture: (tone: ToneName) => Picture, size: number) => (tone: ToneName, seed: string) =>
  stream(picture(tone), 8, 0.5, RIM * 1.6, -RIM, RIM, seed).map((bit) => ({ ...bit, scale: size }));

/**
 * The sparks start at 0.04 and take 0.4, so they are done within the default half second of
 * onHead.
 */
export const flashing = (size: number) => (tone: ToneName, seed: string) => [
  star(tone, 0, size),
  ...fling(cut.spark(tone, 30), 6, 0.04, RIM * 1.6, 0.4, seed),
];

/** Light that leaves a fighter and goes up to the head of the next one. */
export const diversion: Make = (tone, seed) => {
  const [from, to] = [
    { x: -330, y: -30 },
    { x: -558, y: 177 },
  ];
  return {
    duration: 0.6,
    bits: [
      ...Array.from({ length: 12 }, (_, i): Bit => {
        // Each spark leaves 0.018 after the one before and is smaller, which draws a tail. The
        // last starts at 0.198, arrives at 0.498 and is gone at 0.558, before the recipe ends at
        // 0.6.
        const start = i * 0.018;
        return {
          picture: cut.spark(tone, 44),
          ...from,
          scale: 1.3 - i * 0.07,
          moves: {
            x: keys([start, 0, 'inout'], [start + 0.3, to.x - from.x]),
            y: keys([start, 0, 'out'], [start + 0.3, to.y - from.y]),
            opacity: show(start, start + 0.04, start + 0.26, start + 0.36),
          },
        };
      }),
      star(tone, 0.28, 0.4, to.x, to.y),
      ...fling(cut.spark(tone, 30), 6, 0.3, RIM * 1.5, 0.3, seed).map((bit) => ({ ...bit, ...to })),
    ],
  };
};

/**
 * Two crescents half a turn apart rotate together through 260 degrees, so each passes the place
 * where the other began.
 */
export const swap: Make = (tone, seed) => ({
  duration: 0.6,
  bits: [
    ...[0, 180].map(
      (angle): Bit => ({
        picture: cut.crescent(tone, false),
        angle,
        moves: { angle: keys([0, 100, 'out'], [0.56, -160]), scale: keys([0, 0.24]), opacity: show(0, 0.08, 0.36, 0.58) },
      }),
    ),
    ...fling(cut.spark(tone, 30), 6, 0.16, RIM * 1.7, 0.36, seed),
  ],
});

/** The sign of an element over its icon. */
export const element =
  (word: string): Make =>
  (tone, seed) => ({
    duration: 0.8,
    hit: 0.3,
    bits: [
      {
        picture: cut.signs(tone, word),
        moves: { scale: keys([0, 0.9, 'in'], [0.2, 0.22, 'out'], [0.28, 0.27]), opacity: show(0, 0.12, 0.56, 0.78) },
      },
      ...fling(cut.spark(tone, 30), 8, 0.18, 70, 0.46, seed),
    ],
  });

/**
 * Ignores the given tone and stays in ink. Splash and petals share the offset of 16, so both come
 * from the same spot.
 */
export const broken: Make = (_tone, seed) => ({
  duration: 0.8,
  hit: 0.3,
  bits: [
    {
      picture: cut.splash('ink', 120),
      x: 16,
      y: 16,
      moves: { scale: keys([0, 0.2, 'backout'], [0.2, 0.7]), opacity: show(0, 0.06, 0.46, 0.78) },
    },
    ...fling(cut.petal('ink'), 7, 0.14, 60, 0.5, seed, 40).map((bit) => ({ ...bit, x: 16, y: 16 })),
  ],
});
