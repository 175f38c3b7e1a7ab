/*
 * Holds short sounds as written scores; the functions only build data and play nothing. `effect`
 * lays a step length, parts and options over shared defaults. `effects` keeps finished scores by
 * name, while attackEffect, hurtEffect and buffEffect build a new one from a number at each call.
 * That number goes through `numbered`, which picks a recipe from `weapons` or `charms` by position
 * and a note from LADDER; the recipe then returns parts written around that note. Each entry of a
 * part takes one step, so the fourth entry at step 0.05 starts 0.15 seconds in.
 */
import {
  anvil,
  bangu,
  bell,
  block,
  bowl,
  chime,
  cymbal,
  dizi,
  drum,
  erhu,
  gong,
  pipa,
  pipaRoll,
  rush,
  tamtam,
  xiao,
  yueqin,
  zheng,
} from './instruments';
import type { Part, Score } from './score';

/** Effects share the city's key, so that they sit in its music. */
const KEY = 293.66;

/**
 * These are spread straight into an Effect, so a field here must carry the same name and meaning
 * as the field there.
 */
interface EffectOptions {
  /** Loudness of its loudest moment; what is heard every few seconds stays low. */
  level?: number;
  /**
   * 0.3 when left out. The scores here go from 0.05 for a dry sound such as `rip` to 1.8 for
   * `story_bell`.
   */
  tail?: number;
  /**
   * 0.12 when left out; the values used here lie between 0.05 and 0.5.
   */
  hall?: number;
  /** Never quite the same pitch twice. */
  loose?: boolean;
  /** Music steps back for it, and it takes longer to die away. */
  solo?: boolean;
}

/**
 * Whatever accepts a Score accepts an Effect too; the extra fields are optional hints, and one
 * that is absent counts as not asked for.
 */
export interface Effect extends Score {
  readonly loose?: boolean;
  readonly solo?: boolean;
  /** Variants that are played in turn, for effects that are heard very often. */
  readonly takes?: readonly Effect[];
}

/** A short score: `step` in seconds, then the parts. */
export function effect(step: number, parts: Part[], options: EffectOptions = {}): Effect {
  // Options come last and so win over the defaults: `tap` replaces level, tail and hall, while
  // `powerup` changes only its tail and keeps level -20 and hall 0.12. An option passed as an
  // explicit undefined would also replace its default.
  return { key: KEY, step, parts, level: -20, tail: 0.3, hall: 0.12, ...options };
}

/**
 * The result is a copy of the first take with the whole list added, the first take included. Code
 * that ignores `takes` therefore still has a complete score, and loose or solo on the outside are
 * those of the first take. At least one take is needed; with none the result would have no parts.
 */
const inTurn = (...takes: Effect[]): Effect => ({ ...takes[0], takes });

/**
 * These rushes are made once, as the module loads, and shared by the scores below. The two numbers
 * set the direction: `whoosh` goes from the smaller to the larger, `sigh` the other way round.
 */
const whoosh = rush(500, 2600);
const sigh = rush(2400, 500);
const cut = rush(1800, 5200, { width: 0.35, peak: 0.6 });
const silk = rush(3000, 5600, { width: 0.9 });
const paper = rush(2400, 4200, { width: 1.1, peak: 0.2, grain: 0.5 });
const flame = rush(320, 1400, { width: 0.9, peak: 0.25, grain: 0.3 });
const water = rush(1500, 380, { width: 0.25, peak: 0.2 });
const leaves = rush(3600, 2200, { width: 0.8, peak: 0.4, grain: 0.6 });
const wind = rush(300, 900, { width: 0.3, peak: 0.7 });

/**
 * Gives the takes of `hurt` one step, tail and hall, so that only their parts differ from one blow
 * to the next. All of them are loose and keep the default level.
 */
const blow = (...parts: Part[]) => effect(0.05, parts, { tail: 0.16, hall: 0.05, loose: true });

/**
 * Looked up by name, so renaming a key breaks whoever asks for it, and a name that is not here
 * yields undefined in spite of the type. The value type is plain Score: loose, solo and takes are
 * present on the objects but not visible through this table.
 */
export const effects: Record<string, Score> = {
  tap: effect(
    0.03,
    [
      [block, "5'", 1],
      [pipa, "1' .", 0.25],
    ],
    { loose: true, level: -28, tail: 0.1, hall: 0.05 },
  ),
  click_windows: effect(
    0.05,
    [
      [paper, '1 -', 0.5],
      [block, ". 1'", 0.7],
    ],
    { loose: true, level: -28, tail: 0.12, hall: 0.05 },
  ),
  err_msg: effect(
    0.11,
    [
      [block, "3' 1'", 1],
      [drum, '3 1', 0.2],
    ],
    { level: -22, tail: 0.14, hall: 0.05 },
  ),
  powerup: effect(
    0.045,
    [
      [zheng, "5, 6, 1 2 3 5 6 1' 2' 3' 5'", 0.7],
      [chime, ". . . . . . . . . 3'' . 5''", 0.3],
    ],
    { tail: 0.6 },
  ),
  getaward: inTurn(
    ...['1', '2', '3', '5', '6'].map((n) =>
      effect(
        0.07,
        [
          [chime, `${n}' 5' ${n}''`, 0.6],
          [pipa, `${n} . ${n}'`, 0.5],
        ],
        { level: -22, tail: 0.45 },
      ),
    ),
  ),
  achieve: effect(
    0.1,
    [
      [gong, '3', 0.5],
      [pipa, "1 3 5 1' . 1'+5'", 0.7],
      [drum, '1 . . . . 1', 0.7],
      [chime, ". . . . . 5''", 0.3],
    ],
    { solo: true, tail: 0.8 },
  ),
  petradom: effect(
    0.07,
    [
      [wind, '1 - - - - - - - - - - -', 0.5],
      [zheng, "6, 1 2 3 5 6 1' 2' 3' 5' 6' .", 0.6],
      [tamtam, '. . . . . . . . . . . 1,', 0.5],
      [chime, "3'' . . 6'' . . 2'' . . 5'' . 6''", 0.25],
    ],
    { tail: 0.7, hall: 0.3 },
  ),
  rip: effect(
    0.09,
    [
      [paper, '1 - - -', 1],
      [cut, '. . . 1', 0.3],
    ],
    { level: -20, tail: 0.05 },
  ),
  upgrade: effect(
    0.09,
    [
      [bangu, "1' 1' 1' 1' 1' 1'", 0.25],
      [pipa, "1 2 3 5 6 1' . 3'+5'", 0.7],
      [dizi, ". . . . . 1' 2' 3' - -", 0.35],
      [gong, '. . . . . . . 3', 0.5],
      [drum, '1 . . 1 . . . 1!', 0.8],
    ],
    { solo: true, tail: 0.7 },
  ),
  systemunlock: effect(
    0.07,
    [
      [anvil, "1' . 5'", 0.35],
      [block, '1 . 5', 0.5],
      [zheng, ". . . 1 3 5 1' 3'", 0.7],
      [chime, ". . . . . . . 5''", 0.3],
    ],
    {
      tail: 0.7,
    },
  ),

  pet_breakthrough: effect(
    0.08,
    [
      [flame, '1 - - - - -', 0.7],
      [anvil, '. . . . . 1', 0.5],
      [drum, '. . . . . 1!', 1],
      [zheng, ". . . . . 1+5 3 5 1' 3' 5'", 0.6],
    ],
    { tail: 0.8 },
  ),
  pet_wake: effect(
    0.12,
    [
      [bell, '1 . . . 5', 0.5],
      [xiao, "3 5 6 1' - - - -", 0.5],
      [chime, ". . . . 3'' . 5''", 0.25],
    ],
    { tail: 0.7, hall: 0.3 },
  ),
  pet_transition: effect(
    0.05,
    [
      [silk, '1 - - - - - - - - - - -', 0.6],
      [zheng, "3' 2' 1' 6 5 3 5 6 1' 2' 3' 6'", 0.6],
      [cymbal, '. . . . . . . . . . . 1', 0.3],
    ],
    { tail: 0.6 },
  ),
  beauty_stars_up: effect(
    0.08,
    [
      [chime, "1'' 3'' 5'' 1'''", 0.4],
      [zheng, "1 . 5 . 3'", 0.6],
      [xiao, "5 - 1' - - -", 0.3],
    ],
    { tail: 0.7, hall: 0.3 },
  ),
  equip_lv_up: effect(
    0.11,
    [
      [anvil, '1 5!', 0.7],
      [block, '1, 1,', 0.3],
    ],
    { level: -20, tail: 0.45 },
  ),
  equip_star_up: effect(
    0.09,
    [
      [anvil, '1 . 1!', 0.6],
      [chime, ". . . 3'' 6''", 0.4],
    ],
    { tail: 0.6 },
  ),
  equip_quality_up: effect(
    0.09,
    [
      [anvil, '1 . 1 . 1!', 0.6],
      [drum, '. . . . 1', 0.8],
      [zheng, ". . . . 1 3 5 1' 3'", 0.6],
      [gong, '. . . . 3', 0.3],
    ],
    {
      tail: 0.8,
    },
  ),
  hexagram: effect(
    0.07,
    [
      [chime, "6 . 2' 5 . . 6 3' . 2'", 0.4],
      [block, '3 . . 5 . . 2 . 3', 0.3],
      [bell, '. . . . . . . . . . 6,', 0.6],
    ],
    {
      tail: 1,
      hall: 0.3,
    },
  ),
  building: effect(
    0.14,
    [
      [block, '2 . 2 3', 0.9],
      [anvil, '1 . 1 1', 0.15],
      [pipa, ". . . . 1+5 1'", 0.5],
    ],
    { tail: 0.5 },
  ),

  // The swords meet on the banner at the second step.
  fight_start: effect(
    0.055,
    [
      [cut, '1 -', 0.4],
      [anvil, ". . 1+5'!", 0.5],
      [tamtam, '. . 1', 0.7],
      [gong, '. . 1', 0.5],
      [drum, '. . 1! . . . . . 1 . . 1 . 1 1 1!', 0.8],
    ],
    { level: -17, tail: 1.6, hall: 0.3, solo: true },
  ),
  fight_win: effect(
    0.11,
    [
      [drum, '1! . . 1 1 . 1! . . . 1!', 0.9],
      [cymbal, '1 . . . . . 1 . . . 1', 0.35],
      [pipa, "5 5 5 1' . 2' 3' . 2' 3' 5'", 0.6],
      [dizi, "5 - 5 1' - 2' 3' - 2' 3' 5' - - - -", 0.4],
      [gong, '. . . . . . . . . . 3', 0.4],
    ],
    { solo: true, level: -17, tail: 0.8 },
  ),
  fight_lose: effect(
    0.19,
    [
      [erhu, '3 - 2 1 6, - - - -', 0.6],
      [drum, '1 . . . 1', 0.4],
      [tamtam, '. . . . 5,,', 0.3],
    ],
    { solo: true, tail: 0.9, hall: 0.3 },
  ),

  pet_on: effect(
    0.06,
    [
      [whoosh, '1 - -', 0.5],
      [drum, '. . . 1', 0.55],
      [bangu, ". . . 1'", 0.9],
      [cymbal, '. . . 1', 0.3],
    ],
    { loose: true, tail: 0.3 },
  ),
  // A puppet whose strings are let go: its limbs clatter onto the stage.
  pet_die: effect(
    0.055,
    [
      [sigh, '1 - - - -', 0.4],
      [block, ". . 3' . 5 1' . 2' . . 1'", 1],
      [drum, '. . . . 1', 0.45],
    ],
    { loose: true, tail: 0.3 },
  ),
  skill_pre: inTurn(
    effect(0.045, [
      [bangu, "1' 1' 1' 1' 1'", 0.3],
      [whoosh, '1 - - - - - -', 0.7],
      [pipa, ". . . . . . 6+3'", 0.5],
    ]),
    effect(0.045, [
      [zheng, "6, 1 3 6 1' 3'", 0.5],
      [whoosh, '1 - - - - - -', 0.7],
      [block, '. . . . . . 5', 0.5],
    ]),
    effect(0.045, [
      [drum, '1 . 1 . 1', 0.5],
      [whoosh, '1 - - - - - -', 0.7],
      [pipa, ". . . 3 5 6 2'+6'", 0.5],
    ]),
    effect(0.045, [
      [silk, '1 - - - - -', 0.6],
      [yueqin, "3' 2' 3' 5' . 6'", 0.6],
      [bangu, ". . . . 1' . 1'", 0.3],
    ]),
  ),
  beauty_skill_pre: effect(
    0.05,
    [
      [silk, '1 - - - - - - -', 0.4],
      [zheng, "1 2 3 5 6 1' 2' 3'", 0.6],
      [chime, ". . . . . . . 6''", 0.3],
    ],
    { tail: 0.6 },
  ),
  together_skill_pre: effect(
    0.07,
    [
      [drum, '1 . 3 . 1!', 0.9],
      [pipa, "6, . 3 . 6+3'", 0.5],
      [zheng, "3 . 6 . 3'", 0.4],
      [cymbal, '. . . . 1', 0.4],
    ],
    {
      level: -17,
      tail: 0.6,
    },
  ),
  big_skill_pre: effect(
    0.055,
    [
      [bangu, "1' 1' 1' 1' 1' 1' 1' 1'", 0.35],
      [wind, '1 - - - - - - - -', 0.6],
      [cymbal, '. . . . . . . . 1 . . 1', 0.6],
      [drum, '. . . . 1 . 1 . 1! . . 1!', 0.7],
      [gong, '. . . . . . . . . . . 1', 0.7],
    ],
    { level: -17, tail: 0.8 },
  ),

  attacknor: effect(
    0.04,
    [
      [whoosh, '1 - -', 0.8],
      [block, ". . . 1'", 0.8],
      [drum, '. . . 3', 0.4],
    ],
    { loose: true, tail: 0.15, hall: 0.06 },
  ),
  beautyattack: effect(
    0.045,
    [
      [silk, '1 - - -', 0.7],
      [pipa, ". . . 3'+6'", 0.5],
    ],
    { tail: 0.3 },
  ),
  miss: effect(0.06, [[sigh, '1 - - -', 1]], { loose: true, level: -24, tail: 0.05 }),
  hurt: inTurn(
    blow([drum, '2!', 0.55], [block, "3'", 1.3], [bangu, "1'", 0.9], [paper, '1 -', 0.8]),
    blow([drum, '1!', 0.55], [block, "1' . 5'", 1.3], [bangu, "1'", 0.9], [paper, '1 -', 0.9]),
    blow([drum, '3!', 0.55], [bangu, "1'", 0.9], [block, ". 2'", 1.3], [paper, '1 -', 0.7]),
  ),
  addhp: effect(
    0.08,
    [
      [xiao, "3 5 1' - -", 0.5],
      [chime, "1'' . 3'' . 5''", 0.3],
    ],
    { level: -20, tail: 0.5, hall: 0.3 },
  ),
  whip: effect(
    0.05,
    [
      [whoosh, '1 - - -', 0.5],
      [bangu, ". . . . 5'!", 0.9],
      [cut, '. . . . 1', 0.9],
    ],
    { loose: true, tail: 0.1 },
  ),

  // What the narrator's words sound like: a wick catches, somebody knocks, a giant takes a step.
  story_lamp: effect(
    0.07,
    [
      [flame, '1 - - -', 0.4],
      [bowl, "1'", 0.5],
      [chime, ". . 5''", 0.2],
    ],
    { level: -23, tail: 1.2, hall: 0.3 },
  ),
  story_knock: effect(0.17, [[block, '5 5 5 . 5 5', 1]], { level: -24, tail: 0.2 }),
  story_bell: effect(
    0.5,
    [
      [bell, '1 . 1', 0.8],
      [chime, "1' . 1'", 0.2],
    ],
    { level: -23, tail: 1.8, hall: 0.5 },
  ),
  story_hoofs: effect(0.085, [[block, "3' 1' . 3' 1' . 3' 1' . 3' 1' . 3' 1' . 3' 1'", 0.8]], { level: -25, tail: 0.15 }),
  story_rain: effect(
    0.2,
    [
      [leaves, '1 - - - - - - - -', 0.9],
      [chime, "3'' . . 6' . . 2''", 0.08],
    ],
    { level: -27, tail: 0.4 },
  ),
  story_step: effect(
    0.55,
    [
      [drum, '1,! . 1,!', 0.7],
      [block, '2 . 1', 0.4],
      [leaves, '1 . 1', 0.5],
    ],
    { level: -20, tail: 0.6, hall: 0.4 },
  ),
  story_wind: effect(0.2, [[wind, '1 - - - - - - -', 1]], { level: -26, tail: 0.5 }),
};

/**
 * Sounds built around one note, by the thing that makes them. Data tables refer to them by their position, so add new ones at
 * the end.
 */
type Kinds = Record<string, (note: string) => Part[]>;

/** What a skill strikes with, in the order of its sound number; after the last one they come back, a note higher each time. */
const weapons: Kinds = {
  // The note arrives as a bare digit because each recipe adds its own marks: '2' becomes "2'" here
  // and '2,,' in `shadow`. Anvil and drum fall together on the fourth entry, 3 * 0.05 = 0.15
  // seconds after the cut begins in attackEffect, and 0.105 seconds after it at the 0.035 step of
  // hurtEffect.
  blade: (n) => [
    [cut, '1 - - -', 0.8],
    [anvil, `. . . ${n}'`, 0.4],
    [drum, '. . . 2', 0.5],
  ],
  // The block answers on the third entry, just as the whoosh runs out, and the other two follow
  // one step later.
  spear: (n) => [
    [whoosh, '1 - -', 0.6],
    [block, `. . ${n}'`, 1],
    [bangu, ". . . 3'", 0.6],
    [drum, '. . . 3!', 0.4],
  ],
  // Two blows three steps apart. The first stays on 1, and only the second moves with the note, so
  // the change of pitch is heard where the weight lies.
  fist: (n) => [
    [drum, `1 . . ${n}!`, 0.55],
    [bangu, `1 . . ${n}'`, 0.9],
    [block, ". . . 1'", 1.3],
  ],
  // String, flight and hit come one after another: the cut starts one step after the pipa, and the
  // block falls on its last step.
  bow: (n) => [
    [pipa, `${n},`, 0.7],
    [cut, '. 1 - - -', 0.5],
    [block, ". . . . 5'", 0.6],
  ],
  // The drum comes in halfway through the seven steps of flame. The flame itself stays on '1', as
  // the rushes do in all these recipes; the note goes to the instruments beside them.
  fire: (n) => [
    [flame, '1 - - - - - -', 1],
    [drum, `. . . ${n}`, 0.5],
  ],
  // The xiao falls whatever the note is, since even 1' lies above the 6 and 3 that follow.
  water: (n) => [
    [water, '1 - - - - - -', 1],
    [xiao, `. . ${n}' 6 3 - -`, 0.2],
  ],
  wood: (n) => [
    [leaves, '1 - - - - -', 0.9],
    [block, `${n} . 5 . 3 2`, 0.5],
  ],
  // Drum and bangu share one rhythm, with strokes on entries 1, 3, 5, 6 and 8. The second cymbal
  // stroke falls on entry 4, in one of their gaps, so a change to one rhythm needs the same change
  // in the other.
  thunder: (n) => [
    [drum, `${n}! . 1 . 1 1 . 1`, 0.6],
    [bangu, `${n}' . 1' . 1' 1' . 1'`, 0.5],
    [cymbal, '1 . . 1', 0.6],
    [cut, '1 -', 0.4],
  ],
  // The erhu enters a step late and is held for five entries, so that it ends together with the
  // six of the wind.
  shadow: (n) => [
    [tamtam, `${n},,`, 0.7],
    [wind, '1 - - - - -', 0.7],
    [erhu, `. ${n}, - - - -`, 0.35],
  ],
  // The cut waits for the fifth and last note of the run.
  strings: (n) => [
    [zheng, `${n} 3 6 2' 5'`, 0.7],
    [cut, '. . . . 1 -', 0.3],
  ],
  gold: (n) => [
    [anvil, `${n}'`, 0.5],
    [chime, `1'' . ${n}'' . 5''`, 0.4],
    [drum, '1', 0.6],
  ],
  // The drum falls on the third entry, together with the change of the xiao from the note to 5.
  breath: (n) => [
    [bowl, `${n}'`, 0.5],
    [whoosh, '1 - - -', 0.6],
    [xiao, `${n} . 5 - -`, 0.25],
    [drum, '. . 1', 0.6],
  ],
};

/** What a spell leaves behind, in the order of the buff effects. */
const charms: Kinds = {
  // On '1' this climbs 1 3 5 1', and the next recipe answers it downward with 3' 1' 6 1.
  strengthened: (n) => [[zheng, `${n} 3 5 1'`, 0.7]],
  weakened: (n) => [[zheng, `3' 1' 6 ${n}`, 0.7]],
  // The chime joins where the xiao moves to 5, two steps in, which is 0.14 seconds at the step of
  // buffEffect.
  healing: (n) => [
    [xiao, `${n} - 5 - - -`, 0.5],
    [chime, ". . 3''", 0.3],
  ],
  burning: (n) => [
    [flame, '1 - - - -', 0.8],
    [block, `. . ${n} . 3`, 0.3],
  ],
  dazed: (n) => [
    [chime, `5'' 3'' . ${n}'' 6'`, 0.5],
    [block, '. 1', 0.2],
  ],
  shielded: (n) => [
    [bell, `${n}`, 0.5],
    [anvil, '1', 0.35],
  ],
  // A shorter relative of the `water` weapon: five steps of water in place of seven, and two
  // plucked notes in place of the held flute.
  soaked: (n) => [
    [water, '1 - - - -', 0.7],
    [pipa, `. . ${n}' 6`, 0.3],
  ],
  quickened: (n) => [
    [pipaRoll, `${n}' - - - - -`, 0.5],
    [silk, '1 - - - - -', 0.3],
  ],
  // Close to the `shadow` weapon, but without the tamtam, and the erhu waits two steps where it
  // waits one there.
  overshadowed: (n) => [
    [wind, '1 - - - - -', 0.7],
    [erhu, `. . ${n}, - - -`, 0.3],
  ],
  bound: (n) => [
    [leaves, '1 - - - - -', 0.7],
    [pipa, `${n}, . 6,`, 0.4],
  ],
  doubled: (n) => [
    [block, `${n} 5 3 6 2`, 0.7],
    [silk, '1 - - - -', 0.3],
  ],
};

/**
 * The five notes of the pentatonic scale, without 4 and 7, which the scores above leave out as
 * well. A raised recipe therefore still fits the music.
 */
const LADDER = ['1', '2', '3', '5', '6'];

/**
 * Positions count from 1, and 0 or less is taken as 1. With twelve weapons, 12 is `breath` on '1',
 * 13 is `blade` again on '2', and 61 is `blade` on '1' once more, because the ladder wraps too.
 * The number must be whole: 1.5 gives place 0.5, where there is no recipe, and the call throws.
 */
function numbered(kinds: Kinds, number: number) {
  // The order in which the keys are written is the numbering. A key that looks like a whole number
  // would jump to the front and shift the others, so keys have to stay words.
  const all = Object.values(kinds);
  const place = Math.max(0, number - 1);
  // The length of the table decides when the note rises. A recipe added at the end keeps the
  // numbers of the first round but moves the later ones: a thirteenth weapon would take number 13
  // from `blade` on '2'.
  return all[place % all.length](LADDER[Math.floor(place / all.length) % LADDER.length]);
}

/** The sound of a skill that strikes. */
export const attackEffect = (number: number) => effect(0.05, numbered(weapons, number), { tail: 0.35, loose: true });

/** The same weapon as it lands: shorter, with the blow in front. */
export const hurtEffect = (number: number) =>
  effect(0.035, [[drum, '2!', 0.5], [bangu, "2'", 0.9], ...numbered(weapons, number)], { tail: 0.25, hall: 0.06 });

/**
 * There are eleven charms, so 12 is `strengthened` on '2'. Not loose, unlike the attack: the same
 * number gives the same pitch each time.
 */
export const buffEffect = (number: number) => effect(0.07, numbered(charms, number), { level: -21, tail: 0.45, hall: 0.2 });
