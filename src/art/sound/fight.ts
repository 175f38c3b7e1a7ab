/*
 * Writes the battle music as data: eight tunes, each with a key, a step in seconds, a hall amount
 * and a list of parts. A part names its instrument, its notes, its weight and its place between
 * left and right, here from -0.5 to 0.5. Bars have eight steps, and `broken` makes one bar from
 * each root it is given, so its list of roots must be as long as the passage it accompanies. The
 * longest parts have 24 bars in `battle` and 8 in the other tunes; the shorter ones have lengths
 * that divide this evenly, and an edit should keep it so.
 */
import { anvil, bangu, block, cymbal, dizi, drum, erhu, gong, pipa, pipaRoll, qin, suona, yueqin, zheng } from './instruments';
import { broken, D, G, silence, type Tune } from './phrases';

/**
 * Four bars of drumming, shared by `battle`, `fourStrokes`, `charge` and `farAhead`, so a change
 * here is heard in all four. The first three bars have four strokes each and the last has six,
 * which drives back into the beginning. The bar line and space at the end are needed: they let the
 * text be repeated or followed by more bars without two bars running together. In `battle` it is
 * repeated four times for the first 16 bars, which at 8 * 0.25 = 2 seconds a bar last 32 seconds,
 * and it returns for bars 21 to 24.
 */
const march = `1! . . 1 . 1 1 . | 1! . . 1 . . 1 1 | 1! . . 1 . 1 1 . | 1! . 1 1 . 1 1! 1 | `;

/** Battle: drums first, then the lute; the flute cries over it, and everything draws breath once before it starts again. */
const battle: Tune = {
  key: D,
  step: 0.25,
  hall: 0.18,
  parts: [
    [drum, `${march.repeat(4)} 1! . . . . . . . | ${silence(2)} . . . . 1 . 1 . | ${march}`, 0.8, 0],
    [bangu, `. . 1' . . . 1' 1' | . . 1' . 1' 1' 1' . | . . 1' . . . 1' 1' | . 1' 1' . 1' . 1' 1'`, 0.4, 0.4],
    [cymbal, `1 . . . . . . . | ${silence(3)} . . . . . . . . | . . . . . . . . | . . . . 1 . . . | 1 . . . 1 . 1 .`, 0.4, -0.45],
    [gong, `1 . . . . . . . | ${silence(7)}`, 0.4, 0.3],
    [
      pipa,
      `6 . 6 5 6 . 3 . | 5 . 5 3 2 . 3 . | 3 . 3 2 3 5 6 5 | 6! . 6 . 6, . 6, . |
       1' . 1' 6 1' . 2' . | 3' . 2' 1' 6 . 5 . | 6 5 3 5 6 1' 6 5 | 6! . 6 . 6 . 3 5 |
       6 3 6 3 6 3 5 3 | 6 3 6 3 6 3 5 3 | 6 2 6 2 6 2 5 2 | 6 3 6 3 5 3 5 3 |
       2' 6 2' 6 1' 6 1' 6 | 5 2 5 2 3 2 3 2 | 5 3 6 3 1' 6 2' 6 | 3' 6 3' 6 3' 6 3' 6 |
       ${silence(4)}
       3 5 6 5 3 5 6 5 | 5 6 1' 6 5 6 1' 6 | 6 1' 2' 1' 6 1' 2' 1' | 3'! . 3' . 3' 2' 1' 6`,
      1.2,
      -0.2,
    ],
    [
      zheng,
      broken('6,, 5,, 3,, 6,, 6,, 2, 5,, 6,, 6,, 6,, 2, 5,, 2, 5,, 5,, 6,, 6,, 3,, 6,, 3,, 3,, 5,, 6,, 3,,', '0 . 0 5 . 0 3 5'),
      0.4,
      0.15,
    ],
    [
      dizi,
      `${silence(8)}
       6 - - - 1' - 2' - | 3' - - - 2' - 1' - | 6 - - 5 3 - 5 - | 6 - - - - - . . |
       2' - - 1' 6 - 1' - | 5 - - 3 2 - 3 - | 5 - 6 - 1' - 2' - | 3' - - - - - . . |
       ${silence(8)}`,
      0.7,
      0.3,
    ],
    [erhu, `${silence(16)} 6, - - - - - 5, - | 3, - - - - - - - | 6, - - - 1 - 2 - | 3 - - - - - - - | ${silence(4)}`, 0.8, -0.3],
  ],
};

/** A hero takes his pose: four strokes of the gong, one for each look to the side. */
const fourStrokes: Tune = {
  key: D,
  step: 0.25,
  hall: 0.2,
  parts: [
    [
      bangu,
      `1' . . . 1' . . 1' | . 1' . 1' 1' 1' 1' 1' | ${silence(1)} . . . . 1' 1' 1' 1' |
       . . 1' . . . 1' 1' | . . 1' . 1' 1' 1' . | . . 1' . . . 1' 1' | . 1' 1' . 1' . 1' 1'`,
      0.45,
      0.4,
    ],
    [gong, `${silence(2)} 1! . 1 . 1 . 1! . | ${silence(5)}`, 0.39, 0.3],
    [cymbal, `${silence(2)} 1 . 1 . 1 . 1 . | ${silence(1)} 1 . . . . . . . | ${silence(3)}`, 0.32, -0.45],
    [drum, `1 . . . . . 1 . | 1 . 1 . 1 1 1 1 | 1! . 1! . 1! . 1! . | . . . . 1 . 1 . | ${march}`, 0.3, 0],
    [
      pipa,
      `${silence(3)} . . . . 3 5 6 1' | 2' . 1' 6 5 . 6 . | 3 . 5 6 5 3 2 . | 3 . 5 6 1' . 2' . | 6! . 6 . 6 . . .`,
      0.67,
      -0.2,
    ],
    [zheng, `${silence(4)} ${broken('6,, 3,, 5,, 6,,', '0 . 0 5 . 0 3 5')}`, 0.15, 0.15],
  ],
};

/** The horn over the march: everybody runs, nobody wants to be first. */
const charge: Tune = {
  key: D,
  step: 0.24,
  hall: 0.2,
  parts: [
    [drum, march, 0.3, 0],
    [
      suona,
      `6 - - - 5 6 1' - | 6 - - - - - . . | 5 - - - 3 5 6 - | 3 - - - - - . . |
       6 - - - 1' - 2' - | 3' - - 2' 1' - 6 - | 5 - 6 - 3 - 5 - | 6 - - - - - . .`,
      0.29,
      0.25,
    ],
    [pipa, broken('6, 5, 3, 6, 6, 1 5, 6,', '0 0 5 0 0 5 0 3'), 0.3, -0.3],
    [zheng, broken('6,, 5,, 3,, 6,, 6,, 1, 5,, 6,,', '0 . 0 5 . 0 3 5'), 0.14, 0.1],
    [bangu, `. . 1' . . . 1' 1' | . . 1' . 1' 1' 1' .`, 0.17, 0.4],
    [cymbal, `1 . . . . . . . | ${silence(3)}`, 0.18, -0.45],
  ],
};

/** Three, three, two: a blade on the left, a blade on the right, and a step between them. */
const twoBlades: Tune = {
  key: D,
  step: 0.24,
  hall: 0.18,
  parts: [
    [drum, `6,! . . 6, . . 6, . | 6,! . . 6, . . 6, 6,`, 0.38, 0],
    [pipa, broken('6, 6, 5, 3, 6, 1 5, 6,', '0 3 5 0 3 5 0 3'), 0.46, -0.5],
    [yueqin, broken('6, 6, 5, 3, 6, 1 5, 6,', '. 5 . 5 . 7 5 .'), 0.55, 0.5],
    [zheng, broken('6,, 6,, 5,, 3,, 6,, 1, 5,, 6,,', '0 . . 0 . . 3 .'), 0.19, 0.1],
    [dizi, `${silence(4)} 6 - - 1' - - 2' - | 3' - - 2' - - 1' - | 6 - - 5 - - 3 - | 6 - - - - - . .`, 0.34, 0.25],
    [erhu, `6, - - 5, - - 3, - | 6, - - - - - . . | 2 - - 1 - - 6, - | 3 - - - - - . . | ${silence(4)}`, 0.28, -0.2],
    [anvil, `6 . . . . . . . | ${silence(3)}`, 0.16, 0.4],
  ],
};

/** Over the wall by night, with the shoes in one's hand. */
const nightRaid: Tune = {
  key: D,
  step: 0.23,
  hall: 0.24,
  parts: [
    [drum, `6, . . 6, . . . . | 6, . . 6, . . 6, .`, 0.42, 0],
    [block, `3 . 3 3 . 3 . 3 | 3 . 3 3 . 3 5 .`, 0.2, 0.5],
    [
      pipa,
      `6, 1 2 1 6, 1 2 . | 3 . 2 1 6, . . . | 6, 1 2 1 3 2 1 2 | 3 . . . . . 3 5 |
       6 . 5 3 5 . 3 2 | 3 . 2 1 2 . 1 6, | 1 2 3 5 3 2 1 2 | 6,! . 6, . 6, . . .`,
      0.5,
      -0.3,
    ],
    [qin, broken('6,, 6,, 5,, 3,, 6,, 5,, 1, 6,,', '0 . . . 0 . 3 .'), 0.16, 0.1],
    [erhu, `${silence(4)} 3 - - - 2 - - - | 1 - - - 2 - - - | 3 - - - 5 - 3 - | 6, - - - - - . .`, 0.25, 0.35],
  ],
};

/** One drum says something, the other one repeats it louder. */
const drumsAnswer: Tune = {
  key: D,
  step: 0.25,
  hall: 0.2,
  parts: [
    [drum, `1! . 1 1 . 1 1! . | ${silence(1)} 1! 1 . 1 1 . 1! . | ${silence(1)}`, 0.31, -0.5],
    [drum, `${silence(1)} 2! . 2 2 . 2 2! . | ${silence(1)} 2! 2 . 2 2 2 2! .`, 0.31, 0.5],
    [block, `${silence(1)} 2' . 2' 2' . 2' 2' . | ${silence(1)} 2' 2' . 2' 2' 2' 2' .`, 0.4, 0.5],
    [
      pipa,
      `6! . . . . . 6 . | . . . . . . . . | 5! . . . . . 5 . | ${silence(1)}
       6 6 3 5 6 . 1' . | 2' . 1' 6 5 . 3 . | 5 5 3 2 3 . 5 . | 6! . 6 . 6 . . .`,
      0.66,
      -0.15,
    ],
    [zheng, broken('6,, 6,, 5,, 5,, 6,, 2, 3, 6,,', '0 . . 0 . . 3 5'), 0.15, 0.15],
    [gong, `1 . . . . . . . | ${silence(3)}`, 0.39, 0.3],
    [bangu, `${silence(3)} . . . . 1' 1' 1' 1'`, 0.17, 0.4],
  ],
};

/** Arrows, banners, a flute that has gone too far ahead. */
const farAhead: Tune = {
  key: G,
  step: 0.24,
  hall: 0.22,
  parts: [
    [
      dizi,
      `6, - 1 2 3 - 5 3 | 6 - - - 5 - 3 - | 5 3 2 3 1 - 2 - | 3 - - - - - . . |
       6 - 5 6 1' - 6 5 | 6 - - - 5 - 3 - | 2 3 5 3 2 1 6, 1 | 6, - - - - - . .`,
      0.3,
      0.3,
    ],
    [drum, march, 0.29, 0],
    [pipa, broken('6, 6, 5, 3, 6, 5, 1 6,', '0 . 3 0 5 . 3 .'), 0.34, -0.35],
    [zheng, broken('6,, 6,, 5,, 3,, 6,, 5,, 2, 6,,', '0 . 0 . 3 . 0 5'), 0.14, 0.1],
    [cymbal, `1 . . . . . . . | ${silence(3)}`, 0.18, -0.45],
  ],
};

/** The last ones standing. Everybody else has stopped to look. */
const lastOnesStanding: Tune = {
  key: D,
  step: 0.27,
  hall: 0.3,
  parts: [
    [
      erhu,
      `6, - - - 1 - 2 - | 3 - - - 5 - 3 - | 6 - - - 5 - 6 - | 3 - - - - - . . |
       1' - - - 6 - 5 - | 6 - 5 - 3 - 2 - | 3 - 5 - 2 - 1 - | 6, - - - - - . .`,
      0.4,
      0.25,
    ],
    [drum, `1! . . . 1 . . . | 1! . . . 1 . 1 1`, 0.34, 0],
    [pipaRoll, `6, - - - - - - - | 5, - - - - - - - | 3, - - - - - - - | 6, - - - - - - -`, 0.24, -0.35],
    [zheng, broken('6,, 5,, 3,, 6,, 1, 6,, 5,, 6,,', '0 3 5 3 7 5 3 5'), 0.13, 0.05],
    [gong, `1 . . . . . . . | ${silence(7)}`, 0.35, 0.3],
  ],
};

/**
 * The tunes are not exported one by one, so a new one is heard of outside only once it is listed
 * here. The order is chosen by hand and differs from the order of declaration: `fourStrokes`
 * stands before `battle`, and `nightRaid` before `charge`. One pass of `battle` takes 24 * 8 *
 * 0.25 = 48 seconds, while the others last between about 15 seconds (`nightRaid`, 64 steps of
 * 0.23) and 17 (`lastOnesStanding`, 64 steps of 0.27). All are in D except `farAhead`, which is in
 * G.
 */
export const fight: readonly Tune[] = [
  fourStrokes,
  battle,
  nightRaid,
  charge,
  drumsAnswer,
  twoBlades,
  farAhead,
  lastOnesStanding,
];
