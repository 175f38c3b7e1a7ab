/*
 * Tells which buttons of the campaign carry a red point. The conditions are worked out anew from
 * the player's data at each call and keep nothing themselves. Four of them are joined for the
 * city's button, and two of these light their own buttons on the map as well; star boxes and
 * milestones don't reach the city.
 */
import { getCommConfInt } from '../data/configdata';
import {
  getCurIdle,
  getCurrentLv,
  getIdleTime,
  getNextLevelPassAward,
  getServerTime,
  getStoreTime,
  getTravelGridEventList,
} from '../data/datamanager';
import { hasCamp } from '../data/mirror/progress';
import { getUserDb } from '../data/userdata';
import { COMMCONF_LUBANMIJING_OPEN_LV, COMMCONF_TRAVEL_GRID_MAX_NUMS, TASK_STATUS_COMPLETED, TASK_TYPE_PVE_PK } from '../proto';
import type { DotRules } from '../shell/dots';
import { componentAbove } from '../shell/nodes';
import { freeRuns } from './idle/outputs';
import type { pvechapteritem } from './idle/pvechapteritem';
import { hasFullStarBox, nextStarBox } from './idle/starboxes';
import { hasFreeTry } from './instances/ladder';

/** As much has been met on the way as can wait there. */
const isRoadFull = (): boolean => getTravelGridEventList().length >= getCommConfInt(COMMCONF_TRAVEL_GRID_MAX_NUMS);
/** The camp has stopped earning until somebody collects. */
const isStoreFull = (): boolean => getCurIdle() > 0 && hasCamp() && getServerTime() - getIdleTime() > getStoreTime();
/**
 * Both are needed: below the opening level a free try that is left over lights nothing.
 */
const isTrialFree = (): boolean => getCurrentLv() >= getCommConfInt(COMMCONF_LUBANMIJING_OPEN_LV) && hasFreeTry();
const isRunFree = (): boolean => freeRuns() > 0;
/**
 * Without user data or without an award the status is undefined, which equals no status, so the
 * answer is false.
 */
export const isMilestoneReached = (): boolean =>
  getNextLevelPassAward(TASK_TYPE_PVE_PK, getUserDb('alltask') ?? null)?.status === TASK_STATUS_COMPLETED;

export const dots: DotRules = {
  // In the city
  pvebtn: () => isRoadFull() || isStoreFull() || isTrialFree() || isRunFree(),

  // On the map
  secretbtn: isTrialFree,
  quickkillbtn: isRunFree,
  btnchapters: hasFullStarBox,
  'chapteridlerateitem/chapterinfoitem': hasFullStarBox,
  'pvechapteritem/starbox': (button) =>
    nextStarBox(componentAbove<pvechapteritem>(button, 'pvechapteritem')?.chapter ?? 0)?.isReached ?? false,
  'journey/levelpassawardbtn': isMilestoneReached,
};
