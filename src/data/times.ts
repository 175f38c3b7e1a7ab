import { services } from '../engine';
import { COMMCONF_TASK_DAILY_RESETTING_HOUR } from '../proto';
import { getCommConfInt, getTips } from './configdata';
import { getProfileDb } from './mirror/records';
import { getServerTime } from './mirror/time';

/**
 * Clock and calendar. Times are whole seconds since 1970; days, hours and months are those of the player's own time zone.
 */

export const MINUTE = 60;
export const HOUR = 3600;
export const DAY = 24 * HOUR;
/** The game's own day begins at 04:00. */
const DAWN = 4 * HOUR;
/** Hours ahead of UTC in which the server counts the days of a role. */
const SERVER_ZONE = 8 * HOUR;

const two = (number: number) => String(number).padStart(2, '0');
const dateOf = (time: number) => new Date(time * 1000);
const today = () => dateOf(services.now());
const midnight = (year: number, month: number, day: number) => new Date(year, month, day).getTime() / 1000;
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

export function dateToString(
  date: Date | null | undefined,
  asTips = false,
  dateOnly = false,
  tipsColon = false,
  noSeconds = false,
): string {
  if (!(date instanceof Date)) return '';
  const colon = (tipsColon && getTips('colon')) || ':';
  const parts = [date.getHours(), date.getMinutes(), ...(noSeconds ? [] : [date.getSeconds()])];
  const time = dateOnly ? '' : parts.map(two).join(colon);
  if (asTips) return getTips('timeformat', date.getMonth() + 1, date.getDate(), time);
  const day = [String(date.getFullYear()).padStart(4, '0'), two(date.getMonth() + 1), two(date.getDate())].join('-');
  return dateOnly ? day : `${day} ${time}`;
}

/** Day and time as players read it: "3月8日 12:30". */
export const momentText = (seconds: number): string => dateToString(new Date(seconds * 1000), true, false, false, true);

// ---- days

/** "2026.3.8", as seals and records write it. */
export function dottedDate(time: number): string {
  const date = dateOf(time);
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('.');
}

export const clearTimeKeepDays = (time: number): number => {
  const date = dateOf(time);
  return time - date.getHours() * 3600 - date.getMinutes() * 60 - date.getSeconds();
};
export const getCurrentZeroTime = (): number => clearTimeKeepDays(Math.floor(services.now()));

export const isInToday = (time: number): boolean => dateOf(time).toDateString() === dateOf(getServerTime()).toDateString();

export const getMidNightTimeOfTomorrow = (): number => clearTimeKeepDays(getServerTime() + DAY);
export const formatNaturalDay = (time: number): number => time - DAWN;
/** When the game's day that holds this time began. */
export const getActiveSplitTime = (time: number): number => clearTimeKeepDays(time - DAWN) + DAWN;

/** Midnights between two times. */
export const DiffDaysOfUinxTime = (a: number, b: number): number =>
  Math.floor(Math.abs(clearTimeKeepDays(a) - clearTimeKeepDays(b)) / DAY);
/** The same with days that change at the hour of the daily reset. */
export const DiffDaysOfUinxTime2 = (a: number, b: number): number => DiffDaysOfUinxTime(a - resetSeconds(), b - resetSeconds());

/** Counts the server's game days, at whose turn all daily counts begin anew. */
export const serverDayOf = (time: number): number => Math.floor((time + SERVER_ZONE - resetSeconds()) / DAY);
export const isInServerDay = (time: number): boolean => serverDayOf(time) === serverDayOf(getServerTime());

/** When the role's first day in the game began. */
export const getCreateRoleResetTime = (): number =>
  Math.floor((getProfileDb()?.icreateroletime ?? 0) / DAY) * DAY - SERVER_ZONE + resetSeconds();

// ---- weeks and months

/** 0 is Sunday. */
export const getWeekendDay = (): number => today().getDay();
export const getHowLongSunday = (): number => getCurrentZeroTime() + DAY * (7 - getWeekendDay());

/** Days of a month, 1 to 12. */
export const getCurDateNum = (year = today().getFullYear(), month = today().getMonth() + 1): number =>
  new Date(year, month, 0).getDate();

/** A day of this month, or without one the first of the next. */
function getHowLongBeginMonth(day?: number): number {
  const now = today();
  return day === undefined
    ? midnight(now.getFullYear(), now.getMonth() + 1, 1)
    : midnight(now.getFullYear(), now.getMonth(), day);
}
/** The 15th or the first, whichever comes next. */
export const getHowLongBeginHalfMonth = (): number => getHowLongBeginMonth(today().getDate() >= 15 ? undefined : 15);
