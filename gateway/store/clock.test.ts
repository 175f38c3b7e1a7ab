import { expect, test } from 'vitest';
import { clockFrom, DAY } from './clock';

test('a machine’s date that is wrong for a moment is not believed; one that stays so is', () => {
  let [passed, ahead] = [5000, 0];
  const now = clockFrom('', { date: () => passed + ahead, passed: () => passed });
  /** The date as it is after some seconds with the machine's clock so many days ahead. */
  const after = (seconds: number, days: number): number => {
    ahead = 1000 * DAY * days;
    // The server looks at the clock all the time.
    for (let i = 0; i < seconds; i++) {
      passed += 1000;
      now();
    }
    return now();
  };
  expect([after(10, 0), after(30, 30), after(10, 0), after(30, -1), after(10, 0)]).toEqual([15, 45, 55, 85, 95]);
  expect(after(100, 30)).toBe(195 + 30 * DAY);
  expect(after(100, 0)).toBe(295);
});
