/*
 * Registers two kinds of tasks that differ only in their type and in the setting for their length.
 * Each runs for its number of days from the time kept in its list; after that it closes, and
 * whatever is left in it is collected by the settlement at the end.
 */
import {
  COMMCONF_KILL_GOD_OPEN_MAP,
  COMMCONF_KILL_GOD_SHOW_DAY,
  COMMCONF_SWORD_GOD_SHOW_DAY,
  TASK_TYPE_KILL_GOD,
  TASK_TYPE_SWORD_GOD,
  type TTaskList,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { commonNumber } from '../conf/common';
import { whenOver } from '../player/endings';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { doneBeside, takeLeft, taskKinds } from '../player/tasks';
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
/**
 * With 3 days it is over exactly 3 * DAY after irefreshtime, that moment included.
 */
const isOver = (player: Player, type: number): boolean =>
  player.now >= (listOf(player, type)?.irefreshtime ?? 0) + commonNumber(days[type]) * DAY;

for (const type of types)
  taskKinds.set(type, {
    // Only the main task takes its count from the others beside it; for those, undefined leaves
    // the counting elsewhere.
    count: (player, row) => (num(row.iid) === MAIN ? doneBeside(player, type, MAIN) : undefined),
    begins: (player) => type !== TASK_TYPE_KILL_GOD || hasPassed(player, COMMCONF_KILL_GOD_OPEN_MAP),
    isOpen: (player) => !isOver(player, type),
  });

whenOver('请高手出山', (player) => types.flatMap((type) => (isOver(player, type) ? takeLeft(player, type) : [])));
