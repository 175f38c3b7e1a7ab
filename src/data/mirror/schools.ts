import { type Quality, qualityColours } from '../../art/kit';
import type { TRankPkDb, TSectDb } from '../../proto';
import { getColKey, getConfigData, getTips } from '../configdata';
import { getLoginDataOut, getProfileDb } from './records';

type Schools = { [school: string]: TSectDb };

/** The player's standing with one school, or with all by school. */
export function getSchoolData(): Schools | null;
export function getSchoolData(school: number | string): TSectDb | null;
export function getSchoolData(school?: number | string): Schools | TSectDb | null {
  const schools: Schools | null = getLoginDataOut('msectdb');
  return school === undefined ? schools : (schools?.[school] ?? null);
}

/** How high the player's prestige with the school stands: 0 up to the number of its levels. */
export function getSchoolPrestigeLevel(school: number | string): number {
  const levels = getConfigData('schoolprestige')?.tabledata[school];
  const standing = getSchoolData(school);
  if (!levels || !standing) return 0;
  const needed = getColKey('schoolprestige', 'prestige_value');
  let level = 0;
  while (level < levels.length && Number.parseInt(levels[level][needed], 10) <= standing.iprestige) level++;
  return level;
}

/** The title of a prestige level. */
export const getSchoolPrestigeTips = (level: number): string => (level > 0 ? getTips(`prestige${level}`) : '');

/** Colour of a grade's name: of a prestige level + 1, or of a general's quality. */
export const getSchoolColorByLv = (grade: number): string => qualityColours[Math.min(Math.max(grade, 1), 6) as Quality].name;

/** The player's own generals who have studied there, by their own numbers. */
export const getSchoolDispatchPet = (school: number | string): readonly number[] => getSchoolData(school)?.vgeneral ?? [];

/** Events of the schools that wait for an answer, the oldest first; the stored list, to which replies add. */
export const getSchoolEvent = (): number[] | null => getProfileDb()?.vsectevent ?? null;

export const getSchoolBattleData = (): TRankPkDb | null => getProfileDb()?.strankpkdb ?? null;
