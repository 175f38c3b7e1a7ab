import { spawnSync } from 'node:child_process';
import { hash } from 'node:crypto';
import { accessSync, chmodSync, constants, existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { open } from 'lmdb';

/** Texts by key; undefined removes one. */
type Writes = ReadonlyMap<string, string | undefined>;

/** Keeps texts by key: on disk, or in memory for tests. */
export interface Store {
  get(key: string): string | undefined;
  /** The keys that begin so. */
  keys(prefix: string): Iterable<string>;
  /** Writes all or nothing. When this returns, it outlives a crash and a power cut. */
  commit(writes: Writes): void;
  close(): void;
}

export function memoryStore(): Store {
  const texts = new Map<string, string>();
  return {
    get: (key) => texts.get(key),
    keys: (prefix) => [...texts.keys()].filter((key) => key.startsWith(prefix)),
    commit: (writes) => {
      for (const [key, text] of writes) {
        if (text === undefined) texts.delete(key);
        else texts.set(key, text);
      }
    },
    close: () => {},
  };
}

/** Tells whoever starts the server what to do. Where in the code it was found would only hide that. */
class Unusable extends Error {
  override stack = this.message;
}

/** How records are written; a store with another number can't be read. */
const FORMAT = '1';
const SUM = 8;
/** A text with its checksum before it. */
const sealed = (text: string): string => hash('md5', text, 'base64').slice(0, SUM) + text;

export function diskStore(folder: string): Store {
  if (existsSync(join(folder, 'accounts'))) {
    throw new Unusable(`${folder} holds saves of an earlier server, which this one can't read. Move them away to begin anew`);
  }
  needRoom(folder);
  const file = join(folder, 'data.mdb');
  const isNew = !existsSync(file);
  try {
    if (!isNew) tryReading(folder);
    const records = openRecords(folder);
    refuseCompany(records, folder);
    if (isNew) {
      chmodSync(file, 0o600);
      records.putSync('format', sealed(FORMAT));
    } else examine(records);
    return {
      get: (key) => records.get(key)?.slice(SUM),
      keys: (prefix) => records.getKeys({ start: prefix, end: `${prefix}\uffff` }),
      // Transactions must not be nested: the library would write neither of them.
      commit: (writes) =>
        records.transactionSync(() => {
          for (const [key, text] of writes) {
            if (text === undefined) records.remove(key);
            else records.put(key, sealed(text));
          }
        }),
      close: () => void records.close(),
    };
  } catch (error) {
    if (error instanceof Unusable) throw error;
    const reason = error instanceof Error ? error.message : error;
    throw new Unusable(`${file} is damaged or can't be read (${reason}). Put a copy of it back, or move it away to begin anew`);
  }
}

/** Without overlapping, a commit returns when the disk has it. A folder whose name has a dot would pass for a file. */
const openRecords = (path: string) => open<string, string>({ path, noSubdir: false, encoding: 'string', overlappingSync: false });
type Records = ReturnType<typeof openRecords>;

/** Refuses a folder that another server uses: the library lists a process as the store's reader until it ends or crashes. */
function refuseCompany(records: Records, folder: string): void {
  records.get('format');
  records.readerCheck();
  const readers = [...records.readerList().matchAll(/^ *(\d+) /gm)].map(([, id]) => Number(id));
  const other = readers.find((id) => id !== process.pid);
  if (!other) return;
  records.close();
  throw new Unusable(
    `${folder} belongs to the game server with process number ${other}. Stop it, or set GAME_DATA to another folder`,
  );
}

const ROOM = 2 ** 18;
/** The library ends the process when the disk is full as it begins, and calls damaged what belongs to somebody else. */
function needRoom(folder: string): void {
  const trial = join(folder, 'room');
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    for (const file of ['data.mdb', 'lock.mdb'].map((name) => join(folder, name)))
      if (existsSync(file)) accessSync(file, constants.R_OK | constants.W_OK);
    writeFileSync(trial, Buffer.alloc(ROOM, 1));
  } catch (error) {
    const reason = error instanceof Error ? error.message : error;
    throw new Unusable(
      `Nothing can be written to ${folder} (${reason}). Make room there, make it yours, or set GAME_DATA to another folder`,
    );
  } finally {
    if (existsSync(trial)) rmSync(trial);
  }
}

/** The library ends the process over some of what is damaged or missing: another one has to go first. */
function tryReading(folder: string): void {
  // Imported, since the library can't be required from a folder with a % in its path.
  const script = `import { open } from 'lmdb';
    for (const _ of open({ path: process.argv[1], noSubdir: false, encoding: 'binary', readOnly: true }).getRange());`;
  const { status } = spawnSync(process.execPath, ['--input-type=module', '-e', script, folder]);
  if (status !== 0) throw new Error('not all of it can be read');
}

/** Reads everything once: what is damaged must not pass for a world where somebody's place is free. */
function examine(records: Records): void {
  let count = 0;
  for (const { value } of records.getRange()) {
    if (value !== sealed(value.slice(SUM))) throw new Error('a record is not as it was written');
    count++;
  }
  if (count !== (records.getStats() as { entryCount: number }).entryCount) throw new Error('records are missing');
  const format = records.get('format')?.slice(SUM);
  if (format !== FORMAT) throw new Error(`its format is ${format}, not ${FORMAT}`);
}
