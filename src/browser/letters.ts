import { type FontFace, fontFor, fontOf, hasLetters, loadFonts } from '../art/fonts';
import { type FontSpec, track } from '../engine/services';

const WIDTHS_KEPT = 20000;

const state = {
  /** Characters of each face that the browser has at hand. */
  ready: new Map<string, Set<string>>(),
  widths: new Map<string, number>(),
  brush: null as CanvasRenderingContext2D | null,
};

export const cssFont = (spec: FontSpec, text: string): string => fontOf(spec.font as FontFace, spec.size, text, spec.weight);

/**
 * Whether every letter can be drawn in its own face. If not, its slices are fetched, and `then` is
 * called when they are there.
 */
export function lettersReady(spec: FontSpec, text: string, then?: () => void): boolean {
  const { family, weight } = fontFor(spec.font as FontFace, text, spec.weight);
  const face = `${weight} ${family}`;
  let ready = state.ready.get(face);
  if (!ready) state.ready.set(face, (ready = new Set()));
  const missing = [...text].filter((letter) => !ready.has(letter)).join('');
  if (!missing) return true;
  const font = cssFont(spec, text);
  const arrived = () => {
    for (const letter of missing) ready.add(letter);
  };
  if (hasLetters(font, missing)) {
    arrived();
    // Another text has fetched them since this one was measured in a stand-in's letters.
    state.widths.clear();
    then?.();
    return true;
  }
  const fetched = loadFonts([{ font, text: missing }]).then(() => {
    arrived();
    state.widths.clear();
    then?.();
  });
  void track(fetched);
  return false;
}

/** Letters that were drawn and measured in a stand-in's face may have got their own. */
export function forgetLetters(): void {
  state.widths.clear();
  state.ready.clear();
}

/** Width of one line; spacing counts for every letter. */
export function measureLetters(text: string, spec: FontSpec): number {
  if (!text) return 0;
  const key = `${spec.font}|${spec.size}|${spec.weight ?? 400}|${text}`;
  let width = state.widths.get(key);
  if (width === undefined) {
    state.brush ??= document.createElement('canvas').getContext('2d')!;
    state.brush.font = cssFont(spec, text);
    width = state.brush.measureText(text).width;
    if (state.widths.size > WIDTHS_KEPT) state.widths.clear();
    state.widths.set(key, width);
  }
  return spec.spacing ? width + spec.spacing * [...text].length : width;
}
