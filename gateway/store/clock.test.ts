/*
 * Checks the clock against a machine whose date jumps, and the calendar at its edges. The first
 * test moves a made-up machine by hand, and its steps build on each other. The others pass fixed
 * times to plain functions, so the real date doesn't matter.
 */
import { expect, test } from 'vitest';
import { calendarWeek, clockFrom, DAY, dayOf, dayStart, halfMonth, isToday, midnightAfter, parseDate, weekdayOf } from './clock';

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
  // Worked out from left to right on one clock. Thirty seconds are too few for a jump to be
  // believed, so only passed time counts: 15 + 30 = 45.
  expect([after(10, 0), after(30, 30), after(10, 0), after(30, -1), after(10, 0)]).toEqual([15, 45, 55, 85, 95]);
  // First seen at 96, the jump is believed at 156, after 60 seconds.
  expect(after(100, 30)).toBe(195 + 30 * DAY);
  expect(after(100, 0)).toBe(295);
});

test('the server has the game’s calendar, wherever it stands', () => {
  const at = (text: string) => parseDate(text) / 1000;
  expect(at('2026-03-01T00:30')).toBe(Date.UTC(2026, 1, 28, 16, 30) / 1000);
  const night = at('2026-03-01T00:30');
  // Half past midnight still belongs to the game day that began at four on February 28, though by
  // midnight it is Sunday, March 1.
  expect([dayStart(dayOf(night)), midnightAfter(night), weekdayOf(night)]).toEqual([
    at('2026-02-28T04:00'),
    at('2026-03-02T00:00'),
    0,
  ]);
  const spans = [calendarWeek(night), halfMonth(night), halfMonth(at('2026-12-15T00:00'))];
  expect(spans.map(({ begin, end }) => [begin, end + 1])).toEqual([
    [at('2026-03-01T00:00'), at('2026-03-08T00:00')],
    [at('2026-03-01T00:00'), at('2026-03-15T00:00')],
    [at('2026-12-15T00:00'), at('2027-01-01T00:00')],
  ]);
});

test('what was done on a day stays done when the machine’s clock is set back to the one before', () => {
  const [yesterday, today, tomorrow] = [1, 2, 3].map((day) => dayStart(day));
  // These lie -1, 0 and 1 days from `today`; 0 and 1 count.
  expect([yesterday, today, tomorrow].map((time) => isToday(time, today))).toEqual([false, true, true]);
  expect(isToday(tomorrow + DAY, today)).toBe(false);
});
