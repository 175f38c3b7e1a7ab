/*
 * Composes the short effects seen on a fighter who is hit, from a part at the ground, an optional
 * strike and a burst at the chest. The function blow picks one entry each from GROUND and ABOVE
 * and returns a Make, which yields the recipe once it gets a tone and a seed. BLOWS pairs such
 * Makes with tones under two-digit keys. The parts are timed against the same moment of impact, so
 * a change to one strike's timing has to fit the burst and the sparks too.
 */
import { dice } from '../../brush';
import type { ToneName } from '../pieces';
import * as cut from '../pieces';
import { type Bit, fling, grow, keys, type Make, show, star } from '../recipe';
import { CHEST, raise, SEALS, sprout } from './stage';

/** Where the blow is felt: the chest, on the side that it came from. */
const burst = (tone: ToneName, size: number, start = 0): Bit[] => [
  {
    picture: cut.glow(tone),
    x: -24,
    y: CHEST * 0.86,
    moves: { scale: grow(start, start + 0.2, 0.3, size), opacity: show(start, start + 0.04, start + 0.16, start + 0.42) },
  },
  star(tone, start, size, -24, CHEST * 0.86),
];

/** What rises at the feet, by its element. */
function flames(tone: ToneName, seed: string, count = 5): Bit[] {
  // Two rolls are used per flame, first for its size and then for its timing, so the same seed
  // gives the same fire.
  const roll = dice(seed);
  // Taking from the end keeps the middle flame for smaller counts: 3 leaves -34, 34 and 0. The
  // index restarts at 0, so the last, middle flame is the largest, with a base size of 0.96 among
  // five or 0.76 among three.
  return [-70, 62, -34, 34, 0].slice(-count).map((x, i) => {
    const size = 0.56 + i * 0.1 + roll() * 0.1;
    return sprout(cut.flame(tone, i % 2 ? 1 : 0), { x, y: -8 + i * 3 }, size, i * 0.02, 0.66 + roll() * 0.12);
  });
}

/**
 * The check with satisfies keeps the literal keys, so blow accepts only names that exist here.
 * Entries that declare no seed look the same at each call with the same tone.
 */
const GROUND = {
  flames,
  waves: (tone: ToneName) =>
    [-50, 40, 0].map((x, i) => sprout(cut.wave(tone), { x, y: -8 + i * 4 }, 0.46 + i * 0.12, i * 0.03, 0.74)),
  vines: (tone: ToneName) =>
    [-66, 60, -26, 22].map((x, i) => sprout(cut.vine(tone), { x, angle: -x * 0.16 }, 0.62 + (i % 2) * 0.16, i * 0.03, 0.8)),
  shades: (tone: ToneName, seed: string) => [
    {
      picture: cut.ring(tone),
      y: 4,
      moves: { scale: grow(0, 0.5, 0.4, 1.1), opacity: show(0, 0.06, 0.5, 0.78) },
    },
    ...flames(tone, seed, 3),
  ],
  lotus: (tone: ToneName) => [sprout(cut.bloom(tone), { y: -20 }, 1, 0, 0.8)],
  none: () => [] as Bit[],
} satisfies Record<string, (tone: ToneName, seed: string) => Bit[]>;

/** What a blow can have besides: something that strikes from above or through the middle. */
const ABOVE = {
  // The crescent sweeps from 70 to -8 degrees by 0.12, the moment of LANDED, and then only drifts
  // on while it fades.
  slash: (tone: ToneName): Bit[] => [
    {
      picture: cut.crescent(tone),
      y: CHEST * 0.8,
      moves: {
        angle: keys([0, 70, 'in'], [0.12, -8, 'out'], [0.5, -20]),
        scale: keys([0, 0.42], [0.12, 0.62]),
        opacity: show(0, 0.03, 0.24, 0.46),
      },
    },
  ],
  // The second stroke starts at 0.12, just after the first has come through at 0.1; both begin to
  // fade together at 0.34.
  cross: (tone: ToneName): Bit[] =>
    [0, 150].map((angle, i) => ({
      picture: cut.crescent(tone, false),
      y: CHEST * 0.8,
      angle,
      moves: {
        angle: keys([i * 0.12, 56, 'in'], [i * 0.12 + 0.1, -8], [0.6, -18]),
        scale: keys([0, 0.56]),
        opacity: show(i * 0.12, i * 0.12 + 0.03, 0.34, 0.56),
      },
    })),
  // The sign comes down from 1.5 to 0.66 at 0.14 and springs back to 0.74. Its first roll sets the
  // final tilt, for example 0.75 gives 2.5 degrees.
  seal: (tone: ToneName, seed: string): Bit[] => [
    {
      picture: cut.signs(tone, SEALS[tone]),
      y: CHEST * 0.8,
      moves: {
        scale: keys([0, 1.5, 'in'], [0.14, 0.66, 'out'], [0.22, 0.74]),
        angle: keys([0, 90, 'in'], [0.14, 0], [0.8, dice(seed)() * 10 - 5]),
        opacity: show(0, 0.08, 0.5, 0.76),
      },
    },
  ],
  whirl: (tone: ToneName): Bit[] => [
    {
      picture: cut.leafring(tone),
      y: CHEST * 0.76,
      moves: {
        angle: keys([0, 0], [0.8, -420]),
        scale: keys([0, 0.3, 'out'], [0.24, 0.86], [0.8, 1.02]),
        opacity: show(0, 0.06, 0.46, 0.78),
      },
    },
  ],
  // Six blades stand 34 apart, from -85 to 85. Each comes from 60 to the left and 170 above its
  // place within 0.12, and each starts 0.02 after the one before, so the last lands at 0.22.
  rain: (tone: ToneName, seed: string): Bit[] => {
    const roll = dice(seed);
    return Array.from({ length: 6 }, (_, i) => ({
      picture: cut.blade(tone),
      x: (i - 2.5) * 34,
      y: 66 + roll() * 40,
      angle: -74,
      scale: 0.8,
      moves: {
        x: keys([i * 0.02, -60, 'in'], [i * 0.02 + 0.12, 0]),
        y: keys([i * 0.02, 170, 'in'], [i * 0.02 + 0.12, 0]),
        opacity: show(i * 0.02, i * 0.02 + 0.04, 0.5, 0.74),
      },
    }));
  },
  // Two bolts, the second thinner and 0.1 later. Opacity dips to 0.2 and returns 0.04 later, which
  // makes the flicker: for the first bolt at 0.2 and 0.24.
  bolt: (tone: ToneName): Bit[] =>
    [0, 1].map((i) => ({
      picture: cut.bolt(tone),
      grows: true,
      x: i * 40 - 12,
      angle: i * 9,
      moves: {
        scale: keys([0, 0.7 - i * 0.18]),
        opacity: keys(
          [i * 0.1, 0],
          [i * 0.1 + 0.02, 1],
          [0.16 + i * 0.06, 1, 'hold'],
          [0.2 + i * 0.06, 0.2, 'hold'],
          [0.24 + i * 0.06, 1],
          [0.5, 0],
        ),
      },
    })),
  // Gone by 0.2, soon after it lands at 0.14, so that the burst, which starts at 0.1, takes its
  // place.
  meteor: (tone: ToneName): Bit[] => [
    {
      picture: cut.meteor(tone),
      y: CHEST * 0.6,
      moves: {
        x: keys([0, -170, 'in'], [0.14, -10]),
        y: keys([0, 170, 'in'], [0.14, 10]),
        scale: keys([0, 0.6], [0.14, 0.9]),
        opacity: show(0, 0.04, 0.14, 0.2),
      },
    },
  ],
  ink: (): Bit[] => [
    {
      picture: cut.splash('ink'),
      y: CHEST * 0.8,
      moves: { scale: keys([0, 0.1, 'backout'], [0.16, 0.86], [0.7, 0.94]), opacity: show(0, 0.04, 0.4, 0.72) },
    },
  ],
  none: () => [] as Bit[],
} satisfies Record<string, (tone: ToneName, seed: string) => Bit[]>;

/**
 * When a blow lands: reported as the recipe's hit and also used as the start of the flying sparks.
 */
const LANDED = 0.12;

/**
 * With nothing from above, the burst comes at once; otherwise it waits 0.1 for the strike to
 * arrive. The size scales only this burst, not the ground part or the strike.
 */
export const blow =
  (ground: keyof typeof GROUND, above: keyof typeof ABOVE = 'none', size = 1): Make =>
  (tone, seed) => ({
    duration: 0.82,
    hit: LANDED,
    bits: [
      ...GROUND[ground](tone, seed),
      ...ABOVE[above](tone, seed),
      ...burst(tone, size, above === 'none' ? 0 : 0.1),
      ...raise(fling(cut.spark(tone, 30), 8, LANDED, 140, 0.46, seed, 40), CHEST * 0.8),
    ],
  });

/** What is seen on whoever is hit by a skill, by the number at the end of the effect's name, such as "skillhurt02". */
export const BLOWS: Record<string, readonly [Make, ToneName]> = {
  '02': [blow('flames', 'none', 0.9), 'fire'],
  '03': [blow('waves', 'slash'), 'water'],
  '04': [blow('vines'), 'wood'],
  '05': [blow('none', 'rain'), 'steel'],
  '06': [blow('flames', 'slash'), 'fire'],
  '07': [blow('waves', 'none', 1.1), 'water'],
  '08': [blow('vines', 'bolt'), 'wood'],
  '09': [blow('shades', 'seal'), 'dark'],
  '10': [blow('flames', 'whirl'), 'fire'],
  '11': [blow('waves', 'meteor', 1.2), 'water'],
  '12': [blow('vines', 'slash'), 'wood'],
  '13': [blow('lotus', 'none', 0.9), 'rose'],
  '14': [blow('flames', 'cross'), 'fire'],
  '17': [blow('waves', 'seal'), 'water'],
  '18': [blow('vines', 'whirl'), 'wood'],
  '19': [blow('flames', 'seal'), 'fire'],
  '22': [blow('waves', 'cross'), 'water'],
  '24': [blow('vines', 'cross'), 'wood'],
  '26': [blow('shades', 'rain'), 'dark'],
  '28': [blow('flames', 'meteor', 1.2), 'fire'],
  '32': [blow('waves', 'whirl'), 'water'],
  '33': [blow('vines', 'seal'), 'wood'],
  '35': [blow('lotus', 'whirl', 0.9), 'rose'],
  '36': [blow('flames', 'rain'), 'fire'],
  '37': [blow('shades', 'bolt'), 'dark'],
  '42': [blow('waves', 'rain'), 'water'],
  '43': [blow('vines', 'rain'), 'wood'],
  '47': [blow('flames', 'bolt'), 'fire'],
  '48': [blow('shades', 'ink'), 'dark'],
};
