/*
 * Turns a general's id into the full description of a puppet: body, pose, gear, colours, face and
 * patterns. castOf looks the id up in GENERALS, then in STORY, and has stranger mix a person from
 * three known rows when neither has it. The person's tuple gives build, pose and gear directly,
 * while the characters of its kind become indices that, together with the general's place in a
 * group, choose colours and patterns from the lists. GENERAL_IDS and the places map are filled
 * from GENERALS when the module loads, and castOf and stranger only read them, so equal arguments
 * give equal looks.
 */
import type { Family } from './blows';
import type { BuildName } from './builds';
import type { HATS } from './hats';
import type { HEADDRESSES } from './headdresses';
import { type Beard, FACES, type Face, HAIR, type Hair } from './heads';
import type { LOADS } from './loads';
import { ARMOUR, CLOTH, type Pattern } from './patterns';
import type { Busy, Carry, Stance } from './poses';
import type { PROPS } from './props';
import type { TOOLS } from './tools';
import type { WEAPONS } from './weapons';

/**
 * Headdresses are spread over two tables, and a row may name a key of either. Taking the keys
 * through type-only imports makes a misspelt name fail to compile without loading those tables at
 * run time.
 */
type Headdress = keyof typeof HATS | keyof typeof HEADDRESSES;
/**
 * Arms and tools share the weapon column: 20001 has a spear from the one table, 20038 a ladle from
 * the other.
 */
type Thing = keyof typeof WEAPONS | keyof typeof TOOLS;
type Prop = keyof typeof PROPS;
/**
 * Flags, cape and quiver are not taken from this table; Person adds them to the same column as
 * words of their own.
 */
type Load = keyof typeof LOADS;

/**
 * The cut of the clothes, written out in each row. Patterns are chosen apart from it by castOf, so
 * two generals in a robe can still wear different cloth.
 */
export type Dress = 'armour' | 'scale' | 'coat' | 'robe' | 'light' | 'apron' | 'bare' | 'straw' | 'fur';

/** Element, profession and tier, 女 for the women; then what makes the person. */
type Person = readonly [
  kind: string,
  build: BuildName,
  stance: Stance,
  carry: Carry,
  dress: Dress,
  headdress: Headdress,
  weapon: Thing,
  other: Prop | 'twin' | '',
  back: Load | 'flags' | 'cape' | 'quiver' | '',
  family: Family,
];

/**
 * Columns are read by position, so each row must keep the order of Person. The keys are integers,
 * which JavaScript lists in ascending order however the rows are written. A new row changes more
 * than its own general: it moves later ids of the same group up one place, which shifts their
 * colours, and it lengthens the list of models, which changes the mixtures that stranger makes.
 */
const GENERALS: Readonly<Record<number, Person>> = {
  20001: ['木卫红女', 'matron', 'lunge', 'low', 'armour', 'granny', 'spear', '', 'flags', 'pole'],
  20002: ['玄策红', 'scholar', 'firm', 'plant', 'robe', 'tower', 'lamp', '', 'cape', 'pole'],
  20003: ['火锋红', 'hero', 'lunge', 'trail', 'armour', 'feathers', 'halberd', '', 'flags', 'heavy'],
  20004: ['火游紫', 'lean', 'run', 'trail', 'light', 'band', 'dagger', 'twin', '', 'twin'],
  20005: ['水锋红', 'lean', 'tiptoe', 'trail', 'coat', 'topknot', 'sword', '', 'swordbox', 'blade'],
  20006: ['火策金', 'lad', 'firm', 'fore', 'apron', 'band', 'repeater', '', 'pack', 'hurl'],
  20007: ['玄卫金', 'elder', 'cane', 'stick', 'robe', 'folded', 'hourglass', '', 'bell', 'spell'],
  20008: ['玄锋金', 'bull', 'horse', 'fore', 'armour', 'official', 'gavel', '', 'flags', 'heavy'],
  20009: ['水游紫', 'elder', 'seat', 'fore', 'straw', 'straw', 'rod', '', 'basket', 'hurl'],
  20010: ['木策紫', 'elder', 'firm', 'port', 'robe', 'wild', 'staff', '', 'gourd', 'spell'],
  20011: ['火策紫', 'lean', 'accuse', 'high', 'coat', 'coronet', 'fan', '', 'masks', 'spell'],
  20012: ['水锋紫女', 'maid', 'horse', 'shoulder', 'coat', 'scarf', 'oar', '', 'cape', 'pole'],
  20013: ['木策金', 'stout', 'think', 'fore', 'robe', 'merchant', 'fan', 'bowl', '', 'spell'],
  20014: ['火锋紫', 'rider', 'roar', 'fore', 'fur', 'fur', 'mace', '', 'cape', 'blade'],
  20015: ['木卫紫', 'bull', 'firm', 'plant', 'coat', 'turban', 'glaive', 'tower', 'pack', 'shield'],
  20016: ['玄锋紫', 'lean', 'cane', 'trail', 'coat', 'hood', 'reaper', '', 'cape', 'heavy'],
  20017: ['木游紫女', 'maid', 'crouch', 'fore', 'light', 'hood', 'bow', '', 'quiver', 'bow'],
  20018: ['火卫金', 'giant', 'firm', 'trail', 'armour', 'beast', 'sabre', 'tower', 'flags', 'shield'],
  20019: ['火卫紫', 'bull', 'proud', 'rest', 'apron', 'bald', 'maul', '', '', 'heavy'],
  20020: ['木锋蓝', 'lad', 'lunge', 'low', 'light', 'leafhat', 'spear', '', '', 'pole'],
  20021: ['木游蓝女', 'maid', 'think', 'high', 'light', 'leafhat', 'pipe', '', 'basket', 'hurl'],
  20022: ['玄游红', 'lean', 'proud', 'shoulder', 'coat', 'straw', 'brush', '', 'gourd', 'pole'],
  20023: ['水卫蓝', 'hero', 'firm', 'port', 'straw', 'straw', 'glaive', '', '', 'heavy'],
  20024: ['水策蓝', 'bull', 'proud', 'fore', 'coat', 'official', 'abacus', '', 'sack', 'spell'],
  20025: ['水锋蓝', 'giant', 'lunge', 'low', 'bare', 'horns', 'trident', '', '', 'pole'],
  20026: ['火游蓝', 'rider', 'bowed', 'fore', 'fur', 'beast', 'bow', '', 'falcon', 'bow'],
  20027: ['水卫蓝女', 'matron', 'firm', 'port', 'fur', 'fur', 'halberd', '', 'cape', 'heavy'],
  20028: ['玄卫蓝', 'giant', 'firm', 'rest', 'bare', 'bald', 'maul', '', 'stone', 'heavy'],
  20029: ['火策蓝女', 'maid', 'stand', 'fore', 'robe', 'tailed', 'qin', '', '', 'spell'],
  20030: ['木卫蓝', 'bull', 'crouch', 'trail', 'scale', 'turban', 'mace', 'twin', '', 'twin'],
  20031: ['水锋金', 'hero', 'proud', 'shoulder', 'coat', 'scarf', 'anchor', '', 'cape', 'heavy'],
  20032: ['火卫蓝', 'stout', 'proud', 'plant', 'armour', 'marshal', 'halberd', '', 'cape', 'heavy'],
  20033: ['木游金', 'archer', 'lunge', 'fore', 'light', 'winged', 'bow', '', 'quiver', 'bow'],
  20034: ['玄游蓝', 'cat', 'crouch', 'trail', 'light', 'hood', 'dagger', 'twin', '', 'twin'],
  20035: ['水卫金', 'giant', 'horse', 'shoulder', 'bare', 'band', 'bench', 'bowl', '', 'heavy'],
  20036: ['火游蓝', 'archer', 'proud', 'hang', 'coat', 'topknot', 'bow', '', 'quiver', 'bow'],
  20037: ['水策蓝', 'scholar', 'accuse', 'fore', 'robe', 'official', 'tablet', '', 'scrolls', 'blade'],
  20038: ['火锋绿女', 'matron', 'proud', 'shoulder', 'apron', 'scarf', 'ladle', 'lid', '', 'blade'],
  20039: ['水游绿', 'lean', 'haul', 'port', 'straw', 'leafhat', 'punt', '', '', 'pole'],
  20040: ['水策金女', 'scholar', 'tiptoe', 'high', 'robe', 'coronet', 'fan', '', 'scrolls', 'spell'],
  20041: ['木卫绿', 'hero', 'proud', 'trail', 'apron', 'topknot', 'saw', '', 'pack', 'blade'],
  20042: ['水策绿', 'stout', 'accuse', 'aloft', 'coat', 'folded', 'fan', '', 'scrolls', 'spell'],
  20043: ['木锋金女', 'maid', 'crane', 'low', 'armour', 'feathers', 'spear', '', 'kite', 'pole'],
  20044: ['木锋绿', 'bull', 'firm', 'fore', 'light', 'straw', 'axe', '', 'wood', 'heavy'],
  20045: ['木游绿', 'lean', 'tiptoe', 'fore', 'coat', 'veil', 'staff', '', 'hive', 'spell'],
  20046: ['火卫绿', 'lad', 'horse', 'aloft', 'apron', 'bald', 'tongs', '', '', 'heavy'],
  20047: ['火锋绿', 'elder', 'haul', 'stick', 'fur', 'fur', 'crook', '', 'basket', 'pole'],
  20048: ['水卫绿', 'lean', 'stand', 'over', 'coat', 'coronet', 'umbrella', '', '', 'pole'],
  20049: ['木策绿', 'scholar', 'lunge', 'fore', 'robe', 'topknot', 'scroll', '', '', 'blade'],
  20050: ['火策绿女', 'maid', 'tiptoe', 'port', 'coat', 'tailed', 'lamp', '', '', 'pole'],
  20051: ['玄策绿', 'elder', 'think', 'hang', 'robe', 'coronet', 'sword', 'board', '', 'blade'],
  20052: ['火游绿', 'rider', 'lunge', 'high', 'light', 'turban', 'whip', '', 'pack', 'hurl'],
  20053: ['水游绿女', 'maid', 'run', 'fore', 'light', 'winged', 'reel', '', 'kite', 'hurl'],
  20054: ['玄卫绿', 'monk', 'stand', 'shoulder', 'bare', 'bald', 'maul', '', 'bell', 'heavy'],
  20055: ['木卫白', 'bull', 'stand', 'hang', 'armour', 'plumed', 'beam', 'door', '', 'shield'],
  20056: ['火锋白', 'monk', 'horse', 'aloft', 'bare', 'band', 'drumstick', 'twin', 'drum', 'twin'],
  20057: ['木卫白女', 'matron', 'cane', 'low', 'light', 'granny', 'flail', '', 'sack', 'heavy'],
  20058: ['木策白', 'monk', 'proud', 'port', 'robe', 'bald', 'broom', '', '', 'pole'],
  20059: ['火卫白', 'stout', 'crouch', 'fore', 'light', 'pan', 'ladle', 'lid', 'wok', 'blade'],
  20060: ['水锋白女', 'maid', 'proud', 'plant', 'light', 'straw', 'crook', 'goose', '', 'pole'],
  20061: ['火游白', 'lad', 'run', 'fore', 'coat', 'merchant', 'oilpot', '', '', 'hurl'],
  20062: ['水游白', 'cat', 'horse', 'aloft', 'bare', 'scarf', 'hook', '', '', 'heavy'],
  20063: ['水策白', 'scholar', 'proud', 'plant', 'coat', 'folded', 'banner', '', 'gourd', 'pole'],
  20064: ['木游白', 'cat', 'run', 'aloft', 'light', 'winged', 'spear', '', 'quiver', 'pole'],
  20065: ['火策白女', 'lad', 'stand', 'shoulder', 'apron', 'tailed', 'pestle', '', 'basket', 'heavy'],
  20066: ['水卫白', 'bull', 'firm', 'aloft', 'scale', 'scarf', 'cleaver', 'fish', '', 'blade'],
  20069: ['水锋白', 'monk', 'haul', 'hang', 'bare', 'straw', 'rope', '', '', 'hurl'],
  20070: ['火锋白', 'stout', 'horse', 'shoulder', 'apron', 'pan', 'tongs', '', 'wood', 'heavy'],
  20071: ['木锋白', 'hero', 'haul', 'shoulder', 'light', 'straw', 'hoe', '', '', 'heavy'],
  20072: ['玄锋白', 'lad', 'firm', 'high', 'bare', 'peg', 'mace', 'twin', '', 'twin'],
  20089: ['玄策紫', 'lean', 'think', 'high', 'coat', 'merchant', 'dice', '', 'cape', 'hurl'],
  20097: ['木策紫', 'scholar', 'cane', 'high', 'coat', 'merchant', 'jar', '', 'pack', 'hurl'],
};

/** The player: a street lamplighter who has kept his lamp, but not his name. */
export const HERO = 20_203;
/** They only appear in stories: the jailer who whips pillars, his helper who sleeps on his feet, and the matchmaker. */
const STORY: typeof GENERALS = {
  [HERO]: ['水策白', 'lean', 'firm', 'plant', 'coat', 'topknot', 'lamp', '', 'cape', 'pole'],
  20067: ['玄卫白', 'bull', 'proud', 'high', 'coat', 'official', 'whip', '', '', 'hurl'],
  20068: ['木游白', 'lean', 'cane', 'stick', 'light', 'scarf', 'spear', '', '', 'pole'],
  20073: ['火策金', 'elder', 'cane', 'stick', 'robe', 'folded', 'staff', '', 'gourd', 'spell'],
};

/**
 * The index of a character is also the row in DYES and LININGS, so all three must keep the same
 * order. A character that isn't here gives -1, for which those tables have no row.
 */
const ELEMENTS = '木水火玄';
/**
 * Indices 0 to 3, added to four times the element to number the sixteen groups.
 */
const PROFESSIONS = '锋卫游策';
/**
 * From lowest to highest. castOf gives a streamer from index 4 on, which is 金 and 红, and stranger
 * draws from the first four, so a tier put in the middle would shift both rules.
 */
const TIERS = '白绿蓝紫金红';

/** Costume colours, main and deep, by element. */
const DYES = [
  [
    ['#4E8A4A', '#23532F'],
    ['#6C9A3C', '#33591F'],
    ['#2F7F6C', '#164A40'],
  ],
  [
    ['#2F6FA0', '#173C63'],
    ['#3C8FA8', '#1A4C63'],
    ['#4A63A8', '#232F66'],
  ],
  [
    ['#CF3A20', '#7E1710'],
    ['#DD5B22', '#8C2A10'],
    ['#B82A36', '#661222'],
  ],
  [
    ['#8A4A86', '#47204C'],
    ['#C08A2C', '#6E4410'],
    ['#4A3A3A', '#221614'],
    ['#E9DDC2', '#8E7A5C'],
  ],
] as const;

/** Colours that go with an element's own, for lining, trims and ribbons. */
const LININGS = [
  ['#2F6FA0', '#B82A36', '#C08A2C', '#2F7F6C', '#DD5B22'],
  ['#2F8A6E', '#8A4A86', '#DD7B32', '#B82A36', '#3C8FA8'],
  ['#8A4A86', '#3C8FA8', '#4E8A4A', '#E9DDC2', '#C08A2C'],
  ['#2F7F6C', '#B82A36', '#3C8FA8', '#DD7B32', '#8A4A86'],
] as const;
/**
 * Six colours walked in steps of five, which share no factor, so six neighbours in a group get six
 * different accents. For 20001 the index is 0 + 2 + 0 = 2, '#C8382A'; for 20015, next in that
 * group, it is 5 + 2 = 7, which wraps to 1, '#3C8FA8'.
 */
const ACCENTS = ['#DD6A32', '#3C8FA8', '#C8382A', '#4E9A5A', '#8A5AA0', '#D9A02E'] as const;

/** The men's faces, beards, and hair that isn't black. Only those who go to war paint their faces. */
const FEATURES: Readonly<Record<number, readonly [face: Face, beard: Beard, hair?: Hair]>> = {
  20002: ['pale', 'strands'],
  20003: ['pale', 'goatee', 'russet'],
  20004: ['tan', 'none', 'white'],
  20005: ['pale', 'none', 'white'],
  20006: ['tan', 'none'],
  20007: ['tan', 'full'],
  20008: ['black', 'strands'],
  20009: ['pale', 'full'],
  20010: ['tan', 'strands'],
  20011: ['pale', 'none', 'white'],
  20013: ['tan', 'none'],
  20014: ['red', 'full'],
  20015: ['tan', 'full'],
  20016: ['tan', 'none'],
  20018: ['red', 'full'],
  20019: ['tan', 'curly', 'russet'],
  20020: ['pale', 'none'],
  20022: ['tan', 'goatee', 'russet'],
  20023: ['pale', 'moustache'],
  20024: ['pale', 'strands'],
  20025: ['tan', 'full', 'russet'],
  20026: ['green', 'moustache'],
  20028: ['tan', 'none'],
  20030: ['green', 'curly'],
  20031: ['tan', 'curly'],
  20032: ['tan', 'moustache'],
  20033: ['pale', 'none'],
  20034: ['tan', 'none'],
  20035: ['tan', 'curly'],
  20036: ['pale', 'goatee', 'russet'],
  20037: ['tan', 'strands'],
  20039: ['pale', 'moustache'],
  20041: ['tan', 'none', 'white'],
  20042: ['pale', 'moustache', 'white'],
  20044: ['pale', 'full', 'white'],
  20045: ['pale', 'none'],
  20046: ['tan', 'none'],
  20047: ['gold', 'curly'],
  20048: ['pale', 'none'],
  20049: ['tan', 'none'],
  20051: ['pale', 'goatee', 'russet'],
  20052: ['tan', 'moustache'],
  20054: ['tan', 'none'],
  20055: ['gold', 'moustache'],
  20056: ['tan', 'none', 'white'],
  20058: ['tan', 'full'],
  20059: ['pale', 'moustache'],
  20061: ['tan', 'none'],
  20062: ['tan', 'none'],
  20063: ['pale', 'strands'],
  20064: ['tan', 'none', 'white'],
  20066: ['blue', 'none'],
  20067: ['tan', 'strands'],
  20068: ['pale', 'moustache'],
  20069: ['tan', 'full'],
  20070: ['tan', 'full'],
  20071: ['pale', 'none'],
  20072: ['tan', 'none'],
  20073: ['pale', 'full', 'white'],
  20089: ['pale', 'moustache'],
  20097: ['tan', 'moustache'],
  [HERO]: ['pale', 'none'],
};
/** Skin of the one general who is made of wood. */
const WOODEN = '#D59A58';

/** All that makes a general's looks and ways. */
export interface Cast {
  /**
   * Read from the fourth character of the kind. It also fixes the skin and keeps the scalp black.
   */
  readonly woman: boolean;
  readonly build: BuildName;
  readonly stance: Stance;
  readonly carry: Carry;
  readonly dress: Dress;
  readonly headdress: Headdress;
  readonly weapon: Thing;
  /**
   * Null both for an empty column and for 'twin', which is a sign and not a thing to draw; busy
   * tells the two cases apart.
   */
  readonly prop: Prop | null;
  /**
   * Derived from the same column as prop: 20004 has 'twin' and is busy with a twin, 20013 has
   * 'bowl' and is busy with a prop, 20001 has neither and is free.
   */
  readonly busy: Busy;
  /**
   * Index 8 of the tuple, counted from 0. If a column is put in before it, this type silently
   * points at another one.
   */
  readonly back: Person[8];
  /**
   * Comes from the same row as weapon, stance and carry, also for a stranger, so that the blows
   * suit what is held.
   */
  readonly family: Family;
  /** A silk ribbon floats behind the great who carry neither flags nor wings. */
  readonly streamer: boolean;
  /**
   * Main and deep are taken as one pair. In the group 木卫, 20001 has place 0 and group 1, so pair
   * 1; 20015 has pair 2; 20030 reaches 3 and wraps to pair 0. Each further look moves one pair on.
   */
  readonly main: string;
  readonly deep: string;
  /**
   * The metal of the form goes first; where METALS gives no colour, the lining is used. Linings
   * are walked by two for each place and by three for each look, and as the lists have five
   * colours, neither walk repeats before five steps.
   */
  readonly second: string;
  readonly accent: string;
  /**
   * Face, beard and hair come from FEATURES. Women have no row there and get the default: pale, no
   * beard, black hair.
   */
  readonly face: Face;
  /**
   * A woman's skin is one fixed colour whatever her face. Otherwise the headdress 'peg' outranks
   * the face, so a stranger who takes his clothes from 20072 is wooden too.
   */
  readonly skin: string;
  readonly hair: Hair;
  /**
   * White for white-haired men and black for everybody else, so russet hair still grows on a black
   * scalp.
   */
  readonly scalp: string;
  readonly beard: Beard;
  /**
   * Moves one pattern on for each place, and starts further along for each profession.
   */
  readonly armour: Pattern;
  /**
   * Walked by two for each place and shifted by element, so that armour and cloth don't change in
   * step with each other.
   */
  readonly cloth: Pattern;
  /**
   * Passed through unchanged from the caller. Of the other fields it affects two: the second
   * colour and the streamer.
   */
  readonly form: Form;
}

/**
 * Picks from a list as if it were a ring. The remainder is taken twice because in JavaScript it
 * keeps the sign: for three entries, -1 % 3 is -1, and adding 3 gives 2, the last entry. An empty
 * list gives undefined.
 */
const at = <T>(list: readonly T[], index: number): T => list[((index % list.length) + list.length) % list.length];

/** Every general that the game's world names. */
export const GENERAL_IDS = Object.keys(GENERALS).map(Number);

/**
 * A general whose id is in no table is put together from three others: the body of one, the tools of another, the clothes and
 * face of a third.
 */
function stranger(id: number): { person: Person; face: number } {
  // One id in seven is a woman. The choice hangs on the id alone, so the same stranger comes back
  // every time.
  const woman = id % 7 === 3;
  // Models are of the stranger's own sex, because builds, headdresses and faces are copied from
  // them unchanged.
  const models = GENERAL_IDS.filter((known) => (GENERALS[known][0][3] === '女') === woman);
  // Different multipliers and offsets send the three picks to different places. For 20100, a
  // woman, the 14 women of GENERALS give places 0, 1 and 9: the body of 20001, the trade of 20012
  // and the clothes of 20050. Two picks may still fall on the same model.
  const [body, trade, clothes] = [id * 7, id * 11 + 3, id * 13 + 5].map((place) => at(models, place));
  // Each character reads other bits of the id: the lowest two the element, the next two the
  // profession, the next two the tier. 20100 gives 木, 卫 and 白, and with the last character 木卫白女.
  // The tier stops at 紫, so a stranger gets a streamer only in form 3.
  const kind = at([...ELEMENTS], id) + at([...PROFESSIONS], id >> 2) + at([...TIERS], (id >> 4) % 4) + (woman ? '女' : '');
  const [, build] = GENERALS[body];
  // Pose, weapon, second hand and family are taken together from one model, since a stance made
  // for a bow wouldn't suit a hammer.
  const [, , stance, carry, , , weapon, other, , family] = GENERALS[trade];
  // The load on the back goes with the clothes and not with the weapon, so a quiver can turn up
  // without a bow.
  const [, , , , dress, headdress, , , back] = GENERALS[clothes];
  // The face is returned as an id, because FEATURES is keyed by id and the stranger has no row of
  // its own.
  return { person: [kind, build, stance, carry, dress, headdress, weapon, other, back, family], face: clothes };
}

/** Place of each general among those of the same element and profession. */
const places = new Map<number, number>();
// Runs once at load, after GENERALS and GENERAL_IDS exist. The block keeps the counters out of the
// module's scope.
{
  const counts = new Map<string, number>();
  for (const id of GENERAL_IDS) {
    // Element and profession only: tier and sex don't part a group. 木卫 has 20001, 20015, 20030 and
    // 20041 at places 0 to 3.
    const group = GENERALS[id][0].slice(0, 2);
    const place = counts.get(group) ?? 0;
    places.set(id, place);
    counts.set(group, place + 1);
  }
}

/** The skins of a general's forms: plain, in silver with a ring of light behind his head, in gold with a burning one. */
export const FORMS = ['01', '02', '03'] as const;
export type Form = 1 | 2 | 3;
/**
 * Indexed by form less one. Silver and gold replace the second colour, while the main, deep and
 * accent colours stay as they were.
 */
const METALS = ['', '#E4DED0', '#E8AE34'] as const;

/**
 * Who a general is; colours walk through their lists with steps of their own, so that neighbours share as little as can be.
 * `look` counts the costumes; the form comes with the quality.
 */
export function castOf(id: number, look = 0, form: Form = 1): Cast {
  // Story figures are found here but are not in GENERAL_IDS, so they never serve as models for
  // strangers.
  const known = GENERALS[id] ?? STORY[id];
  const { person, face: whose } = known ? { person: known, face: id } : stranger(id);
  const [kind, build, stance, carry, dress, headdress, weapon, other, back, family] = person;
  const [element, profession, tier] = [ELEMENTS.indexOf(kind[0]), PROFESSIONS.indexOf(kind[1]), TIERS.indexOf(kind[2])];
  const woman = kind[3] === '女';
  // Story figures and strangers have no place in a group, so the id's remainder stands in. For
  // HERO, 20203 % 97 is 27; with group 7 that makes 34, and 34 % 3 picks pair 1 of the dyes,
  // '#3C8FA8'.
  const place = places.get(id) ?? id % 97;
  const group = element * 4 + profession;

  const [main, deep] = at<readonly [string, string]>(DYES[element], place + group + look);
  const [face, beard, hair = 'black'] = FEATURES[whose] ?? (['pale', 'none'] as const);
  return {
    woman,
    build,
    stance,
    carry,
    dress,
    headdress,
    weapon,
    prop: other && other !== 'twin' ? other : null,
    busy: other === 'twin' ? 'twin' : other ? 'prop' : 'free',
    back,
    family,
    streamer: (tier >= 4 || form === 3) && back !== 'flags' && back !== 'kite',
    main,
    deep,
    second: METALS[form - 1] || at(LININGS[element], place * 2 + group + look * 3),
    accent: at(ACCENTS, place * 5 + group * 2 + element + look),
    face,
    skin: woman ? '#FBEBCF' : headdress === 'peg' ? WOODEN : FACES[face].skin,
    hair,
    scalp: HAIR[hair === 'white' && !woman ? 'white' : 'black'],
    beard,
    armour: at(ARMOUR, place + profession + look),
    cloth: at(CLOTH, place * 2 + element + look),
    form,
  };
}
