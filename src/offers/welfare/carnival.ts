import { getAllTaskCF, getCommConf } from '../../data/configdata';
import { getServerTime, getTaskInfoByType } from '../../data/datamanager';
import { DAY, getCreateRoleResetTime } from '../../data/times';
import {
  COMMCONF_CARNIVAL_TASK_DAY_DELAY,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_CARNIVAL_DAY_1,
  TASK_TYPE_CARNIVAL_WELFARE_DAY_1,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../../proto';

/** The feast for new players: fourteen days, counted from the role's first. */

export const DAYS = 14;

/** Kinds of a day's tasks: gifts for being there, and things to do. */
export const WELFARE = 0;
export const TASKS = 1;

export const carnivalDay = (): number => Math.trunc((getServerTime() - getCreateRoleResetTime()) / DAY) + 1;

/** Days that the feast stays open after its last one, and that a great task can be done; null if the server names none. */
function getGrace(): number | null {
  const fields = getCommConf(COMMCONF_CARNIVAL_TASK_DAY_DELAY).split('|').map(Number);
  return fields.length === 2 && Number.isFinite(fields[0]) ? fields[0] : null;
}
export const getCarnivalEnd = (): number => getCreateRoleResetTime() + (DAYS + (getGrace() ?? 0)) * DAY;
/** The great task of a day waits for some days only. */
export const getDeadline = (day: number): number => getCreateRoleResetTime() + (day - 1 + (getGrace() ?? 0)) * DAY;
export const isCarnivalOn = (): boolean => getGrace() !== null && getServerTime() < getCarnivalEnd();

export const typeOf = (kind: number, day: number): number =>
  (kind === WELFARE ? TASK_TYPE_CARNIVAL_WELFARE_DAY_1 : TASK_TYPE_CARNIVAL_DAY_1) + day - 1;

/** Goods and tasks stand in the order of their ids as texts: by their place there goods belong to a day. */
export const inOrder = <T>(byId: { readonly [id: string]: T } | null | undefined): T[] =>
  Object.entries(byId ?? {})
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([, each]) => each);

export interface CarnivalTask {
  readonly detail: TTaskDetail;
  readonly about: TTaskInfoCF;
}
/** The player's tasks of a kind as the server defines them. */
export function getCarnivalTasks(kind: number, day: number): CarnivalTask[] {
  const type = typeOf(kind, day);
  const all = getAllTaskCF(type);
  return inOrder(getTaskInfoByType(type)?.mtasklist).flatMap((detail) => {
    const about = all?.[detail.itaskid];
    return about ? { detail, about } : [];
  });
}

/** Whether a task of the day has an award ready. */
export const checkCarnivalTaskAcitvity = (kind: number, day: number): boolean =>
  getCarnivalTasks(kind, day).some(({ detail }) => detail.istatus === TASK_STATUS_COMPLETED);

export const isDayWaiting = (day: number): boolean =>
  checkCarnivalTaskAcitvity(WELFARE, day) || checkCarnivalTaskAcitvity(TASKS, day);

export const isCarnivalWaiting = (): boolean =>
  isCarnivalOn() && Array.from({ length: Math.min(DAYS, carnivalDay()) }, (_, i) => i + 1).some(isDayWaiting);
