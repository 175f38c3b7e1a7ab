import { FontColor } from '../constants';
import { configCSV } from './tables';

export type TipValue = string | number | boolean | null | undefined;

/** The text of a key with the values in place of its `%s`; "" while the texts are still loading. */
export function getTips(key: string, ...values: TipValue[]): string {
  const text = configCSV.tipsdata?.tabledata[key] ?? '';
  return text && values.length ? format(text, values) : text;
}

/** A number takes the first free place, anything else the first free `%s`; what finds none comes last, after a blank. */
function format(text: string, values: TipValue[]) {
  // Places stand at the odd indexes. Filled ones are remembered, so that a nickname "%s" stays a nickname.
  const parts = text.split(/(%[sd])/);
  const filled = new Set<number>();
  let rest = '';
  for (const value of values) {
    const place = parts.findIndex((part, i) => i % 2 && !filled.has(i) && (typeof value === 'number' || part === '%s'));
    if (place < 0) {
      rest += ` ${value}`;
      continue;
    }
    parts[place] = String(value);
    filled.add(place);
  }
  return parts.join('') + rest;
}

export function getFavorDesc(level: number): string {
  return Number.isNaN(Number(level)) ? '????' : getTips(`favordescribelv${level}`);
}

const favorColors: readonly string[] = [FontColor.WHITE, FontColor.BLUE, FontColor.PURPLE_LIGHT, FontColor.RED];

export const getFavorDescColor = (level: number): string => favorColors[level] ?? favorColors[0];

/** Reads "a:b|c:d" into a map; entries without exactly two fields are left out. */
export function getSpecialStringMap(list: string | null | undefined): Record<string, string> {
  const map: Record<string, string> = {};
  for (const entry of list?.split('|') ?? []) {
    const fields = entry.split(':');
    if (fields.length === 2) map[fields[0]] = fields[1];
  }
  return map;
}

/** One field of one entry of "a:b|c:d", or "". */
export const getSpecialStringValue = (list: string | null | undefined, entry: number, field: number): string =>
  list?.split('|')[entry]?.split(':')[field] ?? '';
