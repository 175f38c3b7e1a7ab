import { getAllTaskCF } from '../../data/configdata';
import type { TTaskDetail, TTaskInfoCF, TTaskList } from '../../proto';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER, TASK_STATUS_UNCOMPLETED, TASK_TYPE_KINGS_PEAK } from '../../proto';

export interface PeakTask {
  readonly task: TTaskDetail;
  readonly config: TTaskInfoCF;
}

const isOpen = ({ task: { istatus } }: PeakTask): boolean =>
  istatus === TASK_STATUS_UNCOMPLETED || istatus === TASK_STATUS_COMPLETED;
/** What can be taken comes first, what was taken last. */
const order: readonly number[] = [TASK_STATUS_COMPLETED, TASK_STATUS_UNCOMPLETED, TASK_STATUS_OVER];

/**
 * The tasks to show to whoever holds a title. Each kind of deed is a chain that asks for more and more: its first task that
 * isn't paid stands for it, or its last one when all are.
 */
export function shownTasks({ mtasklist }: TTaskList, title: number): PeakTask[] {
  const known = getAllTaskCF(TASK_TYPE_KINGS_PEAK) ?? {};
  const chains = new Map<number, PeakTask[]>();
  for (const task of Object.values(mtasklist)) {
    const config: TTaskInfoCF | undefined = known[task.itaskid];
    if (!config || config.igrade > title) continue;
    const chain = chains.get(config.icategory);
    if (chain) chain.push({ task, config });
    else chains.set(config.icategory, [{ task, config }]);
  }
  const shown = [...chains.values()].flatMap((chain) => {
    chain.sort((a, b) => a.task.itotalcount - b.task.itotalcount);
    const last = chain.at(-1)!;
    return chain.find(isOpen) ?? (last.task.istatus === TASK_STATUS_OVER ? last : []);
  });
  return order.flatMap((status) => shown.filter(({ task }) => task.istatus === status));
}
