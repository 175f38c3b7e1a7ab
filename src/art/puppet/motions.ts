/*
 * Turns short lists of key poses into animations made of bone tracks, picture swaps and events.
 * The makers in motionsOf write steps as differences from the rest pose; act completes them,
 * blends them frame by frame, has solve turn each blend into joint values and stores how far these
 * are from the rest. On the way flutter adds the swing of loose parts, and thin drops keys that a
 * straight line can replace. Makers run when their name is first read, and the other names for a
 * motion draw on the same results. Separately, pathOfBlow follows a strike with the same poses and
 * blending to give the points of the blade's way.
 */
import type { Ease, FigureAnimation, Key } from '../../engine/figuredata';
import { sample } from '../../engine/widgets/figure';
import { BLOWS, type Blow, type Family, FRAME } from './blows';
import { BUILDS, type BuildName } from './builds';
import { type Busy, between, type Joint, keepBusy, onWeapon, type Pose, solve } from './poses';

export interface Actor {
  readonly build: BuildName;
  /**
   * Steps are laid over this pose and joint tracks are measured against it, so changing it shifts
   * nearly every motion.
   */
  readonly rest: Pose;
  /**
   * Given to keepBusy with each pose. It also decides which arm blocks, whether the far arm swings
   * in a walk and which slots greet changes.
   */
  readonly busy: Busy;
  /**
   * Chooses the blow for both attacks. Only a blow of this family can get a smear.
   */
  readonly family: Family;
  /** A robe leaves the legs little room. */
  readonly robed: boolean;
}

/** Seconds, what differs from the rest, and the way to the next step. */
type Step = readonly [time: number, pose: Partial<Pose>, ease?: Ease];
type Track = FigureAnimation['tracks'][number];

/** Wide sleeves hang down from the elbow, however the arm is held. */
const hanging = (degrees: number) => (degrees < 55 ? 'low' : degrees < 120 ? 'level' : 'raised');
/**
 * Adds up the angles down to the forearm and takes off the lean: arm 40, forearm 72 and lean 3
 * give 109, which is 'level'. The far side reads the solved joints instead of the pose's own
 * farArm and farForearm.
 */
export const sleevesOf = ({ arm, forearm, lean }: Pose, joints: Record<Joint, number>) => ({
  sleeve: `sleeve-${hanging(arm + forearm - lean)}`,
  farsleeve: `farsleeve-${hanging(joints['fararm.angle'] + joints['farforearm.angle'] - lean)}`,
});

/**
 * Parts that flutter when a body darts forward, and how strongly. Upright parts lean the other way: their numbers are negative.
 */
const LOOSE = { streamer: 1, cape: 0.6, flags: -0.7, plumes: -1, hair: 0.7, ends: 1 };
/** Pull back to the middle, friction, and degrees for each unit a second. */
const SPRING = { stiffness: 150, damping: 11, drag: 0.09, most: 62 };

/** Leaves out keys that lie on the straight way between their neighbours. */
function thin(values: readonly number[], tolerance: number): Key[] {
  const kept = [0];
  // Finds the frame farthest from the straight line between two kept frames, keeps it and looks
  // again on both sides. With tolerance 0.3 the values 0, 1, 2, 8 keep frames 0, 2 and 3: frame 2
  // is 3.33 off the line, and afterwards frame 1 lies exactly on it. An at of 0 means that nothing
  // was off, as frame 0 is never between two others. The left side goes first, so the keys stay in
  // order of time.
  const split = (from: number, to: number) => {
    let [worst, at] = [tolerance, 0];
    for (let i = from + 1; i < to; i++) {
      const off = Math.abs(values[from] + ((values[to] - values[from]) * (i - from)) / (to - from) - values[i]);
      if (off > worst) [worst, at] = [off, i];
    }
    if (at) split(from, at);
    if (at) split(at, to);
    else kept.push(to);
  };
  split(0, values.length - 1);
  return kept.map((i): Key => [i * FRAME, Math.round(values[i] * 1000) / 1000]);
}

/** Picture changes of a slot: one key for each frame whose picture differs from the one before. */
function swap(slot: string, names: readonly string[], atRest: string) {
  const keys = names.flatMap((name, i) => (i === 0 || name !== names[i - 1] ? [[i * FRAME, name] as const] : []));
  // A slot that shows its rest picture throughout needs no keys. An empty list of names ends here
  // too, which is how figures without a robe get no sleeve swaps.
  return keys.every(([, name]) => name === atRest) ? [] : [{ slot, keys }];
}

/** A weapon turns by at most 240 degrees to reach its next tilt. Beyond that it takes the shorter way round. */
const tiltFrom = (from: number, to: number) => (Math.abs(to - from) <= 240 ? to : to + Math.sign(from - to) * 360);

/** Works out every joint for every frame of a row of poses. */
function act(actor: Actor, steps: readonly Step[], events: FigureAnimation['events'] = [], loops = false): FigureAnimation {
  // Needs at least two steps in rising order of time, since the second pose is read below and each
  // frame lies between two steps. Fields that a step leaves out come from the rest.
  const { build, rest, busy, robed } = actor;
  const poses = steps.map(([, change]): Pose => {
    const pose = keepBusy({ ...rest, ...change }, busy);
    if (!robed) return pose;
    // A foot goes only 55 percent of the way from its stand: from a stand of 10, a step to 36 ends
    // at 10 + 26 * 0.55 = 24.3.
    const near = (at: number, stand: number) => stand + (at - stand) * 0.55;
    return {
      ...pose,
      foot: near(pose.foot, rest.foot),
      farFoot: near(pose.farFoot, rest.farFoot),
      lift: pose.lift * 0.5,
      farLift: pose.farLift * 0.5,
    };
  });
  // The start is moved by a full turn if need be, which looks the same, and the first step keeps
  // its tilt. From 0 to 300 is too far, so the start becomes 360 and the weapon turns back by 60.
  poses[0] = { ...poses[0], weapon: tiltFrom(poses[1].weapon, poses[0].weapon) };
  // Goes forward in order, because each tilt is measured from the one before it after that one has
  // been shifted.
  for (let i = 1; i < poses.length; i++) poses[i] = { ...poses[i], weapon: tiltFrom(poses[i - 1].weapon, poses[i].weapon) };
  const duration = steps[steps.length - 1][0];
  const count = Math.round(duration / FRAME);
  const line: Pose[] = [];
  for (let frame = 0, step = 0; frame <= count; frame++) {
    const time = frame * FRAME;
    // Moves on once the next step's time is reached; the small margin absorbs rounding in frame *
    // FRAME. It stops at the last step but one, so that step + 1 exists for the final frame too.
    while (step < steps.length - 2 && time >= steps[step + 1][0] - 1e-6) step++;
    // The ease of a step shapes the way out of it, so an ease on the last step would have no
    // effect.
    const [start, , ease = 'linear'] = steps[step];
    const share = sample(
      [
        [start, 0, ease],
        [steps[step + 1][0], 1],
      ],
      time,
    );
    line.push(between(poses[step], poses[step + 1], share));
  }
  // Poses are blended first and solved afterwards for each frame, so the limbs are worked out anew
  // between the steps and not just at them.
  const joints = line.map((pose) => solve(pose, build));
  const base = solve(rest, build);

  const tracks: Track[] = [];
  const track = (channel: Joint, values: readonly number[]) => {
    const [bone, property] = channel.split('.') as [string, Track['property']];
    const scales = property.startsWith('scale');
    // The value that changes nothing: 1 for a scale, which multiplies, and 0 for angles and
    // shifts, which are added. A channel that stays within the tolerance of it gets no track.
    const still = scales ? 1 : 0;
    const tolerance = scales ? 0.003 : property === 'angle' ? 0.35 : 0.3;
    if (values.some((value) => Math.abs(value - still) > tolerance))
      tracks.push({ bone, property, keys: thin(values, tolerance) });
  };
  const swings = flutter(joints, loops);
  // Both sets of names are needed, because a loose part may have a swing without being among the
  // solved joints. Its missing base then counts as 0.
  for (const channel of new Set([...Object.keys(base), ...Object.keys(swings)]) as Set<Joint>) {
    const [scales, rests, swing] = [channel.includes('.scale'), base[channel] ?? 0, swings[channel]];
    // Scales are stored as a ratio to the rest and everything else as a difference: a scale of 0.6
    // over a rest of 0.8 becomes 0.75, an angle of 50 over 30 becomes 20. Swings are added to
    // differences only.
    track(
      channel,
      joints.map((at, i) => (scales ? at[channel] / rests : (at[channel] ?? 0) - rests + (swing?.[i] ?? 0))),
    );
  }

  const sleeves = robed ? line.map((pose, i) => sleevesOf(pose, joints[i])) : [];
  const swaps = (['sleeve', 'farsleeve'] as const).flatMap((slot) =>
    swap(
      slot,
      sleeves.map((shapes) => shapes[slot]),
      sleevesOf(rest, base)[slot],
    ),
  );
  return { duration, tracks, swaps, events };
}

/** What trails behind when the body darts forward, and comes to rest with it. */
function flutter(joints: readonly Record<Joint, number>[], loops: boolean): Record<string, number[]> {
  const last = joints.length - 1;
  const swing: number[] = [];
  // Exactly one wave of 3 degrees over the whole motion, so the first and last frames agree, both
  // at about -2.96, and the loop has no jump.
  if (loops) for (let i = 0; i <= last; i++) swing.push(Math.sin((i / last) * Math.PI * 2 - 1.4) * 3);
  else {
    const { stiffness, damping, drag, most } = SPRING;
    // Roughly how far forward the shoulder is. Leaning counts through the torso: an angle of -30
    // adds 37.5. Rising takes away 0.4 of the height.
    const shoulder = (at: Record<Joint, number>) =>
      at['body.x'] + at['hip.x'] - Math.sin((at['torso.angle'] * Math.PI) / 180) * 75 - at['body.y'] * 0.4;
    let [angle, speed] = [0, 0];
    for (let i = 0; i <= last; i++) {
      // The shoulder's speed times drag gives the angle that the part is pulled towards. The first
      // frame has no frame before it and so no pull.
      const pull = i ? ((shoulder(joints[i]) - shoulder(joints[i - 1])) / FRAME) * drag : 0;
      // A damped spring: the part is drawn to the angle opposite to the movement, at most 62
      // degrees either way. A shoulder going forward at 300 a second aims at -27. The speed is
      // updated before the angle; the other order would make the spring less steady.
      speed += (stiffness * (Math.max(-most, Math.min(most, -pull)) - angle) - damping * speed) * FRAME;
      angle += speed * FRAME;
      // Over the last 22 percent the swing is faded to nothing, even if the spring is still
      // moving, so that the motion ends at rest. With 11 percent left, half of it remains.
      swing.push(angle * Math.min(1, (1 - i / last) / 0.22));
    }
  }
  // Every third part swings fully, the next with 0.88 and the next with 0.76, so they don't move
  // as one. A swing of 10 turns the cape by 10 * 0.6 * 0.88 = 5.28 and the plumes by -10. The
  // order of LOOSE therefore matters.
  return Object.fromEntries(
    Object.entries(LOOSE).map(([bone, side], i) => [
      `${bone}.angle`,
      swing.map((degrees) => degrees * side * (1 - (i % 3) * 0.12)),
    ]),
  );
}

/** The moves of a blow; a great one gathers first, and holds its last pose longer. */
function blowSteps({ timing, windup, brink, strike, follow }: Blow, rest: Pose, great: boolean): Step[] {
  // Time for gathering before a great blow. The blow maker in motionsOf adds the same 0.5 to the
  // moment of the hit, so both must be changed together.
  const wait = great ? 0.5 : 0;
  // Without a brink of its own, the blow goes a little beyond the windup: the arm 5 degrees
  // further from zero, 120 to 125 or -20 to -25. The windup must then give lean, arm and shift
  // itself.
  const further: Partial<Pose> = brink ?? {
    ...windup,
    lean: windup.lean! - 3,
    arm: windup.arm! + (windup.arm! > 0 ? 5 : -5),
    shift: windup.shift! - 3,
  };
  const held = timing.heldUntil + (great ? 0.4 : 0);
  // A great blow takes 0.6 seconds to return from its held pose; an ordinary one is back at the
  // time its timing names.
  const end = great ? held + 0.6 : timing.atRest;
  const gather: Partial<Pose> = { ...GATHER, foot: rest.foot - 8, farFoot: rest.farFoot + 8, sink: rest.sink + 24 };
  // Times must rise from step to step: woundUp, letGo, lands, then six frames more before
  // heldUntil, and atRest last. The empty poses at both ends are the rest, so other motions can
  // join on.
  return [
    [0, {}, 'out'],
    ...(great
      ? ([
          [16 * FRAME, gather],
          [wait, { ...gather, sink: gather.sink! + 3 }, 'out'],
        ] as Step[])
      : []),
    [wait + timing.woundUp, windup, 'inout'],
    [wait + timing.letGo, further, 'in'],
    [wait + timing.lands, strike, 'out'],
    [wait + timing.lands + 6 * FRAME, follow],
    [wait + held, { ...follow, lean: follow.lean! + 1 }, 'inout'],
    [wait + end, {}],
  ];
}

/** A weapon in the air while its owner leaps back, and behind him when he lands. */
const SWUNG = { arm: 74, forearm: 44, weapon: -22, grasp: 0 };
const TRAILED = { arm: 0, forearm: 34, weapon: -62, grasp: 0 };
const GATHER: Partial<Pose> = { lean: 12, head: 8, arm: -14, forearm: 84, weapon: -24, farArm: -30, farForearm: 88, grasp: 0 };

/** The blade's way from the moment when it is let go until it lands, as pairs of points from its tip and from further down. */
export function pathOfBlow({ build, rest, busy, family }: Actor, [tip, root]: readonly [number, number]) {
  const blow: Blow = BLOWS[family];
  // Goes through keepBusy as the poses in act do, so a hand that is taken is treated alike in
  // both.
  const from = keepBusy({ ...rest, ...(blow.brink ?? blow.windup) }, busy);
  const to = keepBusy({ ...rest, ...blow.strike }, busy);
  // The points are counted from the hip at the moment of landing, including its slide. Below, y is
  // turned round so that it grows downwards.
  const [x, y] = [solve(to, build)['hip.x'] + to.slide, solve(to, build)['hip.y']];
  return Array.from({ length: 15 }, (_, i) => {
    // Fifteen even shares from 0.1 to 1, with 0.55 in the middle; the first tenth of the way is
    // left out.
    const pose = between(from, to, 0.1 + (0.9 * i) / 14);
    return [tip, root].map((above) => {
      const [px, py] = onWeapon(pose, build, above);
      return [px - x, y - py] as const;
    });
  });
}

/** Everything a general can do, by the names that the game calls. Each is worked out when it is first asked for. */
export function motionsOf(actor: Actor, smears: boolean): Record<string, FigureAnimation> {
  const { rest, build, family, robed } = actor;
  // For changes relative to the rest: with a lean of 5 at rest, add({ lean: -22 }) gives -17.
  // Fields written without add replace the rest's value, and where objects are spread together the
  // later one wins.
  const add = (changes: Partial<Pose>): Partial<Pose> =>
    Object.fromEntries(Object.entries(changes).map(([key, change]) => [key, rest[key as keyof Pose] + change]));
  const { wide } = BUILDS[build];

  const blow = (kind: Family, event: string): FigureAnimation => {
    const great = event === 'onBigAttack';
    const own: Blow = BLOWS[kind];
    // Must agree with the step at which blowSteps lets the strike land, or event, smear and
    // bowstring would miss the blow.
    const hit = own.timing.lands + (great ? 0.5 : 0);
    const animation = act({ ...actor, family: kind }, blowSteps(own, rest, great), [{ name: event, time: hit }]);
    if (kind === 'bow') {
      // Bent while the string is drawn; the arrow leaves with the hit.
      const keys = [
        [0, 'weapon'],
        [hit - 15 * FRAME, 'drawn'],
        [hit, 'weapon'],
      ] as const;
      return { ...animation, swaps: [{ slot: 'weapon', keys }] };
    }
    // Blows borrowed from another family, such as a cast by a swordsman, end here without a smear.
    if (!smears || kind !== family) return animation;
    const fade: Track = {
      bone: 'smear',
      property: 'opacity',
      keys: [
        [hit, 1],
        [hit + 3 * FRAME, 0.9],
        [hit + 8 * FRAME, 0],
      ],
    };
    // Begins a thousandth of a second early, so that a clock which falls just short of the hit by
    // rounding still shows it. The picture goes at 7.2 frames, shortly before its opacity reaches
    // 0 at 8.
    const shown = [
      [0, 'none'],
      [hit - 0.001, 'smear'],
      [hit + 7.2 * FRAME, 'none'],
    ] as const;
    return {
      ...animation,
      tracks: [...animation.tracks, fade],
      swaps: [...(animation.swaps ?? []), { slot: 'smear', keys: shown }],
    };
  };

  // Shared by hurt, beattack01 and dead, so a change here alters all three.
  const struck: Partial<Pose> = {
    ...add({ lean: -22, head: 18, sink: 10 }),
    // A weapon carried on the shoulder is flung back, one that points forward is knocked down.
    ...(rest.weapon < -30 ? { arm: -6, forearm: 40, weapon: -106 } : add({ forearm: -22, weapon: 16 })),
    ...{ farArm: 96, farForearm: 18, grasp: 0 },
  };
  // The end of dead, the whole of fallen and the start of revive. Sharing one pose is what lets
  // them follow each other without a jump. A wider build lies higher by its share of the 17.
  const lying: Partial<Pose> = {
    ...{ lean: -4, head: -4, arm: 26, forearm: 30, weapon: 84, farArm: -14, farForearm: 30, grasp: 0, knee: 1 },
    ...{ foot: 2, farFoot: 20, lift: 0, farLift: 0, sink: 6, shift: 0, turn: 88, slide: 100, hop: 17 * wide },
  };
  const kneeling: Partial<Pose> = {
    ...{ lean: 34, head: -8, arm: 24, forearm: 30, weapon: 104, farArm: 34, farForearm: 12, grasp: 0, knee: 1 },
    ...{ foot: -48, farFoot: 26, lift: 0, farLift: 0, sink: 46, shift: -6 },
  };
  const raisedWeapon: Partial<Pose> = {
    ...{ lean: -10, head: -4, arm: 166, forearm: 10, weapon: 8, farArm: -40, farForearm: 92, grasp: 0 },
  };

  // A deep stance is straightened for walking: a lean of 20 is cut to 14 and becomes 18. The far
  // arm swings against the near foot, -32.4 for a foot at 36, unless it holds the weapon or a
  // prop.
  const stride = (near: number, far: number, lift: number, farLift: number, sink: number): Partial<Pose> => ({
    lean: Math.min(rest.lean, 14) + 4,
    head: Math.max(rest.head, -14),
    foot: near,
    farFoot: far,
    lift,
    farLift,
    sink: Math.min(rest.sink, 16) + sink,
    shift: 0,
    knee: 1,
    farArm: rest.grasp || actor.busy === 'prop' ? rest.farArm : -near * 0.9,
  });
  const mirror: Track = { bone: 'root', property: 'scaleX', keys: [[0, -1]] };
  // Makes a new animation with one more track. Pushing into the old one would also mirror the
  // motion it was taken from, as that object is kept and shared.
  const left = (animation: FigureAnimation): FigureAnimation => ({ ...animation, tracks: [...animation.tracks, mirror] });

  const makers = {
    idle: () =>
      act(
        actor,
        [
          [0, {}, 'inout'],
          [1.2, add({ lean: 1.6, head: -1.4, sink: 2.4, arm: 1.6, farArm: -1.6, weapon: 1 }), 'inout'],
          [2.4, {}],
        ],
        [],
        true,
      ),
    /** Hands together before the chest, and nothing in them. */
    greet: (): FigureAnimation => {
      // Fixed angles instead of changes to the rest, so figures with different stances greet
      // alike. The loop starts and ends in this pose and not at rest.
      const upright = { lean: 3, head: 0, arm: 40, forearm: 72, farArm: 36, farForearm: 76, grasp: 0 };
      const feet = { foot: -10, farFoot: 14, lift: 0, farLift: 0, sink: 0, shift: 0, knee: 1 };
      const greeting = { ...upright, ...feet };
      const bowing = { ...greeting, lean: 9, head: 7 };
      const bow = act(
        actor,
        [
          [0, greeting, 'inout'],
          [1.2, bowing, 'inout'],
          [2.4, greeting],
        ],
        [],
        true,
      );
      const inFarHand = { twin: ['fartwin'], prop: ['prop'], free: [] }[actor.busy];
      // Added after the sleeve swaps of the bow, so a robed figure keeps those as well.
      const empty = ['weapon', ...inFarHand].map((slot) => ({ slot, keys: [[0, '']] as const }));
      return { ...bow, swaps: [...(bow.swaps ?? []), ...empty] };
    },
    // Half a cycle is 18 frames, after which the feet have changed parts; at frames 9 and 27 one
    // foot is lifted by 22 to pass the other. The last step repeats the first, which closes the
    // loop.
    walk: () =>
      act(
        actor,
        [
          [0, stride(36, -32, 0, 4, 5), 'linear'],
          [9 * FRAME, stride(2, 4, 0, 22, 0), 'linear'],
          [18 * FRAME, stride(-30, 38, 4, 0, 5), 'linear'],
          [27 * FRAME, stride(4, 4, 22, 0, 0), 'linear'],
          [36 * FRAME, stride(36, -32, 0, 4, 5)],
        ],
        [],
        true,
      ),
    attack01: () => blow(family, 'onAttack'),
    attack02: () => blow(family, 'onBigAttack'),
    cast: () => blow('spell', 'onAttack'),
    hurt: () =>
      act(actor, [
        [0, {}, 'out'],
        [4 * FRAME, struck],
        [10 * FRAME, { ...struck, lean: struck.lean! - 3 }, 'inout'],
        [28 * FRAME, {}],
      ]),
    // The body is thrown up to a hop of 24 at frame 10 and comes down deep in the knees at frame
    // 24, where the missing hop falls back to the rest's.
    beattack01: () =>
      act(actor, [
        [0, {}, 'out'],
        [5 * FRAME, { ...struck, lean: struck.lean! - 6, hop: 8 }, 'out'],
        [10 * FRAME, { ...struck, lean: struck.lean! - 10, hop: 24, farLift: 16, lift: 8 }, 'in'],
        [16 * FRAME, { ...struck, lean: struck.lean! - 4, hop: 4 }, 'out'],
        [24 * FRAME, { ...add({ lean: 12, head: -6, sink: 26, weapon: 20 }), farArm: 40, grasp: 0 }],
        [30 * FRAME, { ...add({ lean: 9, head: -4, sink: 22, weapon: 12 }), grasp: 0 }, 'inout'],
        [46 * FRAME, {}],
      ]),
    block: () => {
      // Whoever carries a prop holds it up with the far arm; the others guard with the weapon.
      const guard: Partial<Pose> = {
        ...add({ lean: 14, head: 6, sink: 24, foot: -18, farFoot: 10 }),
        ...(actor.busy === 'prop' ? { farArm: 58, farForearm: 42, farWeapon: 9 } : { arm: 62, forearm: 66, weapon: 10 }),
      };
      return act(actor, [
        [0, {}, 'out'],
        [4 * FRAME, { ...guard, slide: -10 }, 'out'],
        [12 * FRAME, { ...guard, slide: -24 }],
        [18 * FRAME, { ...guard, slide: -24 }, 'inout'],
        [31 * FRAME, {}],
      ]);
    },
    dodge: () =>
      act(actor, [
        [0, {}, 'out'],
        [
          5 * FRAME,
          { ...add({ lean: -20, head: 8, lift: 6 }), farLift: 30, hop: 26, ...SWUNG, farArm: 84, farForearm: 10 },
          'in',
        ],
        [11 * FRAME, { ...add({ lean: 14, head: -8, sink: 30, foot: -12, farFoot: 8 }), ...TRAILED, farArm: 70, farForearm: 16 }],
        [24 * FRAME, { ...add({ lean: 12, head: -8, sink: 26, foot: -12, farFoot: 8 }), ...TRAILED, farArm: 60 }, 'inout'],
        [36 * FRAME, {}],
      ]),
    // Falls to the knees, then flat, and bounces once: up by 5 and turned back to 83 before
    // settling at 88. It stays down, without a last step back to the rest.
    dead: () =>
      act(actor, [
        [0, {}, 'out'],
        [5 * FRAME, struck, 'inout'],
        [16 * FRAME, kneeling],
        [22 * FRAME, { ...kneeling, lean: 28 }, 'in'],
        [31 * FRAME, lying, 'out'],
        [35 * FRAME, { ...lying, turn: 83, hop: lying.hop! + 5 }, 'in'],
        [40 * FRAME, lying],
      ]),
    // Two equal steps, because act needs a way between two. The tracks remain, since lying is far
    // from the rest.
    fallen: () =>
      act(actor, [
        [0, lying],
        [1, lying],
      ]),
    revive: () =>
      act(actor, [
        [0, lying, 'inout'],
        [24 * FRAME, kneeling, 'inout'],
        [34 * FRAME, { ...kneeling, lean: 24 }, 'inout'],
        [
          48 * FRAME,
          { ...add({ lean: -8, head: -6 }), ...(robed ? {} : { arm: 120, forearm: 40, weapon: -14 }), grasp: 0 },
          'inout',
        ],
        [66 * FRAME, {}],
      ]),
    victory: () =>
      act(actor, [
        [0, {}, 'out'],
        [12 * FRAME, add({ lean: 10, sink: 20, head: -4 }), 'out'],
        [17 * FRAME, { ...raisedWeapon, weapon: 30, lift: 10, farLift: 16, hop: 30, sink: 0 }, 'out'],
        [22 * FRAME, { ...raisedWeapon, lift: 8, farLift: 20, hop: 44, sink: 0 }, 'in'],
        [30 * FRAME, { ...raisedWeapon, sink: 12 }, 'out'],
        [38 * FRAME, { ...raisedWeapon, sink: 4 }, 'inout'],
        [72 * FRAME, { ...raisedWeapon, sink: 5, lean: -12 }, 'inout'],
        [96 * FRAME, { ...raisedWeapon, sink: 4 }, 'inout'],
        [126 * FRAME, {}],
      ]),
    // Sways to one side and the other in steps of 0.3 seconds, 1.2 in all. The head goes 6, 15, 6,
    // -3, 6 from its rest, so it hangs forward on average and the loop doesn't pass through the
    // rest itself.
    stun: () =>
      act(
        actor,
        [0, 1, 0, -1, 0].map((side, i): Step => [i * 0.3, add({ lean: side * 7, head: side * 9 + 6, sink: 6 }), 'inout']),
        [],
        true,
      ),
    drink: () =>
      act(actor, [
        [0, {}, 'inout'],
        [24 * FRAME, { ...add({ lean: -8, head: -10 }), farArm: 70, farForearm: 92, grasp: 0 }],
        [66 * FRAME, { ...add({ lean: -12, head: -16 }), farArm: 72, farForearm: 94, grasp: 0 }, 'inout'],
        [96 * FRAME, {}],
      ]),
    // Has no tracks, so nothing is moved from the rest.
    still: (): FigureAnimation => ({ duration: 1, tracks: [] }),
  };

  const result: Record<string, FigureAnimation> = {};
  // The first reading of a name builds the motion and later ones return the same object, so
  // callers share it and must not change it. The names can be listed without building anything,
  // but reading all values builds every motion.
  const define = (name: string, make: () => FigureAnimation) => {
    let made: FigureAnimation | undefined;
    Object.defineProperty(result, name, { enumerable: true, get: () => (made ??= make()) });
  };
  for (const [name, make] of Object.entries(makers)) define(name, make);
  // Another name returns the very object of its source, while a mirrored name gets its own copy
  // with the extra track. Both read result when asked, so their sources must be among the makers.
  for (const [name, of] of Object.entries(SAME)) define(name, () => result[of]);
  for (const [name, of] of Object.entries(MIRRORED)) define(name, () => left(result[of]));
  return result;
}

const SAME = {
  idle2: 'idle',
  attack: 'attack01',
  skill: 'attack02',
  beattack: 'hurt',
  die: 'dead',
  win: 'victory',
  run_up_loop: 'walk',
  run_down_loop: 'walk',
  run_right_loop: 'walk',
  idle_up: 'still',
  idle_down: 'still',
  idle_right: 'still',
  attack_right: 'attack01',
  hit_right: 'hurt',
};
const MIRRORED = { run_left_loop: 'walk', idle_left: 'still', attack_left: 'attack01', hit_left: 'hurt' };
