import { fileLines } from '../../src/data/filelines';
import { DAY, dayStart, weekOf } from '../store/clock';
import { fields, list, num } from '../store/tables';
import text from './common.tsv?raw';

/** The common configuration: opening levels, prices, limits and intervals, by key. common.tsv says what each decides. */
export const common: Readonly<Record<string, string>> = Object.fromEntries(
  fileLines(text)
    .slice(1)
    .filter((line) => line !== '')
    .map((line) => line.split('\t').slice(0, 2)),
);

/** By the constants COMMCONF_ of the protocol. A key without a value is a slip in the file, not a player's fault. */
export function commonText(key: string): string {
  const value = common[key];
  if (value === undefined) throw new Error(`common.tsv has no ${key}`);
  return value;
}

export const commonNumber = (key: string): number => num(commonText(key));
export const commonFields = (key: string): string[][] => fields(commonText(key));

/** Some moments come again: "weekend 2/5" is the second of every five weekends, as "begin|end", or one of the two alone. */
const RETURNING = /^weekend (\d+)\/(\d+)(?: (begin|end))?$/;

/** A value as it holds at a time: of what comes again, the weekend that is running or the next one. */
export function commonAt(key: string, now: number): string {
  const text = commonText(key);
  const [, place, turns, edge] = RETURNING.exec(text) ?? [];
  if (!place) return text;
  const week = weekOf(now);
  const ahead = (num(place) + num(turns) - (week % num(turns))) % num(turns);
  const monday = dayStart(7 * (week + ahead) - 3);
  const [begin, end] = [monday + 5 * DAY, monday + 7 * DAY - 1];
  if (edge) return String(edge === 'begin' ? begin : end);
  return `${begin}|${end}`;
}

/** Whether a span of time that stands there is running. */
export function isRunning(key: string, now: number): boolean {
  const [begin = 0, end = 0] = list(commonAt(key, now));
  return begin <= now && now <= end;
}
