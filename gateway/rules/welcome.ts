import { COMMCONF_WELCOME_CARNIVAL_CONTINUE_DAY, TASK_TYPE_WELCOME_CARNIVAL } from '../../src/proto';
import { BOUGHT_GIFTS } from '../conf/charges';
import { commonNumber } from '../conf/common';
import { Deed } from '../player/deeds';
import { whenOver } from '../player/endings';
import type { Player } from '../player/player';
import { claim, takeLeft, taskKinds } from '../player/tasks';
import { dayOf, dayStart, MIDNIGHT } from '../store/clock';
import { num } from '../store/tables';

/** What a newcomer's first charges add up to, on a page of its own that closes on the midnight after his first days. */

const isOver = ({ profile, now }: Player): boolean =>
  now >= dayStart(dayOf(profile.icreateroletime) + commonNumber(COMMCONF_WELCOME_CARNIVAL_CONTINUE_DAY), MIDNIGHT);

taskKinds.set(TASK_TYPE_WELCOME_CARNIVAL, {
  isOpen: (player) => !isOver(player),
  claim: (player, task) => (isOver(player) ? undefined : claim(player, TASK_TYPE_WELCOME_CARNIVAL, task)),
});

/** The list has other tasks, too, which no page offers. */
whenOver(
  '充值有礼',
  (player) => (isOver(player) ? takeLeft(player, TASK_TYPE_WELCOME_CARNIVAL, (row) => num(row.icategory) === Deed.charged) : []),
  BOUGHT_GIFTS,
);
