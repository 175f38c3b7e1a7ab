/*
 * Checks the arithmetic of training on a small table: how far material leads, what levels and
 * classes cost, and what lower stars are worth and cost when merged.
 */
import { expect, test } from 'vitest';
import { classPrice, levelPrice, reach, sameStars, starPrice } from './growth';

/** From 0 to 3; nothing follows the last step. */
const steps = [
  { exp: 10, money: 100 },
  { exp: 20, money: 200 },
  { exp: 40, money: 400 },
  { exp: 0, money: 0 },
];

// In the third case 40 pays 10 and 20 for two steps and leaves 10 of the next 40: 100 + 200 + a
// quarter of 400 makes 400. In the last, the cap gives back the 20 of the second step, so 24
// becomes 44.
test.each([
  ['not yet the next', { at: 1, stored: 5 }, 10, 3, { to: 1, left: 10, full: false }, 100, 100],
  ['exactly the next', { at: 1, stored: 5 }, 15, 3, { to: 2, left: 0, full: false }, 200, 150],
  ['over the next, with something left', { at: 0, stored: 0 }, 40, 3, { to: 2, left: 10, full: false }, 400, 400],
  ['exactly the last', { at: 2, stored: 0 }, 40, 3, { to: 3, left: 0, full: false }, 400, 400],
  ['more than there is to reach', { at: 2, stored: 0 }, 50, 3, { to: 3, left: 10, full: true }, 400, 400],
  ['more than the cap lets in', { at: 0, stored: 4 }, 50, 1, { to: 1, left: 44, full: false }, 100, undefined],
])('material for %s', (_case, standing, added, most, reached, levels, classes) => {
  const found = reach(steps, standing, added, most);
  expect(found).toEqual(reached);
  expect(levelPrice(steps, standing, found, most)).toBe(levels);
  if (classes !== undefined) expect(classPrice(steps, standing, found)).toBe(classes);
});

// In the last row four of star 0 merge into a fourth of star 1, and those into a third of star 2,
// so each price is paid once.
test.each([
  [[2, 2, 2], 3, 900],
  [[2, 2, 1, 1, 1, 1], 3, 400 + 900],
  [[2, 2, 1, 1, 1, 0, 0, 0, 0], 3, 100 + 400 + 900],
])('stars %j are worth %i of the second, and cost %i', (stars, worth, price) => {
  expect(sameStars(stars, 2, 3)).toBe(worth);
  expect(starPrice([100, 400, 900], stars, 2)).toBe(price);
});
