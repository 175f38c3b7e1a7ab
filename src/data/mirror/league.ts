import {
  COMMCONF_LEAGUE_BATTLE_JOIN_CREATE_DAY,
  COMMCONF_LEAGUE_BATTLE_JOIN_LV,
  COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES,
  LEAGUE_NORMAL_PLAYER,
  type THotDataInfo,
  type TLeagueBattleServerCF,
  type TLeagueSelfDataDb,
} from '../../proto';
import { getCommConfInt, getConfigStruct, getLeagueBattleServerCF, getTips } from '../configdata';
import { LEAGUEWAR_STAGE_TYPE } from '../constants';
import { screens } from '../screens';
import { DAY, DiffDaysOfUinxTime, DiffDaysOfUinxTime2, getCurrentZeroTime, getWeekendDay } from '../times';
import { getUserDb } from '../userdata';
import { getZoneID, isOwnZoneIdUin } from './identity';
import { getProfileDb } from './records';
import { sessionState } from './session';
import { getServerTime } from './time';

export const getLeagueSelfDataDB = (): TLeagueSelfDataDb | null => getProfileDb()?.stleagueselfdatadb ?? null;
export function isInLeague(): boolean {
  const league = getLeagueSelfDataDB()?.stleaguedata;
  return Boolean(league?.izoneid || league?.ileagueid);
}

/** The player has left his league, was sent away, or it is no more. */
export function forgetLeague(): void {
  const league = getLeagueSelfDataDB()?.stleaguedata;
  if (league) Object.assign(league, { izoneid: 0, ileagueid: 0 });
}

/** The player's post: LEAGUE_KING_PLAYER, LEAGUE_KINGASSIST_PLAYER or LEAGUE_NORMAL_PLAYER. */
export const getIdentityInLeague = (): number =>
  getUserDb('leagueDataDB')?.vplayers.find(({ izoneid, suin }) => isOwnZoneIdUin(izoneid, suin))?.itype ?? LEAGUE_NORMAL_PLAYER;

/** Whether the league at hand is the player's own, not one of a ranking that he has looked at, or one that he has left. */
export function holdsOwnLeague(): boolean {
  const league = getUserDb('leagueDataDB');
  if (!league || league.ileagueid !== getLeagueSelfDataDB()?.stleaguedata?.ileagueid) return false;
  return league.vplayers.some(({ izoneid, suin }) => isOwnZoneIdUin(izoneid, suin));
}

/** The latest card of every player that a screen has asked for; screens read them long after the reply. */
const cards = sessionState((): { [player: string]: THotDataInfo } => ({}));

export function keepLeagueHotData(received: readonly THotDataInfo[]): void {
  for (const card of received) cards[`${card.izoneid}_${card.suin}`] = card;
}

/** The stored card itself, so that it can be changed. */
export const getLeagueHotData = (zone: number | string, uin: number | string): THotDataInfo | null =>
  cards[`${zone}_${uin}`] ?? null;

/** Challenges of the overlord left today. */
export function getOverLordTimesDb(): number {
  const most = getCommConfInt(COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES) || 0;
  const mine = getLeagueSelfDataDB()?.stoverlordmyinfo;
  // Not every server tells when he fought; those that don't count the fights of today alone.
  const isOver = mine?.ilasttime && DiffDaysOfUinxTime2(mine.ilasttime, getServerTime()) > 0;
  return Math.max(0, most - (isOver ? 0 : (mine?.ipktimes ?? 0)));
}

// The league war

const stage = LEAGUEWAR_STAGE_TYPE;

/** Stages in their order, with the fields of the schedule that bound them. */
const windows = [
  [stage.TYPE_SIGNUP, 'iregisterbegintime', 'iregisterendtime'],
  [stage.TYPE_MATCHING, 'imatchbegintime', 'imatchendtime'],
  [stage.TYPE_PREPARE, 'ireadybegintime', 'ireadyendtime'],
  [stage.TYPE_FIGHT, 'ipkbegintime', 'ipkendtime'],
  [stage.TYPE_END, 'idisposebegintime', 'idisposeendtime'],
] as const;

/** Days since the last sign-up began, by weekday from Sunday, when the war takes two days twice a week. */
const daysSinceSignUp = [2, null, 0, 1, 2, 0, 1];

const getSchedule = (): TLeagueBattleServerCF | null => getLeagueBattleServerCF(getUserDb('leagueBattleInfo')?.iid);

/** Midnight of the cycle's first day, and what its later stages lie behind it; null on the day between two cycles. */
function getCycle(schedule: TLeagueBattleServerCF): { begin: number; laterBy: number } | null {
  const today = getCurrentZeroTime();
  if (Object.keys(schedule.mopenday).length <= 1) return { begin: today, laterBy: 0 };
  const days = daysSinceSignUp[getWeekendDay()];
  return days === null ? null : { begin: today - days * DAY, laterBy: DAY };
}

function getStageByClock(): number {
  const schedule = getSchedule();
  const cycle = schedule && getCycle(schedule);
  if (!cycle) return stage.TYPE_CLOSE;
  const now = getServerTime() - cycle.begin;
  for (const [which, begin, end] of windows) {
    const from = schedule[begin] + (which === stage.TYPE_SIGNUP ? 0 : cycle.laterBy);
    if (now >= from && now < schedule[end] + cycle.laterBy) return which;
  }
  return stage.TYPE_CLOSE;
}

export function getLeagueWarNowWhereStage(): number {
  const war = getUserDb('leagueBattleInfo');
  const now = getStageByClock();
  const unmatched = war && war.vvictorybox.length > 0 && !war.stpkleaguedata?.ileagueid;
  if (unmatched && now >= stage.TYPE_PREPARE && now <= stage.TYPE_END) return stage.TYPE_ERROR;
  if (war?.bcancel && now !== stage.TYPE_SIGNUP && now !== stage.TYPE_CLOSE) return stage.TYPE_NOSIGNUP;
  return now;
}

/** Server time at which a stage ends; 0 when it has no end, null without a schedule. */
export function getLeagueWarStageTime(which: number): number | null {
  const schedule = getSchedule();
  if (!schedule) return null;
  const cycle = getCycle(schedule);
  const window = windows.find(([of]) => of === which);
  return cycle && window ? cycle.begin + cycle.laterBy + schedule[window[2]] : 0;
}

/** Whether the player's league may go to war: by its level, and by the age of the zone. */
export function checkLeagueWarOpen(tellWhy = false): boolean {
  const level = getCommConfInt(COMMCONF_LEAGUE_BATTLE_JOIN_LV);
  // The record may still be that of a league which the player has left.
  const reached = (isInLeague() && getUserDb('leagueDataDB')?.ileaguelevel) || 0;
  if (level > reached) {
    if (tellWhy) screens.showToast(getTips('leaguewaropenlvtip', level));
    return false;
  }
  const day = getCommConfInt(COMMCONF_LEAGUE_BATTLE_JOIN_CREATE_DAY);
  const opened = getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0;
  if (DiffDaysOfUinxTime(opened, getServerTime()) < day - 1) {
    if (tellWhy) screens.showToast(getTips('leaguewaropentimetip', day));
    return false;
  }
  return true;
}
