/*
 * Pins the rounding up in `partOf`, where dividing before multiplying would turn 7 of 100 into 8%.
 */
import { expect, test } from 'vitest';
import { partOf } from './numbers';

test.each([
  [0, 0, '0%'],
  [1, 1000, '1%'],
  [7, 100, '7%'],
  [55, 100, '55%'],
  [999, 1000, '100%'],
])('%i of %i reads %s', (count, all, text) => {
  expect(partOf(count, all).text).toBe(text);
});
