import { COMMCONF_TASK_DAILY_RESETTING_HOUR } from '../proto';
import { DAY, dateOf, HOUR, midnight, ZONE } from './calendar';
import { getCommConfInt, getTips } from './configdata';
import { getProfileDb } from './mirror/records';
import { getServerTime } from './mirror/time';

/** The calendar, and what a player reads of it: countdowns, dates, and the days of his own game. */

export * from './calendar';

/** The game's own day begins at 04:00. */
const DAWN = 4 * HOUR;

const two = (number: number) => String(number).padStart(2, '0');

const today = () => dateOf(getServerTime());
const resetSeconds = () => (getCommConfInt(COMMCONF_TASK_DAILY_RESETTING_HOUR) || 0) * 3600;

const clockText = (seconds: number) =>
  [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, Math.floor(seconds) % 60].map(two).join(':');

// ---- countdowns and lengths of time

interface CountDownText {
  isend: boolean;
  countdown: string;
  leftSecond?: number;
}

/** What is left until a server time: hours below a day, else days alone. */
export function getCountDownTime(endTime: number, short = false): CountDownText {
  const left = endTime - getServerTime();
  if (!(left > 0)) return { isend: true, countdown: '00:00:00' };
  if (left <= DAY) return { isend: false, countdown: clockText(left), leftSecond: left };
  const days = `${1 + Math.floor(left / DAY)}${getTips('day')}`;
  return { isend: false, countdown: short ? days : `${getTips('remain')}:${days}`, leftSecond: left };
}

/** `clock` is for times of day, where 24:00 is the end of a day and not yet the next. */
export function secondToString(seconds: number, noSeconds = false, clock = false): string {
  const hours = Math.floor(seconds / 3600);
  const perDay = clock ? 25 : 24;
  const days = Math.floor(hours / perDay);
  const parts = [hours % perDay, Math.floor(seconds / 60) % 60, ...(noSeconds ? [] : [Math.floor(seconds) % 60])];
  return (days > 0 ? days + getTips('day') : '') + parts.map(two).join(':');
}

export function secondToAgoString(seconds: number, capDays?: number): string {
  if (capDays && seconds / DAY >= capDays) return getTips('daysago', capDays);
  const [days, hours, minutes] = [DAY, 3600, 60].map((unit) => Math.floor(seconds / unit));
  if (days > 0) return getTips('daysago', days);
  return hours > 0 ? getTips('hourago', hours) : getTips('minuteago', Math.max(1, minutes));
}

export const makeApproxTimeString = (seconds: number): string =>
  seconds < 60 ? seconds + getTips('second') : Math.ceil(seconds / 60) + getTips('minutes');

export function dateToString(time: number, asTips = false, dateOnly = false, tipsColon = false, noSeconds = false): string {
  if (!Number.isFinite(time)) return '';
  const { year, month, day, hours, minutes, seconds } = dateOf(time);
  const colon = (tipsColon && getTips('colon')) || ':';
  const clock = dateOnly ? '' : [hours, minutes, ...(noSeconds ? [] : [seconds])].map(two).join(colon);
  if (asTips) return getTips('timeformat', month, day, clock);
  const date = [String(year).padStart(4, '0'), two(month), two(day)].join('-');
  return dateOnly ? date : `${date} ${clock}`;
}

/** So many seconds from now, in 14 digits: "20260308123000". */
export const dateStrWithInterval = (seconds: number): string => dateToString(getServerTime() + seconds).replace(/\D/g, '');

/** Day and time as players read it: "3月8日 12:30". */
export const momentText = (time: number): string => dateToString(time, true, false, false, true);

// ---- days

/** "2026.3.8", as seals and records write it. */
export function dottedDate(time: number): string {
  const { year, month, day } = dateOf(time);
  return [year, month, day].join('.');
}

/** Seconds since midnight. */
export const secondOfDay = (time: number): number => (time + ZONE) % DAY;
/** "20:30". */
export const clockOf = (time: number): string => secondToString(secondOfDay(time), true);
export const clearTimeKeepDays = (time: number): number => time - secondOfDay(time);
export const getCurrentZeroTime = (): number => clearTimeKeepDays(getServerTime());

export const isInToday = (time: number): boolean => clearTimeKeepDays(time) === getCurrentZeroTime();

export const getMidNightTimeOfTomorrow = (): number => getCurrentZeroTime() + DAY;
export const formatNaturalDay = (time: number): number => time - DAWN;
/** When the game's day that holds this time began. */
export const getActiveSplitTime = (time: number): number => clearTimeKeepDays(time - DAWN) + DAWN;

/** Midnights between two times. */
export const DiffDaysOfUinxTime = (a: number, b: number): number => Math.abs(clearTimeKeepDays(a) - clearTimeKeepDays(b)) / DAY;

/** Counts game days, at whose turn all daily counts begin anew. */
export const serverDayOf = (time: number): number => Math.floor((time + ZONE - resetSeconds()) / DAY);
export const DiffDaysOfUinxTime2 = (a: number, b: number): number => Math.abs(serverDayOf(a) - serverDayOf(b));
export const isInServerDay = (time: number): boolean => serverDayOf(time) === serverDayOf(getServerTime());

/** When the role's first day in the game began. */
export const getCreateRoleResetTime = (): number =>
  Math.floor((getProfileDb()?.icreateroletime ?? 0) / DAY) * DAY - ZONE + resetSeconds();

// ---- weeks and months

/** 0 is Sunday. */
export const getWeekendDay = (): number => today().weekday;
export const getHowLongSunday = (): number => getCurrentZeroTime() + DAY * (7 - getWeekendDay());

/** Days of a month, 1 to 12. */
export const getCurDateNum = (year = today().year, month = today().month): number => dateOf(midnight(year, month + 1, 0)).day;

/** When a day of this month begins; without one, the next month. */
export function getHowLongBeginMonth(day?: number): number {
  const { year, month } = today();
  return day === undefined ? midnight(year, month + 1, 1) : midnight(year, month, day);
}
/** The 15th or the first, whichever comes next. */
export const getHowLongBeginHalfMonth = (): number => getHowLongBeginMonth(today().day < 15 ? 15 : undefined);
