/*
 * Draws a woman's arm in pieces (upper arm, close forearm or hanging sleeve, hand), each in the
 * coordinates of its own joint with y running down. The shapes are path strings laid one over
 * another, so the order of the calls decides what covers what. paintSleeve works the forearm's
 * angle into its points itself, because the cuff has to hang down whatever the arm does. roomOf
 * repeats that geometry to size the sleeve's box, and both lean on CUFFS, SLIDE and raisedAt, so
 * they must change together.
 */
import { type Box, type Craft, GOLD, INK, mix } from './craft';
import { at, between, type Curve, cord, FUR, fur, pointOn, punch, reversed, silk, THREAD, wayOf } from './womansilk';
import type { Dress, Hand, Silks, Sleeve } from './women';

/** Arms on the far side are shaded with the dress's own deep colour: black would turn pale silk grey. */
export function shaded({ main, deep, pale, trim, second, skirt, skirtDeep, thread }: Silks): Silks {
  // The trim and second colours may be far from the dress's deep one, so they darken toward one
  // fixed brown instead. The result is a new object even where colours stay the same, and the
  // painters below rely on that to tell a shaded arm from a plain one.
  const dim = (colour: string) => mix(colour, '#2A0A08', 0.19);
  return {
    main: mix(main, deep, 0.3),
    deep,
    pale: mix(pale, deep, 0.22),
    trim: dim(trim),
    second: dim(second),
    skirt,
    skirtDeep,
    thread,
  };
}
export const shadedSkin = (skin: string) => mix(skin, '#CE956F', 0.3);

/**
 * These must be keys of CUFFS as well: roomOf and paintSleeve cast the sleeve to such a key, and a
 * name without a length there would turn the coordinates into NaN.
 */
export const HANGING: readonly Sleeve[] = ['wide', 'bell', 'grand', 'water'];

/** The upper arm, from the shoulder. */
export function paintArm(craft: Craft, dress: Dress, silks: Silks, skin: string): void {
  const { sleeve } = dress;
  const bare = sleeve === 'bracer' || sleeve === 'bare';
  // Half-widths of the arm: a is its right edge at y 16, b both edges at the elbow, y 40. The end
  // is a curve whose control points lie b lower, so with b = 4.7 the rounding reaches about y
  // 43.5.
  const [a, b] = bare ? [5.3, 4.7] : HANGING.includes(sleeve) ? [8.2, 7.6] : [6.6, 6];
  const shape = `M-6 2C-6.8 -6 -0.6 -10.6 7 -10.4C9.4 -8 7.8 2 ${a} 16C${a + 0.2} 26 ${b} 34 ${b} 40C${b} ${40 + b} ${-b} ${40 + b} ${-b} 40C${-b - 0.4} 24 -5.6 12 -6 2Z`;
  silk(craft, shape, {
    colour: bare ? skin : silks.main,
    light: bare ? 0.02 : 0.28,
    dark: bare ? 0.06 : 0.2,
    plain: bare,
    shadow: true,
  });
  // The whole arm was painted as skin, so the cloth is added as a short cap over the shoulder,
  // with a gold hem and an armlet at y 25.
  if (bare) {
    silk(craft, 'M-6.6 -4C-6.4 -11.6 6 -12 7.6 -4.6C8.4 3 7.4 8 7 12Q0 16 -6.4 12C-7 7 -7 2 -6.6 -4Z', {
      colour: silks.main,
      dark: 0.35,
    });
    cord(craft, 'M-6 11.6Q0 15 6.6 11.6', GOLD, 2.2);
    cord(craft, 'M-5 25L5.2 25', GOLD, 2);
  } else {
    // The comparison is by identity: silks that came through shaded are another object than
    // dress.silks, so the motif is dimmed on that arm. Passing a mere copy of the dress's silks
    // would dim it too.
    punch(
      craft,
      dress.motif,
      { x: 0.4, y: 10, size: 0.24, turn: 12 },
      mix(THREAD, silks.deep, silks === dress.silks ? 0 : 0.2),
      mix(silks.trim, THREAD, 0.2),
    );
    craft.line('M-5 22C-1 27 3 28 7 25M-5 31C0 34 4 34 7 31', mix(silks.main, silks.deep, 0.6), 0.8);
  }
  craft.bead(-0.6, -1.6, 1.6, GOLD);
}

/** The forearm in what fits it closely; it hangs from the elbow. */
export function paintForearm(craft: Craft, sleeve: Sleeve, { main, deep, trim }: Silks, skin: string): void {
  const flesh = 'M-5 0C-5.6 -5 5.6 -5 5 0L3.4 37L-3.4 37Z';
  // These two cover the forearm, so no skin is painted under them. Every other sleeve starts from
  // bare flesh, and one without a case below, such as 'wide', gets just that and the elbow's bead.
  if (sleeve === 'narrow' || sleeve === 'fur') {
    silk(craft, 'M-6.2 0C-6.6 -6 6.6 -6 6.2 0L4.6 36L-4.6 36Z', { colour: main, light: 0.25, dark: 0.25 });
    craft.line('M-5 8C-1 11 2 10 4.6 8M-4.6 16C-1 19 2 18 4 16', mix(main, deep, 0.6), 0.8);
    if (sleeve === 'fur')
      fur(
        craft,
        [
          [-4.4, 31, 3.4],
          [4.4, 31, 3.4],
          [-3.4, 35.6, 3.4],
          [3.4, 35.6, 3.4],
          [0, 32, 4],
        ],
        FUR,
      );
    else {
      cord(craft, 'M-4.6 33L4.6 33', trim, 5.4);
      craft.line('M-4.2 33L4.2 33', THREAD, 0.9);
    }
  } else {
    silk(craft, flesh, { colour: skin, light: 0.02, dark: 0.06, plain: true });
    if (sleeve === 'rolled') {
      silk(craft, 'M-8 -1C-8.4 -9 8.4 -9 8 -1L8 9L-8 9Z', { colour: main, light: 0.25, dark: 0.2 });
      cord(craft, 'M-7.6 8.6L7.6 8.6', trim, 3.4);
    }
    // The guard begins near y 10 and ends at 36, just short of the flesh at 37, so a rim of skin
    // stays visible at the wrist.
    if (sleeve === 'bracer') {
      silk(craft, 'M-5 13C-4 9 4 9 5 13L4.5 36L-4.5 36Z', {
        colour: deep,
        light: 0.2,
        dark: 0.3,
        trim: GOLD,
        hem: 1.3,
        plain: true,
      });
      craft.line('M-3 18L3 20M-3 24L3 26M-3 30L3 32', THREAD, 0.9);
    }
    if (sleeve === 'bare')
      for (const [y, colour] of [
        [34, GOLD],
        [30, '#3C8FA8'],
        [26.4, GOLD],
      ] as const)
        cord(craft, `M-4 ${y}L4 ${y}`, colour, 1.8);
  }
  craft.bead(0, 0, 1.9, GOLD, 0.9);
}

/** How far a cuff hangs from the wrist. */
const CUFFS = { wide: 48, bell: 27, grand: 68, water: 38 } as const;
/** How high the hand is raised, from 0 to 1: the cuff then slides toward the elbow. */
const raisedAt = (degrees: number) => Math.min(1, Math.max(0, (Math.abs(degrees) - 95) / 60));
/**
 * The longest way the cuff slides. At 125 degrees raisedAt gives (125 - 95) / 60 = 0.5, so the
 * cuff moves 7.85 and sits 28.15 from the elbow instead of 36.
 */
const SLIDE = 15.7;

/** Room for a sleeve that hangs from an arm at this angle. */
export function roomOf(sleeve: Sleeve, degrees: number): Box {
  // The box holds left, top, right and foot as edges measured from the elbow, not a width and
  // height. For 'wide' at 0 degrees the cuff is at x 0, y 36, the foot is 36 + 48 + 18 = 102, and
  // the result is [-30, -14, 30, 102].
  const [turn, raised] = [(degrees * Math.PI) / 180, raisedAt(degrees)];
  const along = 36 - SLIDE * raised;
  const [x, y] = [Math.sin(turn) * 38, Math.cos(turn) * along];
  // The water silk reaches 65 to the right of the cuff when the arm is raised and some 136 below
  // it, hence the extra room for that sleeve.
  const [fall, wide] = sleeve === 'water' ? [150, 72] : [0, 30];
  // Follows qy in paintSleeve, with 18 to spare for the hem. A change to the drop or to the 0.74
  // there belongs here too, or the sleeve outgrows its box.
  const foot = y + CUFFS[sleeve as keyof typeof CUFFS] + 18 + 0.74 * SLIDE * raised + fall;
  return [Math.min(-18, x - 30), Math.min(-14, Math.cos(turn) * 38 - 14), Math.max(18, x + wide), Math.max(18, foot)].map(
    Math.round,
  ) as unknown as Box;
}

/**
 * A wide sleeve for one angle of the forearm (0 hangs, 90 points forward): whatever the arm does, the cuff hangs down, and it
 * slides toward the elbow when the hand is raised.
 */
export function paintSleeve(craft: Craft, dress: Dress, silks: Silks, degrees: number): void {
  const sleeve = dress.sleeve as keyof typeof CUFFS;
  const turn = (degrees * Math.PI) / 180;
  // u points along the forearm and n across it. At 0 degrees u is (0, 1) and n is (1, 0); at 90
  // they are (1, 0) and (0, -1), so a positive "across" is then the upper side of the arm.
  const [ux, uy, nx, ny] = [Math.sin(turn), Math.cos(turn), Math.cos(turn), -Math.sin(turn)];
  const raised = raisedAt(degrees);
  const slide = SLIDE * raised;
  const drop = CUFFS[sleeve];
  /** Along the arm from the elbow, and across it. */
  const arm = (along: number, across: number, dx = 0, dy = 0) =>
    [ux * along + nx * across + dx, uy * along + ny * across + dy] as const;
  const [px, py] = arm(36 - slide, 4.6);
  // For an arm that points up and backward the sideways shift of the cuff is mirrored, so the cuff
  // spreads outward on that side as well, not back over the arm.
  const side = uy < 0 && ux < 0 ? -1 : 1;
  // The lower corner of the cuff. For 'wide' it lies at about (-13.2, 84) when the arm hangs; at
  // 90 degrees uy is 0, so it falls straight below p, from (36, -4.6) to (36, 43.4).
  const [qx, qy] = [px - uy * drop * 0.37 * side, py + drop + 0.74 * slide];
  // The edge of the cuff from p down to q, bowed sideways by the bulge. The ends stay fixed, so
  // curves with different bulges meet at both corners.
  const cuff = (bulge: number): Curve => [
    px,
    py,
    px + (qx - px) * 0.29 + bulge,
    py + (qy - py) * 0.29,
    px + (qx - px) * 0.71 + bulge * 0.8,
    py + (qy - py) * 0.71,
    qx,
    qy,
  ];
  const p = ([x, y]: readonly [number, number]) => at(x, y);
  const [ax, ay] = arm(-4, -7);
  // The back of the sleeve starts behind the elbow and moves toward (-9, 12), a point that does
  // not turn with the arm, as the hand rises. The cloth then hangs below the elbow.
  const [ex, ey] = [ax + (-9 - ax) * raised, ay + (12 - ay) * raised];
  const mouth = cuff(3 * ux);
  // Runs from the elbow to the cuff, down the mouth, back along the lower edge and round the
  // elbow. The slice drops the leading M of the mouth's path, since a new M would break the
  // outline in two.
  const shape = `M${p(arm(-2, 7))}L${wayOf(mouth).slice(1)}C${at(qx - 18.4 * ux - 2, qy + 0.1 * drop - 7.5 * uy)} ${at(ex - 3, ey + drop / 2)} ${at(ex, ey)}C${p(arm(-9, -5))} ${p(arm(-9, 5))} ${p(arm(-2, 7))}Z`;
  // The lining comes first, so the sleeve covers all but the part that bulges past its mouth. With
  // the arm hanging ux is 0, both curves fall together and no lining shows.
  silk(craft, `${wayOf(cuff(12 * ux))}${wayOf(reversed(cuff(-1.5 * ux)), 'L')}Z`, {
    colour: mix(silks.second, silks.deep, 0.2),
    light: 0.1,
    dark: 0.2,
    plain: true,
  });
  silk(craft, shape, {
    colour: silks.main,
    light: 0.28,
    dark: 0.24,
    shadow: true,
    within: () => {
      const [sx, sy] = arm(-2, -4);
      const folds = [0.32, 0.56, 0.8].map((share) => {
        const [x, y] = pointOn(mouth, share);
        return `M${at(sx, sy)}Q${at((sx + x) / 2, (sy + y) / 2 + drop * 0.09)} ${at(x, y)}`;
      });
      craft.line(folds.join(''), mix(silks.main, silks.deep, 0.55), 0.9);
      const lit = silks === dress.silks ? silks.thread : mix(silks.thread, silks.deep, 0.2);
      // Only 'wide' (48) and 'grand' (68) are long enough for motifs. Both lie on the line from
      // the elbow to one point of the mouth, lowered by a share of the drop.
      if (drop > 40)
        for (const [share, size] of [
          [0.6, drop > 60 ? 0.5 : 0.38],
          [0.2, 0.24],
        ] as const) {
          const [x, y] = pointOn(mouth, 0.62);
          punch(
            craft,
            dress.motif,
            { x: sx + (x - sx) * share, y: sy + (y - sy) * share + drop * 0.16, size, turn: 14 },
            lit,
            mix(silks.trim, THREAD, 0.2),
          );
        }
      const hem = drop > 60 ? 15 : 12;
      craft.line(wayOf(mouth), INK, hem + 2.2);
      craft.line(wayOf(mouth), silks.trim, hem);
      // Small drawings leave out the stitches. The return stands before the dash is set, so the
      // brush keeps no dash; anything meant for each size has to go above it.
      if (craft.size !== 'full') return;
      craft.brush.setLineDash([0.01, 4.8]);
      craft.line(wayOf(mouth), THREAD, 1.8);
      craft.brush.setLineDash([]);
    },
  });
  craft.bead(0, 0, 1.9, GOLD, 0.9);
  // Painted after the sleeve and outside its shape, because this silk runs far below the cuff.
  if (sleeve === 'water') paintWater(craft, [px, py + 2], [qx, qy], degrees, silks);
}

/** White silk that runs out of an actress's sleeve like water. */
function paintWater(
  craft: Craft,
  [px, py]: readonly [number, number],
  [qx, qy]: readonly [number, number],
  degrees: number,
  { trim, second }: Silks,
): void {
  // A plain switch at 80 degrees between two drawn falls, unlike the gradual raisedAt, which also
  // ignores the sign of the angle.
  const raised = degrees > 80;
  const left: Curve = raised
    ? [qx, qy, qx + 15, qy - 30, qx + 3, qy + 30, qx + 21, qy + 102]
    : [qx, qy - 2, qx + 10, qy + 29, qx - 30, qy + 49, qx - 9, qy + 107];
  const right: Curve = raised
    ? [px, py, px + 59, py - 23, px + 53, py + 63, px + 65, py + 135]
    : [px, py + 2, px + 16, py + 38, px - 18, py + 80, px + 12, py + 136];
  const [a, b] = [[left[6], left[7]] as const, [right[6], right[7]] as const];
  // Four scallops between the lower ends of the two edges. Each takes a quarter of the way with
  // its control point in the middle and 6 lower: the first bends at 1/8 and ends at 1/4.
  const hem = [1, 2, 3, 4].map(
    (i) =>
      `Q${at(a[0] + ((b[0] - a[0]) * (i - 0.5)) / 4, a[1] + ((b[1] - a[1]) * (i - 0.5)) / 4 + 6)} ${at(a[0] + ((b[0] - a[0]) * i) / 4, a[1] + ((b[1] - a[1]) * i) / 4)}`,
  );
  silk(craft, `${wayOf(left)}${hem.join('')}${wayOf(reversed(right), 'L')}Z`, {
    colour: '#FFFAF2',
    light: 0.02,
    dark: 0.05,
    shadow: true,
    within: () => {
      craft.line([0.18, 0.34, 0.5, 0.66, 0.82].map((share) => wayOf(between(left, right, share))).join(''), '#D9C6D6', 0.8);
      craft.line(`M${at(a[0], a[1] - 8)}L${at(b[0], b[1] - 8)}`, trim, 2.4);
      craft.line(`M${at(a[0], a[1] - 13)}L${at(b[0], b[1] - 13)}`, second, 1.4);
    },
  });
}

/**
 * Leaving out 'fist' makes the compiler ask for fingers for any other hand added to the type; the
 * fist has its own branch in paintHand.
 */
const FINGERS: Record<Exclude<Hand, 'fist'>, readonly string[]> = {
  hold: ['M-2.4 5C-5 8 -6 10 -5.6 14', 'M-1 6C-3 10 -2 13 0 16', 'M1.4 5C4 8 4 12 3 16', 'M2.4 3C6 6 6 11 3.6 16'],
  open: [
    'M-2.6 5C-4.4 9 -4.6 12 -4 16',
    'M-0.8 6C-1.8 11 -1.6 14 -0.6 18',
    'M1.4 6C1.6 11 2 14 2.8 17',
    'M2.6 3C6 5 7.4 8 7.4 11',
  ],
  orchid: ['M-2 6C-5 10 -6.6 13 -6 17', 'M-0.6 7C-2 12 -2 15 0 18.6', 'M2 6C4.6 9 4.4 11 2.4 13.4', 'M1.6 4C6 7 9 8 11.6 6'],
};
export function paintHand(craft: Craft, hand: Hand, skin: string): void {
  if (hand === 'fist') {
    silk(craft, 'M-3.4 -2C-4.2 3 -5.4 6 -4.8 9.4C-4 13.4 3.4 13.8 5 10C6 6 4.4 2 3.4 -2Z', {
      colour: skin,
      light: 0.02,
      dark: 0.05,
      edge: 1.2,
      plain: true,
    });
    return craft.line(
      'M-4.4 8.6C-1.4 7 2 7.2 4.6 8.8M-4.6 5.6C-2 4.2 1.6 4.2 4.4 5.6M-3.6 11.2C-1 10.2 2 10.4 4 11.6',
      '#8A4630',
      0.7,
    );
  }
  // Fingers go first, so the palm covers their roots.
  for (const finger of FINGERS[hand]) cord(craft, finger, skin, 2.2, 0.75);
  silk(craft, 'M-2.8 -2C-3.8 2 -4.2 5 -3 7.6C-1 9.4 2.5 9 3.3 6.6C4 4 3.4 1 2.8 -2Z', {
    colour: skin,
    light: 0.02,
    dark: 0.04,
    edge: 0,
    plain: true,
  });
  // The palm was painted without an edge; inking just its sides keeps a line from crossing the
  // wrist or the roots of the fingers.
  craft.line('M-2.8 -2C-3.8 2 -4.2 5 -3.4 7M2.8 -2C3.1 0 3.5 1.3 3.7 2.7', INK, 0.9);
}
