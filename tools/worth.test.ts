import { expect, it } from 'vitest';
import { offers } from './worth';

/** More than that, and nobody would buy anything else. */
const BARGAIN = 3.5;

it('no offer holds less than its price in jade, and none makes all others pointless', () => {
  const wrong = offers().filter(({ price, worth }) => worth < price || worth > BARGAIN * price);
  expect(wrong.map(({ name, price, worth }) => `${name}: ${Math.round(worth)} for ${price}`)).toEqual([]);
});
