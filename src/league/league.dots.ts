import { getAllTaskCF, getCommConfInt } from '../data/configdata';
import {
  checkLeagueWarOpen,
  getCurrentLv,
  getIdentityInLeague,
  getLeagueHotData,
  getLeagueSelfDataDB,
  getOverLordTimesDb,
  getServerTime,
  getTaskInfoByType,
  getUin,
  getZoneID,
  getZoneID_Uin,
  isInLeague,
  isOwnZoneIdUin,
} from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { stage } from '../engine';
import {
  COMMCONF_LEAGUE_INSTANCE_MAX_CHALLENGE_TIMES,
  COMMCONF_LEAGUE_OPEN_LV,
  COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME,
  HOT_DATA_CORNUCOPIA_WANTED_NUMS,
  LEAGUE_INSTANCE_BIG,
  LEAGUE_NORMAL_PLAYER,
  TASK_STATUS_OVER,
  TASK_TYPE_LEAGUE,
  type TTaskDetail,
} from '../proto';
import { behind, type DotRules } from '../shell/dots';
import { isBeaten } from './bosses/guardians';

const isOwn = ({ izoneid, suin }: { izoneid: number; suin: string }): boolean => isOwnZoneIdUin(izoneid, suin);

// ---- the hall

export const checkLeagueDailySignRedPoint = (): boolean => getLeagueSelfDataDB()?.isignnum === 0;

/** Officers decide who may join. */
export const checkLeagueNewApplyRedPoint = (): boolean =>
  Boolean(getUserDb('leagueDataDB')?.vapplyplayers.length) && getIdentityInLeague() !== LEAGUE_NORMAL_PLAYER;

/** The great boss still stands, and fights are left against him; who hasn't fought yet has all of them. */
export function checkLeagueCopyRedPoint(): boolean {
  if (isBeaten(LEAGUE_INSTANCE_BIG)) return false;
  const mine = getLeagueSelfDataDB()?.mleagueinstanceamyinfo[LEAGUE_INSTANCE_BIG];
  return (mine?.ipktimes ?? getCommConfInt(COMMCONF_LEAGUE_INSTANCE_MAX_CHALLENGE_TIMES)) > 0;
}

/** The league's horn of plenty owes the player a draw. */
export const checkLeagueDestinyRedPoint = (): boolean =>
  Number.parseInt(getLeagueHotData(getZoneID(), getUin())?.mhotdata[HOT_DATA_CORNUCOPIA_WANTED_NUMS] ?? '', 10) >= 1;

function openTasks(): TTaskDetail[] {
  const known = getAllTaskCF(TASK_TYPE_LEAGUE) ?? {};
  const tasks = Object.values(getTaskInfoByType(TASK_TYPE_LEAGUE)?.mtasklist ?? {});
  return tasks.filter(({ itaskid, istatus }) => itaskid in known && istatus !== TASK_STATUS_OVER);
}
/** New tasks can be fetched, and no open task would be lost by it. */
function checkLeagueNewTasks(): boolean {
  const { irefreshtime = 0 } = getTaskInfoByType(TASK_TYPE_LEAGUE) ?? {};
  const next = irefreshtime + getCommConfInt(COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME);
  return !irefreshtime || (getServerTime() >= next && !openTasks().length);
}
/** A task has run its time, or all are done and new ones can be had. */
export function checkLeagueTaskCompleted(): boolean {
  if (!getTaskInfoByType(TASK_TYPE_LEAGUE)) return false;
  const open = openTasks();
  return open.length
    ? open.some(({ istatus, itotalcount }) => istatus < TASK_STATUS_OVER && itotalcount <= getServerTime())
    : checkLeagueNewTasks();
}

// ---- the hunt

const hunted = () => {
  const hunt = getUserDb('leagueDataDB')?.stfatwainfo;
  return hunt ? Object.values(hunt.mbossinfo).filter(({ icurhp }) => icurhp) : null;
};

/** Somebody's prey lives, and the player has strength left. */
export const checkLeagueHuntingBoss = (): boolean =>
  (getLeagueSelfDataDB()?.stfatwamyinfo?.iactpoint ?? 0) > 0 && Boolean(hunted()?.some(({ ibossid }) => ibossid));

/** The player hasn't looked for prey today, and has none. */
export const checkLeagueSearchBoss = (): boolean =>
  getLeagueSelfDataDB()?.isearchfatwadaynums === 0 && hunted()?.some(isOwn) === false;

export function checkLeagueOverlordRedPoint(): boolean {
  const overlord = getUserDb('leagueDataDB')?.stoverlordinfo;
  if (!overlord) return false;
  const isAlive = Boolean(overlord.stoverlordbossinfo?.icurhp);
  return (isAlive && getOverLordTimesDb() > 0) || overlord.mkillaward[getZoneID_Uin()]?.igettime === 0;
}

// ---- the war

/** Who went to war may open one of the boxes; where the other league never came, it is enough to have been there. */
export function checkLeagueWarAwardRedPoint(): boolean {
  const war = getUserDb('leagueBattleInfo');
  if (!war?.vvictorybox.length || war.vvictorybox.some(isOwn)) return false;
  if (getZoneID_Uin() in war.mjoinpkinfo) return true;
  const { ileagueid = 0, izoneid = 0 } = war.stpkleaguedata ?? {};
  return !(ileagueid && izoneid) && war.sserverjoininfo.includes(getZoneID_Uin());
}

// ---- what shows it

const draw = behind('league/leaguedestinypanel', checkLeagueDestinyRedPoint);
const box = behind('LeagueWarScene', () => checkLeagueWarOpen() && checkLeagueWarAwardRedPoint());

/** The buttons of the hall, but for the war, which has a calendar of its own. */
const hall: DotRules = {
  signinbtn: checkLeagueDailySignRedPoint,
  huntingbtn: behind(
    'ChaseKillCommandScene',
    () => checkLeagueHuntingBoss() || checkLeagueSearchBoss() || checkLeagueOverlordRedPoint(),
  ),
  taskbtn: behind('league/leaguetaskpanel', checkLeagueTaskCompleted),
  affairsbtn: () => checkLeagueNewApplyRedPoint() || draw(),
  copybtn: behind('league/leaguebossinfopanel', checkLeagueCopyRedPoint),
};

export const checkLeagueRedPoint = (): boolean =>
  getCurrentLv() >= getCommConfInt(COMMCONF_LEAGUE_OPEN_LV) && Object.values(hall).some((isDue) => isDue());

export const dots: DotRules = {
  ...hall,
  leaguebtn: behind('LeagueMainScene', () => isInLeague() && (checkLeagueRedPoint() || box())),
  fightbtn: () => stage.sceneName === 'LeagueMainScene' && box(),
  gettaskbtn: checkLeagueNewTasks,
  applylistbtn: checkLeagueNewApplyRedPoint,
  lucklybtn: draw,
};
