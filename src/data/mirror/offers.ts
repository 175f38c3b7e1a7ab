import type { LimitTimeGiftDb, TChargeDb } from '../../proto';
import * as proto from '../../proto';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../activitykinds';
import * as config from '../configdata';
import { DAY } from '../times';
import { findPutOn, getTargetEndTime, isActiveCFinPutOnZone, isRunning, reachActivePlayerLevelLimit } from './activitywindows';
import { type AwardEntry, extractPacketCF } from './awards';
import { getKpiActiveCF, getZoneDay } from './kpiactivities';
import { getProfileDb } from './records';
import { getServerTime } from './time';

/** What can be bought for money now. Each check answers the offer's configuration while it is on sale, else null. */

const kind = TIME_LIMIT_ACTIVITY_TYPE;

const getCharges = (): TChargeDb | null => getProfileDb()?.stchargedb ?? null;

const endOf = (offer: { iendtime: number } | null): number => offer?.iendtime ?? 0;

// Single purchases, each so many times

const findSale = (mine: { iactiveid: number } | undefined, tab: number) =>
  findPutOn(config.getSigChargeActiveCF(mine?.iactiveid), tab);

export const isSingleChargeActivePuttingOn = () => findSale(getCharges()?.stsigchargeactivedb, kind.SINGLE_CHARGE);
export const isLimitSingleChargeActivePuttingOn = () =>
  findSale(getCharges()?.stlimitsigchargeactivedb, kind.LIMIT_SINGLE_CHARGE);

/** The shop that comes with the wish call. */
export const isWishCallActivePuttingOn = () => findSale(getCharges()?.stlimitshopchargeactivedb, kind.LIMIT_SHOP);
export const isOpenLimitTimeActive = (): boolean => isWishCallActivePuttingOn() !== null;
export const limitTimeActiveEndTime = (): number => endOf(isWishCallActivePuttingOn());

/** The shop that comes with the treasure house. */
export const isTreasureHouseActivePuttingOn = () => findSale(getCharges()?.sttreasureshopchargeactivedb, kind.TREASURE_SHOP);
export const isOpenTreasureHouseActive = (): boolean => isTreasureHouseActivePuttingOn() !== null;
export const treasureHouseActiveEndTime = (): number => endOf(isTreasureHouseActivePuttingOn());

// Surprise gifts, and the two shops whose packages the player puts together

export const getSurpriseGiftCF = () =>
  findPutOn(config.getSurpriseGiftActivityCF(getProfileDb()?.stsurprisegiftdb?.iid), kind.SURPRISE_GIFT);
export const isOpenSurpriseGiftActive = (_tab?: number): boolean => getSurpriseGiftCF() !== null;
export const surpriseGiftActiveEndTime = (): number => endOf(getSurpriseGiftCF());
export const isSurpriseShopActivePuttingOn = () => config.getSurpriseMadeDetialActivityCF(getSurpriseGiftCF()?.imadeactiveid);

/** This one is open to everybody in its zones, whether or not the player has bought there. */
export function getSurpriseMadeCF() {
  const shops = config.getConfDb('mSurpriseMadeCF');
  for (const id in shops) {
    const open = findPutOn(shops[Number(id)], kind.SURPRISE_MADE_SHOP);
    if (open) return open;
  }
  return null;
}
export const isOpenSurpriseMadeActive = (_tab?: number): boolean => getSurpriseMadeCF() !== null;
export const surpriseMadeActiveEndTime = (): number => endOf(getSurpriseMadeCF());
export const isSurpriseMadeActivePuttingOn = () => config.getSurpriseMadeDetialActivityCF(getSurpriseMadeCF()?.imadeactiveid);

// Bags

export const isOpenSkyFallingActivity = (_tab?: number): boolean => getKpiActiveCF(kind.KPI_ACTIVE_SKY_FALLING) !== null;
export const isOpenLimitTimeBagActive = (_tab?: number): boolean => getKpiActiveCF(kind.KPI_ACTIVE_LIMIT_ODDS_ITEM) !== null;
export const limitTimeBagActiveEndTime = (): number => endOf(getKpiActiveCF(kind.KPI_ACTIVE_LIMIT_ODDS_ITEM));

// The VIP panel's own shops have no tab

export const isDailyGiftActivePuttingOn = () =>
  findPutOn(config.getDailyGiftActiveCF(getCharges()?.stdailygiftactivedb?.iactiveid), null);
export const isPrivilegShopActivePuttingOn = () =>
  findPutOn(config.getPrivilegShopActiveCF(getCharges()?.stprivilegemaildb?.iactiveid), null);

// New players and new zones

export const isNewPlayerChargePuttingOn = (): boolean =>
  config.getCommConf(proto.COMMCONF_SPROU_NEW_ACTIVE_SKU) !== '' &&
  getServerTime() < getTargetEndTime(proto.COMMCONF_SPROU_NEW_CONTINUE_DAY);

/** How often a new player has bought this product. */
export const getSproutNewActiveBoughtTimes = (sku: number | string): number =>
  getCharges()?.stsproutnewactivedb?.mrecord[Number(sku)] ?? 0;

/** Whether the zone is so new that today has gifts of its own. */
export function isNewZoneChargeOnline(): boolean {
  const days = config.getNewZoneLimitActvieCF(getCharges()?.stnewzonelimitactivedb?.iactiveid)?.vday;
  return Boolean(days?.[getZoneDay()]?.vgift.length);
}

// Gifts that appear when something has happened, for a short time

export type LimitedGift = LimitTimeGiftDb & {
  id: number;
  enableBuy: boolean;
  buyCount: number;
  overTime: number;
  status: number;
};

const checkIsTimeLimitActivityEnable = (id: number, bought: number, overTime: number, status: number): boolean =>
  bought < (config.getLimitTimeGiftCF(id)?.ilimitbuynums ?? 0) &&
  overTime > getServerTime() &&
  status === proto.TASK_STATUS_UNCOMPLETED;

export const checkIsTimeLimitTaskEnableBuy = checkIsTimeLimitActivityEnable;

const checkIsTimeLimitTaskEnable = (gift: LimitTimeGiftDb): boolean =>
  checkIsTimeLimitActivityEnable(gift.ilimitid, gift.icurcount, gift.iovertime, gift.istatus);

const getGifts = (): readonly LimitTimeGiftDb[] => getProfileDb()?.stlimittimedb?.vlimitgiftdb ?? [];

/** Gifts on offer, those that can still be bought first, the newest before the older; null when there are none. */
export function getInEffectTimeLimitActivityList(): LimitedGift[] | null {
  const now = getServerTime();
  const gifts = getGifts()
    .filter(({ iovertime }) => iovertime > now)
    .reverse()
    .map((gift) =>
      Object.assign(gift, {
        id: gift.ilimitid,
        enableBuy: checkIsTimeLimitTaskEnable(gift),
        buyCount: gift.icurcount,
        overTime: gift.iovertime,
        status: gift.istatus,
      }),
    );
  return gifts.length ? gifts.sort((a, b) => Number(b.enableBuy) - Number(a.enableBuy)) : null;
}

export function checkLimitTimeGiftIsInEffect(): boolean {
  const now = getServerTime();
  return getGifts().some(({ iovertime }) => iovertime > now);
}

/** One of them is the quick round of the camp. */
export function isFastIdleGiftActiveOnline(): boolean {
  const round = config.getCommConfInt(proto.COMMCONF_LIMIT_TIME_QUICK_KILL_SKU_ID);
  return getInEffectTimeLimitActivityList()?.some(({ id }) => config.getLimitTimeGiftCF(id)?.iskuid === round) ?? false;
}

/** A gift for the time spent online, to be shown by itself while it can be bought. */
export const checkHadLimitTimeOverOnline = (): number | undefined =>
  getGifts().find(
    (gift) =>
      checkIsTimeLimitTaskEnable(gift) &&
      config.getLimitTimeGiftCF(gift.ilimitid)?.icategory === proto.LIMIT_TIME_TRIG_OVER_ONLINE,
  )?.ilimitid;

// The first charge, in three stages

export function isSuperFirstChargeEnable(): boolean {
  const stages = getCharges()?.stsuperfirstchargedb?.msuperfirstchargedetail;
  return stages?.[proto.SUPER_FIRST_CHARGE_TYPE_THIRD]?.ifinishtime === 0;
}

/** What its first two stages give. */
export const getAllSuperFirstChargeAward = (): AwardEntry[] =>
  [proto.COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD, proto.COMMCONF_SUPER_FIRST_CHARGE_SECOND_AWARD]
    .flatMap((key) => config.getCommConf(key).split('|'))
    .flatMap((packet) => extractPacketCF(config.getConfigStruct('mpacketcfMap', packet)));

// The first charge of each day

/** From this much charged money on; what was given away doesn't count. */
const DAILY_FIRST_CHARGE = 60;

export function isdailyFirstChargeEnable(): boolean {
  const vip = getProfileDb()?.stvipdb;
  if (!vip || !reachActivePlayerLevelLimit() || vip.ishellmoney - vip.igiveshellmoney < DAILY_FIRST_CHARGE) return false;
  const today = getCharges()?.stdailyfirstchargedb;
  if (!today) return false;
  return today.istatus !== proto.AWARD_GET_STATUS_OVER || today.irefreshtime + DAY <= getServerTime();
}
export const isdailyFirstChargeAvaliable = (): boolean =>
  getCharges()?.stdailyfirstchargedb?.istatus === proto.AWARD_GET_STATUS_COMPLETED;

// Seven days of charging

const getSevenDays = () =>
  config.getCommConf(proto.COMMCONF_IS_CHARGE_OPEN) !== '0'
    ? config.getConfigStruct('mSevenChargeActiveCF', getCharges()?.stsevenchargeactivedb?.isevenactiveid)
    : null;

const OPEN = { isopen: true } as const;

export function isSevenDayChargeOpen(): typeof OPEN | false {
  const days = getSevenDays();
  return days && isActiveCFinPutOnZone(days) && isRunning(days) && reachActivePlayerLevelLimit() ? OPEN : false;
}

/** 0 outside its zones; null when there is none. */
export function getSevenDayChargeEndTime(): number | null {
  const days = getSevenDays();
  return days && (isActiveCFinPutOnZone(days) ? days.iendtime : 0);
}
