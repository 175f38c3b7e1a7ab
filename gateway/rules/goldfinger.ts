/*
 * Sells the player one of several slots for jade, with the goods and price set by level and a
 * daily limit for each slot. The purchases of the day lie in one record in the profile, which is
 * replaced each morning, or made on the first request if there is none. A purchase passes all its
 * checks before anything is charged, and is counted last.
 */
import {
  COMMCONF_DOTMORE_HAND_ACTIVE_LIMIT_NUMS,
  COMMCONF_DOTMORE_HAND_EXP_BUY_OPEN_LVL,
  COMMCONF_DOTMORE_HAND_LIMIT_NUMS,
  create,
  ITEMID_SHELL_MONEY,
  KPI_ACTIVE_DOT_MORE_HAND,
  OP_BUY,
  OP_UPDATE,
  SCORE_RANK_DOT_MORE_HAND,
  type TDotMoreHandDb,
  TDotMoreHandDbSchema,
  VIP_PRIVILEGE_CATEGORY_DOTMORE_HAND_ONE_NUMS,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { common, commonNumber } from '../conf/common';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { privilegeOf } from '../player/privileges';
import { dayOf, dayStart } from '../store/clock';
import { byKey, fields, list, num } from '../store/tables';

const LAST_SLOT = 4;
/** Each point of a VIP's privilege is worth a tenth of what the slot gives. */
const TENTH = 0.1;

/** Purchases begin anew with each game day. */
function renew(player: Player): TDotMoreHandDb {
  // The record carries the moment when the next game day starts, not the time of its making.
  const end = dayStart(dayOf(player.now) + 1);
  player.profile.stdotmorehanddb = create(TDotMoreHandDbSchema, { ilastdotmorehandtime: end });
  return player.profile.stdotmorehanddb;
}
everyMorning(renew);

/**
 * True while either the target or the ranking edition chosen for this player is running; both ends
 * of the period are included.
 */
function hasActivity({ conf, now, profile }: Player): boolean {
  const target = profile.stkpidb?.mstkpiactivedb[KPI_ACTIVE_DOT_MORE_HAND]?.iactiveid ?? 0;
  const ranking = profile.strankactivedb?.mrankacive[SCORE_RANK_DOT_MORE_HAND] ?? 0;
  return [
    conf.mtypekpiactivecf[KPI_ACTIVE_DOT_MORE_HAND]?.mkpiactivecf[target],
    conf.mtyperankactivecf[SCORE_RANK_DOT_MORE_HAND]?.mrankactivecf[ranking],
  ].some((edition) => edition && edition.ibegintime <= now && now <= edition.iendtime);
}

function buy(player: Player, record: TDotMoreHandDb, slot: number): void {
  // Slots count from 1, so slot 0 or one past the last finds no offer and is refused.
  const offer = fields(byKey('t_user_level').get(player.level)?.dotmore_hand)[slot - 1];
  if (!offer) fail('RET_INVALIDPARAM');
  if (slot === LAST_SLOT && player.level < commonNumber(COMMCONF_DOTMORE_HAND_EXP_BUY_OPEN_LVL)) fail('LEVEL_TOO_LOW');
  const key = hasActivity(player) ? COMMCONF_DOTMORE_HAND_ACTIVE_LIMIT_NUMS : COMMCONF_DOTMORE_HAND_LIMIT_NUMS;
  const bought = record.mbuystatus[slot] ?? 0;
  // A slot without a configured limit counts as 0 and sells nothing.
  if (bought >= (list(common[key])[slot - 1] ?? 0)) fail('LIMIT_REACHED');
  const [item, count, price] = offer.map(num);
  const more = privilegeOf(player, VIP_PRIVILEGE_CATEGORY_DOTMORE_HAND_ONE_NUMS + slot - 1);
  player.charge(ITEMID_SHELL_MONEY, price);
  // Rounded down: 15 pieces with a privilege of 5 make 15 * 1.5 = 22.5, so 22 are delivered.
  player.deliver(item!, Math.floor(count! * (1 + more * TENTH)));
  record.mbuystatus[slot] = bought + 1;
  did(player, Deed.goldFinger);
}

commands({
  CMD_DOTMORE_HAND(player, { ioptype, iidx }) {
    const record = player.profile.stdotmorehanddb ?? renew(player);
    if (ioptype === OP_BUY) buy(player, record, iidx);
    else if (ioptype !== OP_UPDATE) fail('RET_INVALIDPARAM');
    return { stdotmorehanddb: record };
  },
});
