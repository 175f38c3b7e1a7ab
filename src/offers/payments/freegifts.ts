import { getCommConfInt, getConfigStruct } from '../../data/configdata';
import {
  getCurrentLv,
  getDailyGiftActiveID,
  getProfileDb,
  isSurpriseMadeActivePuttingOn,
  isSurpriseShopActivePuttingOn,
  isTreasureHouseActivePuttingOn,
  isWishCallActivePuttingOn,
} from '../../data/datamanager';
import {
  AWARD_GET_STATUS_COMPLETED,
  COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX,
  COMMCONF_MYSTERY_FAIR_OPEN_LVL,
  DAILY_GIFT_SURPRISE_GIFT_SHOP,
  DAILY_GIFT_SURPRISE_MADE_SHOP,
  DAILY_GIFT_TREASURE_SHOP,
  MYSTERY_SHOP_TYPE_FAIR,
  type TSigChargeActiveCF,
} from '../../proto';

/** What sales, rankings and shops give away. */

/** One of the gifts of the day waits. */
export const isGiftFree = (gift: number): boolean =>
  getProfileDb()?.stdailygifttypedb?.mdailygiftdb[gift]?.istatus === AWARD_GET_STATUS_COMPLETED;

/** A free gift is there only while its sale runs; those that aren't listed here belong to the wish call. */
const sales: Readonly<Record<number, () => unknown>> = {
  [DAILY_GIFT_TREASURE_SHOP]: isTreasureHouseActivePuttingOn,
  [DAILY_GIFT_SURPRISE_GIFT_SHOP]: isSurpriseShopActivePuttingOn,
  [DAILY_GIFT_SURPRISE_MADE_SHOP]: isSurpriseMadeActivePuttingOn,
};
export const checkShopFreeGiftRedPoint = (gift: number): boolean =>
  isGiftFree(gift) && Boolean((sales[gift] ?? isWishCallActivePuttingOn)());

export const checkRankFreeGiftRedPoint = (ranking: number): boolean => isGiftFree(getDailyGiftActiveID(ranking));

/** Something costs nothing and can still be had. */
const hasFreeGoods = (sale: TSigChargeActiveCF | null, bought: { [sku: number]: number } | undefined): boolean =>
  Boolean(
    sale?.vgift.some(
      ({ iskuid, ilimittimes }) =>
        getConfigStruct('mskucfMap', iskuid)?.ipaymoney === 0 && ilimittimes > (Number(bought?.[iskuid]) || 0),
    ),
  );
const charges = () => getProfileDb()?.stchargedb;
export const checkLimitTimeShopRedPoint = (): boolean =>
  hasFreeGoods(isWishCallActivePuttingOn(), charges()?.stlimitshopchargeactivedb?.msigchargerecord);
export const checkTreasureHouseShopRedPoint = (): boolean =>
  hasFreeGoods(isTreasureHouseActivePuttingOn(), charges()?.sttreasureshopchargeactivedb?.msigchargerecord);

/** The fair calls when no more free refreshes can gather. */
export function checkMysteryMarketRedPoint(): boolean {
  const fair = getProfileDb()?.mstmysteryshopdb[MYSTERY_SHOP_TYPE_FAIR];
  if (!fair || getCurrentLv() < getCommConfInt(COMMCONF_MYSTERY_FAIR_OPEN_LVL)) return false;
  return fair.ifreerefreshnums >= getCommConfInt(COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX);
}
