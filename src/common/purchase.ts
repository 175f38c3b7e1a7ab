import { getCommConfInt, getConfigStruct, getSaleItemCF, getShopAttr, getTips, type ShopAttr } from '../data/configdata';
import { BuyType } from '../data/constants';
import {
  getFBInfo,
  getItemCount,
  getItemExchangeActiveDBrecord,
  getItemExchangeActiveDBrecordIndex,
  getLuckyItemExchangeActiveDBrecord,
  getLuckyItemExchangeActiveDBrecordIndex,
  getProfileDb,
  getSecrtTally,
  getServerTime,
  getVipExtraNum,
} from '../data/datamanager';
import { ask } from '../net/ask';
import { reqItemExchange } from '../net/requestprotocol';
import {
  BUY_MAGIC_HERB,
  BUY_SECRET_TALLY,
  BUY_VIT,
  COMMCONF_DIVINE_ONE_MAX_BUY_NUM,
  COMMCONF_FAIRYLAND_MAGIC_HERB_BUY_MAX,
  COMMCONF_FAIRYLAND_MAGIC_HERB_PRICE,
  COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY,
  COMMCONF_SECRET_TALLY_PRICE,
  COMMCONF_SECRET_TALLY_UP_LIMIT,
  COMMCONF_VIT_PRICE,
  ParamWrapper_SORP as cmd,
  ITEMID_DIVINE_JADE,
  ITEMID_MAGIC_HERB,
  ITEMID_SECRET_TALLY,
  ITEMID_VIT,
  KPI_ITEM_EXCHAGE,
  KPI_LUCKY_EXCHAGE,
  SHOP_PRICETYPE_SHELL,
  type TKpiActiveGiftCF,
  type TSaleItemCF,
} from '../proto';
import { showToast } from '../shell/toasts';
import { buyProfileInfo } from './buyprofile';
import { buysLeft, unitPrice } from './salerules';

/** What an activity gives for its own currency, with its place among the activity's goods. */
export type ExchangeGoods = TKpiActiveGiftCF & { exchangeIndex: number };

/** Vitality is sold in bundles. */
export const VIT_BUNDLE = 20;
const BADGES_AT_ONCE = 10;
const HERBS_AT_ONCE = 10;

/** How many more purchases of something that lies in heaps the player could keep. */
function fitting({ iitemid, iitemnum }: TSaleItemCF): number {
  const most = getConfigStruct('mitemcfMap', iitemid)?.iheapsize ?? 0;
  return most > 1 ? Math.floor((most - getItemCount(iitemid)) / Math.max(1, iitemnum)) : Number.POSITIVE_INFINITY;
}

/** Price of one purchase, how many the player may make, and how many when they cost nothing. */
interface Terms {
  price: number;
  limit?: number;
  free?: number;
  start?: number;
}

const profileTypes: Readonly<Record<number, number>> = {
  [BuyType.BuyVit]: BUY_VIT,
  [BuyType.BuySecretTally]: BUY_SECRET_TALLY,
  [BuyType.BuyMagicHerb]: BUY_MAGIC_HERB,
};

/**
 * Something that can be bought several times at once: what it costs, how often, and the request that buys it. It is told by
 * the kind of purchase (BuyType), and by the id of an item or a sale or by an activity's goods.
 */
export class Purchase {
  readonly type: number;
  /** Of fights: the kind of instance, and the privilege that allows more of them. */
  private readonly extType: number;
  private readonly vipAddType: number;
  readonly goods: ExchangeGoods | null;
  /** The thing itself; 0 for fights. */
  readonly itemId: number;
  readonly saleItemCF: TSaleItemCF | null;
  readonly shopAttr: ShopAttr | undefined;
  readonly ownnum: number;
  readonly price: number;
  readonly max: number;
  /** How many to begin with. */
  readonly start: number;

  constructor(kind: number, id?: number | ExchangeGoods | null, shop?: ShopAttr | null) {
    const isInstance = Math.floor(kind / 10_000) === BuyType.BuyCateGory;
    this.type = isInstance ? BuyType.BuyCateGory : kind;
    this.extType = isInstance ? Math.floor((kind - 10_000 * BuyType.BuyCateGory) / 100) : 0;
    this.vipAddType = isInstance ? kind % 100 : 0;
    this.goods = typeof id === 'object' ? id : null;
    [this.itemId, this.saleItemCF] = this.findGoods(typeof id === 'number' ? id : 0);
    this.shopAttr = (this.type !== BuyType.BuyVit && shop) || getShopAttr(SHOP_PRICETYPE_SHELL);
    this.ownnum = getItemCount(this.shopAttr?.moneyID ?? 0);
    const { price, limit = Number.POSITIVE_INFINITY, free = limit, start = 1 } = this.terms();
    this.price = price || 0;
    this.max = Math.max(0, Math.min(limit, this.price ? Math.floor(this.ownnum / this.price) : free));
    this.start = start;
  }

  /** The good's item, and its sale where it is bought through one. */
  private findGoods(id: number): [item: number, sale: TSaleItemCF | null] {
    switch (this.type) {
      case BuyType.BuyCateGory:
        return [0, null];
      case BuyType.ExchangeKpi:
      case BuyType.LuckyExchangeKpi:
        return [this.goods?.igiftid ?? 0, null];
      case BuyType.BuyMagicHerb:
        return [ITEMID_MAGIC_HERB, null];
      case BuyType.BuySecretTally:
        return [ITEMID_SECRET_TALLY, null];
      case BuyType.BuySaleItem: {
        const sale = getSaleItemCF(id);
        return [sale?.iitemid ?? 0, sale];
      }
    }
    const itemId = this.type === BuyType.BuyVit ? ITEMID_VIT : id;
    return [itemId, getSaleItemCF(getConfigStruct('mitemcfMap', itemId)?.isaleid ?? 0)];
  }

  private terms(): Terms {
    const remaining = (count: number): Pick<Terms, 'limit' | 'start'> => ({
      limit: Math.max(0, count),
      start: count > 0 ? 1 : 0,
    });
    switch (this.type) {
      case BuyType.BuyVit:
        return { price: VIT_BUNDLE * getCommConfInt(COMMCONF_VIT_PRICE), free: 160 };
      case BuyType.BuySecretTally: {
        const price = getCommConfInt(COMMCONF_SECRET_TALLY_PRICE);
        return { price, ...remaining(getCommConfInt(COMMCONF_SECRET_TALLY_UP_LIMIT) - getSecrtTally()) };
      }
      case BuyType.BuyMagicHerb: {
        const bought = getProfileDb()?.stfairylanddb?.ibuymagicherbnums ?? 0;
        const limit = Math.min(HERBS_AT_ONCE, getCommConfInt(COMMCONF_FAIRYLAND_MAGIC_HERB_BUY_MAX) - bought);
        return { price: getCommConfInt(COMMCONF_FAIRYLAND_MAGIC_HERB_PRICE), limit };
      }
      case BuyType.BuyCateGory: {
        const bought = getFBInfo(this.extType)?.ibuypktimes ?? 0;
        return {
          price: getCommConfInt(COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY),
          ...remaining(getVipExtraNum(this.vipAddType) - bought),
        };
      }
      case BuyType.ExchangeKpi:
      case BuyType.LuckyExchangeKpi:
        return {
          price: this.goods?.ionecount ?? 0,
          // Without a limit of its own, only the player's money limits it.
          limit: this.goods?.itotalcount ? this.goods.itotalcount - this.exchanged() : undefined,
        };
    }
    const sale = this.saleItemCF;
    const price = sale?.irawsalemoney ?? 0;
    const limit = sale ? Math.min(buysLeft(sale), fitting(sale)) : Number.POSITIVE_INFINITY;
    if (this.type === BuyType.BuyPrisonCureBadge) return { price, limit: Math.min(BADGES_AT_ONCE, limit) };
    const isJade = sale?.iitemid === ITEMID_DIVINE_JADE;
    return { price, limit, free: isJade ? getCommConfInt(COMMCONF_DIVINE_ONE_MAX_BUY_NUM) : 100 };
  }
  private exchanged(): number {
    const id = this.goods?.igiftid ?? 0;
    return this.type === BuyType.ExchangeKpi
      ? getItemExchangeActiveDBrecord(getItemExchangeActiveDBrecordIndex(id))
      : getLuckyItemExchangeActiveDBrecord(getLuckyItemExchangeActiveDBrecordIndex(id));
  }

  /** Goods on sale are cheaper while their discount lasts. */
  costOf(amount: number): number {
    const sale = this.type === BuyType.BuyVit ? null : getSaleItemCF(this.saleItemCF?.isaleid ?? 0);
    return amount * (sale ? unitPrice(sale, getServerTime()) : this.price);
  }

  /** Nothing is sent for nothing. Sales with two prices want to know which one is paid. */
  buy(amount: number, onBought: () => void, ipricetype?: number): void {
    if (amount <= 0) return showToast(getTips('plsinputright'));
    const profileType = profileTypes[this.type];
    if (profileType) return buyProfileInfo(profileType, amount, onBought);
    if (this.type === BuyType.BuyCateGory)
      return ask(cmd.CMD_INSTANCE_BUY_PK_TIMES, { itype: this.extType, itimes: amount }, onBought);
    if (this.goods) {
      const activity = this.type === BuyType.ExchangeKpi ? KPI_ITEM_EXCHAGE : KPI_LUCKY_EXCHAGE;
      return reqItemExchange(this.goods.exchangeIndex, amount, activity, onBought);
    }
    if (!this.saleItemCF) return;
    ask(cmd.CMD_BUY_SALE_ITEM, { isaleid: this.saleItemCF.isaleid, ibuynum: amount, ipricetype }, () => {
      showToast(getTips('buysuccess'));
      onBought();
    });
  }
}
