/** Reads the shipped tables `assets/csv/*.csv`. Every loader returns its table at once and fills it when the file is there. */

import { aside, fetchFile, reporter } from '../engine';
import { fileLines } from './filelines';

export type Row = readonly string[];

export interface Table<T> {
  /** Column name to index in a row. */
  tablekey: Record<string, number>;
  /** Whole-number keys come in ascending order, whatever the order in the file. */
  tabledata: Record<string | number, T>;
  size: number;
}
export type RowTable = Table<Row>;
export type ListTable = Table<Row[]>;
export type TextTable = Omit<Table<string>, 'tablekey'> & { tablekey?: undefined };

const files = import.meta.glob<string>('/assets/csv/*.csv', { query: '?raw', import: 'default' });

/** A file never changes while the game runs, so a second load of a table takes over what the first one parsed. */
const parsed = new Map<string, Table<unknown>>();
const loads = new Set<Promise<void>>();

// No prototype: a text key may be called "constructor".
const emptyMap = () => Object.create(null);

type Store = (table: Table<unknown>, fields: string[]) => void;

function load<T>(name: string, kind: string, store: Store): Table<T> {
  const known = parsed.get(`${kind}/${name}`);
  if (known) return { ...known } as Table<T>;
  const table: Table<T> = { tablekey: emptyMap(), tabledata: emptyMap(), size: 0 };
  const loading = fill(name, table, store)
    .then(() => void parsed.set(`${kind}/${name}`, table))
    .catch((error) => reporter.error('csv load error: ', String(error)))
    .finally(() => loads.delete(loading));
  loads.add(loading);
  return table;
}

async function fill(name: string, table: Table<unknown>, store: Store) {
  const file = files[`/assets/csv/${name}.csv`];
  if (!file) throw new Error(`csv/${name} is missing`);
  const text = await aside(() => fetchFile(file));
  if (!text) throw new Error(`csv/${name} is empty`);
  parseInto(table, text, store);
}

function parseInto(table: Table<unknown>, text: string, store: Store) {
  const lines = fileLines(text);
  lines[0].split(',').forEach((column, i) => {
    table.tablekey[column] = i;
  });
  for (let i = 1; i < lines.length; i++) {
    // A line break within a text is written as \n.
    const fields = lines[i].replaceAll('\\n', '\n').split(',');
    if (fields.length > 1) store(table, fields);
  }
}

const storeRow: Store = (table, fields) => {
  table.tabledata[Number.parseInt(fields[0], 10)] = fields;
  table.size++;
};

const storeTwoNumberRow: Store = (table, fields) => {
  table.tabledata[1000 * Number.parseInt(fields[0], 10) + Number.parseInt(fields[1], 10)] = fields;
  table.size++;
};

const storeInList: Store = (table, fields) => {
  const key = Number.parseInt(fields[0], 10);
  const rows = table.tabledata[key] as Row[] | undefined;
  if (rows) {
    rows.push(fields);
    return;
  }
  table.tabledata[key] = [fields];
  table.size++;
};

const storeText: Store = (table, fields) => {
  table.tabledata[fields[0]] = fields[1];
  table.size++;
};

/** One row per whole number in the first column. */
export const loadCsv = (name: string): RowTable => load(name, 'row', storeRow);

/** One row per pair of numbers; its key is 1000 × first + second. */
export const loadCsvNoUniqueKey = (name: string): RowTable => load(name, 'pair', storeTwoNumberRow);

/** All rows with the same number in the first column, in the order of the file. */
export const loadCsvForArray = (name: string): ListTable => load(name, 'list', storeInList);

/** One text per text key. */
export function loadCsvExtra(name: string): TextTable {
  const table: Table<string> & { tablekey?: unknown } = load<string>(name, 'text', storeText);
  return table as unknown as TextTable;
}

/** Parses a table from its text with the rules of the named loader, for tools and tests. */
export function parseCsv(text: string, kind: 'row' | 'pair' | 'list' | 'text') {
  const table: Table<unknown> = { tablekey: emptyMap(), tabledata: emptyMap(), size: 0 };
  parseInto(table, text, { row: storeRow, pair: storeTwoNumberRow, list: storeInList, text: storeText }[kind]);
  return table;
}

/** Whether some of the tables asked for so far aren't filled yet. */
export const areTablesLoading = (): boolean => loads.size > 0;

/** Resolves when every load started so far has ended, well or badly. */
export async function csvLoaded() {
  while (loads.size) await Promise.all(loads);
}
