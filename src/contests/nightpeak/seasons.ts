import { getServerTime } from '../../data/datamanager';
import { secondOfDay } from '../../data/times';
import type { TNightPeakServerCF } from '../../proto';

/** The calendar of the night peak. */

/** From here on a grade is the altar: places and scores count there, not stars. */
export const ALTAR = 23;

/** Counts from 1. */
export const seasonOf = ({ ifirstbeginday, iintervaltime }: TNightPeakServerCF, time: number): number =>
  Math.floor((time - ifirstbeginday) / iintervaltime) + 1;

export const seasonEnd = (group: TNightPeakServerCF, time: number): number =>
  group.ifirstbeginday + seasonOf(group, time) * group.iintervaltime;

/** The entry of a list that seasons take in turn. */
export const inTurn = <T>(list: readonly T[], season: number): T | undefined => list[(season - 1) % list.length];

/** The second of the day at which the fights that run now end; 0 between them. Hours that follow each other are one. */
export function windowEnd(group: TNightPeakServerCF, time: number): number {
  const { ifirstbegintime, ifirstendtime, isecondbegintime, isecondendtime } = group;
  const second = secondOfDay(time);
  if (isecondbegintime <= second && second < isecondendtime) return isecondendtime;
  if (second < ifirstbegintime || ifirstendtime <= second) return 0;
  return ifirstendtime === isecondbegintime ? isecondendtime : ifirstendtime;
}

/** A second of this day as a server time. */
export const momentToday = (second: number, now = getServerTime()): number => now - secondOfDay(now) + second;

const PROMOTIONS: readonly number[] = [9, 14, 19, 22];
/** Full stars at some grades are not enough: a bout decides who rises. */
export const isPromotion = (grade: number): boolean => PROMOTIONS.includes(grade);
