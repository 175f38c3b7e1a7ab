import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { Configuration } from './conf';
import { num, rows } from './store/tables';

/** Whose pages give or sell things. */
const TABLES = /drop|packet|task|lottery|sale|instance|compose|travel|title|night|league|prison|career|achieve/;
/** What features still to come will give; whoever builds one takes its line out. */
const WAITING: readonly (readonly [from: number, to: number, why: string])[] = [
  [50_002, 50_012, 'titles of contests and of the realm'],
  [70_001, 70_027, 'frames of the career and of festivals'],
  [20_000_000, 29_999_999, 'costumes of the generals, from their shop'],
  [40_000_000, 49_999_999, 'pieces with stars and classes, as the contests award them'],
];

it('every piece of equipment and every thing can be had somewhere', () => {
  const given = new Set<number>();
  const scan = (value: unknown): void => {
    if (typeof value === 'number') given.add(value);
    else if (typeof value === 'string') for (const number of value.match(/\d+/g) ?? []) given.add(Number(number));
    else if (value && typeof value === 'object') Object.values(value).forEach(scan);
  };
  const { mitemcf, ...conf } = new Configuration(0).whole(Date.UTC(2026, 2, 17) / 1000);
  scan(conf);
  for (const table of readdirSync('assets/csv').filter((name) => TABLES.test(name)))
    scan(readFileSync(`assets/csv/${table}`, 'utf8'));
  const waits = (id: number) => WAITING.some(([from, to]) => id >= from && id <= to);
  const things = [...rows('t_equip').map((row) => num(row.equip_id)), ...Object.keys(mitemcf).map(Number)];
  expect(things.filter((id) => !given.has(id) && !waits(id))).toEqual([]);
});
