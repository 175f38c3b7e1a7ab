import type { Services } from '../engine/services';

const memory = new Map<string, string>();

/** Texts that outlive the page; where the browser forbids that, they last as long as the page. */
export const storage: Services['storage'] = {
  get(key) {
    try {
      // What found no room there is newer.
      return memory.get(key) ?? localStorage.getItem(key);
    } catch {
      return null;
    }
  },
  set(key, value) {
    try {
      localStorage.setItem(key, value);
      memory.delete(key);
    } catch {
      memory.set(key, value);
    }
  },
  remove(key) {
    memory.delete(key);
    try {
      localStorage.removeItem(key);
    } catch {
      // Where the browser forbids storage, nothing was stored.
    }
  },
};

const STORE = 'files';
/** Milliseconds that somebody waits for the database to open, which another page may keep from it. */
const PATIENCE = 3000;
let database: Promise<IDBDatabase> | null = null;
/** Fails when that takes too long, until it has opened after all. */
let soon: Promise<unknown>;

function openDatabase(): Promise<IDBDatabase> {
  if (database) return database;
  const opening = new Promise<IDBDatabase>((resolve, reject) => {
    // In whatever version it is by now.
    const request = indexedDB.open('game');
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onsuccess = () => {
      const db = request.result;
      // Another page can change it only when nobody holds it open.
      db.onversionchange = () => {
        db.close();
        database = null;
      };
      soon = opening;
      resolve(db);
    };
    request.onerror = () => reject(request.error);
  });
  soon = Promise.race([opening, new Promise((_, reject) => setTimeout(reject, PATIENCE))]);
  database = opening;
  return opening;
}

async function run<T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  // Also what nobody waits for any more is done in its turn, so that the newest file is the last one written.
  const done = openDatabase().then((db) => access(db, mode, work));
  done.catch(() => {});
  await soon;
  return done;
}

function access<T>(db: IDBDatabase, mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const transaction = db.transaction(STORE, mode);
    const request = work(transaction.objectStore(STORE));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
    transaction.onerror = () => reject(transaction.error);
  });
}

/** The writable folder, kept in the browser's database. */
export const files: Services['files'] = {
  root: '/',
  async read(path) {
    try {
      return (await run<Uint8Array | undefined>('readonly', (store) => store.get(path))) ?? null;
    } catch {
      return null;
    }
  },
  async write(path, data) {
    try {
      await run('readwrite', (store) => store.put(data, path));
      return true;
    } catch {
      return false;
    }
  },
  async remove(path) {
    try {
      await run('readwrite', (store) => store.delete(path));
    } catch {
      // A file that can't be reached can't be read either.
    }
  },
};
