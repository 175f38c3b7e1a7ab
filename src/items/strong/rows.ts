import { getAllData, getRowObject } from '../../data/configdata';

/** All rows of a table, in the order of their keys; missing rows are left out. */
export const rowsOf = (table: Parameters<typeof getRowObject>[0]): Record<string, string>[] =>
  Object.keys(getAllData(table))
    .map((key) => getRowObject(table, key) as Record<string, string> | null)
    .filter((row) => row !== null);
