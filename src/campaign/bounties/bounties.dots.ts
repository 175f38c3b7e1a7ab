import { getAllTaskCF } from '../../data/configdata';
import { getTaskInfoByType } from '../../data/datamanager';
import { TASK_STATUS_COMPLETED, TASK_TYPE_REWARD_SYSTEM } from '../../proto';
import type { DotRules } from '../../shell/dots';

/** Some bounty waits to be paid. */
export function isEarned(): boolean {
  const definitions = getAllTaskCF(TASK_TYPE_REWARD_SYSTEM) ?? {};
  for (const { itaskid, itaskactualid, istatus } of Object.values(getTaskInfoByType(TASK_TYPE_REWARD_SYSTEM)?.mtasklist ?? {})) {
    const isKnown = itaskactualid in definitions;
    // The tables know the poster but not what it asks for: they aren't those of this board.
    if (!isKnown && itaskid in definitions) return false;
    if (isKnown && istatus === TASK_STATUS_COMPLETED) return true;
  }
  return false;
}

export const dots: DotRules = { rewardsysbtn: isEarned, 'pverewardsyspanel/onekeygetbtn': isEarned };
