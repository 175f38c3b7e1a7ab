/*
 * Records what painters do to a canvas as lists of numbers, words and images that can be sent
 * elsewhere and played back. `openDictation` makes a written canvas, `dictate` runs a painter on
 * its brush, and `collect` gathers the runs of that canvas and of those it was painted from. All
 * canvases share one module state: the run written last stays open until another canvas writes,
 * which keeps the order between canvases. The brush also tracks its own properties and transform,
 * so painters can read them back and repeated settings are dropped.
 */
import type { Brush } from '../engine/picture';
import { KnownPath } from './paths';

/**
 * Painters are closures, which no worker can be sent. So they draw with a brush that only writes down what it is told;
 * `replay.ts` plays it back, in a worker or here.
 */

/** Calls with numbers only, and how many. Their places in this list are their codes. */
export const PLAIN = [
  ['save', 0],
  ['restore', 0],
  ['beginPath', 0],
  ['closePath', 0],
  ['moveTo', 2],
  ['lineTo', 2],
  ['quadraticCurveTo', 4],
  ['bezierCurveTo', 6],
  ['arcTo', 5],
  ['arc', 6],
  ['ellipse', 8],
  ['rect', 4],
  ['fillRect', 4],
  ['strokeRect', 4],
  ['clearRect', 4],
  ['translate', 2],
  ['scale', 2],
  ['rotate', 1],
  ['transform', 6],
  ['setTransform', 6],
] as const;
/** Properties with a number, and with a word. */
export const AMOUNTS = [
  'lineWidth',
  'globalAlpha',
  'miterLimit',
  'lineDashOffset',
  'shadowBlur',
  'shadowOffsetX',
  'shadowOffsetY',
] as const;
/**
 * The order matters twice: a place in this list is added to `Code.Words`, and the first two
 * entries are treated as styles, which may also be gradients or patterns.
 */
export const WORDS = [
  'fillStyle',
  'strokeStyle',
  'lineCap',
  'lineJoin',
  'globalCompositeOperation',
  'shadowColor',
  'font',
  'textAlign',
  'textBaseline',
  'imageSmoothingQuality',
] as const;
/**
 * Codes below 32 are places in PLAIN. Amounts and Words are bases to which a place is added:
 * globalAlpha, at place 1, is 33, and lineCap, at place 2, is 50. The ranges collide if PLAIN
 * grows past 32 entries or one of the other two lists past 16.
 */
export const Code = {
  Amounts: 32,
  Words: 48,
  Size: 64,
  Fill: 65,
  Stroke: 66,
  Clip: 67,
  RoundRect: 68,
  LineDash: 69,
  Gradient: 70,
  Stop: 71,
  GradientStyle: 72,
  PatternStyle: 73,
  DrawImage: 74,
  PutImage: 75,
  FillText: 76,
  StrokeText: 77,
} as const;
const codes = Object.fromEntries(PLAIN.map(([name], i) => [name, i])) as Record<(typeof PLAIN)[number][0], number>;

/** What one canvas was told without a break; ready to travel. */
export interface Run {
  readonly canvas: number;
  /**
   * A growing array while the run is open; `collect` hands out a Float64Array.
   */
  readonly numbers: number[] | Float64Array;
  /**
   * Texts stand in `numbers` only as places in this list, which are valid for this run alone.
   */
  readonly words: string[];
  readonly images: ImageData[];
}
/**
 * `order` and `known` serve the writing and the sorting, and `collect` leaves them out.
 */
interface OpenRun extends Run {
  readonly order: number;
  readonly numbers: number[];
  readonly known: Map<string, number>;
}

/**
 * The counters never go back, so a number names one canvas or gradient across all pictures.
 */
const state = {
  canvases: 0,
  gradients: 0,
  runs: 0,
  pictures: 0,
  /** Number of the picture that is being written. */
  picture: 0,
  last: null as OpenRun | null,
  ruler: null as CanvasRenderingContext2D | null,
};

/** Takes a canvas's place while a painter runs. */
export class WrittenCanvas {
  readonly id = ++state.canvases;
  /**
   * Taken from the state at construction, so `state.picture` has to be right before a canvas is
   * made.
   */
  readonly picture = state.picture;
  readonly runs: OpenRun[] = [];
  /** Canvases that it was painted from. */
  readonly needs = new Set<WrittenCanvas>();
  private readonly brush = new WrittenBrush(this);

  constructor(
    private w: number,
    private h: number,
  ) {
    this.resize();
  }
  getContext(): WrittenBrush {
    return this.brush;
  }
  get width(): number {
    return this.w;
  }
  /**
   * As on a real canvas, assigning a size clears the state of the brush, even when the number is
   * the same.
   */
  set width(width: number) {
    this.w = width;
    this.resize();
  }
  get height(): number {
    return this.h;
  }
  set height(height: number) {
    this.h = height;
    this.resize();
  }
  private resize(): void {
    this.open().numbers.push(Code.Size, this.w, this.h);
    this.brush.reset();
  }
  /**
   * Gives the run to write to. If canvas A writes, then B, then A again, three runs arise with
   * rising order, so a copy from B falls between the right steps of A. Ask for the run anew after
   * anything that may write to another canvas; a run held across that would put calls in the wrong
   * place.
   */
  open(): OpenRun {
    const { last } = state;
    if (last?.canvas === this.id) return last;
    const run = { canvas: this.id, order: ++state.runs, numbers: [], words: [], images: [], known: new Map() };
    this.runs.push(run);
    return (state.last = run);
  }
}

class WrittenGradient {
  readonly id = ++state.gradients;
  constructor(
    private readonly canvas: WrittenCanvas,
    kind: number,
    values: number[],
  ) {
    // The definition is written at once and later referred to by its number. The count in front
    // tells the reader where the values end, as each kind has its own number of them.
    canvas.open().numbers.push(Code.Gradient, this.id, kind, values.length, ...values);
  }
  addColorStop(at: number, colour: string): void {
    const run = this.canvas.open();
    run.numbers.push(Code.Stop, this.id, at, wordOf(run, colour));
  }
}

/**
 * Writes nothing itself. Its canvas, repetition and place go into a run when it is set as a style,
 * so the transform has to be given before that.
 */
class WrittenPattern {
  place = [1, 0, 0, 1, 0, 0];
  constructor(
    readonly canvas: WrittenCanvas,
    readonly repetition: string,
  ) {}
  setTransform({ a, b, c, d, e, f }: DOMMatrix): void {
    this.place = [a, b, c, d, e, f];
  }
}

/**
 * One copy for each real canvas, held weakly so that it can go with its tile. The pixels are taken
 * at the first use only, so a tile must be finished by then.
 */
const copies = new WeakMap<OffscreenCanvas, WrittenCanvas>();
/** Painters may copy from a tile that the page has painted on a real canvas. Its pixels are then put on a written one. */
function writtenOf(canvas: WrittenCanvas | OffscreenCanvas): WrittenCanvas {
  if (canvas instanceof WrittenCanvas) return canvas;
  let copy = copies.get(canvas);
  if (!copy) {
    const { width, height } = canvas;
    const { picture } = state;
    // Number 0 stands for no picture: so the copy is kept when the present picture is thrown away.
    state.picture = 0;
    copy = new WrittenCanvas(width, height);
    state.picture = picture;
    // This writes to the copy and thereby ends the run that was open before.
    copy.getContext().putImageData(canvas.getContext('2d')!.getImageData(0, 0, width, height), 0, 0);
    copies.set(canvas, copy);
  }
  return copy;
}

/**
 * The place of a word in this run, added if it is new: 'red', 'blue', 'red' give 0, 1, 0. The
 * result must be written to the same run, since another one has its own list.
 */
function wordOf(run: OpenRun, word: string): number {
  let place = run.known.get(word);
  if (place === undefined) {
    // `push` returns the new length, so the place is one less.
    place = run.words.push(word) - 1;
    run.known.set(word, place);
  }
  return place;
}

/**
 * The state of a new canvas. It has to agree with the real defaults: setting a property to the
 * value noted here writes nothing. The letters a to f are the transform, at first the identity.
 */
const FRESH = {
  fillStyle: '#000000' as unknown,
  strokeStyle: '#000000' as unknown,
  lineWidth: 1,
  lineCap: 'butt',
  lineJoin: 'miter',
  miterLimit: 10,
  lineDashOffset: 0,
  lineDash: [] as readonly number[],
  globalAlpha: 1,
  globalCompositeOperation: 'source-over',
  shadowColor: 'rgba(0, 0, 0, 0)',
  shadowBlur: 0,
  shadowOffsetX: 0,
  shadowOffsetY: 0,
  font: '10px sans-serif',
  textAlign: 'start',
  textBaseline: 'alphabetic',
  imageSmoothingQuality: 'low',
  a: 1,
  b: 0,
  c: 0,
  d: 1,
  e: 0,
  f: 0,
};
type Looks = typeof FRESH;

/**
 * The place in this list is what gets written for a fill rule.
 */
const RULES = ['nonzero', 'evenodd'];

class WrittenBrush {
  private looks: Looks = { ...FRESH };
  private readonly kept: Looks[] = [];
  constructor(readonly canvas: WrittenCanvas) {}

  reset(): void {
    this.looks = { ...FRESH };
    this.kept.length = 0;
  }
  private write(...numbers: number[]): void {
    this.canvas.open().numbers.push(...numbers);
  }

  // ---- state

  save(): void {
    // A copy, because the present looks go on being changed in place.
    this.kept.push({ ...this.looks });
    this.canvas.open().numbers.push(codes.save);
  }
  restore(): void {
    // Without a matching `save` the looks stay as they are, just as a real canvas ignores such a
    // call.
    this.looks = this.kept.pop() ?? this.looks;
    this.canvas.open().numbers.push(codes.restore);
  }
  /** A property that holds a number, a word or a style. */
  static readonly property = (name: keyof Looks, write: (brush: WrittenBrush, value: never) => void): PropertyDescriptor => ({
    get(this: WrittenBrush) {
      return this.looks[name];
    },
    set(this: WrittenBrush, value: never) {
      // Skips what would change nothing. This holds only because `save`, `restore` and `reset`
      // keep the looks in step with the canvas that will play the run.
      if (this.looks[name] === value) return;
      write(this, value);
      (this.looks as Record<string, unknown>)[name] = value;
    },
  });

  getTransform(): DOMMatrix {
    const { a, b, c, d, e, f } = this.looks;
    // Rounded as a real canvas rounds these numbers: painters work out sizes from them.
    return new DOMMatrix([a, b, c, d, e, f].map(Math.fround));
  }
  /**
   * Multiplies the present transform by another from the right, so the new step acts in the
   * present coordinates: after scale(2, 2), translate(10, 0) makes e 2 * 10 + 0 = 20. The right
   * side is worked out in full before anything is assigned, so all six sums use the old values.
   */
  private turn(a: number, b: number, c: number, d: number, e: number, f: number): void {
    const m = this.looks;
    [m.a, m.b, m.c, m.d, m.e, m.f] = [
      m.a * a + m.c * b,
      m.b * a + m.d * b,
      m.a * c + m.c * d,
      m.b * c + m.d * d,
      m.a * e + m.c * f + m.e,
      m.b * e + m.d * f + m.f,
    ];
  }
  translate(x: number, y: number): void {
    this.turn(1, 0, 0, 1, x, y);
    this.canvas.open().numbers.push(codes.translate, x, y);
  }
  scale(x: number, y: number): void {
    this.turn(x, 0, 0, y, 0, 0);
    this.canvas.open().numbers.push(codes.scale, x, y);
  }
  rotate(angle: number): void {
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    this.turn(cos, sin, -sin, cos, 0, 0);
    this.canvas.open().numbers.push(codes.rotate, angle);
  }
  transform(a: number, b: number, c: number, d: number, e: number, f: number): void {
    this.turn(a, b, c, d, e, f);
    this.write(codes.transform, a, b, c, d, e, f);
  }
  setTransform(at: number | DOMMatrix = new DOMMatrix(), ...more: number[]): void {
    const place = typeof at === 'number' ? [at, ...more] : [at.a, at.b, at.c, at.d, at.e, at.f];
    // Starting from the identity, the multiplication below yields exactly the given place.
    Object.assign(this.looks, { a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 });
    this.turn(...(place as [number, number, number, number, number, number]));
    this.write(codes.setTransform, ...place);
  }
  resetTransform(): void {
    this.setTransform();
  }
  setLineDash(dashes: readonly number[]): void {
    this.looks.lineDash = dashes;
    this.write(Code.LineDash, dashes.length, ...dashes);
  }
  getLineDash(): readonly number[] {
    return this.looks.lineDash;
  }

  // ---- styles

  createLinearGradient(...values: number[]): WrittenGradient {
    return new WrittenGradient(this.canvas, 0, values);
  }
  createRadialGradient(...values: number[]): WrittenGradient {
    return new WrittenGradient(this.canvas, 1, values);
  }
  createConicGradient(...values: number[]): WrittenGradient {
    return new WrittenGradient(this.canvas, 2, values);
  }
  createPattern(canvas: WrittenCanvas | OffscreenCanvas, repetition: string): WrittenPattern {
    return new WrittenPattern(writtenOf(canvas), repetition);
  }
  /**
   * `code` is the place in WORDS, 0 for fill and 1 for stroke. A gradient goes by its number, a
   * pattern with its source and place, and anything else as a word.
   */
  writeStyle(code: number, style: unknown): void {
    if (style instanceof WrittenGradient) this.write(Code.GradientStyle, code, style.id);
    else if (style instanceof WrittenPattern) {
      // Without this, `collect` would not bring along the canvas that the pattern repeats.
      this.canvas.needs.add(style.canvas);
      const run = this.canvas.open();
      run.numbers.push(Code.PatternStyle, code, style.canvas.id, wordOf(run, style.repetition), ...style.place);
    } else this.writeWord(code, String(style));
  }
  writeWord(code: number, word: string): void {
    const run = this.canvas.open();
    run.numbers.push(Code.Words + code, wordOf(run, word));
  }

  // ---- paths

  arc(x: number, y: number, radius: number, begin: number, end: number, back = false): void {
    // The flag travels as 0 or 1, so six numbers follow the code in every case, as PLAIN states.
    this.canvas.open().numbers.push(codes.arc, x, y, radius, begin, end, Number(back));
  }
  ellipse(x: number, y: number, w: number, h: number, turn: number, begin: number, end: number, back = false): void {
    this.canvas.open().numbers.push(codes.ellipse, x, y, w, h, turn, begin, end, Number(back));
  }
  roundRect(x: number, y: number, w: number, h: number, radii: number | readonly number[] = 0): void {
    const list = typeof radii === 'number' ? [radii] : radii;
    this.write(Code.RoundRect, x, y, w, h, list.length, ...list);
  }
  /** The path that was given, or the one begun last: a number of shapes, each with its place. */
  private along(code: number, path: unknown, rule: unknown): void {
    // Without a known path the first argument is the rule: fill('evenodd') writes 65, 1, -1, where
    // -1 means the path begun last. An unknown or absent rule counts as nonzero. With a path, the
    // number of parts follows, then for each the place of its shape among the words, the length of
    // its transform and the transform.
    const run = this.canvas.open();
    const parts = path instanceof KnownPath ? path.parts : null;
    run.numbers.push(code, Math.max(0, RULES.indexOf(String(parts ? rule : path))), parts ? parts.length : -1);
    for (const [shape, place] of parts ?? []) run.numbers.push(wordOf(run, shape), place.length, ...place);
  }
  fill(path?: unknown, rule?: unknown): void {
    this.along(Code.Fill, path, rule);
  }
  stroke(path?: unknown): void {
    this.along(Code.Stroke, path, '');
  }
  clip(path?: unknown, rule?: unknown): void {
    this.along(Code.Clip, path, rule);
  }

  // ---- pictures and letters

  drawImage(image: WrittenCanvas | OffscreenCanvas, ...values: number[]): void {
    // Must come before the writing below, since making a copy opens a run of another canvas.
    const canvas = writtenOf(image);
    this.canvas.needs.add(canvas);
    // The count tells apart the forms of the call with two, four and eight numbers.
    this.write(Code.DrawImage, canvas.id, values.length, ...values);
  }
  createImageData(width: number, height: number): ImageData {
    return new ImageData(width, height);
  }
  putImageData(image: ImageData, x: number, y: number): void {
    const run = this.canvas.open();
    // The pixels are copied, because a painter may go on changing the image after the call. The
    // height follows from their number and the width.
    run.images.push(new ImageData(image.data.slice(), image.width));
    run.numbers.push(Code.PutImage, run.images.length - 1, x, y);
  }
  fillText(text: string, x: number, y: number): void {
    const run = this.canvas.open();
    run.numbers.push(Code.FillText, wordOf(run, text), x, y);
  }
  strokeText(text: string, x: number, y: number): void {
    const run = this.canvas.open();
    run.numbers.push(Code.StrokeText, wordOf(run, text), x, y);
  }
  measureText(text: string): TextMetrics {
    // Widths need real fonts, so one hidden canvas does the measuring for all brushes. It comes
    // from `document`, so a painter that measures text has to run on the page.
    state.ruler ??= document.createElement('canvas').getContext('2d')!;
    Object.assign(state.ruler, { font: this.looks.font, textAlign: this.looks.textAlign, textBaseline: this.looks.textBaseline });
    return state.ruler.measureText(text);
  }
}

type Call = (this: WrittenBrush, ...numbers: number[]) => void;
/** The calls that need no more than to be written, by their count of numbers. */
const calls: Record<number, (code: number) => Call> = {
  0: (code) =>
    function () {
      this.canvas.open().numbers.push(code);
    },
  2: (code) =>
    function (a, b) {
      this.canvas.open().numbers.push(code, a, b);
    },
  4: (code) =>
    function (a, b, c, d) {
      this.canvas.open().numbers.push(code, a, b, c, d);
    },
  5: (code) =>
    function (a, b, c, d, e) {
      this.canvas.open().numbers.push(code, a, b, c, d, e);
    },
  6: (code) =>
    function (a, b, c, d, e, f) {
      this.canvas.open().numbers.push(code, a, b, c, d, e, f);
    },
};
const { prototype } = WrittenBrush;
// Methods that the class already has are left alone, as they also track the transform or turn
// flags into numbers.
for (const [code, [name, count]] of PLAIN.entries())
  if (!(name in prototype)) Object.assign(prototype, { [name]: calls[count](code) });
for (const [code, name] of AMOUNTS.entries()) {
  // A real canvas ignores values outside of these limits, so this one does, too.
  const least = name === 'lineWidth' || name === 'miterLimit' ? Number.MIN_VALUE : name.startsWith('shadowO') ? -1e9 : 0;
  const most = name === 'globalAlpha' ? 1 : 1e9;
  const { get, set } = WrittenBrush.property(name, (brush, value: number) => {
    brush.canvas.open().numbers.push(Code.Amounts + code, value);
  });
  Object.defineProperty(prototype, name, {
    get,
    set(value: number) {
      // NaN fails both comparisons and is dropped as well.
      if (value >= least && value <= most) set!.call(this, value);
    },
  });
}
for (const [code, name] of WORDS.entries()) {
  // The places of fillStyle and strokeStyle.
  const isStyle = code < 2;
  const write = (brush: WrittenBrush, value: string) => (isStyle ? brush.writeStyle(code, value) : brush.writeWord(code, value));
  Object.defineProperty(prototype, name, WrittenBrush.property(name, write));
}

/** Begins a picture, whose size is in pixels. */
export function openDictation(width: number, height: number): WrittenCanvas {
  // Counts from 1, as 0 marks copies that belong to no picture. It has to be set before the canvas
  // is made, which reads it.
  state.picture = ++state.pictures;
  return new WrittenCanvas(width, height);
}

/** Runs a painter; whatever canvases it makes are written ones, too. */
export function dictate(canvas: WrittenCanvas, paint: (brush: Brush) => void): void {
  const { OffscreenCanvas } = globalThis;
  // Another picture may have been opened since, so canvases made by this painter are assigned to
  // the right one again.
  state.picture = canvas.picture;
  // A painter that calls `new OffscreenCanvas` now gets a written one. The swap lasts only until
  // `paint` returns, so painters must do all their work synchronously.
  Object.assign(globalThis, { OffscreenCanvas: WrittenCanvas });
  try {
    paint(canvas.getContext() as unknown as Brush);
  } finally {
    Object.assign(globalThis, { OffscreenCanvas });
  }
}

/** For each canvas, by its number: how many of its runs have already been played and kept. */
export type Memory = Map<number, number>;

/**
 * All runs that the canvas needs and that `memory` doesn't have yet, in the order in which they were written; `kept` are
 * canvases of earlier pictures.
 */
export function collect(canvas: WrittenCanvas, memory: Memory): { runs: Run[]; kept: number[] } {
  // A set also visits what is added during the loop, so needs of needs are followed, and each
  // canvas is taken once even if two need each other.
  const found = new Set([canvas]);
  const runs: OpenRun[] = [];
  const kept: number[] = [];
  for (const each of found) {
    const known = memory.get(each.id) ?? 0;
    // Only canvases of other pictures are remembered. If one had 3 runs played and now has 5, the
    // last two are sent and the memory becomes 5.
    if (each.picture !== canvas.picture) {
      kept.push(each.id);
      memory.set(each.id, each.runs.length);
    }
    // With nothing new to play, its needs aren't followed from here either.
    if (known === each.runs.length) continue;
    runs.push(...each.runs.slice(known));
    for (const other of each.needs) found.add(other);
  }
  // Calls that are written down from now on begin a new run.
  state.last = null;
  // The runs were gathered canvas by canvas. Sorting brings back the order of writing, so a source
  // is painted before it is copied.
  runs.sort((a, b) => a.order - b.order);
  return {
    runs: runs.map(({ canvas, numbers, words, images }) => ({ canvas, numbers: new Float64Array(numbers), words, images })),
    kept,
  };
}
