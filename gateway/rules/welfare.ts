/*
 * Hands out the gifts of the sign-in calendar, the seven-day login, the VIP levels and the
 * products without a price. Each command checks its terms first, and what it notes as taken is
 * written before the award is given. The two calendars share one way of counting their day, and
 * only the sign-in calendar charges for a day that was missed.
 */
import { countMadeUp, MADE_UP } from '../../src/offers/welfare/almanac';
import {
  COMMCONF_DAY_SIGN_SUPPLEMENT_MONEY,
  ITEMID_SHELL_MONEY,
  VIP_PRIVILEGE_CATEGORY_DAY_SIGN_SUPPLEMENT,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { grown } from '../player/camp';
import { Deed, did } from '../player/deeds';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { deliver, isCounted, leftOf } from '../player/purchases';
import { DAY, dayOf, isToday } from '../store/clock';
import { byKey, num, pairs } from '../store/tables';

/** The day of an activity, from 1: counted from the role's first day for those of newcomers. */
function dayIn(player: Player, isNew: boolean, begin: number): number {
  // Calendar days count here, not hours: the day of creation is 1 and the next one 2, however late
  // the role was made.
  if (isNew) return dayOf(player.now) - dayOf(player.profile.icreateroletime) + 1;
  // Here full days since the beginning count: 23 hours in is day 1, 24 hours in is day 2. Before
  // the beginning the result is below 1, so no day is open.
  return Math.floor((player.now - begin) / DAY) + 1;
}

/** VIPs can make up for a missed day, so many times in each calendar. */
function makeUp(player: Player, days: { readonly [day: number]: number }): void {
  // Whoever has no VIP record is looked up as level 0.
  const level = byKey('t_vip').get(player.profile.stvipdb?.iviplvl ?? 0);
  // A level without this privilege is refused here, before anything is charged.
  const most = new Map(pairs(level?.mprivilege)).get(VIP_PRIVILEGE_CATEGORY_DAY_SIGN_SUPPLEMENT) ?? fail('TERMS_UNMET');
  // Only days made up for are counted, not those signed on time. With a limit of 3, the third
  // passes, as 2 are counted by then, and the fourth fails.
  if (countMadeUp(days) >= most) fail('LIMIT_REACHED');
  player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_DAY_SIGN_SUPPLEMENT_MONEY));
}

commands({
  /** Today's gift is free; a day that was missed can be made up for. */
  CMD_GET_DAY_SIGN_ACTIVE_AWARD(player, { idayidx }) {
    const record = player.profile.stdaysignactivedb ?? fail('RET_INVALIDPARAM');
    const conf = player.conf;
    const today = dayIn(player, record.bnewzone, conf.mdaysignactivecf[record.iactiveid]?.ibegintime ?? 0);
    const gift = conf.mdaysignactviedetail[record.iactiveid]?.vdetail.find((day) => day.idayidx === idayidx);
    if (!gift || idayidx > today) fail('RET_INVALIDPARAM');
    // Checked before makeUp, or a day already taken would be charged for.
    if (record.mpkt[idayidx]) fail('ALREADY_TAKEN');
    // The day's own mark is not written yet, so it doesn't count against the limit.
    if (idayidx < today) makeUp(player, record.mpkt);
    // Both are needed, a day that doubles and a VIP level that reaches the gift's: then 5 become
    // 10.
    const double = gift.bisdouble && (player.profile.stvipdb?.iviplvl ?? 0) >= gift.iviplvl;
    // A day made up for gets a mark of its own, which must not be 0, as the check above takes 0
    // for not taken.
    record.mpkt[idayidx] = idayidx < today ? MADE_UP : 1;
    did(player, Deed.signIn);
    player.award(gift.iawardid, grown(player, gift.iawardid, gift.iawardnum) * (double ? 2 : 1));
    return { stdaysignactivedb: record };
  },

  CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD(player, { idayidx }) {
    const record = player.profile.stsevendayloginactivedb ?? fail('RET_INVALIDPARAM');
    const conf = player.conf;
    const today = dayIn(player, record.bnewzone, conf.msevendayloginactivecf[record.iactiveid]?.ibegintime ?? 0);
    const gift = conf.msevendayloginactviedetail[record.iactiveid]?.vdetail.find((day) => day.idayidx === idayidx);
    // Earlier days may be fetched late without a charge; only days ahead are refused.
    if (!gift || idayidx > today) fail('RET_INVALIDPARAM');
    if (record.mpkt[idayidx]) fail('ALREADY_TAKEN');
    record.mpkt[idayidx] = 1;
    unpack(player, gift.iawardid, gift.iawardnum);
    return { stsevendayloginactivedb: record };
  },

  CMD_GET_VIP_AWARD(player, { iviplvl }) {
    const vip = player.touch('stvipdb');
    const row = byKey('t_vip').get(iviplvl);
    // Lower levels than the player's own are open too, each of them once.
    if (!row || iviplvl > vip.iviplvl) fail('TERMS_UNMET');
    if (vip.mvipaward[iviplvl]) fail('ALREADY_TAKEN');
    vip.mvipaward[iviplvl] = 1;
    player.award(num(row.ivipawardid), num(row.ivipawardnums));
    return { stvipdb: vip };
  },

  /** Products without a price: as often as their sale allows, or else once a day. */
  CMD_SKU_FREE(player, { iskuid }) {
    const sku = player.conf.mskucf[iskuid];
    if (!sku || sku.ipaymoney > 0) fail('RET_INVALIDPARAM');
    leftOf(player, iskuid);
    // A product whose sale keeps count needs no note here. For the others the time of the last
    // taking is noted.
    if (!isCounted(player, iskuid)) {
      const taken = player.notes<Record<number, number>>('freeProducts', {});
      // A product never taken counts as taken at time 0, which is not today.
      if (isToday(taken[iskuid] ?? 0, player.now)) fail('ALREADY_TAKEN');
      taken[iskuid] = player.now;
    }
    deliver(player, sku);
    return {};
  },
});
