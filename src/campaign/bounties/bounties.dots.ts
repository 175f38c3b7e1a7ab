import { getAllTaskCF } from '../../data/configdata';
import { getServerTime, getTaskInfoByType } from '../../data/datamanager';
import { TASK_STATUS_COMPLETED, TASK_STATUS_UNCOMPLETED, TASK_TYPE_REWARD_SYSTEM, type TTaskDetail } from '../../proto';
import type { DotRules } from '../../shell/dots';

/** The generals are back; the server says so only when it is asked again. */
const isDone = ({ istatus, itotalcount }: TTaskDetail): boolean =>
  istatus === TASK_STATUS_COMPLETED || (istatus === TASK_STATUS_UNCOMPLETED && itotalcount <= getServerTime());

/** Something waits to be paid. */
function isEarned(): boolean {
  const definitions = getAllTaskCF(TASK_TYPE_REWARD_SYSTEM);
  const tasks = Object.values(getTaskInfoByType(TASK_TYPE_REWARD_SYSTEM)?.mtasklist ?? {});
  return tasks.some((task) => isDone(task) && definitions?.[task.itaskactualid]);
}

export const dots: DotRules = {
  rewardsysbtn: isEarned,
  'pverewardsyspanel/onekeygetbtn': isEarned,
};
