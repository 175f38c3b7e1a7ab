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
let database: Promise<IDBDatabase> | null = null;

function openDatabase(): Promise<IDBDatabase> {
  database ??= new Promise((resolve, reject) => {
    const request = indexedDB.open('game', 1);
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
  return database;
}

async function run<T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const db = await openDatabase();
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
