import { COMMCONF_PET_UP_CLASS_LV_LIMIT, SKILL_TYPE_ESOTERICA, SKILL_TYPE_NORMAL, type TEsotericaDb } from '../../proto';
import { configCSV, getCommConf, getNumberValue, getStringValue } from '../configdata';
import { Res_Name } from '../constants';
import { getGeneralDb, getOwnEsoterica, type Owned } from './owned';

/** A general's own skills by their place; the stored map, into which replies write. */
export const getPetSkillInfo = (insid: number | string): Owned<TEsotericaDb> | null => getGeneralDb(insid)?.mskill ?? null;

/** A book of the schools that the player has learned. */
export const getEsotericaInfo = (id: number | string): TEsotericaDb | null => getOwnEsoterica()?.[id] ?? null;

const FIRST_BOOK = 5000;
const LAST_BOOK = 6000;

/** Whether the skill comes from a school's book, or is a general's own: SKILL_TYPE_ESOTERICA or SKILL_TYPE_NORMAL, 0. */
export const getIsEsotericaSkill = (id: number | string): number =>
  Number(id) > FIRST_BOOK && Number(id) < LAST_BOOK ? SKILL_TYPE_ESOTERICA : SKILL_TYPE_NORMAL;

export const getSkillName = (id: number | string): string => getStringValue('petskillbase', id, 'skill_name');

export const getPetSkillNameDescribe = (id: number | string): string => getStringValue('petskillbase', id, 'skill_desc');

/** Tier of the skill, from 1. */
export const getPetSkillClass = (id: number | string): number => getNumberValue('petskillbase', id, 'skill_class') || 1;

/** Name of the icon with this number. */
export const getSkillPicUrl = (picture: number | string): string => `${Res_Name.SKILL}${picture}`;

export const getHighestSkillLv = (id: number | string): number => configCSV.petskilllv?.tabledata[id]?.length ?? 0;

/** What a general is born with, and the class at which he can use each of it. */
export function getPetBaseSkill(general: number | string) {
  const skills = getStringValue('petbase', general, 'skill')
    .split('|')
    .map((entry) => entry.split(':').map((text) => Number.parseInt(text, 10)));
  return {
    petbaseskillArr: skills.map(([skill]) => skill),
    petbaseskillArrUnlockLv: skills.map(([, grade]) => grade),
    /** Levels that the player needs for each further class. */
    petclassuplimit: getCommConf(COMMCONF_PET_UP_CLASS_LV_LIMIT).split('|').map(Number),
  };
}
