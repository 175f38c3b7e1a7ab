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

/** The hours of fights as seconds of the day: none, one or two. Those without a gap are one. */
export function windowsOf(group: TNightPeakServerCF): readonly (readonly [begin: number, end: number])[] {
  const { ifirstbegintime, ifirstendtime, isecondbegintime, isecondendtime } = group;
  const windows = [[ifirstbegintime, ifirstendtime] as const, [isecondbegintime, isecondendtime] as const]
    .filter(([begin, end]) => begin < end)
    .sort(([a], [b]) => a - b);
  const [early, late] = windows;
  return late && late[0] <= early[1] ? [[early[0], Math.max(early[1], late[1])]] : windows;
}
/** The second of the day at which the fights that run now end; 0 between them. */
export function windowEnd(group: TNightPeakServerCF, time: number): number {
  const second = secondOfDay(time);
  return windowsOf(group).find(([begin, end]) => begin <= second && second < end)?.[1] ?? 0;
}

/** A second of this day as a server time. */
export const momentToday = (second: number, now = getServerTime()): number => now - secondOfDay(now) + second;

const PROMOTIONS: readonly number[] = [9, 14, 19, 22];
/** Full stars at some grades are not enough: a bout decides who rises. */
export const isPromotion = (grade: number): boolean => PROMOTIONS.includes(grade);
