import {
  encodeText,
  ITEMID_SHELL_MONEY,
  KPI_ACTIVE_ADD_UP_CONSUME,
  KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
  KPI_ACTIVE_VIP_BUY_ITEM,
  KPI_ACTIVE_VIP_ODDS_ITEM,
  KPI_DIVINE_VIP_BUY_ITEM,
  KPI_VIP_BUY_ITEM,
  KPI_VIP_ODDS_ITEM,
  KpiActiveDbSchema,
  NotifyType_Kpi,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { reached } from '../player/activities';
import { Deed, did } from '../player/tasks';

/** The activity whose rows a kind of purchase is about. */
const sales: Readonly<Record<number, number>> = {
  [KPI_VIP_BUY_ITEM]: KPI_ACTIVE_VIP_BUY_ITEM,
  [KPI_DIVINE_VIP_BUY_ITEM]: KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
  [KPI_VIP_ODDS_ITEM]: KPI_ACTIVE_VIP_ODDS_ITEM,
};

commands({
  /** Packs that are sold for a while, some of them only to VIPs, each up to its limit. */
  CMD_ITEM_EXCHANGE(player, { iidx, itype }) {
    const type = sales[itype] ?? fail('NOT_BUILT');
    const record = player.profile.stkpidb?.mstkpiactivedb[type] ?? fail('RET_INVALIDPARAM');
    const sale = player.gateway.configuration.whole(player.now).mtypekpiactivecf[type]?.mkpiactivecf[record.iactiveid];
    const row = sale?.vgift[iidx] ?? fail('RET_INVALIDPARAM');
    // Each VIP level has one bag, once, and the level is what is remembered.
    const isLevelBag = type === KPI_ACTIVE_VIP_ODDS_ITEM;
    const [place, limit] = isLevelBag ? [row.iflag, 1] : [iidx, row.imsggiftid];
    const bought = record.mrecord[place] ?? 0;
    if ((player.profile.stvipdb?.iviplvl ?? 0) < row.iflag) fail('LEVEL_TOO_LOW');
    if (limit && bought >= limit) fail('LIMIT_REACHED');
    player.charge(ITEMID_SHELL_MONEY, row.ionecount);
    player.deliver(row.igiftid);
    record.mrecord[place] = bought + 1;
    player.changes.note(NotifyType_Kpi, type, encodeText(KpiActiveDbSchema, record));
    did(player, Deed.jadeSpent, row.ionecount);
    reached(player, KPI_ACTIVE_ADD_UP_CONSUME, row.ionecount);
    return {};
  },
});
