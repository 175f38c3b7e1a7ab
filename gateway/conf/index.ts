import {
  bytesToBase64,
  create,
  encode,
  MODULE_ANSWER,
  type TConfDataCS,
  TConfDataCSSchema,
  ZONE_MODULE_ITEM,
  ZONE_MODULE_KERNEL_NUMBER,
  ZONE_MODULE_MAP,
  ZONE_MODULE_MESSAGE,
  zip,
} from '../../src/proto';
import { DAY, dayOf, SEASONS_BEGAN } from '../store/clock';
import { seedOf } from '../store/random';
import { allTables } from '../store/tables';
import activities from './activities';
import type { Fields, Part } from './part';

const files = import.meta.glob<{ default: Part }>(['./*.ts', '!./index.ts', '!./part.ts', '!./common.ts', '!./*.test.ts'], {
  eager: true,
});

/** Modules without records of their own; the client asks for them all the same. */
const empty = [MODULE_ANSWER, ZONE_MODULE_ITEM, ZONE_MODULE_KERNEL_NUMBER, ZONE_MODULE_MESSAGE, ZONE_MODULE_MAP];

/** All parts of this folder as they are at a time, by their modules. */
function gather(now: number, opened: number, perYuan = 1): Map<number, Fields> {
  const gathered = new Map<number, Fields>(empty.map((id) => [id, {}]));
  for (const { default: part } of Object.values(files)) {
    gathered.set(part.module, { ...gathered.get(part.module), ...part.make(now, opened, perYuan) });
  }
  return gathered;
}

const isTable = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Everything in a record, and what a later one has beside it. */
function joined<T>(first: T, later: unknown): T {
  if (!isTable(first) || !isTable(later)) return first;
  return { ...later, ...Object.fromEntries(Object.entries(first).map(([key, value]) => [key, joined(value, later[key])])) } as T;
}

function sumOf(fields: Fields): number {
  let sum = 0;
  for (const byte of encode(TConfDataCSSchema, fields)) sum = (Math.imul(sum, 31) + byte) >>> 0;
  return sum;
}

let version: number | undefined;
/**
 * A positive number of 31 bits. Clients that hold another one ask their players for a restart, so it follows from the
 * content as it is on one certain day, whatever the date, and from all tables: clients reckon by more than is sent to them.
 */
const versionOfAll = (): number =>
  (version ??= 1 + (seedOf(...[...gather(SEASONS_BEGAN, SEASONS_BEGAN).values()].map(sumOf), allTables()) % 2_147_483_646));

/** Of thousands of choices of modules, log-ins ask for a few: for all, or for what has changed since some day. */
const BLOCKS_KEPT = 32;

/**
 * The configuration of one day, in modules that each have a version. The activities of the day after are in it: players
 * who stay over the turn of the day go on with those.
 */
class Edition {
  private readonly modules = new Map<number, Fields>();
  private readonly versions = new Map<number, string>();
  private readonly blocks = new Map<string, string>();
  /** Everything in one record. */
  readonly whole: TConfDataCS;

  constructor(now: number, opened: number, perYuan: number) {
    const next = gather(now + DAY, opened, perYuan);
    for (const [id, today] of gather(now, opened, perYuan)) this.modules.set(id, joined(today, next.get(id)));
    this.whole = create(TConfDataCSSchema, Object.assign({}, ...this.modules.values()));
  }

  /** Only clients ask for it: days that the server makes up for do without. */
  versionOf(id: number): string | undefined {
    const fields = this.modules.get(id);
    if (fields && !this.versions.has(id)) this.versions.set(id, String(seedOf(versionOfAll(), sumOf(fields))));
    return this.versions.get(id);
  }

  /** A compressed block with the records of some modules. */
  block(ids: readonly number[]): string {
    const name = ids.join();
    let text = this.blocks.get(name);
    if (text === undefined) {
      const fields: Fields = Object.assign({}, ...ids.map((id) => this.modules.get(id)!));
      text = bytesToBase64(zip(encode(TConfDataCSSchema, { ...fields, iversion: versionOfAll() })));
      this.blocks.set(name, text);
      if (this.blocks.size > BLOCKS_KEPT) this.blocks.delete(this.blocks.keys().next().value!);
    }
    return text;
  }
}

/** Servers that opened on the same day share their editions. */
const editions = new Map<string, Edition>();
const KEPT = 4;

/** The configuration that the server sends. Activities begin and end at the turn of a game day, so an edition lasts a day. */
export class Configuration {
  /** `opened` is when the newest zone opened. */
  constructor(private readonly opened: number) {}

  get version(): number {
    return versionOfAll();
  }

  private edition(now: number, perYuan: number): Edition {
    const name = `${this.opened}/${dayOf(now)}/${perYuan}`;
    let edition = editions.get(name);
    if (!edition) {
      edition = new Edition(now, this.opened, perYuan);
      editions.set(name, edition);
      if (editions.size > KEPT) editions.delete(editions.keys().next().value!);
    }
    return edition;
  }

  /** Channels don't agree on the unit in which they count charges: `perYuan` of it are a yuan. */
  whole = (now: number, perYuan = 1): TConfDataCS => this.edition(now, perYuan).whole;

  /** The rankings of today alone: the server asks for nothing else on most of the days that it makes up for. */
  rankings = (now: number): TConfDataCS['mtyperankactivecf'] =>
    create(TConfDataCSSchema, { mtyperankactivecf: activities.make(now, this.opened, 1).mtyperankactivecf }).mtyperankactivecf;

  /** Newer versions of the modules that a client holds, and the block that brings them. */
  newerThan(
    held: Readonly<Record<number, string>>,
    now: number,
    perYuan = 1,
  ): { versions: Record<number, string>; block: string } {
    const edition = this.edition(now, perYuan);
    const newer = Object.keys(held)
      .map(Number)
      .filter((id) => edition.versionOf(id) !== undefined && edition.versionOf(id) !== held[id]);
    const versions = Object.fromEntries(newer.map((id) => [id, edition.versionOf(id)!]));
    return { versions, block: newer.length ? edition.block(newer) : '' };
  }
}
