/*
 * Cuts installed fonts down to a few letters, reads the result back and cuts it again, so that
 * reader and writer check each other.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { Font } from './woff2';

test.each([
  ['zcool-xiaowei', 'chinese-simplified'],
  ['noto-serif-sc', 'chinese-simplified'],
  ['noto-serif-sc', 'latin'],
])('%s (%s) keeps the letters that are asked for, as they were', (name, part) => {
  const whole = new Font(readFileSync(`node_modules/@fontsource/${name}/files/${name}-${part}-400-normal.woff2`));
  const [some, one] = part === 'latin' ? ['Äg%1', 'Ä'] : ['灯火城，', '城'];
  // The added character lies outside these fonts and has to drop out without an error.
  const small = whole.with(`${some}𠀀`);
  expect(small.length).toBeLessThan(20_000);
  const again = new Font(small);
  expect(String.fromCodePoint(...[...again.glyphs.keys()].sort((a, b) => a - b))).toBe([...some].sort().join(''));
  // The same outlines and widths, whichever others were thrown out before.
  expect(again.with(one).equals(whole.with(one))).toBe(true);
  // Two fonts that had both lost the letter would be equal as well.
  expect(again.with(one).length).toBeGreaterThan(again.with('').length);
});
