import { isSdkUnitPriceFen } from '../../data/datamanager';

/** Money as the player's channel counts it. */
export const currencySign = (): string => (isSdkUnitPriceFen() ? '$' : '¥');

/** A product's price, which comes in hundredths. */
export const priceOf = ({ ipaymoney }: { ipaymoney: number }): string => String(ipaymoney / 100);

/** An amount that the server has counted: hundredths where the channel does so, too, else whole ones. */
export const charged = (amount: number): number => (isSdkUnitPriceFen() ? amount / 100 : amount);
