import {
  COMMCONF_PVE_IDLE_INTERVAL,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_REWARD_POINTS,
  ITEMID_USER_EXP,
  type TPveIdleDb,
  VIP_PRIVILEGE_CATEGORY_PVE_IDLE_AWARD,
  VIP_PRIVILEGE_CATEGORY_PVE_IDLE_EXTRA_TIME,
} from '../../proto';
import { configDb, getCommConf, getCommConfInt, getConfigStruct, getMaxExp, getNumberValue, getStringValue } from '../configdata';
import { screens } from '../screens';
import { DAY, HOUR, MINUTE } from '../times';
import { getItemCount } from './items';
import { getCurrentLv, getVipExtraNum } from './profile';
import { getProfileDb } from './records';
import { getServerTime } from './time';

/**
 * Idle income: the chosen chapter brings in so much for each interval, until the store is full.
 * Everything is worked out anew at each call, so that it grows with the server's clock.
 */

/** What a land brings in, in the order in which it is always shown, and the columns that say how much. */
export const outputColumns = [
  [ITEMID_MONEY, 'money'],
  [ITEMID_USER_EXP, 'user_exp'],
  [ITEMID_GENERAL_EXP_STUFF, 'general_exp'],
  [ITEMID_LVL_EXP_EQUIPMENT, 'equipment_exp'],
] as const;

const getPveIdleDB = (): TPveIdleDb | null => getProfileDb()?.stpveidledb ?? null;

/** The chapter that brings the income; 0 for none. */
export const getCurIdle = (): number => getPveIdleDB()?.icuridlemap ?? 0;
/** Server time at which the idling began. */
export const getIdleTime = (): number => getPveIdleDB()?.iidletime ?? 0;
export const getLastAwardTime = (): number => getPveIdleDB()?.ilastawardtime ?? 0;

/**
 * Small gifts are counted for the first land, or another one. Of what lands yield, they bring more as the player's own yields
 * more, where the server pays them so.
 */
export function grown(id: number, count: number, land = 1): number {
  if (getCommConf('gifts_grow') !== '1') return count;
  const column = outputColumns.find(([output]) => output === id)?.[1];
  const rateIn = (chapter: number) => (column && getNumberValue('pvemap', chapter, column)) || 0;
  const [own, first] = [rateIn(Math.max(land, getCurIdle())), rateIn(land)];
  return getCurIdle() && first ? Math.floor((count * own) / first) : count;
}

// What the server has put into the store already

const getPveIMoney = (): number => getPveIdleDB()?.imoney ?? 0;
const getPveUserExp = (): number => getPveIdleDB()?.iuserexp ?? 0;
const getGeneralExp = (): number => getPveIdleDB()?.igeneralexp ?? 0;
const getEquipmentExp = (): number => getPveIdleDB()?.iequipmentexp ?? 0;

// What campaign fights have added

const getPveDropIMoney = (): number => getPveIdleDB()?.ipvemoney ?? 0;
const getPveDropGeneralExp = (): number => getPveIdleDB()?.ipvegeneralexp ?? 0;
const getPveDropEquipmentExp = (): number => getPveIdleDB()?.ipveequipmentexp ?? 0;
/** Things found on the road: how many, by item id. */
export const getDropItem = (): TPveIdleDb['mdropitem'] | null => getPveIdleDB()?.mdropitem ?? null;

const LEVELS_PER_HOUR = 20;

/** Seconds until the store is full: 12 hours, growing to 16 with the player's level. */
export const getMaxPveIdleTime = (level: number): number => HOUR * (12 + Math.min(4, Math.floor(level / LEVELS_PER_HOUR)));

/** The same with what the VIP level adds. */
export const getStoreTime = (): number =>
  getMaxPveIdleTime(getCurrentLv()) + MINUTE * getVipExtraNum(VIP_PRIVILEGE_CATEGORY_PVE_IDLE_EXTRA_TIME);

/** Seconds after which the income grows. */
export const getIdleInterval = (): number => getCommConfInt(COMMCONF_PVE_IDLE_INTERVAL) || 5;

const rateColumns = ['money', 'user_exp', 'general_exp', 'equipment_exp'];
const getRate = (output: number): number => getNumberValue('pvemap', getCurIdle(), rateColumns[output]) || 0;

/** What VIP level and career make of the income. */
export const getIdleFactor = (): number =>
  (getVipExtraNum(VIP_PRIVILEGE_CATEGORY_PVE_IDLE_AWARD) + getCareerPveIdleAddNum()) / 100 + 1;

/** Coins, then experience of the player, of generals and of equipment. */
interface IdleAward {
  itempicid: readonly number[];
  itemNum: number[];
  /** With a full store. */
  maxItemNum: number[];
  /** What the server has credited so far. */
  beforeItemNum: number[];
}

const outputs = [ITEMID_MONEY, ITEMID_USER_EXP, ITEMID_GENERAL_EXP_STUFF, ITEMID_LVL_EXP_EQUIPMENT] as const;

export function getPveIdleAwardData(): IdleAward {
  const now = getServerTime();
  const begin = getIdleTime();
  const full = getStoreTime();
  const interval = getIdleInterval();
  const factor = getIdleFactor();
  const lastAward = getLastAwardTime();
  // If idling began before the store was emptied, only the rest of the store's time counts.
  const left = lastAward + full - begin;
  const most = Math.floor((now - lastAward >= full && left > 0 ? left : full) / interval);
  const idled = getCurIdle() === 0 || left <= 0 ? 0 : Math.floor(Math.min(Math.max(now - begin, 0), full) / interval);
  const beforeItemNum = [
    getPveIMoney() + getPveDropIMoney(),
    getPveUserExp(),
    getGeneralExp() + getPveDropGeneralExp(),
    getEquipmentExp() + getPveDropEquipmentExp(),
  ];
  return {
    itempicid: outputs,
    itemNum: beforeItemNum.map((before, i) => Math.floor(idled * getRate(i) * factor) + before),
    maxItemNum: beforeItemNum.map((before, i) => Math.floor(most * getRate(i) * factor) + before),
    beforeItemNum,
  };
}

/** Points for the bounty board that so much idling brings; an interval may bring a part of one. */
const getIdlePoints = (seconds: number): number =>
  Math.floor(Math.floor(seconds / getIdleInterval()) * (Number(getStringValue('pvemap', getCurIdle(), 'reward_points')) || 0));

/** The bounty board. */
const REWARD_SYSTEM = 516;

/** Whether collecting `seconds` of income would bring more bounty points than the player can hold. */
export function checkPveRewardScoreReachLimit(seconds: number): boolean {
  if (!screens.isFeatureOpen(REWARD_SYSTEM)) return false;
  const points = getIdlePoints(seconds);
  const limit = getConfigStruct('mitemcfMap', ITEMID_REWARD_POINTS)?.iheapsize || Number.POSITIVE_INFINITY;
  return points + getItemCount(ITEMID_REWARD_POINTS) > limit;
}

/** Experience from the beginning of the present level to the end of the target level. */
function getMaxExpToTargetLv(target: number): number {
  let exp = 0;
  for (let level = getCurrentLv(); level <= target; level++) exp += getMaxExp(level) || 0;
  return exp;
}

/** No player is told to wait longer than this; it also stands for an income of nothing. */
const LONGEST_WAIT = 99 * DAY;

/** Seconds of idling that still lack to the next level, or to the end of the target level; 0 when nothing does. */
export function getIdleToNextLvTime(target?: number): number {
  const need = target === undefined ? getMaxExp(getCurrentLv()) : getMaxExpToTargetLv(target);
  const missing = need - (getProfileDb()?.iexp ?? 0) - getPveIdleAwardData().itemNum[1];
  if (missing <= 0) return 0;
  const perInterval = Math.floor(getRate(1) * getIdleFactor());
  return Math.min(LONGEST_WAIT, Math.ceil(missing / perInterval) * getIdleInterval());
}

/** Percent that the career adds. */
function getCareerPveIdleAddNum(): number {
  const level = getProfileDb()?.stcareerdb?.icareerlv ?? 0;
  return configDb.vCareerPrivilegeCF?.[level - 1]?.mprivilege[VIP_PRIVILEGE_CATEGORY_PVE_IDLE_AWARD] ?? 0;
}
