/*
 * Turns time spent on a chosen chapter into income. Seconds since the last count, capped by a
 * store of limited size, become whole intervals, and these are multiplied by the chapter's row.
 * The result is either added to the player's idle record and handed out when he collects, or paid
 * at once by a quick kill. In the record, iidletime marks the last count and ilastawardtime the
 * last collection, and the cap runs from the latter. Quick kills live on daily counters that are
 * set anew in the morning and raised when the privilege is bought.
 */
import {
  COMMCONF_DOUBLE_DROP_AWARD_DROP_ACTIVE_TIME,
  COMMCONF_PVE_IDLE_INTERVAL,
  COMMCONF_QUICK_KILL_FREE_TIMES,
  COMMCONF_QUICK_KILL_IDLE_MINUTE,
  COMMCONF_QUICK_KILL_MONEY_TIMES,
  COMMCONF_QUICK_KILL_OPEN_MAP,
  COMMCONF_QUICK_KILL_PRIVILEGE_FREE_TIMES,
  COMMCONF_QUICK_KILL_PRIVILEGE_MONEY_TIMES,
  ITEMID_REWARD_POINTS,
  ITEMID_SHELL_MONEY,
  PRIVILEGE_MAIL_CATEGORY_QUICK_KILL,
  QUICK_KILL_BUY_TIMES,
  type TPveIdleDb,
  VIP_PRIVILEGE_CATEGORY_PVE_IDLE_AWARD,
  VIP_PRIVILEGE_CATEGORY_PVE_IDLE_EXTRA_TIME,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, isRunning } from '../conf/common';
import { risingPrice } from '../conf/shops';
import { outputs } from '../player/camp';
import { classBonus, classExtra } from '../player/classes';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { privilegeOf } from '../player/privileges';
import { chapterOf, hasPassed } from '../player/progress';
import { HOUR, MINUTE } from '../store/clock';
import { byKey, num, rowsWith } from '../store/tables';

/** Seconds of income that can pile up: 12 hours, growing to 16 with the level. */
const storeTime = (player: Player): number =>
  HOUR * (12 + Math.min(4, Math.floor(player.level / 20))) +
  MINUTE * privilegeOf(player, VIP_PRIVILEGE_CATEGORY_PVE_IDLE_EXTRA_TIME);

/** Seconds that have brought income since the last count. */
function idled(player: Player, { icuridlemap, ilastawardtime, iidletime }: TPveIdleDb): number {
  // Until a chapter is chosen, time brings nothing.
  if (!icuridlemap) return 0;
  // The cap runs from the last collection, so counting in between gives no extra room. With 12
  // hours of store, a collection at hour 0, a count at hour 10 and now at hour 15, this is min(15,
  // 12) - 10 = 2 hours. A further count at hour 16 would give 12 - 15, which becomes 0.
  return Math.max(0, Math.min(player.now, ilastawardtime + storeTime(player)) - iidletime);
}

/** What the idle chapter brings in so many seconds, in the order of `outputs`, and points for the bounty board. */
function income(player: Player, seconds: number): { earned: number[]; points: number } {
  const row = byKey('t_pve_map').get(player.profile.stpveidledb?.icuridlemap ?? 0);
  // Only full intervals pay; one that has merely begun brings nothing.
  const intervals = Math.floor(seconds / commonNumber(COMMCONF_PVE_IDLE_INTERVAL));
  const bonus =
    privilegeOf(player, VIP_PRIVILEGE_CATEGORY_PVE_IDLE_AWARD) + classBonus(player, VIP_PRIVILEGE_CATEGORY_PVE_IDLE_AWARD);
  // The bonus is a percentage on the outputs and leaves the points alone. Rounding comes last: 10
  // intervals of 7 with a bonus of 15 make 80.5, so 80.
  return {
    earned: outputs.map(({ column }) => Math.floor((intervals * num(row?.[column]) * (100 + bonus)) / 100)),
    points: Math.floor(intervals * num(row?.reward_points)),
  };
}

/** Things found on the road: each minute, each of them as likely as the table says. */
function finds(player: Player, seconds: number): Map<number, number> {
  const found = new Map<number, number>();
  const { random } = player;
  for (const row of rowsWith('t_pve_idle_drop', 'drop_id', player.profile.stpveidledb?.icuridlemap ?? 0)) {
    const expected = ((seconds / MINUTE) * num(row.rate)) / 10_000;
    // The whole part is certain and the rest is a chance. 90 minutes at a rate of 250 expect 2.25
    // finds: two for sure, and a third one time in four.
    const times = Math.floor(expected) + (random() < expected % 1 ? 1 : 0);
    const id = num(row.award_id);
    // Several rows may give the same item, so their counts add up. A row without a find leaves no
    // entry.
    if (times) found.set(id, (found.get(id) ?? 0) + times * num(row.award_num));
  }
  return found;
}

/** Points for the bounty board, which count twice on days of double drops. */
const awardPoints = (player: Player, points: number): void =>
  player.award(ITEMID_REWARD_POINTS, points * (isRunning(COMMCONF_DOUBLE_DROP_AWARD_DROP_ACTIVE_TIME, player.now) ? 2 : 1));

/** Counts the income up to now into the store. */
function bank(player: Player): TPveIdleDb {
  const idle = player.touch('stpveidledb');
  // Must be read before iidletime moves below, or the span would be gone.
  const seconds = idled(player, idle);
  const { earned, points } = income(player, seconds);
  // The order of earned is that of outputs, so the index pairs them. Income goes into the first
  // held field, while collect pays out the sum of all of them.
  for (const [i, { held }] of outputs.entries()) idle[held[0]] += earned[i];
  idle.irewardpoints += points;
  // A second count at the same moment now finds zero seconds, so nothing is counted twice.
  idle.iidletime = player.now;
  return idle;
}

function collect(player: Player) {
  // Kept for the finds below, since ilastawardtime is overwritten at the end. Without an idle
  // record the span starts now and is empty.
  const began = player.profile.stpveidledb?.ilastawardtime ?? player.now;
  const idle = bank(player);
  for (const { item, held } of outputs) {
    player.award(
      item,
      held.reduce((sum, field) => sum + idle[field], 0),
    );
    // What has been paid is cleared, or the next collection would pay it again.
    for (const field of held) idle[field] = 0;
  }
  // Whether points count twice is decided by the moment of collecting, not by when they were
  // earned.
  awardPoints(player, idle.irewardpoints);
  idle.irewardpoints = 0;
  // The client lists these with what it has just collected.
  const found = finds(player, Math.min(player.now - began, storeTime(player)));
  for (const [id, count] of found) player.award(id, count);
  idle.mdropitem = Object.fromEntries(found);
  // Starts the store afresh. Moved ahead of bank, this would stretch the cap for time already
  // idled.
  idle.ilastawardtime = player.now;
  did(player, Deed.idleIncome);
  return { stpveidledbout: idle };
}

/** Who buys the privilege has its fights on the same day. */
export function addPrivilegedFights(player: Player): void {
  const kills = player.touch('stquickkilldb');
  const free = commonNumber(COMMCONF_QUICK_KILL_PRIVILEGE_FREE_TIMES);
  kills.ifreetime += free;
  // ibuytime holds all runs left, free ones included, so the free ones are added to both counters.
  kills.ibuytime += free + commonNumber(COMMCONF_QUICK_KILL_PRIVILEGE_MONEY_TIMES);
}

everyMorning((player) => {
  // The mere presence of an entry counts, whatever its value.
  const privileged = player.profile.stchargedb?.stprivilegemaildb?.mprivilege[PRIVILEGE_MAIL_CATEGORY_QUICK_KILL] !== undefined;
  const times = (always: string, more: string) => commonNumber(always) + (privileged ? commonNumber(more) : 0);
  const kills = player.touch('stquickkilldb');
  kills.ifreetime = times(COMMCONF_QUICK_KILL_FREE_TIMES, COMMCONF_QUICK_KILL_PRIVILEGE_FREE_TIMES) + classExtra(player, 'runs');
  // With 3 free runs and 3 to pay for, ibuytime starts at 6. Extra runs of the class enter it
  // through ifreetime.
  kills.ibuytime = kills.ifreetime + times(COMMCONF_QUICK_KILL_MONEY_TIMES, COMMCONF_QUICK_KILL_PRIVILEGE_MONEY_TIMES);
  // Brings the price of a paid run back to its first step.
  kills.ialreadybuytime = 0;
  kills.irefreshtime = player.now;
});

commands({
  CMD_SET_PVE_IDLE_MAP(player, { imapid }) {
    if (!chapterOf(player, imapid)) fail('RET_ERRNOTOPENMAP');
    // Counts first, so that the time up to now is paid at the rates of the old chapter. On the
    // first choice it adds nothing but sets iidletime to now.
    const idle = bank(player);
    // Only the first choice starts the store; later changes of chapter leave the cap where it was.
    idle.ilastawardtime ||= player.now;
    idle.icuridlemap = imapid;
    return { stpveidledbout: idle };
  },

  CMD_GET_PVE_IDLE_AWARD: collect,
  CMD_GET_PVE_IDLE_DROP_AWARD: collect,

  /** The income of some hours at once. */
  CMD_QUICK_KILL(player) {
    if (!hasPassed(player, COMMCONF_QUICK_KILL_OPEN_MAP)) fail('LEVEL_TOO_LOW');
    if (!player.profile.stpveidledb?.icuridlemap) fail('RET_ERRNOTOPENMAP');
    const kills = player.touch('stquickkilldb');
    if (kills.ibuytime < 1) fail('LIMIT_REACHED');
    // Free runs go first. A paid one is priced by how many were paid for today, starting from 0,
    // and fails when there is no price left.
    if (kills.ifreetime > 0) kills.ifreetime--;
    else player.charge(ITEMID_SHELL_MONEY, risingPrice(QUICK_KILL_BUY_TIMES, kills.ialreadybuytime++) ?? fail('LIMIT_REACHED'));
    kills.ibuytime--;
    kills.ilifenums++;
    const seconds = MINUTE * commonNumber(COMMCONF_QUICK_KILL_IDLE_MINUTE);
    const { earned, points } = income(player, seconds);
    // Paid straight to the player: the store and its two time marks stay untouched, so a quick
    // kill costs no idle income.
    for (const [i, { item }] of outputs.entries()) player.award(item, earned[i]);
    awardPoints(player, points);
    for (const [id, count] of finds(player, seconds)) player.award(id, count);
    did(player, Deed.quickKill);
    return { stquickkilldb: kills, vawardlist: player.awards };
  },
});
