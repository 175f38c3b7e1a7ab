import { getTestContext } from 'pixi.js';
import type { Brush } from '../engine/picture';
import { stage } from '../engine/stage';
import { collect, dictate, type Memory, openDictation, type Run, type WrittenCanvas } from './dictation';
import { Replay } from './replay';

/** What a worker is to paint. */
export interface Job {
  readonly id: number;
  readonly runs: readonly Run[];
  readonly kept: readonly number[];
  readonly grey: boolean;
  readonly covers: boolean;
  /** Send a copy of the canvas, which takes longer than handing it over. */
  readonly copies: boolean;
}
export interface Painted {
  /** 0 when a painter is ready; his image is then a first half-clear pixel. */
  readonly id: number;
  readonly image?: ImageBitmap;
  readonly cover?: Float32Array | null;
  readonly error?: string;
}

/** Most painters at a time. More aren't faster: they share the memory, and a phone has few strong cores. */
const MOST = 3;
/** Pictures that each painter is given at a time, so that it never has to wait for the next one. */
const AT_HAND = 3;
/**
 * A painter that has work and doesn't answer for so many frames counts as gone. Frames are counted, not seconds, because none
 * pass while the page sleeps.
 */
const SILENCE = 480;

interface Painter {
  readonly worker: Worker;
  readonly memory: Memory;
  readonly orders: Map<number, { done: (painted: Painted) => void; failed: () => void }>;
  /** The frame in which he last answered, or began after a rest. */
  heard: number;
}

/**
 * Whether a white pixel, a quarter opaque, reaches the graphics card as bright as a whole one. WebKit sends what a canvas hands
 * over without multiplying its colours by their alpha, whatever the card is told.
 */
function arrivesTooBright(pixel: ImageBitmap): boolean {
  const gl = getTestContext();
  const texture = gl.createTexture();
  gl.bindTexture(gl.TEXTURE_2D, texture);
  gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
  gl.bindFramebuffer(gl.FRAMEBUFFER, gl.createFramebuffer());
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0);
  const colour = new Uint8Array(4);
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, colour);
  return colour[0] > 128;
}

/** Has pictures painted beside the page's own thread. */
export class Painters {
  private painters: Painter[] = [];
  private orders = 0;
  private readonly replay = new Replay();
  private readonly memory: Memory = new Map();
  private copies: boolean | null = null;

  /** Settles when the first painter can begin. Until then the page paints faster by itself. */
  readonly ready: Promise<void>;

  constructor() {
    const count = Math.max(1, Math.min(MOST, navigator.hardwareConcurrency - 1));
    this.ready = new Promise((begin) => {
      for (let i = 0; i < count; i++) this.hire(begin);
    });
  }

  private hire(begin: () => void): void {
    const worker = new Worker(new URL('./painter.worker.ts', import.meta.url), { type: 'module' });
    const painter: Painter = { worker, memory: new Map(), orders: new Map(), heard: 0 };
    worker.onmessage = ({ data }: MessageEvent<Painted>) => {
      if (!data.id) {
        this.copies ??= arrivesTooBright(data.image!);
        this.painters.push(painter);
        return begin();
      }
      const order = painter.orders.get(data.id);
      painter.orders.delete(data.id);
      painter.heard = stage.frames;
      if (!data.error) return order?.done(data);
      // After an error this painter may have kept unfinished canvases.
      painter.memory.clear();
      order?.failed();
    };
    worker.onerror = (event) => {
      event.preventDefault();
      this.dismiss(painter);
    };
  }
  private dismiss(painter: Painter): void {
    painter.worker.terminate();
    this.painters = this.painters.filter((other) => other !== painter);
    for (const { failed } of painter.orders.values()) failed();
  }
  /** Looks for painters that are gone: a browser short of memory ends workers without telling the page. */
  watch(): void {
    for (const painter of this.painters)
      if (painter.orders.size > 0 && stage.frames - painter.heard > SILENCE) this.dismiss(painter);
  }
  /** Canvases that they keep may have been lost with the graphics card. */
  forget(): void {
    for (const { memory } of this.painters) memory.clear();
  }

  /** Whether there are any painters; if not, the page paints by itself. */
  get areThere(): boolean {
    return this.painters.length > 0;
  }
  get areFree(): boolean {
    return this.painters.some(({ orders }) => orders.size < AT_HAND);
  }

  open(width: number, height: number, density: number): WrittenCanvas {
    const canvas = openDictation(width, height);
    dictate(canvas, (brush) => brush.scale(density, density));
    return canvas;
  }
  write(canvas: WrittenCanvas, paint: (brush: Brush) => void): void {
    dictate(canvas, (brush) => {
      brush.save();
      paint(brush);
      brush.restore();
    });
  }

  /** Settles with the picture; fails when the painter can't paint it, or has gone. */
  async paint(canvas: WrittenCanvas, grey: boolean, covers: boolean): Promise<Painted> {
    const [painter] = this.painters.toSorted((a, b) => a.orders.size - b.orders.size);
    const id = ++this.orders;
    const { runs, kept } = collect(canvas, painter.memory);
    const job: Job = { id, runs, kept, grey, covers, copies: this.copies! };
    painter.worker.postMessage(job, { transfer: runs.map(({ numbers }) => (numbers as Float64Array).buffer) });
    if (!painter.orders.size) painter.heard = stage.frames;
    return new Promise((done, failed) => {
      painter.orders.set(id, { done, failed });
    });
  }
  /** Paints in the page itself. Pictures with letters need this: only the page has the fonts. */
  paintHere(canvas: WrittenCanvas, on: HTMLCanvasElement): void {
    const { runs, kept } = collect(canvas, this.memory);
    this.replay.play(runs, kept, on);
  }
}
