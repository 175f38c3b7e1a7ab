import {
  bangu,
  bell,
  block,
  chime,
  cymbal,
  dizi,
  drum,
  erhu,
  gong,
  pipa,
  pipaRoll,
  qin,
  tamtam,
  xiao,
  zheng,
} from './instruments';
import type { Score } from './score';

/*
 * Every piece is written in eighths, eight to a bar, in the five notes 1 2 3 5 6, so that any two lines sound well together.
 * Levels differ because the scenes play the pieces at very different volumes: the city and battles at a fifth, stories nearly in full.
 */

const D = 293.66;
const G = 392;
const A = 440;

const FIVE = '12356';

/** Raises a note by steps of the five-note scale. */
function climb(note: string, steps: number) {
  const octave = note.split("'").length - note.split(',').length;
  const place = FIVE.indexOf(note[0]) + 5 * octave + steps;
  const height = Math.floor(place / 5);
  return FIVE[place - 5 * height] + (height < 0 ? ',' : "'").repeat(Math.abs(height));
}

/** Breaks a chord over every root: the figure tells how many steps of the scale each note lies above it. */
function broken(roots: string, figure: string) {
  const steps = figure.split(' ');
  const bar = (root: string) => steps.map((step) => (/\d/.test(step) ? climb(root, Number(step)) : step)).join(' ');
  return roots.split(' ').map(bar).join(' | ');
}

const silence = (bars: number) => '. . . . . . . . '.repeat(bars);

/** Evening in the city of lanterns: a zither at the window, a flute across the water, a fiddle in the next street. */
const mainmusic: Score = {
  key: D,
  step: 60 / 72 / 2,
  level: 0.17,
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

const march = `1! . . 1 . 1 1 . | 1! . . 1 . . 1 1 | 1! . . 1 . 1 1 . | 1! . 1 1 . 1 1! 1 | `;

/** Battle: drums first, then the lute; the flute cries over it, and everything draws breath once before it starts again. */
const fightmusic: Score = {
  key: D,
  step: 0.25,
  level: 0.17,
  hall: 0.18,
  parts: [
    [drum, `${march.repeat(4)} 1! . . . . . . . | ${silence(2)} . . . . 1 . 1 . | ${march}`, 0.8, 0],
    [bangu, `. . 1' . . . 1' 1' | . . 1' . 1' 1' 1' . | . . 1' . . . 1' 1' | . 1' 1' . 1' . 1' 1'`, 0.26, 0.4],
    [
      cymbal,
      `1 . . . . . . . | ${silence(3)} . . . . . . . . | . . . . . . . . | . . . . 1 . . . | 1 . . . 1 . 1 .`,
      0.24,
      -0.45,
    ],
    [gong, `1 . . . . . . . | ${silence(7)}`, 0.4, 0.3],
    [
      pipa,
      `6 . 6 5 6 . 3 . | 5 . 5 3 2 . 3 . | 3 . 3 2 3 5 6 5 | 6! . 6 . 6, . 6, . |
       1' . 1' 6 1' . 2' . | 3' . 2' 1' 6 . 5 . | 6 5 3 5 6 1' 6 5 | 6! . 6 . 6 . 3 5 |
       6 3 6 3 6 3 5 3 | 6 3 6 3 6 3 5 3 | 6 2 6 2 6 2 5 2 | 6 3 6 3 5 3 5 3 |
       2' 6 2' 6 1' 6 1' 6 | 5 2 5 2 3 2 3 2 | 5 3 6 3 1' 6 2' 6 | 3' 6 3' 6 3' 6 3' 6 |
       ${silence(4)}
       3 5 6 5 3 5 6 5 | 5 6 1' 6 5 6 1' 6 | 6 1' 2' 1' 6 1' 2' 1' | 3'! . 3' . 3' 2' 1' 6`,
      0.78,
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
      0.36,
      0.3,
    ],
    [
      erhu,
      `${silence(16)} 6, - - - - - 5, - | 3, - - - - - - - | 6, - - - 1 - 2 - | 3 - - - - - - - | ${silence(4)}`,
      0.55,
      -0.3,
    ],
  ],
};

/** Stories and beauties: two who talk by lamplight, first the lute, then the flute, then both. */
const pvemusic: Score = {
  key: G,
  step: 0.375,
  level: 0.075,
  hall: 0.32,
  parts: [
    [
      pipa,
      `5, - 6, 1 2 - 3 - | 2 - 1 6, 1 - - . | 3 - 2 3 5 - 6 5 | 3 - - 2 3 - - . |
       5 - 3 5 6 - 5 3 | 2 - 3 2 1 - 6, - | 5, 6, 1 2 3 - 2 1 | 2 - - - 2 . . . |
       ${broken('1 6, 5, 6, 2 3 5, 1', '. 3 . 5 . 3 . 5')} |
       1' - . . 5 - . . | 6 - . . 3 - . . | 5 - 3 2 . . . . | 1 - 2 - 3 - 5 - |
       6 - . . 1' - . . | 5 - . . 3 - . . | 2 3 5 3 2 1 6, 1 | 5,+2 - - - . . . .`,
      0.72,
      -0.3,
    ],
    [
      xiao,
      `${silence(8)}
       3 - - 2 1 - 2 - | 3 - 5 - 6 - - - | 5 - - 3 2 - 3 2 | 1 - - - 6, - . . |
       2 - - 3 5 - 6 - | 1' - 6 5 3 - - - | 2 - 5 - 3 - 2 - | 1 - - - - - . . |
       . . 1' - - - 6 - | . . 6 - - - 5 - | 3 - - - 2 - 1 - | 2 - - - - - . . |
       . . 6 - - - 1' - | . . 5 - - - 6 - | 5 - - 3 2 - - - | 1 - - - - - . .`,
      0.36,
      0.35,
    ],
    [
      zheng,
      `${broken('1, 6,, 1, 6,, 5,, 2, 5,, 5,,', '0 . 3 5 . 3 5 .')} |
       ${broken('1, 6,, 5,, 6,, 2, 3, 5,, 1,', '0 3 5 7 . 5 3 .')} |
       ${broken('1, 6,, 5,, 6,, 6,, 1, 2, 5,,', '0 . 3 5 7 5 3 .')}`,
      0.42,
      0.1,
    ],
    [chime, `${silence(7)} . . . . 5' . 1'' .`, 0.18, -0.5],
  ],
};

/** A cell in a tower, a valley without a way: few notes, long shadows, a heart that beats. */
const guidemusic: Score = {
  key: D,
  step: 0.5,
  level: 0.075,
  hall: 0.5,
  parts: [
    [
      qin,
      `6,, - - - 3, - - - | 6,, - - 5, /6, - - - | 2, - - - 6, - - - | 3, - - - . . 5, 6, |
       1 - - 6, 5, - - - | 3, - 5, - /6, - - - | 2, - 3, 5, 3, - 2, - | 6,, - - - - - - - |
       6,, - 3, - 6, - 3, - | 5,, - 2, - 5, - 2, - | 3,, - 3, - 5, - 3, - | 6,, - 3, - 1 - 6, - |
       2, - 6, - 2 - 6, - | 1, - 5, - 1 - 5, - | 3, - 5, - 6, - 5, - | 3,,+3, - - - - - - -`,
      0.7,
      -0.15,
    ],
    [
      xiao,
      `${silence(8)}
       3 - - - 6 - - 5 | 3 - 2 - - - . . | 1 - 2 - 3 - 5 - | 6, - - - - - . . |
       6 - - 1' 2' - 1' 6 | 5 - - - 3 - - - | 2 - 3 - 1 - 6, - | 3 - - - - - . .`,
      0.42,
      0.4,
    ],
    [erhu, `${silence(5)} . . . . 3 - - - | 2 - - - 1 - - - | 6, - - - - - . . | ${silence(8)}`, 0.3, 0.25],
    [drum, `${silence(4)} ${'1 1 . . . . . . | '.repeat(4)} ${silence(7)} 1 1 . . . . . .`, 0.5, 0],
    [bell, `6, . . . . . . . | ${silence(7)}`, 0.3, -0.5],
    [tamtam, `${silence(15)} . . . . 3,, . . .`, 0.22, 0.5],
    [block, `. . . . . . . . | . . . . . . 6, . | . . . . . . . . | . . . . . . . 3`, 0.16, 0.65],
  ],
};

/** A morning on the market, where every poster may hide a friend: flute and clappers, a lute that answers back. */
const randompetmusic: Score = {
  key: A,
  step: 0.3125,
  level: 0.075,
  hall: 0.2,
  parts: [
    [
      dizi,
      `5 - 3 5 6 - 5 . | 1' - 6 1' 5 - . . | 3 - 5 3 2 - 1 2 | 3 - . 2 3 . . . |
       5 - 3 5 6 - 1' . | 2' - 1' 6 5 - . . | 6 5 3 5 2 - 3 2 | 1 - . 5, 1 . . . |
       ${silence(8)}
       1' - 2' 1' 6 - 5 . | 6 - 1' 6 5 - 3 . | 5 - 6 5 3 - 2 3 | 5 - - - . . . . |
       . . . . 3 5 6 1' | . . . . 2' 1' 6 5 | 3 5 2 3 1 2 6, 1 | 5, - 1 - . . . .`,
      0.3,
      0.25,
    ],
    [
      pipa,
      `${broken('1, 6, 5,, 1, 1, 2, 5,, 1,', '. . 5 . . . 5 7')} |
       1 . 1 2 3 . 5 . | 6 5 3 . 2 . . . | 2 . 2 3 5 . 6 . | 5 3 2 . 3 . . . |
       6 . 6 1' 5 . 3 . | 2 . 3 5 3 . 2 . | 1 2 3 5 6 5 1' 6 | 5 . 5 . 5 . . . |
       ${broken('6,, 2, 5,, 1,', '. . 5 . . . 5 7')} |
       6 1' 6 5 . . . . | 5 6 5 3 . . . . | . . . . . . . . | . . 1 . 1 3 5 1'`,
      0.68,
      -0.3,
    ],
    [pipaRoll, `${silence(8)} ${silence(3)} . . . . 3' - - - | ${silence(3)} . . . . 2' - - - | ${silence(8)}`, 0.36, -0.1],
    [
      zheng,
      broken('1, 6,, 5,, 1, 1, 2, 5,, 1, 1, 6,, 2, 3, 6,, 5,, 1, 5,, 6,, 2, 5,, 1, 6,, 2, 5,, 1,', '0 . . 3 5 . 3 .'),
      0.42,
      0.05,
    ],
    [block, `1 . 5 . 1 . 5 5 | 1 . 5 . 1 5 . . | 1 . 5 . 1 . 5 5 | 1 . 5 5 . 5 1 .`, 0.2, 0.5],
    [bangu, `${silence(7)} . . . . 1 1 1 .`, 0.24, 0.4],
    [gong, `${silence(7)} . . . . . . . 1`, 0.12, -0.5],
  ],
};

export const tunes: Record<string, Score> = { mainmusic, fightmusic, pvemusic, guidemusic, randompetmusic };
