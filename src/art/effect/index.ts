/*
 * Turns the name of an effect into a finished figure with bones, slots, a skin and clips.
 * `effectFigure` cuts the name out of the path and gets a recipe from `recipeOf`, which tries the
 * battle effects, then the table of names, then the dice. It makes a bone and a slot for each bit,
 * plus a carrier bone where the bit has a `way`, while `animation` turns the same bits into
 * tracks. The two meet only through the index in names such as `bit3`, so both must walk the bits
 * in the same order. Finished figures are kept and shared.
 */
import type { FigureAnimation, FigureData, Key } from '../../engine/figuredata';
import { dice } from '../brush';
import { battleNames, battleRecipe } from './battle';
import type { ToneName } from './pieces';
import * as cut from './pieces';
import {
  type Bit,
  flash,
  fling,
  grow,
  keys,
  type Make,
  type Moves,
  type Property,
  type Recipe,
  show,
  star,
  stream,
} from './recipe';

export { type Fit, fitOf } from './battle';
export { CHEST } from './battle/stage';
export { cloudbank } from './clouds';
export { TONES } from './pieces';

/** How each kind of effect moves; the tone gives it the colours of its element. */
const MAKES = {
  hit: (tone, seed) => ({
    duration: 0.5,
    hit: 0.06,
    bits: [flash(tone, 0), star(tone, 0.02), ...fling(cut.spark(tone, 30), 7, 0.05, 130, 0.38, seed)],
  }),
  // The crescent swings fastest into 0.2, the moment of the hit, where the star also appears;
  // after that it only drifts and fades.
  slash: (tone, seed) => ({
    duration: 0.72,
    hit: 0.2,
    bits: [
      flash(tone, 0.06, 1.5),
      {
        picture: cut.crescent(tone),
        moves: {
          angle: keys([0, 74, 'in'], [0.2, -6, 'out'], [0.6, -22]),
          scale: keys([0, 0.7, 'out'], [0.2, 1.06], [0.6, 1.16]),
          opacity: show(0, 0.06, 0.4, 0.66),
          x: keys([0, -60, 'in'], [0.2, 10], [0.6, 34]),
        },
      },
      star(tone, 0.2, 0.8, 30, -30),
      ...fling(cut.petal(tone), 10, 0.18, 170, 0.46, seed, 50),
    ],
  }),
  // The second crescent repeats the turn of the first 0.2 later, from a resting angle of 150. A
  // recipe has room for one hit, so only the first blow at 0.18 is told; the second, at 0.38, is
  // marked by its star and the sparks.
  double: (tone, seed) => ({
    duration: 0.86,
    hit: 0.18,
    bits: [
      flash(tone, 0.05, 1.4),
      {
        picture: cut.crescent(tone, false),
        moves: { angle: keys([0, 60, 'in'], [0.18, -10], [0.5, -20]), opacity: show(0, 0.05, 0.3, 0.5) },
      },
      {
        picture: cut.crescent(tone, false),
        angle: 150,
        moves: { angle: keys([0.2, 60, 'in'], [0.38, -10], [0.7, -20]), opacity: show(0.2, 0.25, 0.5, 0.74) },
      },
      star(tone, 0.18, 0.8, -16, 20),
      star(tone, 0.38, 1, 16, -20),
      ...fling(cut.spark(tone, 30), 8, 0.36, 150, 0.4, seed),
    ],
  }),
  // Three waves follow each other by 0.08, each 0.16 larger than the last. They crest at 0.4, 0.46
  // and 0.52, so the hit at 0.42 belongs to the first.
  wave: (tone, seed) => ({
    duration: 1,
    hit: 0.42,
    bits: [
      flash(tone, 0.3, 1.6),
      ...[0, 1, 2].map(
        (i): Bit => ({
          picture: cut.wave(tone),
          y: -40 - i * 16,
          scale: 0.7 + i * 0.16,
          moves: {
            x: keys([i * 0.08, -190, 'out'], [0.46 + i * 0.08, 10], [0.92, 70]),
            y: keys([i * 0.08, -80, 'out'], [0.4 + i * 0.06, 30, 'in'], [0.95, -60]),
            scaleY: keys([i * 0.08, 0.3, 'backout'], [0.4 + i * 0.06, 1]),
            opacity: show(i * 0.08, i * 0.08 + 0.1, 0.66, 0.94),
          },
        }),
      ),
      ...fling(cut.drop(tone), 12, 0.4, 190, 0.5, seed, 90),
    ],
  }),
  // Two rings of the same picture turn 420 degrees in opposite directions. The larger bursts
  // outward to 1.7 at the end while the smaller shrinks to half, which pulls them apart.
  whirl: (tone, seed) => ({
    duration: 1,
    hit: 0.4,
    bits: [
      flash(tone, 0.2, 1.3),
      {
        picture: cut.leafring(tone),
        scale: 1.1,
        moves: {
          angle: keys([0, 0], [1, -420]),
          scale: keys([0, 0.2, 'out'], [0.4, 1], [0.7, 1.05, 'in'], [1, 1.7]),
          opacity: show(0, 0.12, 0.68, 0.98),
        },
      },
      {
        picture: cut.leafring(tone),
        scale: 0.7,
        moves: {
          angle: keys([0, 40], [1, 460]),
          scale: keys([0, 0.2, 'out'], [0.45, 1], [1, 0.5]),
          opacity: show(0.05, 0.2, 0.6, 0.86),
        },
      },
      ...fling(cut.singleleaf(tone), 10, 0.4, 200, 0.56, seed, 40),
    ],
  }),
  // The pillar opens and closes in width only, from 0.1 to 0.34, so the hit at 0.26 falls while it
  // is still widening.
  column: (tone, seed) => ({
    duration: 1,
    hit: 0.26,
    bits: [
      { picture: cut.ring(tone), y: -130, moves: { scale: grow(0, 0.4, 0.3, 1.3), opacity: show(0, 0.1, 0.6, 0.9) } },
      {
        picture: cut.pillar(tone),
        y: 70,
        moves: {
          scaleX: keys([0.1, 0.1, 'backout'], [0.34, 1], [0.7, 1, 'in'], [0.98, 0.1]),
          opacity: show(0.1, 0.2, 0.76, 0.98),
        },
      },
      star(tone, 0.24, 1),
      ...stream(cut.spark(tone), 10, 0.9, 150, -120, 230, seed),
    ],
  }),
  // The two bolts take turns: the first drops to 0.2 at time 0.2, just when the second reaches
  // full brightness, and is back at 0.25.
  thunder: (tone, seed) => ({
    duration: 0.8,
    hit: 0.14,
    bits: [
      flash(tone, 0.08, 1.8),
      {
        picture: cut.bolt(tone),
        y: 140,
        moves: {
          scaleY: grow(0, 0.1, 0.2, 1, 'in'),
          opacity: keys([0, 0], [0.04, 1], [0.16, 1, 'hold'], [0.2, 0.2, 'hold'], [0.25, 1], [0.4, 1], [0.58, 0]),
        },
      },
      {
        picture: cut.bolt(tone),
        x: 54,
        y: 120,
        scale: 0.7,
        angle: 8,
        moves: { opacity: keys([0.18, 0, 'hold'], [0.2, 1], [0.4, 0.9], [0.55, 0]) },
      },
      star(tone, 0.12, 1.1, 0, -60),
      ...fling(cut.spark(tone, 30), 8, 0.14, 150, 0.44, seed),
    ],
  }),
  // These bits lack `grows`, so they stretch about their middle; the `y` keys lift them from -118
  // meanwhile, so that they seem to rise from below. The angle follows from x and leans the outer
  // vines opposite ways: -78 gives 10.92 and 74 gives -10.36.
  vines: (tone, seed) => ({
    duration: 1.2,
    hit: 0.42,
    bits: [
      flash(tone, 0.36, 1.3),
      ...[-78, -30, 26, 74].map(
        (x, i): Bit => ({
          picture: cut.vine(tone),
          x,
          y: -10 + (i % 2) * 12,
          angle: -x * 0.14,
          moves: {
            scaleY: keys([i * 0.05, 0.05, 'backout'], [0.4 + i * 0.05, 1], [0.9, 1, 'in'], [1.16, 0.2]),
            y: keys([i * 0.05, -118, 'backout'], [0.4 + i * 0.05, 0], [0.9, 0, 'in'], [1.16, -100]),
            opacity: show(i * 0.05, i * 0.05 + 0.08, 0.94, 1.16),
          },
        }),
      ),
      ...fling(cut.singleleaf(tone), 9, 0.42, 170, 0.6, seed, 50),
    ],
  }),
  // The height is complete at 0.4, with the hit, while the width overshoots a little later and
  // keeps opening slowly to 1.12 until the end.
  bloom: (tone, seed) => ({
    duration: 1.3,
    hit: 0.4,
    bits: [
      flash(tone, 0.1, 1.6, -20),
      {
        picture: cut.bloom(tone),
        y: -40,
        moves: {
          scaleX: keys([0, 0.1, 'backout'], [0.46, 1.05], [1.3, 1.12]),
          scaleY: keys([0, 0.3, 'backout'], [0.4, 1]),
          opacity: show(0, 0.12, 0.96, 1.28),
        },
      },
      ...stream(cut.petal(tone), 12, 1.25, 210, -30, 200, seed, 200),
    ],
  }),
  // The star is gold whatever tone is passed, so that it stands out against the blot.
  inkblot: (tone, seed) => ({
    duration: 0.85,
    hit: 0.16,
    bits: [
      {
        picture: cut.splash(tone),
        moves: { scale: keys([0, 0.1, 'backout'], [0.24, 1.1], [0.8, 1.2]), opacity: show(0, 0.04, 0.5, 0.82) },
      },
      star('gold', 0.1, 0.7),
      ...fling(cut.drop(tone), 9, 0.12, 180, 0.5, seed, 70),
    ],
  }),
  // Flower and petals are rose whatever the tone; only glow, ring and sparks follow it. The second
  // stream has a seed of its own, otherwise petals and sparks would draw from the same one.
  heal: (tone, seed) => ({
    duration: 1.3,
    hit: 0.36,
    bits: [
      {
        picture: cut.glow(tone),
        scale: 1.2,
        moves: { scale: keys([0, 0.5, 'out'], [0.4, 1.1], [1.2, 1]), opacity: show(0, 0.2, 0.9, 1.28) },
      },
      { picture: cut.ring(tone), y: -120, moves: { scale: grow(0, 0.6, 0.5, 1.2), opacity: show(0, 0.12, 0.7, 1.1) } },
      {
        picture: cut.bloom('rose'),
        y: -84,
        scale: 0.9,
        moves: { scale: grow(0.05, 0.46, 0.1, 1, 'backout'), opacity: show(0.05, 0.16, 0.94, 1.24) },
      },
      ...stream(cut.spark(tone, 36), 12, 1.25, 170, -110, 170, seed),
      ...stream(cut.petal('rose'), 7, 1.25, 190, -90, 150, `${seed}p`, 180),
    ],
  }),
  // Has no `hit`, so its clip tells no event. The idle keys begin at scale 1 and opacity 1, where
  // the entrance ends, and return there at 2.4; changing one of these ends without the others
  // makes the shell jump.
  shield: (tone) => ({
    duration: 0.5,
    loop: 2.4,
    bits: [
      {
        picture: cut.egg(tone),
        moves: { scale: keys([0, 0.4, 'backout'], [0.36, 1]), opacity: keys([0, 0], [0.14, 1]) },
        idle: {
          scale: keys([0, 1, 'inout'], [1.2, 1.03, 'inout'], [2.4, 1]),
          opacity: keys([0, 1, 'inout'], [1.2, 0.78, 'inout'], [2.4, 1]),
        },
      },
    ],
  }),
  aura: (tone, seed) => {
    const roll = dice(seed);
    return {
      duration: 0.5,
      loop: 2.4,
      bits: [
        {
          picture: cut.ring(tone),
          y: -120,
          scale: 0.8,
          moves: { scale: keys([0, 0.2, 'backout'], [0.4, 1]), opacity: keys([0, 0], [0.2, 1]) },
          idle: {
            scale: keys([0, 1, 'inout'], [1.2, 1.07, 'inout'], [2.4, 1]),
            opacity: keys([0, 1, 'inout'], [1.2, 0.7, 'inout'], [2.4, 1]),
          },
        },
        ...Array.from({ length: 7 }, (_, i): Bit => {
          // The seventh spark starts at about 1.37 and is gone by 2.17, so each rise fits into the
          // loop of 2.4 and none is cut off when it starts again.
          const start = (i / 7) * 1.6;
          const tall = 130 + roll() * 90;
          // The single opacity key of 0 keeps the sparks hidden during the entrance. Without it
          // `animation` would show them fully, as it does with any moving part that has no fading.
          return {
            picture: cut.spark(tone, 30),
            x: (i - 3) * 30,
            y: -110,
            moves: { opacity: keys([0, 0]) },
            idle: { y: keys([start, 0], [start + 0.8, tall]), opacity: show(start, start + 0.15, start + 0.55, start + 0.8) },
          };
        }),
      ],
    };
  },
  // The tone is ignored and the puffs are always `paper`, so the tone listed for these names has
  // no effect.
  smoke: (_tone, seed) => {
    const roll = dice(seed);
    return {
      duration: 0.7,
      hit: 0.3,
      bits: Array.from({ length: 6 }, (_, i): Bit => {
        // Six puffs at steps of 60 degrees. They drift out to 90 sideways but only 46 up and down,
        // around a centre that rises by 26, which gives a flat cloud.
        const turn = (i / 6) * Math.PI * 2;
        return {
          picture: cut.puff('paper', 120),
          x: Math.cos(turn) * 26,
          y: Math.sin(turn) * 20,
          scale: 0.8 + roll() * 0.4,
          moves: {
            x: keys([0, 0, 'out'], [0.66, Math.cos(turn) * 90]),
            y: keys([0, 0, 'out'], [0.66, Math.sin(turn) * 46 + 26]),
            scale: grow(0, 0.5, 0.3, 1.1),
            opacity: show(0, 0.1, 0.34, 0.68),
          },
        };
      }),
    };
  },
  /** A unit steps onto the stage between clouds and light. */
  fall: (_tone, seed) => ({
    duration: 0.9,
    hit: 0.08,
    bits: [
      { picture: cut.splash('ink', 300), scale: 0.7, moves: { scale: grow(0, 0.2, 0.2, 1), opacity: show(0, 0.04, 0.3, 0.6) } },
      ...[-1, 0, 1].map(
        (side): Bit => ({
          picture: cut.puff('paper', 150),
          x: side * 44,
          y: -60,
          moves: {
            y: keys([0.05, 0, 'out'], [0.86, 80]),
            x: keys([0.05, 0], [0.86, side * 50]),
            opacity: show(0.05, 0.16, 0.5, 0.88),
          },
        }),
      ),
      ...fling(cut.petal('ink'), 9, 0.04, 150, 0.7, seed, 90),
    ],
  }),
  /** The broad brush across the stage behind a big skill; figures and words are laid on by the scene. */
  award: (tone, seed) => ({
    duration: 1.2,
    loop: 6,
    bits: [
      {
        picture: cut.sunburst(tone),
        moves: { scale: keys([0, 0.2, 'backout'], [0.5, 1]), opacity: keys([0, 0], [0.2, 1]) },
        idle: { angle: keys([0, 0], [6, 36]) },
      },
      {
        picture: cut.glow(tone),
        moves: { scale: keys([0, 0.2, 'backout'], [0.4, 1.2]), opacity: keys([0, 0], [0.15, 1]) },
        idle: { scale: keys([0, 1.2, 'inout'], [3, 1, 'inout'], [6, 1.2]) },
      },
      ...fling(cut.spark(tone), 12, 0.1, 240, 0.9, seed),
    ],
  }),
  /** Thin clouds high above the heads. */
  clouds: (_tone, seed) => {
    const roll = dice(seed);
    // One object serves both the entrance and the loop, so both clips show the same drift. It ends
    // at -70 where it began, and the loop closes without a jump.
    const way = { x: keys([0, -70, 'inout'], [8, 70, 'inout'], [16, -70]), opacity: keys([0, 0.4]) };
    const cloud = (i: number): Bit => ({
      picture: cut.puff('paper', 200),
      x: 380 * i,
      y: 170 + 60 * roll(),
      scale: 0.9,
      moves: way,
      idle: way,
    });
    return { duration: 16, loop: 16, bits: [-1, 0, 1].map(cloud) };
  },
  /** A few leaves on the wind, in an endless loop. */
  leaves: (tone, seed) => {
    const bits = stream(cut.petal(tone), 12, 9, 1300, 380, -380, seed, 460);
    // Entrance and loop are the same motion, so `idle` simply points to the same keys.
    return { duration: 9, loop: 9, bits: bits.map((bit) => ({ ...bit, idle: bit.moves })) };
  },
  petals: (tone, seed) => ({ duration: 4, hit: 2, bits: [...stream(cut.petal(tone), 26, 4, 1100, 400, -400, seed, 420)] }),
  // Ignores the tone and sends up one rocket in each of six fixed tones.
  fireworks: (_tone, seed) => {
    const roll = dice(seed);
    const tones: ToneName[] = ['fire', 'gold', 'water', 'rose', 'wood', 'dark'];
    return {
      duration: 3.4,
      hit: 0.5,
      bits: tones.flatMap((tone, i): Bit[] => {
        // Rockets leave 0.38 apart, from left to right. The sixth starts at 1.9 and its burst has
        // faded at 3.32, just inside the duration of 3.4; another tone in the list would need a
        // longer one.
        const [x, y, start] = [(i - 2.5) * 150 + (roll() - 0.5) * 70, 60 + roll() * 150, i * 0.38];
        // The burst begins at start + 0.42, shortly before the rocket reaches the same height at
        // start + 0.45, so there is no dark gap between them.
        return [
          {
            picture: cut.spark(tone, 30),
            x,
            moves: {
              y: keys([start, -320, 'out'], [start + 0.45, y]),
              opacity: show(start, start + 0.05, start + 0.4, start + 0.48),
            },
          },
          {
            picture: cut.firework(tone),
            x,
            y,
            moves: {
              scale: keys([start + 0.42, 0.05, 'out'], [start + 0.85, 1], [start + 1.4, 1.08]),
              y: keys([start + 0.85, 0, 'in'], [start + 1.4, -26]),
              opacity: show(start + 0.42, start + 0.48, start + 0.95, start + 1.42),
            },
          },
        ];
      }),
    };
  },
  /** A touch leaves a small ring of flower petals. */
  tap: (tone, seed) => ({
    duration: 0.45,
    hit: 0.1,
    bits: [
      { picture: cut.glow(tone), scale: 0.3, moves: { scale: grow(0, 0.3, 0.4, 1), opacity: show(0, 0.05, 0.15, 0.4) } },
      ...fling(cut.petal('rose'), 5, 0, 44, 0.42, seed),
      ...fling(cut.spark(tone, 30), 4, 0, 36, 0.36, `${seed}s`),
    ],
  }),
  // The sign shrinks from three times its size and lands at 0.3, when puffs and sparks break out.
  // The hit is told only at 0.7, as the sign begins to fade.
  stamp: (tone, seed) => ({
    duration: 0.9,
    hit: 0.7,
    bits: [
      {
        picture: cut.signs(tone, '印'),
        moves: { scale: keys([0, 3, 'in'], [0.3, 0.9, 'out'], [0.4, 1]), opacity: show(0, 0.2, 0.7, 0.9) },
      },
      ...[-1, 1].map(
        (side): Bit => ({
          picture: cut.puff('paper', 150),
          x: side * 50,
          y: -70,
          moves: { x: keys([0.3, 0, 'out'], [0.8, side * 120]), opacity: show(0.3, 0.36, 0.5, 0.82) },
        }),
      ),
      ...fling(cut.spark(tone), 8, 0.3, 190, 0.5, seed),
    ],
  }),
  // The angle also decides the side: 0 counts as false and goes to -40, 180 goes to 40.
  swap: (tone, seed) => ({
    duration: 0.7,
    hit: 0.3,
    bits: [0, 180]
      .map(
        (angle): Bit => ({
          picture: cut.crescent(tone, false),
          angle,
          scale: 0.62,
          x: angle ? 40 : -40,
          moves: { angle: keys([0, 90, 'out'], [0.6, -120]), opacity: show(0, 0.1, 0.4, 0.68) },
        }),
      )
      .concat(fling(cut.spark(tone, 30), 6, 0.2, 120, 0.4, seed)),
  }),
  // Four puffs 330 apart, from -495 to 495. They have no opacity keys, so they are fully visible
  // from the start, and both clips hold the same closed drift.
  drift: (_tone, seed) => {
    const roll = dice(seed);
    return {
      duration: 12,
      loop: 12,
      bits: Array.from(
        { length: 4 },
        (_, i): Bit => ({
          picture: cut.puff('paper', 200),
          x: (i - 1.5) * 330,
          y: (roll() - 0.5) * 90,
          moves: { x: keys([0, -60, 'inout'], [6, 60, 'inout'], [12, -60]) },
          idle: { x: keys([0, -60, 'inout'], [6, 60, 'inout'], [12, -60]) },
        }),
      ),
    };
  },
} satisfies Record<string, Make>;
/**
 * Taken from the table itself, so a new maker can be named below at once and a misspelt kind does
 * not compile.
 */
type Kind = keyof typeof MAKES;

/** What plays under each name: its motion and its tone. */
const NAMES: Record<string, readonly [Kind, ToneName]> = {
  hit: ['hit', 'fire'],
  slash: ['slash', 'fire'],
  flame: ['slash', 'fire'],
  water: ['wave', 'water'],
  vines: ['vines', 'wood'],
  heal: ['heal', 'wood'],
  shield: ['shield', 'gold'],
  fightscenecommon01: ['clouds', 'gold'],
  fightscenecommon02: ['leaves', 'wood'],
  leaf_01: ['petals', 'rose'],
  leaf: ['petals', 'wood'],
  petals: ['petals', 'rose'],
  fireworks: ['fireworks', 'gold'],
  clouds: ['drift', 'gold'],
  smoke: ['smoke', 'ink'],
  smoke_2: ['smoke', 'ink'],
  yunwu_1: ['drift', 'gold'],
  clickeffect: ['tap', 'gold'],
  click: ['tap', 'gold'],
  click_shift: ['tap', 'gold'],
  love_01: ['bloom', 'rose'],
  blackinkbg: ['inkblot', 'ink'],
  stampred: ['stamp', 'fire'],
  paibian: ['stamp', 'gold'],
  slide: ['swap', 'gold'],
  search_01: ['aura', 'gold'],
  petskinaward: ['award', 'rose'],
  power: ['award', 'gold'],
  signin: ['aura', 'gold'],
  signin02: ['award', 'gold'],
  avatar: ['aura', 'gold'],
  fightresult: ['award', 'gold'],
  obtain: ['award', 'gold'],
  reward: ['award', 'gold'],
  award: ['award', 'gold'],
  sysunlock: ['award', 'gold'],
  upgrade: ['column', 'gold'],
  shengji: ['column', 'gold'],
  step: ['column', 'dark'],
  awake: ['bloom', 'gold'],
  xinglai: ['bloom', 'rose'],
  composite: ['whirl', 'gold'],
  rise_star: ['column', 'gold'],
  rise_grade: ['column', 'fire'],
  flagfight: ['hit', 'fire'],
  equipupgrade: ['thunder', 'gold'],
  chuandai: ['hit', 'gold'],
  washpulp: ['column', 'water'],
  drink01: ['fall', 'ink'],
  red_drink: ['bloom', 'rose'],
  knife_light: ['double', 'steel'],
  flashlight: ['hit', 'gold'],
  lighting: ['thunder', 'gold'],
  equipmenteffect_red01: ['aura', 'fire'],
  equipmenteffect_red02: ['aura', 'fire'],
  equipmenteffect_red03: ['award', 'fire'],
  equipmenteffect_red04: ['award', 'fire'],
  equipmenteffect_jin01: ['aura', 'gold'],
  equipmenteffect_jin02: ['aura', 'gold'],
  equipmenteffect_jin03: ['award', 'gold'],
  equipmenteffect_jin04: ['award', 'gold'],
};
export const effectNames = [...battleNames, ...Object.keys(NAMES)];

/** The distance between striker and struck for which effects are drawn; battles stretch it to the real one. */
export const WAY = 660;

const UNSEEN: readonly Key[] = [[0, 0]];
const SEEN: readonly Key[] = [[0, 1]];

/** Builds one clip. Parts that don't move in it are hidden; parts that have no fading of their own stay fully visible. */
function animation(
  { hit, bits }: Recipe,
  duration: number,
  movesOf: (bit: Bit) => Moves | undefined,
  hits = false,
): FigureAnimation {
  const tracks = bits.flatMap((bit, i) => {
    const moves = movesOf(bit);
    const bone = `bit${i}`;
    // The default comes before the spread, so a bit's own opacity keys replace it. A bit without
    // moves gets a track as well, since hiding it has to be written into the clip.
    const all: Moves = moves ? { opacity: SEEN, ...moves } : { opacity: UNSEEN };
    // `scale` becomes two tracks with the same keys. A bit should therefore not have `scale`
    // together with `scaleX` or `scaleY` in one clip, or two tracks would claim the same property.
    const own = Object.entries(all).flatMap(([property, values]) =>
      (property === 'scale' ? (['scaleX', 'scaleY'] as const) : [property as Property]).map((one) => ({
        bone,
        property: one,
        keys: values,
      })),
    );
    // A fixed `way` needs no track, as it is already in the resting place of its carrier bone.
    if (!moves || typeof bit.way !== 'object') return own;
    // Shares become units here: 0.5 turns into 330. Time and easing stay as they are.
    const way = bit.way.map(([time, share, ease]): Key => [time, share * WAY, ease]);
    return [...own, { bone: `way${i}`, property: 'x' as const, keys: way }];
  });
  // Compares with undefined so that a hit at 0 still counts. Only the main clip asks for hits;
  // extra clips and the loop stay silent.
  return { duration, tracks, events: hits && hit !== undefined ? [{ time: hit, name: 'onAttack' }] : [] };
}

/**
 * Keyed by the name as it was written, not in lower case, because the figure's key and its main
 * clip carry that spelling.
 */
const known = new Map<string, FigureData>();

function recipeOf(name: string): Recipe {
  const battle = battleRecipe(name);
  if (battle) return battle;
  // The fallback pair only fills the variables; for an unlisted name both are replaced just below.
  let [kind, tone]: readonly [Kind, ToneName] = NAMES[name] ?? ['hit', 'gold'];
  if (!NAMES[name]) {
    // An effect nobody has thought of yet still gets a look of its own.
    const roll = dice(name);
    // A roll of 0.5 gives index 2, `bloom`. The tone takes a second roll, so it does not depend on
    // the kind.
    kind = (['hit', 'column', 'bloom', 'whirl', 'aura'] as const)[Math.floor(roll() * 5)];
    tone = (['gold', 'fire', 'water', 'wood', 'rose'] as const)[Math.floor(roll() * 5)];
  }
  // The name is the seed, so names that share a kind and a tone, such as `smoke` and `smoke_2`,
  // still roll their own dice.
  return (MAKES[kind] as Make)(tone, name);
}

/**
 * An effect by its name (a path is fine: only its last part counts). It plays once under its own name, and tells "onAttack"
 * when the blow lands; effects that stay also have "idle", to be looped.
 */
export function effectFigure(path: string): FigureData {
  // Without a slash lastIndexOf gives -1, so the cut starts at 0 and keeps the whole name.
  const name = path.slice(path.lastIndexOf('/') + 1);
  const made = known.get(name);
  // Callers share this one object, so a change made to it by one shows up for the others.
  if (made) return made;
  const recipe = recipeOf(name.toLowerCase());
  const { bits, duration, loop } = recipe;
  const animations: Record<string, FigureAnimation> = { [name]: animation(recipe, duration, (bit) => bit.moves, true) };
  // The set makes each extra clip once, even if several bits take part in it; bits that don't are
  // hidden there. The clip is called by the effect's name with the extra name joined on.
  for (const clip of new Set(bits.flatMap((bit) => Object.keys(bit.more ?? {}))))
    animations[name + clip] = animation(recipe, duration, (bit) => bit.more?.[clip]);
  if (loop) animations.idle = animation(recipe, loop, (bit) => bit.idle);
  // Pictures used more than once share one entry in the skin. Those that grow from the foot get a
  // key ending in `/foot`, because their pivot is at the lower edge and would clash with the
  // centred one under the same key.
  const figure: FigureData = {
    key: `effect/${name}`,
    width: 300,
    height: 300,
    bones: [
      { name: 'root' },
      ...bits.flatMap(({ x, y, angle, scale, way }, i) => {
        const bone = { name: `bit${i}`, parent: 'root', x, y, angle, scaleX: scale, scaleY: scale };
        if (way === undefined) return [bone];
        // A keyed `way` rests at 0 and gets its place from its track; a fixed one of 0.5 rests at
        // 330.
        const start = typeof way === 'number' ? way * WAY : 0;
        // The carrier holds the way across the stage and the bit hangs from it, so a bit can have
        // `x` keys of its own without disturbing the crossing. The parent is listed before its
        // child.
        return [
          { name: `way${i}`, parent: 'root', x: start },
          { ...bone, parent: `way${i}` },
        ];
      }),
    ],
    slots: bits.map(({ picture, grows }, i) => ({
      name: `bit${i}`,
      bone: `bit${i}`,
      picture: picture.key + (grows ? '/foot' : ''),
    })),
    skins: {
      default: Object.fromEntries(
        bits.map(({ picture, grows }) => [
          picture.key + (grows ? '/foot' : ''),
          { picture, pivotX: picture.width / 2, pivotY: grows ? picture.height : picture.height / 2 },
        ]),
      ),
    },
    animations,
  };
  known.set(name, figure);
  return figure;
}
