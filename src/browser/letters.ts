import { type FontFace, fontOf, hasLetters, loadFonts } from '../art/fonts';
import { type FontSpec, guessWidth, track } from '../engine/services';

const WIDTHS_KEPT = 20000;

/** How far the baseline lies below the middle of a line, in parts of the letters' size. */
export const BASELINE = 0.37;

const state = {
  /** Characters of each face that the browser has at hand. */
  ready: new Map<string, Set<string>>(),
  widths: new Map<string, number>(),
  brush: null as CanvasRenderingContext2D | null,
};

export const cssFont = (spec: FontSpec): string => fontOf(spec.font as FontFace, spec.size, spec.weight);

/** Letters of the text that haven't been seen in their own face yet. */
function newIn(spec: FontSpec, text: string): { ready: Set<string>; letters: string } {
  const face = fontOf(spec.font as FontFace, 1, spec.weight);
  let ready = state.ready.get(face);
  if (!ready) state.ready.set(face, (ready = new Set()));
  const known = ready;
  return { ready, letters: [...text].filter((letter) => !known.has(letter)).join('') };
}

/**
 * Whether every letter can be drawn in its own face. If not, its slices are fetched, and `then` is
 * called when they are there.
 */
export function lettersReady(spec: FontSpec, text: string, then?: () => void): boolean {
  const { ready, letters } = newIn(spec, text);
  if (!letters) return true;
  const font = cssFont(spec);
  const arrived = () => {
    for (const letter of letters) ready.add(letter);
    then?.();
  };
  if (hasLetters(font, letters)) {
    // Another text has fetched them since this one was measured without them.
    arrived();
    return true;
  }
  void track(loadFonts([{ font, text: letters }]).then(arrived));
  return false;
}

/** Letters that were drawn and measured in a stand-in's face may have got their own. */
export function forgetLetters(): void {
  state.widths.clear();
  state.ready.clear();
}

/** Those that the browser moves. Dashes and dots that follow each other are one sign. */
const MARKS = '·“”、-】！-／：-＠［-｀｛-･';
const UP_TO_MARKS = new RegExp(`[^${MARKS}]*[${MARKS}]|[^${MARKS}]+`, 'gu');
/** What is drawn by itself: the browser would set full-width marks that meet closer together. */
export const partsOf = (text: string, { spacing, whole }: FontSpec): readonly string[] =>
  spacing ? [...text] : whole ? (text.match(UP_TO_MARKS) ?? []) : [text];

/** Width of one line; spacing counts for every letter. */
export function measureLetters(text: string, spec: FontSpec): number {
  if (!text) return 0;
  if (spec.whole) return partsOf(text, spec).reduce((sum, part) => sum + measureLetters(part, { ...spec, whole: false }), 0);
  const key = `${spec.font}|${spec.size}|${spec.weight ?? 400}|${text}`;
  let width = state.widths.get(key);
  if (width === undefined) {
    const font = cssFont(spec);
    const { letters } = newIn(spec, text);
    // The browser would look through the fonts of the device for a stand-in, which takes longer than a whole frame.
    if (letters && !hasLetters(font, letters)) return guessWidth(text, spec);
    state.brush ??= document.createElement('canvas').getContext('2d')!;
    state.brush.font = font;
    width = state.brush.measureText(text).width;
    if (state.widths.size > WIDTHS_KEPT) state.widths.clear();
    state.widths.set(key, width);
  }
  return spec.spacing ? width + spec.spacing * [...text].length : width;
}
