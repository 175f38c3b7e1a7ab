import { getBuyLimitStatusDB } from '../data/datamanager';
import { SHOP_BUYLIMITTYPE_NOE, type TSaleItemCF } from '../proto';

/** What holds for goods wherever they are sold. Times are the server's. */

export const isListed = ({ isalebegintime, isaleendtime }: TSaleItemCF, now: number): boolean =>
  (now > isalebegintime || isalebegintime === 0) && (now < isaleendtime || isaleendtime === 0);

export const isDiscounted = ({ irawbegintime, irawendtime }: TSaleItemCF, now: number): boolean =>
  irawbegintime <= now && now < irawendtime;

export const unitPrice = (sale: TSaleItemCF, now: number): number =>
  isDiscounted(sale, now) ? sale.isalemoney : sale.irawsalemoney;

/** Purchases that the sale still allows in its period; below 0 when the limit was lowered meanwhile. */
export const buysLeft = ({ isaleid, ilimitbuyperiod, ilimitbuynum }: TSaleItemCF): number =>
  ilimitbuyperiod === SHOP_BUYLIMITTYPE_NOE
    ? Number.POSITIVE_INFINITY
    : ilimitbuynum - (getBuyLimitStatusDB(isaleid)?.iperiodbuynum ?? 0);
