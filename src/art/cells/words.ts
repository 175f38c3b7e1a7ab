/*
 * Turns words into pictures. wordArt picks a font by the letters, reckons the picture's size from
 * the length of the text, then strokes the text twice and fills it once at one spot, so that two
 * rims lie around a bright face. rarityWords sends its table through wordArt and keeps the order.
 */
import type { Picture } from '../../engine/picture';
import { FONT_BRUSH, FONT_TEXT, INK, mix } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend } from '../kit/surface';

/** A word as a picture, cast in a colour; capitals stand upright, Chinese words are written with the brush. */
export function wordArt(text: string, colour = '#F0B23C', size = 34): Picture {
  // A digit, a space or a small letter is enough to make the whole text count as not Latin.
  const latin = /^[A-Z+]+$/.test(text);
  const font = fontOf(latin ? FONT_TEXT : FONT_BRUSH, size, latin ? 700 : 400);
  // The width is reckoned, not measured: "SSR" at 34 takes 3 * 34 * 0.74 + 13.6 = 89.08, rounded
  // up to 90.
  const width = Math.ceil(text.length * size * (latin ? 0.74 : 1.02) + size * 0.4);
  const height = Math.ceil(size * 1.4);
  return {
    ...picture(`word/${text}/${colour}/${size}`, width, height, (brush) => {
      brush.font = font;
      brush.textAlign = 'center';
      brush.textBaseline = 'alphabetic';
      brush.lineJoin = 'round';
      const [x, y] = [width / 2, height / 2 + size * (latin ? 0.35 : 0.33)];
      brush.lineWidth = size * 0.2;
      brush.strokeStyle = INK;
      brush.strokeText(text, x, y);
      brush.lineWidth = size * 0.09;
      brush.strokeStyle = mix(colour, INK, 0.5);
      brush.strokeText(text, x, y);
      brush.fillStyle = blend(
        brush,
        0,
        y - size * 0.75,
        0,
        y + size * 0.1,
        mix(colour, '#FFFFFF', 0.75),
        colour,
        mix(colour, INK, 0.15),
      );
      brush.fillText(text, x, y);
    }),
    texts: [{ font, text }],
  };
}

const rarities = [
  ['N', '#CFC6B4'],
  ['NR', '#7CC46C'],
  ['R', '#5AA8E4'],
  ['SR', '#C07AE8'],
  ['SSR', '#F6B93C'],
] as const;

/** What a general is called in his trade, by quality from 1. */
export const rarityWords = (size: number): Picture[] => rarities.map(([word, colour]) => wordArt(word, colour, size));
