/*
 * Lets players fight the levels of an instance in order, sweep those already won without a battle,
 * and buy more tries. Types listed in allowances are handled here, and towers are passed on to
 * climb. Challenge and sweep check the request first, then take a try through spendTry, which
 * turns to buy when none is left, and both pay through reward. The counters and the levels reached
 * share one record for each type, but only the counters start anew in the morning.
 */
import {
  COMMCONF_DOUBLE_DROP_AWARD_INSTANCE_ACTIVE_TIME,
  COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY,
  COMMCONF_INSTANCE_FREE_CHALLENGE_TIMES,
  INSTANCE_LUBAN_A,
  INSTANCE_LUBAN_B,
  INSTANCE_LUBAN_C,
  INSTANCE_LUBAN_D,
  INSTANCE_MECHANIC_CITY,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_PVE,
  type TInstanceDb,
  VIP_PRIVILEGE_CATEGORY_INSTACE_BUY_LIMIT,
  VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { monsters, teamOf } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber, isRunning } from '../conf/common';
import { Changes } from '../player/changes';
import { everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { privilegeOf } from '../player/privileges';
import { powerOf } from '../player/roster';
import { num, pairs, type Row, rowsWith } from '../store/tables';
import { climb, isTower } from './ghostvalley';

/** The privilege that says how many tries a day can be bought. */
const allowances: Readonly<Record<number, number>> = {
  [INSTANCE_MECHANIC_CITY]: VIP_PRIVILEGE_CATEGORY_INSTACE_BUY_LIMIT,
  [INSTANCE_LUBAN_A]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
  [INSTANCE_LUBAN_B]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
  [INSTANCE_LUBAN_C]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
  [INSTANCE_LUBAN_D]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
};

everyMorning((player) => {
  for (const type of Object.keys(allowances).map(Number)) {
    const instance = player.touch('minstancedb', type);
    instance.istillfreetimes = commonNumber(COMMCONF_INSTANCE_FREE_CHALLENGE_TIMES);
    // Bought tries that were not used lapse here. The levels reached are left alone.
    Object.assign(instance, { istillpktimes: 0, ibuypktimes: 0, ipktimes: 0, ilastrefreshtime: player.now });
  }
});

/** Pays for tries beyond the free ones, as many as the VIP level allows. */
function buy(player: Player, type: number, times: number): void {
  const allowed = privilegeOf(player, allowances[type]);
  const instance = player.touch('minstancedb', type);
  // The limit is on tries bought today, used or not. With 5 allowed and 3 bought, 2 more pass and
  // 3 are refused as a whole.
  if (instance.ibuypktimes + times > allowed) fail('LIMIT_REACHED');
  player.charge(ITEMID_SHELL_MONEY, times * commonNumber(COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY));
  instance.ibuypktimes += times;
  instance.istillpktimes += times;
}

/** A try is free at first, then one that was bought before, then bought on the spot. */
function spendTry(player: Player, type: number): TInstanceDb {
  const instance = player.touch('minstancedb', type);
  // The try bought here is taken off again just below, so istillpktimes ends at 0 while
  // ibuypktimes has grown. If the limit is reached, buy fails before a try is counted.
  if (!instance.istillfreetimes && !instance.istillpktimes) buy(player, type, 1);
  if (instance.istillfreetimes > 0) instance.istillfreetimes--;
  else instance.istillpktimes--;
  // Counts tries spent, won or lost, and sweeps as well.
  instance.ipktimes++;
  did(player, Deed.instance);
  return instance;
}

function reward(player: Player, row: Row): void {
  const times = isRunning(COMMCONF_DOUBLE_DROP_AWARD_INSTANCE_ACTIVE_TIME, player.now) ? 2 : 1;
  for (const [id, count] of pairs(row.award)) player.award(id, times * count);
}

/** A client that asks for a level it may not fight has lost count, and is told how things stand. */
function correct(player: Player, type: number): never {
  // A separate set of changes holds just this record, and it travels with the failure.
  const news = new Changes(player);
  news.record('minstancedb', type);
  fail('RET_INVALIDPARAM', { stdatanotify: news.tell() });
}

commands({
  CMD_INSTANCE_CHALLENGE(player, { itype, ilvl }) {
    // A climb that yields no report is answered with the correction.
    if (isTower(itype)) return { stpkreport: climb(player, itype, ilvl) ?? correct(player, itype) };
    if (!allowances[itype]) fail('RET_INVALIDPARAM');
    // Levels count from 1 and rows from 0, so the order of the rows decides the level. Level 0 or
    // one past the end finds no row.
    const row = rowsWith('t_instance', 'instance_type', itype)[ilvl - 1];
    const passed = player.profile.minstancedb[itype]?.imaxlv ?? 0;
    // With 3 levels passed, 1 to 4 may be fought, and 5 is corrected.
    if (!row || ilvl > passed + 1) correct(player, itype);
    const isReady = player.level >= num(row.open_lv) && powerOf(player) >= num(row.open_fight_score);
    // Level and power are asked for only at a new level; one already won stays open even if the
    // player's power has dropped.
    if (ilvl > passed && !isReady) correct(player, itype);
    const team = teamOf(player, LINEUP_GENERAL_TEAM_PVE);
    // Comes before spendTry, so an empty team costs no try.
    if (!team.fighters.length) fail('RET_INIPKTEAMEMPTY');
    const instance = spendTry(player, itype);
    const stpkreport = battle(team, monsters(row.monster), Math.floor(player.random() * 2 ** 31));
    if (hasWon(player, stpkreport)) {
      reward(player, row);
      // Winning an earlier level again must not lower the record: with 5 passed, a win at 2 leaves
      // imaxlv at 5 and sets icurlv to 2.
      instance.imaxlv = Math.max(passed, ilvl);
      instance.icurlv = ilvl;
    }
    return { stpkreport };
  },

  CMD_INSTANCE_SWEEP(player, { itype, ilvl }) {
    const row = allowances[itype] && rowsWith('t_instance', 'instance_type', itype)[ilvl - 1];
    // Only won levels can be swept. A type that was not played yet counts as 0, which refuses all
    // its levels.
    if (!row || ilvl > (player.profile.minstancedb[itype]?.imaxlv ?? 0)) fail('RET_INVALIDPARAM');
    spendTry(player, itype);
    reward(player, row);
    return {};
  },

  CMD_INSTANCE_BUY_PK_TIMES(player, { itype, itimes }) {
    // buy relies on at least 1, as a negative number would lower its counters.
    if (!allowances[itype] || itimes < 1) fail('RET_INVALIDPARAM');
    buy(player, itype, itimes);
    return {};
  },
});
