import { getProfileDb, isSdkUnitPriceFen } from '../../data/datamanager';
import type { TChargeCF, TSkuCF } from '../../proto';

/** Money as the player's channel counts it. */
export const currencySign = (): string => (isSdkUnitPriceFen() ? '$' : '¥');

/** A product's price, which comes in hundredths. */
export const priceOf = ({ ipaymoney }: { ipaymoney: number }): string => String(ipaymoney / 100);

/** An amount that the server has counted: hundredths where the channel does so, too, else whole ones. */
export const charged = (amount: number): number => (isSdkUnitPriceFen() ? amount / 100 : amount);

/** What comes on top of an amount of jade; its first purchase brings more. */
export function bonusOf({ ipaymoney }: TSkuCF, { ifirstpresent, ipresentmoney }: TChargeCF) {
  const level = isSdkUnitPriceFen() ? ipaymoney : Math.floor(ipaymoney / 100);
  const isFirst = !(level in (getProfileDb()?.mfirstchargelvl ?? {}));
  return { isFirst, bonus: isFirst ? ifirstpresent : ipresentmoney };
}
