/*
 * Draws one row of a sales list and starts its purchase. updateItem takes a pack for jade or a
 * product for money and turns either into the same terms, from which the labels and the button are
 * set. A tap then checks the VIP level; a pack is passed on by an event so that the panel can ask
 * first, while a product goes straight to the charge.
 */
import type { item } from '../../../common/item';
import { fillCells } from '../../../common/item';
import { getItemCF, getSkuCF, getTips } from '../../../data/configdata';
import { extractIDnum, getKpiActiveDB, getSproutNewActiveBoughtTimes, getVip, thingsIn } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../../engine';
import { KPI_ACTIVE_DIVINE_VIP_BUY_ITEM, type TKpiActiveGiftCF, type TSkuCF } from '../../../proto';
import { doCharge } from '../../../shell/charge';
import { setButtonString } from '../../../shell/nodes';
import { showToast } from '../../../shell/toasts';
import { currencySign, priceOf } from '../../payments/prices';
import type { Product } from './newcomerladder';

/**
 * Told apart by their fields: igiftid marks a pack, sku a product.
 */
type Entry = TKpiActiveGiftCF | Product;

interface Terms {
  readonly price: string;
  /** What it costs elsewhere. */
  readonly listPrice?: number;
  /** 0 for no end. */
  readonly limit: number;
  readonly bought: number;
  /** From this VIP level on. */
  readonly vip?: number;
}

/** A pack on sale: for jade, or for money to a new player. */
export class singlechargepanelvipitem extends Component {
  index = 0;
  lblTitle!: Label;
  lblOriginalPrice!: Label;
  lblLimitVip!: Label;
  lblLimitBuy!: Label;
  cells!: readonly item[];
  /** Says that the first thing is twice as much as elsewhere. */
  sprfJiao!: Node;
  btnBuy!: Button;
  nodeYuBei!: Node;
  /** For jade. */
  pack: TKpiActiveGiftCF | null = null;
  /**
   * Stays null for a pack, and for a sku without configuration; such a row has no title or price,
   * and a tap buys nothing.
   */
  private product: TSkuCF | null = null;
  private needsVip = 0;

  updateItem(index: number, entry: Entry): void {
    // Has to be set before showPack, which looks up the purchases under this index.
    this.index = index;
    this.pack = 'igiftid' in entry ? entry : null;
    this.product = 'sku' in entry ? getSkuCF(entry.sku) : null;
    this.nodeYuBei.active = this.pack !== null;
    this.sprfJiao.active = this.pack === null;
    if ('igiftid' in entry) this.showPack(entry);
    else this.showProduct(entry);
  }
  private showPack({ igiftid, imsggiftid, itotalcount, ionecount, iflag }: TKpiActiveGiftCF): void {
    this.lblTitle.text = getItemCF(igiftid)?.sitemname ?? '';
    fillCells(this.cells, thingsIn(igiftid));
    // Purchases are recorded by the row's position, not by the item, so the list must keep the
    // order of the configuration. No record counts as 0.
    const bought = getKpiActiveDB(KPI_ACTIVE_DIVINE_VIP_BUY_ITEM)?.mrecord[this.index] ?? 0;
    // Given only when it is higher: 300 against 200 shows 300, while 200 against 200 shows
    // nothing.
    const listPrice = itotalcount > ionecount ? itotalcount : undefined;
    this.showTerms({ price: String(ionecount), listPrice, limit: imsggiftid, bought, vip: iflag });
  }
  private showProduct({ sku, limit }: Product): void {
    const { product } = this;
    this.lblTitle.text = product?.sskuname ?? '';
    fillCells(this.cells, product ? extractIDnum(product.isendid, product.isendnum) : []);
    const price = product ? currencySign() + priceOf(product) : '';
    // Capped at the limit so that the number left cannot fall below 0: with a limit of 2 and 3
    // bought, 2 are counted and 0 remain.
    this.showTerms({ price, limit, bought: Math.min(limit, getSproutNewActiveBoughtTimes(sku)) });
  }
  private showTerms({ price, listPrice, limit, bought, vip = 0 }: Terms): void {
    this.needsVip = vip;
    setButtonString(this.btnBuy, price);
    // With a limit of 5, the button works at 4 bought and locks at 5; a limit of 0 does not lock
    // it.
    this.btnBuy.interactable = !(limit > 0 && bought >= limit);
    this.lblLimitBuy.text = limit > 0 ? `${getTips('limitbuy')}${getTips('colon')}${limit - bought}` : '';
    this.lblLimitVip.text = vip > 0 ? `VIP${vip}` : '';
    this.lblOriginalPrice.text = listPrice ? `${getTips('originalprice')}${listPrice}` : '';
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target !== this.btnBuy.node) return;
    // A VIP level that is too low leaves the button active, so the tap can explain the refusal.
    // Products set no level, which makes needsVip 0.
    if (getVip() < this.needsVip) return showToast(getTips('viplevelnotenough'));
    if (this.pack) postEvent(userEvent.itemVipBuyButtonClicked, this);
    else if (this.product) doCharge(this.product.iskuid);
  }
}
