import { scaleAtRest } from './action';
import type { Node } from './node';
import { type FontSpec, services } from './services';
import { stage } from './stage';

/** Pixels of the smallest letters that can be read with ease, and of those that can just be read. */
const LEGIBLE = { easily: 11.2, just: 9.6 };
/** On windows that are lower or narrower than this, everything is smaller, letters and buttons, too. */
const LOW = { width: 660, height: 390 };
export function lowness(): number {
  const { width, height } = stage.window;
  return Math.min(1, width / LOW.width, height / LOW.height);
}
/** Letters that are smaller grow, but not beyond what their surroundings can bear. */
const MOST_GROWTH = 1.9;

/** How much larger than its own units a node is shown, once it has come to rest. */
export function growthOf(node: Node): number {
  let growth = 1;
  for (let at: Node | null = node; at; at = at.parent) growth *= Math.abs(scaleAtRest(at)) || 1;
  return growth;
}
/** Pixels of the window of the smallest letters on it. */
export const legiblePixels = (): number => Math.max(LEGIBLE.just, LEGIBLE.easily * lowness());
/** Size of the smallest letters that can be read on a node, in its own units. */
export const legibleSize = (node: Node): number => legiblePixels() / (stage.pixels * growthOf(node));
/** Whether a text must be laid out anew, since letters of another size can be read now. A pressed button is no reason. */
export const strays = (before: number, now: number, size: number): boolean =>
  Math.abs(now / before - 1) > 0.06 && Math.max(before, now) >= size;
/** The size that letters really get. */
export const readable = (size: number, legible: number): number => Math.max(size, Math.min(legible, size * MOST_GROWTH));

/** Marks that must not begin a line, and those that must not end one. */
const NO_START = '，。、；：？！）》」』】〕…—～·％,.;:?!)]}%”’';
const NO_END = '（《「『【〔([{“‘';

/** A text as it is set: a colon behind Chinese letters is as wide as they are, however it was typed, unless it smiles :) */
export const typeset = (text: string): string => text.replace(/([\u4e00-\u9fff]):(?!-?[()DP]) ?/g, '$1：');

const WORD = /[\w'’+\-.@#$&/]+|\p{Extended_Pictographic}(?:\ufe0f|\p{Emoji_Modifier}|\u200d\p{Extended_Pictographic})*|[\s\S]/gu;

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

/** How many of so many letters fit, found by halves: others may write a line of any length. */
export function fitting(count: number, fits: (letters: number) => boolean): number {
  let [least, most] = [0, count];
  while (least < most) {
    const middle = Math.ceil((least + most) / 2);
    if (fits(middle)) least = middle;
    else most = middle - 1;
  }
  return least;
}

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
