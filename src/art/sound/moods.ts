/*
 * Writes background music as plain data: each tune pairs instruments with strings of notes, and
 * the exported lists gather the tunes by mood. A bar has eight slots, where a digit starts a note,
 * a dash holds it and a dot is a rest. Lead parts run for eight bars, and broken is given eight
 * chords with an eight-slot figure, one chord for each bar of melody. Shorter parts last one, two
 * or four bars, lengths that divide eight, so they come out even with the lead. Text from silence
 * counts as whole bars and is followed by notes without a bar line.
 */
import {
  bangu,
  bell,
  block,
  bowl,
  chime,
  cymbal,
  dizi,
  drum,
  erhu,
  gong,
  pipa,
  qin,
  suona,
  xiao,
  yueqin,
  zheng,
} from './instruments';
import { A, broken, D, G, silence, type Tune } from './phrases';

/** A cart on a dry road, and a boy with a flute on top of the sacks. */
const overTheHills: Tune = {
  key: D,
  step: 0.29,
  hall: 0.2,
  parts: [
    [
      dizi,
      `5 - 6 1' 2' - 1' 6 | 5 - 3 - 5 - - . | 3 - 5 6 1' 6 5 3 | 2 - - - - . . . |
       5 - 6 1' 2' - 3' 2' | 1' - 6 - 1' - - . | 5 6 5 3 2 3 5 6 | 5 - - - - . . .`,
      0.3,
      0.3,
    ],
    [zheng, broken('1, 5,, 6,, 2, 1, 6,, 2, 5,,', '0 . 3 . 5 . 3 .'), 0.19, -0.1],
    [pipa, '. . 5 . . . 5 3 | . . 5 . . . 3 2', 0.32, -0.4],
    [block, '3 . 1 3 . 1 3 . | 3 . 1 3 . 1 3 1', 0.21, 0.5],
  ],
};

/** The ferry takes its time; somebody plucks along with the oars. */
const ferryAndFord: Tune = {
  key: G,
  step: 0.31,
  hall: 0.3,
  parts: [
    [
      yueqin,
      `1 . 2 3 . 2 1 . | 6, . 1 2 . . . . | 3 . 5 6 . 5 3 . | 2 . 3 5 . . . . |
       6 . 5 3 . 5 2 . | 3 . 2 1 . 6, . . | 5, 6, 1 2 3 . 2 . | 1 . . . 5, . . .`,
      0.63,
      -0.25,
    ],
    [
      xiao,
      `${silence(1)} . . . . 3 - 2 - | 1 - - - - - . . | . . . . 5 - 3 - | 2 - - 3 5 - - - | 3 - - 2 1 - - - | 2 - 1 - 6, - 2 - | 1 - - - - - . .`,
      0.26,
      0.35,
    ],
    [qin, broken('1, 6,, 6,, 5,, 6,, 1, 5,, 1,', '0 . . 3 . . 5 .'), 0.2, 0.1],
    [block, '1 . . . . 1 . . | 1 . . . . . . .', 0.29, 0.5],
  ],
};

/** Tea at the milestone: the fiddler walks up and down before the bench. */
const teaByTheRoad: Tune = {
  key: D,
  step: 0.29,
  hall: 0.22,
  parts: [
    [
      erhu,
      `1 - 3 - 2 - 1 6, | 1 - 2 - 3 - - . | 5 - 3 - 2 - 3 5 | 2 - - - - . . . |
       3 - 5 - 6 - 5 3 | 5 - 3 - 2 - - . | 1 2 3 5 2 3 1 6, | 1 - - - - . . .`,
      0.4,
      0.25,
    ],
    [pipa, broken('1 6, 2 5, 1 6, 2 1', '. . 3 . . . 3 5'), 0.38, -0.35],
    [zheng, broken('1, 6,, 2, 5,, 1, 6,, 2, 1,', '0 . . . 3 . . .'), 0.2, 0],
    [block, '5 . 1 . 5 . 1 1', 0.21, 0.5],
    [dizi, `${silence(3)} . . . . 2' 3' 5' - | ${silence(3)} . . . . 5 6 1' -`, 0.19, 0.5],
  ],
};

/**
 * Order matters wherever such a list serves as a mood's scores: index.ts names a chapter by its
 * place, so 0 is overTheHills, 1 ferryAndFord and 2 teaByTheRoad, and a tune inserted in front
 * shifts the names behind it. The three are close in length: 64 slots at a step of 0.29 come to
 * 18.56, and at 0.31 to 19.84.
 */
export const road: readonly Tune[] = [overTheHills, ferryAndFord, teaByTheRoad];

/** Behind the curtain the big drum is warmed; somebody counts the others' sleeves. */
const behindTheCurtain: Tune = {
  key: D,
  step: 0.3,
  hall: 0.24,
  parts: [
    [drum, `6,! . . . . . 6, . | . . 6, . . . . . | 6,! . . . . . 6, . | . . 6, . 6, . 6, .`, 0.27, 0],
    [zheng, broken('6,, 6,, 5,, 6,, 3,, 5,, 6,, 6,,', '0 . 0 . 3 . 0 5'), 0.13, 0.1],
    [
      pipa,
      `6, . . 1 2 . 3 . | 2 . 1 6, . . . . | 6, . . 1 2 . 3 5 | 3 . . . . . . . |
       5 . . 6 5 . 3 . | 2 . 3 2 1 . 6, . | 5, . 6, 1 2 . 1 . | 6, . . . . . 6, .`,
      0.61,
      -0.3,
    ],
    [suona, `${silence(3)} . . . . 3 - 5 - | ${silence(3)} . . . . 3 - 2 -`, 0.13, 0.5],
    [bangu, `. . . . 6 . . . | . . . . 6 . 6 6`, 0.17, 0.4],
  ],
};

/** Two who have never lost look at each other. */
const measuringUp: Tune = {
  key: D,
  step: 0.3,
  hall: 0.32,
  parts: [
    [drum, '6, 6, . . . . . .', 0.25, 0],
    [
      erhu,
      `6, - - - - - 1 - | 2 - - - 1 - - - | 3 - - - - - 2 - | 3 - - - - - . . |
       5 - - - 6 - 5 - | 3 - - - 2 - - - | 1 - 2 - 3 - 1 - | 6, - - - - - . .`,
      0.4,
      0.3,
    ],
    [pipa, broken('6, 6, 5, 5, 3, 5, 6, 6,', '0 . 0 0 . 0 . 3'), 0.27, -0.3],
    [qin, broken('6,, 6,, 5,, 5,, 3,, 5,, 6,, 6,,', '0 . . . . . 3 .'), 0.19, 0.1],
    [block, `${silence(3)} . . . . 3 . 3 3`, 0.2, 0.6],
  ],
};

/** The herald reads the names; at every one the benches drum. */
const namesAreRead: Tune = {
  key: D,
  step: 0.28,
  hall: 0.26,
  parts: [
    [
      suona,
      `6 - - 5 6 - . . | ${silence(1)} 1' - - 6 5 - 6 - | 3 - - - . . . . |
       5 - - 3 5 - . . | ${silence(1)} 2 - 3 - 5 - 3 2 | 6 - - - - . . .`,
      0.29,
      0.35,
    ],
    [
      pipa,
      `${silence(1)} 6 5 6 3 5 6 . . | ${silence(1)} . . . . 3 5 6 1' |
       ${silence(1)} 5 3 5 2 3 5 . . | ${silence(1)} . . . . 6 5 6 .`,
      0.48,
      -0.35,
    ],
    [drum, `1! . . . 1 . 1 . | 1! . 1 1 . 1 1 .`, 0.24, 0],
    [zheng, broken('6,, 6,, 5,, 3,, 5,, 5,, 2, 6,,', '0 . 0 . 3 . 0 .'), 0.19, 0.1],
    [gong, `1 . . . . . . . | ${silence(3)}`, 0.22, 0.5],
  ],
};

/**
 * What sets these tunes apart is their centre: all three share the key D, but their leads begin
 * and end on degree 6 instead of 1, which gives the darker, minor colour. The bass lines of broken
 * close on 6 as well, so a changed last bar in one part has to agree with the others.
 */
export const contest: readonly Tune[] = [behindTheCurtain, measuringUp, namesAreRead];

/** Islands above the clouds: everything rings, nothing hurries. */
const aboveTheClouds: Tune = {
  key: A,
  step: 0.44,
  hall: 0.5,
  parts: [
    [
      xiao,
      `5, - - - 1 - 2 - | 3 - - - - - . . | 2 - - 3 5 - 3 - | 2 - - - - - . . |
       3 - - - 5 - 6 - | 5 - - - 3 - . . | 2 - 3 - 1 - 6, - | 1 - - - - - . .`,
      0.4,
      0.3,
    ],
    [zheng, broken('1, 6,, 2, 5,, 1, 6,, 5,, 1,', '0 2 4 5 7 5 4 2'), 0.19, -0.2],
    [bowl, `1 . . . . . . . | ${silence(1)} 5, . . . . . . . | ${silence(1)}`, 0.19, 0.1],
    [chime, `. . . . . . 5' . | ${silence(1)} . . 3' . . . 6' . | ${silence(1)}`, 0.14, 0.6],
  ],
};

/** An old master draws in the sand and forgets his guest. */
const craneAndPine: Tune = {
  key: G,
  step: 0.46,
  hall: 0.46,
  parts: [
    [
      qin,
      `1, - - 2, 3, - 5, - | 3, - - - - - . . | 2, - 3, - 5, - /6, - | 5, - - - - - . . |
       6, - - 5, 3, - 2, - | 3, - - - 1, - . . | 2, - 3, 5, 2, - 6,, - | 1, - - - - - 5,, -`,
      0.35,
      -0.2,
    ],
    [
      erhu,
      `${silence(1)} . . . . 3 - 5 - | 6 - - - - - . . | . . . . 5 - 3 - | 2 - - - - - . . |
       . . . . 1 - 2 - | 3 - - 2 1 - 6, - | 1 - - - - - . .`,
      0.22,
      0.4,
    ],
    [bell, `5, . . . . . . . | ${silence(3)}`, 0.2, 0.2],
    [chime, `${silence(1)} . . . 1'' . . . . | ${silence(2)}`, 0.14, -0.6],
  ],
};

/**
 * The slow steps leave room for instruments that ring. In aboveTheClouds a bar lasts 8 * 0.44 =
 * 3.52 seconds and the bowl is struck every second bar, so its ring of 3 seconds is over before
 * the next stroke. The zheng plucks in every slot and rings for 2.4 seconds, so five or six of its
 * notes sound together; a shorter step or a longer ring thickens that blur.
 */
export const wonder: readonly Tune[] = [aboveTheClouds, craneAndPine];

/** One candle, a dripping wall, and a fiddle two floors further down. */
const oneCandle: Tune = {
  key: D,
  step: 0.48,
  hall: 0.55,
  parts: [
    [
      qin,
      `6,, - - - 1, - - - | 2, - - - 3, - - - | 5, - - 3, 2, - - - | 3, - - - - - . . |
       6, - - - 5, - - - | 3, - - - 2, - - - | 1, - 2, - 3, - 1, - | 6,, - - - - - . .`,
      0.35,
      -0.1,
    ],
    [erhu, `${silence(4)} 3 - - - 5 - - - | 6 - - - 3 - - - | 2 - 1 - 2 - 1 - | 6, - - - - - . .`, 0.2, 0.4],
    [block, `. . . . . . 3' . | ${silence(1)} . . 3' . . . . . | ${silence(1)}`, 0.26, 0.6],
    [bowl, `6, . . . . . . . | ${silence(3)}`, 0.18, -0.4],
  ],
};

/**
 * A mood with a single tune is still a list, because index.ts maps over the scores of each mood;
 * here only place 0 exists. The qin carries the tune alone for four bars before the erhu enters. A
 * qin note of four slots is written for 4 * 0.48 = 1.92 seconds but rings for 3.2, so neighbouring
 * plucks overlap.
 */
export const cell: readonly Tune[] = [oneCandle];

/** A lion at the door, firecrackers in the pocket: the shawm has been waiting for this all year. */
const lionAtTheDoor: Tune = {
  key: D,
  step: 0.25,
  hall: 0.2,
  parts: [
    [
      suona,
      `5 - 3 5 6 - 1' . | 6 1' 6 5 3 - . . | 5 - 3 5 6 - 1' 6 | 5 - - - - . . . |
       1' - 6 1' 2' - 1' . | 6 1' 6 5 3 - . . | 5 6 5 3 2 3 1 2 | 1 - - - - . . .`,
      0.29,
      0.25,
    ],
    [drum, '1! . 1 1 . 1 1 . | 1! . 1 1 1! . 1! .', 0.22, 0],
    [cymbal, '1 . . 1 . . 1 . | 1 . . . 1 . 1 .', 0.18, -0.4],
    [gong, '3 . . . 5 . . .', 0.21, 0.5],
    [pipa, broken('1 6, 1 5, 1 6, 2 1', '0 . 3 5 0 . 3 .'), 0.35, -0.3],
    [zheng, broken('1, 6,, 1, 5,, 1, 6,, 2, 1,', '0 . . . 3 . . .'), 0.19, 0.1],
  ],
};

/** Stalls with wheels and boxes: everybody has almost won. */
export const almostWon: Tune = {
  key: G,
  step: 0.27,
  hall: 0.18,
  parts: [
    [
      yueqin,
      `3 5 3 2 1 . 1 . | 2 3 2 1 6, . 6, . | 5, 6, 1 2 3 . 5 . | 3 2 1 3 2 . . . |
       3 5 3 2 1 . 1 . | 2 3 5 6 5 . 5 . | 6 5 3 5 2 3 1 2 | 1 . 5, . 1 . . .`,
      0.58,
      -0.25,
    ],
    [dizi, `${silence(3)} . . . . 2 3 5 - | ${silence(1)} . . . . 5 - 6 - | 5 - 3 - 2 - 3 2 | 1 - - - . . . .`, 0.24, 0.4],
    [zheng, broken('1, 6,, 5,, 5,, 1, 2, 5,, 1,', '0 . . 3 5 . 3 .'), 0.17, 0.1],
    [block, '1 . 5 . 1 . 5 5', 0.2, 0.5],
    [bangu, `${silence(3)} . . . . 1 1 1 .`, 0.18, 0.4],
  ],
};

/**
 * The order differs from the declarations above: almostWon has place 0 and lionAtTheDoor place 1.
 * Since almostWon is also exported by itself, the list and that export share one object, and an
 * edit to its step or parts is heard through both. The lion's step of 0.25 is the shortest in
 * these lists, giving 16 seconds for its 64 slots.
 */
export const fair: readonly Tune[] = [almostWon, lionAtTheDoor];
