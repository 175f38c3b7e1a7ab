/*
 * Turns a table key, a row key and a column name into cells, rows or row objects from the shipped
 * tables in `configCSV`. A column name goes through the table's `tablekey` to an index, and that
 * index picks the cell out of the row's array. Tables with one row per key and tables with a list
 * of rows per key have separate readers. The table is looked up at call time, so a reader called
 * before the load gives an empty result instead of throwing.
 */
import type { ListTable, Row, RowTable } from '../csvloader';
import { configCSV, type ListTableKey, type RowTableKey, type TableKey } from './tables';

/** A row by column names; every cell is a text. */
export type RowObject = Record<string, string>;

const rowTable = (table: RowTableKey): RowTable | undefined => configCSV[table];
const listTable = (table: ListTableKey): ListTable | undefined => configCSV[table];

export const getConfigData = <K extends TableKey>(table: K) => (table ? configCSV[table] : null);

export const getConfigAllTableData = <K extends TableKey>(table: K) => configCSV[table]?.tabledata ?? null;

/**
 * Unlike `getConfigAllTableData`, gives an empty object for an absent table, so that callers can
 * pass it straight to `Object.keys`.
 */
export const getAllData = <K extends TableKey>(table: K) => configCSV[table]?.tabledata ?? {};

export const getKeyMap = (table: TableKey) => configCSV[table]?.tablekey ?? null;

/**
 * -1 marks an unknown column or an absent table; check for it before indexing, as 0 is a real
 * column.
 */
export const getColKey = (table: TableKey, column: string) => configCSV[table]?.tablekey?.[column] ?? -1;

export function getRowData(table: RowTableKey, key: number | string): Row | null | undefined;
export function getRowData(table: ListTableKey, key: number | string): Row[] | null | undefined;
export function getRowData(table: RowTableKey | ListTableKey, key: number | string): unknown {
  const data = configCSV[table]?.tabledata;
  // Null means no table or no key, undefined a key that the table lacks. Key 0 is looked up like
  // any other.
  return data && key != null ? data[key] : null;
}

export const getRowNum = (table: TableKey) => configCSV[table]?.size ?? 0;

export function getStringValue(table: RowTableKey, key: number | string, column: string): string {
  const shipped = rowTable(table);
  return getCell(shipped, shipped?.tabledata[key], column) ?? '';
}

/** 0 when there is no such row or column, NaN when the cell holds no number. */
export function getNumberValue(table: RowTableKey, key: number | string, column: string): number {
  const shipped = rowTable(table);
  const index = shipped?.tablekey[column];
  const row = shipped?.tabledata[key];
  // Decimals are cut off: a cell '12.7' gives 12.
  return index === undefined || !row ? 0 : Number.parseInt(row[index], 10);
}

const getCell = (table: RowTable | ListTable | undefined, row: Row | undefined, column: string) => {
  const index = table?.tablekey[column];
  return index === undefined ? undefined : row?.[index];
};

export const getValueByRowData = (table: RowTableKey | ListTableKey, row: Row | null | undefined, column: string) =>
  getCell(configCSV[table], row ?? undefined, column) ?? '';

export function getRowObjectValue(table: RowTableKey, key: number | string, columns: readonly string[]): RowObject | null {
  const shipped = rowTable(table);
  const row = shipped?.tabledata[key];
  if (!shipped || !row || !columns) return null;
  return toObject(row, shipped.tablekey, columns);
}

export function getRowObject(table: RowTableKey, key: number | string): RowObject | null {
  const shipped = rowTable(table);
  const row = shipped?.tabledata[key];
  return shipped && row ? toObject(row, shipped.tablekey) : null;
}

function toObject(row: Row, tablekey: Record<string, number>, columns: readonly string[] = Object.keys(tablekey)) {
  const object: RowObject = {};
  // Columns that the table lacks are left out of the object, not set to ''.
  for (const column of columns) if (column in tablekey) object[column] = row[tablekey[column]];
  return object;
}

export function getValueListWithNoUniKey(table: ListTableKey, key: number | string, index: number, columns: readonly string[]) {
  const shipped = listTable(table);
  const row = shipped?.tabledata[key]?.[index];
  if (!row || !columns) return null;
  // Here an unknown column does get an entry, with '', unlike in `getRowObjectValue`.
  return Object.fromEntries(columns.map((column) => [column, getCell(shipped, row, column) ?? ''])) as RowObject;
}

/** Every row under the key, in the order of the file. */
export function getDataBy1Key(table: ListTableKey, key: number | string): RowObject[] {
  const shipped = listTable(table);
  return shipped?.tabledata[key]?.map((row) => toObject(row, shipped.tablekey)) ?? [];
}

/** The first row under the key whose cell equals the value. */
export function getDataBy2Keys(table: ListTableKey, column: string, key: number | string, value: number | string) {
  const shipped = listTable(table);
  const rows = shipped?.tabledata[key];
  // Undefined says that the key has no rows at all; null, below, that none of its rows matched.
  if (!shipped || !rows) return undefined;
  const row = rows.find((fields) => sameValue(getCell(shipped, fields, column), value));
  return row ? toObject(row, shipped.tablekey) : null;
}

/**
 * A number is compared by value, so 5 matches '5' and '05', and 0 matches an empty cell; a text
 * must match exactly.
 */
const sameValue = (cell: string | undefined, value: number | string) =>
  cell !== undefined && (cell === value || (typeof value === 'number' && Number(cell) === value));
