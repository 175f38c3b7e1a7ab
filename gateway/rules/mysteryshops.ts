import {
  COMMCONF_MYSTERY_FAIR_COST_ITEM,
  COMMCONF_MYSTERY_FAIR_FREE_REFRESH_CD,
  COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX,
  COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM,
  COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION,
  COMMCONF_MYSTERY_SHOP_LEAGUE_REFRESH_MONEY,
  COMMCONF_MYSTERY_SHOP_REFRESH_MONEY,
  create,
  ITEM_ALREADY_BUY,
  ITEM_CAN_BUY,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_SHELL_MONEY,
  MYSTERY_SHOP_OP_REFRESH,
  MYSTERY_SHOP_OP_UPDATE,
  MYSTERY_SHOP_TYPE_FAIR,
  MYSTERY_SHOP_TYPE_LEAGUE,
  MYSTERY_SHOP_TYPE_MAIN,
  type TMysteryShopDB,
  TMysteryShopDBSchema,
  TMysteryShopItemDBSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { asTimePasses, everyMorning } from '../player/daily';
import type { Player } from '../player/player';
import { isToday, MIDNIGHT } from '../store/clock';
import { pickWeighted, randomFrom, seedOf } from '../store/random';
import { list, num, rows } from '../store/tables';
import { currencyOf } from './shops';

/** Figures of 折: of ten parts so many are paid. Most goods have none. */
const DISCOUNTS = [
  { tenths: 0, weight: 14 },
  { tenths: 9, weight: 2 },
  { tenths: 8, weight: 3 },
  { tenths: 7, weight: 1 },
] as const;
/** Refreshes that the fair sells in a day. */
const FAIR_REFRESHES = 20;

interface Kind {
  /** Goods on the shelves. */
  readonly size: number;
  /** Item and count that other goods cost. */
  readonly price: () => readonly [item: number, count: number];
  /** Whether the shop has new goods by itself by now. */
  readonly isDue?: (shop: TMysteryShopDB, now: number) => boolean;
}

const kinds: Readonly<Record<number, Kind>> = {
  [MYSTERY_SHOP_TYPE_MAIN]: {
    size: 16,
    price: () => [ITEMID_SHELL_MONEY, commonNumber(COMMCONF_MYSTERY_SHOP_REFRESH_MONEY)],
    isDue: (shop, now) =>
      !shop.ifreerefreshnums && now >= shop.ilastrefreshtime + commonNumber(COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION),
  },
  [MYSTERY_SHOP_TYPE_LEAGUE]: {
    size: 8,
    price: () => [ITEMID_LEAGUE_SHOP_MONEY, commonNumber(COMMCONF_MYSTERY_SHOP_LEAGUE_REFRESH_MONEY)],
    isDue: (shop, now) => !isToday(shop.ilastrefreshtime, now, MIDNIGHT),
  },
  [MYSTERY_SHOP_TYPE_FAIR]: {
    size: 6,
    price: () => [commonNumber(COMMCONF_MYSTERY_FAIR_COST_ITEM), commonNumber(COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM)],
  },
};

/** Lays out other goods, none of them twice. */
function restock(player: Player, shop: TMysteryShopDB): void {
  // The shops have random numbers of their own, so that they don't change what the player draws elsewhere.
  const laid = player.notes('mysteryshops', { laid: 0 });
  const random = randomFrom(seedOf(player.key, player.gateway.seed, 'mysteryshops', laid.laid++));
  const pool = new Set(rows('t_mystery_goods').filter((row) => list(row.shops).includes(shop.itype)));
  shop.mmysteryshopitemlist = {};
  for (let place = 1; place <= kinds[shop.itype].size; place++) {
    const row = pickWeighted([...pool], ({ weight }) => num(weight), random);
    if (!row) break;
    pool.delete(row);
    const { tenths } = pickWeighted(DISCOUNTS, ({ weight }) => weight, random)!;
    shop.mmysteryshopitemlist[place] = create(TMysteryShopItemDBSchema, {
      iid: num(row.id),
      iitemid: num(row.iitemid),
      iitemnum: num(row.iitemnum),
      ipricetype: num(row.ipricetype),
      iprice: Math.ceil((num(row.iprice) * (tenths || 10)) / 10),
      idiscount: tenths,
      istatus: ITEM_CAN_BUY,
    });
  }
}

export function shopOf(player: Player, itype: number): TMysteryShopDB {
  if (!kinds[itype]) fail('RET_INVALIDPARAM');
  const shops = player.profile.mstmysteryshopdb;
  if (!shops[itype]) {
    // Whoever finds the travelling fair begins with all of its free refreshes.
    const ofFair = itype === MYSTERY_SHOP_TYPE_FAIR && commonNumber(COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX);
    const free = itype === MYSTERY_SHOP_TYPE_LEAGUE ? 0 : ofFair || 1;
    shops[itype] = create(TMysteryShopDBSchema, {
      itype,
      ilastrefreshtime: player.now,
      ifreerefreshnums: free,
      idayrefreshremainnum: itype === MYSTERY_SHOP_TYPE_FAIR ? FAIR_REFRESHES : 0,
    });
    restock(player, shops[itype]);
  }
  return shops[itype];
}

/** At the fair a free refresh comes back with every full cooldown, until it holds all it can. */
asTimePasses((player) => {
  for (const itype in kinds) shopOf(player, Number(itype));
  const fair = shopOf(player, MYSTERY_SHOP_TYPE_FAIR);
  const [most, cooldown] = [COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX, COMMCONF_MYSTERY_FAIR_FREE_REFRESH_CD].map(commonNumber);
  const gained = Math.floor((player.now - fair.ilastrefreshtime) / cooldown!);
  if (gained < 1 || fair.ifreerefreshnums >= most!) return;
  fair.ifreerefreshnums = Math.min(most!, fair.ifreerefreshnums + gained);
  fair.ilastrefreshtime += gained * cooldown!;
});

/** Each day begins with a free refresh in the shop, and the fair sells as many as the day before. */
everyMorning((player) => {
  const [shop, fair] = [MYSTERY_SHOP_TYPE_MAIN, MYSTERY_SHOP_TYPE_FAIR].map((itype) => shopOf(player, itype));
  shop!.ifreerefreshnums = 1;
  fair!.idayrefreshremainnum = FAIR_REFRESHES;
});

/** Takes a refresh that the player has for nothing; false when there is none. */
function takeFree(player: Player, shop: TMysteryShopDB): boolean {
  if (!shop.ifreerefreshnums) return false;
  // The fair counts from the moment at which it was last full.
  const isFull = shop.ifreerefreshnums >= commonNumber(COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX);
  if (shop.itype === MYSTERY_SHOP_TYPE_FAIR && isFull) shop.ilastrefreshtime = player.now;
  shop.ifreerefreshnums--;
  return true;
}

/** The player wants other goods now. */
function refresh(player: Player, shop: TMysteryShopDB): void {
  if (!takeFree(player, shop)) {
    const isFair = shop.itype === MYSTERY_SHOP_TYPE_FAIR;
    if (isFair && shop.idayrefreshremainnum < 1) fail('LIMIT_REACHED');
    player.charge(...kinds[shop.itype].price());
    if (isFair) shop.idayrefreshremainnum--;
  }
  if (shop.itype !== MYSTERY_SHOP_TYPE_FAIR) shop.ilastrefreshtime = player.now;
  restock(player, shop);
}

/** What has fallen due: new goods that come by themselves, or a free refresh of the fair. */
function update(player: Player, shop: TMysteryShopDB): void {
  if (shop.itype === MYSTERY_SHOP_TYPE_FAIR) {
    if (!takeFree(player, shop)) fail('LIMIT_REACHED');
  } else {
    if (!kinds[shop.itype].isDue!(shop, player.now)) return;
    shop.ilastrefreshtime = player.now;
  }
  restock(player, shop);
}

commands({
  CMD_REFRESH_MYSTERY_SHOP_ITEM_LIST(player, { ioptype, itype }) {
    const shop = shopOf(player, itype);
    if (ioptype === MYSTERY_SHOP_OP_REFRESH) refresh(player, shop);
    if (ioptype === MYSTERY_SHOP_OP_UPDATE) update(player, shop);
    return { stmysteryshopdb: shop };
  },
  /** A place on the shelves is sold whole, and once. */
  CMD_BUY_MYSTERY_SHOP_ITEM(player, { itype, iitemindex, iitemid, iitemnum }) {
    const shop = shopOf(player, itype);
    const goods = shop.mmysteryshopitemlist[iitemindex] ?? fail('RET_INVALIDPARAM');
    // The shelves may have changed since the player looked.
    if (goods.iitemid !== iitemid || goods.iitemnum !== iitemnum) fail('GOODS_CHANGED');
    if (goods.istatus !== ITEM_CAN_BUY) fail('LIMIT_REACHED');
    player.charge(currencyOf(goods.ipricetype), goods.iprice);
    player.deliver(goods.iitemid, goods.iitemnum);
    goods.istatus = ITEM_ALREADY_BUY;
    return { stmysteryshopdb: shop };
  },
});
