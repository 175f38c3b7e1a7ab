import type { item } from '../../common/item';
import { isDiscounted, isListed, buysLeft as purchasesLeft, unitPrice } from '../../common/salerules';
import { getDataBy1Key, getItemCF, getNightPeakGradeCF, getStringValue, getTips } from '../../data/configdata';
import { getItemColor, getItemCount, getItemName, getItemSpriteFrame, getServerTime } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type Button, Component, type Label, type Node, type Sprite } from '../../engine';
import {
  ITEMTYPE_BEAUTY,
  ITEMTYPE_EQUIP,
  ITEMTYPE_EQUIPCHIP,
  ITEMTYPE_GENERAL_SKIN,
  ITEMTYPE_GENERALCHIP,
  SHOP_BUYLIMITTYPE_DAY,
  SHOP_BUYLIMITTYPE_LIFE,
  SHOP_BUYLIMITTYPE_NOE,
  SHOP_HOT_SALE,
  SHOP_SHOW_COUNTDOWN,
  type TItemCF,
  type TSaleItemCF,
} from '../../proto';
import { numbertoChange } from '../../shell/numbers';
import { showToast } from '../../shell/toasts';

/** Things that keep their coloured ground; the others stand free. */
const framed: readonly number[] = [ITEMTYPE_EQUIP, ITEMTYPE_BEAUTY, ITEMTYPE_EQUIPCHIP, ITEMTYPE_GENERALCHIP];
/** Limits that customers should know before they plan what to buy: by the day, and for good. */
const told: readonly number[] = [SHOP_BUYLIMITTYPE_DAY, SHOP_BUYLIMITTYPE_LIFE];
/** What stands free fills only the middle of its cell, but for a costume, which shows a whole head. */
const [FRAMED, COSTUME, FREE] = [74, 80, 106];
const [SOLD, ON_SALE] = ['#8A8078', '#FFFFFF'];
const [ENOUGH, TOO_DEAR] = ['#4A1E0C', '#B8200F'];

/** Goods on a shelf: the thing, what makes it special, and its price tag. */
export class shopitem extends Component {
  icon!: item;
  lblName!: Label;
  lblItemNum!: Label;
  moneyicon!: Sprite;
  lblPrice!: Label;
  btnBuy!: Button;
  hot!: Node;
  cloth!: Node;
  soldout!: Node;
  limitbadge!: Node;
  lblLimit!: Label;
  /** What it cost before, struck out, and the red ink beside it. */
  discount!: Node;
  lblRawPrice!: Label;
  strike!: Node;
  lblCondition!: Label;
  /** What leaves the shelves soon says when. */
  leaving!: Node;
  lblLeft!: Label;

  saleItemCF: TSaleItemCF | null = null;
  itemCF: TItemCF | null = null;
  private clickCallback: ((cell: shopitem) => void) | null = null;
  /** Whether the player's rank at the night peak has to be checked first. */
  private bnightgradelv = false;
  private moneyid = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.showPrice, this);
  }

  setData(sale: TSaleItemCF, onBuy: (cell: shopitem) => void): void {
    this.saleItemCF = sale;
    this.itemCF = getItemCF(sale.iitemid);
    this.clickCallback = onBuy;
    if (this.itemCF) {
      this.icon.setItem(sale.iitemid);
      const isFramed = framed.includes(this.itemCF.shitemtype);
      this.icon.setBgVisible(isFramed);
      const isCostume = this.itemCF.shitemtype === ITEMTYPE_GENERAL_SKIN;
      this.icon.setSize(isFramed ? FRAMED : isCostume ? COSTUME : FREE);
    }
    this.lblName.text = getItemName(sale.iitemid);
    this.lblName.node.color = getItemColor(sale.iitemid);
    this.lblItemNum.text = sale.iitemnum > 1 ? `x${sale.iitemnum}` : '';
    this.lblLimit.text = String(sale.ilimitbuynum);
    this.lblRawPrice.text = String(sale.irawsalemoney);
    this.showCondition(sale);
    this.refreshCountDown(getServerTime());
  }
  setMoneyItem(id: number): void {
    this.moneyid = id;
    this.moneyicon.picture = getItemSpriteFrame(id);
    this.showPrice();
  }

  /** Who may buy it: a rank at the night peak takes the place of a title in a school. */
  private showCondition({ ilimitnightgradelv, stsectprestigelimit }: TSaleItemCF): void {
    const grade = ilimitnightgradelv > 0 ? getNightPeakGradeCF(ilimitnightgradelv) : null;
    this.bnightgradelv = ilimitnightgradelv > 0;
    if (grade) this.lblCondition.text = getTips('convertible', grade.igradename);
    else this.lblCondition.text = stsectprestigelimit ? titleNeeded(stsectprestigelimit) : '';
  }

  /** How many the player may still buy; 0 for as many as he likes. */
  canBuyAmount(): number {
    if (!this.saleItemCF) return Number.POSITIVE_INFINITY;
    return this.saleItemCF.ilimitbuyperiod === SHOP_BUYLIMITTYPE_NOE ? 0 : purchasesLeft(this.saleItemCF);
  }

  /** Discounts begin and end, and the last piece goes, while the player looks on. */
  refreshCountDown(now: number): void {
    const { saleItemCF: sale } = this;
    if (!sale) return;
    const isLimited = told.includes(sale.ilimitbuyperiod);
    const left = this.canBuyAmount();
    const isSold = isLimited && left <= 0;
    this.lblLimit.text = String(left);
    this.limitbadge.active = isLimited && !isSold;
    this.soldout.active = isSold;
    this.hot.active = !isSold && sale.ihotsale === SHOP_HOT_SALE;
    this.cloth.active = !isSold && sale.ibackground === 1;
    this.discount.active = !isSold && isDiscounted(sale, now);
    this.leaving.active = !isSold && !this.discount.active && countsDown(sale, now);
    // There is room for hours and minutes.
    this.lblLeft.text = getCountDownTime(sale.isaleendtime, true).countdown.slice(0, 5);
    this.strike.width = this.lblRawPrice.node.width + 6;
    this.lblItemNum.node.active = !isSold;
    this.lblCondition.node.active = !isSold;
    this.icon.node.color = this.moneyicon.node.color = isSold ? SOLD : ON_SALE;
    this.icon.setOpacity(isSold ? 120 : 255);
    this.btnBuy.interactable = !isSold;
    this.showPrice(now);
  }
  private showPrice(now?: unknown): void {
    if (!this.saleItemCF) return;
    const price = unitPrice(this.saleItemCF, typeof now === 'number' ? now : getServerTime());
    this.lblPrice.text = numbertoChange(price);
    if (this.btnBuy.interactable) this.lblPrice.node.color = getItemCount(this.moneyid) < price ? TOO_DEAR : ENOUGH;
  }

  onBtnClick(): void {
    const { saleItemCF: sale } = this;
    if (!sale) return;
    const grade = getUserDb('nightPeakRoleInfo')?.igradelvl ?? 0;
    if (this.bnightgradelv && grade < sale.ilimitnightgradelv) return showToast(getTips('notenoughbuy'));
    this.clickCallback?.(this);
  }
}

const countsDown = (sale: TSaleItemCF, now: number): boolean =>
  sale.ishowcountdown === SHOP_SHOW_COUNTDOWN && sale.isaleendtime > 0 && isListed(sale, now);

function titleNeeded({ isectid, ivalue }: { isectid: number; ivalue: number }): string {
  const title = getDataBy1Key('schoolprestige', isectid).find(({ prestige_value }) => Number(prestige_value) === ivalue);
  return title ? getTips('SarriveScanbuy', getStringValue('schoolbase', isectid, 'sect_name'), title.prestige_name) : '';
}
