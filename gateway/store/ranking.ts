import type { Gateway } from '../gateway';
import { records } from './records';

interface Ranked {
  readonly who: string;
  readonly score: number;
  /** From 1. */
  readonly place: number;
}

/**
 * Lists of entries by score, the highest first; among equals, whoever reached the score first. `list` names one of the
 * lists: a zone, a season, both.
 */
export function ranking(name: string) {
  const entries = records<{ score: number; since: number }>(`ranking/${name}`);
  const ordered = (gateway: Gateway, list: string | number): Ranked[] =>
    entries
      .all(gateway, `${list}/`)
      .sort(([, a], [, b]) => b.score - a.score || a.since - b.since)
      .map(([id, { score }], i) => ({ who: id.slice(`${list}/`.length), score, place: i + 1 }));
  return {
    set(gateway: Gateway, list: string | number, who: string, score: number): void {
      const id = `${list}/${who}`;
      if (entries.get(gateway, id)?.score !== score) entries.put(gateway, id, { score, since: gateway.nextNumber('ranking') });
    },
    /** Some entries, from a place on. */
    top: (gateway: Gateway, list: string | number, count: number, from = 1): Ranked[] =>
      ordered(gateway, list).slice(from - 1, from - 1 + count),
    of: (gateway: Gateway, list: string | number, who: string): Ranked | undefined =>
      ordered(gateway, list).find((entry) => entry.who === who),
    remove: (gateway: Gateway, list: string | number, who: string): void => entries.remove(gateway, `${list}/${who}`),
    clear(gateway: Gateway, list: string | number): void {
      for (const [id] of entries.all(gateway, `${list}/`)) entries.remove(gateway, id);
    },
  };
}
