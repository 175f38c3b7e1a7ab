import { getAllData, getRowObject } from '../../data/configdata';

/** All rows of a table by their keys; one that is missing stops nothing. */
export const rowsOf = (table: Parameters<typeof getRowObject>[0]): Record<string, string>[] =>
  Object.keys(getAllData(table))
    .map((key) => getRowObject(table, key) as Record<string, string> | null)
    .filter((row) => row !== null);
