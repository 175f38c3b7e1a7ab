/*
 * Paints a face turned partly aside, in two layers: bare skin, then an expression over it. Tables
 * hold proportions that a Woman picks by name, and a mood adjusts those numbers while eyes, brows
 * and mouth are built as path strings. Both layers take their contour from one outline function,
 * so blush and skin share an edge. Coordinates are head units, with the chin near y 0, the crown
 * near -96 and y growing downwards. Later shapes cover earlier ones, so the order of the calls
 * matters.
 */
import { type Craft, INK, mix } from './craft';
import { at, glow, type Motif, oval, punch, silk, THREAD } from './womansilk';
import type { Woman } from './women';

/** Cheek, jaw, breadth and length of the chin: the four ways in which faces differ from an egg. */
const OUTLINES = {
  egg: [0, 0, 0, 0],
  seed: [-0.6, -3, -1.6, 1],
  round: [3, 3.4, 2.2, -2.4],
  long: [-1, 0, 0.4, 2.6],
  strong: [0.4, 3.6, 2.4, 0.6],
  heart: [1.8, -2.2, -2, -0.6],
  moon: [3.8, 1.4, 0.6, -1],
} as const;
export type Outline = keyof typeof OUTLINES;

/** Length, height of the lid, rise of the outer corner, tail of the lash, lower lid, iris, weight of the lash. */
const EYES = {
  phoenix: [23.5, 8, 7.6, 0.36, 2.2, 4.9, 3.3],
  almond: [22, 10.4, 4.6, 0.26, 3.2, 5.5, 3.1],
  bright: [20.5, 12.4, 3, 0.18, 4, 6.1, 3],
  peach: [23, 10, 3.4, 0.34, 3.4, 5.3, 2.8],
  fox: [24.5, 7.4, 10, 0.42, 1.4, 4.7, 3.5],
  willow: [24, 6.2, 4.6, 0.34, 1.8, 4.6, 2.8],
  hawk: [22.5, 7, 8.4, 0.2, 1.2, 4.5, 3.9],
  sleepy: [22.5, 5.4, 1.6, 0.3, 3.8, 5.2, 3.2],
  soft: [21.5, 9.4, 1.2, 0.24, 2.8, 5.4, 2.7],
} as const;
export type Eyes = keyof typeof EYES;

/** Height above the eye, arch, rise of the outer end, weight, length. */
const BROWS = {
  willow: [13.4, 8, 1.6, 2.4, 1.3],
  arch: [13.6, 11, 1, 2.1, 1.25],
  sword: [13.2, 4.4, 6.4, 3.7, 1.3],
  far: [14.6, 5, 0, 1.7, 1.34],
  moth: [17, 5.4, 5, 5.6, 0.76],
  wing: [14, 7.6, 3.8, 2.9, 1.34],
  level: [12.4, 3, 1.4, 3.1, 1.16],
  worry: [15, 5.6, -5, 2.3, 1.1],
} as const;
export type Brows = keyof typeof BROWS;

/** Half width, upper lip, lower lip, lift of the corners. */
const LIPS = {
  cherry: [6.2, 3.9, 4.6, 0.4],
  petal: [7.2, 4, 5.4, 0.8],
  thin: [8, 2.8, 3.2, 0.5],
  full: [7.8, 4.6, 6, 0.2],
  smile: [8.6, 3.2, 4.6, 2.4],
  sly: [7.8, 3.2, 4.2, 1.4],
  firm: [7.4, 3.2, 4, 0.9],
} as const;
export type Lips = keyof typeof LIPS;

/**
 * Each string holds two closed shapes joined by ' M', the bridge and the underside of the tip.
 * paintMood cuts there to colour them separately, so a third shape would be dropped.
 */
const NOSES = {
  fine: 'M16 -48C17.8 -40.1 20.8 -33.1 21 -30C20 -32.9 17 -39.9 16 -48Z M21.4 -29.8C20.2 -26.4 17 -26 14.6 -28C16.6 -27.2 19.8 -27.6 21.4 -29.8Z',
  high: 'M16 -53.6C17.8 -40.1 20.8 -33.1 22.2 -29.4C20 -32.9 17 -39.9 16 -53.6Z M22.6 -29.2C20.1 -25.9 16.9 -25.5 14.6 -27.4C16.7 -26.6 19.9 -27 22.6 -29.2Z',
  small:
    'M16.6 -39C17.7 -38 20.2 -33.2 20.2 -31C19.6 -32.8 17.1 -36.8 16.6 -39Z M20.6 -30.8C20.2 -27.4 17 -27 14.6 -29C16.6 -28.1 19.8 -28.5 20.6 -30.8Z',
} as const;
export type Nose = keyof typeof NOSES;

/** What lies on the skin: a sign between the brows with its colour, or things like moles, freckles and soot. */
export type Mark = 'mole' | 'tear' | 'freckles' | 'scales' | 'soot' | 'flour' | `${'dot' | 'drop' | 'moon' | Motif} #${string}`;

interface Mood {
  /**
   * Multiplies the lid height from EYES. Below 0.7, as in shy and tipsy, the outer corner sinks as
   * well.
   */
  readonly lid: number;
  readonly gaze: number;
  /** Brows up, their inner ends down. */
  readonly brow: number;
  readonly frown: number;
  /** Corners of the mouth, and its width. */
  readonly corners: number;
  readonly mouth: number;
  /** Degrees forward. */
  readonly head: number;
  readonly rouge: number;
  /**
   * Swaps the open eye for a ready curve, so lid and gaze have no effect while it is set.
   */
  readonly eyes?: 'shut' | 'crescents';
  readonly open?: 'teeth' | 'round';
  readonly strokes?: boolean;
}
/**
 * The change is spread last, so a mood names just what departs from calm. The resting rouge of
 * 0.27 appears again in paintMood, where it stands for blush of plain size; change the two
 * together.
 */
const mood = (change: Partial<Mood>): Mood => ({
  lid: 1,
  gaze: 0,
  brow: 0,
  frown: 0,
  corners: 0,
  mouth: 1,
  head: 0,
  rouge: 0.27,
  ...change,
});
export const MOODS = {
  calm: mood({}),
  smile: mood({ lid: 0.84, brow: 2, frown: -1.4, corners: 3.4, mouth: 1.3, head: 3, rouge: 0.39 }),
  laugh: mood({ brow: 3.6, frown: -2, corners: 3, head: -5, rouge: 0.44, eyes: 'crescents', open: 'teeth' }),
  shy: mood({ lid: 0.5, gaze: -3.4, brow: 2, frown: -4.2, corners: 1.6, head: 9, rouge: 0.56, strokes: true }),
  cross: mood({ lid: 0.8, gaze: 1.4, brow: -3.4, frown: 6.6, corners: -2.8, mouth: 0.74, head: -4 }),
  tipsy: mood({ lid: 0.42, gaze: -0.4, brow: 3.6, frown: -4, corners: 2.6, mouth: 1.04, head: 7, rouge: 0.69, strokes: true }),
  surprised: mood({ lid: 1.38, gaze: 0.4, brow: 7, frown: -1, head: -5, rouge: 0.29, open: 'round' }),
  blink: mood({ eyes: 'shut' }),
} as const;
export type MoodName = keyof typeof MOODS;

/** Heads are drawn at 100 units from chin to crown and worn smaller, a little above the neck's joint. */
export function inHead(craft: Craft, paint: () => void): void {
  // Moving before scaling keeps the 9 in the outer units; scaling first would shrink it to about
  // 4.1. The brush is restored as soon as paint returns, so paint must finish its drawing by then.
  craft.brush.save();
  craft.brush.translate(0, -9);
  craft.brush.scale(0.46, 0.46);
  paint();
  craft.brush.restore();
}

/**
 * Runs from the crown down the far side, round the chin and up the near side. The points of the
 * skull are constants, so hair shaped to them fits each outline. The chin's breadth is added on
 * the far side and subtracted on the near one: round, with 2.2, moves its corners from 17.4 and
 * 5.6 to 19.6 and 3.4.
 */
function outlineOf(name: Outline): string {
  const [cheek, jaw, broad, long] = OUTLINES[name];
  return `M2 -96C22 -96 32 -82 32.6 -68C32.8 -60 30.4 -55 30.8 -49.6C31.4 -44 ${at(33.4 + 0.5 * cheek, -39)} ${at(32.4 + 0.6 * cheek, -32)}C${at(30.6 + cheek + 0.5 * jaw, -21)} ${at(24.6 + jaw, -8)} ${at(17.4 + broad, long - 2)}C${at(13.6 + broad, long + 1)} ${at(9.6 - 0.45 * broad, long + 0.6)} ${at(5.6 - broad, long - 1.6)}C${at(-6 - jaw, 0.5 * long - 8)} ${at(-19 - 0.5 * cheek - jaw, -20)} ${at(-24 - 0.8 * cheek, -36)}C-28 -52 -30 -76 -20 -88Z`;
}

/** The bare face; what it feels lies over it. */
export function paintFace(craft: Craft, { outline, skin }: Woman): void {
  const shape = outlineOf(outline);
  silk(craft, shape, {
    colour: skin,
    light: 0.04,
    dark: 0.05,
    edge: 2.2,
    plain: true,
    within: () => {
      glow(craft, 4, -96, 44, 22, '#C87A4A', 0.34);
      glow(craft, -26, -22, 18, 34, '#D08A5A', 0.32, -22.9);
      glow(craft, 22, -34, 12, 20, '#FFFFFF', 0.3);
    },
  });
}

/** The far eye is seen from the side: shorter, its tail inside the outline. */
const SIDES = [
  { x: 17.2, y: -43.6, way: 0.6, tail: 0.18, turn: -17.2, iris: 0.86, centre: 0.5 },
  { x: 5.6, y: -43.4, way: -1, tail: 1, turn: 12.6, iris: 1, centre: 0.45 },
] as const;
type Side = (typeof SIDES)[number];

/**
 * A side's x and y mark the inner corner, and way mirrors or narrows the eye from there. For
 * phoenix, 23.5 long, the near outer corner lands at 5.6 - 23.5 = -17.9 and the far one at 17.2 +
 * 0.6 * 23.5 = 31.3. The closed forms return before white and iris are drawn.
 */
function paintEye(craft: Craft, woman: Woman, feeling: Mood, side: Side): void {
  const [long, lidHeight, rise, tailShare, lower, iris, lash] = EYES[woman.eyes];
  const lid = lidHeight * feeling.lid * 1.12;
  const ink = feeling.lid < 0.7 ? rise * 0.75 : rise;
  // Shares of the eye's length from the inner corner, and heights above it.
  const p = (share: number, up: number) => at(side.x + side.way * long * share, side.y - up);
  // Takes the full rise, not the lowered ink, so the shadow stays put when the lid droops.
  // Math.abs is needed because way is -1 on the near side.
  const [cx, cy] = [side.x + side.way * long * 0.72, side.y - rise - 2.4];
  glow(craft, cx, cy, 0.74 * long * Math.abs(side.way), 9.5, woman.shade, 0.5, side.turn);
  if (feeling.eyes === 'crescents') {
    craft.fill(`M${p(0, -2.4)}C${p(0.2, 5.6)} ${p(0.69, 8.2)} ${p(1.13, -1)}C${p(0.69, 11)} ${p(0.2, 8.4)} ${p(0, -2.4)}Z`, INK);
    return craft.line(`M${p(0.88, 1)}L${p(1.15, 1.8)}`, INK, 0.9);
  }
  if (feeling.eyes === 'shut') {
    craft.fill(
      `M${p(-0.02, 0.4)}C${p(0.3, -5)} ${p(0.73, -3.5)} ${p(1.24, 4.4)}C${p(0.71, -0.6)} ${p(0.29, -2)} ${p(-0.02, 0.4)}Z`,
      INK,
    );
    return craft.line(
      `M${p(0.5, -0.7)}L${p(0.57, -3.6)}M${p(0.73, -0.4)}L${p(0.81, -3.1)}M${p(0.95, -0.2)}L${p(1.03, -2.7)}`,
      INK,
      0.8,
    );
  }
  // Carries no closing Z, because it both begins the closed white and is stroked alone as the
  // shadow under the lid.
  const upper = `M${p(0, 0)}C${p(0.13, 0.8 * lid)} ${p(0.52, lid + 0.42 * ink)} ${p(1, ink)}`;
  // The lower lid normally sags, by 1.2 * 2.8 = 3.36 for soft. Corners above 3 turn it upwards
  // into a smiling squint.
  const under = feeling.corners > 3 ? -1.5 : 1.2 * lower;
  const white = `${upper}C${p(0.8, 0.2 * ink - 0.7 * lower)} ${p(0.36, -under)} ${p(0, 0)}Z`;
  craft.fill(white, '#FFFDF6');
  craft.inside(white, () => {
    const radius = iris * 1.08;
    // Gaze is added after the mirroring, so both irises move the same way; positive looks towards
    // the far side.
    const x = side.x + side.way * long * side.centre + feeling.gaze;
    const y = side.y - 0.37 * lid - 0.16 * ink + (feeling.lid < 1 ? (1 - feeling.lid) * -1 : 0);
    const disc = (dx: number, dy: number, share: number, colour: string, tall = 1) =>
      craft.fill(oval(x + dx, y + dy, radius * share * side.iris, radius * share * tall), colour);
    disc(0, 0, 1, mix(woman.iris, '#140807', 0.52), 1.05);
    disc(0, 1.5, 0.72, woman.iris, 0.86);
    disc(0, -0.1, 0.46, '#140807');
    disc(1.7, -2.1, 0.25, '#FFFFFF', 1.05);
    disc(-1.7, 2.4, 0.13, '#FFE8C4');
    craft.line(upper, '#5A2A1C', 1.6);
  });
  craft.line(`M${p(0.06, -0.4)}C${p(0.36, -under)} ${p(0.8, 0.2 * ink - 0.7 * lower)} ${p(1, ink)}`, '#5A2418', 0.8);
  // For fox the near lash reaches 1.42 of the eye's length but the far one about 1.08, which keeps
  // it from running off the face. The near tip also gains a fifth of the rise.
  const [tail, tip] = [1 + tailShare * side.tail, ink + 2.6 + (side.way < 0 ? 0.2 * rise : 0)];
  craft.fill(
    `M${p(-0.06, -1)}C${p(0.12, 0.8 * lid + 0.6 * lash)} ${p(0.58, lid + 0.42 * ink + lash)} ${p(tail, tip)}C${p(0.62, lid + 0.42 * ink + 0.2)} ${p(0.15, 0.8 * lid - 0.4 * lash)} ${p(-0.06, -1)}Z`,
    INK,
  );
  craft.fill(
    `M${p(0.16, 0.8 * lid + 3)}C${p(0.4, lid + 0.32 * ink + 3)} ${p(0.7, 0.8 * lid + 0.7 * ink + 3)} ${p(1.02, ink + 4.8)}C${p(0.7, 0.8 * lid + 0.7 * ink + 3.8)} ${p(0.4, lid + 0.32 * ink + 3.8)} ${p(0.16, 0.8 * lid + 3)}Z`,
    mix(woman.rouge, woman.shade, 0.35),
  );
  craft.line(`M${p(0.86, ink + 1.2)}L${p(1.1, ink + 0.2)}`, INK, 0.9);
}

function paintBrow(craft: Craft, woman: Woman, feeling: Mood, { x, y, way }: Side): void {
  const [above, arch, outer, weight, length] = BROWS[woman.brows];
  // Brows scale with the eye beneath. Long ones begin nearer the nose, short ones further out: 1.3
  // starts at -2.2, moth's 0.76 at 3.2.
  const [from, span] = [-(10 * length - 10.8), EYES[woman.eyes][0] * length];
  const base = above - 0.4 + feeling.brow;
  const p = (share: number, up: number) => at(x + way * (from + span * share), y - base - up);
  // A frown is taken off the inner end: cross, with 6.6, lowers it by 4.62, and shy, with -4.2,
  // lifts it by 2.94.
  const [inner, peak] = [-0.7 * feeling.frown, 0.8 * arch + 0.6];
  // A falling outer end passes on 0.26 of its drop. Worry's arch thus loses 1.3 of 5.08, where a
  // share of 0.9 would take 4.5 and flatten it.
  const far = peak + outer * (outer > 0 ? 0.9 : 0.26);
  const near = peak - 0.12 * feeling.frown;
  craft.fill(
    `M${p(0, inner)}C${p(0.26, near + weight / 2)} ${p(0.62, far + weight / 2)} ${p(1, outer)}C${p(0.62, far - weight / 2)} ${p(0.26, near - weight / 2)} ${p(0, inner)}Z`,
    '#2A1410',
  );
}

/**
 * Points are shares of the half width about x 14.6. The lips reach 1.06 to the near side but 0.9
 * to the far one, since the head is turned. Open mouths return early and ignore the corners.
 */
function paintMouth(craft: Craft, { lips, rouge }: Woman, { corners, mouth, open }: Mood): void {
  const [half, upper, lower, lift] = LIPS[lips];
  const soft = mix(rouge, '#FF5A50', 0.32);
  const width = half * mouth;
  const p = (x: number, up: number) => at(14.6 + x * width, -15.6 - up);
  if (open === 'round') {
    craft.fill(oval(14.6, -14.8, 3.7, 5), soft);
    return craft.fill(oval(14.6, -14.6, 2.2, 3.1), '#5A0E12');
  }
  if (open === 'teeth') {
    craft.fill(
      `M${p(-1.16, 3.4)}C${p(-0.6, 2.7)} ${p(-0.32, 4.5)} ${p(0, 2.7)}C${p(0.3, 4.5)} ${p(0.54, 2.6)} ${p(0.98, 3.4)}C${p(0.78, -5.5)} ${p(0.32, -6.9)} ${p(0, -6.9)}C${p(-0.44, -6.9)} ${p(-0.9, -4.6)} ${p(-1.16, 3.4)}Z`,
      soft,
    );
    return craft.fill(
      `M${p(-0.88, 1.7)}C${p(-0.32, -0.6)} ${p(0.32, -0.6)} ${p(0.72, 1.7)}C${p(0.55, -2.9)} ${p(0.32, -4.1)} ${p(0, -4.1)}C${p(-0.44, -4.1)} ${p(-0.62, -2.8)} ${p(-0.88, 1.7)}Z`,
      '#FFF8EA',
    );
  }
  // Her own lift and the mood add up: cherry rests at 0.4, smiles at 3.29 and sinks to -1.98 when
  // cross.
  const up = lift + corners * 0.85;
  craft.fill(
    `M${p(-1.06, up)}C${p(-0.66, 0.8 * upper)} ${p(-0.3, 1.15 * upper)} ${p(0, 0.72 * upper)}C${p(0.275, 1.15 * upper)} ${p(0.54, 0.8 * upper)} ${p(0.9, up)}C${p(0.3, -0.9)} ${p(-0.3, -0.9)} ${p(-1.06, up)}Z`,
    rouge,
  );
  // Dividing by the width cancels the multiplication in p, so the lower lip is tucked in by 0.8
  // and 0.7 head units however wide the mouth is.
  const [left, right] = [-1.06 + 0.8 / width, 0.9 - 0.7 / width];
  craft.fill(
    `M${p(left, up - 0.4)}C${p(-0.3, -0.7)} ${p(0.3, -0.7)} ${p(right, up - 0.4)}C${p(0.675, -0.85 * lower)} ${p(0.3, -lower)} ${p(0, -lower)}C${p(-0.34, -lower)} ${p(-0.84, -0.85 * lower)} ${p(left, up - 0.4)}Z`,
    soft,
  );
  craft.fill(oval(15.7, -15.6 + 0.5 * lower, 0.22 * width, 0.8), '#FFC8AE');
  const [from, to] = [-1.06 - 0.8 / width, 0.9 + 0.6 / width];
  craft.fill(
    `M${p(from, up + 0.4)}C${p(-0.4, -0.5)} ${p(0.4, -0.4)} ${p(to, up + 0.4)}C${p(0.4, -1.2)} ${p(-0.4, -1.3)} ${p(from, up + 0.4)}Z`,
    '#6A0E14',
  );
  if (corners > 3) craft.line('M3.6 -21.6C4.6 -20 4.8 -19 4.2 -18', '#C0705A', 0.6);
}

const FRECKLES = [
  [-12, -33],
  [-8, -31],
  [-4, -33.4],
  [-9.6, -35],
  [-5.4, -29.6],
  [25, -33],
  [28, -31.4],
  [27.4, -34.6],
] as const;
const SCALES = [
  [-17, -38],
  [-14, -35.6],
  [-18.4, -34],
  [-15.4, -31.6],
  [-11, -33.4],
] as const;
const LIFE: Readonly<Record<string, (craft: Craft) => void>> = {
  mole: (craft) => craft.fill(oval(4.4, -10, 0.9), '#3A1410'),
  tear: (craft) => craft.fill(oval(-9.4, -37.4, 0.95), '#3A1410'),
  freckles: (craft) => craft.fill(FRECKLES.map(([x, y]) => oval(x, y, 0.75)).join(''), '#B8663A'),
  scales: (craft) => craft.fill(SCALES.map(([x, y]) => oval(x, y, 1.3, 1.1)).join(''), '#7FD0C4'),
  soot: (craft) => {
    glow(craft, -12, -24, 7, 4, '#2A1A16', 0.6, -22.9);
    craft.fill('M-18 -22C-13.3 -26.7 -9.3 -25.7 -5 -27C-8.7 -24.3 -12.7 -25.3 -18 -22Z', '#3A2620');
  },
  flour: (craft) => craft.fill(`${oval(-12, -26, 3, 2.4)}${oval(-8, -23.6, 1.6, 1.3)}${oval(-15.4, -23, 1.2, 1)}`, '#FFFFFF'),
};
const SIGNS: Readonly<Record<string, string>> = {
  dot: oval(13.6, -65, 1.9),
  drop: 'M13.6 -71C17 -64.6 16 -61.6 13.6 -61.6C11.2 -61.6 10.2 -64.6 13.6 -71Z',
  moon: 'M9.6 -68C10.4 -62.6 17 -62.6 17.8 -68C17 -60.6 10.4 -60.6 9.6 -68Z',
};

/**
 * A mark such as 'drop red' splits into name and colour, while 'mole' leaves the colour undefined,
 * which LIFE doesn't read. Both tables are tried before the name is taken for a Motif.
 */
function paintMark(craft: Craft, mark: Mark): void {
  const [name, colour] = mark.split(' ');
  if (LIFE[name]) LIFE[name](craft);
  else if (SIGNS[name]) craft.fill(SIGNS[name], colour);
  else punch(craft, name as Motif, { x: 13.6, y: -66, size: 0.21 }, colour, mix(colour, THREAD, 0.6));
}

const STROKES = [
  [-13.3, -31],
  [-9.3, -30.4],
  [-5.3, -30],
  [27.1, -30.4],
  [30.3, -30.8],
] as const;

/** Eyes, brows, nose, mouth and rouge: one picture over the bare face, swapped whole. */
export function paintMood(craft: Craft, woman: Woman, name: MoodName): void {
  const feeling = MOODS[name];
  craft.inside(outlineOf(woman.outline), () => {
    // Stronger blush also spreads: tipsy's 0.69 gives 1.168, which widens the near patch from 15
    // to about 17.5.
    const grow = 1 + (feeling.rouge - 0.27) * 0.4;
    glow(craft, -9, -30, 15 * grow, 9.8 * grow, '#F2604C', feeling.rouge);
    glow(craft, 27, -30, 9.5 * grow, 8.8 * grow, '#F2604C', feeling.rouge);
    // Tied to the name, not to a field of Mood, so a new mood gets this band across the nose by an
    // edit here.
    if (name === 'tipsy') glow(craft, 14, -34, 17, 6, '#F2604C', 0.42);
    if (feeling.strokes)
      craft.fill(
        STROKES.map(
          ([x, y]) =>
            `M${at(x, y)}C${at(x - 0.2, y + 2.3)} ${at(x - 1.6, y + 4.3)} ${at(x - 3, y + 5.6)}C${at(x - 2.6, y + 3.7)} ${at(x - 1.2, y + 1.7)} ${at(x, y)}Z`,
        ).join(''),
        '#D8402E',
      );
  });
  for (const side of SIDES) {
    paintEye(craft, woman, feeling, side);
    paintBrow(craft, woman, feeling, side);
  }
  // Splitting eats the M of the second shape, so it is put back before the fill.
  const [bridge, hook] = NOSES[woman.nose].split(' M');
  craft.fill(bridge, '#C07A54');
  craft.fill(`M${hook}`, '#8A4630');
  paintMouth(craft, woman, feeling);
  // Marks come last and in their listed order, so they lie over rouge and features.
  for (const mark of woman.marks) paintMark(craft, mark);
}
