import { getChargeCF } from '../../data/configdata';
import { getProfileDb, isSdkUnitPriceFen } from '../../data/datamanager';
import { ITEMID_MONTH_CARD, type TChargeCF, type TSkuCF } from '../../proto';
import { awaitedProducts } from '../../shell/charge';

/** Money as the player's channel counts it. */
export const currencySign = (): string => (isSdkUnitPriceFen() ? '$' : '¥');

/** Texts name sums in yuan. */
export const inCurrency = (text: string): string => (isSdkUnitPriceFen() ? text.replace('元', '美元').replace('¥', '$') : text);

/** A product's price, which comes in hundredths. */
export const priceOf = ({ ipaymoney }: { ipaymoney: number }): string => String(ipaymoney / 100);

/** An amount that the server has counted: hundredths where the channel does so, too, else whole ones. */
export const charged = (amount: number): number => (isSdkUnitPriceFen() ? amount / 100 : amount);

/** The card brings an amount of jade, too. */
const bringsJade = ({ iskuid, isendid }: TSkuCF): boolean =>
  isendid === ITEMID_MONTH_CARD || Boolean(getChargeCF()?.some((tier) => tier.iskuid === iskuid));

/** What comes on top of an amount of jade; its first purchase brings more, also while its money is on its way. */
export function bonusOf({ ipaymoney }: TSkuCF, { ifirstpresent, ipresentmoney }: TChargeCF) {
  const level = isSdkUnitPriceFen() ? ipaymoney : Math.floor(ipaymoney / 100);
  const isOnItsWay = awaitedProducts().some((sku) => sku.ipaymoney === ipaymoney && bringsJade(sku));
  const isFirst = !isOnItsWay && !(level in (getProfileDb()?.mfirstchargelvl ?? {}));
  return { isFirst, bonus: isFirst ? ifirstpresent : ipresentmoney };
}
