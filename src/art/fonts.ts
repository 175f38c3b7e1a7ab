import { type FONT_BRUSH, FONT_DISPLAY, FONT_TEXT } from './brush';

export type FontFace = typeof FONT_BRUSH | typeof FONT_DISPLAY | typeof FONT_TEXT;

export interface FontChoice {
  /** Ready for CSS, with the text face standing in for characters that the first one lacks. */
  readonly family: string;
  readonly weight: number;
  /** Multiplies the size that was asked for. */
  readonly scale: number;
}

/** The display face draws these three as solid blocks. */
const BLOCKS = /[回圄圊]/;

/** The face that can really show `text`. */
export function fontFor(face: FontFace, text: string, weight = 400): FontChoice {
  if (face === FONT_TEXT) return { family: `"${FONT_TEXT}", serif`, weight, scale: 1 };
  if (face === FONT_DISPLAY && BLOCKS.test(text)) return { family: `"${FONT_TEXT}", serif`, weight: 700, scale: 0.94 };
  return { family: `"${face}", "${FONT_TEXT}", serif`, weight: 400, scale: 1 };
}

/** The same choice as a CSS font, for a context's `font` and for `loadFonts`. */
export function fontOf(face: FontFace, size: number, text: string, weight = 400): string {
  const choice = fontFor(face, text, weight);
  return `${choice.weight} ${Math.round(size * choice.scale * 100) / 100}px ${choice.family}`;
}

const state: { sheets: Promise<unknown> | null } = { sheets: null };

/** The fonts come in some hundred slices; these sheets only tell the browser where each character lies. */
const loadSheets = () =>
  Promise.all([
    import('@fontsource/zcool-xiaowei/400.css'),
    import('@fontsource/ma-shan-zheng/400.css'),
    import('@fontsource/noto-serif-sc/400.css'),
    import('@fontsource/noto-serif-sc/600.css'),
    import('@fontsource/noto-serif-sc/700.css'),
  ]);

/**
 * Waits until every character of `texts` can be drawn. Text painted into a texture earlier would
 * keep the wrong face for good. Outside a browser there is nothing to wait for.
 */
export async function loadFonts(texts: readonly { readonly font: string; readonly text: string }[]): Promise<void> {
  if (typeof document === 'undefined' || !document.fonts) return;
  state.sheets ??= loadSheets();
  try {
    await state.sheets;
    await Promise.all(texts.map(({ font, text }) => document.fonts.load(font, text)));
  } catch (error) {
    // A missing slice costs the look of a few characters, not the screen they stand on.
    state.sheets = null;
    console.warn(`fonts: ${String(error)}`);
  }
}
