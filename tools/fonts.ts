import { readFileSync } from 'node:fs';
import type { Plugin, ResolvedConfig } from 'vite';
import { openServer } from './server.mjs';
import { Font } from './woff2.ts';

/** Folder of each face, and its weights. */
const FACES: Record<string, { folder: string; weights: readonly number[] }> = {
  'ZCOOL XiaoWei': { folder: 'zcool-xiaowei', weights: [400] },
  'Ma Shan Zheng': { folder: 'ma-shan-zheng', weights: [400] },
  'Noto Serif SC': { folder: 'noto-serif-sc', weights: [400, 600, 700] },
};
/** Letters that a face draws as others or as solid blocks: another lends it its own, in the weight that comes closest. */
const LENT = { to: 'ZCOOL XiaoWei', from: 'Noto Serif SC', weight: 600, letters: '回圃圄圊己棘。熹亓崮蛔于宋手' };
const isLent = (family: string, letter: string) => family === LENT.to && LENT.letters.includes(letter);
/** Files with most of a face in one piece, and the one with the dots of passwords. */
const WHOLE = ['latin', 'chinese-simplified', '105'];
/** Numbers change: any of these may come up. */
const NUMBERS = '0123456789+-×%/.,:';
/** In these faces names are typed, too. Marks stand closer together when they share a file. */
const TYPED = ['400 "ZCOOL XiaoWei"', '400 "Noto Serif SC"'];
const ANYTHING = `${String.fromCharCode(...Array.from({ length: 94 }, (_, i) => 33 + i))}·×•●…，。、：；？！“”（）《》`;
const [OPENING, ALL] = ['virtual:letters/opening', 'virtual:letters'];

const root = (folder: string) => `node_modules/@fontsource/${folder}`;
const fileOf = (folder: string, part: string, weight: number) => `${folder}-${part}-${weight}-normal.woff2`;
const read = (folder: string, part: string, weight: number) =>
  readFileSync(`${root(folder)}/files/${fileOf(folder, part, weight)}`);

/** Letters of each slice of a face, by the slice's name: the face may lack some of those that the slice is meant for. */
function slicesOf(folder: string): Record<string, string> {
  const ranges: Record<string, string> = JSON.parse(readFileSync(`${root(folder)}/unicode.json`, 'utf8'));
  const slices = Object.entries(ranges).map(([title, range]) => {
    const name = title.replace(/[[\]]/g, '');
    const { glyphs } = new Font(read(folder, name, 400));
    const codes = range.split(',').flatMap((run) => {
      const [first, last = first] = Array.from(run.matchAll(/[\da-f]+/g), ([code]) => Number.parseInt(code, 16));
      return Array.from({ length: last - first + 1 }, (_, i) => first + i);
    });
    return [name, String.fromCodePoint(...codes.filter((code) => glyphs.has(code)))];
  });
  return Object.fromEntries(slices.filter(([, letters]) => letters));
}

/** The slices with only some of their letters, without those that are empty then. */
function choose(slices: Record<string, string>, isWanted: (letter: string) => boolean): Record<string, string> {
  const chosen = Object.entries(slices).map(([name, letters]) => [name, [...letters].filter(isWanted).join('')]);
  return Object.fromEntries(chosen.filter(([, letters]) => letters));
}

/**
 * Tells the game which file has which letters, and puts those of the way into the city into small files of their own, the
 * log-in's first. While the game is being worked on, there are only the slices.
 */
export const fonts = (): Plugin => {
  let config: ResolvedConfig;
  return {
    name: 'fonts',
    configResolved(resolved) {
      config = resolved;
    },
    configureServer(server) {
      server.middlewares.use('/fonts/', (request, response, next) => {
        const face = Object.values(FACES).find(({ folder }) => request.url?.startsWith(`/${folder}-`));
        if (!face) return next();
        response.setHeader('Content-Type', 'font/woff2');
        response.end(readFileSync(`${root(face.folder)}/files/${request.url!.replace(/[^\w.-]/g, '')}`));
      });
    },
    resolveId: (id) => (id === OPENING || id === ALL ? `\0${id}` : null),
    async load(id) {
      if (id === `\0${ALL}`) {
        const faces = Object.entries(FACES).map(([family, face]) => {
          const slices = choose(slicesOf(face.folder), (letter) => !isLent(family, letter));
          return { family, ...face, slices };
        });
        const { folder } = FACES[LENT.from];
        const slices = choose(slicesOf(folder), (letter) => isLent(LENT.to, letter));
        const lent = { family: LENT.to, folder, weights: [LENT.weight], slices, lent: 400 };
        return `export default ${JSON.stringify([...faces, lent])}`;
      }
      if (id !== `\0${OPENING}`) return null;
      if (config.command === 'serve') return 'export default []';
      const played = await lettersOfTheWay().catch((error) => {
        this.warn(`there are no small font files, since the way into the city can't be played: ${error}`);
        return [];
      });
      const files: string[] = [];
      const taken: Record<string, string> = {};
      for (const [font, letters] of played.flatMap(Object.entries<string>)) {
        const [family, weight] = [font.match(/"(.*?)"/)![1], Number.parseInt(font, 10)];
        const always = TYPED.some((face) => font.startsWith(face)) ? ANYTHING : NUMBERS;
        const left = [...new Set(letters + always)].filter((one) => one.trim() && !taken[font]?.includes(one));
        taken[font] = (taken[font] ?? '') + left.join('');
        const [own, lent] = [false, true].map((is) => left.filter((one) => isLent(family, one) === is));
        for (const [from, cut, wanted] of [[family, weight, own] as const, [LENT.from, LENT.weight, lent] as const]) {
          let left = wanted;
          for (const part of WHOLE) {
            const whole = new Font(read(FACES[from].folder, part, cut));
            const had = left.filter((letter) => whole.glyphs.has(letter.codePointAt(0)!)).join('');
            left = left.filter((letter) => !had.includes(letter));
            if (!had) continue;
            const file = this.emitFile({ type: 'asset', name: 'opening.woff2', source: whole.with(had) });
            files.push(`{ ...${JSON.stringify({ family, weight, letters: had })}, url: import.meta.ROLLUP_FILE_URL_${file} }`);
          }
        }
      }
      return `export default [${files.join(',\n')}]`;
    },
    generateBundle() {
      for (const { folder, weights } of Object.values(FACES)) {
        // Whoever gets the letters gets their licence, too.
        this.emitFile({
          type: 'asset',
          fileName: `fonts/${folder}-license.txt`,
          source: readFileSync(`${root(folder)}/LICENSE`),
        });
        for (const slice of Object.keys(slicesOf(folder)))
          for (const weight of weights) {
            const fileName = `fonts/${fileOf(folder, slice, weight)}`;
            this.emitFile({ type: 'asset', fileName, source: read(folder, slice, weight) });
          }
      }
    },
  };
};

async function lettersOfTheWay(): Promise<Record<string, string>[]> {
  const { log, info, debug, warn, error } = console;
  // Messages of the game itself don't belong in the output of the build.
  Object.assign(console, { log() {}, info() {}, debug() {}, warn() {}, error() {} });
  const server = await openServer();
  try {
    const { default: play } = await server.ssrLoadModule('/tools/way.ts');
    return await play();
  } finally {
    await server.close();
    Object.assign(console, { log, info, debug, warn, error });
  }
}
