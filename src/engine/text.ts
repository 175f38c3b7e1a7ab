import { type FontSpec, services } from './services';

/** Marks that must not begin a line, and those that must not end one. */
const NO_START = '，。、；：？！）》」』】〕…—～·％,.;:?!)]}%”’';
const NO_END = '（《「『【〔([{“‘';

const WORD = /[\w'’+\-.@#$&/]+|[\s\S]/gu;

/** Pieces that a line may end between: single Chinese characters, whole words, marks with the character they belong to. */
export function pieces(text: string): string[] {
  const list: string[] = [];
  for (const [piece] of text.matchAll(WORD)) {
    const last = list.at(-1);
    if (last !== undefined && piece.trim() && last.trim() && (NO_START.includes(piece[0]) || NO_END.includes(last.at(-1)!)))
      list[list.length - 1] += piece;
    else list.push(piece);
  }
  return list;
}

/** Marks alone, which stay on the line of what they follow even if they stand out a little. */
export const hangsOn = (piece: string): boolean => piece !== '' && [...piece].every((letter) => NO_START.includes(letter));

/** Breaks a text into lines no wider than `width`; a piece that is wider by itself breaks anywhere. */
export function wrap(text: string, font: FontSpec, width: number): string[] {
  const lines: string[] = [];
  for (const paragraph of text.split('\n')) {
    let line = '';
    const put = (piece: string) => {
      if (services.measure(line + piece.trimEnd(), font) <= width + 0.5) {
        line += piece;
        return;
      }
      if (line) lines.push(line.trimEnd());
      line = '';
      if (!piece.trim()) return;
      if (services.measure(piece, font) <= width + 0.5) line = piece;
      else
        for (const letter of piece) {
          if (line && services.measure(line + letter, font) > width + 0.5) {
            lines.push(line);
            line = '';
          }
          line += letter;
        }
    };
    pieces(paragraph).forEach(put);
    lines.push(line.trimEnd());
  }
  return lines;
}
