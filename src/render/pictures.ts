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

interface Entry {
  readonly key: string;
  readonly picture: Picture;
  readonly detail: number;
  readonly grey: boolean;
  region: Region | null;
  /** Where a large picture shows anything; null for all of it. */
  cover: Float32Array | null;
  /** Density it was painted at. */
  density: number;
  state: 'waiting' | 'fonts' | 'ready' | 'failed';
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
  /** Behind a curtain nobody sees a frame that comes late. */
  hurries = false;
  private readonly entries = new Map<string, Entry>();
  private queue: Entry[] = [];
  /** Pictures that wait for a file or for letters. */
  private fetching = 0;
  private idle = 0;
  private clock = 0;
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
        cover: null,
        density: 0,
        state: 'waiting',
        users: new Set(),
        idleSince: 0,
        progress: null,
      };
      this.entries.set(key, entry);
      this.queue.push(entry);
    }
    if (entry.users.size === 0 && entry.region) this.idle -= entry.region.pixels;
    entry.users.add(user);
    if (entry.state === 'ready' && entry.density !== this.densityOf(entry) && !this.queue.includes(entry)) this.queue.push(entry);
    return entry;
  }

  release(entry: Entry, user: () => void): void {
    if (!entry.users.delete(user) || entry.users.size > 0) return;
    entry.idleSince = ++this.clock;
    if (entry.region) this.idle += entry.region.pixels;
    if (this.idle > KEPT_PIXELS) this.sweep();
  }

  /** Forgets what has been unseen the longest. */
  private sweep(): void {
    const unused = [...this.entries.values()].filter((entry) => entry.users.size === 0 && entry.region);
    unused.sort((a, b) => a.idleSince - b.idleSince);
    for (const entry of unused) {
      if (this.idle < KEPT_PIXELS / 2) return;
      this.idle -= entry.region!.pixels;
      entry.region!.release();
      this.entries.delete(entry.key);
    }
  }

  /** Paints what waits until the frame's time is up; at least one picture, so that it always ends. */
  work(budget = this.hurries ? this.budget * 6 : this.budget): void {
    const start = performance.now();
    while (this.queue.length > 0) {
      const entry = this.queue.shift()!;
      if (entry.users.size === 0 && entry.state === 'waiting') {
        this.entries.delete(entry.key);
        continue;
      }
      this.prepare(entry);
      if (performance.now() - start >= budget) return;
    }
  }

  /** The screen became finer or coarser, or lost its textures: everything in use is painted anew. */
  repaint(): void {
    for (const entry of this.entries.values()) {
      if (entry.state !== 'ready') continue;
      if (entry.users.size > 0) this.queue.push(entry);
      else {
        this.idle -= entry.region!.pixels;
        entry.region!.release();
        this.entries.delete(entry.key);
      }
    }
  }

  private densityOf({ picture, detail }: Entry): number {
    return Math.min(display.density * detail, LONGEST / Math.max(picture.width, picture.height, 1));
  }

  private prepare(entry: Entry): void {
    const { picture } = entry;
    if (entry.state === 'waiting' && (picture.texts?.length || picture.url)) {
      entry.state = 'fonts';
      this.fetching++;
      const ready = picture.url ? loadImage(picture.url) : loadFonts(picture.texts!).then(() => null);
      track(
        ready
          .then(
            (image) => this.paint(entry, image),
            (error) => this.fail(entry, error),
          )
          .finally(() => this.fetching--),
      );
    } else if (entry.state === 'ready' && picture.url)
      track(
        loadImage(picture.url).then(
          (image) => this.paint(entry, image),
          () => {},
        ),
      );
    else if (entry.state !== 'fonts' && entry.state !== 'failed') this.paint(entry, null);
  }

  private fail(entry: Entry, error: unknown): void {
    entry.state = 'failed';
    this.failed.add(entry.picture.key);
    reporter.error(`picture ${entry.picture.key}:`, error);
    for (const user of [...entry.users]) user();
  }

  private paint(entry: Entry, image: CanvasImageSource | null): void {
    // Forgotten while it waited: whoever wants it again has asked anew.
    if (this.entries.get(entry.key) !== entry) return;
    const { picture } = entry;
    const { width, height } = picture;
    const density = this.densityOf(entry);
    if (!(width > 0 && height > 0)) return this.fail(entry, new Error(`size ${width} × ${height}`));
    if (!image && !picture.paint && !picture.parts) return this.fail(entry, new Error('has neither painter nor file'));
    let { canvas } = this;
    try {
      if (picture.parts) {
        canvas = this.paintPart(entry, picture.parts, density);
        // The next one follows when the frame has time for it.
        if (entry.progress) return void this.queue.unshift(entry);
      } else {
        const brush = open(canvas, picture, density);
        if (image) brush.drawImage(image, 0, 0, width, height);
        else picture.paint!(brush);
      }
      if (entry.grey) drainColour(canvas, canvas.getContext('2d')!);
    } catch (error) {
      entry.progress = null;
      return this.fail(entry, error);
    }
    const old = entry.region;
    entry.region = upload(canvas, width, height, density);
    entry.cover = picture.slice || canvas.width * canvas.height < LARGE ? null : coverOf(canvas);
    entry.density = density;
    entry.state = 'ready';
    for (const user of [...entry.users]) guard(picture.key, user);
    if (entry.users.size === 0) this.idle += entry.region.pixels - (old?.pixels ?? 0);
    old?.release();
  }

  /** `progress` ends with the last part. */
  private paintPart(entry: Entry, parts: NonNullable<Picture['parts']>, density: number): HTMLCanvasElement {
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
    if (progress.parts === parts.length) entry.progress = null;
    return progress.canvas;
  }

  /** Number of pictures that still have to be painted. */
  get waiting(): number {
    return this.queue.length + this.fetching;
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

/** One user's hold on one picture; asks for another one as often as needed. */
export class PictureSlot {
  private entry: Entry | null = null;
  /** The same picture in another size, shown until the new one is painted. */
  private before: Entry | null = null;
  private readonly told = () => {
    this.drop();
    this.changed();
  };
  constructor(private readonly changed: () => void) {}

  /** `share`: size on the screen divided by the picture's own size. */
  show(picture: Picture | null, share = 1, grey = false): void {
    const detail = detailOf(share);
    const old = this.entry;
    if (old ? picture && old.picture.key === picture.key && old.detail === detail && old.grey === grey : !picture) return;
    this.entry = picture ? pictures.hold(picture, detail, grey, this.told) : null;
    // The size that bridged the wait is wanted itself again, or no size of that picture any more.
    if (this.before === this.entry) this.before = null;
    else if (this.before?.picture.key !== picture?.key) this.drop();
    if (!old) return;
    if (old.region && picture?.key === old.picture.key && !this.entry?.region) {
      this.drop();
      this.before = old;
    } else pictures.release(old, this.told);
  }
  private drop(): void {
    if (!this.before) return;
    const old = this.before;
    this.before = null;
    pictures.release(old, this.told);
  }
  free(): void {
    this.drop();
    this.show(null);
  }
  /** Still to be painted, with nothing to show until then. */
  get pending(): boolean {
    return this.entry !== null && this.entry.state !== 'failed' && this.texture === Texture.EMPTY;
  }
  get cover(): Float32Array | null {
    return (this.entry?.region ? this.entry : this.before)?.cover ?? null;
  }
  get texture(): Texture {
    return (this.entry?.region ?? this.before?.region)?.texture ?? Texture.EMPTY;
  }
}

/** Steps of size that a picture is painted in, so that small ones stay clear and large ones sharp. */
function detailOf(share: number): number {
  for (const step of [0.25, 0.5]) if (share <= step * 1.1) return step;
  return share > 1.4 ? 2 : 1;
}

/** Paints pictures ahead of their first sight, as behind a loading curtain. */
export function preparePictures(list: readonly Picture[]): Promise<void> {
  let left = list.length;
  const done = new Promise<void>((resolve) => {
    if (left === 0) resolve();
    for (const picture of list) {
      const ready = () => {
        if (--left === 0) resolve();
        // Let go only after the caller had its turn, so that nothing is thrown away just before it is shown.
        setTimeout(() => pictures.release(entry, ready), 1000);
      };
      const entry = pictures.hold(picture, 1, false, ready);
      if (entry.state === 'ready' || entry.state === 'failed') ready();
    }
  });
  // Goes on even while no frame is drawn.
  const pump = () => {
    if (left === 0) return;
    pictures.work();
    setTimeout(pump);
  };
  pump();
  return track(done);
}
