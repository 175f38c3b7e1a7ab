import * as proto from '../../src/proto';
import { type DescMessage, decodeText, encodeText } from '../../src/proto';
import { fail } from '../commands';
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

/** What the store takes: longer ids make it fail, and from some control characters it gives back another id. */
const isId = (id: string | number): boolean => /^[^\p{Cc}\p{Cs}]{0,400}$/u.test(String(id));

/** Declares records under a name, which is saved. They are plain data in which messages of the protocol and sets may stand. */
export function records<T extends object>(name: string): Records<T> {
  const keyOf = (id: string | number) => (isId(id) ? `${name}/${id}` : fail('RET_INVALIDPARAM'));
  const get = ({ ledger }: Gateway, id: string | number) => (isId(id) ? ledger.take<T>(keyOf(id), plain) : undefined);
  return {
    get,
    put: ({ ledger }, id, record) => ledger.put(keyOf(id), plain, record),
    remove: ({ ledger }, id) => ledger.remove(keyOf(id)),
    all: (gateway, prefix = '') =>
      gateway.ledger.keys(keyOf(prefix)).flatMap((key) => {
        const id = key.slice(name.length + 1);
        const record = get(gateway, id);
        return record ? [[id, record]] : [];
      }),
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
