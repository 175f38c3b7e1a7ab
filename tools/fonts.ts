import type { Plugin } from 'vite';

/** The font sheets name every slice twice; each browser that can run the game reads the smaller one. */
export const smallFonts = (): Plugin => ({
  name: 'small-fonts',
  enforce: 'pre',
  transform(code, id) {
    if (!/@fontsource\/.*\.css/.test(id)) return null;
    return { code: code.replace(/,\s*url\([^)]*\.woff\)\s*format\(['"]woff['"]\)/g, ''), map: null };
  },
});
