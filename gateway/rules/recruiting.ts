import {
  COMMCONF_DIVINE_OPEN_LVL,
  COMMCONF_GENERAL_GRID_SINGLE_BUY_NUMS,
  COMMCONF_LOTTERY_ADVANCED_WANTED_CD_FREE_INTERVAL,
  COMMCONF_LOTTERY_ADVANCED_WANTED_FIRST_CD_FREE_INTERVAL,
  COMMCONF_LOTTERY_ADVANCED_WANTED_SECOND_CD_FREE_INTERVAL,
  COMMCONF_LOTTERY_ADVANCED_WANTED_SHELL_MONEY,
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN,
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_DISCOUNT,
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END,
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_NOR_DISCOUNT,
  COMMCONF_LOTTERY_PRIMARY_WANTED_CD_FREE_INTERVAL,
  COMMCONF_WANTED_POSTER_OPEN_LV,
  GENERAL_GOLD_LVL,
  GENERAL_GRID_BUY_TIMES,
  ITEMID_ADVANCED_WANTED,
  ITEMID_DIVINE_JADE,
  ITEMID_FRIENDSHIP_LOTTERY,
  ITEMID_PRIMARY_WANTED,
  ITEMID_SHELL_MONEY,
  KPI_ACTIVE_DIVINE,
  KPI_ACTIVE_LOTTERY_ADVANCED_WANTED,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_FIRE_WANTED,
  LOTTERY_FRIENDSHIP_POINT_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_OP_UPDATE,
  LOTTERY_PRIMARY_WANTED,
  LOTTERY_WATER_WANTED,
  LOTTERY_WOOD_WANTED,
  type TLotteryDb,
} from '../../src/proto';
import { reached } from '../activities';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { risingPrice } from '../conf/shops';
import type { Player } from '../player';
import { pickWeighted } from '../random';
import { byKey, num, type Row, rowsWith } from '../tables';
import { Deed, did } from '../tasks';

interface Poster {
  ticket: number;
  /** Tickets for one draw. */
  each: number;
  /** Player level from which it hangs on the wall. */
  opens: string;
  deed: number;
  /** Seconds to the next free draw, by the free draws taken so far; the last one stays. */
  free: readonly string[];
}

const divination: Poster = { ticket: ITEMID_DIVINE_JADE, each: 1, opens: COMMCONF_DIVINE_OPEN_LVL, deed: Deed.divine, free: [] };

const posters: Readonly<Record<number, Poster>> = {
  [LOTTERY_PRIMARY_WANTED]: {
    ticket: ITEMID_PRIMARY_WANTED,
    each: 1,
    opens: COMMCONF_WANTED_POSTER_OPEN_LV,
    deed: Deed.poster,
    free: [COMMCONF_LOTTERY_PRIMARY_WANTED_CD_FREE_INTERVAL],
  },
  [LOTTERY_ADVANCED_WANTED]: {
    ticket: ITEMID_ADVANCED_WANTED,
    each: 1,
    opens: COMMCONF_WANTED_POSTER_OPEN_LV,
    deed: Deed.poster,
    free: [
      COMMCONF_LOTTERY_ADVANCED_WANTED_FIRST_CD_FREE_INTERVAL,
      COMMCONF_LOTTERY_ADVANCED_WANTED_SECOND_CD_FREE_INTERVAL,
      COMMCONF_LOTTERY_ADVANCED_WANTED_CD_FREE_INTERVAL,
    ],
  },
  [LOTTERY_FRIENDSHIP_POINT_WANTED]: {
    ticket: ITEMID_FRIENDSHIP_LOTTERY,
    each: 10,
    opens: COMMCONF_WANTED_POSTER_OPEN_LV,
    deed: Deed.poster,
    free: [],
  },
  [LOTTERY_WATER_WANTED]: divination,
  [LOTTERY_FIRE_WANTED]: divination,
  [LOTTERY_WOOD_WANTED]: divination,
};

/** The player's record of a poster, with the free draw that has come due. */
function posterOf(player: Player, type: number): TLotteryDb {
  const record = player.touch('mlotterydb', type);
  const { free } = posters[type]!;
  record.itype = type;
  record.ilastfreetime ||= player.profile.icreateroletime;
  const wait = free[Math.min(record.ifreeyettimes, free.length - 1)];
  if (wait && !record.ifreetimes && player.now >= record.ilastfreetime + commonNumber(wait)) record.ifreetimes = 1;
  return record;
}

/** Shell money for golden posters that lack; for ten draws they are cheaper. */
function priceOf(player: Player, posters: number, count: number): number {
  const price = commonNumber(COMMCONF_LOTTERY_ADVANCED_WANTED_SHELL_MONEY) * posters;
  if (count === 1) return price;
  const inEvent =
    player.now >= commonNumber(COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN) &&
    player.now < commonNumber(COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END);
  const tenths = inEvent
    ? COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_DISCOUNT
    : COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_NOR_DISCOUNT;
  return Math.ceil((price * commonNumber(tenths)) / 10);
}

/** Takes the price: the free draw, tickets, or shell money for the golden posters that lack. */
function pay(player: Player, record: TLotteryDb, { ticket, each }: Poster, count: number): void {
  if (count === 1 && record.ifreetimes > 0) {
    record.ifreetimes--;
    record.ifreeyettimes++;
    record.ilastfreetime = player.now;
    return;
  }
  const tickets = record.itype === LOTTERY_ADVANCED_WANTED ? Math.min(count, player.count(ticket)) : each * count;
  if (tickets < count) player.charge(ITEMID_SHELL_MONEY, priceOf(player, count - tickets, count));
  player.charge(ticket, tickets);
}

const isGold = (row: Row): boolean => num(byKey('t_general_base').get(num(row.award_id))?.quality) >= GENERAL_GOLD_LVL;

commands({
  CMD_LOTTERY(player, { ioptype, itype, ilotterynums }) {
    const poster = posters[itype] ?? fail('NOT_BUILT');
    const record = posterOf(player, itype);
    if (ioptype === LOTTERY_OP_UPDATE) return { stlotterydb: record };
    if (ioptype !== LOTTERY_OP_LOTTERY || (ilotterynums !== 1 && ilotterynums !== 10)) fail('RET_INVALIDPARAM');
    if (player.level < commonNumber(poster.opens)) fail('LEVEL_TOO_LOW');
    if (player.freeGrids() < ilotterynums) fail('ROSTER_FULL');
    pay(player, record, poster, ilotterynums);
    const pool = rowsWith('t_lottery_pool', 'pool_id', itype);
    const { random } = player;
    const drawn = Array.from({ length: ilotterynums }, () => pickWeighted(pool, (row) => num(row.rate), random)!);
    // Whoever tears down ten golden posters for the first time meets somebody great.
    const firstTen = itype === LOTTERY_ADVANCED_WANTED && ilotterynums === 10 && !player.notes('posters', { ten: false }).ten;
    if (firstTen && !drawn.some(isGold))
      drawn[9] = pickWeighted(pool.filter(isGold), (row) => num(row.rate), random) ?? drawn[9]!;
    if (firstTen) player.notes('posters', { ten: false }).ten = true;
    for (const row of drawn) player.award(num(row.award_id), num(row.award_num));
    record.ilifetimes += ilotterynums;
    record.iacmtimes += ilotterynums;
    did(player, poster.deed, ilotterynums);
    if (itype === LOTTERY_ADVANCED_WANTED) reached(player, KPI_ACTIVE_LOTTERY_ADVANCED_WANTED, ilotterynums);
    if (poster === divination) reached(player, KPI_ACTIVE_DIVINE, ilotterynums);
    return { stlotterydb: record };
  },

  CMD_GENERAL_GRID_BUY(player) {
    const grids = player.touch('stgeneralgridinfo');
    player.charge(ITEMID_SHELL_MONEY, risingPrice(GENERAL_GRID_BUY_TIMES, grids.ibuytimes) ?? fail('LIMIT_REACHED'));
    grids.ibuytimes++;
    grids.inormalgridnums += commonNumber(COMMCONF_GENERAL_GRID_SINGLE_BUY_NUMS);
    return { stgeneralgridinfo: grids };
  },
});
