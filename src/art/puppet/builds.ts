/** Measures of a body as factors of the common body's; only belly and bent back are in units. */
export interface Build {
  readonly size: number;
  readonly head: number;
  readonly wide: number;
  readonly high: number;
  readonly belly: number;
  readonly bent: number;
  readonly arm: readonly [long: number, wide: number];
  readonly leg: readonly [long: number, wide: number];
}

const build = (
  size: number,
  head: number,
  [wide, high]: readonly [number, number],
  [belly, bent]: readonly [number, number],
  arm: Build['arm'],
  leg: Build['leg'],
): Build => ({ size, head, wide, high, belly, bent, arm, leg });

export const BUILDS = {
  giant: build(1.24, 0.78, [1.46, 1.04], [12, 6], [1.16, 1.42], [0.92, 1.42]),
  bull: build(1.08, 0.92, [1.42, 0.94], [8, 4], [1.02, 1.4], [0.78, 1.34]),
  hero: build(1.08, 0.92, [1.16, 1.04], [1, 0], [1.06, 1.12], [1.06, 1.08]),
  lean: build(1.09, 0.84, [0.8, 1.06], [-2, 0], [1.14, 0.82], [1.2, 0.82]),
  cat: build(0.95, 0.94, [0.8, 0.92], [-2, 5], [1.12, 0.82], [1.06, 0.84]),
  archer: build(1.02, 0.9, [0.96, 1.04], [-1, 0], [1.1, 0.98], [1.12, 0.94]),
  elder: build(0.96, 1.04, [0.94, 0.86], [4, 14], [1, 0.84], [0.82, 0.84]),
  rider: build(0.98, 0.98, [1.24, 1], [3, 2], [1.06, 1.16], [0.88, 1.16]),
  maid: build(1, 0.94, [0.78, 0.96], [-3, 0], [1, 0.78], [1.14, 0.84]),
  matron: build(1, 0.96, [1.14, 0.96], [4, 0], [1.02, 1.14], [0.94, 1.14]),
  scholar: build(1.06, 0.92, [0.84, 1.04], [0, 2], [1.1, 0.88], [1.14, 0.84]),
  stout: build(0.96, 1, [1.44, 0.92], [18, 2], [0.96, 1.18], [0.76, 1.2]),
  monk: build(1.06, 0.9, [1.3, 1], [3, 2], [1.1, 1.38], [0.96, 1.3]),
  lad: build(0.92, 1.1, [0.84, 0.88], [0, 0], [0.94, 0.86], [0.88, 0.9]),
} as const;
export type BuildName = keyof typeof BUILDS;

/** From sole to ankle. */
export const ANKLE = 14;
const THIGH = 50;
const SHIN = 48;
const UPPER_ARM = 39;
const FOREARM = 36;

/** Where a body's joints lie: in the trunk's space, which begins at the hips, y upward. */
export function jointsOf({ wide, high, belly, bent, arm: [long], leg: [legs] }: Build) {
  return {
    shoulder: [-13 * wide, 72 * high],
    farShoulder: [13 * wide, 72 * high],
    neck: [2 + 1.15 * bent, 86 * high - 8 - 0.5 * bent],
    /** Between the shoulder blades, and a little further in for flags. */
    back: [-10 * wide - 0.6 * bent, 70 * high],
    flags: [-8 * wide - 0.5 * bent, 70 * high],
    leg: [-7 * wide, -2],
    farLeg: [9 * wide, -2],
    plate: [-7 * wide + 0.3 * belly, -2],
    farPlate: [11 * wide + 0.4 * belly, -2],
    knot: [-14 * wide, 2],
    upperArm: UPPER_ARM * long,
    forearm: FOREARM * long,
    thigh: THIGH * legs,
    shin: SHIN * legs,
    /** From the ground to the hips when the legs are straight. */
    tall: (THIGH + SHIN) * legs + ANKLE,
  } as const;
}

/** Stretches a path of absolute coordinates; seams and buttons that are drawn on it keep their size. */
export function stretch(shape: string, across: number, down: number): string {
  let odd = false;
  return shape.replace(/-?[\d.]+/g, (number) => {
    odd = !odd;
    return String(Math.round(Number(number) * (odd ? across : down) * 10) / 10);
  });
}
