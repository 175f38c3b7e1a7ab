import { getCommConfInt, getConfigStruct, getDragonPassCF } from '../../data/configdata';
import {
  extractPacketCF,
  getGuideValue,
  getItemCount,
  getKpiActiveDB,
  getLoginDataOut,
  getProfileDb,
  getVip,
  sessionState,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { isInToday } from '../../data/times';
import {
  AWARD_GET_STATUS_COMPLETED,
  COMMCONF_BLACK_DRAGON_EXP,
  DAILY_GIFT_DRAGON_PASS,
  ITEMID_BLACK_DRAGON_POINTS,
  KPI_ACTIVE_VIP_ODDS_ITEM,
  SUPER_FIRST_CHARGE_TYPE_FIRST,
  SUPER_FIRST_CHARGE_TYPE_SECOND,
  type TDragonPassCF,
  type TDragonPassDb,
} from '../../proto';
import { isGiftFree } from './freegifts';

/** Awards of what the player has paid for, or of having paid, that wait to be collected. */

const charges = () => getProfileDb()?.stchargedb;

const waits = (status: number | undefined): boolean => status === AWARD_GET_STATUS_COMPLETED;
const anyWaits = (states: { [id: number]: number } | undefined): boolean => Object.values(states ?? {}).some(waits);

// ---- the first charges

export const firstChargeActive = (): boolean => waits(getProfileDb()?.ifirstchargeawardstatus);

/** From this much charged on, the player should know that there is a second stage. */
const SECOND_STAGE_NEWS = 6;

/** 0 asks for the first stage, 1 for the second, nothing for both. */
export function isSuperFirstChargeGotAward(which?: number): boolean {
  const stages = charges()?.stsuperfirstchargedb?.msuperfirstchargedetail;
  const first = () => anyWaits(stages?.[SUPER_FIRST_CHARGE_TYPE_FIRST]?.mawardstatus);
  const second = () => {
    const stage = stages?.[SUPER_FIRST_CHARGE_TYPE_SECOND];
    const isNews = (stage?.icurval ?? 0) >= SECOND_STAGE_NEWS && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_SUPERCHARGE);
    return anyWaits(stage?.mawardstatus) || isNews;
  };
  if (which === 0) return first();
  return which === 1 ? second() : first() || second();
}

// ---- the level fund and month cards

export function levelFundHarvestable(): boolean {
  const fund = charges()?.stlevelfundactivedb;
  return Boolean(fund?.iactivetime) && Object.values(fund!.mstatus).some(({ istatus }) => waits(istatus));
}

/** Each card pays once a day for as long as it lasts. */
export function checkMonthCardAward(): boolean {
  const cards = getLoginDataOut('stvipcarddb');
  if (!cards) return false;
  const isDue = (left: number, last: number) => left > 0 && !isInToday(last);
  return isDue(cards.iallgetnums, cards.ilastgetmoneytime) || isDue(cards.iallsupremegetnums, cards.ilastsupremegetmoneytime);
}

// ---- VIP

export const checkVipFreeGiftRedPoint = (): boolean => waits(charges()?.stdailygiftactivedb?.istatus);

const lacksSome = (taken: object): boolean => Object.keys(taken).length < getVip() + 1;

/** Every level from 0 on has an award, also for those who have never paid and have no record yet. */
export function checkVipAwardRedPoint(): boolean {
  const profile = getProfileDb();
  return profile !== null && lacksSome(profile.stvipdb?.mvipaward ?? {});
}

/** The VIP level to look at first: the highest one whose award waits, or the player's own. */
export function levelToShow(): number {
  const taken = getProfileDb()?.stvipdb?.mvipaward ?? {};
  const own = getVip();
  for (let level = own; level >= 0; level--) if (!(level in taken)) return level;
  return own;
}

const visits = sessionState(() => ({ notFirstEnterVipTab: false }));

/** The player has seen the VIP levels since the game was started. */
export function recordEnterVipTab(): void {
  visits.notFirstEnterVipTab = true;
}

/** Every level has a bag, too; that is told once. */
export function checkVipOddsAwardRedPoint(): boolean {
  const bags = getKpiActiveDB(KPI_ACTIVE_VIP_ODDS_ITEM);
  return !visits.notFirstEnterVipTab && bags !== null && lacksSome(bags.mrecord);
}

// ---- the war token

const isFull = (packet: number): boolean => extractPacketCF(getConfigStruct('mpacketcfMap', packet)).length > 0;

/** A level's award waits: the free one, or the other for those who have paid. */
export const isWarTokenLevelDue = (
  { maward, mpremiumaward, bpremium }: TDragonPassDb,
  { ilvl, iaward, ipremiumaward }: TDragonPassCF,
): boolean => (!(ilvl in maward) && isFull(iaward)) || (bpremium && !(ilvl in mpremiumaward) && isFull(ipremiumaward));

export function checkWarTokenAwardRedPoint(): boolean {
  const pass = getProfileDb()?.stdragonpassdb;
  if (!pass) return false;
  const level = Math.floor(getItemCount(ITEMID_BLACK_DRAGON_POINTS) / getCommConfInt(COMMCONF_BLACK_DRAGON_EXP)) + 1;
  // Until the configuration has come, `level` is not a number and every row counts.
  return Boolean(getDragonPassCF()?.some((row) => !(row.ilvl > level) && isWarTokenLevelDue(pass, row)));
}

export const checkWarTokenBoxGiftRedPoint = (): boolean => isGiftFree(DAILY_GIFT_DRAGON_PASS);
