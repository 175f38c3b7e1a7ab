import type { Ease, FigureAnimation, Key } from '../../engine/figuredata';

/** Degrees, forward positive; limbs hang at 0 and a forearm or shin counts from the limb above it. */
export interface Pose {
  readonly lean: number;
  readonly head: number;
  readonly arm: readonly [upper: number, fore: number];
  /** Held in the world, not on the arm. */
  readonly weapon: number;
  readonly farArm: readonly [upper: number, fore: number];
  readonly leg: readonly [thigh: number, shin: number];
  readonly farLeg: readonly [thigh: number, shin: number];
  readonly skirt: number;
  /** Units the hips sink. */
  readonly drop: number;
  /** Turns the whole figure about its feet. */
  readonly body?: number;
  readonly shift?: number;
  readonly rise?: number;
  /** Back flags fold with it, forward positive. */
  readonly flags?: number;
  readonly plumes?: number;
}

const pose = (
  lean: number,
  head: number,
  arm: readonly [number, number],
  weapon: number,
  farArm: readonly [number, number],
  leg: readonly [number, number],
  farLeg: readonly [number, number],
  skirt: number,
  drop: number,
  body = 0,
  rest: Partial<Pose> = {},
): Pose => ({ lean, head, arm, weapon, farArm, leg, farLeg, skirt, drop, body, ...rest });

export const POSES = {
  idle: pose(0, 0, [26, 62], 3, [4, 44], [-9, 0], [13, -4], 0, 0),
  walk1: pose(5, -2, [34, 54], 12, [-24, 36], [30, -4], [-24, -22], -6, 2),
  walk2: pose(5, -2, [28, 58], 10, [0, 40], [2, -2], [18, -50], -5, -3),
  walk3: pose(5, -2, [22, 62], 12, [24, 36], [-24, -22], [30, -4], -6, 2),
  walk4: pose(5, -2, [28, 58], 10, [0, 40], [18, -50], [2, -2], -5, -3),
  windup: pose(-14, -2, [206, -6], -40, [58, 30], [-30, -6], [26, -30], 6, 6, 0, { shift: -10, flags: -6 }),
  strike: pose(22, -14, [78, 10], 102, [-58, 16], [-44, -10], [54, -46], -16, 20, 0, { flags: 10 }),
  drawn: pose(-6, 2, [86, 2], 4, [-88, 164], [-26, 0], [28, -10], 2, 6),
  gather: pose(9, 8, [10, 70], 10, [-36, 74], [-20, -14], [28, -34], -6, 10),
  cast: pose(-7, -4, [22, 64], 4, [84, 8], [-14, -8], [40, -56], 5, -4),
  hurt: pose(-22, 20, [-2, 34], -62, [70, 52], [14, -40], [40, -10], 14, 4, -5, { flags: -8 }),
  topple: pose(-16, 18, [50, 30], 30, [60, 40], [20, -40], [44, -30], 10, 0, -42, { shift: 35, rise: 7, flags: 20, plumes: 20 }),
  fallen: pose(-6, -10, [34, 26], 84, [-30, 24], [16, -26], [34, -62], 4, 0, -84, {
    shift: 70,
    rise: 14,
    flags: 64,
    plumes: 104,
  }),
  dip: pose(10, 10, [30, 60], 10, [10, 50], [26, -46], [34, -52], -4, 14),
  victory: pose(-6, -10, [84, 64], 8, [-30, 96], [-12, 0], [26, -10], 4, 0),
  drink: pose(-10, -14, [70, 92], 20, [4, 44], [-9, 0], [13, -4], 2, 0),
} as const;
type PoseName = keyof typeof POSES;

type Channel = `${string}.${'angle' | 'x' | 'y'}`;

/** What a pose means for the joints; degrees counter-clockwise, y upward. */
function joints(p: Pose): Record<Channel, number> {
  return {
    'body.angle': -(p.body ?? 0),
    'body.x': p.shift ?? 0,
    'body.y': p.rise ?? 0,
    'hip.y': -p.drop,
    'torso.angle': -p.lean,
    'head.angle': -p.head,
    'arm.angle': p.arm[0],
    'forearm.angle': p.arm[1],
    'pauldron.angle': p.arm[0] * 0.35,
    'weapon.angle': -p.weapon,
    'fararm.angle': p.farArm[0],
    'farforearm.angle': p.farArm[1],
    'leg.angle': p.leg[0],
    'shin.angle': p.leg[1],
    'farleg.angle': p.farLeg[0],
    'farshin.angle': p.farLeg[1],
    'skirt.angle': p.skirt,
    'panel.angle': p.leg[0] * 0.57,
    'farpanel.angle': p.farLeg[0] * 0.57,
    'back.angle': p.skirt * 0.7,
    'flags.angle': -(p.flags ?? 0),
    'plumes.angle': -(p.plumes ?? p.flags ?? 0),
  };
}

/** Angle or place of a joint at rest. */
export function restOf(rest: Pose): (bone: string) => number {
  const at = joints(rest);
  return (bone) => at[`${bone}.angle`] ?? 0;
}

/** Seconds, pose, and the way to the next one. */
export type Step = readonly [time: number, pose: Pose, ease?: Ease];

type Track = FigureAnimation['tracks'][number];

/** Turns a row of poses into tracks that are added to the figure's rest. */
export function act(rest: Pose, steps: readonly Step[], events: FigureAnimation['events'] = []): FigureAnimation {
  const base = joints(rest);
  const rows = steps.map(([time, at, ease]) => ({ time, ease, at: joints(at) }));
  const tracks: Track[] = [];
  for (const channel of Object.keys(base) as Channel[]) {
    const keys = rows.map(({ time, ease, at }): Key => [time, at[channel] - base[channel], ease]);
    if (keys.every((key) => key[1] === 0)) continue;
    const [bone, property] = channel.split('.') as [string, 'angle' | 'x' | 'y'];
    tracks.push({ bone, property, keys });
  }
  return { duration: steps[steps.length - 1][0], tracks, events };
}

/** A joint that swings without end, as eight short straight ways round a circle. */
function swing(bone: string, degrees: number, delay: number, period = 2.4): Track {
  const keys = Array.from({ length: 13 }, (_, i): Key => {
    const time = (i / 12) * period;
    return [time, Math.sin(((time - delay) / period) * Math.PI * 2) * degrees];
  });
  return { bone, property: 'angle', keys };
}

type Manner = 'blade' | 'bow' | 'magic';

/** Everything a figure can do, by the names that the game calls. */
export function motions(rest: Pose, manner: Manner, swinging: readonly string[], stride = 1): Record<string, FigureAnimation> {
  // Figures with a rest of their own hold on to what they carry, with both hands if need be (a flute at the lips).
  const twoHanded = rest.farArm[0] > 30;
  const own = (name: PoseName): Pose => {
    const pose = POSES[name];
    // A raised fan opens forward, or it would hide the face.
    if (rest === POSES.idle)
      return manner === 'magic' && (name === 'victory' || name === 'drink') ? { ...pose, weapon: 44 } : pose;
    return { ...pose, arm: rest.arm, farArm: twoHanded ? rest.farArm : pose.farArm, weapon: rest.weapon };
  };
  // A robe leaves the legs little room.
  const short = ([thigh, shin]: readonly [number, number]) => [thigh * stride, shin * stride] as const;
  const p = (name: PoseName): Pose => {
    const full = ['hurt', 'topple', 'fallen'].includes(name) ? POSES[name] : own(name);
    return stride === 1 ? full : { ...full, leg: short(full.leg), farLeg: short(full.farLeg), drop: full.drop * stride };
  };
  const loose = swinging.map((bone) => swing(bone, 3, 0.55));
  const idle: FigureAnimation = { duration: 2.4, tracks: [swing('torso', 1.2, 0), swing('head', 1.5, 0.2), ...loose] };
  const walk = act(rest, [
    [0, p('walk1')],
    [0.15, p('walk2')],
    [0.3, p('walk3')],
    [0.45, p('walk4')],
    [0.6, p('walk1')],
  ]);

  const hit = (name: string, time: number) => [{ name, time }];
  const strike = (name: string): Record<Manner, FigureAnimation> => ({
    blade: act(
      rest,
      [
        [0, rest, 'out'],
        [0.18, p('windup')],
        [0.24, p('windup'), 'in'],
        [0.32, p('strike')],
        [0.46, p('strike'), 'inout'],
        [0.74, rest],
      ],
      hit(name, 0.32),
    ),
    bow: act(
      rest,
      [
        [0, rest, 'out'],
        [0.26, p('drawn')],
        [0.42, p('drawn')],
        [0.5, p('drawn'), 'inout'],
        [0.7, rest],
      ],
      hit(name, 0.42),
    ),
    magic: act(
      rest,
      [
        [0, rest, 'out'],
        [0.22, p('gather'), 'backout'],
        [0.34, p('cast')],
        [0.7, p('cast'), 'inout'],
        [0.96, rest],
      ],
      hit(name, 0.34),
    ),
  });
  // The great attack gathers first and stays in its last pose: the fight goes on a second before it ends.
  const great: Record<Manner, FigureAnimation> = {
    blade: act(
      rest,
      [
        [0, rest, 'out'],
        [0.3, p('gather')],
        [0.55, p('gather'), 'out'],
        [0.76, p('windup')],
        [0.9, p('windup'), 'in'],
        [0.98, p('strike')],
        [1.5, p('strike'), 'inout'],
        [2.1, rest],
      ],
      hit('onBigAttack', 0.98),
    ),
    bow: act(
      rest,
      [
        [0, rest, 'out'],
        [0.3, p('gather')],
        [0.5, p('gather'), 'out'],
        [0.8, p('drawn')],
        [1.02, p('drawn')],
        [1.5, p('drawn'), 'inout'],
        [2.1, rest],
      ],
      hit('onBigAttack', 1.02),
    ),
    magic: act(
      rest,
      [
        [0, rest, 'out'],
        [0.4, p('gather')],
        [0.8, p('gather'), 'backout'],
        [0.98, p('cast')],
        [1.5, p('cast'), 'inout'],
        [2.1, rest],
      ],
      hit('onBigAttack', 0.98),
    ),
  };
  const attack = strike('onAttack')[manner];
  const hurt = act(rest, [
    [0, rest, 'out'],
    [0.08, p('hurt')],
    [0.16, p('hurt'), 'inout'],
    [0.42, rest],
  ]);
  const dead = act(rest, [
    [0, rest, 'out'],
    [0.09, p('hurt'), 'in'],
    [0.3, p('topple'), 'in'],
    [0.52, p('fallen')],
  ]);
  const victory = act(rest, [
    [0, rest, 'out'],
    [0.18, p('dip'), 'backout'],
    [0.38, p('victory'), 'inout'],
    [1, { ...p('victory'), lean: -4 }, 'inout'],
    [1.6, p('victory'), 'inout'],
    [2, rest],
  ]);
  const cast = strike('onAttack').magic;

  const mirror: Track = { bone: 'root', property: 'scaleX', keys: [[0, -1]] };
  const still: FigureAnimation = { duration: 1, tracks: [] };
  const left = (animation: FigureAnimation): FigureAnimation => ({ ...animation, tracks: [...animation.tracks, mirror] });
  return {
    idle,
    idle2: idle,
    walk,
    attack,
    attack01: attack,
    attack02: great[manner],
    skill: great[manner],
    cast,
    beattack: hurt,
    hurt,
    beattack01: act(rest, [
      [0, rest, 'out'],
      [0.09, p('hurt'), 'out'],
      [0.22, { ...p('hurt'), lean: -30, body: -12, shift: -8 }],
      [0.36, p('hurt'), 'inout'],
      [0.7, rest],
    ]),
    stun: {
      duration: 1.2,
      tracks: [swing('torso', 7, 0, 1.2), swing('head', 12, 0.2, 1.2), ...swinging.map((bone) => swing(bone, 5, 0.35, 1.2))],
    },
    drink: act(rest, [
      [0, rest, 'inout'],
      [0.4, p('drink')],
      [1.1, { ...p('drink'), lean: -14, head: -20 }, 'inout'],
      [1.6, rest],
    ]),
    dead,
    die: dead,
    fallen: act(rest, [
      [0, p('fallen')],
      [1, p('fallen')],
    ]),
    victory,
    win: victory,
    run_up_loop: walk,
    run_down_loop: walk,
    run_right_loop: walk,
    run_left_loop: left(walk),
    idle_up: still,
    idle_down: still,
    idle_right: still,
    idle_left: left(still),
    attack_right: attack,
    attack_left: left(attack),
    hit_right: hurt,
    hit_left: left(hurt),
  };
}
