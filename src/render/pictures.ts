import { Texture } from 'pixi.js';
import { loadFonts } from '../art/fonts';
import type { Picture } from '../engine/picture';
import { guard, reporter } from '../engine/report';
import { track } from '../engine/services';
import { stage } from '../engine/stage';
import type { WrittenCanvas } from './dictation';
import { display } from './display';
import { finish } from './finish';
import type { Painters } from './painters';
import { type Region, upload } from './sheets';

/** How many pixels of unused pictures are kept in case they are shown again; phones have less memory. */
const KEPT_PIXELS = { window: 24e6, phone: 12e6 };
/**
 * Pictures with more pixels than this are thrown away first: each takes the room of a hundred small ones, but only the time of
 * ten to paint anew.
 */
const LARGE = 400_000;
/** Longest side of a texture that every graphics card takes. */
const LONGEST = 4096;
/** While a curtain hides the scene, painting may take so many times longer in each frame: nobody sees that frames come late. */
const HURRY = 10;
/** After painting pictures ahead, the game gets so many times as long for itself before more are painted ahead. */
const REST = 1;

/**
 * What waits to be painted, most urgent first: what stands before a curtain, which doesn't wait for it; what has nothing to
 * show; what shows another size or will be seen at once; what the next scene shows; what may be seen some time.
 */
export const Order = { Cover: 0, New: 1, Soon: 2, Next: 3, Ahead: 4 } as const;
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
  /** What a painter has sent back, ready for the graphics card. */
  painted: {
    readonly image: ImageBitmap;
    readonly cover: Float32Array | null;
    readonly density: number;
    readonly age: number;
  } | null;
  readonly users: Set<() => void>;
  idleSince: number;
  /** A painter has failed to paint it, so the page does. */
  stays: boolean;
  /** A picture of several parts while it is being painted. */
  progress: {
    readonly canvas: HTMLCanvasElement | WrittenCanvas;
    readonly written: boolean;
    readonly density: number;
    parts: number;
  } | null;
}

/**
 * Paints pictures when they are first shown, a few milliseconds' worth each frame, and keeps them
 * as textures for as long as somebody shows them and memory allows.
 */
class Pictures {
  /** Milliseconds of painting a frame. */
  budget = 8;
  hurries = false;
  /** The order that newly wanted pictures get. */
  private urgency: Order = Order.New;
  /** Grows with every picture that needs no more work. */
  finished = 0;
  private readonly entries = new Map<string, Entry>();
  private readonly queues: readonly Entry[][] = Object.values(Order).map(() => []);
  private readonly fetching = new Set<Entry>();
  private idle = 0;
  private clock = 0;
  private age = 0;
  /** Until this time nothing is painted ahead. */
  private restUntil = 0;
  private readonly canvas = document.createElement('canvas');
  /** They paint beside this thread; without them everything is painted here. */
  painters: Painters | null = null;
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
        painted: null,
        stays: false,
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
    if (!entry.region) {
      // A failed picture is forgotten, so that it can be asked for again; one that is under way is kept.
      if (entry.state === 'failed') this.entries.delete(entry.key);
    } else {
      entry.idleSince = ++this.clock;
      this.idle += entry.region.pixels;
      if (this.idle > mostKept()) this.sweep();
    }
  }

  /** Forgets what has been unseen the longest, large pictures first. */
  private sweep(): void {
    const unused = [...this.entries.values()].filter((entry) => entry.users.size === 0 && entry.region);
    const isLarge = ({ region }: Entry) => Number(region !== null && region.pixels > LARGE);
    unused.sort((a, b) => isLarge(b) - isLarge(a) || a.idleSince - b.idleSince);
    for (const entry of unused) {
      if (this.idle < mostKept() / 2) return;
      this.forget(entry);
    }
  }
  private forget(entry: Entry): void {
    this.idle -= entry.region!.pixels;
    entry.region!.release();
    this.entries.delete(entry.key);
  }

  /** Pictures that `run` asks for get this place in the order of painting, instead of `Order.New`. */
  later<T>(order: Order, run: () => T): T {
    this.urgency = order;
    try {
      return run();
    } finally {
      this.urgency = Order.New;
    }
  }

  /** Puts the picture into the queue, or moves it forward if it waits there already. */
  private ask(entry: Entry): void {
    // A region without a density went with the graphics card: it shows nothing.
    const order = entry.region && entry.density ? (Math.max(this.urgency, Order.Soon) as Order) : this.urgency;
    const waits = entry.state === 'queued' || entry.state === 'fetched';
    if ((waits || entry.state === 'fetching') && entry.order <= order) return;
    const queue = this.queues[entry.order];
    if (waits) queue.splice(queue.indexOf(entry), 1);
    entry.order = order;
    if (entry.state === 'fetching') return;
    if (!waits) entry.state = 'queued';
    this.queues[order].push(entry);
  }

  /**
   * Paints waiting pictures until the frame's time is up; at least one in each frame, so that the queue always gets shorter.
   */
  work(): void {
    this.painters?.watch();
    if (this.queues.every((queue) => queue.length === 0)) return;
    const start = performance.now();
    // With painters, the page only writes down and uploads pictures, so half of the time is enough.
    const end = start + this.budget / (this.painters && !this.hurries ? 2 : 1);
    // Only pictures that the curtain waits for may make a frame late.
    const late = this.hurries ? start + this.budget * HURRY : end;
    const [cover, fresh, soon, next, ahead] = this.queues;
    const hasTime = () => now < end || now === start;
    let now = start;
    do {
      const entry = this.next(cover) ?? this.next(fresh) ?? (hasTime() ? (this.next(soon) ?? this.next(next)) : undefined);
      if (!entry) break;
      this.prepare(entry);
      now = performance.now();
    } while (now < late);
    if (now < this.restUntil) return;
    for (const begin = now; now < end; this.restUntil = now + (now - begin) * REST) {
      const entry = this.next(ahead);
      if (!entry) break;
      this.prepare(entry);
      now = performance.now();
    }
  }
  /** The next picture that can go on. While all painters are busy, pictures that need one let the others pass. */
  private next(queue: Entry[]): Entry | undefined {
    if (!this.painters?.areThere || this.painters.areFree) return queue.shift();
    const at = queue.findIndex((entry) => entry.painted || entry.state === 'fetched' || !this.isForPainters(entry));
    return at < 0 ? undefined : queue.splice(at, 1)[0];
  }
  /**
   * Pictures with letters are painted by the page, which has the fonts. So is everything when the clock is turned by hand, as
   * in tests: no time passes there while a painter works.
   */
  private isForPainters({ picture, stays }: Entry): boolean {
    const waits = this.budget < Number.POSITIVE_INFINITY;
    return waits && !stays && Boolean(this.painters?.areThere) && !picture.texts?.length && !picture.url;
  }

  /** The screen became finer or coarser, or lost its textures: everything in use is painted anew. */
  repaint(): void {
    const lost = this.age !== display.age;
    this.age = display.age;
    if (lost) this.painters?.forget();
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
    // Nobody shows this picture any more.
    if (entry.users.size === 0) return this.drop(entry);
    if (entry.state === 'fetched' || !(picture.texts?.length || picture.url)) return this.paint(entry);
    entry.state = 'fetching';
    this.fetching.add(entry);
    const fetched = (picture.url ? loadImage(picture.url) : loadFonts(picture.texts!).then(() => null))
      .then(
        (image) => {
          entry.image = image;
          entry.state = 'fetched';
          this.queues[entry.order].push(entry);
          // In tests no frame comes while they wait for the picture, so it is painted now.
          if (this.budget === Number.POSITIVE_INFINITY) this.work();
        },
        (error) => this.fail(entry, error),
      )
      .finally(() => this.fetching.delete(entry));
    // No curtain waits for what is painted ahead.
    if (entry.order === Order.New || this.budget === Number.POSITIVE_INFINITY) track(fetched);
  }

  private drop(entry: Entry): void {
    entry.painted?.image.close();
    Object.assign(entry, { state: 'done', image: null, painted: null, progress: null });
    if (!entry.region) this.entries.delete(entry.key);
  }

  /** If painting fails, only this picture is lost, or only its new size. */
  private fail(entry: Entry, error: unknown): void {
    const { users, region } = entry;
    this.drop(entry);
    entry.density = this.densityOf(entry);
    if (!region) entry.state = 'failed';
    if (!region && users.size > 0) this.entries.set(entry.key, entry);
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
    // It may have been lost with the graphics card.
    if (entry.painted && entry.painted.age !== display.age) {
      entry.painted.image.close();
      entry.painted = null;
    }
    const density = entry.painted?.density ?? this.densityOf(entry);
    const old = entry.region;
    try {
      const done = entry.painted ?? (this.painters ? this.dictate(entry, this.painters, density) : this.draw(entry, density));
      if (!done) return;
      entry.region = upload(done.image, picture.width, picture.height, density);
      entry.region.cover = done.cover;
    } catch (error) {
      return this.fail(entry, error);
    }
    entry.density = density;
    this.drop(entry);
    this.tell(entry);
    old?.release();
    // The screen has changed while it was painted.
    if (entry.users.size > 0 && density !== this.densityOf(entry)) this.ask(entry);
  }

  /** The painted canvas; null while parts are missing. */
  private draw(entry: Entry, density: number) {
    const { picture, image } = entry;
    const { width, height, parts, paint } = picture;
    const size = sizeOf(picture, density);
    let { canvas } = this;
    if (parts) {
      const part = this.partOf(entry, density, () => open(document.createElement('canvas'), size, density));
      const brush = part.canvas.getContext('2d')!;
      brush.save();
      parts[part.parts++](brush);
      brush.restore();
      if (this.hasMore(entry)) return null;
      ({ canvas } = part);
    } else {
      const brush = open(canvas, size, density).getContext('2d')!;
      if (image) brush.drawImage(image, 0, 0, width, height);
      else paint!(brush);
    }
    return { image: canvas, cover: finish(canvas, entry.grey, !picture.slice) };
  }

  /** Writes down how the picture is painted and sends that to a painter. Pictures with letters are painted here at once. */
  private dictate(entry: Entry, painters: Painters, density: number) {
    const { picture, image, grey } = entry;
    if (image) return this.draw(entry, density);
    const size = sizeOf(picture, density);
    const parts = picture.parts ?? [picture.paint!];
    const part = this.partOf(entry, density, () => painters.open(...size, density));
    painters.write(part.canvas, parts[part.parts++]);
    if (this.hasMore(entry)) return null;
    if (!this.isForPainters(entry)) {
      painters.paintHere(part.canvas, this.canvas);
      return { image: this.canvas, cover: finish(this.canvas, grey, !picture.slice) };
    }
    entry.state = 'fetching';
    this.fetching.add(entry);
    const { age } = display;
    const painted = painters.paint(part.canvas, grey, !picture.slice).then(
      ({ image, cover }) => {
        entry.painted = { image: image!, cover: cover ?? null, density, age };
        entry.state = 'fetched';
        this.queues[entry.order].unshift(entry);
      },
      () => {
        entry.stays = true;
        entry.state = 'queued';
        this.queues[entry.order].unshift(entry);
      },
    );
    void painted.finally(() => {
      this.fetching.delete(entry);
      this.handOut();
    });
    return null;
  }
  /** Gives free painters their next pictures at once, without waiting for the next frame. */
  private handOut(): void {
    if (!this.painters?.areFree) return;
    const waits = (queue: Entry[]) => queue.findIndex((entry) => entry.state === 'queued' && this.isForPainters(entry));
    for (const queue of this.queues.slice(0, Order.Ahead)) {
      const at = waits(queue);
      if (at >= 0) return this.prepare(queue.splice(at, 1)[0]);
    }
  }

  /** What is there already of a picture that is painted part by part. */
  private partOf<T extends HTMLCanvasElement | WrittenCanvas>(entry: Entry, density: number, begin: () => T) {
    const written = this.painters !== null;
    if (entry.progress?.density !== density || entry.progress.written !== written)
      entry.progress = { canvas: begin(), written, density, parts: 0 };
    return entry.progress as { canvas: HTMLCanvasElement | WrittenCanvas; parts: number } as { canvas: T; parts: number };
  }
  /** The next part follows when the frame has time for it. */
  private hasMore(entry: Entry): boolean {
    const more = entry.progress!.parts < (entry.picture.parts?.length ?? 1);
    if (more) this.queues[entry.order].unshift(entry);
    else entry.progress = null;
    return more;
  }

  /** Number of pictures that somebody wants to see and that have nothing to show yet. */
  get waiting(): number {
    return this.waitingAt(Order.New);
  }
  waitingAt(wanted: Order): number {
    return this.queues[wanted].length + [...this.fetching].filter(({ order }) => order === wanted).length;
  }
  get isIdle(): boolean {
    return this.fetching.size === 0 && this.queues.every((queue) => queue.length === 0);
  }
}

const mostKept = () => (stage.isSmall ? KEPT_PIXELS.phone : KEPT_PIXELS.window);

/** Pixels of a picture, across and down. */
function sizeOf({ width, height, paint, parts, url }: Picture, density: number): [number, number] {
  if (!(width > 0 && height > 0)) throw new Error(`size ${width} × ${height}`);
  if (!paint && !parts && !url) throw new Error('has neither painter nor file');
  return [Math.ceil(width * density - 0.01), Math.ceil(height * density - 0.01)];
}

/** Empties the canvas for a picture, which is then painted in its own units. */
function open(canvas: HTMLCanvasElement, [width, height]: [number, number], density: number): HTMLCanvasElement {
  [canvas.width, canvas.height] = [width, height];
  canvas.getContext('2d')!.scale(density, density);
  return canvas;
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
  /** The texture that was shown last, and the key of its picture. It is held until another one is shown. */
  private region: Region | null = null;
  private key = '';
  constructor(private readonly changed: () => void) {}

  /** `share`: size on the screen divided by the picture's own size. */
  show(picture: Picture | null, share = 1, grey = false, fineness = 1): void {
    const detail = detailOf(share) * fineness;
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
    // The old texture is shown until the picture has been painted in its new size.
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
export function preparePictures(list: readonly Picture[], fineness = 1): Promise<void> {
  const painted = list.map(
    (picture) =>
      new Promise<void>((resolve) => {
        const ready = () => {
          resolve();
          // Released only a moment later: otherwise the picture might be thrown away just before the caller shows it.
          setTimeout(() => pictures.release(entry, ready), 1000);
        };
        const entry = pictures.later(Order.Soon, () => pictures.hold(picture, fineness, false, ready));
        if (entry.state === 'done' || entry.state === 'failed') ready();
      }),
  );
  if (pictures.budget === Number.POSITIVE_INFINITY) pictures.work();
  return track(Promise.all(painted).then(() => {}));
}
