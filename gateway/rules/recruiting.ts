import {
  COMMCONF_DIVINE_FIVE_ELE_STONE_RATE,
  COMMCONF_DIVINE_FLOOR_NUM,
  COMMCONF_DIVINE_OPEN_LVL,
  COMMCONF_GENERAL_COLLECT_SORT,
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
  COMMCONF_PRIVILEGE_MAIL_ADVANCED_LOTTERY_COUNT,
  COMMCONF_WANTED_POSTER_OPEN_LV,
  GENERAL_GRADE_MYTH,
  GENERAL_GRID_BUY_TIMES,
  ITEMID_ADVANCED_WANTED,
  ITEMID_DIVINE_JADE,
  ITEMID_FIVE_ELE_STONE,
  ITEMID_FRIENDSHIP_LOTTERY,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_PRIMARY_WANTED,
  ITEMID_SHELL_MONEY,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_FIRE_WANTED,
  LOTTERY_FRIENDSHIP_POINT_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_OP_UPDATE,
  LOTTERY_PRIMARY_WANTED,
  LOTTERY_WATER_WANTED,
  LOTTERY_WOOD_WANTED,
  NotifyType_Collect_General,
  PRIVILEGE_MAIL_CATEGORY_ADVANCED_LOTTERY_SSR,
  type TCommAward,
  type TLotteryDb,
  type TLotteryParamIn,
  VIP_PRIVILEGE_CATEGORY_ADVANCED_LOTTERY_SSR,
  VIP_PRIVILEGE_CATEGORY_DIVINE_OPEN,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonAt, commonNumber, commonText } from '../conf/common';
import { risingPrice } from '../conf/shops';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { privilegeOf } from '../player/privileges';
import { recruited } from '../player/recruits';
import { pickWeighted, type Random } from '../store/random';
import { byKey, fields, num, type Row, rowsWith } from '../store/tables';
import { GENERAL_CAME, tellZone } from '../world/news';

/** States of an entry of the collection. */
const [AWARD_WAITS, AWARD_TAKEN] = [1, 2];

/** A wall of posters, or a bowl of oil. */
interface Draw {
  ticket: number;
  /** Tickets for one draw. */
  each: number;
  /** Player level from which it is open. */
  opens: string;
  deed: number;
  /** Seconds to the next free draw, by the free draws taken so far; the last one stays. */
  free: readonly string[];
  /** What comes along with every poster. */
  extras: readonly (readonly [id: number, count: number])[];
}

const wall = { each: 1, opens: COMMCONF_WANTED_POSTER_OPEN_LV, deed: Deed.poster } as const;
const divination: Draw = {
  ticket: ITEMID_DIVINE_JADE,
  each: 1,
  opens: COMMCONF_DIVINE_OPEN_LVL,
  deed: Deed.divine,
  free: [],
  extras: [],
};
const withBooks = (books: number, coins: number) =>
  [
    [ITEMID_GENERAL_EXP_STUFF, books],
    [ITEMID_MONEY, coins],
  ] as const;

const draws: Readonly<Record<number, Draw>> = {
  [LOTTERY_PRIMARY_WANTED]: {
    ...wall,
    ticket: ITEMID_PRIMARY_WANTED,
    free: [COMMCONF_LOTTERY_PRIMARY_WANTED_CD_FREE_INTERVAL],
    extras: withBooks(10, 200),
  },
  [LOTTERY_ADVANCED_WANTED]: {
    ...wall,
    ticket: ITEMID_ADVANCED_WANTED,
    free: [
      COMMCONF_LOTTERY_ADVANCED_WANTED_FIRST_CD_FREE_INTERVAL,
      COMMCONF_LOTTERY_ADVANCED_WANTED_SECOND_CD_FREE_INTERVAL,
      COMMCONF_LOTTERY_ADVANCED_WANTED_CD_FREE_INTERVAL,
    ],
    extras: withBooks(50, 1000),
  },
  [LOTTERY_FRIENDSHIP_POINT_WANTED]: {
    ...wall,
    ticket: ITEMID_FRIENDSHIP_LOTTERY,
    each: 10,
    free: [],
    extras: withBooks(20, 500),
  },
  [LOTTERY_WATER_WANTED]: divination,
  [LOTTERY_FIRE_WANTED]: divination,
  [LOTTERY_WOOD_WANTED]: divination,
};
const walls = [LOTTERY_PRIMARY_WANTED, LOTTERY_ADVANCED_WANTED, LOTTERY_FRIENDSHIP_POINT_WANTED];

/** Five-element stones that turn up beside a divination. */
const STONES = 5;
const TEN = 10;

/** The player's record of a draw, with the free one that has come due. */
function recordOf(player: Player, type: number): TLotteryDb {
  const record = player.touch('mlotterydb', type);
  const { free } = draws[type];
  record.itype = type;
  record.ilastfreetime ||= player.profile.icreateroletime;
  const wait = free[Math.min(record.ifreeyettimes, free.length - 1)];
  if (wait && !record.ifreetimes && player.now >= record.ilastfreetime + commonNumber(wait)) record.ifreetimes = 1;
  return record;
}

// Everybody needs a record for each wall, or the client can't show which draws are free.
everyMorning((player) => {
  for (const type of walls) recordOf(player, type);
});

// ---- the price

/** Shell money for one golden poster that lacks; for ten draws they are cheaper. */
function posterPrice(now: number, count: number): number {
  const price = commonNumber(COMMCONF_LOTTERY_ADVANCED_WANTED_SHELL_MONEY);
  if (count === 1) return price;
  const inEvent =
    now >= num(commonAt(COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN, now)) &&
    now < num(commonAt(COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END, now));
  const tenths = inEvent
    ? COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_DISCOUNT
    : COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_NOR_DISCOUNT;
  return (price * commonNumber(tenths)) / 10;
}

/** Shell money for one drop of oil that lacks, as in the shop. */
function oilPrice(): number {
  const sale = num(byKey('t_item').get(ITEMID_DIVINE_JADE)?.isaleid);
  return num(byKey('t_sale_item').get(sale)?.irawsalemoney) || fail('RET_NOTENOUGHITEM');
}

/** Takes the free draw, or tickets, and shell money for golden posters and oil that lack. */
function pay(player: Player, record: TLotteryDb, { ticket, each }: Draw, count: number): void {
  if (count === 1 && record.ifreetimes > 0) {
    record.ifreetimes--;
    record.ifreeyettimes++;
    record.ilastfreetime = player.now;
    return;
  }
  const needed = each * count;
  const lacking = Math.max(0, needed - player.count(ticket));
  const isForSale = ticket === ITEMID_ADVANCED_WANTED || ticket === ITEMID_DIVINE_JADE;
  if (!lacking || !isForSale) return player.charge(ticket, needed);
  const price = ticket === ITEMID_DIVINE_JADE ? oilPrice() : posterPrice(player.now, count);
  player.charge(ITEMID_SHELL_MONEY, Math.ceil(price * lacking));
  player.charge(ticket, needed - lacking);
}

// ---- what comes of it

const poolOf = (type: number): readonly Row[] => rowsWith('t_lottery_pool', 'pool_id', type);
const isHit = (row: Row): boolean => row.gold === '1';
const isLegend = (row: Row): boolean => num(byKey('t_general_base').get(num(row.award_id))?.grade) >= GENERAL_GRADE_MYTH;
const drawFrom = (pool: readonly Row[], random: Random): Row => pickWeighted(pool, (row) => num(row.rate), random)!;

/** Draws from the pool. Who has waited long enough, or divines in vain for long, meets somebody great. */
function draw(player: Player, record: TLotteryDb, count: number): Row[] {
  const { itype } = record;
  const { random } = player;
  const pool = poolOf(itype);
  // The first golden poster of all shows somebody great, though no legend, and nobody whom the player knows already.
  if (itype === LOTTERY_ADVANCED_WANTED && count === 1 && !record.ilifetimes) {
    const known = new Set(Object.values(player.login.mallgeneral).map(({ iid }) => iid));
    const great = pool.filter((row) => isHit(row) && !isLegend(row));
    const strangers = great.filter((row) => !known.has(num(row.award_id)));
    return [drawFrom(strangers.length ? strangers : great, random)];
  }
  const divines = draws[itype] === divination;
  const patience = divines ? commonNumber(COMMCONF_DIVINE_FLOOR_NUM) : Number.POSITIVE_INFINITY;
  // The bowls share one count towards the promised prize: going from one to another doesn't reset it.
  const waited = divines ? recordOf(player, LOTTERY_WATER_WANTED) : record;
  const drawn = Array.from({ length: count }, () => {
    const isDue = ++waited.ibasetimes >= patience;
    const row = drawFrom(isDue ? pool.filter(isHit) : pool, random);
    if (isHit(row)) waited.ibasetimes = 0;
    return row;
  });
  // The first ten golden posters torn down at once show somebody great, too.
  const notes = player.notes('posters', { ten: false });
  if (itype !== LOTTERY_ADVANCED_WANTED || count !== TEN || notes.ten) return drawn;
  notes.ten = true;
  if (!drawn.some(isHit)) drawn[TEN - 1] = drawFrom(pool.filter(isHit), random);
  return drawn;
}

/** Gives each on its own: like awards aren't added up, as everybody has a poster to himself. */
const give = (player: Player, awards: readonly (readonly [id: number, count: number])[]): TCommAward[] =>
  awards.flatMap(([id, count]) => {
    player.awards = [];
    player.award(id, count);
    return player.awards;
  });

const isPrivileged = (player: Player): boolean =>
  player.profile.stchargedb?.stprivilegemaildb?.mprivilege[PRIVILEGE_MAIL_CATEGORY_ADVANCED_LOTTERY_SSR] !== undefined ||
  privilegeOf(player, VIP_PRIVILEGE_CATEGORY_ADVANCED_LOTTERY_SSR) > 0;

/** The neighbours hear of the great ones. */
function announce(player: Player, rows: readonly Row[]): void {
  for (const row of rows) {
    const general = byKey('t_general_base').get(num(row.award_id));
    if (isHit(row) && general) tellZone(player, GENERAL_CAME, { general: general.name });
  }
}

/** Draws of other features, which go by rules of their own. */
export const otherDraws = new Map<
  number,
  (player: Player, request: TLotteryParamIn) => { stlotterydb: TLotteryDb; vawardlist?: object[] }
>();

commands({
  CMD_LOTTERY(player, request) {
    const { ioptype, itype, ilotterynums } = request;
    const other = ioptype !== LOTTERY_OP_UPDATE && otherDraws.get(itype);
    if (other) return other(player, request);
    const kind = draws[itype] ?? fail('NOT_BUILT');
    const record = recordOf(player, itype);
    if (ioptype === LOTTERY_OP_UPDATE) return { stlotterydb: record };
    if (ioptype !== LOTTERY_OP_LOTTERY || (ilotterynums !== 1 && ilotterynums !== TEN)) fail('RET_INVALIDPARAM');
    const isEarly = kind === divination && privilegeOf(player, VIP_PRIVILEGE_CATEGORY_DIVINE_OPEN) > 0;
    if (player.level < commonNumber(kind.opens) && !isEarly) fail('LEVEL_TOO_LOW');
    if (walls.includes(itype) && player.freeGrids() < ilotterynums) fail('ROSTER_FULL');
    pay(player, record, kind, ilotterynums);
    const drawn = draw(player, record, ilotterynums);
    const vawardlist = give(player, [
      ...drawn.map((row) => [num(row.award_id), num(row.award_num)] as const),
      ...kind.extras.map(([id, count]) => [id, count * ilotterynums] as const),
    ]);
    if (kind === divination) {
      const finds = drawn.filter(() => player.random() * 10_000 < commonNumber(COMMCONF_DIVINE_FIVE_ELE_STONE_RATE));
      vawardlist.push(...give(player, [[ITEMID_FIVE_ELE_STONE, finds.length * STONES]]));
    }
    record.ilifetimes += ilotterynums;
    record.iacmtimes += ilotterynums;
    announce(player, drawn);
    did(player, kind.deed, ilotterynums);
    if (itype === LOTTERY_ADVANCED_WANTED) did(player, Deed.goldPoster, ilotterynums);
    for (const row of drawn) recruited(player, num(row.award_id));
    return { stlotterydb: record, vawardlist };
  },

  /** The box beside the golden wall: full after so many posters, it lets one of the great ones out. */
  CMD_GET_PRIVILEGE_MAIL_LOTTERY_AWARD(player) {
    const record = recordOf(player, LOTTERY_ADVANCED_WANTED);
    const full = commonNumber(COMMCONF_PRIVILEGE_MAIL_ADVANCED_LOTTERY_COUNT);
    if (!isPrivileged(player) || record.iacmtimes < full) fail('RET_INVALIDPARAM');
    if (player.freeGrids() < 1) fail('ROSTER_FULL');
    record.iacmtimes -= full;
    const found = drawFrom(poolOf(LOTTERY_ADVANCED_WANTED).filter(isHit), player.random);
    announce(player, [found]);
    recruited(player, num(found.award_id));
    return { stlotterydb: record, vawardlist: give(player, [[num(found.award_id), num(found.award_num)]]) };
  },

  CMD_GENERAL_GRID_BUY(player, { itimes }) {
    const grids = player.touch('stgeneralgridinfo');
    for (let i = 0; i < Math.max(1, itimes); i++) {
      player.charge(ITEMID_SHELL_MONEY, risingPrice(GENERAL_GRID_BUY_TIMES, grids.ibuytimes) ?? fail('LIMIT_REACHED'));
      grids.ibuytimes++;
      grids.inormalgridnums += commonNumber(COMMCONF_GENERAL_GRID_SINGLE_BUY_NUMS);
    }
    return { stgeneralgridinfo: grids };
  },

  CMD_COLLECT_GENERAL_GET_AWARD(player, { icollectid }) {
    const { mcollectgeneral } = player.login;
    const [, award, count] = fields(commonText(COMMCONF_GENERAL_COLLECT_SORT)).find(([form]) => num(form) === icollectid) ?? [];
    if (!num(award) || mcollectgeneral[icollectid] === undefined) fail('RET_INVALIDPARAM');
    if (mcollectgeneral[icollectid] !== AWARD_WAITS) fail('ALREADY_TAKEN');
    mcollectgeneral[icollectid] = AWARD_TAKEN;
    player.changes.note(NotifyType_Collect_General, icollectid, AWARD_TAKEN);
    player.award(num(award), num(count));
    return {};
  },

  CMD_SET_GENERAL_SKIN(player, { igeneralinsid, shskinid }) {
    const general = player.general(igeneralinsid);
    if (shskinid && !player.login.mgeneralskin[1000 * general.iid + shskinid]) fail('RET_INVALIDPARAM');
    general.shskinid = shskinid;
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid) };
  },
});
