import { reporter } from '../../engine';
import {
  COMMCONF_KILL_GOD_OPEN_MAP,
  COMMCONF_KILL_GOD_SHOW_DAY,
  COMMCONF_SWORD_GOD_SHOW_DAY,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_KILL_GOD,
  TASK_TYPE_SWORD_GOD,
} from '../../proto';
import { getAllTaskCF, getCommConfInt } from '../configdata';
import { DAY } from '../times';
import { isPveLvLimitActiveOpen, reachActivePlayerLevelLimit } from './activitywindows';
import { getTaskInfoByType } from './owned';
import { mirror } from './session';
import { getServerTime } from './time';

/**
 * Two events in which four tasks win a great general: the kill god and the sword god. The city has one button for both;
 * without a type the questions are about the event that it shows.
 */

/** The task with the main award; the others are numbered up to LAST. */
const MAIN = 1;
const LAST = 4;

function getTasks(type: number) {
  const tasks = getTaskInfoByType(type)?.mtasklist;
  for (const task in tasks) {
    if (Number(task) < MAIN || Number(task) > LAST) reporter.error('error here!', `task ${task} of type ${type}`);
  }
  return tasks;
}

/** When the event ends for this player; 0 while its tasks are unknown. */
export function getSlayerGodEndTime(type = getSlayerGodActiveType()): number {
  const tasks = getTaskInfoByType(type);
  const days = getCommConfInt(type === TASK_TYPE_SWORD_GOD ? COMMCONF_SWORD_GOD_SHOW_DAY : COMMCONF_KILL_GOD_SHOW_DAY);
  return tasks ? tasks.irefreshtime + days * DAY : 0;
}

/** State of the main task: TASK_STATUS_... */
export function getSlayerGodAwardStatus(type = getSlayerGodActiveType()): number | null {
  const task = getTasks(type)?.[MAIN];
  return task && getAllTaskCF(type)?.[MAIN] ? task.istatus : null;
}

export function isSlayerGodAwardAbleToGet(type = getSlayerGodActiveType()): boolean {
  const tasks = getTaskInfoByType(type)?.mtasklist;
  if (!tasks) return false;
  if (getSlayerGodAwardStatus(type) === TASK_STATUS_COMPLETED) return true;
  for (let task = MAIN + 1; task <= LAST; task++) if (tasks[task]?.istatus === TASK_STATUS_COMPLETED) return true;
  return false;
}

const isOn = (type: number): boolean =>
  (type === TASK_TYPE_SWORD_GOD || isPveLvLimitActiveOpen(COMMCONF_KILL_GOD_OPEN_MAP)) &&
  getSlayerGodEndTime(type) > getServerTime() &&
  getSlayerGodAwardStatus(type) !== TASK_STATUS_OVER;

/** The event that the city shows. Once found it stays until the next log-in. */
export function getSlayerGodActiveType(): number {
  mirror.slayerGodActiveType ??= [TASK_TYPE_KILL_GOD, TASK_TYPE_SWORD_GOD].find(isOn) ?? null;
  return mirror.slayerGodActiveType ?? TASK_TYPE_KILL_GOD;
}

export const isSlayerGodActiveOpen = (type = getSlayerGodActiveType()): boolean => reachActivePlayerLevelLimit() && isOn(type);
