import * as proto from '../../src/proto';
import { MODULE_ITEM, SHOP_PRICETYPE_OTHER, SHOP_TYPE_BEAUTY_SKIN } from '../../src/proto';
import { DAY, dayStart, weekOf } from '../store/clock';
import { num, pairs, type Row, rows } from '../store/tables';
import { keyed, part } from './part';

/** Shell money for each further try or place bought. */
const risingPrices: Readonly<Record<number, readonly number[]>> = {
  [proto.PK_TOURNAMENT_REFRESH_TIMES]: [10, 20, 30, 40, 50],
  [proto.PK_TOURNAMENT_PK_TIMES]: [20, 30, 40, 50, 60],
  [proto.GENERAL_GRID_BUY_TIMES]: [50, 80, 120, 160, 200, 260, 320, 400],
  [proto.CHAMPIONSHIPS_PK_BUY_TIMES]: [20, 20, 30, 30, 40, 40, 50, 50, 60, 60],
  [proto.CROSS_LADDER_PK_BUY_TIMES]: [20, 40, 60, 80, 100],
  [proto.NIGHT_PEAK_PK_TIMES]: [20, 30, 40, 50, 60],
  [proto.LEAGUE_INSTANCE_BUY_TIMES]: [20, 40, 60],
  // These are paid in healing badges.
  [proto.PRISON_CURE_BADGE_REVIVE_BUY_TIMES]: [2, 3, 4, 5, 6],
  [proto.PRISON_CURE_BADGE_CURE_BUY_TIMES]: [1, 1, 2, 2, 3],
  [proto.QUICK_KILL_BUY_TIMES]: [50, 80, 110, 140, 170, 200],
  // In fans, one for each gift of a round.
  [proto.SURPRISE_GIFT_BUY_TIMES]: [2, 2, 2, 3, 3, 3, 4, 4, 4, 5, 5, 6, 6, 7, 8, 10],
};

/** The price of one more, after so many; nothing past the last price. */
export const risingPrice = (kind: number, bought: number): number | undefined => risingPrices[kind]?.[bought];

/** The price of some more at once, for who may buy without end: past the last price it stays the same. */
export function priceOfMore(kind: number, bought: number, count: number): number {
  const prices = risingPrices[kind] ?? [];
  return Array.from({ length: count }, (_, i) => prices[bought + i] ?? prices.at(-1) ?? 0).reduce((sum, price) => sum + price, 0);
}

/** Dresses are paid in two currencies, and what hangs in no shop has no place for a struck price. */
const SELDOM: readonly number[] = [0, SHOP_TYPE_BEAUTY_SKIN];
/** Everything else is cheaper on one day of each week, in each shop something else. */
function discountOf({ isaleid, ishoptype }: Row, now: number) {
  const day = dayStart(7 * weekOf(now) - 3 + (num(isaleid) % 7));
  return SELDOM.includes(num(ishoptype)) ? {} : { irawbegintime: day, irawendtime: day + DAY };
}

/** Hot goods that are limited by the week stand on the shelves for one week in four, each in its turn. */
function windowOf({ isaleid, ihotsale, ilimitbuyperiod }: Row, now: number) {
  if (!num(ihotsale) || num(ilimitbuyperiod) !== proto.SHOP_BUYLIMITTYPE_WEEK) return {};
  const week = weekOf(now) + ((num(isaleid) - weekOf(now)) & 3);
  const begin = dayStart(7 * week - 3);
  return { isalebegintime: begin, isaleendtime: begin + 7 * DAY, ishowcountdown: proto.SHOP_SHOW_COUNTDOWN };
}

/** Goods of all shops, prices of bought tries, and what the posters hold. */
export default part(MODULE_ITEM, (now) => ({
  msaleitemcf: keyed(
    rows('t_sale_item').map((row) => {
      const [sect] = pairs(row.sectprestigelimit);
      return {
        isaleid: num(row.isaleid),
        ipricetype: num(row.ipricetype) || SHOP_PRICETYPE_OTHER,
        irawsalemoney: num(row.irawsalemoney),
        isalemoney: num(row.isalemoney),
        iitemid: num(row.iitemid),
        iitemnum: num(row.iitemnum),
        ssalename: row.ssalename,
        ssaledesc: row.ssaledesc,
        ishoptype: num(row.ishoptype),
        isortright: num(row.isortright),
        ilimitbuyperiod: num(row.ilimitbuyperiod),
        ilimitbuynum: num(row.ilimitbuynum),
        ihotsale: num(row.ihotsale),
        ibackground: num(row.ibackground),
        isalebegintime: 0,
        isaleendtime: 0,
        ...windowOf(row, now),
        ...discountOf(row, now),
        isecondpricetype: num(row.isecondpricetype),
        isecondrawsalemoney: num(row.isecondrawsalemoney),
        ilimitnightgradelv: num(row.ilimitnightgradelv),
        ilimitviplv: num(row.ilimitviplv),
        ...(sect && { stsectprestigelimit: { isectid: sect[0], ivalue: sect[1] } }),
      };
    }),
    (sale) => sale.isaleid,
  ),
  mbuytournamenttimescf: Object.fromEntries(
    Object.entries(risingPrices).map(([kind, prices]) => [
      kind,
      { vbuytimes: prices.map((ishellmoney, i) => ({ ilun: i + 1, ishellmoney })) },
    ]),
  ),
  mlotterypoolallcscf: pools(),
}));

function pools() {
  const found: Record<number, { vpoolcf: object[] }> = {};
  for (const row of rows('t_lottery_pool')) {
    found[num(row.pool_id)] ??= { vpoolcf: [] };
    found[num(row.pool_id)].vpoolcf.push({
      iid: num(row.award_id),
      inums: num(row.award_num),
      icalcrate: num(row.rate),
      iifgold: num(row.gold),
      isortright: num(row.sort_right),
    });
  }
  return found;
}
