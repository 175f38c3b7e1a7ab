import { closeSync, existsSync, fsyncSync, mkdirSync, openSync, readdirSync, readFileSync, renameSync, writeSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** Keeps named documents: on disk, or in memory for tests. */
export interface Store {
  /**
   * What `revive` makes of a document. Undefined when there is none, or when `revive` throws: a damaged document is set
   * aside, so that its owner can start anew and nothing is lost for good.
   */
  read<T>(name: string, revive: (document: unknown) => T): T | undefined;
  /** When this returns, the document outlives a crash. */
  write(name: string, document: unknown): void;
  /** Names of the documents in a folder. */
  names(folder: string): string[];
}

export function memoryStore(): Store {
  const texts = new Map<string, string>();
  return {
    read: (name, revive) => {
      const text = texts.get(name);
      return text === undefined ? undefined : revive(JSON.parse(text));
    },
    write: (name, document) => void texts.set(name, JSON.stringify(document)),
    names: (folder) => [...texts.keys()].filter((name) => name.startsWith(`${folder}/`)),
  };
}

/** Names come from rules, never from a request as it is; this keeps a slip from leaving the folder. */
const safeName = /^[a-z]+\/[\w-]+$/;

export function diskStore(root: string): Store {
  const fileOf = (name: string) => {
    if (!safeName.test(name)) throw new Error(`no name for a document: ${name}`);
    return join(root, `${name}.json`);
  };
  return {
    read: (name, revive) => {
      const file = fileOf(name);
      if (!existsSync(file)) return undefined;
      const text = readFileSync(file, 'utf8');
      try {
        return revive(JSON.parse(text));
      } catch (error) {
        const kept = `${file}.damaged-${Date.now()}`;
        renameSync(file, kept);
        console.error(`gateway: ${file} is damaged (${error instanceof Error ? error.message : error}) and kept as ${kept}`);
        return undefined;
      }
    },
    write: (name, document) => {
      const file = fileOf(name);
      mkdirSync(dirname(file), { recursive: true });
      // Written whole beside the old one, then swapped: whoever pulls the plug finds one of the two.
      const next = `${file}.new`;
      const handle = openSync(next, 'w', 0o600);
      try {
        writeSync(handle, JSON.stringify(document));
        fsyncSync(handle);
      } finally {
        closeSync(handle);
      }
      renameSync(next, file);
    },
    names: (folder) => {
      const path = join(root, folder);
      if (!existsSync(path)) return [];
      const files = readdirSync(path).filter((file) => file.endsWith('.json'));
      return files.map((file) => `${folder}/${file.slice(0, -5)}`);
    },
  };
}
