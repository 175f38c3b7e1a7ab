import type { Node } from './node';
import type { Picture } from './picture';
import type { SoundData } from './sounddata';
import type { Label } from './widgets/label';

export interface HttpRequest {
  readonly method: 'GET' | 'POST';
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string | Uint8Array;
  /** Milliseconds; 0 waits for ever. */
  readonly timeout?: number;
  readonly onDone: (status: number, body: string) => void;
  readonly onTimeout?: () => void;
  readonly onError?: () => void;
}

/** A request on its way; after `abort` none of its callbacks comes. */
export interface HttpHandle {
  abort(): void;
}

export interface FontSpec {
  readonly font: string;
  readonly size: number;
  readonly weight?: number;
  readonly spacing?: number;
  /** Full-width marks that meet keep their width, as in a field for typing. */
  readonly whole?: boolean;
}

/** What the machine around the game offers. The browser and the tests each bring their own. */
export interface Services {
  http(request: HttpRequest): HttpHandle;
  /** Texts that outlive the session. */
  storage: { get(key: string): string | null; set(key: string, value: string): void; remove(key: string): void };
  /** Files of the writable folder. */
  files: {
    root: string;
    read(path: string): Promise<Uint8Array | null>;
    write(path: string, data: Uint8Array): Promise<boolean>;
    remove(path: string): Promise<void>;
  };
  /** Width of one line of text in design units. */
  measure(text: string, font: FontSpec): number;
  sound: {
    /** Settles when sounds can be played, where they can't from the beginning. */
    opened?: Promise<void>;
    /** Starts a sound and gives its number; 0 when it can't be played. */
    play(sound: SoundData, options: { loop: boolean; volume: number; onEnd?: () => void }): number;
    /** It dies away. */
    stop(id: number): void;
    /** What the place is like; music turns to its chapters for that. */
    mood(mood: string): void;
    /** Works out what will soon be played. */
    prepare(sound: SoundData): void;
  };
  device: {
    os: 'Android' | 'iOS' | 'Windows' | 'OS X' | 'Linux' | 'Unknown';
    native: boolean;
    mobile: boolean;
    browser: string;
    language: string;
    model: string;
    /** Tilt in units of gravity, for as long as a listener is there. */
    onMotion(listener: ((x: number, y: number, z: number) => void) | null): void;
    vibrate(seconds: number): void;
    copy(text: string): void;
    openUrl(url: string): void;
    restart(): void;
    /**
     * Whether the server has a newer build, so that what this one hasn't loaded yet is gone. Then the page reloads, unless
     * whoever was set by `onUpdate` says that the player is asked; it hears whether the page would reload by itself.
     */
    lookForUpdate(): Promise<boolean>;
    onUpdate(asks: (reloads: boolean) => boolean): void;
    exit(): void;
  };
  /** Paints pictures ahead of their first sight, as behind a loading curtain. */
  prepare(pictures: readonly Picture[], fineness?: number): Promise<void>;
  /** Unix time in seconds, with fractions: the device's at the start, and what has passed since. */
  now(): number;
  /** Seconds by which the device's clock has run ahead of that: it was put right, or the device slept. */
  drift(): number;
  /** Opens the keyboard for an edit box, with the cursor behind so many letters; the text comes back letter by letter. */
  keyboard: {
    open(field: TextField, cursor?: number): void;
    close(): void;
    /** Once a frame while a box is open: it may move, and something may come to lie over it. */
    follow(): void;
  };
}

/** What a keyboard needs of an edit box. */
export interface TextField {
  readonly text: string;
  readonly maxLength: number;
  readonly kind: 'text' | 'password' | 'number' | 'lines';
  /** What a browser may fill in, by the name that pages use for it; '' for nothing. */
  readonly autofill: string;
  readonly node: Node;
  /** Its painted letters, which hide while the keyboard shows them in a field of its own. */
  readonly label: Label;
  /** Whether nothing lies over the box. */
  readonly isFree: boolean;
  /** The game has written there what is only a proposal. */
  readonly isProposed: boolean;
  input(text: string): void;
  /** The keyboard has gone away, or to another field. */
  done(): void;
}

const store = new Map<string, string>();
const files = new Map<string, Uint8Array>();
let field: TextField | null = null;
function turnTo(next: TextField | null): void {
  const before = field;
  field = next;
  before?.done();
}

/** Chinese letters are as wide as high, others about half as wide. */
export function guessWidth(text: string, { size, spacing = 0 }: FontSpec): number {
  let width = 0;
  for (const letter of text) width += (letter.charCodeAt(0) < 0x2e80 ? size * 0.55 : size) + spacing;
  return width;
}

/** The date at which the device's own count of milliseconds began. */
const BEGUN = Date.now() - performance.now();

/** Without a browser: an empty memory, silence, no network, letters of equal width. */
export const services: Services = {
  http: (request) => {
    const timer = setTimeout(() => request.onError?.());
    return { abort: () => clearTimeout(timer) };
  },
  storage: {
    get: (key) => store.get(key) ?? null,
    set: (key, value) => void store.set(key, value),
    remove: (key) => void store.delete(key),
  },
  files: {
    root: '/',
    read: async (path) => files.get(path) ?? null,
    write: async (path, data) => Boolean(files.set(path, data)),
    remove: async (path) => void files.delete(path),
  },
  measure: guessWidth,
  sound: { play: () => 0, stop: () => {}, mood: () => {}, prepare: () => {} },
  device: {
    os: 'Unknown',
    native: false,
    mobile: false,
    browser: '',
    language: 'zh',
    model: '',
    onMotion: () => {},
    vibrate: () => {},
    copy: () => {},
    openUrl: () => {},
    restart: () => {},
    lookForUpdate: async () => false,
    onUpdate: () => {},
    exit: () => {},
  },
  prepare: () => Promise.resolve(),
  now: () => (BEGUN + performance.now()) / 1000,
  drift: () => (Date.now() - BEGUN - performance.now()) / 1000,
  keyboard: { open: turnTo, close: () => turnTo(null), follow: () => {} },
};

let open = 0;
/** How many of the open requests a loading curtain waits for. */
let seen = 0;
let isAside = false;
const waiting = new Set<() => void>();

/** Counts work that is under way outside the clock (loads, replies), so that a test can wait for it. */
export function track<T>(work: Promise<T>): Promise<T> {
  const done = hold();
  work.then(done, done);
  return work;
}

export function hold(): () => void {
  let held = true;
  const isSeen = !isAside;
  open++;
  if (isSeen) seen++;
  return () => {
    if (!held) return;
    held = false;
    open--;
    if (isSeen) seen--;
    if (open === 0) for (const wake of [...waiting]) wake();
  };
}

/** Whatever `run` begins is for later: no curtain waits for it. */
export function aside<T>(run: () => T): T {
  const before = isAside;
  isAside = true;
  try {
    return run();
  } finally {
    isAside = before;
  }
}
/** Whether something is under way that the present scene may show. */
export const awaitsLooks = (): boolean => seen > 0;

export const busy = (): boolean => open > 0;

/** Lets everything run that is due, sooner than a timer would. */
export function breathe(): Promise<void> {
  return new Promise((resolve) => {
    if (typeof setImmediate === 'function') return void setImmediate(resolve);
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });
}

/** Settles once nothing is under way, and what followed from it has run. */
export async function settled(): Promise<void> {
  for (let quiet = 0; quiet < 3; quiet++) {
    if (open > 0) {
      quiet = -1;
      await new Promise<void>((resolve) => {
        const wake = () => {
          waiting.delete(wake);
          resolve();
        };
        waiting.add(wake);
      });
    } else await breathe();
  }
}
