import type { Headdress } from './headdresses';
import { type Beard, FACES, type Face, type Hair } from './heads';
import { ARMOUR, CLOTH, type Pattern } from './patterns';
import type { Weapon } from './weapons';

/** Element, profession, tier of every general, and 女 for the women. */
const GENERALS: Readonly<Record<number, string>> = {
  20001: '木卫红女',
  20002: '玄策红',
  20003: '火锋红',
  20004: '火游紫',
  20005: '水锋红',
  20006: '火策金',
  20007: '玄卫金',
  20008: '玄锋金',
  20009: '水游紫',
  20010: '木策紫',
  20011: '火策紫',
  20012: '水锋紫女',
  20013: '木策金',
  20014: '火锋紫',
  20015: '木卫紫',
  20016: '玄锋紫',
  20017: '木游紫女',
  20018: '火卫金',
  20019: '火卫紫',
  20020: '木锋蓝',
  20021: '木游蓝女',
  20022: '玄游红',
  20023: '水卫蓝',
  20024: '水策蓝',
  20025: '水锋蓝',
  20026: '火游蓝',
  20027: '水卫蓝女',
  20028: '玄卫蓝',
  20029: '火策蓝女',
  20030: '木卫蓝',
  20031: '水锋金',
  20032: '火卫蓝',
  20033: '木游金',
  20034: '玄游蓝',
  20035: '水卫金',
  20036: '火游蓝',
  20037: '水策蓝',
  20038: '火锋绿女',
  20039: '水游绿',
  20040: '水策金女',
  20041: '木卫绿',
  20042: '水策绿',
  20043: '木锋金女',
  20044: '木锋绿',
  20045: '木游绿',
  20046: '火卫绿',
  20047: '火锋绿',
  20048: '水卫绿',
  20049: '木策绿',
  20050: '火策绿女',
  20051: '玄策绿',
  20052: '火游绿',
  20053: '水游绿女',
  20054: '玄卫绿',
  20055: '木卫白',
  20056: '火锋白',
  20057: '木卫白女',
  20058: '木策白',
  20059: '火卫白',
  20060: '水锋白女',
  20061: '火游白',
  20062: '水游白',
  20063: '水策白',
  20064: '木游白',
  20065: '火策白女',
  20066: '水卫白',
  20069: '水锋白',
  20070: '火锋白',
  20071: '木锋白',
  20072: '玄锋白',
  20089: '玄策紫',
  20097: '木策紫',
};

const ELEMENTS = '木水火玄';
const PROFESSIONS = '锋卫游策';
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
const ACCENTS = ['#DD6A32', '#3C8FA8', '#C8382A', '#4E9A5A', '#8A5AA0', '#D9A02E'] as const;

const HATS: readonly (readonly Headdress[])[] = [
  ['feathers', 'marshal', 'beast', 'plumed'],
  ['beast', 'plumed', 'marshal', 'turban'],
  ['turban', 'topknot', 'feathers', 'beast'],
  ['coronet', 'official', 'folded', 'topknot'],
];
const ARMS: readonly (readonly Weapon[])[] = [
  ['halberd', 'glaive', 'mace', 'spear'],
  ['sabre', 'axe', 'halberd', 'mace'],
  ['bow', 'bow', 'sword', 'bow'],
  ['fan', 'sword', 'staff', 'fan'],
];
const FIGHTERS: readonly Face[] = ['pale', 'red', 'tan', 'green', 'pale', 'gold', 'black', 'pale', 'tan', 'blue'];
const SCHOLARS: readonly Face[] = ['pale', 'tan', 'pale', 'pale'];
const BEARDS: readonly Beard[] = ['moustache', 'full', 'none', 'strands', 'curly', 'moustache', 'goatee', 'full'];
const DYED: readonly Hair[] = ['black', 'black', 'white', 'black', 'russet', 'black'];

/** The hand of parts that an id was dealt. */
export interface Cast {
  readonly woman: boolean;
  readonly sage: boolean;
  readonly guard: boolean;
  readonly main: string;
  readonly deep: string;
  readonly second: string;
  readonly accent: string;
  readonly headdress: Headdress;
  readonly weapon: Weapon;
  readonly face: Face;
  readonly skin: string;
  readonly hair: Hair;
  readonly beard: Beard;
  readonly armour: Pattern;
  readonly cloth: Pattern;
  readonly back: 'none' | 'cape' | 'flags';
  readonly form: Form;
}

const at = <T>(list: readonly T[], index: number): T => list[((index % list.length) + list.length) % list.length];

/** Place of each general among those of the same element and profession. */
const places = new Map<number, number>();
{
  const counts = new Map<string, number>();
  for (const id of Object.keys(GENERALS)
    .map(Number)
    .sort((a, b) => a - b)) {
    const group = GENERALS[id].slice(0, 2);
    const place = counts.get(group) ?? 0;
    places.set(id, place);
    counts.set(group, place + 1);
  }
}

/** The skins of a general's forms: plain, in silver with a ring of light behind his head, in gold with a burning one. */
export const FORMS = ['01', '02', '03'] as const;
export type Form = 1 | 2 | 3;
const METALS = ['', '#E4DED0', '#E8AE34'] as const;

/**
 * Walks through every list of parts with a step of its own, so that neighbours share as little as can be. `look` counts the
 * costumes; the form comes with the quality.
 */
export function castOf(id: number, look = 0, form: Form = 1): Cast {
  const known = GENERALS[id];
  const element = known ? ELEMENTS.indexOf(known[0]) : id & 3;
  const profession = known ? PROFESSIONS.indexOf(known[1]) : (id >> 2) & 3;
  const tier = known ? TIERS.indexOf(known[2]) : (id >> 4) % 4;
  const woman = known ? known[3] === '女' : id % 7 === 3;
  const place = places.get(id) ?? id >> 4;
  const group = element * 4 + profession;
  const turn = Math.floor(place / 4);

  const [main, deep] = at<readonly [string, string]>(DYES[element], place + group + look);
  const sage = profession === 3;
  const face = woman ? 'pale' : at(sage ? SCHOLARS : FIGHTERS, place * 3 + group * 7);
  return {
    woman,
    sage,
    guard: profession === 1,
    main,
    deep,
    second: METALS[form - 1] || at(LININGS[element], place * 2 + group + look * 3),
    accent: at(ACCENTS, place * 5 + group * 2 + element + look),
    headdress: at(HATS[profession], place + element),
    weapon: at(ARMS[profession], place * 3 + turn + element * 2),
    face,
    skin: woman ? '#FBEBCF' : FACES[face].skin,
    hair: at(DYED, place + group * 5),
    beard: woman ? 'none' : at(BEARDS, place * 3 + group * 5),
    armour: at(ARMOUR, place + profession + look),
    cloth: at(CLOTH, place * 2 + element + look),
    back: sage ? 'none' : profession !== 2 && (tier >= 4 || form === 3) ? 'flags' : tier > 0 || form > 1 ? 'cape' : 'none',
    form,
  };
}

/** Every general that the game's world names. */
export const GENERAL_IDS = Object.keys(GENERALS).map(Number);
