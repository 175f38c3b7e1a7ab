import { anvil, bangu, cymbal, dizi, drum, erhu, gong, pipa, suona, yueqin, zheng } from './instruments';
import { broken, D, F, silence, type Tune } from './phrases';

const march = `1! . . 1 . 1 1 . | 1! . . 1 . . 1 1 | 1! . . 1 . 1 1 . | 1! . 1 1 . 1 1! 1 | `;

/** Battle: drums first, then the lute; the flute cries over it, and everything draws breath once before it starts again. */
const battle: Tune = {
  key: D,
  step: 0.25,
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
      0.3,
      0.4,
    ],
    [gong, `${silence(2)} 1! . 1 . 1 . 1! . | ${silence(5)}`, 0.42, 0.3],
    [cymbal, `${silence(2)} 1 . 1 . 1 . 1 . | ${silence(1)} 1 . . . . . . . | ${silence(3)}`, 0.2, -0.45],
    [drum, `1 . . . . . 1 . | 1 . 1 . 1 1 1 1 | 1! . 1! . 1! . 1! . | . . . . 1 . 1 . | ${march}`, 0.8, 0],
    [
      pipa,
      `${silence(3)} . . . . 3 5 6 1' | 2' . 1' 6 5 . 6 . | 3 . 5 6 5 3 2 . | 3 . 5 6 1' . 2' . | 6! . 6 . 6 . . .`,
      0.8,
      -0.2,
    ],
    [zheng, `${silence(4)} ${broken('6,, 3,, 5,, 6,,', '0 . 0 5 . 0 3 5')}`, 0.45, 0.15],
  ],
};

/** The horn over the march: everybody runs, nobody wants to be first. */
const charge: Tune = {
  key: D,
  step: 0.24,
  hall: 0.2,
  parts: [
    [drum, march, 0.8, 0],
    [
      suona,
      `6 - - - 5 6 1' - | 6 - - - - - . . | 5 - - - 3 5 6 - | 3 - - - - - . . |
       6 - - - 1' - 2' - | 3' - - 2' 1' - 6 - | 5 - 6 - 3 - 5 - | 6 - - - - - . .`,
      0.22,
      0.25,
    ],
    [pipa, broken('6, 5, 3, 6, 6, 1 5, 6,', '0 0 5 0 0 5 0 3'), 0.62, -0.3],
    [zheng, broken('6,, 5,, 3,, 6,, 6,, 1, 5,, 6,,', '0 . 0 5 . 0 3 5'), 0.42, 0.1],
    [bangu, `. . 1' . . . 1' 1' | . . 1' . 1' 1' 1' .`, 0.24, 0.4],
    [cymbal, `1 . . . . . . . | ${silence(3)}`, 0.22, -0.45],
  ],
};

/** Three, three, two: a blade on the left, a blade on the right, and a step between them. */
const twoBlades: Tune = {
  key: F,
  step: 0.24,
  hall: 0.18,
  parts: [
    [drum, `6,! . . 6, . . 6, . | 6,! . . 6, . . 6, 6,`, 0.8, 0],
    [pipa, broken('6, 6, 5, 3, 6, 1 5, 6,', '0 3 5 0 3 5 0 3'), 0.7, -0.5],
    [yueqin, broken('6, 6, 5, 3, 6, 1 5, 6,', '. 5 . 5 . 7 5 .'), 0.7, 0.5],
    [zheng, broken('6,, 6,, 5,, 3,, 6,, 1, 5,, 6,,', '0 . . 0 . . 3 .'), 0.5, 0.1],
    [dizi, `${silence(4)} 6 - - 1' - - 2' - | 3' - - 2' - - 1' - | 6 - - 5 - - 3 - | 6 - - - - - . .`, 0.3, 0.25],
    [erhu, `6, - - 5, - - 3, - | 6, - - - - - . . | 2 - - 1 - - 6, - | 3 - - - - - . . | ${silence(4)}`, 0.4, -0.2],
    [anvil, `6 . . . . . . . | ${silence(3)}`, 0.1, 0.4],
  ],
};

export const fight: readonly Tune[] = [battle, fourStrokes, charge, twoBlades];
