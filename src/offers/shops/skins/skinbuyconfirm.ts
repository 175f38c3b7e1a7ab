/*
 * Shows one costume with its price and carries out the purchase once the player confirms it.
 * show() lets the buyer component look up the sale, then keeps the sale, the chosen price type and
 * the callback, and fills the picture, labels and coin icon from them. A tap on btnCoin leads to
 * buy(), which either composes the costume from its pieces by a request of its own or hands the
 * payment to the buyer. Both ways end in the same callback, which tells the opener and then hides
 * the panel.
 */
import { chipOf } from '../../../beauties/own/costumes';
import { getItemCF, getTips } from '../../../data/configdata';
import { getBeautyName, getItemSpriteFrame, getSaleItemCFByPriceType, isSkinOwn } from '../../../data/datamanager';
import {
  type Button,
  type ClickEvent,
  ClipPlayer,
  fadeIn,
  fadeOut,
  type Label,
  type Node,
  repeat,
  type Sprite,
  sequence,
} from '../../../engine';
import { ask } from '../../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  SHOP_PRICETYPE_BEAUTY_SKIN_ITEM,
  SHOP_PRICETYPE_SHELL,
  SHOP_PRICETYPE_SILK,
  SHOP_PRICETYPE_SKY_SILK,
  type TSaleItemCF,
} from '../../../proto';
import { makeStringVertical, setButtonString } from '../../../shell/nodes';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import { resmanager } from '../../../shell/resmanager';
import { showToast } from '../../../shell/toasts';
import type { Prefab } from '../../../shell/widgets/cells';
import type { shopitembuy } from '../shopitembuy';

const PULSE = 1.5;
const SOON = 0.2;
/** What goods are paid with; a costume can also be sewn from its own pieces. */
const money: readonly number[] = [SHOP_PRICETYPE_SHELL, SHOP_PRICETYPE_SILK, SHOP_PRICETYPE_SKY_SILK];

/** The last look at a costume before it is paid: by the first or the second of its prices. */
export class skinbuyconfirm extends panelbase {
  light!: Node;
  inknode!: Node;
  picture!: Sprite;
  lblName!: Label;
  lblBeauty!: Label;
  btnCoin!: Button;
  coinicon!: Sprite;
  buyer!: shopitembuy;
  makeInk?: Prefab;

  /**
   * Stays null until show() finds a sale, and buy() does nothing without one.
   */
  private sale: TSaleItemCF | null = null;
  private priceType = 0;
  private onBought: ((sale: TSaleItemCF) => void) | null = null;

  override onLoad(): void {
    super.onLoad();
    this.light.runAction(repeat(sequence(fadeIn(PULSE), fadeOut(PULSE))));
  }
  override start(): void {
    const ink = this.makeInk!();
    ink.active = false;
    this.inknode.addChild(ink);
    // The ink becomes active in the same step that plays its clip, so it isn't seen standing still
    // beforehand.
    this.scheduleOnce(() => {
      ink.active = true;
      ink.getComponent(ClipPlayer)?.play('blackinkbg');
    }, SOON);
  }

  override show(
    father: PanelOwner | null,
    kind: number,
    saleId: number,
    price: 0 | 1 = 0,
    onBought: ((sale: TSaleItemCF) => void) | null = null,
  ): void {
    super.show(father);
    // Must run first, since the sale is read from the buyer's purchase on the next line.
    this.buyer.show(father, kind, saleId);
    const { saleItemCF: sale = null } = this.buyer.purchase ?? {};
    this.sale = sale;
    this.onBought = onBought;
    if (!sale) return;
    const { iitemid: costume } = sale;
    const beauty = Math.floor(costume / 100);
    // The same flag picks the amount on the button below, so the type paid and the number shown
    // belong to one price.
    this.priceType = price ? sale.isecondpricetype : sale.ipricetype;
    resmanager.loadSpriteFrameAsyn(costume, (picture) => (this.picture.picture = picture));
    this.lblName.text = makeStringVertical(getItemCF(costume)?.sitemname);
    this.lblBeauty.text = getBeautyName(beauty);
    setButtonString(this.btnCoin, String(price ? sale.isecondrawsalemoney : sale.irawsalemoney));
    const currency = getSaleItemCFByPriceType(this.priceType, chipOf(beauty, costume % 100));
    this.coinicon.picture = currency && getItemSpriteFrame(currency.iitemid);
  }

  override onBtnClick(event: ClickEvent): void {
    if (this.bExit) return;
    super.onBtnClick(event);
    if (event.target === this.btnCoin.node) this.buy();
    else this.hide(true);
  }
  private buy(): void {
    const { sale, priceType } = this;
    if (!sale) return;
    // Asked again at the tap, because the costume may have become the player's while the panel was
    // open.
    if (isSkinOwn(sale.iitemid)) return showToast(getTips('thisbeautyskinowned'));
    const bought = () => {
      this.onBought?.(sale);
      this.hide(true);
    };
    // Pieces go around the buyer: for costume 3000101 the piece is chipOf(30001, 1), and one
    // costume is composed.
    if (priceType === SHOP_PRICETYPE_BEAUTY_SKIN_ITEM) {
      const isrcid = chipOf(Math.floor(sale.iitemid / 100), sale.iitemid % 100);
      return ask(cmd.CMD_COMPOSE_ITEM, { isrcid, igoalnum: 1 }, bought);
    }
    if (!money.includes(priceType)) return;
    // The callback has to be in place before the buyer starts, or the success could go untold.
    this.buyer.setCallBack(bought);
    this.buyer.buy(priceType);
  }
}
