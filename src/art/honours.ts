/*
 * Paints enamelled signs of rank and a plain inlay for rows. Badges and medals share one table of
 * light and deep colours: a VIP level works out its entry, while a title names its own beside its
 * motif. Both return a picture together with the texts it draws, when it has some, so that a
 * caller can load the fonts before painting.
 */
import type { Picture } from '../engine/picture';
import { FONT_TEXT, INK, mix, scoop } from './brush';
import { emblem, type MotifName } from './emblem';
import { fontOf } from './fonts';
import { picture, pill } from './kit/base';
import { blend, glow, gold, goldLine, raised, ring } from './kit/surface';

/** Signs of standing: the enamelled plate of a VIP level, and the medals of titles. */

const enamels = [
  ['#B8AE9A', '#6E6454'],
  ['#6FB08A', '#1F5A44'],
  ['#5FA4CC', '#1C4C78'],
  ['#B07AD4', '#4E1F70'],
  ['#F0B848', '#8E4E10'],
  ['#EE6A48', '#86170E'],
] as const;

/** "VIP" and the level; richer enamel every three levels. */
export function vipBadge(level: number): Picture {
  const text = `VIP${level}`;
  const font = fontOf(FONT_TEXT, 21, 700);
  // Level 0 has the grey pair to itself; 1 to 3 take the second, 4 to 6 the third, and 13 and
  // above stay at the last. For example, level 7 gives 7 / 3, rounded up to 3, the violet.
  const [light, deep] = enamels[Math.min(enamels.length - 1, Math.ceil(level / 3))];
  return {
    ...picture(`vip/${level}`, 113, 43, (brush) => {
      raised(brush, () => pill(brush, 4, 5, 105, 31), deep, 4, 2);
      pill(brush, 4, 5, 105, 31);
      brush.fillStyle = blend(brush, 0, 5, 0, 36, mix(light, '#FFF6DC', 0.35), light, deep);
      brush.fill();
      // Ink at 4.4 under gold at 2.4 leaves a dark line of 1 on both sides of the gold. Both
      // strokes use the path that was just filled.
      brush.lineWidth = 4.4;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.lineWidth = 2.4;
      brush.strokeStyle = gold(brush, 4, 5, 105, 31);
      brush.stroke();
      pill(brush, 12, 8.5, 89, 8);
      brush.fillStyle = 'rgba(255,255,240,0.22)';
      brush.fill();
      brush.font = font;
      brush.textAlign = 'center';
      brush.lineJoin = 'round';
      brush.lineWidth = 4;
      brush.strokeStyle = mix(deep, INK, 0.5);
      // The outline goes first, so the letters cover its inner half and keep their full weight.
      brush.strokeText(text, 56.5, 28.2);
      brush.fillStyle = blend(brush, 0, 12, 0, 30, '#FFFBE6', '#FFDF8E');
      brush.fillText(text, 56.5, 28.2);
    }),
    texts: [{ font, text }],
  };
}

/** What each title's medal shows, and its enamel. */
const titles: readonly (readonly [motif: string, enamel: number])[] = [
  ['candle_1', 5],
  ['lantern_5', 4],
  ['oil_9', 3],
  ['lamp_9', 5],
  ['kite_2', 2],
  ['drum_1', 3],
  ['roundfan_7', 1],
  ['flower_1', 4],
  ['feather_2', 2],
  ['mask_9', 1],
  ['sword_1', 5],
  ['calendar_1', 3],
];
export const TITLE_MEDALS = titles.length;

/** The medal of a title, by its number from 1. */
export function titleMedal(number: number): Picture {
  // Numbers start at 1, so 7 reads entry 6, the round fan on green. A number outside the table
  // shows the first title.
  const [motif, enamel] = titles[number - 1] ?? titles[0];
  const [light, deep] = enamels[enamel];
  // The motif is a plain string in the table, and this cast hides a misspelt name from the type
  // checker.
  const sign = emblem(motif as MotifName);
  return {
    ...picture(`title/${number}`, 150, 84, (brush) => {
      // A ribbon of silk on both sides of the medal.
      for (const side of [-1, 1]) {
        brush.save();
        brush.translate(75, 46);
        // Mirrors the ribbon for the left side. It starts 22 from the middle, well inside the disc
        // of radius 36, so the disc painted later hides its inner end.
        brush.scale(side, 1);
        brush.beginPath();
        brush.moveTo(22, -15);
        brush.lineTo(70, -11);
        brush.lineTo(60, 3);
        brush.lineTo(70, 17);
        brush.lineTo(22, 17);
        brush.closePath();
        brush.fillStyle = blend(brush, 20, 0, 70, 0, deep, light, mix(light, deep, 0.4));
        brush.fill();
        brush.lineWidth = 3.4;
        brush.lineJoin = 'round';
        brush.strokeStyle = INK;
        brush.stroke();
        brush.lineWidth = 1.4;
        brush.strokeStyle = '#E8BE62';
        brush.stroke();
        brush.restore();
      }
      raised(
        brush,
        () => {
          brush.beginPath();
          brush.arc(75, 42, 36, 0, Math.PI * 2);
        },
        deep,
        5,
        2,
      );
      brush.beginPath();
      brush.arc(75, 42, 36, 0, Math.PI * 2);
      brush.fillStyle = glow(brush, 70, 32, 46, mix(light, '#FFF2C4', 0.75), light, deep);
      brush.fill();
      ring(brush, 75, 42, 35, 4);
      brush.save();
      brush.translate(75 - 25, 42 - 25);
      // Fits the emblem into a square of 50, whose corners lie about 35.4 from the middle and so
      // just inside the disc. Width and height are scaled apart, so an emblem that is not square
      // would be stretched.
      brush.scale(50 / sign.width, 50 / sign.height);
      sign.paint?.(brush);
      brush.restore();
    }),
    ...(sign.texts && { texts: sign.texts }),
  };
}

/** The ledge in a settings row or a list that keeps a well of paper with a fine gold line; stretches in both directions. */
export const inlay = (width = 200, height = 60): Picture =>
  picture(
    'inlay',
    width,
    height,
    (brush) => {
      scoop(brush, 1, 1, width - 2, height - 2, 8);
      // Both colours are thin, so what lies beneath still shows through, a little more towards the
      // bottom.
      brush.fillStyle = blend(brush, 0, 0, 0, height, 'rgba(150,96,40,0.2)', 'rgba(150,96,40,0.08)');
      brush.fill();
      goldLine(brush, 1.5, 1.5, width - 3, height - 3, 8, 1.2);
    },
    14,
  );
