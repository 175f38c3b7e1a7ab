/*
 * Looks up sample letters in the generated list of faces to see which folder supplies each.
 */
import faces from 'virtual:letters';
import { expect, test } from 'vitest';
import { FONT_DISPLAY } from '../src/art/brush';

test('the display face has each letter once, and borrows those that it would draw as others', () => {
  const lenders = (letter: string) =>
    faces.filter(({ family, slices }) => family === FONT_DISPLAY && Object.values(slices).join('').includes(letter));
  expect(lenders('刺').map(({ folder }) => folder)).toEqual(['zcool-xiaowei']);
  // The arrays must match in length, so a borrowed letter still left in the face's own slices
  // fails here.
  for (const letter of '己棘圃。于') expect(lenders(letter), letter).toMatchObject([{ folder: 'noto-serif-sc', lent: 400 }]);
});
