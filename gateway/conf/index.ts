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
import { dayOf } from '../clock';
import { seedOf } from '../random';
import type { Fields, Part } from './part';

const files = import.meta.glob<{ default: Part }>(['./*.ts', '!./index.ts', '!./part.ts', '!./common.ts', '!./*.test.ts'], {
  eager: true,
});

interface Module {
  readonly version: string;
  readonly fields: Fields;
}

/** Modules without records of their own; the client asks for them all the same. */
const empty = [MODULE_ANSWER, ZONE_MODULE_ITEM, ZONE_MODULE_KERNEL_NUMBER, ZONE_MODULE_MESSAGE, ZONE_MODULE_MAP];

/** The configuration of one day: all parts of this folder, in modules that each have a version. */
class Edition {
  private readonly modules = new Map<number, Module>();
  private readonly blocks = new Map<string, string>();
  /** Version of the whole: a positive number of 31 bits that changes only with the content. */
  readonly number: number;
  /** Everything in one record. */
  readonly whole: TConfDataCS;

  constructor(now: number, opened: number) {
    const gathered = new Map<number, Fields>(empty.map((id) => [id, {}]));
    for (const { default: part } of Object.values(files)) {
      gathered.set(part.module, { ...gathered.get(part.module), ...part.make(now, opened) });
    }
    for (const [id, fields] of gathered) {
      this.modules.set(id, { fields, version: String(seedOf(bytesToBase64(encode(TConfDataCSSchema, fields)))) });
    }
    const versions = [...this.modules.values()].map(({ version }) => version);
    this.number = 1 + (seedOf(...versions) % 2_147_483_646);
    this.whole = create(TConfDataCSSchema, Object.assign({}, ...gathered.values()));
  }

  versionOf(id: number): string | undefined {
    return this.modules.get(id)?.version;
  }

  /** A compressed block with the records of some modules. */
  block(ids: readonly number[]): string {
    const name = ids.join();
    let text = this.blocks.get(name);
    if (text === undefined) {
      const fields: Fields = Object.assign({}, ...ids.map((id) => this.modules.get(id)!.fields));
      text = bytesToBase64(zip(encode(TConfDataCSSchema, { ...fields, iversion: this.number })));
      this.blocks.set(name, text);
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

  private edition(now: number): Edition {
    const name = `${this.opened}/${dayOf(now)}`;
    let edition = editions.get(name);
    if (!edition) {
      edition = new Edition(now, this.opened);
      editions.set(name, edition);
      if (editions.size > KEPT) editions.delete(editions.keys().next().value!);
    }
    return edition;
  }

  /** Another one than a client holds lets it ask its player for a restart. */
  version = (now: number): number => this.edition(now).number;

  whole = (now: number): TConfDataCS => this.edition(now).whole;

  /** Newer versions of the modules that a client holds, and the block that brings them. */
  newerThan(held: Readonly<Record<number, string>>, now: number): { versions: Record<number, string>; block: string } {
    const edition = this.edition(now);
    const newer = Object.keys(held)
      .map(Number)
      .filter((id) => edition.versionOf(id) !== undefined && edition.versionOf(id) !== held[id]);
    const versions = Object.fromEntries(newer.map((id) => [id, edition.versionOf(id)!]));
    return { versions, block: newer.length ? edition.block(newer) : '' };
  }
}
