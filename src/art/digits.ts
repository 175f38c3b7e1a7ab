/*
 * Describes one digit as a picture of 30 by 40, painted in a vertical gradient inside two
 * outlines. The key joins metal and digit, so every pairing is a picture of its own.
 */
import type { Picture } from '../engine/picture';
import { FONT_TEXT, INK } from './brush';
import { fontOf } from './fonts';

/** From the top of the digits to their foot, and the line around them. */
const metals = {
  gold: ['#FFF6C8', '#F0B23C', '#7A3A10'],
  red: ['#FFD0B0', '#E0402A', '#5A120A'],
  jade: ['#EAFFE0', '#3FA878', '#123E2C'],
} as const;
export type DigitMetal = keyof typeof metals;

const [WIDTH, HEIGHT] = [30, 40];
/**
 * Each picture names all ten digits as its text, not only the one it shows.
 */
const ALL = '0123456789';

/** One digit of a great number, cast in metal. */
export function digitPicture(digit: string, metal: DigitMetal = 'gold'): Picture {
  const font = fontOf(FONT_TEXT, 38, 700);
  return {
    key: `digit/${metal}/${digit}`,
    width: WIDTH,
    height: HEIGHT,
    texts: [{ font, text: ALL }],
    paint(brush) {
      const [light, deep, edge] = metals[metal];
      const fill = brush.createLinearGradient(0, 6, 0, HEIGHT - 6);
      fill.addColorStop(0, light);
      fill.addColorStop(1, deep);
      brush.font = font;
      brush.textAlign = 'center';
      brush.textBaseline = 'alphabetic';
      brush.lineJoin = 'round';
      const [x, y] = [WIDTH / 2, HEIGHT - 7];
      // Lines lie centred on the outline, so the order matters: 3 units of ink reach outside, the
      // edge covers the inner 1.5 of them, and the fill hides the halves that reach inside.
      brush.lineWidth = 6;
      brush.strokeStyle = INK;
      brush.strokeText(digit, x, y);
      brush.lineWidth = 3;
      brush.strokeStyle = edge;
      brush.strokeText(digit, x, y);
      brush.fillStyle = fill;
      brush.fillText(digit, x, y);
    },
  };
}
