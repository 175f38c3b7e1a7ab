/*
 * Turns a woman's resting pose into the named, timed animations of her puppet. Most motions are
 * lists of poses: `jointsOf` makes joint angles of them and `act` subtracts the resting joints, so
 * its tracks hold offsets from rest. Sleeve swaps are then worked out from those finished tracks,
 * joined with mood and prop swaps, and filtered by the slots the figure has. Idle, stun, still and
 * the mood poses are put together without `act`. What comes out is a record of cached getters, in
 * which several names may share one animation object.
 */
import type { Ease, FigureAnimation, Key } from '../../engine/figuredata';
import { sample } from '../../engine/widgets/figure';
import { MOODS, type MoodName } from './womanface';
import type { Arm, Woman } from './women';

/** Degrees, forward positive; limbs hang at 0, forearm and shin count from the limb above. */
interface Pose {
  /**
   * Lean, head, held and body change sign in `jointsOf`, while the limbs keep theirs. Seen with
   * her front to the right, an upright trunk tips forward clockwise, but a hanging limb swings
   * forward counter-clockwise. A lean of 14 becomes a torso angle of -14; an arm of 84 stays 84.
   */
  readonly lean: number;
  readonly head: number;
  readonly arm: Arm;
  readonly farArm: Arm;
  readonly held: readonly [near: number, far: number];
  /**
   * Drives two bones: `skirt` takes the whole angle and `back` 0.7 of it, so 10 gives 10 and 7.
   */
  readonly sway: number;
  readonly leg: Arm;
  readonly farLeg: Arm;
  /** Turns the whole figure about its feet, and moves it. */
  readonly body: number;
  readonly shift: number;
  readonly rise: number;
}
/**
 * Bone and property joined by a dot. `act` splits the key at the dot to name the track, so a
 * bone's name must not contain one.
 */
type Channel = `${string}.${'angle' | 'x' | 'y'}`;

/**
 * Body, shift and rise start at 0, as they move the figure as a whole and are no part of a woman's
 * own stance.
 */
export const poseOf = ({ lean, head, arm, farArm, held, sway, leg, farLeg }: Woman): Pose => ({
  lean,
  head,
  arm,
  farArm,
  held,
  sway,
  leg,
  farLeg,
  body: 0,
  shift: 0,
  rise: 0,
});

/** What a pose means for the joints; degrees counter-clockwise, y upward. */
export const jointsOf = (pose: Pose): Record<Channel, number> => ({
  'body.angle': -pose.body,
  'body.x': pose.shift,
  'body.y': pose.rise,
  'torso.angle': -pose.lean,
  'head.angle': -pose.head,
  'arm.angle': pose.arm[0],
  'forearm.angle': pose.arm[1],
  'fararm.angle': pose.farArm[0],
  'farforearm.angle': pose.farArm[1],
  'thing.angle': -pose.held[0],
  'farthing.angle': -pose.held[1],
  'skirt.angle': pose.sway,
  'back.angle': pose.sway * 0.7,
  'thigh.angle': pose.leg[0],
  'shin.angle': pose.leg[1],
  'farthigh.angle': pose.farLeg[0],
  'farshin.angle': pose.farLeg[1],
});

type Track = FigureAnimation['tracks'][number];
type Swap = NonNullable<FigureAnimation['swaps']>[number];
/**
 * The change holds final values, not increments, and is laid over the resting pose, not over the
 * step before. A field left out is therefore back at rest by that time; to hold an arm through two
 * steps, name it in both.
 */
type Step = readonly [time: number, change: Partial<Pose>, ease?: Ease];

const PERIOD = 3.6;
/** A joint that swings without end. */
function swing(bone: string, degrees: number, delay: number, period = PERIOD): Track {
  // Thirteen keys include both ends of the period, so the first and last values agree and the loop
  // closes without a jump. With a period of 3.6 the keys lie 0.3 apart, and a delay of 0.9 puts
  // the crest at 1.8 instead of 0.9.
  const keys = Array.from(
    { length: 13 },
    (_, i): Key => [(i / 12) * period, Math.sin((i / 12 - delay / period) * Math.PI * 2) * degrees],
  );
  return { bone, property: 'angle', keys };
}
/** Breath runs outward, from the trunk to the tips of the silk. */
const breath = (strength: number, period = PERIOD): Track[] => [
  swing('torso', 1.1 * strength, 0, period),
  swing('head', 1.5 * strength, 0.35, period),
  swing('skirt', 0.9, 0.5, period),
  ...['sleeve', 'farsleeve'].map((bone) => swing(bone, 2.2, 0.8, period)),
  swing('fall', 1.8, 0.8, period),
  swing('back', 1.2, 0.8, period),
  swing('ends', 2.6, 0.9, period),
  swing('drops', 5.5, 0.9, period),
  swing('earring', 5, 0.9, period),
];

/** Sleeves are cut for the angle at which the forearm rests; in motion there is one for every so many degrees. */
export const SLEEVE_STEP = 24;
/**
 * Wraps an angle into -180 up to, but not including, 180. The second remainder is needed because
 * `%` keeps the sign of a negative number: 190 becomes -170 and -200 becomes 160.
 */
const upright = (degrees: number) => ((((degrees + 180) % 360) + 360) % 360) - 180;
/** Angle of the forearm in the world: 0 hangs, 90 points forward. */
export const forearmOf = ({ lean, body }: Pick<Pose, 'lean' | 'body'>, [upper, fore]: Arm) => upright(upper + fore - lean - body);

/**
 * Needs the offsets that `act` has computed. A bone carries the turns of those it hangs from, so
 * the offsets of body, trunk, upper arm and forearm add up to how far the forearm has turned in
 * the world. Added to its resting angle, that picks the sleeve.
 */
function sleeveSwaps(rest: Pose, { duration, tracks }: FigureAnimation): Swap[] {
  // Joints that stay still have no track and so count as 0.
  const turnOf = (bones: readonly string[], time: number) =>
    tracks.reduce(
      (sum, { bone, property, keys }) => (property === 'angle' && bones.includes(bone) ? sum + sample(keys, time) : sum),
      0,
    );
  return (['', 'far'] as const).flatMap((side): Swap[] => {
    const still = forearmOf(rest, side ? rest.farArm : rest.arm);
    const keys: [number, string][] = [];
    // Sampled every 0.03 seconds and not just at the pose keys, since the forearm can pass several
    // sleeve angles on its way from one pose to the next.
    for (let time = 0; time <= duration; time += 0.03) {
      const turn = turnOf(['body', 'torso', `${side}arm`, `${side}forearm`], time);
      // The nearest multiple of 24 degrees: a forearm at 84 gives 3.5 and rounds to 4, one at -50
      // gives -2. Thanks to the wrap, steps run from -7 to 7.
      const step = Math.round(upright(still + turn) / SLEEVE_STEP);
      // A turn of less than 8 degrees keeps the sleeve cut for the resting pose, so slight
      // movement causes no swap.
      const name = Math.abs(turn) < SLEEVE_STEP / 3 ? `${side}sleeve` : `${side}sleeve${step}`;
      if (keys[keys.length - 1]?.[1] !== name) keys.push([time, name]);
    }
    return keys.length > 1 ? [{ slot: `${side}sleeve`, keys }] : [];
  });
}

/**
 * The second key ends the expression by putting the slot's ordinary `mood` back; without it the
 * face would stay.
 */
const wears = (mood: MoodName, from: number, to: number): Swap => ({
  slot: 'mood',
  keys: [
    [from, `mood-${mood}`],
    [to, 'mood'],
  ],
});

/** Those whose things point where they strike: spear, umbrella, fan, key and the like. The hammer is in the far hand. */
const RODS: ReadonlySet<number> = new Set([30001, 30004, 30007, 30008, 30010, 30012, 30017, 30020, 30022, 30024, 30025, 30027]);
const FAR_HANDED = 30015;

/** All that she can do, by the names that the game calls; each is worked out when it is first asked for. */
export function motionsOf(woman: Woman, long: boolean, slots: ReadonlySet<string>): Record<string, FigureAnimation> {
  const rest = poseOf(woman);
  // The zero point for `act`. A step of `{}` gives offsets of 0 throughout, so motions that open
  // and close with it start and finish exactly at rest.
  const base = jointsOf(rest);

  // Steps must be in order of time and there must be at least one, because the last one's time
  // becomes the duration. `event` is a name and the time at which it falls.
  function act(
    steps: readonly Step[],
    mood: MoodName | null = null,
    event?: readonly [string, number],
    swaps: readonly Swap[] = [],
  ): FigureAnimation {
    const rows = steps.map(([time, change, ease]) => ({ time, ease, at: jointsOf({ ...rest, ...change }) }));
    const tracks = (Object.keys(base) as Channel[]).flatMap((channel): Track[] => {
      const keys = rows.map(({ time, ease, at }): Key => [time, at[channel] - base[channel], ease]);
      const [bone, property] = channel.split('.') as [string, 'angle' | 'x' | 'y'];
      // Drops a channel that is 0 at all steps. Comparing exactly with 0 works, because an
      // untouched field goes through the same arithmetic here as in `base` and cancels out.
      return keys.some((key) => key[1] !== 0) ? [{ bone, property, keys }] : [];
    });
    const duration = steps[steps.length - 1][0];
    const still: FigureAnimation = { duration, tracks };
    // The tracks must be complete by now, as the sleeves are read from them. A mood is worn from
    // 0.06 after the start to 0.06 before the end, so a motion of 0.84 seconds shows it until
    // 0.78. Filtering by slot lets `drink` name a canopy whether or not the figure has one.
    const all = [...sleeveSwaps(rest, still), ...(mood ? [wears(mood, 0.06, duration - 0.06)] : []), ...swaps];
    return {
      ...still,
      swaps: all.filter(({ slot }) => slots.has(slot)),
      events: event ? [{ name: event[0], time: event[1] }] : [],
    };
  }

  // A long skirt leaves the legs little room, and hides them.
  const stride = (thigh: number, shin: number): Arm => (long ? [thigh * 0.3, shin * 0.3] : [thigh, shin]);
  /** The hips sink when the legs are apart. Under a long skirt nobody sees the legs, so there the hips stay up. */
  const low = (depth: number) => (long ? 0 : -depth);
  // `wait` is the moment of the blow and of its event, `end` the time taken to recover. With 0.34
  // and 0.5 the keys fall at 0, 0.18, 0.26, 0.34, 0.54 and 0.84. `wait` must stay above 0.16, or
  // the wind-up would not come after the first key.
  const strike = (event: string, wait: number, end: number) => {
    // Here the far arm leads: `blow` gives it `lead` and `turn`, leaves the near arm at rest and
    // ignores `other`. In the usual case `turn` applies to rods alone, and anything else keeps its
    // resting angle in the hand.
    const hammer = woman.id === FAR_HANDED;
    const rod = RODS.has(woman.id);
    /** The hand that leads, the other one, and how her thing turns with it. */
    const blow = (lead: Arm, other: Arm, turn: number): Partial<Pose> =>
      hammer
        ? { farArm: lead, arm: [rest.arm[0], rest.arm[1]], held: [rest.held[0], turn] }
        : { arm: lead, farArm: other, held: [rod ? turn : rest.held[0], rest.held[1]] };
    const back = { leg: stride(-14, -6), farLeg: stride(20, -18), rise: low(4) };
    // Without a long skirt the thighs open from 34 degrees in the wind-up to 66 in the lunge, so
    // the hips drop 15 instead of 4.
    const forth = { leg: stride(-30, -6), farLeg: stride(36, -30), rise: low(15) };
    return act(
      [
        [0, {}, 'out'],
        [wait - 0.16, { ...back, ...blow(hammer ? [150, 20] : [-44, 96], [60, 40], -24), lean: -10, head: 2, shift: -5 }],
        [wait - 0.08, { ...back, ...blow(hammer ? [154, 20] : [-46, 96], [60, 40], -28), lean: -11, head: 2, shift: -6 }, 'in'],
        [wait, { ...forth, ...blow([84, 6], [-46, 30], 84), lean: 14, head: -6, sway: rest.sway - 6, shift: 10 }],
        [
          wait + end * 0.4,
          { ...forth, ...blow([82, 8], [-44, 30], 82), lean: 13, head: -6, sway: rest.sway - 5, shift: 9 },
          'inout',
        ],
        [wait + end, {}],
      ],
      'cross',
      [event, wait],
    );
  };
  // Shared by `hurt`, `beattack01` and `dead`, so a change here shows in all three.
  const hurtPose: Partial<Pose> = {
    lean: -18,
    head: 18,
    arm: [-2, 34],
    farArm: [70, 52],
    sway: 10,
    leg: stride(10, -24),
    farLeg: stride(34, -10),
    body: -5,
  };
  // Copies the animation and its track list before adding the flip, because the object passed in
  // is the cached one that the unmirrored names hand out too. Swaps and events are carried over as
  // they are.
  const left = (animation: FigureAnimation): FigureAnimation => ({
    ...animation,
    tracks: [...animation.tracks, { bone: 'root', property: 'scaleX', keys: [[0, -1]] }],
  });
  // The last pose of `dead` and the whole of the `fallen` motion, so that one can follow the other
  // without a jump.
  const fallen: Partial<Pose> = {
    lean: -6,
    head: -10,
    arm: [34, 26],
    farArm: [-30, 24],
    sway: 2,
    body: -84,
    shift: 70,
    rise: 14,
  };

  // Functions, so nothing is built until a getter calls one. Inside them `strike` and `fallen`
  // mean the constants above, not the entries of the same name.
  const makers = {
    // Lasts exactly one period of `breath`, which the loop needs to close. `scaleY` is a factor
    // and not an offset, hence it starts and ends at 1.
    idle: (): FigureAnimation => ({
      duration: PERIOD,
      tracks: [
        ...breath(1),
        {
          bone: 'torso',
          property: 'scaleY',
          keys: [
            [0, 1],
            [PERIOD * 0.45, 1.008, 'inout'],
            [PERIOD, 1],
          ],
        },
      ],
      swaps: [
        {
          slot: 'mood',
          keys: [
            [2.6, 'mood-blink'],
            [2.73, 'mood'],
          ],
        },
      ],
    }),
    // After 0.3 seconds the legs have changed places, and the last step repeats the first so that
    // the walk can loop. The hips go from -8 with the legs apart to 3 as they pass; under a long
    // skirt, from 0 to 3.
    walk: () =>
      act([
        [0, { lean: rest.lean + 3, leg: stride(24, -4), farLeg: stride(-22, -18), sway: rest.sway - 4, rise: low(8) }, 'inout'],
        [0.15, { lean: rest.lean + 4, leg: stride(2, -2), farLeg: stride(14, -40), sway: rest.sway, rise: 3 }, 'inout'],
        [0.3, { lean: rest.lean + 3, leg: stride(-22, -18), farLeg: stride(24, -4), sway: rest.sway + 4, rise: low(8) }, 'inout'],
        [0.45, { lean: rest.lean + 4, leg: stride(14, -40), farLeg: stride(2, -2), sway: rest.sway, rise: 3 }, 'inout'],
        [0.6, { lean: rest.lean + 3, leg: stride(24, -4), farLeg: stride(-22, -18), sway: rest.sway - 4, rise: low(8) }],
      ]),
    strike: () => strike('onAttack', 0.34, 0.5),
    attack02: () => strike('onBigAttack', 0.98, 1.12),
    // The event is tied to the step at 0.34, where the arms arrive, so move both together.
    // Repeating the pose at 0.66 holds it for 0.32 seconds.
    cast: () =>
      act(
        [
          [0, {}, 'out'],
          [0.2, { arm: [16, 96], farArm: [20, 90], lean: 5, head: 6 }, 'backout'],
          [0.34, { arm: [70, 24], farArm: [92, 14], lean: -6, head: -4, sway: rest.sway + 4 }],
          [0.66, { arm: [70, 24], farArm: [92, 14], lean: -6, head: -4, sway: rest.sway + 4 }, 'inout'],
          [0.96, {}],
        ],
        'smile',
        ['onAttack', 0.34],
      ),
    hurt: () =>
      act(
        [
          [0, {}, 'out'],
          [0.08, hurtPose],
          [0.18, hurtPose, 'inout'],
          [0.42, {}],
        ],
        'surprised',
      ),
    beattack01: () =>
      act(
        [
          [0, {}, 'out'],
          [0.09, hurtPose, 'out'],
          [0.22, { ...hurtPose, lean: -26, body: -12, shift: -8 }],
          [0.36, hurtPose, 'inout'],
          [0.7, {}],
        ],
        'surprised',
      ),
    // Ends lying down, with no way back to rest. The mood is null because `wears` would restore
    // the ordinary face at the end; the swap given here stops at closed eyes instead.
    dead: () =>
      act(
        [
          [0, {}, 'out'],
          [0.09, hurtPose, 'in'],
          [
            0.3,
            { lean: -16, head: 18, arm: [50, 30], farArm: [60, 40], sway: 10, held: [40, 36], body: -42, shift: 35, rise: 7 },
            'in',
          ],
          [0.52, fallen],
        ],
        null,
        undefined,
        [
          {
            slot: 'mood',
            keys: [
              [0.06, 'mood-surprised'],
              [0.4, 'mood-blink'],
            ],
          },
        ],
      ),
    // Two equal steps, since `act` takes the duration from the last one.
    fallen: () =>
      act(
        [
          [0, fallen],
          [1, fallen],
        ],
        null,
        undefined,
        [{ slot: 'mood', keys: [[0, 'mood-blink']] }],
      ),
    // The period passed to `breath` must equal the duration for the loop to close. Strength acts
    // on trunk and head alone, giving 4.95 and 6.75 degrees; silk and jewels swing as far as in
    // idle, but faster.
    stun: (): FigureAnimation => ({
      duration: 2.4,
      tracks: breath(4.5, 2.4),
      swaps: [{ slot: 'mood', keys: [[0, 'mood-tipsy']] }],
    }),
    victory: () =>
      act(
        [
          [0, {}, 'out'],
          [0.2, { lean: rest.lean + 5, rise: -3 }, 'backout'],
          [0.42, { farArm: [128, 34], lean: -7, head: -6, rise: 6 }, 'inout'],
          [1, { farArm: [136, 20], lean: -5, head: -8 }, 'inout'],
          [1.6, { farArm: [128, 34], lean: -7, head: -6 }, 'inout'],
          [2, {}],
        ],
        'laugh',
      ),
    greet: () =>
      act(
        [
          [0, {}, 'out'],
          [0.28, { farArm: [112, 34], lean: -2, head: 4 }, 'inout'],
          [0.45, { farArm: [112, 58], lean: -2, head: 4 }, 'inout'],
          [0.62, { farArm: [112, 34], lean: -2, head: 4 }, 'inout'],
          [0.79, { farArm: [112, 58], lean: -2, head: 4 }, 'inout'],
          [0.96, { farArm: [112, 34], lean: -2, head: 4 }, 'inout'],
          [1.3, {}],
        ],
        'smile',
      ),
    give: () =>
      act(
        [
          [0, {}, 'inout'],
          [0.5, { arm: [58, 34], farArm: [74, 22], lean: 7, head: 8 }],
          [1.2, { arm: [58, 34], farArm: [74, 22], lean: 7, head: 9 }, 'inout'],
          [1.7, {}],
        ],
        'shy',
      ),
    dance: () =>
      act(
        [
          [0, {}, 'inout'],
          [0.6, { arm: [-70, -36], farArm: [132, 26], lean: -9, head: -8, sway: rest.sway + 5 }, 'inout'],
          [1.1, { arm: [-62, -30], farArm: [126, 34], lean: -8, head: -6, sway: rest.sway + 4, rise: 4 }, 'inout'],
          [1.7, { arm: [96, 30], farArm: [-30, 64], lean: 7, head: 12, sway: rest.sway - 5 }, 'inout'],
          [2.1, { arm: [90, 36], farArm: [-26, 58], lean: 6, head: 10, sway: rest.sway - 4, rise: 4 }, 'inout'],
          [2.6, {}],
        ],
        'smile',
      ),
    // The cup replaces her thing from 0.1 to 1.6, so it is gone again before the motion ends at
    // 1.7. `held` needs both hands, hence the far one repeats its resting value.
    drink: () =>
      act(
        [
          [0, {}, 'inout'],
          [0.45, { arm: [64, 116], lean: -5, head: -9, held: [-24, rest.held[1]] }],
          [1.2, { arm: [66, 118], lean: -8, head: -13, held: [-44, rest.held[1]] }, 'inout'],
          [1.7, {}],
        ],
        'tipsy',
        undefined,
        [
          {
            slot: 'thing',
            keys: [
              [0.1, 'cup'],
              [1.6, 'thing'],
            ],
          },
          {
            slot: 'canopy',
            keys: [
              [0.1, 'none'],
              [1.6, 'canopy'],
            ],
          },
        ],
      ),
    // A laugh behind her hand, a bow of the head, a light step.
    putoff01: () =>
      act(
        [
          [0, {}, 'out'],
          [0.3, { farArm: [64, 92], lean: rest.lean - 3, head: 10 }, 'inout'],
          [0.55, { farArm: [64, 92], lean: rest.lean - 3, head: 6 }, 'inout'],
          [0.8, { farArm: [64, 92], lean: rest.lean - 3, head: 10 }, 'inout'],
          [1.2, {}],
        ],
        'shy',
      ),
    putoff02: () =>
      act(
        [
          [0, {}, 'out'],
          [0.35, { farArm: [30, 84], lean: 6, head: 14 }],
          [0.8, { farArm: [30, 84], lean: 6, head: 14 }, 'inout'],
          [1.25, {}],
        ],
        'shy',
      ),
    // A hop: rise goes -3, 10, -2, 0. The step at 0.6 names rise alone, so arm, trunk and skirt
    // are back at rest as she lands.
    putoff03: () =>
      act(
        [
          [0, {}, 'out'],
          [0.15, { lean: rest.lean + 4, rise: -3 }, 'out'],
          [0.38, { farArm: [-34, 40], lean: rest.lean - 4, head: -6, sway: rest.sway + 7, rise: 10 }, 'in'],
          [0.6, { rise: -2 }, 'inout'],
          [0.95, {}],
        ],
        'laugh',
      ),
    // In the `mood_` entries that follow, one key at 0 sets the head, its sign flipped as in
    // `jointsOf`. `calm` takes the plain `mood`, the face that other motions return to.
    still: (): FigureAnimation => ({ duration: 1, tracks: [] }),
    ...Object.fromEntries(
      (Object.keys(MOODS) as MoodName[]).map((name) => [
        `mood_${name}`,
        (): FigureAnimation => ({
          duration: 1,
          tracks: [{ bone: 'head', property: 'angle', keys: [[0, -MOODS[name].head]] }],
          swaps: [{ slot: 'mood', keys: [[0, name === 'calm' ? 'mood' : `mood-${name}`]] }],
        }),
      ]),
    ),
  };

  const motions = lazily(makers as Record<string, () => FigureAnimation>);
  // These names return the very object of the motion they point to, so altering one would alter
  // the other.
  const same: Readonly<Record<string, string>> = {
    idle2: 'idle',
    attack: 'strike',
    attack01: 'strike',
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
    attack_right: 'strike',
    hit_right: 'hurt',
  };
  const mirrored: Readonly<Record<string, string>> = {
    run_left_loop: 'walk',
    idle_left: 'still',
    attack_left: 'strike',
    hit_left: 'hurt',
  };
  const more = {
    ...Object.fromEntries(Object.entries(same).map(([name, of]) => [name, () => motions[of]])),
    ...Object.fromEntries(Object.entries(mirrored).map(([name, of]) => [name, () => left(motions[of])])),
  };
  // `Object.keys` lists names without reading them, whereas spreading `motions` would run its
  // getters and build all animations at once. `more` comes last and would win over a motion of the
  // same name.
  return lazily({ ...Object.fromEntries(Object.keys(motions).map((name) => [name, () => motions[name]])), ...more });
}

/** Every value is made when somebody first asks for it. */
function lazily<T>(makers: Readonly<Record<string, () => T>>): Record<string, T> {
  const result = {} as Record<string, T>;
  for (const [name, make] of Object.entries(makers)) {
    // Declared inside the loop, so each name has its own. The first read fills it and later reads
    // return the same object; if `make` throws, nothing is kept and the next read tries again.
    let value: T | undefined;
    // Must be enumerable, or `Object.keys` in `motionsOf` would find no names.
    Object.defineProperty(result, name, { enumerable: true, get: () => (value ??= make()) });
  }
  return result;
}
