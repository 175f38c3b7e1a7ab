/*
 * Fills the price button and the remaining count of a bag and starts its payment. A subclass calls
 * `showOffer`, which also keeps the product that a click on the button buys.
 */
import { getSkuCF, getTips } from '../../../data/configdata';
import { type Button, type ClickEvent, Component, type Label } from '../../../engine';
import type { TSkuCF } from '../../../proto';
import { doCharge } from '../../../shell/charge';
import { setButtonString } from '../../../shell/nodes';
import { currencySign, priceOf } from '../prices';

/** A bag that is sold for money so many times: what both kinds of pages have on their cells. */
export abstract class bagitem extends Component {
  index = 0;
  lblLimit!: Label;
  btnBuy!: Button;
  protected sku: TSkuCF | null = null;

  protected showOffer(product: number, left: number): void {
    this.sku = getSkuCF(product);
    // A price of exactly 0 is shown as a word; an unknown product gives null, which leaves the
    // button without text.
    const price = this.sku?.ipaymoney === 0 ? getTips('free') : this.sku && currencySign() + priceOf(this.sku);
    setButtonString(this.btnBuy, price ?? '');
    this.lblLimit.text = getTips('limitbuy') + getTips('colon') + Math.max(0, left);
    this.btnBuy.interactable = left > 0;
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.btnBuy.node && this.sku) doCharge(this.sku.iskuid);
  }
}
