import { getTips } from '../data/configdata';
import { ATT_TYPE } from '../data/constants';

/** Numbers as players read them, chance, and sorting: tools for every screen. */

// ---- numbers in words

export const formatLongNum = (number: number): string =>
  number < 100_000 ? String(number) : Math.floor(number / 10_000) + getTips('wan');

/** `longest` is the largest number that is written out. */
export function numbertoChange(number: number, longest = 99_999): string {
  if (number > 999_999_999) return Math.floor(number / 100_000_000) + getTips('hundredmillion');
  return number > longest ? Math.floor(number / 10_000) + getTips('wan') : String(number);
}

/** A part of all, as it is and in per cent, where it is at nought only when nothing is left. */
export function partOf(count: number, all: number): { part: number; text: string } {
  return all ? { part: count / all, text: `${Math.ceil((100 * count) / all)}%` } : { part: 0, text: '0%' };
}

const digits = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'];

/** 1 to 10; 100 stands for the day of the week that has no number. */
export function getChineseNumber(number: number): string {
  const key = number === 100 ? 'day_' : digits[number - 1];
  return key ? getTips(key) : 'None';
}

export const numeralToRomanNumeral = (number: number): string => ['I', 'II', 'III', 'IV', 'V'][number - 1] ?? 'I';

export const getRankName = (rank: number): string => getTips(`rank${Math.max(1, Math.min(6, rank))}`);

const elements: Record<number, string> = {
  [ATT_TYPE.ATT_FIRE]: 'fire',
  [ATT_TYPE.ATT_WOOD]: 'wood',
  [ATT_TYPE.ATT_WATER]: 'water',
};
export const getFiveEleAttName = (type: number): string => (elements[type] ? getTips(elements[type]) : '');

/** Fills one place after another: "%d", "%s", and "%02d" with leading zeros. */
export function strFormat(format: string, ...values: (string | number)[]): string {
  const rest = values.slice();
  return format.replace(/%(?:0(\d+))?[ds]/g, (place, width?: string) =>
    rest.length ? String(rest.shift()).padStart(Number(width ?? 0), '0') : place,
  );
}

// ---- checks and rounding

export const toInt = (value: unknown): number => (typeof value === 'number' ? Math.floor(value) : 0);
export const toIntRound = (value: unknown): number => (typeof value === 'number' ? Math.round(value) : 0);
export const varIsNumber = (value: unknown): value is number => typeof value === 'number' && !Number.isNaN(value);

/** A decimal number as players write it; "-0" and a point without digits on both sides are none. */
export const isNumber = (text: string): boolean =>
  /^\d+(\.\d+)?$/.test(text) || (/^-\d+(\.\d+)?$/.test(text) && Number(text) !== 0);

/** Which of five equal bands between two values a value lies in, 0 to 4. */
export function abilityColor(min: number, max: number, value: number): number | undefined {
  if (![min, max, value].every(varIsNumber)) return undefined;
  if (min >= max || value > max) return 4;
  return value < min ? 0 : Math.min(4, Math.floor((5 * (value - min)) / (max - min)));
}

/** The badge of a VIP level: 0 below 4, then 1, 2 from 7, 3 from 10. */
export const getVipClass = (vip?: number): number => [4, 7, 10].filter((level) => (vip ?? 0) >= level).length;

// ---- chance

/** A whole number up to `max`, or between two, both included. */
export function randomNum(...bounds: number[]): number {
  if (bounds.length < 1 || bounds.length > 2) return 0;
  const [min, max] = bounds.length === 2 ? bounds : [1, bounds[0]];
  return Math.trunc(Math.random() * (max - min + 1) + min);
}
/** Whether chance is kind; `chance` out of 10,000. */
export function checkRandom(chance: number): boolean {
  if (chance >= 10_000) return true;
  return chance > 0 && randomNum(1, 10_000) < chance;
}
export function randomFromArray<T>(array: T[] | null | undefined, remove = false): T | undefined {
  if (!array?.length) return undefined;
  const index = Math.floor(Math.random() * array.length);
  return remove ? array.splice(index, 1)[0] : array[index];
}
export function getRandomArrayElements<T>(array: readonly T[], count: number): T[] {
  const copy = array.slice();
  const from = Math.max(0, copy.length - count);
  for (let i = copy.length - 1; i >= from; i--) {
    const j = Math.floor(Math.random() * (i + 1));
    [copy[i], copy[j]] = [copy[j], copy[i]];
  }
  return copy.slice(from);
}

// ---- sorting

/** Sorts in place by "a goes before b"; equal ones keep their order. */
export function jsInsertionSort<T>(array: T[], less: (a: T, b: T) => boolean): T[] {
  return array?.sort((a, b) => (less(a, b) ? -1 : less(b, a) ? 1 : 0));
}
export const jsQuickSort = <T>(array: readonly T[], compare: (a: T, b: T) => number): T[] => array.slice().sort(compare);
