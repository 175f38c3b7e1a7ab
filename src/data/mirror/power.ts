/*
 * Adds up the iscore of the player's generals: of the five strongest owned, or of those a stored
 * line-up names. The line-up sums share one helper, and the dark night defence alone limits it to
 * the places opened by campaign progress.
 */
import {
  COMMCONF_LINE_UP_POS_UNLOCK_LV,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
} from '../../proto';
import { getGeneralDb, getLineMap, ownGenerals } from './owned';
import { getSteps, isPast } from './progress';

/** Battle power of the player's five best generals. */
export const getTopFiveFightScore = (): number =>
  ownGenerals()
    .map(({ iscore }) => iscore)
    .sort((a, b) => b - a)
    .slice(0, 5)
    .reduce((sum, score) => sum + score, 0);

/** How many places of a line-up the player's way through the campaign has opened. */
const getOpenPlaces = (): number =>
  getSteps(COMMCONF_LINE_UP_POS_UNLOCK_LV).findLastIndex((step) => step !== null && isPast(step)) + 1;

function getLineUpPower(type: number, places = Number.POSITIVE_INFINITY): number {
  const team = getLineMap()?.[type]?.mgeneralteam;
  let power = 0;
  // A missing line-up skips the loop and gives 0, and an unknown general adds 0. Places count from
  // 1, so a limit of 3 leaves out place 5.
  for (const place in team) if (Number(place) <= places) power += getGeneralDb(team[Number(place)].iid)?.iscore ?? 0;
  return power;
}

export const getBattlePowerOfCampaign = (): number => getLineUpPower(LINEUP_GENERAL_TEAM_PVE);

export const getBattlePowerOfDarkNightDefence = (): number =>
  getLineUpPower(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, getOpenPlaces());

export const getBattlePowerOfChampionshipsDefence = (): number => getLineUpPower(LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND);
