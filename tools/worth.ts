import { Configuration } from '../gateway/conf';
import { commonNumber } from '../gateway/conf/common';
import { KEEPSAKE } from '../gateway/conf/items';
import { contentsOf } from '../gateway/player/packets';
import { byKey, fields, num, rows } from '../gateway/store/tables';
import * as proto from '../src/proto';

/** Worth in jade of things that jade can't buy, judged by their use or by their price elsewhere. */
const OTHERS: Readonly<Record<number, number>> = {
  [proto.ITEMID_SHELL_MONEY]: 1,
  17: 6,
  13: 0.5,
  14: 0.3,
  21: 100,
  22: 200,
  23: 300,
  25: 1,
  49: 0.5,
  50: 0.2,
  71: 3,
  72: 9,
};
const QUALITIES = [0, 1, 3, 8, 20, 40, 60];

/** These open a month of jade, or the better half of the war token. */
const UNLOCKS: ReadonlySet<number> = new Set([proto.ITEMID_MONTH_CARD, proto.ITEMID_BLACK_DRAGON_POINTS]);

const conf = new Configuration(0).whole(Date.UTC(2026, 2, 17) / 1000);

/** Coins are dearest to newcomers: the higher a level, the more of them the gold finger gives for a jade. */
const NEWCOMER = 20;
const VETERAN = rows('t_user_level').length;

/** The least jade that one of each thing costs somebody of a level, at the gold finger, in the city and in its shops. */
function pricesAt(level: number): ReadonlyMap<number, number> {
  const found = new Map([
    [proto.ITEMID_VIT, commonNumber(proto.COMMCONF_VIT_PRICE)],
    [proto.ITEMID_ENERGY, commonNumber(proto.COMMCONF_ENERGY_PRICE)],
  ]);
  const offer = (id: number, price: number) => found.set(id, Math.min(price, found.get(id) ?? price));
  for (const slot of fields(byKey('t_user_level').get(level)?.dotmore_hand)) {
    const [id, count, price] = slot.map(num);
    if (price) offer(id, price / count);
  }
  const coin = found.get(proto.ITEMID_MONEY) ?? 0;
  const currencies: Readonly<Record<number, number>> = { [proto.SHOP_PRICETYPE_SHELL]: 1, [proto.SHOP_PRICETYPE_TONGBEI]: coin };
  for (const { iitemid, iitemnum, irawsalemoney, ipricetype } of Object.values(conf.msaleitemcf))
    if (currencies[ipricetype]) offer(iitemid, (irawsalemoney * currencies[ipricetype]) / iitemnum);
  return found;
}
const prices: Readonly<Record<number, ReadonlyMap<number, number>>> = Object.fromEntries(
  [NEWCOMER, VETERAN].map((level) => [level, pricesAt(level)]),
);

/** What something is worth in jade to somebody of a level: never more than he can have it for. */
export function worthOf(id: number, count = 1, level = NEWCOMER): number {
  const price = prices[level].get(id) ?? Number.POSITIVE_INFINITY;
  const contents = contentsOf(id);
  if (contents.length > 1 || contents[0]?.[0] !== id) {
    const worths = contents.map(([thing, times]) => worthOf(thing, times, level));
    const sum = worths.reduce((total, worth) => total + worth, 0);
    // Of some packets everything comes out, of others one thing, chosen or not.
    const kind = num(byKey('t_item').get(id)?.shsubitemtype);
    const isRandom = kind === proto.ITEMSUBTYPE_SINGLERAND || kind === proto.ITEMSUBTYPE_COMBRAND;
    const worth = kind === proto.ITEMSUBTYPE_MULITSELECT_ONE ? Math.max(...worths) : isRandom ? sum / worths.length : sum;
    return Math.min(worth, price) * count;
  }
  if (OTHERS[id]) return OTHERS[id] * count;
  if (Number.isFinite(price)) return price * count;
  const general = byKey('t_general_base').get(id > 80_000 && id < 81_000 ? id - KEEPSAKE : id);
  const quality = QUALITIES[num(general?.quality)] ?? 0;
  if (general) return quality * count * (id > 80_000 ? 1 : num(general.chip_need));
  const costume = rows('t_sale_item').find((row) => num(row.iitemid) === id);
  return costume ? num(costume.irawsalemoney) * (num(costume.ipricetype) === proto.SHOP_PRICETYPE_SILK ? OTHERS[71] : 1) : 0;
}

interface Offer {
  readonly name: string;
  /** All in jade. A yuan buys ten of it, and for things that jade buys as well, as much as in the largest heap. */
  readonly price: number;
  /** What it brings at least, to a veteran who knows the cheapest way to the same things. */
  readonly worth: number;
  /** What a newcomer finds in it. */
  readonly most: number;
}

/** Jade for a yuan, when it is bought in heaps. */
const BULK = Math.max(
  ...conf.vchargecf.map(({ iskuid, ipresentmoney }) => {
    const { isendnum, ipaymoney } = conf.mskucf[iskuid];
    return (100 * (isendnum + ipresentmoney)) / ipaymoney;
  }),
);

/** What a veteran can pick himself beside the goods of some products. */
function picksOf(product: number): number {
  const packages = Object.values(conf.msurprisemadedetailcf).flatMap(({ vaward }) => vaward);
  const { vmadeaward1 = [], vmadeaward2 = [], vmadeaward3 = [] } = packages.find(({ iskuid }) => iskuid === product) ?? {};
  return [vmadeaward1, vmadeaward2, vmadeaward3].reduce(
    (sum, picks) => sum + Math.max(0, ...picks.map(({ iawardid, iawardnums }) => worthOf(iawardid, iawardnums, VETERAN))),
    0,
  );
}

const bagsOf = (type: number) => Object.values(conf.mtypekpiactivecf[type].mkpiactivecf)[0].vgift;

/** What is sold for money, and packs for jade. */
export function offers(): Offer[] {
  const weekly = [proto.KPI_ACTIVE_VIP_BUY_ITEM, proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM].flatMap(bagsOf);
  const favours = Object.values(conf.mlimittimegiftcf).filter(({ ishellmoney }) => ishellmoney > 0);
  // Whoever has the jade can have these again and again.
  const packs = new Map(weekly.map(({ igiftid, ionecount }) => [igiftid, ionecount]));
  for (const { igiftid, ishellmoney, ilimitbuynums } of favours) if (ilimitbuynums > 1) packs.set(igiftid, ishellmoney);
  const weigh = (id: number, count = 1) => ({ worth: worthOf(id, count, VETERAN), most: worthOf(id, count, NEWCOMER) });

  const sold = Object.values(conf.mskucf)
    .filter(({ ipaymoney, isendid }) => ipaymoney > 0 && !UNLOCKS.has(isendid))
    .map(({ iskuid, sskuname, ipaymoney, isendid, isendnum }) => {
      const { worth, most } = weigh(isendid, isendnum);
      const asJade = isendnum * (packs.get(isendid) ?? Number.POSITIVE_INFINITY);
      return {
        name: `${iskuid} ${sskuname}`,
        price: ((isendid === proto.ITEMID_SHELL_MONEY ? 10 : BULK) * ipaymoney) / 100,
        worth: Math.min(worth, asJade) + picksOf(iskuid),
        most,
      };
    });
  return [
    ...sold,
    ...favours.map(({ sname, ishellmoney, igiftid }) => ({ name: sname, price: ishellmoney, ...weigh(igiftid) })),
    ...[...weekly, ...bagsOf(proto.KPI_ACTIVE_VIP_ODDS_ITEM)].map(({ igiftid, ionecount, iflag }) => ({
      ...{ name: `VIP ${iflag}: ${byKey('t_item').get(igiftid)?.sitemname}`, price: ionecount, ...weigh(igiftid) },
    })),
  ].sort((a, b) => a.worth / a.price - b.worth / b.price);
}
