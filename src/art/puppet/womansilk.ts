/*
 * Paints silk, cords, beads, fur and cut flowers on a 2D canvas. Small helpers compose SVG path
 * strings from points and four-point curves, and the painters fill or stroke these through a
 * `Craft`. `silk` lays colour, weave, hem and outline in a fixed order, and locks, scarves and
 * pins are built on it. Motifs go through `punch` instead, which paints layered paths from a cache
 * shared by the module; the woven tile is likewise made once. `craft.size` decides how much detail
 * is drawn, and painters that move or turn the caller's brush put it back.
 */
import type { Brush } from '../../engine/picture';
import { fade } from '../brush';
import { type Craft, GOLD, INK, mix } from './craft';

/** Silk thread: slits, seams and dots that the lamp shines through. */
export const THREAD = '#FFF4D6';
export const FUR = '#F4EAD6';
const RIM = 'rgba(255,239,196,0.5)';
const HOLE = '#3A1208';

/** A way of four points. Skirts, locks and pleats are sheets between two of them. */
export type Curve = readonly [x0: number, y0: number, x1: number, y1: number, x2: number, y2: number, x3: number, y3: number];

/**
 * Keeps one decimal place: 12.345 becomes 12.3.
 */
const short = (value: number) => Math.round(value * 10) / 10;
/** A point as paths want it. */
export const at = (x: number, y: number) => `${short(x)} ${short(y)}`;
/**
 * Blends number by number: share 0 gives `a`, 1 gives `b`. `map` returns a plain array, hence the
 * cast back to eight numbers.
 */
export const between = (a: Curve, b: Curve, share: number) => a.map((v, i) => v + (b[i] - v) * share) as unknown as Curve;
/**
 * With 'L' as `start` the curve is joined by a straight line to a path already begun, where 'M'
 * would open a separate one. `lock` relies on this for its second side.
 */
export const wayOf = ([a, b, c, d, e, f, g, h]: Curve, start = 'M') => `${start}${at(a, b)}C${at(c, d)} ${at(e, f)} ${at(g, h)}`;
/**
 * The same curve run from its end; the points change order while x and y stay paired. An outline
 * that goes down one side must come back up the other, or its edges would cross.
 */
export const reversed = ([a, b, c, d, e, f, g, h]: Curve): Curve => [g, h, e, f, c, d, a, b];
/**
 * The cubic Bézier formula for `t` from 0 to 1. The four weights add up to 1; halfway they are
 * 0.125, 0.375, 0.375 and 0.125.
 */
export function pointOn([a, b, c, d, e, f, g, h]: Curve, t: number): readonly [number, number] {
  const s = 1 - t;
  const [i, j, k, l] = [s * s * s, 3 * s * s * t, 3 * s * t * t, t * t * t];
  return [a * i + c * j + e * k + g * l, b * i + d * j + f * k + h * l];
}

/** Points upward, from its foot to its tip. */
export const petal = (length: number, width: number, foot = 0) =>
  `M0 ${-foot}C${at(-width, -0.45 * length)} ${at(-0.8 * width, -length)} ${at(0, -length)}C${at(0.8 * width, -length)} ${at(width, -0.45 * length)} ${at(0, -foot)}Z`;
/**
 * Four cubic curves, one to a quarter, with handles 0.552 of the radius long, the usual
 * approximation of a circle.
 */
export const oval = (x: number, y: number, rx: number, ry = rx) => {
  const [a, b] = [rx * 0.552, ry * 0.552];
  return `M${at(x + rx, y)}C${at(x + rx, y + b)} ${at(x + a, y + ry)} ${at(x, y + ry)}C${at(x - a, y + ry)} ${at(x - rx, y + b)} ${at(x - rx, y)}C${at(x - rx, y - b)} ${at(x - a, y - ry)} ${at(x, y - ry)}C${at(x + a, y - ry)} ${at(x + rx, y - b)} ${at(x + rx, y)}Z`;
};
/**
 * Evenly spaced turns in degrees, beginning at 0: five give 0, 72, 144, 216 and 288.
 */
const rays = (count: number) => Array.from({ length: count }, (_, i) => (i * 360) / count);
/**
 * Sine for x and negative cosine for y put turn 0 straight up, where an unturned petal points.
 * Dots thus line up with petals of the same count; four of them stand above, right, below and
 * left.
 */
const dots = (count: number, far: number, radius: number) =>
  rays(count)
    .map((turn) => oval(Math.sin((turn * Math.PI) / 180) * far, -Math.cos((turn * Math.PI) / 180) * far, radius))
    .join('');
/**
 * An open line. Layers that use it give a `line`, so that it is stroked; a fill would join its
 * ends.
 */
const SCROLL =
  'M1.8 -0.8L2.4 0.1L2.5 1.4L1.9 2.7L0.6 3.7L-1.2 4L-3.2 3.4L-4.8 1.8L-5.5 -0.5L-5.1 -3.1L-3.5 -5.4L-0.8 -6.8L2.4 -6.9L5.5 -5.5L7.8 -2.7L8.6 1.1L7.6 5L4.9 8.2L0.9 10L-15 11.5';

/** One shape of a motif: its tint, the turns at which it repeats, where it stands, and the width of a line. */
type Punch = readonly [
  tint: 'lit' | 'accent' | 'blend' | 'heart' | 'hole',
  shape: string,
  options?: { turns?: readonly number[]; x?: number; y?: number; width?: number; height?: number; line?: number },
];

/** What is cut into silk, about 40 units wide. */
const MOTIFS = {
  plum: [
    ['lit', petal(20, 12.4, 2), { turns: rays(5) }],
    ['accent', dots(5, 6.8, 1.2) + oval(0, 0, 3)],
  ],
  crab: [
    ['lit', petal(20, 10.4, 2), { turns: rays(5) }],
    ['blend', petal(11, 3.3, 1.1), { turns: rays(5) }],
    ['accent', dots(5, 6.8, 1.2) + oval(0, 0, 3)],
  ],
  peony: [
    ['blend', petal(20, 9.2, 3.2), { turns: rays(8) }],
    ['lit', petal(14.8, 7.4, 2.4), { turns: rays(6) }],
    ['blend', petal(8.8, 4.4, 1.4), { turns: rays(5) }],
    ['heart', oval(0, 0, 2.4)],
  ],
  mum: [
    ['lit', petal(20, 3.4, 4), { turns: rays(14) }],
    ['blend', petal(11, 2.2, 1.1), { turns: rays(9) }],
  ],
  lotus: [
    ['blend', petal(19.3, 5), { turns: [-74, 74, -24, 24], y: 10 }],
    ['lit', petal(21.3, 5.5), { turns: [-48, 48], y: 10 }],
    ['lit', petal(25, 6.5), { y: 10 }],
  ],
  bamboo: [
    ['blend', petal(20, 3.2), { turns: [-70, -35] }],
    ['lit', petal(20, 3.2), { turns: [20, 60] }],
  ],
  leaf: [
    ['lit', petal(21, 7.1), { turns: [-62, 62], y: 10 }],
    ['lit', petal(28, 9.5), { y: 10 }],
    ['accent', 'M0 0L0 -18', { turns: [-62, 0, 62], y: 10, line: 1.4 }],
  ],
  vine: [
    ['accent', 'M-20 10C-8 -12 6 14 20 -8', { line: 2.6 }],
    ['lit', 'M-10 0C-16 -6 -22 -6 -19 -11C-13 -12 -9 -8 -10 0ZM11 2C6 -5 3 -9 4 -11C10 -11 15 -5 11 2Z'],
  ],
  coin: [
    ['lit', oval(0, 0, 16.8)],
    ['accent', oval(0, 0, 13.2), { line: 1.4 }],
    ['hole', 'M-5.2 -5.2L5.2 -5.2L5.2 5.2L-5.2 5.2Z'],
    ['accent', dots(4, 9.2, 1.6)],
  ],
  flame: [
    ['lit', 'M0 14C-18 8 -10 -8 -2 -20C0 -10 6 -8 6.8 -14C18 0 14 12 0 14Z'],
    ['accent', 'M0 11C-8 4 0 0 1 -6C10 2 8 10 0 11Z'],
  ],
  wave: [
    ['lit', 'M-20 0C-20 -26 20 -26 20 0M-13.2 0C-13.2 -17.2 13.2 -17.2 13.2 0M-6.4 0C-6.4 -8.3 6.4 -8.3 6.4 0', { line: 2.6 }],
  ],
  scale: [['lit', 'M-20 0C-20 14 0 14 0 0M0 0C0 14 20 14 20 0M-10 -12C-10 2 10 2 10 -12', { line: 2.6 }]],
  cloud: [
    ['lit', SCROLL, { x: -6, width: 0.84, height: 0.84, line: 3.2 }],
    ['lit', SCROLL, { x: 10, y: 1.6, width: -0.64, height: 0.64, line: 2.8 }],
  ],
  star: [['lit', 'M-3.2 -3.2L0 -20L3.2 -3.2L0 0Z', { turns: rays(4) }]],
  snow: [['lit', 'M0 0L0 -20M-4.8 -16.4L0 -11.6L4.8 -16.4', { turns: rays(6), line: 2.4 }]],
  rain: [
    [
      'lit',
      'M-12 -20C-5.6 -2 -8 4 -12 4C-16 4 -18.4 -2 -12 -20ZM0 -10C6.4 8 4 14 0 14C-4 14 -6.4 8 0 -10ZM12 -18C18.4 0 16 6 12 6C8 6 5.6 0 12 -18Z',
    ],
  ],
  scroll: [['lit', SCROLL, { line: 3.5 }]],
} satisfies Record<string, readonly Punch[]>;
/**
 * Comes from the table's keys, so a new entry there is at once a valid name. Layers are painted in
 * order, later ones on top, and `punch` also takes the first for the rim and the dark edge, so
 * that one has to stand for the outline of the motif.
 */
export type Motif = keyof typeof MOTIFS;

/**
 * Keyed by the identity of the tuple, which works because those in MOTIFS live as long as the
 * module. Tuples built afresh for each call would never be found again and would pile up here.
 */
const punches = new Map<Punch, Path2D>();
function pathOf(punch: Punch): Path2D {
  const known = punches.get(punch);
  if (known) return known;
  // The matrix below acts on points from its last call back: scale, then turn, then shift. Copies
  // therefore turn about their own origin, and `x` and `y` move that centre, as with the lotus,
  // whose petals fan out from a foot 10 below the middle.
  const [, shape, { turns = [0], x = 0, y = 0, width = 1, height = 1 } = {}] = punch;
  const one = new Path2D(shape);
  const path = new Path2D();
  for (const turn of turns) path.addPath(one, new DOMMatrix().translate(x, y).rotate(turn).scale(width, height));
  punches.set(punch, path);
  return path;
}

export interface Place {
  readonly x: number;
  readonly y: number;
  /** 1 is about 40 units wide. */
  readonly size: number;
  /**
   * Degrees clockwise. Mirroring is applied before the turn and so does not reverse it.
   */
  readonly turn?: number;
  readonly mirrored?: boolean;
}

/**
 * The width of a line is in the motif's own units and shrinks with the brush: 2.6 at size 0.5
 * comes out as 1.3.
 */
function draw(brush: Brush, punch: Punch, colour: string): void {
  const line = punch[2]?.line;
  if (line) {
    brush.lineWidth = line;
    brush.strokeStyle = colour;
    brush.stroke(pathOf(punch));
  } else {
    brush.fillStyle = colour;
    brush.fill(pathOf(punch));
  }
}

/** Cuts a motif into the hide, whose thickness shows as a dark edge. `rim` outlines it, for flowers that are worn. */
export function punch(
  craft: Craft,
  motif: Motif,
  { x, y, size, turn = 0, mirrored }: Place,
  lit: string,
  accent: string,
  rim = 0,
): void {
  const { brush } = craft;
  // On small figures the smallest are mere specks.
  if (craft.size !== 'full' && size < 0.22 && !rim) return;
  const layers: readonly Punch[] = MOTIFS[motif];
  const tints = { lit, accent, blend: mix(accent, lit, 0.6), heart: '#FFE08A', hole: HOLE };
  brush.save();
  brush.translate(x, y);
  if (turn) brush.rotate((turn * Math.PI) / 180);
  brush.scale(mirrored ? -size : size, size);
  if (rim) {
    // Divided by `size` because the brush is already scaled, and doubled because the layers go
    // over the inner half of the stroke. A rim of 1 at size 0.5 sets 4, which comes out 2 wide,
    // with 1 showing outside the petals.
    brush.lineWidth = (2 * rim) / size;
    brush.strokeStyle = INK;
    brush.stroke(pathOf(layers[0]));
  } else if (craft.size === 'full') {
    // The first layer goes down dark and slightly displaced, and the layers painted next leave a
    // sliver of it. Alpha is multiplied, not set, so that a fade chosen by the caller still holds.
    // Dividing the offset by `size` keeps the edge equally thick on small and large motifs.
    brush.save();
    brush.globalAlpha *= 0.5;
    brush.translate(-0.5 / size, -0.8 / size);
    draw(brush, layers[0], HOLE);
    brush.restore();
  }
  for (const layer of layers) draw(brush, layer, tints[layer[0]]);
  brush.restore();
}

let weave: OffscreenCanvas | undefined;
/**
 * Side of the tile in units. The canvas has twice as many pixels each way for sharpness, and
 * `weaveInto` halves the pattern to bring it back to 24.
 */
const WEAVE = 24;

/** Small flowers that are woven into all silk; one tile, since pricking them afresh would double the time. */
function woven(): OffscreenCanvas {
  if (weave) return weave;
  weave = new OffscreenCanvas(WEAVE * 2, WEAVE * 2);
  const brush = weave.getContext('2d')!;
  brush.scale(2, 2);
  brush.fillStyle = '#FFFFFF';
  for (const [x, y] of [
    [WEAVE / 4, WEAVE / 4],
    [(WEAVE * 3) / 4, (WEAVE * 3) / 4],
  ]) {
    brush.save();
    brush.translate(x, y);
    brush.scale(0.22, 0.22);
    for (const turn of rays(5)) {
      brush.save();
      brush.rotate((turn * Math.PI) / 180);
      brush.fill(new Path2D(petal(20, 9, 6)));
      brush.restore();
    }
    brush.restore();
    // Dots fill the quarters that the flowers leave: flowers at (6, 6) and (18, 18), dots at (18,
    // 6) and (6, 18). Petals reach 4.4 units from their centre, so nothing crosses the border of
    // the tile and the repeats show no seam.
    brush.fill(new Path2D(oval((x + WEAVE / 2) % WEAVE, y, 0.7)));
  }
  return weave;
}

/**
 * Overlay works on the colour already there, so this has to come after the sheet and its dye are
 * painted.
 */
function weaveInto(brush: Brush, shape: string): void {
  const pattern = brush.createPattern(woven(), 'repeat')!;
  pattern.setTransform(new DOMMatrix().scale(0.5));
  brush.save();
  brush.globalCompositeOperation = 'overlay';
  brush.globalAlpha = 0.42;
  brush.fillStyle = pattern;
  brush.fill(new Path2D(shape));
  brush.restore();
}

interface Silk {
  readonly colour: string;
  readonly light?: number;
  readonly dark?: number;
  readonly edge?: number;
  /** A hem of another colour, and its width. */
  readonly trim?: string;
  /**
   * Has no effect without `trim`.
   */
  readonly hem?: number;
  /** Without the woven flowers and the pale rim inside the cut: skin, wood, metal. */
  readonly plain?: boolean;
  /**
   * Drawn on full-size figures alone, but it also gives a plain sheet grain at sizes other than
   * tiny.
   */
  readonly shadow?: boolean;
  /** Colours that run over the first, below what is woven in. */
  readonly dye?: () => void;
  /** Paints what lies within, before the hem. */
  readonly within?: () => void;
}

/** Small figures get wider edges, as all puppets do. */
export const edgeOf = (craft: Craft, edge = 1.4) => (edge * craft.edge) / 1.8;

/** One sheet of silk: dyed, woven, cut, hemmed. */
export function silk(
  craft: Craft,
  shape: string,
  { colour, light = 0.26, dark = 0.22, edge = 1.4, trim, hem = 2.4, plain, shadow = false, dye, within }: Silk,
): void {
  const { brush, size } = craft;
  const small = plain && !shadow;
  // Laid without an edge, because the weave and hem that follow would cover its inner half; the
  // outline is drawn at the very end.
  craft.piece(shape, { colour, light, dark, edge: 0, shadow: shadow && size === 'full', grain: !small && size !== 'tiny' });
  const finish = () => {
    dye?.();
    if (!plain && size !== 'tiny') weaveInto(brush, shape);
    within?.();
    if (trim) {
      // A stroke is centred on its path, so it takes twice the hem to get the full width within
      // the shape. With the default of 2.4 the trim is 4.8 wide over ink of 7.2, which leaves a
      // dark line of 1.2 along its inner side.
      craft.line(shape, INK, 2 * hem + 2.4);
      craft.line(shape, trim, 2 * hem);
    } else if (!plain && size !== 'tiny') {
      brush.lineWidth = 2 + edge;
      brush.strokeStyle = RIM;
      brush.stroke(new Path2D(shape));
    }
  };
  if (!plain || dye || within || trim) craft.inside(shape, finish);
  if (edge) craft.line(shape, INK, edgeOf(craft, edge));
}

/** A cord or rod: a line with dark edges. */
export function cord(craft: Craft, shape: string, colour: string, width: number, edge = 0.9): void {
  // The dark line goes first and wider, and the colour over it leaves an edge on both sides. Where
  // `craft.edge` is 1.8, a cord of 4 gets ink 5.8 wide.
  craft.line(shape, INK, width + 2 * edgeOf(craft, edge));
  craft.line(shape, colour, width);
}

/** A hem of trim, dotted with thread. */
export function welt(craft: Craft, shape: string, colour: string, width: number): void {
  cord(craft, shape, colour, width);
  if (craft.size !== 'full') return;
  // Dashes stay set on the brush, so they must be cleared after the line, or whatever is drawn
  // next would come out broken too.
  craft.brush.setLineDash([0.01, 3.4]);
  craft.line(shape, THREAD, 0.9);
  craft.brush.setLineDash([]);
}

/**
 * `paint` draws in coordinates of its own, with the origin at (x, y). Everything it sets on the
 * brush is undone afterwards, colours and line widths included.
 */
export function turned(craft: Craft, x: number, y: number, degrees: number, paint: () => void, scale = 1): void {
  const { brush } = craft;
  brush.save();
  brush.translate(x, y);
  brush.rotate((degrees * Math.PI) / 180);
  brush.scale(scale, scale);
  paint();
  brush.restore();
}

export function beads(
  craft: Craft,
  places: readonly (readonly [x: number, y: number, radius?: number])[],
  colour: string,
  radius = 2,
  edge = 0.8,
): void {
  for (const [x, y, own = radius] of places) craft.bead(x, y, own, colour, edge);
}

/** Tufts of fur in a row. */
export function fur(craft: Craft, tufts: readonly (readonly [x: number, y: number, radius: number])[], colour: string): void {
  // All the dark discs come before any tuft. Done tuft by tuft, the ink of one would cut into its
  // neighbour; this way the row has a single outline.
  for (const [x, y, radius] of tufts) craft.fill(oval(x, y, radius + 1.2), INK);
  for (const [x, y, radius] of tufts) craft.bead(x, y, radius, colour, 0);
  if (craft.size !== 'full') return;
  const hairs = tufts.map(([x, y, r]) => `M${at(x - r * 0.3, y - r * 0.3)}L${at(x + r * 0.1, y + r * 0.5)}`).join('');
  craft.line(hairs, mix(colour, '#6A4A2A', 0.4), 0.9);
}

/** Soft light or shade. */
export function glow(
  craft: Craft,
  x: number,
  y: number,
  rx: number,
  ry: number,
  colour: string,
  strength: number,
  degrees = 0,
): void {
  const { brush } = craft;
  turned(craft, x, y, degrees, () => {
    // Squeezes the round gradient into an ellipse, and the square filled below shrinks with it to
    // a height of 2 * ry. `rx` must not be 0.
    brush.scale(1, ry / rx);
    const light = brush.createRadialGradient(0, 0, 0, 0, 0, rx);
    light.addColorStop(0, fade(colour, strength));
    light.addColorStop(0.5, fade(colour, 0.55 * strength));
    light.addColorStop(1, fade(colour, 0));
    brush.fillStyle = light;
    brush.fillRect(-rx, -rx, 2 * rx, 2 * rx);
  });
}

/** A lock of hair or a fold of cloth from one curve to the other, with strands in between; it ends where they meet. */
export function lock(craft: Craft, left: Curve, right: Curve, colour: string, strand: string, strands: number, edge = 2.2): void {
  silk(craft, `${wayOf(left)}${wayOf(reversed(right), 'L')}Z`, { colour, light: 0.05, dark: 0.12, edge, plain: true });
  if (craft.size === 'tiny') return;
  // Dividing by one more than the count keeps strands off both edges: three lie at 0.25, 0.5 and
  // 0.75 of the way across.
  const ways = Array.from({ length: strands }, (_, i) => wayOf(between(left, right, (i + 1) / (strands + 1))));
  craft.line(ways.join(''), strand, 0.8);
}

/** A scarf along a line of points: full in its bends, narrow where it turns over, pointed at the end. */
export function scarf(craft: Craft, line: readonly (readonly [number, number])[], colour: string, width = 6.4): void {
  // The line needs at least two points; with one, `share` would be 0 divided by 0.
  const points = smooth(line);
  const sides: [string[], string[]] = [[], []];
  points.forEach(([x, y], i) => {
    const [ax, ay] = points[Math.max(0, i - 1)];
    const [bx, by] = points[Math.min(points.length - 1, i + 1)];
    // The neighbours on either side give the direction. Where they coincide the length is 0, and
    // the 1 prevents a division by zero; the scarf then has no width at that point.
    const length = Math.hypot(bx - ax, by - ay) || 1;
    const share = i / (points.length - 1);
    // Half the width at this point. The sine makes about three waves along the scarf, between 0.44
    // and 1.04 of `width`, and the last factor narrows the final seventh down to nothing.
    const full = width * (0.74 + 0.3 * Math.sin(share * 19 + 1)) * Math.min(1, (1 - share) * 7);
    const [nx, ny] = [(-(by - ay) / length) * full, ((bx - ax) / length) * full];
    sides[0].push(at(x + nx, y + ny));
    // Put in at the front, so that this side runs from tip to start and the two lists join into
    // one closed outline.
    sides[1].unshift(at(x - nx, y - ny));
  });
  silk(craft, `M${[...sides[0], ...sides[1]].join('L')}Z`, { colour, light: 0.3, dark: 0.2, edge: 1.2 });
  if (craft.size !== 'full') return;
  // A pale thread set 1.6 right and down from the middle line. It leaves out the last six points,
  // where the scarf tapers and would be narrower than the offset.
  craft.line(
    `M${points
      .slice(3, -6)
      .map(([x, y]) => at(x + 1.6, y + 1.6))
      .join('L')}`,
    mix(colour, THREAD, 0.6),
    0.8,
  );
}

/** A round way through all points. */
function smooth(line: readonly (readonly [number, number])[]): (readonly [number, number])[] {
  // Points per span; a line of n points yields 8 * (n - 1) + 1.
  const steps = 8;
  const points: (readonly [number, number])[] = [];
  for (let i = 0; i < line.length - 1; i++) {
    // The two points of the span and a neighbour on either side. At the ends, where there is no
    // neighbour, the end point itself is used again.
    const [a, b, c, d] = [line[Math.max(0, i - 1)], line[i], line[i + 1], line[Math.min(line.length - 1, i + 2)]];
    for (let j = 0; j < steps; j++) {
      const t = j / steps;
      // A Catmull-Rom spline, which passes through its points: at t = 0 it gives exactly `b`.
      // Halfway between 0 and 10, with outer neighbours 0 and 10, it gives 5.
      const mid = (k: 0 | 1) =>
        0.5 *
        (2 * b[k] +
          (c[k] - a[k]) * t +
          (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t * t +
          (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t ** 3);
      points.push([mid(0), mid(1)]);
    }
  }
  // Spans stop short of their far end, which the next one supplies, so the very last point has to
  // be added here.
  points.push(line[line.length - 1]);
  return points;
}

/** Upright rod with a bead at its tip: a hairpin, from its foot. */
export function pin(craft: Craft, x: number, y: number, degrees: number, length: number, colour: string = GOLD): void {
  // Drawn along x from the foot, so 0 degrees points right and -90 points up. The bead comes
  // second to cover the end of the shaft.
  turned(craft, x, y, degrees, () => {
    silk(craft, `M0 -1.4L${length} -1.8L${length} 1.8L0 1.4Z`, { colour, light: 0.5, dark: 0.25, plain: true });
    craft.bead(length, 0, 3.6, colour, 1.4);
  });
}
