import { Configuration } from '../gateway/conf';
import { contentsOf } from '../gateway/player/packets';
import { byKey, num, rows } from '../gateway/store/tables';
import * as proto from '../src/proto';

/** Jade for things that aren't sold for any, by what they do or cost elsewhere. */
const OTHERS: Readonly<Record<number, number>> = {
  [proto.ITEMID_SHELL_MONEY]: 1,
  1: 0.001,
  16: 0.04,
  27: 0.04,
  17: 6,
  13: 0.5,
  14: 0.3,
  21: 100,
  22: 200,
  23: 300,
  25: 1,
  35: 10,
  49: 0.5,
  50: 0.2,
  71: 3,
  72: 9,
  4101: 1,
  4102: 3,
  4103: 9,
  4104: 15,
  4105: 25,
};
const QUALITIES = [0, 1, 3, 8, 20, 40, 60];

/** These open a month of jade, or the better half of the war token. */
const UNLOCKS: ReadonlySet<number> = new Set([proto.ITEMID_MONTH_CARD, proto.ITEMID_BLACK_DRAGON_POINTS]);

/** What something is worth in jade. */
export function worthOf(id: number, count = 1): number {
  const contents = contentsOf(id, count);
  if (contents.length > 1 || contents[0]?.[0] !== id) {
    const worths = contents.map(([thing, times]) => worthOf(thing, times));
    const sum = worths.reduce((total, worth) => total + worth, 0);
    // Of some packets everything comes out, of others one thing, chosen or not.
    const kind = num(byKey('t_item').get(id)?.shsubitemtype);
    if (kind === proto.ITEMSUBTYPE_MULITSELECT_ONE) return Math.max(...worths);
    return kind === proto.ITEMSUBTYPE_SINGLERAND || kind === proto.ITEMSUBTYPE_COMBRAND ? sum / worths.length : sum;
  }
  if (OTHERS[id]) return OTHERS[id] * count;
  const sale = rows('t_sale_item').find((row) => num(row.iitemid) === id && num(row.ishoptype) === 1 && row.ipricetype === '1');
  if (sale) return (num(sale.irawsalemoney) / num(sale.iitemnum)) * count;
  const general = byKey('t_general_base').get(id > 80_000 && id < 81_000 ? id - 60_000 : id);
  const quality = QUALITIES[num(general?.quality)] ?? 0;
  if (general) return quality * count * (id > 80_000 ? 1 : num(general.chip_need));
  const costume = rows('t_sale_item').find((row) => num(row.iitemid) === id);
  return costume ? num(costume.irawsalemoney) * (num(costume.ipricetype) === proto.SHOP_PRICETYPE_SILK ? OTHERS[71] : 1) : 0;
}

interface Offer {
  readonly name: string;
  /** Both in jade; a yuan buys ten of it. */
  readonly price: number;
  readonly worth: number;
}

/** What is sold for money, and packs for jade. */
export function offers(): Offer[] {
  const conf = new Configuration(0).whole(Date.UTC(2026, 2, 17) / 1000);
  const sold = Object.values(conf.mskucf)
    .filter(({ ipaymoney, isendid }) => ipaymoney > 0 && !UNLOCKS.has(isendid))
    .map(({ iskuid, sskuname, ipaymoney, isendid, isendnum }) => ({
      ...{ name: `${iskuid} ${sskuname}`, price: ipaymoney / 10, worth: worthOf(isendid, isendnum) },
    }));
  const favours = Object.values(conf.mlimittimegiftcf)
    .filter(({ ishellmoney }) => ishellmoney > 0)
    .map(({ sname, ishellmoney, igiftid }) => ({ name: sname, price: ishellmoney, worth: worthOf(igiftid) }));
  const bags = [proto.KPI_ACTIVE_VIP_BUY_ITEM, proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM, proto.KPI_ACTIVE_VIP_ODDS_ITEM].flatMap(
    (type) =>
      Object.values(conf.mtypekpiactivecf[type].mkpiactivecf)[0].vgift.map(({ igiftid, ionecount, iflag }) => ({
        ...{ name: `VIP ${iflag}: ${byKey('t_item').get(igiftid)?.sitemname}`, price: ionecount, worth: worthOf(igiftid) },
      })),
  );
  return [...sold, ...favours, ...bags].sort((a, b) => a.worth / a.price - b.worth / b.price);
}
