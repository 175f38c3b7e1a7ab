/*
 * Independent helpers that cut lists into rows, copy, compare and count plain objects, and report
 * a missing value.
 */
import { reporter } from '../engine';

/** Lists and plain objects: tools for every screen. */

/** Rows of n for a grid; the list gives its elements away. */
export function convertToGridArray<T>(list: T[], n: number): T[][] | undefined {
  // With n at 0, `splice` would take nothing and the loop would never end.
  if (!(n > 0)) return undefined;
  const rows: T[][] = [];
  // Five elements with n at 2 give rows of 2, 2 and 1.
  while (list.length) rows.push(list.splice(0, n));
  return rows;
}

/**
 * Functions and undefined members are lost on the way through JSON, and a Date becomes a string.
 */
export const deepCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

/**
 * Compares one level deep: nested objects count as equal only if they are the same object.
 */
export function isObjEqual(a: object, b: object): boolean {
  const names = Object.getOwnPropertyNames(a);
  return (
    names.length === Object.getOwnPropertyNames(b).length && names.every((name) => Reflect.get(a, name) === Reflect.get(b, name))
  );
}

const getObjectSize = (object: object | null | undefined): number => Object.keys(object ?? {}).length;
export const getObjectLength = (value: unknown): number => (value && typeof value === 'object' ? Object.keys(value).length : 0);
export const getMapSize = (map: ReadonlyMap<unknown, unknown> | object | null | undefined): number =>
  map instanceof Map ? map.size : getObjectSize(map);

export function assertTips(value: unknown): boolean {
  if (!value) reporter.error('error here');
  return Boolean(value);
}
