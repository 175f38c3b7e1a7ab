/*
 * Paints a puppet woman's skirt on a canvas, from the waist down, and the pieces worn over it. A
 * place on the cloth is a share across and a share down between two edge curves, so pleats,
 * flowers and scales follow whichever cut is in use. paintSkirt picks the cut and the flower spots
 * and hands them to paintPanel, which builds the outline, dyes it, then adds pleats, pattern and
 * border in that order; a split skirt goes through paintPanel three times. paintOver draws its own
 * shapes from the waist. All share one brush, so alpha and dashes are set back after use.
 */
import { fade } from '../brush';
import { type Box, type Craft, GOLD, INK, mix } from './craft';
import { sprinkle } from './womandress';
import {
  at,
  beads,
  between,
  type Curve,
  cord,
  glow,
  type Motif,
  pointOn,
  punch,
  reversed,
  silk,
  THREAD,
  turned,
  wayOf,
  welt,
} from './womansilk';
import type { Dress, Skirt } from './women';

/** One side of a skirt, whose bends are shares of its length; its end lies a little above the ground. */
const line = (x0: number, x1: number, c1: number, x2: number, c2: number, x3: number, above: number) => (length: number) =>
  [x0, -2, x1, c1 * length, x2, c2 * length, x3, length - above] as Curve;
/**
 * With a length of 100 the robe's left edge becomes [-11.6, -2, -28, 24, -20, 64, -36, 94]:
 * heights follow the length while sideways reach stays fixed. The type leaves out 'split', so code
 * must deal with that skirt before it looks anything up here.
 */
const CUTS: Record<
  Exclude<Skirt, 'split'>,
  { left: (length: number) => Curve; right: (length: number) => Curve; scallops: number; wave: number }
> = {
  robe: { left: line(-11.6, -28, 0.24, -20, 0.64, -36, 6), right: line(11.6, 28, 0.24, 16, 0.64, 30, 9), scallops: 4, wave: 3.9 },
  wind: { left: line(-11.6, -34, 0.28, -34, 0.62, -108, 26), right: line(11.6, 28, 0.28, 2, 0.66, 24, 7), scallops: 6, wave: 10 },
  bell: { left: line(-11.6, -33, 0.22, -27, 0.6, -56, 4), right: line(11.6, 32, 0.22, 22, 0.62, 48, 6), scallops: 7, wave: 5 },
  trail: { left: line(-11.6, -34, 0.24, -8, 0.62, -88, 3), right: line(11.6, 29, 0.26, 8, 0.66, 37, 7), scallops: 7, wave: 7 },
  full: { left: line(-16, -36, 0.24, -30, 0.6, -64, 4), right: line(16, 34, 0.24, 26, 0.62, 46, 6), scallops: 7, wave: 6 },
  knee: { left: line(-11.6, -29, 0.26, -30, 0.66, -46, 4), right: line(11.6, 29, 0.26, 28, 0.66, 40, 6), scallops: 6, wave: 6 },
  narrow: { left: line(-11.6, -33, 0.22, -4, 0.6, -42, 4), right: line(11.6, 31, 0.22, 2, 0.64, 32, 6), scallops: 5, wave: 6 },
  fish: { left: line(-11.6, -34, 0.2, 4, 0.62, -76, 6), right: line(11.6, 32, 0.2, -6, 0.62, 48, 10), scallops: 6, wave: 9 },
};

/** How far it reaches to the sides of the waist, and down. */
export function reachOf(skirt: Skirt, length: number): Box {
  // The split skirt has fixed curves that ignore the length, so its box is fixed too. It has to
  // hold the lining's far corner at x -78 and the right half's at x 54, each with 6 to spare.
  if (skirt === 'split') return [-84, -6, 60, 160];
  const { left, right, wave } = CUTS[skirt];
  // Index 6 is the x of a curve's end, where these cuts meet the hem. A robe of length 100 gives
  // -36 - 6 = -42 on the left, 30 + 6 = 36 on the right and ceil(103.9) = 104 below. Rounding goes
  // outward, so nothing is shaved off the margin.
  return [Math.floor(left(length)[6]) - 6, -6, Math.ceil(right(length)[6]) + 6, Math.ceil(length + wave)];
}

/** Share of the width, share of the length, size. */
type Spots = readonly (readonly [u: number, v: number, size: number])[];
/** Flowers that climb from the border, and what lies strewn. */
const CLIMBING: Spots = [
  [0.38, 0.79, 0.7],
  [0.68, 0.83, 0.37],
  [0.12, 0.72, 0.25],
  [0.22, 0.56, 0.42],
  [0.58, 0.4, 0.35],
  [0.84, 0.62, 0.43],
];
/**
 * Sizes shrink toward the waist, from about half near the border to 0.16 at a third of the way
 * down, where the sheet is narrower.
 */
const STREWN: Spots = [
  [0.14, 0.8, 0.45],
  [0.37, 0.74, 0.63],
  [0.62, 0.8, 0.52],
  [0.86, 0.73, 0.48],
  [0.24, 0.62, 0.35],
  [0.72, 0.6, 0.38],
  [0.48, 0.52, 0.3],
  [0.8, 0.44, 0.22],
  [0.28, 0.4, 0.2],
  [0.55, 0.32, 0.16],
];
const FEW: Spots = [
  [0.2, 0.62, 0.4],
  [0.5, 0.68, 0.45],
  [0.8, 0.6, 0.4],
];
const HALVES: Spots = [
  [0.42, 0.68, 0.42],
  [0.45, 0.44, 0.25],
  [0.74, 0.72, 0.23],
];
/** Between the bands of a wrapped skirt. */
const WRAPPED: Spots = [
  [0.32, 0.36, 0.32],
  [0.7, 0.44, 0.28],
  [0.26, 0.83, 0.42],
  [0.62, 0.86, 0.47],
  [0.9, 0.8, 0.33],
];
/**
 * Motifs that climb on stems when the skirt allows it; the others are strewn. A mum on a bell
 * skirt is strewn as well, see paintSkirt.
 */
const GROWING: readonly Motif[] = ['bamboo', 'peony', 'plum', 'crab', 'mum', 'leaf', 'lotus'];
/**
 * Foot across, top across, top down. The last two numbers repeat the place of the last three
 * CLIMBING spots, so each stem ends under a blossom: 0.22, 0.56 is the fourth spot. Move one and
 * the other has to move with it.
 */
const STEMS = [
  [0.2, 0.22, 0.56],
  [0.5, 0.58, 0.4],
  [0.82, 0.84, 0.62],
] as const;

/**
 * What differs between sheets; the remaining colours and the motif come from the dress. Both edges
 * run from waist to hem, and paintPanel turns the right one round itself.
 */
interface Panel {
  readonly left: Curve;
  readonly right: Curve;
  readonly scallops: number;
  readonly wave: number;
  readonly pleats: number;
  readonly main: string;
  readonly deep: string;
  /**
   * Chooses the slimmer border: 27 wide instead of 39, with smaller blossoms set lower.
   */
  readonly narrow: boolean;
  /**
   * Two of the lists are recognised by identity, not by content: CLIMBING brings stems and WRAPPED
   * brings bands. A copy of either would lose them.
   */
  readonly flowers: Spots;
}

/** One sheet of a skirt: pale at the waist, pleated, with a border of scrolls and blossoms. */
function paintPanel(
  craft: Craft,
  dress: Dress,
  { left, right, scallops, wave, pleats, main, deep, narrow, flowers }: Panel,
): void {
  const { brush, size } = craft;
  const { pale, trim, thread } = dress.silks;
  const [x0, y0, x1, y1] = [left[6], left[7], right[6], right[7]];
  const hem: string[] = [];
  // Each scallop is a quadratic bend whose control point hangs below the straight line between the
  // two hem corners, by the full wave for odd ones and 0.55 of it for even ones. For the robe, the
  // first bends at share 0.125, lowered by 3.9, and ends at 0.25; the second bends at 0.375,
  // lowered by 2.145.
  for (let i = 1; i <= scallops; i++) {
    const [a, b] = [(i - 0.5) / scallops, i / scallops];
    hem.push(
      `Q${at(x0 + (x1 - x0) * a, y0 + (y1 - y0) * a + (i % 2 ? wave : wave * 0.55))} ${at(x0 + (x1 - x0) * b, y0 + (y1 - y0) * b)}`,
    );
  }
  // Down the left edge, along the hem, up the right edge and closed. The hem pieces hold no
  // starting point, so they must follow straight after the left edge's end.
  const shape = `${wayOf(left)}${hem.join('')}${wayOf(reversed(right), 'L')}Z`;
  // The same hem as an open path with its own start, so that the border is stroked along the
  // bottom and not up the sides.
  const border = `M${at(x0, y0)}${hem.join('')}`;
  const foot = Math.max(y0, y1);
  const on = (u: number, v: number) => pointOn(between(left, right, u), v);
  // Coins are striped on any skirt; a peony only on the full skirt of a dress without a neck
  // piece. Striping changes the dye and drops the stitched lines beside the pleats.
  const striped = dress.motif === 'coin' || (dress.motif === 'peony' && dress.skirt === 'full' && dress.neck === 'none');
  silk(craft, shape, {
    colour: pale,
    light: 0.08,
    dark: 0.04,
    shadow: true,
    dye: () => {
      // The gradient leans from the right of the waist to the left of the lower hem corner, so the
      // colour deepens at a slant.
      const dye = brush.createLinearGradient(18, 0, -10, foot);
      const stops = striped
        ? ([
            [0, 0],
            [1, 0.69],
          ] as const)
        : ([
            [0.04, 0],
            [0.44, 0.75],
            [0.8, 1],
            [1, 1],
          ] as const);
      // Plain sheets start at strength 0 just below the waist, reach 0.75 at 0.44 and full at 0.8;
      // the last stop alone leans toward the deep colour. Striped sheets use the deep colour
      // throughout and stop at 0.69, which lets the bands beneath show.
      for (const [share, strength] of stops) {
        const colour = striped ? deep : share === 1 ? mix(main, deep, 0.72) : main;
        dye.addColorStop(share, fade(colour, strength));
      }
      // Four bands, each an eighth of the width, with gaps of the same width: 0 to 0.125, 0.25 to
      // 0.375 and so on. They go down before the gradient so that it shades them too.
      if (striped)
        for (const u of [0, 0.25, 0.5, 0.75])
          craft.fill(`${wayOf(between(left, right, u))}${wayOf(reversed(between(left, right, u + 0.125)), 'L')}Z`, main);
      brush.fillStyle = dye;
      // A rectangle larger than the sheet. With corners at x -36 and 30 it runs from -56 to 70,
      // and 16 past the lower corner, which leaves room for the hanging scallops.
      brush.fillRect(Math.min(x0, -20) - 20, -4, x1 - Math.min(x0, -20) + 60, foot + 20);
    },
    within: () => {
      // Splits the width evenly without a seam on either edge: 3 pleats fall at 0.25, 0.5 and
      // 0.75.
      const seams = Array.from({ length: pleats }, (_, i) => (i + 1) / (pleats + 1));
      craft.line(seams.map((u) => wayOf(between(left, right, u))).join(''), mix(main, deep, 0.6), 0.8);
      // Dashed stitches run 0.03 of the width beside each seam. The dash pattern stays on the
      // brush until it is cleared, so without the reset the later lines would come out dashed too.
      if (size === 'full' && !striped) {
        brush.setLineDash([2.6, 3.4]);
        craft.line(seams.map((u) => wayOf(between(left, right, u + 0.03))).join(''), mix(pale, thread, 0.6), 0.9);
        brush.setLineDash([]);
      }
      brush.globalAlpha = 0.3;
      // Three folds of shadow, each a wedge with its point at 0.46 of the way down and its foot 7
      // below the straight hem, so that it runs on into the scallops.
      for (const u of [0.2, 0.45, 0.7]) {
        const [[ax, ay], [bx, by], [cx, cy]] = [on(u, 0.46), on(u - 0.05, 1), on(u + 0.045, 1)];
        craft.fill(`M${at(ax, ay)}L${at(bx, by + 7)}L${at(cx, cy + 7)}Z`, deep);
      }
      brush.globalAlpha = 1;
      glow(craft, x0 * 0.55, foot / 2, 24, foot * 0.6, deep, 0.34, 6.9);
      if (dress.motif === 'mum' && dress.skirt === 'bell') for (const v of [0.3, 0.6]) paintTier(craft, on, v, trim);
      // Two slanting bands for the wrapped skirt. Their heights are fixed numbers and do not
      // follow the length, unlike the flowers set between them.
      if (flowers === WRAPPED)
        for (const [from, to] of [
          [67.7, 27.3],
          [126, 81.3],
        ])
          welt(craft, `M-26 ${from}C-4 ${from + 8} 8 ${to + 26} 24 ${to}`, trim, 8);
      // Scales cover the sheet by themselves, so with that motif the list of spots goes unread.
      if (dress.motif === 'scale') paintScales(craft, on, trim);
      else paintFlowers(craft, dress, flowers, on);
      // Comes last so that the border lies over the ends of pleats, folds and stems.
      paintBorder(craft, border, [x0, y0, x1, y1], deep, mix(trim, GOLD, 0.4), mix(trim, thread, 0.85), narrow);
    },
  });
}

function paintFlowers(
  craft: Craft,
  { motif, silks }: Dress,
  flowers: Spots,
  on: (u: number, v: number) => readonly [number, number],
): void {
  const lit = mix(silks.pale, silks.thread, 0.85);
  const climbing = flowers === CLIMBING;
  // The tiny size drops stems and leaves but still gets its blossoms below.
  if (climbing && craft.size !== 'tiny')
    for (const [from, to, top] of STEMS) {
      const [[ax, ay], [bx, by], [cx, cy], [dx, dy]] = [
        on(from, 0.95),
        on(from + 0.1, 0.82),
        on(to - 0.12, top + 0.16),
        on(to, top),
      ];
      const stem: Curve = [ax, ay, bx, by, cx, cy, dx, dy];
      craft.line(wayOf(stem), lit, 1.3);
      // Five leaves at 0.17 to 0.85 along the stem, turned to one side and the other by turns, and
      // shrinking from 1.0 to 0.6 toward the tip.
      for (let i = 1; i <= 5; i++) {
        const [x, y] = pointOn(stem, i * 0.17);
        turned(
          craft,
          x,
          y,
          i % 2 ? -42 : 58,
          () => craft.fill('M0 0C-4 -3.3 -3.3 -8.8 0 -11C3.3 -8.8 4 -3.3 0 0Z', lit),
          1.1 - i * 0.1,
        );
      }
    }
  // Grass and leaves only crown their stems.
  const blossoms = climbing && (motif === 'bamboo' || motif === 'leaf') ? flowers.slice(3) : flowers;
  // The turn depends on the position in the list after any cut: 0, 23, 46, then 69 % 60 = 9. It
  // looks scattered yet is the same at each repaint. Motifs with a clear top and bottom stay
  // upright.
  blossoms.forEach(([u, v, size], i) => {
    const [x, y] = on(u, v);
    const upright =
      motif === 'flame' || motif === 'wave' || motif === 'rain' || motif === 'star' || motif === 'cloud' || motif === 'lotus';
    punch(craft, motif, { x, y, size, turn: upright ? 0 : (i * 23) % 60 }, lit, mix(silks.trim, silks.thread, 0.2));
  });
}

/** A seam of scallops round the skirt. */
function paintTier(craft: Craft, on: (u: number, v: number) => readonly [number, number], v: number, trim: string): void {
  let way = `M${at(...on(0, v))}`;
  // Fourteen bends in one unbroken path, dropping 9 and 5 by turns. Their ends come from the
  // sheet's own curves, so the seam widens with the skirt.
  for (let i = 1; i <= 14; i++) {
    const [[ax, ay], [bx, by]] = [on((i - 0.5) / 14, v), on(i / 14, v)];
    way += `Q${at(ax, ay + (i % 2 ? 9 : 5))} ${at(bx, by)}`;
  }
  cord(craft, way, trim, 2.8);
}

/** Rows of scales that grow toward the hem. */
function paintScales(craft: Craft, on: (u: number, v: number) => readonly [number, number], trim: string): void {
  const { brush } = craft;
  const rows = craft.size === 'full' ? 15 : 9;
  // With 15 rows the heights run from 0.26 to about 0.86, which leaves the foot to the border. Odd
  // rows shift by half a scale.
  for (let row = 0; row < rows; row++) {
    const v = 0.26 + (0.64 * row) / rows;
    const count = 7;
    let way = '';
    // Starts one scale early and ends one late, so that shifted rows still reach both edges; some
    // shares therefore fall outside 0 to 1.
    for (let i = -1; i <= count; i++) {
      const [[ax, ay], [bx, by]] = [on((i + (row % 2) / 2) / count, v), on((i + 1 + (row % 2) / 2) / count, v)];
      // Depth is 0.7 of the scale's own width, which is why scales grow where the skirt widens.
      const deep = (bx - ax) * 0.7;
      way += `M${at(ax, ay)}C${at(ax, ay + deep)} ${at(bx, by + deep)} ${at(bx, by)}`;
      if (row % 2 && i >= 0 && i % 2) {
        brush.globalAlpha = Math.min(0.95, 0.15 + row * 0.08);
        craft.bead((ax + bx) / 2, ay + deep * 0.35, (bx - ax) * 0.14, mix(trim, THREAD, 0.45), 0);
      }
    }
    // Opacity climbs by 0.08 a row and stops at 0.95 from row 10 on. It is set again here because
    // even rows place no beads and would otherwise keep the value of the row before.
    brush.globalAlpha = Math.min(0.95, 0.15 + row * 0.08);
    craft.line(way, THREAD, 1.1);
  }
  brush.globalAlpha = 1;
}

function paintBorder(
  craft: Craft,
  border: string,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  deep: string,
  rim: string,
  lit: string,
  narrow: boolean,
): void {
  const wide = narrow ? 27 : 39;
  // Four strokes on one path, widest first; each covers the middle of the last and leaves its rim.
  // At 39 wide that shows 1.2 of ink, 2 of rim and 1 of ink on each side of the deep band.
  for (const [width, colour] of [
    [wide, INK],
    [wide - 2.4, rim],
    [wide - 6.4, INK],
    [wide - 8.4, deep],
  ] as const)
    craft.line(border, colour, width);
  const size = narrow ? 0.22 : 0.34;
  // A blossom about every 10.5 along the straight line between the corners: a hem 66 wide and 3
  // aslant gets round(66.07 / 10.5) = 6. Coinciding corners give none.
  const count = Math.round(Math.hypot(x1 - x0, y1 - y0) / (narrow ? 10 : 10.5));
  if (craft.size === 'full')
    for (let i = 0; i < count; i++) {
      const share = (i + 0.5) / count;
      const place = { x: x0 + (x1 - x0) * share, y: y0 + (y1 - y0) * share - (narrow ? 3.2 : 5.8) };
      // Plums take the odd places and scrolls the even ones, where every second scroll is
      // mirrored.
      if (i % 2) punch(craft, 'plum', { ...place, size: size * 0.58 }, lit, deep);
      else punch(craft, 'scroll', { ...place, size, mirrored: i % 4 === 0 }, lit, lit);
    }
  // Edges the hem itself, after the blossoms, so that none of them breaks the line.
  craft.line(border, INK, 6.6);
  craft.line(border, rim, 4.6);
}

/** A skirt from its waist down. */
export function paintSkirt(craft: Craft, dress: Dress, length: number): void {
  const { skirt, silks, motif } = dress;
  if (skirt === 'split') return paintSplit(craft, dress);
  const { left, right, scallops, wave } = CUTS[skirt];
  const narrow = skirt === 'knee';
  const strewn = !GROWING.includes(motif) || (motif === 'mum' && skirt === 'bell');
  const wrapped = motif === 'leaf' && skirt === 'narrow';
  // The first match wins: a knee skirt gets the few spots whatever its motif, then come the
  // wrapped leaf skirt, the strewn motifs and last the climbing ones.
  const flowers = narrow ? FEW : wrapped ? WRAPPED : strewn ? STREWN : CLIMBING;
  const panel = { scallops, wave, pleats: skirt === 'robe' ? 3 : 7, main: silks.skirt, deep: silks.skirtDeep, narrow, flowers };
  paintPanel(craft, dress, { left: left(length), right: right(length), ...panel });
}

/** A riding robe, open in front: a lining behind, then the two halves. */
function paintSplit(craft: Craft, dress: Dress): void {
  const { skirt: main, skirtDeep: deep, second } = dress.silks;
  const panel = { scallops: 4, wave: 6, narrow: true, main, deep, flowers: HALVES };
  // A copy with another pale silk, so the caller's dress stays as it was and the two halves keep
  // their own colour.
  const lining = { ...dress, silks: { ...dress.silks, pale: mix(second, deep, 0.12) } };
  // The order is depth: lining, right half, left half. The left half goes last because its inner
  // edge crosses the middle and overlaps the right one. The values after the spread replace the
  // shared ones, so they must stay below it.
  paintPanel(craft, lining, {
    ...panel,
    left: [-10, -2, -30, 48, -40, 108, -78, 148.8],
    right: [6, -2, 4, 60, -8, 108, -20, 144],
    pleats: 7,
    main: mix(second, deep, 0.3),
    flowers: [],
  });
  paintPanel(craft, dress, {
    ...panel,
    left: [0, -2, 8, 36, 12, 72, 16, 103.2],
    right: [11.6, -2, 30, 28.8, 34, 79.2, 54, 108],
    pleats: 3,
  });
  paintPanel(craft, dress, {
    ...panel,
    left: [-11.6, -2, -31, 31.2, -32, 79.2, -52, 124.8],
    right: [7, -2, 14, 36, 12, 84, 6, 114],
    pleats: 3,
  });
}

/** Silks of the strips that a seamstress saves. */
const REMNANTS = ['#3F8A5A', '#D8402A', '#2F7FA8', '#F2B63C', '#8A4A86', '#E8708A', '#2F9A8E'];

/** Aprons, fins and open robes, worn over the skirt. */
export function paintOver(craft: Craft, dress: Dress, length: number): void {
  // The tests all compare the same value, so at most one branch paints; for any other value
  // nothing is drawn.
  const { over, silks } = dress;
  const { second, trim, main } = silks;
  const strip = (x: number, turn: number, paint: () => void) => turned(craft, x, 0, turn, paint);
  if (over === 'apron') {
    // The apron takes 0.62 of the length but stops at 112: a length of 150 gives 93, while 200
    // would give 124 and is held at 112.
    const l = Math.min(112, length * 0.62);
    const shape = `M-3 0L12 0C14 ${0.4 * l} 15 ${0.7 * l} 17 ${l}Q8 ${1.12 * l} -3 ${l}Z`;
    silk(craft, shape, { colour: second, light: 0.15, trim, hem: 2.6 });
    sprinkle(craft, dress, [
      [5.7, 0.3 * l, 0.2, 27],
      [6.3, 0.55 * l, 0.25, 49],
      [6.9, 0.8 * l, 0.3, 72],
    ]);
  }
  if (over === 'leather') {
    silk(craft, 'M-10 -2L14 -2C20 20 24 50 24 57Q6 63.8 -16 57C-16 40 -14 20 -10 -2Z', {
      colour: '#6E4630',
      trim: '#533121',
      hem: 3,
      dark: 0.35,
      plain: true,
    });
    silk(craft, 'M-6 34L16 34L15 54Q5 59 -5 54Z', { colour: '#825A3A', edge: 1.1, plain: true });
    beads(
      craft,
      [
        [-4, 36.4],
        [14, 36.4],
      ],
      GOLD,
      1.5,
    );
  }
  // Later strips lie over earlier ones, so the longest, 96, ends on top. Each is drawn hanging
  // straight and swung about its own point on the waistline.
  if (over === 'pennants')
    for (const [x, turn, l, colour] of [
      [-13, 26, 74, second],
      [12, -17, 70, second],
      [-5, 9, 88, main],
      [5, -5, 96, second],
    ] as const)
      strip(x, turn, () => {
        silk(craft, `M-8 0L8 0C9 ${0.4 * l} 5 ${0.7 * l} 0 ${l}C-5 ${0.7 * l} -9 ${0.4 * l} -8 0Z`, {
          colour,
          light: 0.2,
          trim,
          hem: 2.2,
        });
        sprinkle(craft, dress, [[0, 0.4 * l, 0.24]]);
      });
  if (over === 'coat') {
    const l = length * 0.98;
    silk(
      craft,
      `M9 -2L13 -2C22 ${0.3 * l} 28 ${0.6 * l} 40 ${0.86 * l}Q30 ${0.9 * l} 22 ${0.84 * l}C16 ${0.5 * l} 10 ${0.3 * l} 9 -2Z`,
      { colour: second, light: 0.15, trim, hem: 2.6 },
    );
    // The near side of the coat comes second, with the shadow, and sweeps out to x -76; the
    // sprinkled flowers below follow that sweep.
    silk(
      craft,
      `M-13 -2L-4 -2C-9 ${0.3 * l} -15 ${0.6 * l} -22 ${0.88 * l}Q-48 ${0.96 * l} -76 ${0.93 * l}C-38 ${0.7 * l} -24 ${0.4 * l} -13 -2Z`,
      {
        colour: second,
        light: 0.2,
        dark: 0.3,
        trim,
        hem: 3.2,
        shadow: true,
      },
    );
    sprinkle(craft, dress, [
      [-46, 0.86 * l, 0.5, -46],
      [-30, 0.74 * l, 0.4, -30],
      [-22, 0.58 * l, 0.3, -22],
      [-15, 0.4 * l, 0.22, -15],
    ]);
  }
  if (over === 'fins') {
    // The fins are slightly see-through where they overlap. The alpha has to go back to 1 after
    // the loop or whatever is painted next would be faint as well.
    craft.brush.globalAlpha = 0.9;
    for (const [x, turn, l] of [
      [-12, 44, 76],
      [11, -34, 62],
      [-9, 20, 92],
      [9, -12, 84],
    ] as const)
      strip(x, turn, () => {
        const fin = `M-4 0C-18 ${0.3 * l} -20 ${0.7 * l} -14 ${l}Q-8 ${0.84 * l} -3 ${0.96 * l}Q3 ${0.8 * l} 8 ${0.9 * l}Q12 ${0.74 * l} 18 ${0.72 * l}C14 ${0.4 * l} 8 ${0.16 * l} 4 0Z`;
        silk(craft, fin, {
          colour: second,
          light: 0.2,
          dark: 0.05,
          plain: true,
          within: () => glow(craft, 0, 0, 30, 0.7 * l, main, 0.95),
        });
        craft.line(
          `M0 2C-8 ${0.3 * l} -12 ${0.6 * l} -10 ${0.86 * l}M0 2C-2 ${0.3 * l} -4 ${0.6 * l} -2 ${0.84 * l}M0 2C4 ${0.3 * l} 6 ${0.5 * l} 8 ${0.78 * l}M1 2C8 ${0.24 * l} 11 ${0.44 * l} 15 ${0.64 * l}`,
          THREAD,
          0.9,
        );
      });
    craft.brush.globalAlpha = 1;
  }
  if (over === 'hips') {
    silk(craft, 'M-13 -3L13 -3C22 14 27 30 28 44Q16 52 4 47Q-12 54 -28 44C-27 28 -21 12 -13 -3Z', {
      colour: second,
      light: 0.2,
      trim,
      hem: 2.8,
      shadow: true,
    });
    sprinkle(craft, dress, [
      [-13, 31, 0.3, -52],
      [4, 34, 0.35, 16],
      [18, 29, 0.27, 72],
      [-4, 15, 0.2, -16],
    ]);
  }
  if (over === 'strips')
    for (const [i, colour] of REMNANTS.entries())
      strip(-11 + 3.67 * i, 16 - 4.35 * i, () => {
        // The middle strip is the longest: lengths run 103, 109, 115, 121, 115, 109, 103.
        const l = 121 - 6 * Math.abs(i - 3);
        silk(
          craft,
          `M-4.6 0L4.6 0C6 ${0.4 * l} 6.4 ${0.7 * l} 6 ${0.88 * l}L0 ${l}L-6 ${0.88 * l}C-6.4 ${0.7 * l} -6 ${0.4 * l} -4.6 0Z`,
          { colour, light: 0.2, edge: 1.2 },
        );
        for (const [share, size] of [
          [0.34, 0.16],
          [0.52, 0.22],
          [0.72, 0.22],
        ] as const)
          punch(craft, share === 0.52 ? 'mum' : 'plum', { x: 0, y: share * l, size }, THREAD, colour);
        craft.bead(0, l + 2.6, 2.2, GOLD, 0.9);
      });
}
