import { getAllTaskCF, getCommConfInt, getRowObjectValue } from '../data/configdata';
import { getCurrentLv, getServerTime, getTaskInfoByType } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import {
  COMMCONF_DAILY_QUEST_OPEN_LV,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_HONOR,
  TASK_TYPE_MAIN,
  TASK_TYPE_WEEK,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../proto';

/** An achievement: what it asks, and how far the player is. */
export interface Achievement {
  readonly needinfo: TTaskInfoCF;
  readonly detailinfo: TTaskDetail;
}
/** Great kinds have ids below 100; the small ones of kind 3 are 301, 302, ... */
export interface AchievementKind {
  readonly id: number;
  readonly name: string;
}

export function achievementKinds(): AchievementKind[] {
  const kinds: AchievementKind[] = [];
  for (let key = 1; ; key++) {
    const row = getRowObjectValue('achievebase', key, ['type', 'name']);
    if (!row) return kinds;
    kinds.push({ id: Number(row.type), name: String(row.name) });
  }
}
export const isGreatKind = (id: number): boolean => id < 100;
export const isOfKind = (small: number, great: number): boolean => Math.floor(small / 100) === great;

/** Nobody knows of them before they have happened. */
export const isSecret = (id: number): boolean => id > 9000 && id < 10_000;
/** Only the first of the zone can have them; the others see who it was. */
export const isForFirst = (id: number): boolean => id > 10_000;

const isInWindow = ({ ilimitbegintime: from, ilimitendtime: to }: TTaskInfoCF, now = getServerTime()): boolean =>
  (!from || now > from) && (!to || now < to);

const unreached: readonly number[] = [TASK_STATUS_EMPTY, TASK_STATUS_UNCOMPLETED];

/** The achievements of a great or small kind that the player may see; those with an award come first. */
export function achievementsOf(kind: number): Achievement[] {
  const known = getAllTaskCF(TASK_TYPE_HONOR) ?? {};
  const now = getServerTime();
  const isMeant = (grade: number) => (isGreatKind(kind) ? isOfKind(grade, kind) : grade === kind);
  return Object.entries(getTaskInfoByType(TASK_TYPE_HONOR)?.mtasklist ?? {})
    .flatMap(([id, detailinfo]) => (known[Number(id)] ? { needinfo: known[Number(id)], detailinfo } : []))
    .filter(({ needinfo }) => isMeant(needinfo.igrade) && isInWindow(needinfo, now))
    .filter(({ detailinfo: { itaskid, istatus } }) => !isSecret(itaskid) || !unreached.includes(istatus))
    .sort((a, b) => Number(isDue(b)) - Number(isDue(a)) || a.detailinfo.itaskid - b.detailinfo.itaskid);
}
export const isDue = ({ detailinfo }: Achievement): boolean => detailinfo.istatus === TASK_STATUS_COMPLETED;
export const isDone = (achievement: Achievement): boolean =>
  isDue(achievement) || achievement.detailinfo.istatus === TASK_STATUS_OVER;

export const areTasksOpen = (): boolean => getCurrentLv() >= getCommConfInt(COMMCONF_DAILY_QUEST_OPEN_LV);

export const checkAchievementRedPoint = (): boolean =>
  areTasksOpen() && [1, 2, 3, 4, 5].some((kind) => achievementsOf(kind).some(isDue));

/** A task can be claimed; of the daily and weekly ones also a box. */
export function checkTaskRedPoint(type: number): boolean {
  if (type === TASK_TYPE_MAIN) return getUserDb('maintaskinfo')?.istatus === TASK_STATUS_COMPLETED;
  const list = getTaskInfoByType(type);
  const boxes = type === TASK_TYPE_DAILY || type === TASK_TYPE_WEEK ? list?.sttaskscore?.mscoregift : undefined;
  return [...Object.values(list?.mtasklist ?? {}), ...Object.values(boxes ?? {})].some(
    ({ istatus }) => istatus === TASK_STATUS_COMPLETED,
  );
}
