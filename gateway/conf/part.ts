import type { MessageInitShape, TConfDataCSSchema } from '../../src/proto';

export type Fields = Omit<MessageInitShape<typeof TConfDataCSSchema>, '$typeName' | 'iversion' | 'mmoduleversion'>;

/** A part of the configuration: the module that brings it, and its records as they are at a time. */
export interface Part {
  readonly module: number;
  /** `opened` is when the newest zone opened; amounts to be charged are counted in units of which `perYuan` make a yuan. */
  readonly make: (now: number, opened: number, perYuan: number) => Fields;
}

/** Every file of this folder exports one part. A field stands in one part only, complete. */
export const part = (module: number, make: Part['make']): Part => ({ module, make });

/** Records by the id that one of their fields holds. */
export const keyed = <T>(records: readonly T[], key: (record: T) => number | undefined): Record<number, T> =>
  Object.fromEntries(records.map((record) => [key(record) ?? 0, record]));
