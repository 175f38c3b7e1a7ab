/*
 * Fills a bag's slot from its configuration and the player's purchase record: name, description,
 * awards and price come by way of the sku, the original price and the limit from the gift. The
 * slot keeps no data of its own, so it has to be filled again after a purchase.
 */
import type { awardrow } from '../../../career/awardrow';
import { getItemCF, getSkuCF, getTips } from '../../../data/configdata';
import { extractIDnum } from '../../../data/datamanager';
import { type Button, Component, type Label } from '../../../engine';
import type { TNewZoneLimitActiveDb, TNewZoneLimitGiftCF } from '../../../proto';
import { setButtonString } from '../../../shell/nodes';
import { currencySign, inCurrency, priceOf } from '../prices';

/** One of the three bags of a day in a zone that has just opened. */
export class newzonelimittimeitem extends Component {
  lblTitle!: Label;
  lblDescription!: Label;
  lblPrice!: Label;
  lblLimit!: Label;
  awards!: awardrow;
  btnGet!: Button;

  setData({ iskuid, ilimittimes, iorgprice }: TNewZoneLimitGiftCF, mine: TNewZoneLimitActiveDb): void {
    const bought = mine.mrecord[iskuid] ?? 0;
    const sku = getSkuCF(iskuid);
    const thing = sku && getItemCF(sku.isendid);
    this.lblTitle.text = thing?.sitemname ?? '';
    this.lblDescription.text = thing?.sdetail ?? '';
    this.awards.show(sku ? extractIDnum(sku.isendid, sku.isendnum) : []);
    setButtonString(this.btnGet, sku ? inCurrency(priceOf(sku) + getTips('yuantoget')) : '');
    this.lblPrice.text = getTips('originalprice') + currencySign() + iorgprice;
    this.lblLimit.text = `${bought}/${ilimittimes}`;
    // Reaching the limit closes the button: with a limit of 2, 1/2 can still be tapped and 2/2
    // can't.
    this.btnGet.interactable = bought < ilimittimes;
  }
}
