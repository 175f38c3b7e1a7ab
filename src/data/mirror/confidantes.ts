import { COMMCONF_CONFIDANTE_BEAUTY_LIST, TASK_STATUS_COMPLETED, TASK_STATUS_OVER, TASK_TYPE_CONFIDANTE } from '../../proto';
import { getAllTaskCF, getCommConf } from '../configdata';
import { getBeautyDb, getTaskInfoByType } from './owned';

/** Confidantes: beauties who are won one after another, each by tasks of her own along the campaign. */

export const getConfidantes = () => {
  const text = getCommConf(COMMCONF_CONFIDANTE_BEAUTY_LIST);
  if (!text) return [];
  return text.split('|').map((entry) => {
    const [id, tasks, early] = entry.split(':').map((field) => Number.parseInt(field, 10));
    return { id, tasks: tasks || 0, early: early === 1 };
  });
};

/** Those whom the player may see: the ones he has won, the next one, and any who show themselves early. */
export function getAll7KingdenBeautyCanSeeList(): number[] {
  const next = findFirstNotOwnBeautyIn7KingdenTask();
  return getConfidantes()
    .filter(({ id, early }) => early || id === next || getBeautyDb(id))
    .map(({ id }) => id);
}

/** 0 when all have been won. */
export const findFirstNotOwnBeautyIn7KingdenTask = (): number => getConfidantes().find(({ id }) => !getBeautyDb(id))?.id ?? 0;

interface ConfidanteProgress {
  totalCount: number;
  finishCount: number;
  needCount: number;
}

/** How far the tasks of a beauty have come; null before the tasks have been fetched. */
export function get7KingdenBeautyTaskCurStatus(beauty: number | string | null | undefined): ConfidanteProgress | null {
  const tasks = getTaskInfoByType(TASK_TYPE_CONFIDANTE)?.mtasklist;
  if (!tasks || !beauty) return null;
  const all = getAllTaskCF(TASK_TYPE_CONFIDANTE);
  const hers = Object.keys(tasks).filter((task) => all?.[Number(task)]?.igrade === Number(beauty));
  return {
    totalCount: hers.length,
    finishCount: hers.filter((task) => tasks[Number(task)].istatus === TASK_STATUS_OVER).length,
    needCount: getConfidantes().findLast(({ id }) => id === Number(beauty))?.tasks ?? 0,
  };
}

/** A beauty with a finished task whose award waits; 0 for none, null before the tasks have been fetched. */
export function getCan7KingdenBeautyTaskGetAward(): number | null {
  const tasks = getTaskInfoByType(TASK_TYPE_CONFIDANTE)?.mtasklist;
  if (!tasks) return null;
  const all = getAllTaskCF(TASK_TYPE_CONFIDANTE);
  const seen = getAll7KingdenBeautyCanSeeList();
  for (const task in tasks) {
    const beauty = all?.[Number(task)]?.igrade;
    if (tasks[Number(task)].istatus !== TASK_STATUS_COMPLETED || beauty === undefined || getBeautyDb(beauty)) continue;
    if (seen.includes(beauty)) return beauty;
  }
  return 0;
}
