import {
  create,
  ITEMID_CROSS_LADDER,
  ITEMID_DIVINE_SHOP_COIN,
  ITEMID_FLY_SHOP,
  ITEMID_HONOR,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LUCKY_TURNTABLE_SHOP,
  ITEMID_MONEY,
  ITEMID_NIGHT_PEAK,
  ITEMID_SCORE_CAVE_SPRING,
  ITEMID_SHELL_MONEY,
  ITEMID_SILK,
  ITEMID_SKY_SILK,
  ITEMID_SOUL_STONE,
  ITEMID_TOURNAMENT_BRIDE_SCORE,
  KPI_ACTIVE_ADD_UP_CONSUME,
  SHOP_BUYLIMITTYPE_DAY,
  SHOP_BUYLIMITTYPE_LIFE,
  SHOP_BUYLIMITTYPE_MONTH,
  SHOP_BUYLIMITTYPE_NOE,
  SHOP_BUYLIMITTYPE_WEEK,
  SHOP_PRICETYPE_BRIDE,
  SHOP_PRICETYPE_CAVE_SPRING,
  SHOP_PRICETYPE_CROSS_LADDER_ITEM,
  SHOP_PRICETYPE_DIVINE,
  SHOP_PRICETYPE_FLYING_KITE,
  SHOP_PRICETYPE_HONOR,
  SHOP_PRICETYPE_LEAGUE_SHOP,
  SHOP_PRICETYPE_LUCKY_TURNTABLE,
  SHOP_PRICETYPE_NIGHT_PEAK,
  SHOP_PRICETYPE_OTHER,
  SHOP_PRICETYPE_SHELL,
  SHOP_PRICETYPE_SILK,
  SHOP_PRICETYPE_SKY_SILK,
  SHOP_PRICETYPE_SOUL_STONE,
  SHOP_PRICETYPE_TONGBEI,
  TBuyLimitStatusDbSchema,
} from '../../src/proto';
import { reached } from '../activities';
import { dayOf } from '../clock';
import { commands, fail } from '../commands';
import { Deed, did } from '../tasks';

/** What each shop takes. */
const currencies: Readonly<Record<number, number>> = {
  [SHOP_PRICETYPE_OTHER]: ITEMID_SHELL_MONEY,
  [SHOP_PRICETYPE_SHELL]: ITEMID_SHELL_MONEY,
  [SHOP_PRICETYPE_TONGBEI]: ITEMID_MONEY,
  [SHOP_PRICETYPE_BRIDE]: ITEMID_TOURNAMENT_BRIDE_SCORE,
  [SHOP_PRICETYPE_HONOR]: ITEMID_HONOR,
  [SHOP_PRICETYPE_FLYING_KITE]: ITEMID_FLY_SHOP,
  [SHOP_PRICETYPE_CAVE_SPRING]: ITEMID_SCORE_CAVE_SPRING,
  [SHOP_PRICETYPE_LEAGUE_SHOP]: ITEMID_LEAGUE_SHOP_MONEY,
  [SHOP_PRICETYPE_NIGHT_PEAK]: ITEMID_NIGHT_PEAK,
  [SHOP_PRICETYPE_SOUL_STONE]: ITEMID_SOUL_STONE,
  [SHOP_PRICETYPE_LUCKY_TURNTABLE]: ITEMID_LUCKY_TURNTABLE_SHOP,
  [SHOP_PRICETYPE_DIVINE]: ITEMID_DIVINE_SHOP_COIN,
  [SHOP_PRICETYPE_SILK]: ITEMID_SILK,
  [SHOP_PRICETYPE_SKY_SILK]: ITEMID_SKY_SILK,
  [SHOP_PRICETYPE_CROSS_LADDER_ITEM]: ITEMID_CROSS_LADDER,
};

/** Days after which a purchase limit begins anew. */
const periods: Readonly<Record<number, number>> = {
  [SHOP_BUYLIMITTYPE_DAY]: 1,
  [SHOP_BUYLIMITTYPE_WEEK]: 7,
  [SHOP_BUYLIMITTYPE_MONTH]: 30,
  [SHOP_BUYLIMITTYPE_LIFE]: Number.POSITIVE_INFINITY,
};
const periodOf = (time: number, days: number): number => Math.floor((dayOf(time) + 3) / days);

const MOST_AT_ONCE = 999;

commands({
  CMD_BUY_SALE_ITEM(player, { isaleid, ibuynum, ipricetype }) {
    const sale = player.gateway.configuration.whole(player.now).msaleitemcf[isaleid] ?? fail('RET_INVALIDPARAM');
    if (ibuynum < 1 || ibuynum > MOST_AT_ONCE) fail('RET_INVALIDPARAM');
    if ((player.profile.stvipdb?.iviplvl ?? 0) < sale.ilimitviplv) fail('LEVEL_TOO_LOW');
    const { isectid = 0, ivalue = 0 } = sale.stsectprestigelimit ?? {};
    if (ivalue && (player.login.msectdb[isectid]?.iprestige ?? 0) < ivalue) fail('LEVEL_TOO_LOW');
    const bought = (player.login.mbuylimitstatusdb[isaleid] ??= create(TBuyLimitStatusDbSchema, { isaleid }));
    const days = periods[sale.ilimitbuyperiod] ?? 0;
    if (days && periodOf(bought.ilastbuytime, days) !== periodOf(player.now, days)) bought.iperiodbuynum = 0;
    if (sale.ilimitbuyperiod !== SHOP_BUYLIMITTYPE_NOE && bought.iperiodbuynum + ibuynum > sale.ilimitbuynum)
      fail('LIMIT_REACHED');
    const second = ipricetype !== sale.ipricetype && ipricetype === sale.isecondpricetype && ipricetype !== SHOP_PRICETYPE_OTHER;
    const currency = currencies[second ? ipricetype : sale.ipricetype] ?? fail('NOT_BUILT');
    const price = (second ? sale.isecondrawsalemoney : sale.irawsalemoney) * ibuynum;
    player.charge(currency, price);
    player.deliver(sale.iitemid, sale.iitemnum * ibuynum);
    bought.iperiodbuynum += ibuynum;
    bought.ilastbuytime = player.now;
    if (currency === ITEMID_SHELL_MONEY) {
      did(player, Deed.jadeSpent, price);
      reached(player, KPI_ACTIVE_ADD_UP_CONSUME, price);
    }
    return { stbuylimitstatusdb: bought };
  },
});
