import {
  getCommConfInt,
  getConfigStruct,
  getItemCF,
  getSaleItemCF,
  getShopAttr,
  getTips,
  type ShopAttr,
} from '../data/configdata';
import { BuyType } from '../data/constants';
import {
  getBuyLimitStatusDB,
  getFBInfo,
  getItemColor,
  getItemCount,
  getItemExchangeActiveDBrecord,
  getItemExchangeActiveDBrecordIndex,
  getItemName,
  getItemSpriteFrame,
  getLuckyItemExchangeActiveDBrecord,
  getLuckyItemExchangeActiveDBrecordIndex,
  getProfileDb,
  getSecrtTally,
  getServerTime,
  getVipExtraNum,
} from '../data/datamanager';
import type { Button, ClickEvent, EditBox, Label, Node, Sprite } from '../engine';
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
  SHOP_BUYLIMITTYPE_NOE,
  SHOP_PRICETYPE_SHELL,
  type TKpiActiveGiftCF,
  type TSaleItemCF,
} from '../proto';
import { isNumber, showErrorToast } from '../shell/commonutils';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { slider } from '../shell/widgets/slider';
import { buyProfileInfo } from './buyprofile';
import type { item } from './item';
import { setPanelHeight, setPanelTitle } from './panelframe';

/** What an activity gives for its own currency, with its place among the activity's goods. */
export type ExchangeGoods = TKpiActiveGiftCF & { exchangeIndex: number };

interface BuyOptions {
  /** The shop, where it has a currency of its own. */
  readonly shop?: ShopAttr | null;
  /** Told how many were bought. */
  readonly onBought?: ((amount: number) => void) | null;
}

/** Vitality is sold in bundles. */
const VIT_BUNDLE = 20;
const BADGES_AT_ONCE = 10;
const HERBS_AT_ONCE = 10;
const HEIGHT = { withItem: 440, withoutItem: 380 };
/** Where the lower half and the tray move when no item shows, and the tray's two heights. */
const SHIFT = { lower: 60, tray: -75 };
const TRAY = { withItem: 150, withoutItem: 170 };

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

/** Buys an amount of one good: what it is, a slider, the price, and what the player has to pay with. */
export class commonbuypanel extends panelbase {
  override bHideClickOut = true;
  itemBG!: item;
  nodeItemBack!: Node;
  lblItemName!: Label;
  lblItemDesc!: Label;
  nodeViewMask!: Node;
  nodeDownArea!: Node;
  editboxBuyNum!: EditBox;
  slidernode!: slider;
  costicon!: Sprite;
  costlab!: Label;
  ownicon!: Sprite;
  lblPayItemTotalOwn!: Label;
  btnBuy!: Button;

  private type = 0;
  private extType = 0;
  private vipAddType = 0;
  private goods: ExchangeGoods | null = null;
  private saleItemCF: TSaleItemCF | null = null;
  private ownnum = 0;
  private max = 0;
  private current = 0;
  private price = 0;
  private onBought: BuyOptions['onBought'];
  /** Places of the movable parts as the looks have them. */
  private lowerY = 0;
  private trayY = 0;

  override onLoad(): void {
    super.onLoad();
    this.lowerY = this.nodeDownArea.y;
    this.trayY = this.nodeViewMask.y;
    this.editboxBuyNum.onEnded = () => this.onEditBoxEnd();
    this.slidernode.setCallBack(this, this.sliderCallBack);
  }

  /** What is bought is told by the kind of purchase (BuyType), and by the id of an item or a sale or by an activity's goods. */
  override show(father: PanelOwner | null, kind: number, id?: number | ExchangeGoods | null, options: BuyOptions = {}): void {
    super.show(father);
    this.onBought = options.onBought;
    const isInstance = Math.floor(kind / 10_000) === BuyType.BuyCateGory;
    this.type = isInstance ? BuyType.BuyCateGory : kind;
    this.extType = isInstance ? Math.floor((kind - 50_000) / 100) : 0;
    this.vipAddType = isInstance ? kind % 100 : 0;
    this.goods = typeof id === 'object' ? id : null;
    const itemId = this.loadGoods(typeof id === 'number' ? id : 0);
    this.setShopAttr((this.type !== BuyType.BuyVit && options.shop) || getShopAttr(SHOP_PRICETYPE_SHELL));
    this.showGoods(itemId);
  }
  /** The good's item; its sale is kept where it is bought through one. */
  private loadGoods(id: number): number {
    this.saleItemCF = null;
    switch (this.type) {
      case BuyType.BuyCateGory:
        return 0;
      case BuyType.ExchangeKpi:
      case BuyType.LuckyExchangeKpi:
        return this.goods?.igiftid ?? 0;
      case BuyType.BuyMagicHerb:
        return ITEMID_MAGIC_HERB;
      case BuyType.BuySecretTally:
        return ITEMID_SECRET_TALLY;
      case BuyType.BuySaleItem:
        this.saleItemCF = getSaleItemCF(id);
        return this.saleItemCF?.iitemid ?? 0;
    }
    const itemId = this.type === BuyType.BuyVit ? ITEMID_VIT : id;
    this.saleItemCF = getSaleItemCF(getConfigStruct('mitemcfMap', itemId)?.isaleid ?? 0);
    return itemId;
  }
  override hide(): void {
    super.hide(true);
  }
  setCallBack(onBought: BuyOptions['onBought']): void {
    this.onBought = onBought;
  }

  // ---- looks

  private showGoods(id: number): void {
    const config = getItemCF(id);
    this.nodeItemBack.active = Boolean(config);
    const state = config ? 'withItem' : 'withoutItem';
    setPanelHeight(this.node, HEIGHT[state]);
    this.nodeViewMask.height = TRAY[state];
    this.nodeViewMask.y = this.trayY + (config ? 0 : SHIFT.tray);
    this.nodeDownArea.y = this.lowerY + (config ? 0 : SHIFT.lower);
    setPanelTitle(this.node, config ? getTips('buytitle', this.nameOf(id)) : getTips('buytipstitle'));
    if (!config) return;
    const pieces = this.goods?.imsggiftid ?? (this.type === BuyType.BuyVit ? null : this.saleItemCF?.iitemnum);
    this.itemBG.setItem(id, pieces);
    this.lblItemName.text = getItemName(id);
    this.lblItemName.node.color = getItemColor(id);
    this.lblItemDesc.text = config.sdetail || config.sdesc;
  }
  private nameOf(id: number): string {
    if (this.type === BuyType.BuyVit) return getTips('vit');
    return this.type === BuyType.BuySecretTally || this.type === BuyType.BuyMagicHerb ? '' : getItemName(id);
  }

  // ---- amounts and prices

  private setShopAttr(shop: ShopAttr | undefined): void {
    const currency = shop?.moneyID ?? 0;
    for (const icon of [this.costicon, this.ownicon]) icon.picture = getItemSpriteFrame(currency);
    this.ownnum = getItemCount(currency);
    this.lblPayItemTotalOwn.text = String(this.ownnum);

    const { price, limit = Number.POSITIVE_INFINITY, free = limit, start = 1 } = this.terms();
    this.price = price || 0;
    this.max = Math.max(0, Math.min(limit, this.price ? Math.floor(this.ownnum / this.price) : free));
    this.slidernode.setChangeNum(start);
    this.slidernode.setData(this.max, start);
    this.sliderCallBack(start);
    if (!this.goods) this.showAmount(Math.min(start, this.max));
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
        return { price: this.goods?.ionecount ?? 0, limit: (this.goods?.itotalcount ?? 0) - this.exchanged() };
    }
    const price = this.saleItemCF?.irawsalemoney ?? 0;
    if (this.type === BuyType.BuyPrisonCureBadge) return { price, limit: Math.min(BADGES_AT_ONCE, this.buysLeft()) };
    const isJade = this.saleItemCF?.iitemid === ITEMID_DIVINE_JADE;
    return { price, limit: this.buysLeft(), free: isJade ? getCommConfInt(COMMCONF_DIVINE_ONE_MAX_BUY_NUM) : 100 };
  }
  private exchanged(): number {
    const id = this.goods?.igiftid ?? 0;
    return this.type === BuyType.ExchangeKpi
      ? getItemExchangeActiveDBrecord(getItemExchangeActiveDBrecordIndex(id))
      : getLuckyItemExchangeActiveDBrecord(getLuckyItemExchangeActiveDBrecordIndex(id));
  }
  /** Purchases that the sale still allows in its period. */
  private buysLeft(): number {
    const sale = this.saleItemCF;
    if (!sale || sale.ilimitbuyperiod === SHOP_BUYLIMITTYPE_NOE) return Number.POSITIVE_INFINITY;
    return sale.ilimitbuynum - (getBuyLimitStatusDB(sale.isaleid)?.iperiodbuynum ?? 0);
  }

  sliderCallBack(amount: number): void {
    this.current = amount;
    if (this.type === BuyType.BuySecretTally) amount = Math.min(amount, this.max);
    this.showAmount(amount);
    const cost = amount * this.unitPrice();
    this.costlab.text = `x${cost}`;
    this.costlab.node.color = cost > this.ownnum ? '#ff6a4a' : '#ffffff';
  }
  /** Goods on sale are cheaper while their discount lasts. */
  private unitPrice(): number {
    const sale = this.type === BuyType.BuyVit ? null : this.saleItemCF;
    const now = getServerTime();
    return sale && sale.irawbegintime <= now && now < sale.irawendtime ? sale.isalemoney : this.price;
  }
  /** Vitality is written in points, not in bundles. */
  private get unit(): number {
    return this.type === BuyType.BuyVit ? VIT_BUNDLE : 1;
  }
  private showAmount(amount: number): void {
    this.editboxBuyNum.text = String(amount * this.unit);
  }
  /** A typed number counts in what the box shows; part of a bundle gives a whole one. */
  onEditBoxEnd(): void {
    const { text } = this.editboxBuyNum;
    if (!isNumber(text)) return this.showAmount(this.current);
    const amount = Math.max(0, Math.min(this.max, Math.ceil(Math.floor(Number(text)) / this.unit)));
    this.slidernode.setData(this.max, amount);
    this.sliderCallBack(amount);
  }

  // ---- buying

  override onBtnClick(event: ClickEvent): void {
    if (this.bExit) return;
    super.onBtnClick(event);
    if (event.target.name === 'closebtn') this.hide();
    if (event.target === this.btnBuy.node) this.buy();
  }
  private buy(): void {
    const amount = this.current;
    if (amount <= 0) return showErrorToast(getTips('plsinputright'));
    const bought = () => {
      this.onBought?.(amount);
      this.hide();
    };
    const profileType = profileTypes[this.type];
    if (profileType) return buyProfileInfo(profileType, amount, bought);
    if (this.type === BuyType.BuyCateGory)
      return ask(cmd.CMD_INSTANCE_BUY_PK_TIMES, { itype: this.extType, itimes: amount }, bought);
    if (this.goods) {
      const activity = this.type === BuyType.ExchangeKpi ? KPI_ITEM_EXCHAGE : KPI_LUCKY_EXCHAGE;
      return reqItemExchange(this.goods.exchangeIndex, amount, activity, bought);
    }
    if (!this.saleItemCF) return;
    ask(cmd.CMD_BUY_SALE_ITEM, { isaleid: this.saleItemCF.isaleid, ibuynum: amount }, () => {
      showErrorToast(getTips('buysuccess'));
      bought();
    });
  }
}
