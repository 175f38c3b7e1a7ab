import type { KpiActiveDb, TCaveSpringActiveCF, TKpiActiveCF, TRankActiveCF } from '../../proto';
import * as proto from '../../proto';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../activitykinds';
import * as config from '../configdata';
import { DiffDaysOfUinxTime } from '../times';
import {
  getZoneOpenTime,
  isActiveCFinPutOnTime,
  isActiveCFinPutOnZone,
  isRunning,
  type Tagged,
  tagActivity,
} from './activitywindows';
import { getKpiActiveDBmap } from './owned';
import { getProfileDb } from './records';
import { getServerTime } from './time';

/**
 * Two families of activities that the server knows by numbers of its own: targets, exchanges and sales, of which the
 * player has a record each (KPI_ACTIVE_...), and rankings (SCORE_RANK_...). No number belongs to both.
 */

const kind = TIME_LIMIT_ACTIVITY_TYPE;

/**
 * 'reach': its awards wait for a number to be reached. 'strict': found by its number only when asked strictly.
 * 'forth': never found by its number.
 */
type Trait = 'reach' | 'strict' | 'forth';

const activities: readonly (readonly [kind: number, type: number, ...traits: Trait[]])[] = [
  [kind.WANTED_REACH_STANDARD_AWARD, proto.KPI_ACTIVE_LOTTERY_ADVANCED_WANTED, 'reach'],
  [kind.FLY_GLEDE_MISSION, proto.KPI_ACTIVE_FLYING_KITE_FLY, 'reach'],
  [kind.WARHAWK_ACTIVITY, proto.KPI_ACTIVE_CAVE_SPRING_SCORE, 'reach'],
  [kind.ITEM_EXCHANGE, proto.KPI_ACTIVE_ITEM_EXCHANGE],
  [kind.BLAST_YEAR_BEAST, proto.KPI_ACTIVE_YEAR_MONSTER],
  [kind.VIP_TIME_LIMIT_BUT_ITEM, proto.KPI_ACTIVE_VIP_BUY_ITEM],
  [kind.GENERAL_CALL, proto.KPI_ACTIVE_GENERAL_CALL, 'reach'],
  [kind.GENERAL_COMPOSE, proto.KPI_ACTIVE_GENERAL_COMPOSE, 'reach'],
  [kind.ADD_UP_RECHARGE, proto.KPI_ACTIVE_ADD_UP_RECHARGE, 'reach'],
  [kind.LUCKY_TURNTABLE, proto.KPI_ACTIVE_LUCKY_TURNTABLE, 'reach'],
  [kind.LUCKY_TURNTABLE_HIGH, proto.KPI_ACTIVE_LUCKY_TURNTABLE_HIGH, 'reach'],
  [kind.DOT_MORE_HAND, proto.KPI_ACTIVE_DOT_MORE_HAND, 'reach'],
  [kind.ACTIVE_REWARD_SYSTEM, proto.KPI_ACTIVE_REWARD_SYSTEM, 'reach'],
  [kind.KPI_ACTIVE_DIVINE, proto.KPI_ACTIVE_DIVINE, 'reach'],
  [kind.KPI_ACTIVE_SCORE_AWARD, proto.KPI_ACTIVE_SCORE_AWARD, 'reach'],
  [kind.CONSUME_REACH, proto.KPI_ACTIVE_ADD_UP_CONSUME, 'reach'],
  [kind.DIVINE_VIP_BUY_ITEM, proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM, 'strict'],
  [kind.KPI_ACTIVE_CONTINUE_LOGIN, proto.KPI_ACTIVE_CONTINUE_LOGIN, 'reach'],
  [kind.KPI_ACTIVE_LUCKY_EXCHANGE, proto.KPI_ACTIVE_LUCKY_EXCHANGE],
  [kind.KPI_ACTIVE_QUICK_KILL, proto.KPI_ACTIVE_QUICK_KILL, 'reach'],
  [kind.KPI_ACTIVE_SSR, proto.KPI_ACTIVE_SSR, 'reach'],
  [kind.KPI_ACTIVE_SKY_FALLING, proto.KPI_ACTIVE_SKY_FALLING, 'reach'],
  [kind.KPI_ACTIVE_VIP_ODDS_ITEM, proto.KPI_ACTIVE_VIP_ODDS_ITEM, 'strict'],
  [kind.KPI_ACTIVE_LIMIT_ODDS_ITEM, proto.KPI_ACTIVE_LIMIT_ODDS_ITEM],

  [kind.DARK_NIGHT_BATTLEFIELD_LEAGUE, proto.SCORE_RANK_CAVE_SPRING_LEAGUE],
  [kind.CAREER_DRAGON_TIGER_LIST, proto.SCORE_RANK_CAREER],
  [kind.GHOST_VALLEY_RANK, proto.SCORE_RANK_GHOST_VALLEY],
  [kind.SCORE_RANK_FIGHT_FIVE, proto.SCORE_RANK_FIGHT_FIVE],
  [kind.SCORE_RANK_FLYING_KITE_INCREASE, proto.SCORE_RANK_FLYING_KITE_INCREASE],
  [kind.SCORE_RANK_DOT_MORE_HAND, proto.SCORE_RANK_DOT_MORE_HAND],
  [kind.SCORE_RANK_BEAUTY_ALL_GLAMOUR, proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR],
  [kind.SCORE_RANK_LUCKY_TURNTABLE_HIGH, proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH, 'forth'],
  [kind.SCORE_RANK_QUICK_KILL, proto.SCORE_RANK_QUICK_KILL, 'forth'],
  [kind.SCORE_RANK_REWARD_SYSTEM, proto.SCORE_RANK_REWARD_SYSTEM, 'forth'],
  [kind.SCORE_RANK_LUCKY_TURNTABLE, proto.SCORE_RANK_LUCKY_TURNTABLE, 'forth'],
];
const byKind = new Map(activities.map((activity) => [activity[0], activity]));
const byType = new Map(activities.map((activity) => [activity[1], activity]));

// In a new zone's first week each day has a beauty, with a target and a ranking of her own.

const dailyTargets: readonly number[] = [
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIRST,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SECOND,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_THIRD,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FOUTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIFTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SIXTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SEVENTH,
];
const dailyRankings: readonly number[] = [
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_FIRST,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_SECOND,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_THIRD,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_FOUTH,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_FIFTH,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_SIXTH,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_SEVENTH,
];

/** Calendar days since the zone opened, from 0. */
export const getZoneDay = (): number => DiffDaysOfUinxTime(getZoneOpenTime(), getServerTime());

const getSingleDayBeautyLvlTaskSORPKey = (day: number): number | null => dailyTargets[day] ?? null;
const getSingleDayBeautyCharmRankSORPKey = (day: number): number | null => dailyRankings[day] ?? null;

/** The server's number for a tab's activity. */
export function getMainActivitySORPType(tab: number | string): number | null {
  const which = Number(tab);
  if (which === kind.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK) return getSingleDayBeautyLvlTaskSORPKey(getZoneDay());
  if (which === kind.SINGLE_DAY_BEAUTY_CHARM_RANK) return getSingleDayBeautyCharmRankSORPKey(getZoneDay());
  return byKind.get(which)?.[1] ?? null;
}

/** The tab of one of the server's numbers. `strict` also finds sales for VIPs and today's beauty. */
export function getKpiActiveKey(type: number, strict = false): number | null {
  if (strict && dailyTargets.includes(type)) {
    return dailyTargets[getZoneDay()] === type ? kind.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK : null;
  }
  const activity = byType.get(type);
  if (!activity || activity.includes('forth') || (!strict && activity.includes('strict'))) return null;
  return activity[0];
}

/** Whether its awards are for numbers reached. */
export const isKpiReachActive = (type: number): boolean =>
  dailyTargets.includes(type) || (byType.get(type)?.includes('reach') ?? false);

const rankingLists: readonly number[] = [
  kind.SCORE_RANK_FIGHT_FIVE,
  kind.SCORE_RANK_DOT_MORE_HAND,
  kind.SCORE_RANK_FLYING_KITE_INCREASE,
  kind.GHOST_VALLEY_RANK,
  kind.CAREER_DRAGON_TIGER_LIST,
  kind.DARK_NIGHT_BATTLEFIELD_LEAGUE,
];

export const isRankingListActive = (tab: number | string): boolean => rankingLists.includes(Number.parseInt(String(tab), 10));

const dailyGifts: Readonly<Record<number, number>> = {
  [proto.SCORE_RANK_DOT_MORE_HAND]: proto.DAILY_GIFT_DOT_MORE_HAND,
  [proto.SCORE_RANK_FLYING_KITE_INCREASE]: proto.DAILY_GIFT_FLYING_KITE_INCREASE,
  [proto.SCORE_RANK_GHOST_VALLEY]: proto.DAILY_GIFT_GHOST_VALLEY,
  [proto.SCORE_RANK_CAVE_SPRING_LEAGUE]: proto.DAILY_GIFT_CAVE_SPRING_LEAGUE,
};

/** The free gift that comes with a ranking; 0 for none. */
export const getDailyGiftActiveID = (type: number): number => dailyGifts[type] ?? 0;

// Targets, exchanges and sales

/** The player's part in one of them. */
export const getKpiActiveDB = (type: number | null): KpiActiveDb | null => (type !== null && getKpiActiveDBmap()?.[type]) || null;

function findRunning(type: number | null): Tagged<TKpiActiveCF> | null {
  const mine = getKpiActiveDB(type);
  const running = mine && type !== null && config.getmTypeKpiActiveCF(type)?.[mine.iactiveid];
  if (!running || !isActiveCFinPutOnZone(running) || !isActiveCFinPutOnTime(running)) return null;
  const tab = getKpiActiveKey(type, true);
  return tab === null ? null : tagActivity(running, tab, type);
}

/** All that run now, by their tabs; false when none does. */
export function isKpiActivePuttingOn(): Record<number, Tagged<TKpiActiveCF>> | false {
  const all: Record<number, Tagged<TKpiActiveCF>> = {};
  for (const type in getKpiActiveDBmap()) {
    const running = findRunning(Number(type));
    if (running) all[running.timeLimitActivityType as number] = running;
  }
  return Object.keys(all).length > 0 && all;
}

/** The activity of this tab while it runs. */
export const getKpiActiveCF = (tab: number | string): Tagged<TKpiActiveCF> | null => findRunning(getMainActivitySORPType(tab));

export const getActiveGeneralCompose = (): Tagged<TKpiActiveCF> | null => getKpiActiveCF(kind.GENERAL_COMPOSE);

const isWaiting = (award: proto.TScoreAward | undefined): boolean =>
  award !== undefined && award.igettimes <= 0 && award.ibuffpktid > 0;

/** Whether an award, the one at `index` or any, waits to be collected. */
export function isKpiReachActiveAvailableGet(type: number, index?: number): boolean {
  const awards = getKpiActiveDB(type)?.mscoreaward;
  if (index !== undefined) return isWaiting(awards?.[index + 1]);
  for (const tier in awards) if (isWaiting(awards[Number(tier)])) return true;
  return false;
}

const findGift = (tab: number, gift: number) => getKpiActiveCF(tab)?.vgift.findIndex(({ igiftid }) => igiftid === gift) ?? -1;

/** Place of a gift in the running exchange; -1 when it isn't offered. */
export const getItemExchangeActiveDBrecordIndex = (gift: number): number => findGift(kind.ITEM_EXCHANGE, gift);
export const getLuckyItemExchangeActiveDBrecordIndex = (gift: number): number => findGift(kind.KPI_ACTIVE_LUCKY_EXCHANGE, gift);

/** How often the gift at this place has been taken. */
export const getItemExchangeActiveDBrecord = (index: number): number =>
  getKpiActiveDB(proto.KPI_ACTIVE_ITEM_EXCHANGE)?.mrecord[index] ?? 0;
export const getLuckyItemExchangeActiveDBrecord = (index: number): number =>
  getKpiActiveDB(proto.KPI_ACTIVE_LUCKY_EXCHANGE)?.mrecord[index] ?? 0;

// Rankings

type RankingFilter = (ranking: TRankActiveCF | null) => unknown;

/** The ranking while it is shown, or, given a filter, whenever that accepts it. */
export function isRankActivePuttingOn(
  filter: RankingFilter | null | undefined,
  type: number | null,
): Tagged<TRankActiveCF> | null {
  if (type === null) return null;
  const id = getProfileDb()?.strankactivedb?.mrankacive[type];
  const rankings = config.getTypeRankActiveCF(type)?.mrankactivecf;
  if (id === undefined || !rankings) return null;
  const ranking: Tagged<TRankActiveCF> | null = rankings[id] ?? null;
  if (ranking) tagActivity(ranking, getKpiActiveKey(type), type);
  if (filter) return filter(ranking) ? ranking : null;
  return isActiveCFinPutOnTime(ranking);
}

export const isRankActiveCareerPuttingOn = (filter?: RankingFilter) => isRankActivePuttingOn(filter, proto.SCORE_RANK_CAREER);
export const isRankActiveFightPuttingOn = (filter?: RankingFilter) => isRankActivePuttingOn(filter, proto.SCORE_RANK_FIGHT_FIVE);
export const isRankActiveGhostValleyPuttingOn = (filter?: RankingFilter) =>
  isRankActivePuttingOn(filter, proto.SCORE_RANK_GHOST_VALLEY);

/** Whether the ranking still counts, so that going to where its score is won makes sense. */
export function isRankingActiveEnableGoTo(tab: number | string): boolean {
  const type = getMainActivitySORPType(tab);
  const ranking =
    type === proto.SCORE_RANK_CAVE_SPRING_LEAGUE ? isCaveSpringActivePuttingOn() : isRankActivePuttingOn(null, type);
  return ranking !== null && isRunning(ranking);
}

// The leagues' ranking of the dark-night battlefield

/** That of a group of zones; when it is over, the one that has followed it. */
export function getCaveSpringActiveOf(group?: number | string): TCaveSpringActiveCF | null {
  const first = config.getCaveSpringActiveCF(group);
  if (!first || getServerTime() <= first.iputofftime) return first;
  const all = Object.values(config.getConfDb('mCaveSpringActiveCF') ?? {});
  return all.find((each) => each.igroupid === first.igroupid && isActiveCFinPutOnTime(each)) ?? first;
}

/** The one of the group of zones to which the player's league belongs. */
export function getCaveSpringActiveCF(): TCaveSpringActiveCF | null {
  const zone = getProfileDb()?.stleagueselfdatadb?.stleaguedata?.izoneid ?? 0;
  const groups = config.getCaveSpringServerAllCF();
  for (const group in groups) {
    if (groups[Number(group)].vservers.includes(zone)) return getCaveSpringActiveOf(group);
  }
  return getCaveSpringActiveOf(0);
}

export const isCaveSpringActivePuttingOn = (): TCaveSpringActiveCF | null => isActiveCFinPutOnTime(getCaveSpringActiveCF());
