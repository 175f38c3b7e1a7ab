import {
  COMMCONF_CARNIVAL_TASK_DAY_DELAY,
  SHOP_PRICETYPE_CARNIVAL,
  TASK_TYPE_CARNIVAL_DAY_1,
  TASK_TYPE_CARNIVAL_WELFARE_DAY_1,
} from '../../src/proto';
import { fail } from '../commands';
import { commonText } from '../conf/common';
import { whenOver } from '../player/endings';
import type { Player } from '../player/player';
import { claim, doneBeside, takeLeft, taskKinds } from '../player/tasks';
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

whenOver('庆典', (player) => (isOver(player) ? types.flatMap((type) => takeLeft(player, type)) : []));

/** Refuses a bargain of a day that hasn't come yet, and all of them afterwards. */
export function checkBargain(player: Player, sale: number): void {
  const bargains = rowsWith('t_sale_item', 'ipricetype', SHOP_PRICETYPE_CARNIVAL);
  const day = 1 + Math.floor(bargains.findIndex(({ isaleid }) => num(isaleid) === sale) / 2);
  if (day > dayOf(player) || isOver(player)) fail('NOT_NOW');
}
