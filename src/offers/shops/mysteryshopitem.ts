/*
 * Fills one shelf cell from a stack of goods and its place, and hands that same pair back to the
 * owner on a tap. Sold goods stay on the shelf, greyed, without amount or discount sign and with
 * the button disabled. setData writes these states both ways, because a cell is used again for
 * other goods.
 */
import type { item } from '../../common/item';
import { getShopAttr, getTips } from '../../data/configdata';
import { getItemColor, getItemName, getItemSpriteFrame } from '../../data/datamanager';
import { type Button, Component, type Label, type Node, type Sprite } from '../../engine';
import { ITEM_ALREADY_BUY } from '../../proto';
import { formatLongNum } from '../../shell/numbers';
import type { Goods } from './mysterygoods';

const [SOLD, ON_SALE] = ['#8A8078', '#FFFFFF'];

/** One of a kind on a shelf of the mystery shop: a stack that is sold whole. */
export class mysteryshopitem extends Component {
  icon!: item;
  lblName!: Label;
  lblItemNum!: Label;
  moneyicon!: Sprite;
  lblPrice!: Label;
  btnBuy!: Button;
  discount!: Node;
  lblDiscount!: Label;
  soldout!: Node;

  private goods: Goods | null = null;
  private showBuyConfirmPanel: ((goods: Goods) => void) | null = null;

  setData(goods: Goods, showBuyConfirmPanel: (goods: Goods) => void): void {
    const [, { iitemid, iitemnum, iprice, ipricetype, idiscount, istatus }] = goods;
    Object.assign(this, { goods, showBuyConfirmPanel });
    this.icon.setItem(iitemid);
    this.lblName.text = getItemName(iitemid);
    this.lblName.node.color = getItemColor(iitemid);
    this.lblItemNum.text = `x${formatLongNum(iitemnum)}`;
    this.lblPrice.text = formatLongNum(iprice);
    const currency = getShopAttr(ipricetype)?.moneyID;
    // Without a currency for the price type the picture is cleared, so that the one from earlier
    // goods does not remain.
    this.moneyicon.picture = currency ? getItemSpriteFrame(currency) : null;
    const isSold = istatus === ITEM_ALREADY_BUY;
    this.discount.active = idiscount > 0 && !isSold;
    this.lblDiscount.text = `${idiscount}${getTips('zhe')}`;
    this.soldout.active = isSold;
    this.lblItemNum.node.active = !isSold;
    this.icon.node.color = this.moneyicon.node.color = isSold ? SOLD : ON_SALE;
    this.icon.setOpacity(isSold ? 120 : 255);
    this.btnBuy.interactable = !isSold;
  }
  onBtnClick(): void {
    // Before the first setData there is nothing to sell, and the tap does nothing.
    if (this.goods) this.showBuyConfirmPanel?.(this.goods);
  }
}
