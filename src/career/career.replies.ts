/*
 * Turns replies about tasks and careers into changes of the user data. The current main task is
 * kept apart in maintaskinfo, while lists of tasks lie in alltask under their type. A handler
 * stores the new state first and only then passes the reply on for its notifications and awards.
 */
import { getProfileDb, getTaskInfoByType } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import { handler, keepAwards, keeps, notifyAndAward, parseDataNotifyOnly, take } from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  TASK_TYPE_LEAGUE,
  TASK_TYPE_MAIN,
  TASK_TYPE_REWARD_SYSTEM,
  TASK_TYPE_REWARD_SYSTEM_ONE_KEY,
  type TTaskDetail,
  type TTaskList,
} from '../proto';

/** There is one main task at a time. */
const mainTask = (list: TTaskList | undefined): TTaskDetail | undefined => Object.values(list?.mtasklist ?? {})[0];

/**
 * Needs alltask to be there already, otherwise the list is dropped with a message. A reply without
 * a list leaves the old one in place.
 */
function storeList(type: number, list: TTaskList | undefined): void {
  const all = getUserDb('alltask');
  if (!all) return console.info('parseGetTaskList alltask');
  if (list) all[type] = list;
}

/**
 * Replaces a task within a list that is already held. If the kind has no list yet the task is
 * dropped, so no list arises that knows only one task.
 */
function storeTask(type: number, task: TTaskDetail | undefined): void {
  const list = getTaskInfoByType(type);
  if (list && task) list.mtasklist[task.itaskid] = task;
}

export const parsePesponseAllTask = handler(cmd.CMD_GET_ALL_TASK_LIST, (reply) => {
  const all = reply.stalltasklist?.mtaskinfo ?? {};
  setUserDb('alltask', all);
  // No main list in the reply leaves maintaskinfo as it was; an empty one clears it, unlike in
  // parseGetTaskList.
  if (all[TASK_TYPE_MAIN]) setUserDb('maintaskinfo', mainTask(all[TASK_TYPE_MAIN]));
  parseDataNotifyOnly(reply);
});

export const parseGetTaskList = handler(cmd.CMD_GET_TASK_LIST, (reply) => {
  const { itasktype, sttasklist } = reply;
  if (itasktype === TASK_TYPE_MAIN) {
    const task = mainTask(sttasklist);
    if (task) setUserDb('maintaskinfo', task);
    return;
  }
  const oneKey = itasktype === TASK_TYPE_REWARD_SYSTEM_ONE_KEY;
  // Bounties taken at once are answered under a type of their own, but the list belongs to the
  // ordinary bounties and must replace theirs.
  storeList(oneKey ? TASK_TYPE_REWARD_SYSTEM : itasktype, sttasklist);
  if (oneKey || itasktype === TASK_TYPE_LEAGUE) notifyAndAward(reply);
});

export const refreshTasks = handler(cmd.CMD_REFRESH_TASK_LIST, (reply) => {
  storeList(reply.itasktype, reply.sttasklist);
  parseDataNotifyOnly(reply);
});

export const parseGetTaskAward = handler(cmd.CMD_GET_TASK_AWARD, (reply) => {
  if (reply.itasktype === TASK_TYPE_MAIN) setUserDb('maintaskinfo', reply.sttaskdetail);
  else {
    take(getTaskInfoByType(reply.itasktype), reply, 'sttaskscore');
    storeTask(reply.itasktype, reply.sttaskdetail);
  }
  notifyAndAward(reply);
});

export const parseGetTaskScoreAward = handler(cmd.CMD_GET_TASK_SCORE_AWARD, (reply) => {
  take(getTaskInfoByType(reply.itasktype), reply, 'sttaskscore');
  notifyAndAward(reply);
});

export const parseDoTaskCount = handler(cmd.CMD_DO_TASK_COUNT, (reply) => {
  storeTask(reply.itasktype, reply.sttaskdetail);
  parseDataNotifyOnly(reply);
});

export const parseResponseGetCareerAward = handler(cmd.CMD_GET_CAREER_AWARD, (reply) => {
  take(getProfileDb(), reply, 'stcareerdb');
  keepAwards(reply);
  parseDataNotifyOnly(reply);
});

export const slots = [keeps(cmd.CMD_COLLECT_GENERAL_GET_AWARD, { commawardList: 'vawardlist' })];
