import { getAllTaskCF } from '../../data/configdata';
import {
  findFirstNotOwnBeautyIn7KingdenTask,
  getBeautyDb,
  getConfidantes,
  getProfileDb,
  getTaskInfoByType,
} from '../../data/datamanager';
import {
  AWARD_GET_STATUS_OVER,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_CONFIDANTE,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../../proto';

/** There are seven; their gift is for all of them. */
const ALL = 7;
/** A request to come to some level of the campaign; it counts 1000 a chapter and one a level. */
export const STAGE = 280;

/** Something that a confidante has asked for, and how far it has come. */
export interface Request {
  readonly task: TTaskDetail;
  readonly info: TTaskInfoCF;
}

/** In the order in which she asks. */
export function requestsOf(beauty: number): Request[] {
  const all = getAllTaskCF(TASK_TYPE_CONFIDANTE);
  return Object.values(getTaskInfoByType(TASK_TYPE_CONFIDANTE)?.mtasklist ?? {})
    .flatMap((task) => {
      const info = all?.[task.itaskid];
      return info?.igrade === beauty ? [{ task, info }] : [];
    })
    .sort((a, b) => b.info.isortweight - a.info.isortweight);
}
/** She waits to say thank you. */
export const isGrateful = (beauty: number): boolean =>
  requestsOf(beauty).some(({ task }) => task.istatus === TASK_STATUS_COMPLETED);

/** All that she has asked for has been done. */
export const checkShowConfidanteFetters = (beauty: number): boolean =>
  getTaskInfoByType(TASK_TYPE_CONFIDANTE) !== null &&
  requestsOf(beauty).every(({ task }) => task.istatus !== TASK_STATUS_UNCOMPLETED);

/** The level of the campaign from which on she can be won, as 1000 a chapter and one a level; 0 for any. */
export const meetsAt = (beauty: number): number =>
  Object.values(getAllTaskCF(TASK_TYPE_CONFIDANTE) ?? {}).findLast(
    ({ igrade, icategory }) => igrade === beauty && icategory === STAGE,
  )?.icount ?? 0;

export const isWon = (beauty: number): boolean => getBeautyDb(beauty) !== null;
export const countWon = (): number => getConfidantes().filter(({ id }) => isWon(id)).length;

/** Whom the player is winning now, or whoever was won last. */
export function latestConfidante(): number {
  const next = findFirstNotOwnBeautyIn7KingdenTask();
  return getConfidantes().findLast(({ id }) => id === next || isWon(id))?.id ?? 0;
}

export const hasTakenGift = (): boolean => getProfileDb()?.isevenbeautystatus === AWARD_GET_STATUS_OVER;
/** All have been won, and their gift waits. */
export const isGiftDue = (): boolean => countWon() === ALL && !hasTakenGift();
