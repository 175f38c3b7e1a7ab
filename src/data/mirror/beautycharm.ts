import { reporter } from '../../engine';
import type { TTaskInfoCF } from '../../proto';
import * as proto from '../../proto';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../activitykinds';
import { getAllTaskCF, getCommConf, getTips } from '../configdata';
import { screens } from '../screens';
import { clearTimeKeepDays, DAY, getActiveSplitTime } from '../times';
import { getDayFromCreatoRoleDay, getZoneOpenTime } from './activitywindows';
import { getBeautyName } from './beauties';
import { getKpiActiveCF, getZoneDay, isCaveSpringActivePuttingOn, isRankActivePuttingOn } from './kpiactivities';
import { getBeautyDb } from './owned';
import { getStep, isPast } from './progress';
import { getServerTime } from './time';

/**
 * A new zone's first days: each features a beauty, with tasks about her glamour and a ranking. Beside them stand the other
 * rankings of the main city.
 */

// The tasks

/** Tasks by day (from 1) and, within it, by tab; the weightiest first. */
type CharmTasks = Readonly<Record<number, Readonly<Record<number, readonly TTaskInfoCF[]>>>>;

const built: { from?: object | null; tasks: CharmTasks; days: number } = { tasks: {}, days: 0 };

function group(all: readonly TTaskInfoCF[]): CharmTasks {
  const days: Record<number, Record<number, TTaskInfoCF[]>> = {};
  for (const task of [...all].sort((a, b) => b.isortweight - a.isortweight)) {
    days[task.igrade] ??= {};
    days[task.igrade][task.isongrade] ??= [];
    days[task.igrade][task.isongrade].push(task);
  }
  return days;
}

/** Put in order once for each configuration that the server sends. */
export function getBeautyCharmTaskCF(): CharmTasks {
  const all = getAllTaskCF(proto.TASK_TYPE_BEAUTY_GLAMOUR_LVL);
  if (all !== built.from) {
    built.from = all;
    if (!all) reporter.error('error  task type TASK_TYPE_BEAUTY_GLAMOUR_LVL is empty');
    built.tasks = group(Object.values(all ?? {}));
    built.days = Object.keys(built.tasks).length;
  }
  return built.tasks;
}

export function getBeautyCharmActivityEndTime(): number {
  getBeautyCharmTaskCF();
  return clearTimeKeepDays(getZoneOpenTime()) + built.days * DAY;
}

export const getBeautyCharmActivityOnline = (): boolean => getServerTime() < getBeautyCharmActivityEndTime();

// The beauties

/** A beauty for each day. */
const getFeatured = (): string[] => {
  const text = getCommConf(proto.COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY);
  return text ? text.split('|') : [];
};

/** 0 once every day has had its beauty. */
export const getBeautyCharmActivityTodayBeautyID = (): number => Number.parseInt(getFeatured()[getZoneDay()], 10) || 0;
export const getTodayBeautyCharmRankBeautyID = getBeautyCharmActivityTodayBeautyID;

export function getTodayBeautyCharmRankBeautyName(): string {
  const beauty = getBeautyCharmActivityTodayBeautyID();
  return beauty ? getBeautyName(beauty) + getTips('charmlevel') : '';
}

/** The first of them whom the player has yet to win; 0 when he knows them all. */
export const getNextBeautyId = (): number => Number(getFeatured().find((beauty) => !getBeautyDb(beauty)) ?? 0);

/** The ranking of all days together. It ends when the last of them turns. */
export function getRankBeautyAllGlamourOnline(): boolean {
  const lastDay = getActiveSplitTime(getZoneOpenTime()) + getFeatured().length * DAY;
  return isRankActivePuttingOn(null, proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR) !== null && getServerTime() <= lastDay;
}

// The main city's entrance to the rankings

/** Whether the campaign has brought the player to them. */
export function reachAllPeopleRushRankLevelLimit(tellWhy = false): boolean {
  const step = getStep(proto.COMMCONF_ALL_PEOPLE_RUSH_RANK_OPEN_MAP);
  if (step && isPast(step)) return true;
  if (tellWhy) screens.showToast(getTips('openaftercustomsclearancetip', step?.chapter ?? 0, step?.level ?? 0));
  return false;
}

/** The tasks that win a general by his bonds have a grade for each of the player's first days: today's, or 0 after them. */
export function isFatePetActivePuttingOn(): number {
  const today = getDayFromCreatoRoleDay(true) + 1;
  const tasks = getAllTaskCF(proto.TASK_TYPE_ATTACH_GENERAL);
  for (const id in tasks) if (tasks[Number(id)].igrade === today) return today;
  return 0;
}

const rankings: readonly number[] = [
  proto.SCORE_RANK_FIGHT_FIVE,
  proto.SCORE_RANK_DOT_MORE_HAND,
  proto.SCORE_RANK_FLYING_KITE,
  proto.SCORE_RANK_FLYING_KITE_INCREASE,
  proto.SCORE_RANK_GHOST_VALLEY,
  proto.SCORE_RANK_CAREER,
  proto.SCORE_RANK_QUICK_KILL,
  proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH,
  proto.SCORE_RANK_REWARD_SYSTEM,
  proto.SCORE_RANK_LUCKY_TURNTABLE,
];

/** Whether there is anything behind the entrance. */
export const isMainRankActivityOpen = (): boolean =>
  getRankBeautyAllGlamourOnline() ||
  isCaveSpringActivePuttingOn() !== null ||
  getKpiActiveCF(TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_SCORE_AWARD) !== null ||
  isFatePetActivePuttingOn() > 0 ||
  getBeautyCharmActivityOnline() ||
  rankings.some((type) => isRankActivePuttingOn(null, type) !== null);
