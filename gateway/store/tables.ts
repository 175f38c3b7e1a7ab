import { fileLines } from '../../src/data/filelines';

/** The game's tables as the server reads them: the same files as the client's, and those that only the server needs. */
const files = import.meta.glob<string>('/assets/csv/*.csv', { query: '?raw', import: 'default', eager: true });

export type Row = Readonly<Record<string, string>>;

const parsed = new Map<string, readonly Row[]>();
const indexed = new Map<string, ReadonlyMap<number, Row>>();

function parse(name: string): readonly Row[] {
  const text = files[`/assets/csv/${name}.csv`];
  if (text === undefined) throw new Error(`assets/csv/${name}.csv is missing`);
  const [head = '', ...lines] = fileLines(text);
  const columns = head.split(',');
  return lines
    .filter((line) => line !== '')
    .map((line) => {
      const cells = line.split(',');
      return Object.fromEntries(columns.map((column, i) => [column, cells[i] ?? '']));
    });
}

/** Everything that stands in the tables, the same on every system. */
export const allTables = (): string => Object.values(files).flatMap(fileLines).join('\n');

/** All rows of a table in the order of the file. */
export function rows(name: string): readonly Row[] {
  let table = parsed.get(name);
  if (!table) parsed.set(name, (table = parse(name)));
  return table;
}

/** Rows by the number in a column, or by 1000 × the first + the second of two. */
export function byKey(name: string, ...columns: string[]): ReadonlyMap<number, Row> {
  const known = indexed.get(name);
  if (known) return known;
  const table = rows(name);
  const keys = columns.length ? columns : [Object.keys(table[0] ?? {})[0]];
  const index = new Map(table.map((row) => [keys.reduce((key, column) => key * 1000 + num(row[column]), 0), row]));
  indexed.set(name, index);
  return index;
}

const groups = new Map<string, ReadonlyMap<number, readonly Row[]>>();

/** The rows with a number in a column, in the order of the file. */
export function rowsWith(name: string, column: string, value: number): readonly Row[] {
  const key = `${name}/${column}`;
  let index = groups.get(key);
  if (!index) {
    const found = new Map<number, Row[]>();
    for (const row of rows(name)) {
      const group = found.get(num(row[column]));
      if (group) group.push(row);
      else found.set(num(row[column]), [row]);
    }
    groups.set(key, (index = found));
  }
  return index.get(value) ?? [];
}

export const num = (text: string | undefined): number => Number(text) || 0;
/** "3|5|8" */
export const list = (text: string | undefined): number[] => (text ? text.split('|').map(num) : []);
/** "9:100|16:5" */
export const pairs = (text: string | undefined): [number, number][] => fields(text).map(([id, count]) => [num(id), num(count)]);
/** Entries joined by "|" with their fields joined by ":". "0" stands for none. */
export const fields = (text: string | undefined): string[][] =>
  text && text !== '0' ? text.split('|').map((entry) => entry.split(':')) : [];
/** Line breaks stand in the tables as \n. */
export const lines = (text: string | undefined): string => (text ?? '').replaceAll('\\n', '\n');
