import { getCommConf, getNumberValue } from '../../data/configdata';
import {
  COMMCONF_GENERAL_MAX_CLASS_LV,
  COMMCONF_GENERAL_MAX_LV,
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MATTACK,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_PENETRATE,
  PK_ATTRTYPE_SPEED,
  PK_ATTRTYPE_TWOATTACK,
  type TGeneralDb,
} from '../../proto';

/** What the next step of a general's growth asks for and gives. */

const whole = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;

/** Numbers of the common configuration that are joined by "|". */
export const listOf = (key: string): number[] => getCommConf(key).split('|').map(whole);

/** The list's value for a quality, counted from 1; quality 0 uses the first value, too. */
const ofQuality = (list: readonly number[], quality: number): number => list[Math.max(0, quality - 1)] ?? 0;

export const levelCapOf = (quality: number): number => ofQuality(listOf(COMMCONF_GENERAL_MAX_LV), quality);

interface Caps {
  /** The highest level and the highest class that the general's quality allows. */
  readonly quality: number;
  readonly classes: number;
  /** The highest level in his present class, and in the next one; 0 when there is no next class. */
  readonly grade: number;
  readonly next: number;
  /** What he can reach before he has to break through. */
  readonly shown: number;
}
export function capsOf({ iid, shclasslvl, shqualitylvl }: TGeneralDb): Caps {
  const [quality, classes] = [levelCapOf(shqualitylvl), ofQuality(listOf(COMMCONF_GENERAL_MAX_CLASS_LV), shqualitylvl)];
  const capAt = (grade: number) => getNumberValue('petclass', 1000 * iid + grade, 'max_lvl') || 0;
  const rises = shclasslvl < classes;
  const grade = capAt(shclasslvl);
  return { quality, classes, grade, next: rises ? capAt(shclasslvl + 1) : 0, shown: rises ? grade : quality };
}

// ---- whom a step asks for

/** What a place of a recipe takes: so many generals of an element, quality, class and profession, or somebody; 0 is any. */
export interface Need {
  readonly attribute: number;
  readonly quality: number;
  readonly classlv: number;
  readonly career: number;
  readonly needpetid: number;
  readonly neednum: number;
}
export const needsOf = (text: string): Need[] =>
  text && text !== '0'
    ? text.split('|').map((entry) => {
        const [attribute = 0, quality = 0, classlv = 0, career = 0, needpetid = 0, neednum = 0] = entry.split(':').map(whole);
        return { attribute, quality, classlv, career, needpetid, neednum };
      })
    : [];

/** Whether a general is whom a place asks for. */
export function fits(general: TGeneralDb, need: Need & { readonly qualitymin?: number; readonly qualitymax?: number }): boolean {
  const { needpetid, attribute, quality, qualitymin = Number.NaN, qualitymax = Number.NaN, classlv, career } = need;
  const { iid, shqualitylvl, shclasslvl } = general;
  const inRange = shqualitylvl >= qualitymin && shqualitylvl <= qualitymax;
  return (
    (!needpetid || needpetid === iid) &&
    (!attribute || attribute === getNumberValue('petbase', iid, 'attr_category')) &&
    (quality === 0 || quality === shqualitylvl || inRange) &&
    (!classlv || classlv === shclasslvl) &&
    (!career || career === getNumberValue('petbase', iid, 'profession_type'))
  );
}

// ---- attributes

type Field = 'ihp' | 'iattack' | 'idefence' | 'imdefence' | 'ispeed' | 'ipenetrate';

const fields: Readonly<Record<number, Field>> = {
  [PK_ATTRTYPE_HP]: 'ihp',
  [PK_ATTRTYPE_ATTACK]: 'iattack',
  [PK_ATTRTYPE_MATTACK]: 'iattack',
  [PK_ATTRTYPE_TWOATTACK]: 'iattack',
  [PK_ATTRTYPE_DEFENCE]: 'idefence',
  [PK_ATTRTYPE_MDEFENCE]: 'imdefence',
  [PK_ATTRTYPE_SPEED]: 'ispeed',
  [PK_ATTRTYPE_PENETRATE]: 'ipenetrate',
};
export const fieldOf = (type: number): Field => fields[type] ?? 'ihp';
export const attributeOf = (attributes: Partial<Record<Field, number>> | undefined, type: number): number =>
  attributes?.[fieldOf(type)] ?? 0;
/** What points on top of his own bring a general, with the percentages that he has. */
export function gainWith({ stbasepkattr, stbasepkattrrate }: TGeneralDb, type: number, points: number): number {
  const base = attributeOf(stbasepkattr, type);
  const grown = (value: number) => Math.floor((value * (10_000 + attributeOf(stbasepkattrrate, type))) / 10_000);
  return grown(base + points) - grown(base);
}

/** The colours of five bands, and of the five grades. */
export const bandColours = ['#F4F4E8', '#4CEA6C', '#24B2FF', '#C77BE0', '#FAB623'] as const;
