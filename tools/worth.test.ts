import { expect, it } from 'vitest';
import { offers } from './worth';

/** If an offer were worth more than so many times its price, nobody would buy anything else. */
const BARGAIN = 3.5;

it('no offer holds less than its price in jade, and none makes all others pointless', () => {
  const wrong = offers().filter(({ price, worth, most }) => worth < price || most > BARGAIN * price);
  expect(
    wrong.map(({ name, price, worth, most }) => `${name}: ${Math.round(worth)} to ${Math.round(most)} for ${price}`),
  ).toEqual([]);
});
