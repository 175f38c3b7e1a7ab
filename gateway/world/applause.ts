import type { Gateway } from '../gateway';
import { dayOf } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';

/** Likes, by the ranking in which they were given; 0 for those that belong to none. */
type Likes = Record<number, number>;
const likes = records<Likes>('likes');
const heard = records<{ day: number }>('applause');

export const likesOf = (gateway: Gateway, key: string): Readonly<Likes> => likes.get(gateway, key) ?? {};
export const sumOf = (given: Readonly<Likes>): number => Object.values(given).reduce((sum, count) => sum + count, 0);

export function like(gateway: Gateway, key: string, list: number, count = 1): void {
  const known = likes.get(gateway, key) ?? likes.put(gateway, key, {});
  known[list] = (known[list] ?? 0) + count;
}

/** Days of clapping that whoever leads a list has behind them when it is first read, and the most that are caught up. */
const DAYS = 14;

/** The neighbours clap every day for whoever leads a list. */
export function applaud(gateway: Gateway, place: string | number, list: number, leader: string): void {
  const id = `${place}/${list}`;
  const today = dayOf(gateway.now());
  const known = heard.get(gateway, id) ?? heard.put(gateway, id, { day: today - DAYS });
  const random = randomFrom(seedOf(id, today));
  for (let days = Math.min(DAYS, today - known.day); days > 0; days--) like(gateway, leader, list, 6 + Math.floor(18 * random()));
  known.day = today;
}
