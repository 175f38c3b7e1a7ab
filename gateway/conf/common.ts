import { fields, list, num } from '../store/tables';
import text from './common.tsv?raw';

/** The common configuration: opening levels, prices, limits and intervals, by key. common.tsv says what each decides. */
export const common: Readonly<Record<string, string>> = Object.fromEntries(
  text
    .split('\n')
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

/** Whether a span of time that stands there as "begin|end" is running. */
export function isRunning(key: string, now: number): boolean {
  const [begin = 0, end = 0] = list(commonText(key));
  return begin <= now && now <= end;
}
