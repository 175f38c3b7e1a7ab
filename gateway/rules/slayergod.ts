import {
  COMMCONF_KILL_GOD_OPEN_MAP,
  COMMCONF_KILL_GOD_SHOW_DAY,
  COMMCONF_SWORD_GOD_SHOW_DAY,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_KILL_GOD,
  TASK_TYPE_SWORD_GOD,
  type TTaskList,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { FORGOTTEN_GIFTS } from '../conf/charges';
import { commonNumber } from '../conf/common';
import { asTimePasses } from '../player/daily';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { doneBeside, taskKinds, taskRow } from '../player/tasks';
import { DAY } from '../store/clock';
import { num } from '../store/tables';

/** Two great generals who come along with whoever does three small things within some days. */

/** The task that the others add up to. */
const MAIN = 1;

const days: Readonly<Record<number, string>> = {
  [TASK_TYPE_SWORD_GOD]: COMMCONF_SWORD_GOD_SHOW_DAY,
  [TASK_TYPE_KILL_GOD]: COMMCONF_KILL_GOD_SHOW_DAY,
};
const types = Object.keys(days).map(Number);

const listOf = (player: Player, type: number): TTaskList | undefined => player.record(TTaskSystemDbSchema).mtaskinfo[type];
const isOver = (player: Player, type: number): boolean =>
  player.now >= (listOf(player, type)?.irefreshtime ?? 0) + commonNumber(days[type]) * DAY;

for (const type of types)
  taskKinds.set(type, {
    count: (player, row) => (num(row.iid) === MAIN ? doneBeside(player, type, MAIN) : undefined),
    begins: (player) => type !== TASK_TYPE_KILL_GOD || hasPassed(player, COMMCONF_KILL_GOD_OPEN_MAP),
    isOpen: (player) => !isOver(player, type),
  });

/** Whoever has earned something and not fetched it in time gets a letter. */
asTimePasses((player) => {
  for (const type of types) {
    const earned = Object.values(listOf(player, type)?.mtasklist ?? {}).filter(
      ({ istatus }) => istatus === TASK_STATUS_COMPLETED,
    );
    if (!earned.length || !isOver(player, type)) continue;
    const awards = earned.map((task) => {
      task.istatus = TASK_STATUS_OVER;
      const row = taskRow(type, task);
      return [num(row?.iawardid), num(row?.iawardnums)] as const;
    });
    send(player, FORGOTTEN_GIFTS, { name: '请高手出山' }, awards);
  }
});
