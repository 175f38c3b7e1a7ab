import { ANKLE, BUILDS, type Build, type BuildName, jointsOf } from './builds';

/**
 * How a body stands. Degrees, forward positive; limbs hang at 0, a forearm counts from the upper arm. Feet are told by where
 * their ankles stand, and the legs follow. All plain numbers, so that one pose can melt into another.
 */
export interface Pose {
  readonly lean: number;
  readonly head: number;
  readonly arm: number;
  readonly forearm: number;
  /** Tilt of the weapon in the world; 0 stands upright. */
  readonly weapon: number;
  readonly farArm: number;
  readonly farForearm: number;
  readonly farWeapon: number;
  /** Units along the pole from one hand to the other, and how firmly (0 to 1) the far hand holds it. */
  readonly grip: number;
  readonly grasp: number;
  readonly foot: number;
  readonly farFoot: number;
  readonly lift: number;
  readonly farLift: number;
  /** Units the hips sink. */
  readonly sink: number;
  /** Units the hips move before the feet. */
  readonly shift: number;
  /** Units the whole body moves. */
  readonly hop: number;
  readonly slide: number;
  readonly stretch: number;
  /** -1 bends the near knee backward. */
  readonly knee: number;
  /** Turns the whole body about its feet. */
  readonly turn: number;
}

type Pair = readonly [near: number, far: number];

const STAND: Pose = {
  lean: 0,
  head: 0,
  arm: 26,
  forearm: 62,
  weapon: 3,
  farArm: 4,
  farForearm: 44,
  farWeapon: 8,
  grip: 0,
  grasp: 0,
  foot: -12,
  farFoot: 18,
  lift: 0,
  farLift: 0,
  sink: 0,
  shift: 0,
  hop: 0,
  slide: 0,
  stretch: 1,
  knee: 1,
  turn: 0,
};

const stance = ([foot, farFoot]: Pair, sink: number, lean: number, rest: Partial<Pose> = {}): Partial<Pose> => ({
  foot,
  farFoot,
  sink,
  lean,
  ...rest,
});

export const STANCES = {
  stand: {},
  firm: stance([-24, 26], 5, -3),
  horse: stance([-38, 44], 27, 3, { knee: -1 }),
  lunge: stance([-56, 34], 20, 12, { head: -6, shift: 6 }),
  crouch: stance([-36, 34], 42, 42, { head: -34, shift: -4, farArm: 74, farForearm: 44 }),
  tiptoe: stance([-8, 30], 6, -7, { head: 4, shift: -6, farLift: 5 }),
  bowed: stance([-19, 24], 15, 4, { knee: -1 }),
  cane: stance([-10, 16], 13, 17, { head: -14 }),
  crane: stance([-2, 22], 2, -5, { head: 2, farLift: 50 }),
  proud: stance([-20, 26], 4, -13, { head: 9, farArm: -46, farForearm: 96 }),
  haul: stance([-62, 22], 24, 36, { head: -26, shift: 12 }),
  accuse: stance([-26, 26], 8, 9, { head: -6, farArm: 88, farForearm: 4 }),
  think: stance([-8, 14], 4, 9, { head: 10, farArm: 30, farForearm: 128 }),
  run: stance([-46, 30], 8, 24, { head: -18, lift: 18, farArm: 52, farForearm: 60 }),
  roar: stance([-22, 28], 12, -9, { head: -16, knee: -1, farArm: 142, farForearm: 22 }),
  seat: stance([6, 40], 54, 6, { head: 2, shift: -18 }),
} as const satisfies Record<string, Partial<Pose>>;
export type Stance = keyof typeof STANCES;

const carry = (arm: number, forearm: number, weapon: number, grip?: number): Partial<Pose> => ({
  arm,
  forearm,
  weapon,
  ...(grip === undefined ? {} : { grip, grasp: 1 }),
});

const CARRIES = {
  plant: carry(36, 54, 3),
  stick: carry(78, 44, 8),
  port: carry(22, 66, 38, -30),
  shoulder: carry(18, 112, -64),
  low: carry(-8, 40, 74, 38),
  trail: carry(-34, 22, -128),
  aloft: carry(184, 6, -52),
  fore: carry(58, 30, 30),
  hang: carry(6, 26, 142),
  high: carry(98, 12, 34),
  rest: carry(34, 34, 177, -6),
  over: carry(40, 58, -7),
} as const satisfies Record<string, Partial<Pose>>;
export type Carry = keyof typeof CARRIES;

/** What the far hand does instead of helping the near one. */
export type Busy = 'free' | 'twin' | 'prop';

/** Things held before the body hang from a bent arm and stand nearly level. */
const HOLDS: Partial<Pose> = { farArm: 34, farForearm: 50, farWeapon: -3, grasp: 0 };

export function restOf(stands: Stance, carries: Carry, busy: Busy): Pose {
  const pose = { ...STAND, ...STANCES[stands], ...CARRIES[carries] };
  return busy === 'prop' ? { ...pose, ...HOLDS } : busy === 'twin' ? { ...pose, grasp: 0 } : pose;
}

/** A far hand that holds something of its own can't help with the pole. */
export const keepBusy = (pose: Pose, busy: Busy): Pose => (busy === 'free' ? pose : { ...pose, grasp: 0 });

const DEGREE = Math.PI / 180;
const cos = (degrees: number) => Math.cos(degrees * DEGREE);
const sin = (degrees: number) => Math.sin(degrees * DEGREE);
const acos = (value: number) => Math.acos(Math.min(1, Math.max(-1, value))) / DEGREE;

/** Two bones of a limb that reach for a point: the upper one's angle and the lower one's, counted from it. Hanging is 0. */
function reach(x: number, y: number, upper: number, lower: number, bend: number): Pair {
  const way = Math.min(Math.hypot(x, y), (upper + lower) * 0.999);
  const toward = Math.atan2(x, -y) / DEGREE;
  const first = acos((upper ** 2 + way ** 2 - lower ** 2) / (2 * upper * way));
  const second = 180 - acos((upper ** 2 + lower ** 2 - way ** 2) / (2 * upper * lower));
  return [toward + first * bend, -second * bend];
}

/** A foot that trails behind stands on its toes, one that is lifted hangs. */
function footOf(x: number, root: number, lift: number, leg: number) {
  const toes = Math.max(0, (root - x) / leg - 0.3) * 130;
  return {
    y: ANKLE + (toes ? 26 * sin(toes) + ANKLE * (cos(toes) - 1) : 0) + lift * 1.3,
    angle: Math.min(80, toes + lift * 0.9),
  };
}

export type Joint = `${string}.${'angle' | 'x' | 'y' | 'scaleX' | 'scaleY'}`;

/** Where the near hand holds its weapon, in the trunk's space. */
function gripOf({ arm, forearm }: Pose, build: Build): Pair {
  const { shoulder, upperArm, forearm: lower } = jointsOf(build);
  const wrist = arm + forearm;
  return [
    shoulder[0] + sin(arm) * upperArm + sin(wrist) * (lower + 5),
    shoulder[1] - cos(arm) * upperArm - cos(wrist) * (lower + 5),
  ];
}

/** A point on the weapon, so many units above the grip, in the space of the body. */
export function onWeapon(pose: Pose, name: BuildName, above: number): Pair {
  const [x, y] = gripOf(pose, BUILDS[name]);
  const joints = solve(pose, name);
  return [
    joints['hip.x'] + x * cos(pose.lean) + y * sin(pose.lean) + sin(pose.weapon) * above + pose.slide,
    joints['hip.y'] - x * sin(pose.lean) + y * cos(pose.lean) + cos(pose.weapon) * above + pose.hop,
  ];
}

/** What a pose means for a body's joints; degrees counter-clockwise, y upward. */
export function solve(pose: Pose, name: BuildName): Record<Joint, number> {
  const build = BUILDS[name];
  const at = jointsOf(build);
  const leg = at.thigh + at.shin;
  // Wide bodies and long legs take wider steps.
  const step = 0.95 * build.leg[0] + 0.28 * build.wide - 0.23;
  const roots = [pose.shift + at.leg[0], pose.shift + at.farLeg[0]];
  const ankles = [pose.foot * step, pose.farFoot * step];
  const feet = [footOf(ankles[0], roots[0], pose.lift, leg), footOf(ankles[1], roots[1], pose.farLift, leg)];
  const heights = feet.map(({ y }, i) => y + Math.sqrt(Math.max(0, (0.99 * leg) ** 2 - (ankles[i] - roots[i]) ** 2)));
  const root = Math.max(ANKLE + 16, Math.min(...heights) - pose.sink);
  const [near, far] = feet.map(({ y }, i) => reach(ankles[i] - roots[i], y - root, at.thigh, at.shin, i ? 1 : pose.knee));
  const hip = root - at.leg[1];

  let { farArm, farForearm } = pose;
  if (pose.grasp > 0) {
    const [x, y] = gripOf(pose, build);
    const tilt = pose.weapon - pose.lean;
    const [armAngle, foreAngle] = reach(
      x + sin(tilt) * pose.grip - at.farShoulder[0],
      y + cos(tilt) * pose.grip - at.farShoulder[1],
      at.upperArm,
      at.forearm + 6,
      -1,
    );
    farArm += (armAngle - farArm) * pose.grasp;
    farForearm += (foreAngle - farForearm) * pose.grasp;
  }
  const skirt = 1.7 - 0.22 * (ankles[0] + ankles[1] - 2 * pose.shift) - 0.08 * pose.lean;
  // Whoever lies throws a long shadow where the body is, not where the feet stand.
  const flat = sin(pose.turn);
  const shade = build.size * Math.max(0.4, 1 - (Math.max(0, pose.hop) * (1 - flat)) / 130);
  return {
    'ground.x': (pose.slide + pose.shift * 0.5 - flat * at.tall) * build.size,
    'ground.scaleX': shade * (1 + flat * 0.6),
    'ground.scaleY': shade,
    'body.angle': pose.turn,
    'body.x': pose.slide * build.size,
    'body.y': pose.hop * build.size,
    'body.scaleX': build.size / Math.sqrt(pose.stretch),
    'body.scaleY': build.size * pose.stretch,
    'hip.x': pose.shift,
    'hip.y': hip,
    'torso.angle': -pose.lean,
    'head.angle': 0.35 * pose.lean - pose.head,
    // Flags on the back stay upright when their bearer lies down.
    'flags.angle': -pose.turn * 0.8,
    'plumes.angle': -pose.turn * 0.7,
    'arm.angle': pose.arm,
    'forearm.angle': pose.forearm,
    'pauldron.angle': pose.arm * 0.35,
    'weapon.angle': -pose.weapon,
    'fararm.angle': farArm,
    'farforearm.angle': farForearm,
    'farweapon.angle': -pose.farWeapon,
    'leg.angle': near[0],
    'shin.angle': near[1],
    'foot.angle': -feet[0].angle,
    'farleg.angle': far[0],
    'farshin.angle': far[1],
    'farfoot.angle': -feet[1].angle,
    'skirt.angle': -Math.max(-12, Math.min(12, skirt)),
    // Long hems would sink into the ground when the knees bend.
    'skirt.scaleY': Math.min(1, hip / at.tall),
    'plate.angle': near[0] * 0.6,
    'farplate.angle': far[0] * 0.6,
  };
}

/** A pose between two others. */
export function between(from: Pose, to: Pose, share: number): Pose {
  const result = { ...from } as Record<keyof Pose, number>;
  for (const key of Object.keys(from) as (keyof Pose)[]) result[key] = from[key] + (to[key] - from[key]) * share;
  // A knee bends one way or the other.
  result.knee = share < 0.5 ? from.knee : to.knee;
  return result;
}
