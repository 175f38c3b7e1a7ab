/*
 * Holds the timing and key poses of a normal attack for each of eight fighting styles, as constant
 * data built once at load. The frames helper turns frame counts into seconds, and pose turns a
 * compact row of numbers into a Partial<Pose>, so the table below reads as columns of angles and
 * offsets. BLOWS joins the two per style, checked against Blow, and Family takes its names from
 * the table's keys, so a new entry widens that type by itself.
 */
import type { Pose } from './poses';

/**
 * Seconds from the start of a normal attack. All fall on whole frames: otherwise the streak behind a blade would appear before
 * the blade gets there.
 */
interface Timing {
  /**
   * In each family below the five marks rise strictly from woundUp to atRest. A new row has to
   * keep that order; two equal marks would leave a phase of no duration.
   */
  readonly woundUp: number;
  readonly letGo: number;
  readonly lands: number;
  readonly heldUntil: number;
  readonly atRest: number;
}

export interface Blow {
  readonly timing: Timing;
  readonly windup: Partial<Pose>;
  /** The pose just before the blow is let go. If it's left out, the figure winds up a little further instead. */
  readonly brink?: Partial<Pose>;
  readonly strike: Partial<Pose>;
  /**
   * In no family is the slide here smaller than in the strike: the blade goes from 30 to 33, the
   * heavy weapon stays at 50.
   */
  readonly follow: Partial<Pose>;
}

export const FRAME = 1 / 60;
/**
 * The arguments are frames counted from the start of the attack, not lengths of phases. The
 * blade's 12, 16, 20, 30, 48 become 0.2, about 0.267, about 0.333, 0.5 and 0.8 seconds, so four
 * frames pass between letGo and lands.
 */
const frames = (woundUp: number, letGo: number, lands: number, heldUntil: number, atRest: number): Timing => ({
  woundUp: woundUp * FRAME,
  letGo: letGo * FRAME,
  lands: lands * FRAME,
  heldUntil: heldUntil * FRAME,
  atRest: atRest * FRAME,
});

/**
 * The labels fit the two feet. The near arm uses the same type for its upper arm and forearm, in
 * that order.
 */
type Pair = readonly [near: number, far: number];
/** The far arm: its two angles and the tilt of its own weapon, or a single number for where that hand holds the pole. */
type Far = readonly [upper: number, fore: number, tilt?: number] | number;

/**
 * The type of far picks the branch. The pole's windup passes 58, which gives grip 58, grasp 1 and
 * fixed far arm angles of 34 and 50; the blade's passes [82, 16], which gives those two angles,
 * grasp 0 and a farWeapon of -3, since no tilt is named. Because rest is spread last, it can
 * override the zeros of lift and farLift; slide, stretch and hop are present only if rest names
 * them.
 */
const pose = (
  lean: number,
  head: number,
  [arm, forearm]: Pair,
  weapon: number,
  far: Far,
  [foot, farFoot]: Pair,
  sink: number,
  shift: number,
  rest: Partial<Pose> = {},
): Partial<Pose> => ({
  lean,
  head,
  arm,
  forearm,
  weapon,
  ...(typeof far === 'number'
    ? { grip: far, grasp: 1, farArm: 34, farForearm: 50 }
    : { farArm: far[0], farForearm: far[1], farWeapon: far[2] ?? -3, grasp: 0 }),
  foot,
  farFoot,
  lift: 0,
  farLift: 0,
  sink,
  shift,
  ...rest,
});

/** How each kind of weapon strikes. */
export const BLOWS = {
  blade: {
    timing: frames(12, 16, 20, 30, 48),
    windup: pose(-22, -10, [160, 36], -96, [82, 16], [-40, 16], 12, -26, { farLift: 18 }),
    strike: pose(30, -14, [82, 2], 100, [-66, 10], [-78, 66], 5, 14, { slide: 30, stretch: 1.03 }),
    follow: pose(38, -14, [46, 6], 138, [-86, 10], [-78, 66], 9, 18, { slide: 33 }),
  },
  pole: {
    timing: frames(13, 17, 20, 30, 48),
    windup: pose(-22, 2, [-92, 62], 80, 58, [-50, 18], 22, -36, { farLift: 24, stretch: 0.97 }),
    strike: pose(34, -22, [74, 12], 90, -34, [-84, 68], 4, 18, { slide: 40, stretch: 1.02 }),
    follow: pose(36, -22, [70, 12], 93, -34, [-84, 68], 7, 20, { slide: 42 }),
  },
  heavy: {
    timing: frames(16, 24, 28, 42, 62),
    windup: pose(-28, -2, [170, 24], -82, -26, [-34, 26], 22, -16, { stretch: 0.95 }),
    brink: pose(-24, -8, [168, 16], -70, -26, [-30, 30], 6, 0, { lift: 26, farLift: 34, hop: 46, slide: 20, stretch: 1.06 }),
    strike: pose(48, -26, [66, 2], 112, -26, [-62, 58], 20, 6, { slide: 50, stretch: 0.93 }),
    follow: pose(40, -18, [64, 6], 108, -26, [-62, 58], 14, 6, { slide: 50 }),
  },
  twin: {
    timing: frames(11, 17, 22, 31, 49),
    windup: pose(-14, -8, [-70, -10], -110, [150, 30, -80], [-34, 16], 14, -20, { farLift: 14 }),
    brink: pose(24, -14, [-92, -6], -120, [88, 2, 96], [-52, 46], 10, 8, { slide: 24 }),
    strike: pose(30, -18, [92, 2], 88, [-80, 4, -104], [-78, 64], 6, 16, { slide: 50, stretch: 1.03 }),
    follow: pose(32, -16, [124, 6], 44, [-94, 4, -120], [-78, 64], 9, 18, { slide: 53 }),
  },
  shield: {
    timing: frames(13, 17, 22, 32, 52),
    windup: pose(14, -6, [-56, 24], -70, [20, 84], [-46, 12], 28, -24, { farLift: 10, stretch: 0.96 }),
    strike: pose(34, -26, [-80, 10], -96, [92, 0], [-80, 50], 6, 26, { slide: 66, stretch: 1.04 }),
    follow: pose(18, -14, [-46, 22], -70, [80, 18], [-58, 54], 14, 14, { slide: 68 }),
  },
  bow: {
    timing: frames(16, 26, 29, 37, 52),
    windup: pose(-10, 4, [100, 0], 0, [-80, 164], [-50, 36], 6, -10),
    brink: pose(-14, 7, [104, 0], 0, [-84, 166], [-50, 36], 9, -15),
    strike: pose(2, -6, [90, 0], 26, [-112, 30], [-50, 36], 4, 0),
    follow: pose(6, -6, [80, 6], 40, [-98, 20], [-50, 36], 4, 3),
  },
  hurl: {
    timing: frames(13, 17, 20, 30, 49),
    windup: pose(-28, 6, [-104, -16], -100, [104, 0], [-38, 24], 10, -28, { farLift: 34 }),
    strike: pose(36, -24, [104, 0], 80, [-78, 8], [-74, 42], 6, 26, { lift: 26, slide: 18, stretch: 1.03 }),
    follow: pose(46, -28, [58, 8], 122, [-96, 8], [-66, 42], 8, 30, { lift: 44, slide: 20 }),
  },
  spell: {
    timing: frames(14, 24, 29, 43, 62),
    windup: pose(20, 16, [-34, 104], -48, [-36, 100], [-20, 20], 26, -8, { stretch: 0.96 }),
    brink: pose(-18, -12, [156, 14], -30, [128, 16], [-14, 20], 0, -6, { lift: 12, farLift: 8, hop: 8, stretch: 1.05 }),
    strike: pose(20, -14, [90, 2], 74, [108, -4], [-50, 44], 4, 12, { slide: 14 }),
    follow: pose(13, -10, [82, 8], 66, [94, 2], [-50, 44], 3, 10, { slide: 14 }),
  },
} as const satisfies Record<string, Blow>;
export type Family = keyof typeof BLOWS;
