/*
 * Holds the table of battle effects by name, and answers two questions about a name: which recipe
 * to play and how it stands on the stage. Each entry joins a Make with a tone and a placement
 * through onGround, onFighter or inPlace. Recipes are not stored: battleRecipe calls the Make at
 * each request, with the name as its seed, so an effect looks alike each time while two names that
 * share a Make can differ.
 */
import { dice } from '../../brush';
import type { ToneName } from '../pieces';
import * as cut from '../pieces';
import { type Bit, fling, grow, keys, type Make, type Recipe, show, stream } from '../recipe';
import { BLOWS, blow } from './blows';
import { broken, climbing, diversion, element, flashing, onHead, swap } from './heads';
import { arrows, burning, circled, clone, daze, egg, entangled, heal, pillar, weaken } from './lasting';
import { CHEST, raise, TOP } from './stage';
import { rebound, STRIKES, shot } from './strikes';

/** How an effect stands on the stage. */
export interface Fit {
  /** Where its origin belongs: on the ground below its fighter, or wherever its node is put. */
  readonly to: 'ground' | 'node';
  /** The scale that battles give the effect's node; it is undone, so that cut-outs appear in the size they are drawn for. */
  readonly unit?: number;
  /** Scale of the cut-outs in battles where all fighters are on the stage at once. */
  readonly inLanes?: number;
}

/**
 * Fit is extended so that one table serves both lookups; fitOf hands out the same entry under the
 * narrower type.
 */
interface BattleEffect extends Fit {
  readonly make: Make;
  readonly tone: ToneName;
}

/**
 * The unit is 1 unless the entry names another, as hurt does with 1.6 and normalattack with 2. It
 * must agree with the scale that the node really gets, or the cut-outs come out too large or too
 * small.
 */
const onGround = (make: Make, tone: ToneName, unit = 1): BattleEffect => ({ make, tone, unit, to: 'ground' });

/** Battles with all fighters at once already shrink effects that stay with a fighter, so these hardly shrink any further. */
const onFighter = (make: Make, tone: ToneName): BattleEffect => ({ make, tone, to: 'ground', inLanes: 0.86 });

/**
 * Sets neither unit nor inLanes, so whoever reads the fit must cope with both being absent.
 */
const inPlace = (make: Make, tone: ToneName): BattleEffect => ({ make, tone, to: 'node' });

const smoke: Make = (_tone, seed) => {
  // Three rolls per puff, in the order height, size and rise; changing that order changes every
  // cloud.
  const roll = dice(seed);
  return {
    duration: 0.7,
    hit: 0.3,
    bits: Array.from({ length: 7 }, (_, i): Bit => {
      // Runs from -1 to 1 over the seven puffs. The first starts at -40 and drifts another 90
      // outwards to -130, while the middle one only rises.
      const side = (i - 3) / 3;
      return {
        picture: cut.puff('paper', 120),
        x: side * 40,
        y: 14 + roll() * 30,
        scale: 0.7 + roll() * 0.5,
        moves: {
          x: keys([0, 0, 'out'], [0.66, side * 90]),
          y: keys([0, 0, 'out'], [0.66, 40 + roll() * 60]),
          scale: grow(0, 0.5, 0.3, 1.1),
          opacity: show(0, 0.08, 0.34, 0.68),
        },
      };
    }),
  };
};

/** A fighter falls like a puppet whose strings are cut: ink runs out, and clouds cover him. */
const fall: Make = (_tone, seed) => ({
  duration: 0.9,
  hit: 0.5,
  bits: [
    {
      picture: cut.splash('ink', 300),
      y: CHEST * 0.55,
      moves: { scale: keys([0, 0.2, 'out'], [0.16, 0.9], [0.6, 1]), opacity: show(0, 0.04, 0.26, 0.56) },
    },
    ...[-1, 0, 1].map(
      (side): Bit => ({
        picture: cut.puff('paper', 150),
        x: side * 52,
        y: 20 + (side ? 0 : 26),
        moves: {
          x: keys([0.05, 0, 'out'], [0.86, side * 50]),
          y: keys([0.05, 0], [0.86, 34]),
          opacity: show(0.05, 0.16, 0.56, 0.88),
        },
      }),
    ),
    ...raise(fling(cut.petal('ink'), 10, 0.04, 150, 0.7, seed, 90), CHEST * 0.6),
  ],
});

/**
 * The column opens to full width at 0.2 and narrows again to a fifth by 0.7, at constant height.
 * The sparks run from TOP down to 10, so they sink towards the ground.
 */
const entry: Make = (tone, seed) => ({
  duration: 0.75,
  hit: 0.5,
  bits: [
    {
      picture: cut.pillar(tone),
      grows: true,
      moves: { scaleX: keys([0, 0.1, 'out'], [0.2, 1], [0.7, 0.2]), scaleY: keys([0, 1]), opacity: show(0, 0.1, 0.4, 0.72) },
    },
    ...stream(cut.spark(tone, 30), 8, 0.72, 130, TOP, 10, seed),
  ],
});

const ringOut: Make = (tone) => ({
  duration: 0.75,
  hit: 0.5,
  bits: [
    { picture: cut.ring(tone), y: 4, moves: { scale: grow(0, 0.5, 0.3, 1), opacity: show(0, 0.1, 0.4, 0.72) } },
    ...[-1, 1].map(
      (side): Bit => ({
        picture: cut.puff('paper', 150),
        x: side * 30,
        y: 14,
        scale: 0.8,
        moves: { x: keys([0, 0, 'out'], [0.7, side * 90]), opacity: show(0, 0.1, 0.36, 0.72) },
      }),
    ),
  ],
});

/** Light gathers at the feet before a skill. */
const kindle: Make = (tone, seed) => ({
  duration: 0.9,
  hit: 0.5,
  bits: [
    {
      picture: cut.ring(tone),
      y: 4,
      moves: { scale: keys([0, 1.4, 'out'], [0.4, 0.84], [0.9, 0.9]), opacity: show(0, 0.14, 0.66, 0.88) },
    },
    {
      picture: cut.glow(tone),
      y: CHEST * 0.7,
      moves: { scaleX: keys([0, 0.7]), scaleY: grow(0, 0.4, 0.4, 1.1), opacity: keys([0, 0], [0.4, 0.6], [0.88, 0]) },
    },
    ...stream(cut.spark(tone, 30), 10, 0.86, 190, 0, TOP * 0.8, seed),
  ],
});

/**
 * Keys are the names that callers ask for, so odd spellings such as "exchangearrry" must stay. One
 * Make may serve several entries: pillar stands behind relive, grouprevive01 and buff10, with
 * another tone or placement. Among the entries made by onFighter, buff07 and buff10 use recipes
 * without a loop; the others carry one.
 */
const EFFECTS: Record<string, BattleEffect> = {
  skill01: onGround(STRIKES.fire, 'fire'),
  skill02: onGround(STRIKES.water, 'water'),
  skill03: onGround(STRIKES.wood, 'wood'),
  skill04: onGround(STRIKES.dark, 'dark'),
  skill05: onGround(STRIKES.steel, 'steel'),
  skill06: onGround(STRIKES.gold, 'gold'),
  skill07: onGround(STRIKES.petals, 'rose'),
  skill08: onGround(STRIKES.thunder, 'gold'),
  skill09: onGround(STRIKES.gather, 'gold'),
  ...Object.fromEntries(Object.entries(BLOWS).map(([number, [make, tone]]) => [`skillhurt${number}`, onGround(make, tone)])),
  hurt: onGround(blow('none', 'none', 0.8), 'fire', 1.6),
  normalattack: onGround(shot, 'steel', 2),
  preattack: onGround(kindle, 'gold'),
  rebound02: onGround(rebound, 'gold'),
  die: onGround(fall, 'ink'),
  relive: onGround(pillar, 'gold'),
  blood: onGround(heal, 'wood'),
  grouprevive01: onGround(pillar, 'gold'),
  helpsmoke01: onGround(smoke, 'ink'),
  helpsmoke02: onGround(smoke, 'ink'),
  roundin_01: onGround(entry, 'gold'),
  roundin_02: onGround(ringOut, 'gold'),
  roundin_03: onGround(smoke, 'ink'),
  prebuff: onGround(arrows(true), 'gold'),
  prebuffmunis: onGround(arrows(false), 'dark'),
  buff01: onFighter(daze, 'rose'),
  buff02: onFighter(weaken, 'dark'),
  buff03: onFighter(circled(cut.singleleaf, 5, 70), 'wood'),
  buff04: onFighter(
    circled((tone) => cut.spark(tone, 44), 5, 110, 1.3),
    'water',
  ),
  buff05: onFighter(burning, 'fire'),
  buff06: onFighter(egg, 'gold'),
  buff07: onFighter(heal, 'wood'),
  buff08: onFighter(entangled, 'wood'),
  buff09: onFighter(
    circled((tone) => cut.petal(tone), 7, 130, 1.7),
    'fire',
  ),
  buff10: onFighter(pillar, 'water'),
  buff11: onFighter(clone, 'wood'),
  changehead01: inPlace(onHead(flashing(0.42)), 'gold'),
  changehead02: inPlace(onHead(climbing(() => cut.petal('ink'), 0.8)), 'ink'),
  block: inPlace(onHead(flashing(0.44)), 'steel'),
  block02: inPlace(onHead(flashing(0.32)), 'steel'),
  groupblood: inPlace(
    onHead(
      climbing((tone) => cut.spark(tone, 36), 0.8),
      0.7,
    ),
    'wood',
  ),
  grouprevive02: inPlace(
    onHead(
      climbing((tone) => cut.petal(tone), 1),
      0.7,
    ),
    'gold',
  ),
  exchangearrry: inPlace(swap, 'gold'),
  diversion: inPlace(diversion, 'water'),
  restraint_posui: inPlace(broken, 'ink'),
  restraint_shui: inPlace(element('水'), 'water'),
  restraint_huo: inPlace(element('火'), 'fire'),
  restraint_mu: inPlace(element('木'), 'wood'),
};

/**
 * Follows the table's own order, except that the blows come with "10" and above first: JavaScript
 * lists whole-number keys before others, and "02" with its leading zero is not one.
 */
export const battleNames = Object.keys(EFFECTS);

/**
 * The name is looked up exactly as spelt, and an unknown one gives null. It is also the seed, so
 * renaming an entry changes its scattered parts.
 */
export const battleRecipe = (name: string): Recipe | null => EFFECTS[name]?.make(EFFECTS[name].tone, name) ?? null;

/**
 * The keys are all in lower case, so a name in mixed case is found as well.
 */
export const fitOf = (name: string): Fit | null => EFFECTS[name.toLowerCase()] ?? null;
