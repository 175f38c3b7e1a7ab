/*
 * Sells what time-limited activities offer, along two paths that work on the same kind of activity
 * record. A purchase kind is looked up first among the swaps, which cost the activity's own
 * currency and take several copies, then among the sales, which cost shell money and go one at a
 * time. Both compare the count with the limit before charging, then deliver, store the new count
 * and note the encoded record among the player's changes.
 */
import {
  encodeText,
  ITEMID_SHELL_MONEY,
  KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
  KPI_ACTIVE_ITEM_EXCHANGE,
  KPI_ACTIVE_LUCKY_EXCHANGE,
  KPI_ACTIVE_VIP_BUY_ITEM,
  KPI_ACTIVE_VIP_ODDS_ITEM,
  KPI_DIVINE_VIP_BUY_ITEM,
  KPI_ITEM_EXCHAGE,
  KPI_LUCKY_EXCHAGE,
  KPI_VIP_BUY_ITEM,
  KPI_VIP_ODDS_ITEM,
  KpiActiveDbSchema,
  NotifyType_Kpi,
} from '../../src/proto';
import { commands, fail } from '../commands';
import type { Player } from '../player/player';

/** The activity whose rows a kind of purchase is about. */
const sales: Readonly<Record<number, number>> = {
  [KPI_VIP_BUY_ITEM]: KPI_ACTIVE_VIP_BUY_ITEM,
  [KPI_DIVINE_VIP_BUY_ITEM]: KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
  [KPI_VIP_ODDS_ITEM]: KPI_ACTIVE_VIP_ODDS_ITEM,
};

/** Things that are swapped for an activity's own currency. */
const exchanges: Readonly<Record<number, number>> = {
  [KPI_ITEM_EXCHAGE]: KPI_ACTIVE_ITEM_EXCHANGE,
  [KPI_LUCKY_EXCHAGE]: KPI_ACTIVE_LUCKY_EXCHANGE,
};

function exchange(player: Player, type: number, place: number, copies: number): void {
  if (copies < 1) fail('RET_INVALIDPARAM');
  const record = player.profile.stkpidb?.mstkpiactivedb[type] ?? fail('EVENT_OVER');
  const { vgift, itotalround: currency } =
    player.conf.mtypekpiactivecf[type]?.mkpiactivecf[record.iactiveid] ?? fail('EVENT_OVER');
  // A swap reads imsggiftid as the number of things in one copy, whereas a sale reads the same
  // field as its limit.
  const { igiftid, imsggiftid, itotalcount, ionecount } = vgift[place] ?? fail('RET_INVALIDPARAM');
  const taken = (record.mrecord[place] ?? 0) + copies;
  // A limit of 0 means none. With 3 taken, 2 asked for and a limit of 4, taken is 5 and the swap
  // is refused before it costs anything.
  if (itotalcount > 0 && taken > itotalcount) fail('LIMIT_REACHED');
  player.charge(currency, ionecount * copies);
  player.deliver(igiftid, imsggiftid * copies);
  record.mrecord[place] = taken;
  player.changes.note(NotifyType_Kpi, type, encodeText(KpiActiveDbSchema, record));
}

commands({
  /** Swaps, and packs that are sold for a while, some of them only to VIPs; each up to its limit. */
  CMD_ITEM_EXCHANGE(player, { iidx, itype, icopies }) {
    if (exchanges[itype]) {
      exchange(player, exchanges[itype], iidx, icopies);
      return {};
    }
    const type = sales[itype] ?? fail('NOT_BUILT');
    const record = player.profile.stkpidb?.mstkpiactivedb[type] ?? fail('RET_INVALIDPARAM');
    const sale = player.conf.mtypekpiactivecf[type]?.mkpiactivecf[record.iactiveid];
    const row = sale?.vgift[iidx] ?? fail('RET_INVALIDPARAM');
    // Each VIP level has one bag, sold once: the record goes by the level.
    const isLevelBag = type === KPI_ACTIVE_VIP_ODDS_ITEM;
    // Other packs count under their row index, and an imsggiftid of 0 leaves them without a limit.
    const [place, limit] = isLevelBag ? [row.iflag, 1] : [iidx, row.imsggiftid];
    const bought = record.mrecord[place] ?? 0;
    if ((player.profile.stvipdb?.iviplvl ?? 0) < row.iflag) fail('TERMS_UNMET');
    if (limit && bought >= limit) fail('LIMIT_REACHED');
    player.charge(ITEMID_SHELL_MONEY, row.ionecount);
    player.deliver(row.igiftid);
    record.mrecord[place] = bought + 1;
    player.changes.note(NotifyType_Kpi, type, encodeText(KpiActiveDbSchema, record));
    return {};
  },
});
