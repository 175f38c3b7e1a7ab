import {
  COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY,
  create,
  encodeText,
  KpiActiveDbSchema,
  NotifyType_Kpi,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OUTTIME,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_ATTACH_GENERAL,
  TASK_TYPE_BEAUTY_GLAMOUR_LVL,
  type TTaskDetail,
  TTaskDetailSchema,
  type TTaskList,
  TTaskListSchema,
} from '../../src/proto';
import { fail } from '../commands';
import { charmDays } from '../conf/activities';
import { commonText } from '../conf/common';
import { join } from '../player/activities';
import { asTimePasses } from '../player/daily';
import { Deed, whenDone } from '../player/deeds';
import { whenOver } from '../player/endings';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { takeLeft, taskKinds, taskRow, tasksOf } from '../player/tasks';
import { dayOf, MIDNIGHT } from '../store/clock';
import { records } from '../store/records';
import { list, num, type Row, rowsWith } from '../store/tables';

/** Tasks that belong to one day: what generals wish for in a player's first week, and beauties in a zone's. */

/** Which day it is for each of them, from 1. */
const todayOf: Readonly<Record<number, (player: Player) => number>> = {
  [TASK_TYPE_ATTACH_GENERAL]: ({ profile, now }) => dayOf(now) - dayOf(profile.icreateroletime) + 1,
  [TASK_TYPE_BEAUTY_GLAMOUR_LVL]: ({ opened, now }) => dayOf(now, MIDNIGHT) - dayOf(opened, MIDNIGHT) + 1,
};
const isToday = (player: Player, type: number, row: Row): boolean => num(row.igrade) === todayOf[type](player);

/** What a task gives lies in a packet, which is opened at once. */
function claim(player: Player, type: number, task: TTaskDetail): Row | undefined {
  const row = taskRow(type, task);
  if (row && num(row.igrade) < todayOf[type](player)) fail('EVENT_OVER');
  if (!row || task.istatus !== TASK_STATUS_COMPLETED) return undefined;
  task.istatus = TASK_STATUS_OVER;
  unpack(player, num(row.iawardid), num(row.iawardnums));
  return row;
}

taskKinds.set(TASK_TYPE_ATTACH_GENERAL, {
  // The number in the usual place is the general's.
  total: (row) => num(row.icondition),
  isOpen: (player, row) => isToday(player, TASK_TYPE_ATTACH_GENERAL, row),
  claim: (player, task) => claim(player, TASK_TYPE_ATTACH_GENERAL, task),
});

// ---- the charms of the day's beauty

/** The players who have raised a beauty's charms to a target, the first ones first. */
const arrivals = records<{ who: string[] }>('charm-arrivals');

/** Charms of the day's beauty that have the level. */
function risenTo(player: Player, row: Row): number {
  const beauty = list(commonText(COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY))[num(row.igrade) - 1] ?? 0;
  return (player.login.mbeauty[beauty]?.vglamourdb ?? []).filter(({ shlvl }) => shlvl >= num(row.isongrade)).length;
}

/** Some tasks are for the first few: they show how many have been there. */
function race(player: Player, task: TTaskDetail, isThere: boolean): void {
  const { gateway, zone, key } = player;
  const id = `${zone}/${task.itaskid}`;
  let { who } = arrivals.get(gateway, id) ?? { who: [] };
  if (isThere && !who.includes(key) && who.length < task.itotalcount) arrivals.put(gateway, id, { who: (who = [...who, key]) });
  task.icurcount = who.length;
  if (who.includes(key)) task.istatus = TASK_STATUS_COMPLETED;
  else if (who.length >= task.itotalcount) task.istatus = TASK_STATUS_OUTTIME;
}

function charmTasks(player: Player, known: TTaskList | undefined): TTaskList {
  const tasks = known ?? create(TTaskListSchema, { irefreshtime: player.now });
  for (const row of rowsWith('t_task', 'type', TASK_TYPE_BEAUTY_GLAMOUR_LVL)) {
    const itaskid = num(row.iid);
    const task = (tasks.mtasklist[itaskid] ??= create(TTaskDetailSchema, {
      ...{ itaskid, icurcount: 0, itotalcount: num(row.icount), istatus: TASK_STATUS_UNCOMPLETED },
    }));
    if (task.istatus !== TASK_STATUS_UNCOMPLETED || !isToday(player, TASK_TYPE_BEAUTY_GLAMOUR_LVL, row)) continue;
    const risen = risenTo(player, row);
    const isThere = risen >= num(row.icondition);
    if (num(row.icategory) === Deed.boldCharms) race(player, task, isThere);
    else {
      task.icurcount = task.itotalcount > 1 ? Math.min(risen, task.itotalcount) : Number(isThere);
      if (isThere) task.istatus = TASK_STATUS_COMPLETED;
    }
  }
  return tasks;
}
taskKinds.set(TASK_TYPE_BEAUTY_GLAMOUR_LVL, {
  list: charmTasks,
  claim: (player, task) => claim(player, TASK_TYPE_BEAUTY_GLAMOUR_LVL, task),
});
// Whoever is first has been so when he did it, not when he looks.
whenDone((player, deed) => {
  if (deed === Deed.charmOfTheDay) tasksOf(player, TASK_TYPE_BEAUTY_GLAMOUR_LVL);
});

// ---- the day after

/** The beauties' own targets change with the calendar, also while somebody plays. */
asTimePasses((player) => {
  const seen = player.notes('daytasks', {} as Record<number, number>);
  const today = todayOf[TASK_TYPE_BEAUTY_GLAMOUR_LVL](player);
  if (seen[TASK_TYPE_BEAUTY_GLAMOUR_LVL] === today) return;
  seen[TASK_TYPE_BEAUTY_GLAMOUR_LVL] = today;
  join(player);
  const type = charmDays[today - 1] ?? 0;
  const record = player.profile.stkpidb?.mstkpiactivedb[type];
  if (record) player.changes.note(NotifyType_Kpi, type, encodeText(KpiActiveDbSchema, record));
});

for (const [type, name] of [
  [TASK_TYPE_ATTACH_GENERAL, '刺客心愿'],
  [TASK_TYPE_BEAUTY_GLAMOUR_LVL, '美人心事'],
] as const)
  whenOver(name, (player) => takeLeft(player, type, (row) => num(row.igrade) < todayOf[type](player)));
