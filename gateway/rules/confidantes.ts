/*
 * Lets a player win beauties by finishing tasks. A task row names its beauty in igrade, while the
 * common configuration gives the order of the beauties, the number of tasks for each and an early
 * flag. The handlers entered in taskKinds open the rows of a beauty who may be seen and wrap the
 * shared claim, so that the last needed task also awards her. A separate command gives one gift
 * when the listed beauties are all owned.
 */
import {
  AWARD_GET_STATUS_OVER,
  COMMCONF_CONFIDANTE_BEAUTY_LIST,
  COMMCONF_SEVEN_BEAUTY_FINISHED_AWARD,
  TASK_STATUS_OVER,
  TASK_TYPE_CONFIDANTE,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonFields } from '../conf/common';
import type { Player } from '../player/player';
import { claim, taskKinds, taskRow, tasksOf } from '../player/tasks';
import { num, rowsWith } from '../store/tables';

/** Beauties who are won one after the other, each by favours of her own. */
const confidantes = () =>
  commonFields(COMMCONF_CONFIDANTE_BEAUTY_LIST).map(([id, tasks, early]) => ({
    id: num(id),
    tasks: num(tasks),
    early: early === '1',
  }));
const owns = (player: Player, id: number): boolean => player.login.mbeauty[id] !== undefined;

/** Her favours count from the time at which the player may see her. */
function isSeen(player: Player, beauty: number): boolean {
  // The first beauty in list order whom the player lacks. With the first of three owned, the
  // second is next and the third stays hidden unless she is early.
  const next = confidantes().find(({ id }) => !owns(player, id));
  return owns(player, beauty) || next?.id === beauty || confidantes().some(({ id, early }) => early && id === beauty);
}

taskKinds.set(TASK_TYPE_CONFIDANTE, {
  isOpen: (player, row) => isSeen(player, num(row.igrade)),
  claim(player, task) {
    const row = taskRow(TASK_TYPE_CONFIDANTE, task);
    const beauty = num(row?.igrade);
    if (!isSeen(player, beauty)) fail('RET_INVALIDPARAM');
    const paid = claim(player, TASK_TYPE_CONFIDANTE, task);
    // Once she is owned, further claims pay only their own reward and can't award her again.
    if (!paid || owns(player, beauty)) return paid;
    const list = tasksOf(player, TASK_TYPE_CONFIDANTE)!;
    const done = Object.values(list.mtasklist).filter(
      (each) => each.istatus === TASK_STATUS_OVER && num(taskRow(TASK_TYPE_CONFIDANTE, each)?.igrade) === beauty,
    );
    // The last favour brings her along.
    const needed = confidantes().find(({ id }) => id === beauty)?.tasks ?? Number.POSITIVE_INFINITY;
    // If she needs 5 tasks, the fourth finished one stops here and the fifth goes on. A beauty
    // missing from the list needs infinitely many.
    if (done.length < needed) return paid;
    player.award(beauty);
    list.icurinsid = 1;
    return paid;
  },
});

commands({
  /** All seven together have a gift. */
  CMD_GET_SEVEN_BEAUTY_AWARD(player) {
    const { profile } = player;
    if (!confidantes().every(({ id }) => owns(player, id))) fail('RET_INVALIDPARAM');
    if (profile.isevenbeautystatus === AWARD_GET_STATUS_OVER) fail('ALREADY_TAKEN');
    profile.isevenbeautystatus = AWARD_GET_STATUS_OVER;
    const [[gift] = []] = commonFields(COMMCONF_SEVEN_BEAUTY_FINISHED_AWARD);
    for (const row of rowsWith('t_item_packet', 'packet_id', num(gift))) player.award(num(row.item_id), num(row.item_num));
    return { isevenbeautystatus: profile.isevenbeautystatus };
  },
});
