import { Texture } from 'pixi.js';
import { loadFonts } from '../art/fonts';
import type { Picture } from '../engine/picture';
import { guard, reporter } from '../engine/report';
import { track } from '../engine/services';
import { coverOf } from './cover';
import { display } from './display';
import { type Region, upload } from './sheets';

/** Pixels of pictures that nobody shows and that are kept in case they come back. */
const KEPT_PIXELS = 24e6;
/** Longest side of a texture that every graphics card takes. */
const LONGEST = 4096;
/** From so many pixels on it pays to leave a picture's holes out. */
const LARGE = 200_000;
/** Behind a curtain nobody sees a frame that comes late. */
const HURRY = 6;
/** What may be seen some time leaves so many times as long to the game as it takes. */
const REST = 1;

/**
 * What waits to be painted, most urgent first: what has nothing to show, what shows another size or will be seen at once,
 * what may be seen some time.
 */
export const Order = { New: 0, Soon: 1, Ahead: 2 } as const;
export type Order = (typeof Order)[keyof typeof Order];

interface Entry {
  readonly key: string;
  readonly picture: Picture;
  readonly detail: number;
  readonly grey: boolean;
  region: Region | null;
  /** Density it was painted at; 0 before. */
  density: number;
  order: Order;
  state: 'queued' | 'fetching' | 'fetched' | 'done' | 'failed';
  /** Its file, once that has come. */
  image: CanvasImageSource | null;
  readonly users: Set<() => void>;
  idleSince: number;
  /** A picture of several parts while it is being painted. */
  progress: { readonly canvas: HTMLCanvasElement; readonly density: number; parts: number } | null;
}

/**
 * Paints pictures when they are first shown, a few milliseconds' worth each frame, and keeps them
 * as textures for as long as somebody shows them and memory allows.
 */
class Pictures {
  /** Milliseconds of painting a frame. */
  budget = 8;
  hurries = false;
  /** Nothing that is asked for now is more urgent. */
  private urgency: Order = Order.New;
  /** Grows with every picture that needs no more work. */
  finished = 0;
  private readonly entries = new Map<string, Entry>();
  private readonly queues: readonly Entry[][] = [[], [], []];
  private readonly fetching = new Set<Entry>();
  private idle = 0;
  private clock = 0;
  private age = 0;
  /** Until then nothing is painted ahead. */
  private restUntil = 0;
  private readonly canvas = document.createElement('canvas');
  /** Keys of pictures that could not be painted. */
  readonly failed = new Set<string>();

  /** Whoever shows a picture is told each time its texture is new. `detail` is the share of its own size it is shown at. */
  hold(picture: Picture, detail: number, grey: boolean, user: () => void): Entry {
    const key = `${picture.key}@${detail}${grey ? ' grey' : ''}`;
    let entry = this.entries.get(key);
    if (!entry) {
      entry = {
        key,
        picture,
        detail,
        grey,
        region: null,
        density: 0,
        order: Order.Ahead,
        state: 'done',
        image: null,
        users: new Set(),
        idleSince: 0,
        progress: null,
      };
      this.entries.set(key, entry);
    }
    if (entry.users.size === 0 && entry.region) this.idle -= entry.region.pixels;
    entry.users.add(user);
    if (entry.state !== 'failed' && entry.density !== this.densityOf(entry)) this.ask(entry);
    return entry;
  }

  release(entry: Entry, user: () => void): void {
    if (!entry.users.delete(user) || entry.users.size > 0) return;
    // Whoever wants it again asks anew, also for what has failed.
    if (!entry.region) this.entries.delete(entry.key);
    else {
      entry.idleSince = ++this.clock;
      this.idle += entry.region.pixels;
      if (this.idle > KEPT_PIXELS) this.sweep();
    }
  }

  /** Forgets what has been unseen the longest. */
  private sweep(): void {
    const unused = [...this.entries.values()].filter((entry) => entry.users.size === 0);
    unused.sort((a, b) => a.idleSince - b.idleSince);
    for (const entry of unused) {
      if (this.idle < KEPT_PIXELS / 2) return;
      this.forget(entry);
    }
  }
  private forget(entry: Entry): void {
    this.idle -= entry.region!.pixels;
    entry.region!.release();
    this.entries.delete(entry.key);
  }

  /** Whatever pictures `run` asks for have time. */
  later<T>(order: Order, run: () => T): T {
    this.urgency = order;
    try {
      return run();
    } finally {
      this.urgency = Order.New;
    }
  }

  /** Puts it into the queue, or further ahead than it stands. */
  private ask(entry: Entry): void {
    const order = Math.max(this.urgency, entry.region ? Order.Soon : Order.New) as Order;
    const waits = entry.state === 'queued' || entry.state === 'fetched';
    if ((waits || entry.state === 'fetching') && entry.order <= order) return;
    const queue = this.queues[entry.order];
    if (waits) queue.splice(queue.indexOf(entry), 1);
    entry.order = order;
    if (entry.state === 'fetching') return;
    if (!waits) entry.state = 'queued';
    this.queues[order].push(entry);
  }

  /** Paints what waits until the frame's time is up; at least one picture, so that it always ends. */
  work(): void {
    if (this.queues.every((queue) => queue.length === 0)) return;
    const start = performance.now();
    const end = start + this.budget;
    // Only what the curtain waits for is worth a late frame.
    const late = start + this.budget * (this.hurries ? HURRY : 1);
    const [fresh, soon, ahead] = this.queues;
    let now = start;
    do {
      const entry = fresh.shift() ?? (now < end || now === start ? soon.shift() : undefined);
      if (!entry) break;
      this.prepare(entry);
      now = performance.now();
    } while (now < late);
    if (now < this.restUntil) return;
    for (const begin = now; now < end && ahead.length > 0; this.restUntil = now + (now - begin) * REST) {
      this.prepare(ahead.shift()!);
      now = performance.now();
    }
  }

  /** The screen became finer or coarser, or lost its textures: everything in use is painted anew. */
  repaint(): void {
    const lost = this.age !== display.age;
    this.age = display.age;
    for (const entry of this.entries.values()) {
      if (lost) entry.density = 0;
      if (!entry.region || entry.density === this.densityOf(entry)) continue;
      if (entry.users.size > 0) this.ask(entry);
      else this.forget(entry);
    }
  }

  private densityOf({ picture, detail }: Entry): number {
    return Math.min(display.density * detail, LONGEST / Math.max(picture.width, picture.height, 1));
  }

  /** Paints it, or sends for what it needs first. */
  private prepare(entry: Entry): void {
    const { picture } = entry;
    // Nobody waits for it any more.
    if (entry.users.size === 0) return void Object.assign(entry, { state: 'done', image: null });
    if (entry.state === 'fetched' || !(picture.texts?.length || picture.url)) return this.paint(entry);
    entry.state = 'fetching';
    this.fetching.add(entry);
    const fetched = (picture.url ? loadImage(picture.url) : loadFonts(picture.texts!).then(() => null))
      .then(
        (image) => {
          entry.image = image;
          entry.state = 'fetched';
          this.queues[entry.order].push(entry);
          // A clock that is turned by hand stands still while it waits for this.
          if (this.budget === Number.POSITIVE_INFINITY) this.work();
        },
        (error) => this.fail(entry, error),
      )
      .finally(() => this.fetching.delete(entry));
    // No curtain waits for what is painted ahead.
    if (entry.order === Order.New || this.budget === Number.POSITIVE_INFINITY) track(fetched);
  }

  /** Costs this picture, or its new size, and nothing else. */
  private fail(entry: Entry, error: unknown): void {
    entry.state = entry.region ? 'done' : 'failed';
    entry.density = this.densityOf(entry);
    entry.image = null;
    entry.progress = null;
    this.failed.add(entry.picture.key);
    reporter.error(`picture ${entry.picture.key}:`, error);
    this.tell(entry);
  }
  private tell(entry: Entry): void {
    this.finished++;
    for (const user of [...entry.users]) guard(entry.picture.key, user);
  }

  private paint(entry: Entry): void {
    const { picture } = entry;
    const density = this.densityOf(entry);
    const old = entry.region;
    try {
      const canvas = this.draw(entry, density);
      // The next part follows when the frame has time for it.
      if (!canvas) return void this.queues[entry.order].unshift(entry);
      if (entry.grey) drainColour(canvas, canvas.getContext('2d')!);
      const cover = picture.slice || canvas.width * canvas.height < LARGE ? null : coverOf(canvas);
      entry.region = upload(canvas, picture.width, picture.height, density);
      entry.region.cover = cover;
    } catch (error) {
      return this.fail(entry, error);
    }
    entry.density = density;
    entry.state = 'done';
    entry.image = null;
    this.tell(entry);
    old?.release();
  }

  /** The painted canvas; null while parts are missing. */
  private draw(entry: Entry, density: number): HTMLCanvasElement | null {
    const { picture, image } = entry;
    const { width, height, parts, paint } = picture;
    if (!(width > 0 && height > 0)) throw new Error(`size ${width} × ${height}`);
    if (!image && !paint && !parts) throw new Error('has neither painter nor file');
    if (parts) return this.drawPart(entry, parts, density);
    const brush = open(this.canvas, picture, density);
    if (image) brush.drawImage(image, 0, 0, width, height);
    else paint!(brush);
    return this.canvas;
  }
  private drawPart(entry: Entry, parts: NonNullable<Picture['parts']>, density: number): HTMLCanvasElement | null {
    if (entry.progress?.density !== density) {
      const canvas = document.createElement('canvas');
      open(canvas, entry.picture, density);
      entry.progress = { canvas, density, parts: 0 };
    }
    const { progress } = entry;
    const brush = progress.canvas.getContext('2d')!;
    brush.save();
    parts[progress.parts++](brush);
    brush.restore();
    if (progress.parts < parts.length) return null;
    entry.progress = null;
    return progress.canvas;
  }

  /** Number of pictures that somebody wants to see and that have nothing to show yet. */
  get waiting(): number {
    return this.queues[Order.New].length + [...this.fetching].filter(({ order }) => order === Order.New).length;
  }
  get isIdle(): boolean {
    return this.fetching.size === 0 && this.queues.every((queue) => queue.length === 0);
  }
}

/** Empties the canvas for a picture, which is then painted in its own units. */
function open(canvas: HTMLCanvasElement, { width, height }: Picture, density: number): CanvasRenderingContext2D {
  canvas.width = Math.ceil(width * density - 0.01);
  canvas.height = Math.ceil(height * density - 0.01);
  const brush = canvas.getContext('2d')!;
  brush.scale(density, density);
  return brush;
}

/** Leaves light and shade, and the outline as it is. */
function drainColour(canvas: HTMLCanvasElement, brush: CanvasRenderingContext2D): void {
  const shape = document.createElement('canvas');
  [shape.width, shape.height] = [canvas.width, canvas.height];
  shape.getContext('2d')!.drawImage(canvas, 0, 0);
  brush.resetTransform();
  brush.globalAlpha = 1;
  brush.globalCompositeOperation = 'saturation';
  brush.fillStyle = '#808080';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  brush.globalCompositeOperation = 'destination-in';
  brush.drawImage(shape, 0, 0);
}

async function loadImage(url: string): Promise<CanvasImageSource> {
  const image = new Image();
  image.src = url;
  await image.decode();
  return image;
}

export const pictures = new Pictures();

/** What one user shows of one picture; asks for another one as often as needed. */
export class PictureSlot {
  private entry: Entry | null = null;
  /** What was handed out last, and of which picture; it stays whole until something else is. */
  private region: Region | null = null;
  private key = '';
  constructor(private readonly changed: () => void) {}

  /** `share`: size on the screen divided by the picture's own size. */
  show(picture: Picture | null, share = 1, grey = false): void {
    const detail = detailOf(share);
    const old = this.entry;
    if (old ? picture && old.picture.key === picture.key && old.detail === detail && old.grey === grey : !picture) return;
    this.entry = picture && pictures.hold(picture, detail, grey, this.changed);
    if (old) pictures.release(old, this.changed);
  }
  free(): void {
    this.show(null);
    this.take();
  }

  private take(): Region | null {
    const { entry, region } = this;
    // Until it is painted in its new size, the old one does.
    const next = entry?.region ?? (entry?.picture.key === this.key ? region : null);
    if (next === region) return region;
    this.region = next?.hold() ?? null;
    this.key = entry?.picture.key ?? '';
    region?.release();
    return next;
  }
  /** Still to be painted, with nothing to show until then. */
  get pending(): boolean {
    return this.entry !== null && this.entry.state !== 'failed' && !this.take();
  }
  get cover(): Float32Array | null {
    return this.take()?.cover ?? null;
  }
  get texture(): Texture {
    return this.take()?.texture ?? Texture.EMPTY;
  }
}

/** Steps of size that a picture is painted in, so that small ones stay clear and large ones sharp. */
function detailOf(share: number): number {
  for (const step of [0.25, 0.5]) if (share <= step * 1.1) return step;
  return share > 1.4 ? 2 : 1;
}

/** Paints pictures ahead of their first sight, in the time that the game leaves free. */
export function preparePictures(list: readonly Picture[]): Promise<void> {
  const painted = list.map(
    (picture) =>
      new Promise<void>((resolve) => {
        const ready = () => {
          resolve();
          // Let go only after the caller had its turn, so that nothing is thrown away just before it is shown.
          setTimeout(() => pictures.release(entry, ready), 1000);
        };
        const entry = pictures.later(Order.Soon, () => pictures.hold(picture, 1, false, ready));
        if (entry.state === 'done' || entry.state === 'failed') ready();
      }),
  );
  if (pictures.budget === Number.POSITIVE_INFINITY) pictures.work();
  return track(Promise.all(painted).then(() => {}));
}
