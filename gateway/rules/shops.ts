/*
 * Sells the goods of the configured shops and keeps count of limited purchases. A purchase passes
 * through the time on the shelves, the buyer's standing, the limit and the price before anything
 * is charged, delivered and counted, in that order. The counts live in one record for each sale;
 * they go back to zero when a period has passed, or vanish when the player pays to have a whole
 * shop reset. Both ways rely on the same table of periods, so goods without a period there are
 * never renewed.
 */
import {
  COMMCONF_SHOP_TYPE_RESET_BUY_LIMIT,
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
  SHOP_BUYLIMITTYPE_DAY,
  SHOP_BUYLIMITTYPE_MONTH,
  SHOP_BUYLIMITTYPE_NOE,
  SHOP_BUYLIMITTYPE_WEEK,
  SHOP_PRICETYPE_BRIDE,
  SHOP_PRICETYPE_CARNIVAL,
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
  type TSaleItemCF,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonText } from '../conf/common';
import { nightPeakGradeOf } from '../contests/nightpeak';
import { asTimePasses } from '../player/daily';
import type { Player } from '../player/player';
import { dayOf } from '../store/clock';
import { pairs } from '../store/tables';
import { checkBargain } from './carnival';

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
  [SHOP_PRICETYPE_CARNIVAL]: ITEMID_SHELL_MONEY,
};

/**
 * A price type without a currency is refused here, before anybody can be charged in the wrong one.
 */
export const currencyOf = (priceType: number): number => currencies[priceType] ?? fail('NOT_BUILT');

/** Days after which a purchase limit begins anew. */
const periods: Readonly<Record<number, number>> = {
  [SHOP_BUYLIMITTYPE_DAY]: 1,
  [SHOP_BUYLIMITTYPE_WEEK]: 7,
  [SHOP_BUYLIMITTYPE_MONTH]: 30,
};
/**
 * The longer ones are counted from the day on which the zone opened, as the countdown in the shops is; what stands on the
 * shelves for a while only is counted from when it comes there.
 */
function hasRenewed({ opened, now }: Player, { isalebegintime }: TSaleItemCF, last: number, days: number): boolean {
  // Periods are blocks of days from this beginning, not calendar weeks or months. With 7 days and
  // a beginning on day 100, a purchase on day 106 lies in block 0 and day 107 opens block 1, so
  // the limit is renewed after a single day.
  const begin = dayOf(isalebegintime || opened);
  const period = (time: number) => Math.floor((dayOf(time) - begin) / days);
  // A clock that was set back renews nothing.
  return ![0, 1].includes(period(last) - period(now));
}

asTimePasses((player) => {
  const goods = player.conf.msaleitemcf;
  for (const { isaleid, iperiodbuynum, ilastbuytime } of Object.values(player.login.mbuylimitstatusdb)) {
    const sale = goods[isaleid];
    const days = periods[sale?.ilimitbuyperiod ?? 0];
    // A count that is already 0 is passed over. Since ilastbuytime stays as it was, the record
    // would otherwise be touched again each time this runs.
    if (days && iperiodbuynum && hasRenewed(player, sale, ilastbuytime, days))
      player.touch('mbuylimitstatusdb', isaleid).iperiodbuynum = 0;
  }
});

/** Only for whoever has come far enough, in one way or another. */
function checkTerms(player: Player, sale: TSaleItemCF): void {
  const { ilimitviplv, ilimitnightgradelv, stsectprestigelimit } = sale;
  const { isectid = 0, ivalue = 0 } = stsectprestigelimit ?? {};
  // A required value of 0 asks for no prestige at all, and a school without a page counts as 0.
  const isKnownThere = !ivalue || (player.login.msectdb[isectid]?.iprestige ?? 0) >= ivalue;
  const isKnown = (player.profile.stvipdb?.iviplvl ?? 0) >= ilimitviplv && nightPeakGradeOf(player) >= ilimitnightgradelv;
  if (!isKnown || !isKnownThere) fail('TERMS_UNMET');
}

/** What one costs, in the currency that the player has chosen. */
function priceOf(sale: TSaleItemCF, chosen: number, now: number): readonly [currency: number, price: number] {
  // The second price applies only if it was asked for by its own type, and that type isn't OTHER.
  // Any other choice falls back to the first currency instead of being refused.
  if (chosen !== sale.ipricetype && chosen === sale.isecondpricetype && chosen !== SHOP_PRICETYPE_OTHER)
    return [currencyOf(chosen), sale.isecondrawsalemoney];
  // Carnival goods have the sale price at all times. Others have it from irawbegintime up to, but
  // not including, irawendtime; outside of that the raw price holds.
  const isCheap = sale.ipricetype === SHOP_PRICETYPE_CARNIVAL || (sale.irawbegintime <= now && now < sale.irawendtime);
  return [currencyOf(sale.ipricetype), isCheap ? sale.isalemoney : sale.irawsalemoney];
}

/** What the box for the count can hold: whoever can pay for them buys as many. */
const MOST_AT_ONCE = 9_999_999;

commands({
  CMD_BUY_SALE_ITEM(player, { isaleid, ibuynum, ipricetype }) {
    const sale = player.conf.msaleitemcf[isaleid] ?? fail('RET_INVALIDPARAM');
    if (ibuynum < 1 || ibuynum > MOST_AT_ONCE) fail('RET_INVALIDPARAM');
    const { isalebegintime, isaleendtime } = sale;
    // An end of 0 means that the goods are always on the shelves; the beginning isn't looked at
    // then either.
    if (isaleendtime && (player.now < isalebegintime || player.now >= isaleendtime)) fail('GOODS_CHANGED');
    checkTerms(player, sale);
    const bought = (player.login.mbuylimitstatusdb[isaleid] ??= create(TBuyLimitStatusDbSchema, { isaleid }));
    // The limit is held against the count as it would be afterwards: with 3 bought and a limit of
    // 5, two more pass and three are refused.
    if (sale.ilimitbuyperiod !== SHOP_BUYLIMITTYPE_NOE && bought.iperiodbuynum + ibuynum > sale.ilimitbuynum)
      fail('LIMIT_REACHED');
    if (sale.ipricetype === SHOP_PRICETYPE_CARNIVAL) checkBargain(player, isaleid);
    const [currency, price] = priceOf(sale, ipricetype, player.now);
    // Paying comes first: if the charge fails, nothing has been delivered and the limit isn't used
    // up.
    player.charge(currency, price * ibuynum);
    player.deliver(sale.iitemid, sale.iitemnum * ibuynum);
    bought.iperiodbuynum += ibuynum;
    bought.ilastbuytime = player.now;
    return { stbuylimitstatusdb: bought };
  },
  /** What the player has bought of a shop's goods in this period counts no longer. */
  CMD_RESET_SHOP_TYPE_BUY_LIMIT(player, { ishoptype }) {
    const { msaleitemcf } = player.conf;
    const goods = Object.values(msaleitemcf).filter((sale) => sale.ishoptype === ishoptype);
    // The setting is read as pairs of shop type and price. A shop that is missing there, or has
    // the price 0, can't be reset.
    const price = new Map(pairs(commonText(COMMCONF_SHOP_TYPE_RESET_BUY_LIMIT))).get(ishoptype);
    if (!price || !goods[0]) fail('RET_INVALIDPARAM');
    const { mbuylimitstatusdb } = player.login;
    const bought = goods.filter(
      ({ isaleid, ilimitbuyperiod }) => periods[ilimitbuyperiod] && mbuylimitstatusdb[isaleid]?.iperiodbuynum,
    );
    // With nothing to give back the player is refused before the charge, and keeps the money.
    if (!bought.length) fail('SHELVES_FULL');
    // One price for the whole shop, in the currency of its first article, however many counts are
    // cleared.
    player.charge(currencyOf(goods[0].ipricetype), price);
    // The time of the last purchase goes too; the next purchase starts an empty record.
    for (const { isaleid } of bought) delete mbuylimitstatusdb[isaleid];
    return { mbuylimitstatusdb };
  },
});
