import { getItemCF, getTips, type ShopAttr } from '../data/configdata';
import { BuyType } from '../data/constants';
import { getItemColor, getItemName, getItemSpriteFrame } from '../data/datamanager';
import type { Button, ClickEvent, EditBox, Label, Node, Sprite } from '../engine';
import { hasNewPrice } from '../shell/habit';
import { isNumber } from '../shell/numbers';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { slider } from '../shell/widgets/slider';
import type { item } from './item';
import { setPanelHeight, setPanelTitle } from './panelframe';
import { type ExchangeGoods, Purchase, VIT_BUNDLE } from './purchase';

interface BuyOptions {
  /** The shop, where it has a currency of its own. */
  readonly shop?: ShopAttr | null;
  /** Told how many were bought. */
  readonly onBought?: ((amount: number) => void) | null;
}

const HEIGHT = { withItem: 440, withoutItem: 380 };
/** Where the lower half and the tray move when no item shows, and the tray's two heights. */
const SHIFT = { lower: 60, tray: -75 };
const TRAY = { withItem: 150, withoutItem: 170 };

/** Buys an amount of one good: what it is, a slider, the price, and what the player has to pay with. */
export class commonbuypanel extends panelbase {
  protected override readonly leavesAnimated = true;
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

  private purchase!: Purchase;
  private current = 0;
  /** What one costs by the price that stands there. */
  private unitPrice = 0;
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
    this.purchase = new Purchase(kind, id, options.shop);
    this.showTerms();
    this.showGoods(this.purchase.itemId);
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
    const { goods, type, saleItemCF } = this.purchase;
    const pieces = goods?.imsggiftid ?? (type === BuyType.BuyVit ? null : saleItemCF?.iitemnum);
    this.itemBG.setItem(id, pieces);
    this.lblItemName.text = getItemName(id);
    this.lblItemName.node.color = getItemColor(id);
    this.lblItemDesc.text = config.sdetail || config.sdesc;
  }
  private nameOf(id: number): string {
    const { type } = this.purchase;
    if (type === BuyType.BuyVit) return getTips('vit');
    return type === BuyType.BuySecretTally || type === BuyType.BuyMagicHerb ? '' : getItemName(id);
  }

  // ---- amounts and prices

  private showTerms(): void {
    const { shopAttr, ownnum, max, start, goods } = this.purchase;
    for (const icon of [this.costicon, this.ownicon]) icon.picture = getItemSpriteFrame(shopAttr?.moneyID ?? 0);
    this.lblPayItemTotalOwn.text = String(ownnum);
    this.slidernode.setChangeNum(start);
    this.slidernode.setData(max, start);
    this.sliderCallBack(start);
    if (!goods) this.showAmount(Math.min(start, max));
  }
  sliderCallBack(amount: number): void {
    this.current = amount;
    const { type, max, ownnum } = this.purchase;
    if (type === BuyType.BuySecretTally) amount = Math.min(amount, max);
    this.showAmount(amount);
    this.unitPrice = this.purchase.costOf(1);
    const cost = amount * this.unitPrice;
    this.costlab.text = `x${cost}`;
    this.costlab.node.color = cost > ownnum ? '#ff6a4a' : '#ffffff';
  }
  /** Vitality is written in points, not in bundles. */
  private get unit(): number {
    return this.purchase.type === BuyType.BuyVit ? VIT_BUNDLE : 1;
  }
  private showAmount(amount: number): void {
    this.editboxBuyNum.text = String(amount * this.unit);
  }
  /** A typed number counts in what the box shows; part of a bundle gives a whole one. */
  onEditBoxEnd(): void {
    const { text } = this.editboxBuyNum;
    const { max } = this.purchase;
    if (!isNumber(text)) return this.showAmount(this.current);
    const amount = Math.max(0, Math.min(max, Math.ceil(Math.floor(Number(text)) / this.unit)));
    this.slidernode.setData(max, amount);
    this.sliderCallBack(amount);
  }

  // ---- buying

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
    buybtn: () => this.buy(),
  };
  override onBtnClick(event: ClickEvent): void {
    if (!this.bExit) super.onBtnClick(event);
  }
  private buy(): void {
    const amount = this.current;
    if (hasNewPrice(this.unitPrice, this.purchase.costOf(1))) return this.sliderCallBack(amount);
    this.purchase.buy(amount, () => {
      this.onBought?.(amount);
      this.hide();
    });
  }
}
