import {
  COMMCONF_BEAUTY_THREE_SELECT_ONE,
  DATING_TYPE_FAVOR,
  DATING_TYPE_PVE_LVL,
  ITEMTYPE_BEAUTY,
  type TBeautyDb,
} from '../../proto';
import { getCommConf, getNumberValue, getStringValue } from '../configdata';
import { getPveCurrentLevelData } from './campaign';
import { getItemColor } from './icons';
import { newName } from './items';
import { getBeautyDb } from './owned';
import { getProfileDb } from './records';

type Id = number | string;

export const getBeautyName = (id: Id): string => getStringValue('beautybase', id, 'name') || newName(Number(id), ITEMTYPE_BEAUTY);
export const getBeautyColor = (id: Id): string => getItemColor(Number(id), getNumberValue('beautybase', id, 'quality'));

/** Witty, gentle, bold or charming: 1 to 4. */
export const getBeautyNatureInt = (id: Id): number => getNumberValue('beautybase', id, 'nature') || 0;

/** Her glamour of one nature, or of all together. */
export function getMeiliValue(id: Id, nature?: number): number {
  const kinds = getBeautyDb(id)?.vglamourdb ?? [];
  if (nature !== undefined) return kinds[nature - 1]?.iglamour ?? 0;
  let sum = 0;
  for (const { iglamour } of kinds) sum += iglamour;
  return sum;
}

/** The sum of her glamour levels. */
export const getBeautyTotalCharm = (beauty: TBeautyDb): number => beauty.vglamourdb.reduce((sum, { shlvl }) => sum + shlvl, 0);

const DATES = 3;

/** Whether the next of her dates has opened. */
export function checkNewBeautyDatingEvent(id: Id): boolean {
  const beauty = getBeautyDb(id);
  if (!beauty || beauty.shlvup >= DATES) return false;
  const column = (name: string) => getNumberValue('beautybase', id, `dating${beauty.shlvup + 1}_${name}`) || 0;
  const needed = column('trig_value');
  switch (column('trig_type')) {
    case DATING_TYPE_FAVOR: {
      const full = Number.parseInt(getStringValue('beautybase', id, 'favor'), 10);
      return beauty.ifavor / full >= needed / 10000;
    }
    case DATING_TYPE_PVE_LVL: {
      const { chapter, level } = getPveCurrentLevelData();
      return 100 * chapter + level >= needed;
    }
    default:
      return (beauty.vglamourdb[getBeautyNatureInt(id) - 1]?.shlvl ?? 0) >= needed;
  }
}

/** The entry of the beauties offered on the first evening that belongs to the chosen one: her id, and what is told of her. */
export function getThreeBeautySelected(): string[] | undefined {
  const offers = getCommConf(COMMCONF_BEAUTY_THREE_SELECT_ONE).split('|');
  if (offers.length < 2) return undefined;
  const entries = offers.map((entry) => entry.split(':'));
  return entries.find(([id]) => Number(id) === getProfileDb()?.iselectbeautyid) ?? entries[0];
}

const stageSkills: readonly number[] = [2001, 2002];

/** Skills of the beauties' own stage in battle. */
export const skillIsBeautyfieldSkill = (skill: number): boolean => stageSkills.includes(skill);
