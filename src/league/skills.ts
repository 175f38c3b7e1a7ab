import { getLeagueBuilding, getLeagueSkillId, getLeagueSkillUp } from '../data/configdata';
import { getLeagueSelfDataDB } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { LEAGUE_SKILL_BUILDING } from '../proto';

/** What the martial wall teaches: skills of three professions, up to a level that the league has built. */

export const rowOfSkill = (skill: number, level: number) =>
  getLeagueSkillUp(skill).find((row) => Number(row.skill_lvl) === level);

/** Hundredths of a percent, as short as can be. */
export const percent = (value: string | undefined): string => `${Number(value ?? 0) / 100}%`;

export function capOfSkills(): number {
  const level = getUserDb('leagueDataDB')?.mbuildings[LEAGUE_SKILL_BUILDING]?.icurrlevel;
  return Number(getLeagueBuilding(LEAGUE_SKILL_BUILDING).find((row) => Number(row.building_lv) === level)?.can_val ?? 0);
}

/** The skills of a profession, counted from 1. */
export const skillsOf = (profession: number): number[] =>
  getLeagueSkillId('leagueskillup')
    .map(Number)
    .filter((id) => id > 10_000 + 1000 * profession && id < 11_000 + 1000 * profession);

export const levelOf = (skill: number): number => getLeagueSelfDataDB()?.mleagueskillup[skill]?.ilevel ?? 0;
