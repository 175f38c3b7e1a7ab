import {
  ATTR_CATEGORY_ALL,
  ATTR_CATEGORY_FIRE,
  ATTR_CATEGORY_WATER,
  ATTR_CATEGORY_WOOD,
  create,
  encodeText,
  KPI_ACTIVE_ADD_UP_CONSUME,
  KPI_ACTIVE_ADD_UP_RECHARGE,
  KPI_ACTIVE_CAVE_SPRING_SCORE,
  KPI_ACTIVE_CONTINUE_LOGIN,
  KPI_ACTIVE_DIVINE,
  KPI_ACTIVE_DOT_MORE_HAND,
  KPI_ACTIVE_FLYING_KITE_FLY,
  KPI_ACTIVE_GENERAL_CALL,
  KPI_ACTIVE_GENERAL_COMPOSE,
  KPI_ACTIVE_LOTTERY_ADVANCED_WANTED,
  KPI_ACTIVE_LUCKY_TURNTABLE,
  KPI_ACTIVE_LUCKY_TURNTABLE_HIGH,
  KPI_ACTIVE_QUICK_KILL,
  KPI_ACTIVE_REWARD_SYSTEM,
  KPI_ACTIVE_SCORE_AWARD,
  KPI_ACTIVE_SSR,
  KPI_ACTIVE_YEAR_MONSTER,
  type KpiActiveDb,
  KpiActiveDbSchema,
  NotifyType_Kpi,
  type TKpiActiveGiftCF,
  TScoreAwardSchema,
} from '../../src/proto';
import { charmDays } from '../conf/activities';
import { dayOf } from '../store/clock';
import { Deed, whenDone } from './deeds';
import { unpack } from './packets';
import type { Player } from './player';

/** Targets of the activity hub: deeds are counted while an edition runs, and rows that are reached can be collected. */

/** What each kind of target asks for. */
const wanted: Readonly<Record<number, number>> = {
  [KPI_ACTIVE_LOTTERY_ADVANCED_WANTED]: Deed.goldPoster,
  [KPI_ACTIVE_FLYING_KITE_FLY]: Deed.kite,
  [KPI_ACTIVE_CAVE_SPRING_SCORE]: Deed.darkNightScore,
  [KPI_ACTIVE_ADD_UP_RECHARGE]: Deed.charged,
  [KPI_ACTIVE_LUCKY_TURNTABLE]: Deed.wheel,
  [KPI_ACTIVE_LUCKY_TURNTABLE_HIGH]: Deed.greatWheel,
  [KPI_ACTIVE_DOT_MORE_HAND]: Deed.goldFinger,
  [KPI_ACTIVE_REWARD_SYSTEM]: Deed.bounty,
  [KPI_ACTIVE_DIVINE]: Deed.divine,
  [KPI_ACTIVE_SCORE_AWARD]: Deed.dailyScore,
  [KPI_ACTIVE_ADD_UP_CONSUME]: Deed.jadeSpent,
  [KPI_ACTIVE_CONTINUE_LOGIN]: Deed.logIn,
  [KPI_ACTIVE_QUICK_KILL]: Deed.quickKill,
  [KPI_ACTIVE_SSR]: Deed.ssr,
  [KPI_ACTIVE_GENERAL_COMPOSE]: Deed.compose,
  [KPI_ACTIVE_YEAR_MONSTER]: Deed.beastHurt,
  ...Object.fromEntries(charmDays.map((type) => [type, Deed.charmOfTheDay])),
};

/** The elements of generals, by the deed of calling one. */
const elements: Readonly<Record<number, number>> = {
  [Deed.recruitWater]: ATTR_CATEGORY_WATER,
  [Deed.recruitFire]: ATTR_CATEGORY_FIRE,
  [Deed.recruitWood]: ATTR_CATEGORY_WOOD,
};

/** The deeds that a kind of target counts. */
export const deedsFor = (type: number): number[] =>
  type === KPI_ACTIVE_GENERAL_CALL ? Object.keys(elements).map(Number) : [wanted[type] ?? []].flat();

const editionOf = (player: Player, type: number, { iactiveid }: KpiActiveDb) =>
  player.conf.mtypekpiactivecf[type]?.mkpiactivecf[iactiveid];

/** The client hears how a target stands. */
export const tell = (player: Player, type: number, record: KpiActiveDb): void =>
  player.changes.note(NotifyType_Kpi, type, encodeText(KpiActiveDbSchema, record));

type Counts = KpiActiveDb['mcurcount'];
type Rows = readonly TKpiActiveGiftCF[];

/** Each row counts an element; the one for all of them how many elements have come. */
function countCalls(counts: Counts, rows: Rows, element: number, times: number): void {
  for (const [i, { ionecount }] of rows.entries()) if (ionecount === element) counts[i + 1] = (counts[i + 1] ?? 0) + times;
  const met = rows.filter(({ ionecount }, i) => ionecount !== ATTR_CATEGORY_ALL && counts[i + 1]).length;
  for (const [i, { ionecount }] of rows.entries()) if (ionecount === ATTR_CATEGORY_ALL) counts[i + 1] = met;
}
/** A gift for each so many, up to a limit. */
function countGifts(counts: Counts, rows: Rows, done: number): void {
  for (const [i, { itotalcount, ionecount }] of rows.entries())
    counts[i + 1] = Math.min(ionecount, Math.floor(done / Math.max(1, itotalcount)));
}

whenDone((player, deed, times) => {
  for (const [key, record] of Object.entries(player.profile.stkpidb?.mstkpiactivedb ?? {})) {
    const type = Number(key);
    if (!deedsFor(type).includes(deed)) continue;
    const rows = editionOf(player, type, record)?.vgift ?? [];
    // Only days in a row are asked for.
    if (type === KPI_ACTIVE_CONTINUE_LOGIN && dayOf(record.ilastrefreshtime) < dayOf(player.now) - 1) record.icurcount = 0;
    record.ilastrefreshtime = player.now;
    record.icurcount += deed === Deed.charged ? times * player.perYuan : times;
    if (type === KPI_ACTIVE_GENERAL_CALL) countCalls(record.mcurcount, rows, elements[deed], times);
    if (type === KPI_ACTIVE_GENERAL_COMPOSE) countGifts(record.mcurcount, rows, record.icurcount);
    for (const [i, row] of rows.entries()) open(record, type, row, i + 1);
    tell(player, type, record);
  }
});

/** Opens the award of a row as often as it has been earned and not yet collected. */
function open(record: KpiActiveDb, type: number, row: TKpiActiveGiftCF, at: number): void {
  const { icurcount, mcurcount, mscoreaward, iround } = record;
  const own = mcurcount[at] ?? 0;
  const count = type === KPI_ACTIVE_GENERAL_CALL ? own : icurcount;
  const earned = type === KPI_ACTIVE_GENERAL_COMPOSE ? own : Number(count >= row.itotalcount);
  if (!earned) return;
  const award = (mscoreaward[at] ??= create(TScoreAwardSchema, { ipktid: row.igiftid }));
  // The year beast offers the same boxes again in each round, so earlier rounds are added.
  const before = type === KPI_ACTIVE_YEAR_MONSTER ? iround : 0;
  if (!award.igettimes) award.ibuffpktid = before + earned - award.ialreadytimes;
}

/** Whoever claims what he has had never heard of it: he is told how the record stands. False when he hasn't had it. */
export function recall(player: Player, type: number, at: number): boolean {
  const record = player.profile.stkpidb?.mstkpiactivedb[type];
  if (!record?.mscoreaward[at]?.ialreadytimes) return false;
  tell(player, type, record);
  return true;
}

/** Collects the award of a row, by its number from 1. One that can be earned again stays open. */
export function collect(player: Player, type: number, at: number): boolean {
  const record = player.profile.stkpidb?.mstkpiactivedb[type];
  const award = record?.mscoreaward[at];
  if (!record || !award || award.igettimes > 0 || award.ibuffpktid < 1) return false;
  const limit = type === KPI_ACTIVE_GENERAL_COMPOSE ? (editionOf(player, type, record)?.vgift[at - 1]?.ionecount ?? 1) : 1;
  unpack(player, award.ipktid, award.ibuffpktid);
  award.ialreadytimes += award.ibuffpktid;
  award.ibuffpktid = 0;
  if (award.ialreadytimes >= limit) award.igettimes = 1;
  tell(player, type, record);
  return true;
}
