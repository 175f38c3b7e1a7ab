/*
 * Draws a sleeved arm showing one of three hand gestures, either as a wide picture or cropped on a
 * round medal. Both go through `arm`, which carves the outlines from `shapes` around a common
 * origin in the palm; the callers only set scale and place.
 */
import type { Brush, Picture } from '../../engine/picture';
import { INK, mix } from '../brush';
import { box, CREAM } from '../emblem/leather';
import { medalPicture } from '../kit';
import { picture } from '../kit/base';
import { Carver } from '../rooms/carver';

/** Fist, scissors, cloth. */
export type Gesture = 0 | 1 | 2;
/**
 * A gesture is an index into this list, into `shapes` and into the medal colours, so all three
 * must keep the same order.
 */
export const GESTURES = ['石头', '剪刀', '布'] as const;

/** A sleeve and the hand that comes out of it, from the left. */
export const ARM = { width: 440, height: 260 } as const;
/**
 * The picture shows 440 / 2.2 = 200 units, from -100 to 100. The sleeve starts at -65 - 34 = -99
 * and just fits.
 */
const SCALE = 2.2;

const thumb = 'M-7 -19Q13 -21 27 -5Q31 4 23 9Q9 4 -5 2Z';
const shapes: readonly {
  readonly behind: readonly string[];
  readonly palm: string;
  readonly before: readonly string[];
  readonly folds: string;
}[] = [
  {
    behind: [],
    palm: 'M-10 -20Q0 -28 18 -27Q42 -27 45 -15L46 16Q42 28 18 28Q-2 28 -10 20Z',
    before: [thumb],
    folds: 'M30 -14L45 -14M30 0L46 0M26 14L45 14',
  },
  {
    behind: ['M16 -22L84 -44Q93 -42 88 -32L28 -6Z', 'M24 -6L91 0Q97 6 90 13L26 13Z'],
    palm: 'M-10 -20Q2 -28 20 -26L34 -6L38 16Q34 28 14 28Q-2 28 -10 20Z',
    before: [thumb],
    folds: 'M24 13L38 13',
  },
  {
    behind: [
      'M20 -24L76 -43Q85 -41 82 -33L30 -11Z',
      'M28 -14L93 -17Q99 -11 93 -5L30 -1Z',
      'M28 0L91 8Q96 14 89 19L28 13Z',
      'M22 11L74 32Q80 39 71 42L18 27Z',
      'M-4 -18L22 -52Q33 -56 33 -45L18 -18Z',
    ],
    palm: 'M-10 -20Q4 -28 28 -25L33 14Q28 28 10 28Q-4 28 -10 20Z',
    before: [],
    folds: 'M8 -12Q18 -4 14 12',
  },
];

interface Sleeve {
  readonly silk: string;
  readonly trim: string;
  readonly skin: string;
}

function arm(brush: Brush, gesture: Gesture, { silk, trim, skin }: Sleeve): void {
  const p = new Carver(brush);
  const { behind, palm, before, folds } = shapes[gesture];
  // Order matters: the palm covers the roots of these fingers, the thumb lies over the palm, and
  // the sleeve finally covers the cuff's outer end.
  for (const finger of behind) p.cut(finger, skin, { depth: 0.6 });
  p.cut(palm, skin, { depth: 0.6 });
  p.line(folds, mix(skin, INK, 0.6), 1.2);
  for (const finger of before) p.cut(finger, mix(skin, '#FFFFFF', 0.2), { depth: 0.5 });
  p.cut(box(-36, -19, 28, 38, 3), CREAM, { trim: 2, trimColour: trim });
  p.at(-65, 0, 0, 1, () => p.cut('M-34 -52L34 -28L34 28L-34 52Z', silk, { openwork: 'flowers', trim: 4, trimColour: trim }));
}

/**
 * The sleeve's colours are part of the key, so arms in different silk do not share one. They are
 * joined in property order, so sleeves should list their properties alike.
 */
export const armPicture = (gesture: Gesture, sleeve: Sleeve): Picture =>
  picture(`visits/arm/${gesture}/${Object.values(sleeve).join()}`, ARM.width, ARM.height, (brush) => {
    brush.translate(ARM.width / 2, ARM.height / 2);
    brush.scale(SCALE, SCALE);
    arm(brush, gesture, sleeve);
  });

/** What the player can show, on a round medal. */
export const GESTURE_MEDAL = 132;
export const gestureMedal = (gesture: Gesture): Picture =>
  picture(`visits/gesture/${gesture}`, GESTURE_MEDAL, GESTURE_MEDAL, (brush) => {
    medalPicture((['red', 'teal', 'plum'] as const)[gesture], GESTURE_MEDAL).paint!(brush);
    brush.save();
    brush.beginPath();
    brush.arc(GESTURE_MEDAL / 2, GESTURE_MEDAL / 2, GESTURE_MEDAL * 0.39, 0, Math.PI * 2);
    brush.clip();
    brush.translate(GESTURE_MEDAL * 0.5, GESTURE_MEDAL * 0.52);
    brush.scale(0.66, 0.66);
    // `PLAYER` is declared further down, which works because it is read only while painting, once
    // the module has loaded.
    arm(brush, gesture, PLAYER);
    brush.restore();
  });

export const PLAYER: Sleeve = { silk: '#6A4A9A', trim: '#E0AA3E', skin: '#F0C08E' };
