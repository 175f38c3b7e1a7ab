/*
 * Answers the client's requests about tasks: listing them, claiming awards, refreshing, sending
 * generals and taking score gifts. The lists come from tasksOf, and handlers change the task
 * objects in them in place, so replies carry the new state. Kinds with rules of their own, found
 * in taskKinds, can replace the common claim or add a refresh and a dispatch.
 */
import {
  create,
  ITEMID_CAREER_VALUE,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_DAILY,
  TASK_TYPE_MAIN,
  TASK_TYPE_REWARD_SYSTEM_ONE_KEY,
  type TTaskDetail,
  type TTaskList,
  TTaskListSchema,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { claim, score, taskKinds, taskRow, tasksOf, taskTypes } from '../player/tasks';
import { num } from '../store/tables';
import { claimBounties } from './bounties';

/** The main line shows one task at a time: of those that are not paid the one with the greatest weight. */
function shown(player: Player, type: number): TTaskList | undefined {
  const list = tasksOf(player, type);
  if (!list || type !== TASK_TYPE_MAIN) return list;
  const weightOf = (task: TTaskDetail) => num(taskRow(type, task)?.isortweight);
  const open = Object.values(list.mtasklist).filter(({ istatus }) => istatus !== TASK_STATUS_OVER);
  // Sorting touches only the filtered copy. With open weights 5 and 9 and a paid 12, the task with
  // 9 is shown.
  const [next] = open.sort((a, b) => weightOf(b) - weightOf(a));
  // When all are paid the list is empty, not undefined, so callers don't take it for an unknown
  // type.
  return create(TTaskListSchema, { irefreshtime: list.irefreshtime, mtasklist: next ? { [next.itaskid]: next } : {} });
}

commands({
  CMD_GET_ALL_TASK_LIST(player) {
    const lists = taskTypes().map((type) => [type, shown(player, type)!] as const);
    return { stalltasklist: create(TTaskSystemDbSchema, { mtaskinfo: Object.fromEntries(lists) }) };
  },

  CMD_GET_TASK_LIST(player, { itasktype }) {
    if (itasktype === TASK_TYPE_REWARD_SYSTEM_ONE_KEY) return { itasktype, sttasklist: claimBounties(player) };
    // The client takes the list and nothing else from this reply.
    return { itasktype, sttasklist: shown(player, itasktype) ?? fail('RET_INVALIDPARAM'), stdatanotify: undefined };
  },

  CMD_GET_TASK_AWARD(player, { itasktype, itaskid }) {
    const list = tasksOf(player, itasktype);
    const task = list?.mtasklist[itaskid] ?? fail('TASK_GONE');
    const pay = taskKinds.get(itasktype)?.claim;
    // No row means that nothing was paid, and the status then tells why. This has to come before
    // the awards below, which would otherwise be given for a refused claim.
    const row =
      (pay ? pay(player, task) : claim(player, itasktype, task)) ??
      fail(task.istatus === TASK_STATUS_OVER ? 'ALREADY_TAKEN' : 'RET_INVALIDPARAM');
    player.award(ITEMID_CAREER_VALUE, num(row.icareerval));
    score(list!, num(row.iscore));
    if (itasktype === TASK_TYPE_DAILY) {
      // A paid daily task is itself a deed, which can move other tasks forward.
      did(player, Deed.dailyTasks);
      did(player, Deed.dailyScore, num(row.iscore));
    }
    // On the main line the next task takes its place; after the last one there is none.
    const sttaskdetail = itasktype === TASK_TYPE_MAIN ? Object.values(shown(player, itasktype)!.mtasklist)[0] : task;
    return { itasktype, sttaskdetail, sttaskscore: list!.sttaskscore };
  },

  CMD_REFRESH_TASK_LIST(player, { itasktype }) {
    // A kind without a refresh is passed over and simply gets its list back; an unknown type fails
    // on the next line.
    taskKinds.get(itasktype)?.refresh?.(player);
    return { itasktype, sttasklist: shown(player, itasktype) ?? fail('RET_INVALIDPARAM') };
  },

  CMD_DO_TASK_COUNT(player, { itasktype, itaskid, vupbeauty }) {
    const dispatch = taskKinds.get(itasktype)?.dispatch ?? fail('RET_INVALIDPARAM');
    const sttaskdetail = tasksOf(player, itasktype)?.mtasklist[itaskid] ?? fail('TASK_GONE');
    // Changes the task in place, so the reply shows it as under way.
    dispatch(player, sttaskdetail, vupbeauty);
    return { itasktype, sttaskdetail };
  },

  CMD_GET_TASK_SCORE_AWARD(player, { itasktype, iscore }) {
    const { sttaskscore } = tasksOf(player, itasktype) ?? fail('RET_INVALIDPARAM');
    const gift = sttaskscore?.mscoregift[iscore];
    // Covers a gift that doesn't exist, isn't reached yet or has been taken.
    if (gift?.istatus !== TASK_STATUS_COMPLETED) fail('RET_INVALIDPARAM');
    // Marked before the award, so that a second request finds it taken.
    gift.istatus = TASK_STATUS_OVER;
    player.award(gift.stcommaward!.iawardid, gift.stcommaward!.iawardnums);
    return { itasktype, sttaskscore };
  },
});
