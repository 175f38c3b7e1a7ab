import * as proto from '../../src/proto';
import { type DescMessage, decodeText, encodeText } from '../../src/proto';
import type { Gateway } from '../gateway';
import type { Form } from './ledger';

/** Records of a feature that belong to no single player: leagues, contests, reports. */
interface Records<T extends object> {
  /** A live record: what is changed in it is kept. */
  get(gateway: Gateway, id: string | number): T | undefined;
  put(gateway: Gateway, id: string | number, record: T): T;
  remove(gateway: Gateway, id: string | number): void;
  /** Those whose ids begin so, in the order of the ids as texts. */
  all(gateway: Gateway, prefix?: string): [id: string, record: T][];
}

/** Declares records under a name, which is saved. They are plain data in which messages of the protocol and sets may stand. */
export function records<T extends object>(name: string): Records<T> {
  const keyOf = (id: string | number) => `${name}/${id}`;
  return {
    get: ({ ledger }, id) => ledger.take<T>(keyOf(id), plain),
    put: ({ ledger }, id, record) => ledger.put(keyOf(id), plain, record),
    remove: ({ ledger }, id) => ledger.remove(keyOf(id)),
    all: ({ ledger }, prefix = '') =>
      ledger.keys(keyOf(prefix)).map((key) => [key.slice(name.length + 1), ledger.take<T>(key, plain)!]),
  };
}

const isSchema = (value: unknown): value is DescMessage => (value as DescMessage | null)?.kind === 'message';
const schemas = new Map(
  Object.values<unknown>(proto)
    .filter(isSchema)
    .map((schema) => [schema.typeName, schema]),
);

interface Sealed {
  readonly $message?: string;
  readonly text: string;
  readonly $set?: readonly unknown[];
}

/** Data as a text, messages and sets in it included. */
export const toText = (data: object): string =>
  JSON.stringify(data, (_key, value) => {
    if (value instanceof Set) return { $set: [...value] };
    return value?.$typeName ? { $message: value.$typeName, text: encodeText(schemas.get(value.$typeName)!, value) } : value;
  });

export const fromText = (text: string): object =>
  JSON.parse(text, (_key, value: Sealed) => {
    if (value?.$set) return new Set(value.$set);
    return value?.$message ? decodeText(schemas.get(value.$message)!, value.text) : value;
  });

const plain: Form<never> = {
  read: fromText as () => never,
  write: toText,
  restore(record: Record<string, unknown>, text) {
    for (const key of Object.keys(record)) delete record[key];
    Object.assign(record, fromText(text));
  },
};
