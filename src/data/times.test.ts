/*
 * Tests the server clock and the calendar at fixed moments by replacing services.now, which all
 * tests share with the time difference; afterEach therefore puts both back.
 */
import { afterEach, expect, test } from 'vitest';
import { parseDate } from '../../gateway/store/clock';
import { services } from '../engine';
import { getServerTime, setTimeDiff } from './datamanager';
import * as times from './times';

const { now } = services;
afterEach(() => {
  services.now = now;
  setTimeDiff(0);
});
const at = (text: string) => parseDate(text) / 1000;

test('the player’s clock is never ahead of the server’s', () => {
  // The difference becomes 49.1, so 51.8 gives 100.9, still second 100, and 51.95 gives 101.05,
  // the first reading of 101.
  services.now = () => 50.9;
  // The server says 100 from its hundredth second to the next.
  setTimeDiff(100 - services.now());
  const seen = [50.9, 51, 51.8, 51.95].map((time) => {
    services.now = () => time;
    return getServerTime();
  });
  expect(seen).toEqual([100, 100, 100, 101]);
});

test('everybody has the game’s calendar, wherever he plays', () => {
  services.now = () => at('2026-03-01T00:30');
  expect([times.dateToString(getServerTime()), times.dottedDate(getServerTime()), times.getWeekendDay()]).toEqual([
    '2026-03-01 00:30:00',
    '2026.3.1',
    0,
  ]);
  expect([at('2026-03-01T00:00'), at('2026-02-28T23:59'), at('2026-03-01T23:59')].map(times.isInToday)).toEqual([
    true,
    false,
    true,
  ]);
  expect(times.DiffDaysOfUinxTime(at('2026-02-27T23:59'), getServerTime())).toBe(2);
  // Half past midnight still belongs to the game day that began at 04:00 the day before.
  expect(times.getActiveSplitTime(getServerTime())).toBe(at('2026-02-28T04:00'));
  expect([times.getHowLongSunday(), times.getHowLongBeginHalfMonth()]).toEqual([at('2026-03-08T00:00'), at('2026-03-15T00:00')]);
  services.now = () => at('2026-12-15T00:00');
  // Month 13 rolls over into January. A given day stays in the current month even when it has
  // passed, as the 3rd has on the 15th.
  expect([times.getHowLongBeginMonth(), times.getHowLongBeginMonth(3)]).toEqual([at('2027-01-01T00:00'), at('2026-12-03T00:00')]);
  expect([0, 17 * times.DAY - 1].map(times.dateStrWithInterval)).toEqual(['20261215000000', '20261231235959']);
  expect([times.getHowLongBeginHalfMonth(), times.getCurDateNum()]).toEqual([at('2027-01-01T00:00'), 31]);
});
