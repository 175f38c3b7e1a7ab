import type { Store } from './store';

/** How objects of a kind are written down. */
export interface Form<T extends object> {
  read(text: string): T;
  write(object: T): string;
  /** Takes an object back to how it was written. */
  restore(object: T, text: string): void;
}

interface Held {
  readonly object: object;
  // biome-ignore lint/suspicious/noExplicitAny: it belongs to the object
  readonly form: Form<any>;
}

/**
 * What commands read and change, object by object. A command gets live objects; when it ends, those that have changed are
 * written, and when it fails, none. What was taken while no command runs, as tests do, stays live from then on.
 */
export class Ledger {
  private held = new Map<string, Held>();
  /** What the running command has written. */
  private running?: Map<string, string | undefined>;
  /** What finished commands have written and the disk doesn't have yet. */
  private waiting = new Map<string, string | undefined>();

  constructor(readonly store: Store) {}

  /** The object that is kept under a key, always the same one within a command. */
  take<T extends object>(key: string, form: Form<T>): T | undefined {
    const held = this.held.get(key);
    if (held) return held.object as T;
    const text = this.read(key);
    return text === undefined ? undefined : this.hold(key, form, form.read(text));
  }

  /** Keeps an object from now on. */
  put<T extends object>(key: string, form: Form<T>, object: T): T {
    this.write(key, form.write(object));
    return this.hold(key, form, object);
  }

  remove(key: string): void {
    this.held.delete(key);
    this.write(key, undefined);
  }

  /** The keys that begin so, in order. */
  keys(prefix: string): string[] {
    const keys = new Set(this.store.keys(prefix));
    for (const [key, text] of [...this.waiting, ...(this.running ?? [])]) {
      if (text === undefined) keys.delete(key);
      else if (key.startsWith(prefix)) keys.add(key);
    }
    return [...keys].sort();
  }

  /** Does all of the work or nothing of it. */
  run<T>(work: () => T): T {
    if (this.running) return work();
    this.gather();
    const held = new Map(this.held);
    this.running = new Map();
    try {
      const result = work();
      this.gather();
      for (const [key, text] of this.running) this.waiting.set(key, text);
      this.running = undefined;
      this.held = new Map([...this.held].filter(([key]) => held.has(key)));
      return result;
    } catch (error) {
      this.running = undefined;
      this.held = held;
      this.restore();
      throw error;
    }
  }

  /** Brings to disk what finished commands have written. When that fails, they have never been. */
  flush(): void {
    if (!this.waiting.size) return;
    const writes = this.waiting;
    this.waiting = new Map();
    try {
      this.store.commit(writes);
    } catch (error) {
      this.restore();
      throw error;
    }
  }

  private hold<T extends object>(key: string, form: Form<T>, object: T): T {
    this.held.set(key, { object, form });
    return object;
  }

  private read(key: string): string | undefined {
    const writes = [this.running, this.waiting].find((each) => each?.has(key));
    return writes ? writes.get(key) : this.store.get(key);
  }

  private write(key: string, text: string | undefined): void {
    (this.running ?? this.waiting).set(key, text);
  }

  private gather(): void {
    for (const [key, { object, form }] of this.held) {
      const text = form.write(object);
      if (text !== this.read(key)) this.write(key, text);
    }
  }

  private restore(): void {
    for (const [key, { object, form }] of this.held) {
      const text = this.read(key);
      if (text === undefined) this.held.delete(key);
      else form.restore(object, text);
    }
  }
}
