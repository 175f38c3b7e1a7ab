import { block, bowl, chime, erhu, gong, pipa, qin, xiao, yueqin, zheng } from './instruments';
import { A, broken, D, G, silence, type Tune } from './phrases';

/** Seconds of a step, at an evening's pace. */
const EVENING = 60 / 72 / 2;

/** Evening in the city of lanterns: a zither at the window, a flute across the water, a fiddle in the next street. */
const evening: Tune = {
  key: D,
  step: EVENING,
  hall: 0.3,
  parts: [
    [
      zheng,
      `3 - 5 - 6 - 1' 6 | 5 - - 3 /2 - - - | 3 - 5 3 2 - 1 6, | 1+1' - - - . . 5, 6, |
       1 - 2 - 3 - 5 6 | /6 - 1' 6 5 - - - | 3 5 6 5 3 2 1 2 | 5,+2 - - 6, 1+5 - - - |
       ${broken('1 6, 2 5, 6, 3 2 1', '. . 5 . . 4 3 .')} |
       . . . . . . 5' 3' | . . . . 2' 1' 6 5 | . . . . . . . . | . . 6 1' 2' 3' 5' - |
       . . . . . . . . | . . . . 3' 2' 1' 6 | . . . . . . . . | 2+5 - - - 5+2' - - -`,
      0.62,
      -0.25,
    ],
    [
      qin,
      `${broken('1, 5,, 6,, 1, 6,, 2, 3, 5,,', '0 . . . 3 . 5 .')} |
       ${broken('1, 6,, 2, 5,, 6,, 3, 2, 1,', '0 . 3 . 5 . 3 .')} |
       ${broken('6,, 2, 3, 6,, 1, 6,, 2, 5,,', '0 . 3 . 5 3 . .')}`,
      0.46,
      0.1,
    ],
    [
      xiao,
      `${silence(8)}
       5 - - 6 1' - - - | 2' - - 1' 6 - - - | 1' - 6 5 3 - 5 - | 6 - - - - - . . |
       1' - - 2' 3' - 2' 1' | 6 - - 5 3 - - - | 2 - 3 5 6 5 3 2 | 1 - - - - - . . |
       ${silence(8)}`,
      0.5,
      0.35,
    ],
    [
      erhu,
      `${silence(16)}
       6, - - 1 2 - 3 - | 5 - - 3 2 - - - | 3 - 5 6 5 - 3 2 | 3 - - - - - . . |
       5 - 6 - 1' - 6 5 | 6 - - 5 3 - - - | 2 - 3 5 3 2 1 6, | 5, - - - - - . .`,
      0.42,
      0.2,
    ],
    [chime, `1'' . . . . . . . | ${silence(3)} . . . . 5'' . 3'' . | ${silence(3)}`, 0.2, -0.6],
    [block, `${silence(8)} ${'. . . . 1 . . . | . . . . 1 . 5 . | '.repeat(4)} ${silence(8)}`, 0.17, 0.55],
  ],
};

/** The first lamps are lit: a moon lute hops from door to door, and every second bar a bowl tells of one more. */
const lampsAreLit: Tune = {
  key: D,
  step: EVENING,
  hall: 0.3,
  parts: [
    [
      yueqin,
      `5 . 6 1' . 6 5 . | 3 . 5 6 5 . . . | 2 . 3 5 . 3 2 . | 1 . 2 3 2 . . . |
       5 . 6 1' . 2' 3' . | 2' . 1' 6 1' . . . | 6 . 5 3 . 5 2 3 | 1 . 6, . 1 . . .`,
      0.77,
      -0.3,
    ],
    [qin, broken('1, 6,, 2, 5,, 1, 3, 2, 1,', '0 . . 3 . 5 . .'), 0.21, 0.1],
    [bowl, `1' . . . . . . . | ${silence(1)} 5 . . . . . . . | ${silence(1)}`, 0.19, 0.45],
    [
      xiao,
      `${silence(1)} . . . . . 3' 2' - | 1' - - - - - . . | . . . . . 5 6 - | 5 - - - - - . . |
       ${silence(1)} . . . . . 3' 5' - | 3' - - 2' 1' - . .`,
      0.25,
      0.4,
    ],
  ],
};

/** The theatre next door rehearses: a fiddle through the wall, clappers, now and then the small gong. */
const playNextDoor: Tune = {
  key: D,
  step: EVENING,
  hall: 0.36,
  parts: [
    [
      erhu,
      `3 - 5 6 1' - 6 5 | 3 - - 2 3 - - - | 5 - 3 2 1 - 2 3 | 2 - - - - - . . |
       3 - 5 6 1' - 2' 1' | 6 - - 5 6 - - - | 5 - 6 3 2 - 3 5 | 1 - - - - - . .`,
      0.4,
      0.3,
    ],
    [zheng, broken('1, 6,, 2, 5,, 1, 6,, 2, 1,', '0 . 3 . 5 . 7 .'), 0.19, -0.2],
    [block, '1 . . . 5 . . . | 1 . . . 5 . 5 .', 0.29, 0.5],
    [gong, `${silence(3)} . . . . 3' . . .`, 0.2, 0.6],
    [pipa, `${silence(3)} . . . . 5 6 1' 2' | ${silence(3)} . . . . 1 2 3 5`, 0.45, -0.4],
  ],
};

/** A flute asks from one bank, a fiddle answers from the other. */
const acrossTheBridge: Tune = {
  key: G,
  step: EVENING,
  hall: 0.4,
  parts: [
    [xiao, `3 - 5 - 6 - 5 3 | 5 - - - - - . . | ${silence(2)} 2 - 3 - 5 - 3 2 | 3 - - - - - . . | ${silence(2)}`, 0.5, -0.45],
    [erhu, `${silence(2)} 2 - 3 - 5 - 3 2 | 1 - - - - - . . | ${silence(2)} 6, - 1 - 2 - 3 2 | 1 - - - - - . .`, 0.42, 0.45],
    [zheng, broken('1, 5,, 6,, 1, 2, 6,, 5,, 1,', '0 . 3 5 7 5 3 .'), 0.42, 0],
    [chime, `${silence(3)} . . . . 5' . 3' .`, 0.14, 0.6],
  ],
};

/** Late: the old zither thinks aloud, and says little. */
const lampsBurnLow: Tune = {
  key: D,
  step: EVENING,
  hall: 0.45,
  parts: [
    [
      qin,
      `1, - - 5, - - 1 - | /6, - - - - - . . | 2, - - 6, - - 3 - | 2 - - - - - . . |
       5,, - - 2, - - 5, - | 3, - - 5, /6, - . . | 2, - 3, - 5, - 6, - | 1,+1 - - - - - . .`,
      0.25,
      -0.1,
    ],
    [xiao, `${silence(3)} . . . . 5 - 6 - | 1' - - - 6 - 5 - | 3 - - - - - . . | ${silence(2)}`, 0.18, 0.4],
    [bowl, `1 . . . . . . . | ${silence(3)}`, 0.18, 0.3],
    [block, `${silence(3)} . . . . . . 3' 3'`, 0.28, 0.7],
  ],
};

/** Rain on the eaves: the lute counts the drops and loses count. */
const rainOnTheEaves: Tune = {
  key: G,
  step: EVENING,
  hall: 0.34,
  parts: [
    [
      pipa,
      `3 . . 2 1 . . . | 5, . . 6, 1 . . . | 2 . 3 . 5 . 3 2 | 3 . . . . . 3 3 |
       5 . . 3 2 . . . | 1 . . 2 3 . . . | 2 . 1 . 6, . 5, 6, | 1 . . . . . 1 1`,
      0.8,
      -0.3,
    ],
    [zheng, broken('1, 5,, 6,, 3, 6,, 1, 5,, 1,', '0 . 3 . . 5 . 3'), 0.19, 0.1],
    [chime, `5' . . 3' . . . 6' | . . 5' . . . 3' . | ${silence(2)}`, 0.15, 0.6],
    [xiao, `${silence(4)} 5, - - - 1 - 2 - | 3 - - - - - . . | 2 - - - 1 - - - | 1 - - - - - . .`, 0.29, 0.35],
  ],
};

/** The watchman goes by with his clapper; behind him it is a little later everywhere. */
const nightWatch: Tune = {
  key: D,
  step: EVENING,
  hall: 0.42,
  parts: [
    [block, `5 . . 5 . . . . | ${silence(1)} 5 . . 5 . 5 . . | ${silence(1)}`, 0.29, 0.4],
    [
      xiao,
      `6 - - - 5 - 3 - | 5 - - - - - . . | 3 - - 2 1 - 2 - | 3 - - - - - . . |
       5 - - - 6 - 1' - | 6 - - 5 3 - . . | 2 - 3 - 5 - 2 - | 1 - - - - - . .`,
      0.41,
      0.2,
    ],
    [qin, broken('6,, 1, 6,, 3, 1, 6,, 2, 1,', '0 . . 3 . . 5 .'), 0.21, -0.15],
    [zheng, `${silence(3)} . . . . 3' 2' 1' 6 | ${silence(3)} . . . . 1 3 5 1'`, 0.28, -0.4],
    [gong, `. . . . 1 . . . | ${silence(7)}`, 0.22, 0.6],
  ],
};

/** A letter is read aloud at an open window. The good news come at the end. */
const letterFromAfar: Tune = {
  key: A,
  step: EVENING,
  hall: 0.34,
  parts: [
    [
      erhu,
      `6, - - 1 2 - - - | 1 - 6, - 5, - - - | 6, - 1 - 3 - 2 1 | 2 - - - - - . . |
       3 - - 5 3 - 2 - | 1 - 2 - 3 - - - | 2 - 1 6, 5, - 6, - | 1 - - - - - . .`,
      0.4,
      0.25,
    ],
    [zheng, broken('6,, 5,, 6,, 2, 1, 6,, 5,, 1,', '0 . 2 3 5 3 2 .'), 0.2, -0.2],
    [bowl, `1 . . . . . . . | ${silence(3)}`, 0.2, 0],
    [yueqin, `${silence(3)} . . . . 5 3 2 3 | ${silence(3)} . . . . 3 5 6 1'`, 0.52, -0.45],
  ],
};

export const home: readonly Tune[] = [
  evening,
  rainOnTheEaves,
  lampsAreLit,
  playNextDoor,
  letterFromAfar,
  acrossTheBridge,
  nightWatch,
  lampsBurnLow,
];
