import opening from 'virtual:letters/opening';
import { services } from '../engine/services';
import { type FONT_BRUSH, type FONT_DISPLAY, FONT_TEXT } from './brush';

export type FontFace = typeof FONT_BRUSH | typeof FONT_DISPLAY | typeof FONT_TEXT;

/**
 * The face as a CSS font, for a context's `font` and for `loadFonts`; the text face stands in for characters that it lacks,
 * and is the only one with several weights.
 */
export function fontOf(face: FontFace, size: number, weight = 400): string {
  const families = face === FONT_TEXT ? `"${face}"` : `"${face}", "${FONT_TEXT}"`;
  return `${face === FONT_TEXT ? weight : 400} ${Math.round(size * 100) / 100}px ${families}, serif`;
}

// ---- files

/** A file with some letters of a face. */
interface Slice {
  readonly family: string;
  readonly weight: number;
  readonly letters: string;
  readonly url: string;
}

/** Milliseconds before each try to load a file; then its letters are drawn in another face until it comes. */
const TRIES = [0, 400, 1500];
const RETRY = 10_000;

/** Called when missing letters may have arrived: texts drawn in a substitute face can then be drawn again. */
export const lateLetters = { tell: () => {} };

const state = {
  loads: new Map<Slice, Promise<void>>(),
  /** Letters that can be drawn, by family and weight. */
  drawn: new Map<string, Set<string>>(),
  all: null as Promise<readonly Slice[]> | null,
};

const partsOf = (font: string) => ({
  weight: Number.parseInt(font, 10),
  families: Array.from(font.matchAll(/"(.*?)"/g), ([, family]) => family),
});

/**
 * Which letters lie in which file. Only loaded once a text needs letters that aren't in the files for the way into the city.
 */
async function loadIndex(): Promise<readonly Slice[]> {
  const { default: faces } = await import('virtual:letters');
  return faces.flatMap(({ family, folder, weights, slices, lent }) =>
    weights.flatMap((weight) =>
      Object.entries(slices).map(([name, letters]) => {
        const url = `${import.meta.env.BASE_URL}fonts/${folder}-${name}-${weight}-normal.woff2`;
        return { family, weight: lent ?? weight, letters, url };
      }),
    ),
  );
}

/** Tries again when the network fails for a moment. */
async function insist<T>(load: () => Promise<T>): Promise<T> {
  let failure: unknown;
  for (const wait of TRIES) {
    if (wait) await new Promise((resolve) => setTimeout(resolve, wait));
    try {
      return await load();
    } catch (error) {
      failure = error;
    }
  }
  throw failure;
}

/** Empty while the index can't be loaded. */
function findIndex(): Promise<readonly Slice[]> {
  state.all ??= insist(loadIndex).catch(() => {
    state.all = null;
    // Everything is drawn anew, which is in vain when a newer build has taken the index's place.
    void services.device.lookForUpdate().then((isGone) => isGone || setTimeout(() => lateLetters.tell(), RETRY));
    return [];
  });
  return state.all;
}

async function loadSlice({ family, weight, letters, url }: Slice): Promise<void> {
  const unicodeRange = Array.from(letters, (letter) => `U+${letter.codePointAt(0)!.toString(16)}`).join();
  const tryIt = async () => {
    const face = new FontFace(family, `url(${url})`, { weight: String(weight), unicodeRange });
    document.fonts.add(await face.load());
    const key = `${weight} ${family}`;
    state.drawn.set(key, new Set([...(state.drawn.get(key) ?? []), ...letters]));
  };
  const tryOn = () =>
    void tryIt().then(
      () => lateLetters.tell(),
      () => setTimeout(tryOn, RETRY),
    );
  await insist(tryIt).catch(() => {
    console.warn(`fonts: ${url} does not come`);
    setTimeout(tryOn, RETRY);
  });
}

/** The file for a letter in the first of the families that has it, in the weight that comes closest. */
async function sliceFor({ families, weight }: ReturnType<typeof partsOf>, letter: string): Promise<Slice | undefined> {
  const has = (slice: Slice, family: string) => slice.family === family && slice.letters.includes(letter);
  const near = opening.find((slice) => has(slice, families[0]) && slice.weight === weight);
  if (near) return near;
  const all = await findIndex();
  const off = (slice: Slice) => Math.abs(slice.weight - weight);
  for (const family of families) {
    const [best] = [...opening, ...all].filter((slice) => has(slice, family)).sort((a, b) => off(a) - off(b));
    if (best) return best;
  }
  return undefined;
}

function fetchSlice(slice: Slice): Promise<void> {
  const load = state.loads.get(slice) ?? loadSlice(slice);
  state.loads.set(slice, load);
  return load;
}
/** Fetches all letters of the way into the city, before there are words that need them. */
export const fetchLetters = (): Promise<unknown> => Promise.all(opening.map(fetchSlice));

/** Whether all of `text` can be drawn in the first face that `font` names. Outside a browser nobody draws it. */
export function hasLetters(font: string, text: string): boolean {
  if (typeof document === 'undefined') return true;
  const { families, weight } = partsOf(font);
  const drawn = state.drawn.get(`${weight} ${families[0]}`);
  return drawn !== undefined && Array.from(text.replace(/\s/g, '')).every((letter) => drawn.has(letter));
}

/**
 * Waits until every character of `texts` can be drawn. Text painted into a texture earlier would
 * keep the wrong face for good. Outside a browser there is nothing to wait for.
 */
export async function loadFonts(texts: readonly { readonly font: string; readonly text: string }[]): Promise<void> {
  if (typeof document === 'undefined' || !document.fonts) return;
  const letters = texts.flatMap(({ font, text }) => {
    const parts = partsOf(font);
    return Array.from(new Set(text.replace(/\s/g, '')), (letter) => sliceFor(parts, letter));
  });
  const files = new Set(await Promise.all(letters));
  await Promise.all(Array.from(files, (slice) => slice && fetchSlice(slice)));
}
