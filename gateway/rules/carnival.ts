import {
  COMMCONF_CARNIVAL_TASK_DAY_DELAY,
  SHOP_PRICETYPE_CARNIVAL,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_CARNIVAL_DAY_1,
  TASK_TYPE_CARNIVAL_WELFARE_DAY_1,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { fail } from '../commands';
import { FORGOTTEN_GIFTS } from '../conf/charges';
import { commonText } from '../conf/common';
import { everyMorning } from '../player/daily';
import { send } from '../player/letters';
import { contentsOf } from '../player/packets';
import type { Player } from '../player/player';
import { claim, doneBeside, taskKinds, taskRow } from '../player/tasks';
import { DAY, dayStart } from '../store/clock';
import { list, num, rowsWith } from '../store/tables';

/** Fourteen days of feasting for everybody who is new: each has gifts, tasks and two bargains. */

const DAYS = 14;
/** To this task of a day the others add up. It waits for some days only, they until the carnival is over. */
const GRAND = 1;

const grace = (): number => list(commonText(COMMCONF_CARNIVAL_TASK_DAY_DELAY))[0] ?? 0;
/** The client counts from here, too. */
const beginOf = ({ profile }: Player): number => dayStart(Math.floor(profile.icreateroletime / DAY));
const dayOf = (player: Player): number => Math.floor((player.now - beginOf(player)) / DAY) + 1;
const isOver = (player: Player): boolean => player.now >= beginOf(player) + (DAYS + grace()) * DAY;

const types: number[] = [];
for (let day = 1; day <= DAYS; day++) {
  const [gifts, tasks] = [TASK_TYPE_CARNIVAL_WELFARE_DAY_1 + day - 1, TASK_TYPE_CARNIVAL_DAY_1 + day - 1];
  types.push(gifts, tasks);
  taskKinds.set(gifts, {
    // Whoever comes later finds the gifts of the days before.
    count: (player) => (isOver(player) ? 0 : Math.min(day, dayOf(player))),
    claim: (player, task) => (isOver(player) ? undefined : claim(player, gifts, task)),
  });
  taskKinds.set(tasks, {
    count: (player, row) =>
      num(row.iid) === GRAND && dayOf(player) < day + grace() ? doneBeside(player, tasks, GRAND) : undefined,
    isOpen: (player, row) => day <= dayOf(player) && !isOver(player) && num(row.iid) !== GRAND,
    claim: (player, task) => (isOver(player) ? undefined : claim(player, tasks, task)),
  });
}

/** What nobody has fetched comes by letter when the carnival is over. */
everyMorning((player) => {
  const all = player.record(TTaskSystemDbSchema).mtaskinfo;
  if (!isOver(player)) return;
  const left = types.flatMap((type) =>
    Object.values(all[type]?.mtasklist ?? {})
      .filter(({ istatus }) => istatus === TASK_STATUS_COMPLETED)
      .flatMap((task) => {
        task.istatus = TASK_STATUS_OVER;
        const row = taskRow(type, task);
        return contentsOf(num(row?.iawardid), num(row?.iawardnums));
      }),
  );
  if (left.length) send(player, FORGOTTEN_GIFTS, { name: '庆典' }, left);
});

/** Refuses a bargain of a day that hasn't come yet, and all of them afterwards. */
export function checkBargain(player: Player, sale: number): void {
  const bargains = rowsWith('t_sale_item', 'ipricetype', SHOP_PRICETYPE_CARNIVAL);
  const day = 1 + Math.floor(bargains.findIndex(({ isaleid }) => num(isaleid) === sale) / 2);
  if (day > dayOf(player) || isOver(player)) fail('NOT_NOW');
}
