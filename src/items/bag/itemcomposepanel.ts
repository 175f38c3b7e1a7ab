/*
 * Shows what a recipe takes and yields and lets the player set how many to make. `show()` fills
 * the panel from the recipe and then asks for the highest count; later changes of the count come
 * through `onCount()`, which rewrites cost, price and result. The button passes the item and count
 * to the scene, which sends the request and hides the panel after the reply.
 */
import type { item } from '../../common/item';
import { setPanelTitle } from '../../common/panelframe';
import { getItemCF, getTips } from '../../data/configdata';
import { getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import type { Button, Label, Node, ProgressBar, RichText, Sprite } from '../../engine';
import { ITEMID_SHELL_MONEY, ITEMTYPE_GENERALCHIP, type TItemCF } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { selectcountctrl } from '../../shell/widgets/selectcountctrl';
import { type Recipe, recipeOf } from '../recipes';
import type { bagscene } from './bagscene';

const [HAS, LACKS] = ['#FFF0CC', '#FF7A5C'];

/** Puts things together: what it takes, what comes of it, and how many. */
export class itemcomposepanel extends panelbase<bagscene> {
  override bHideClickOut = true;
  source!: item;
  product!: item;
  lblSource!: Label;
  lblProduct!: Label;
  lblMade!: Label;
  bar!: ProgressBar;
  progress!: RichText;
  /** What they cost, where it takes more than the things themselves. */
  price!: Node;
  currency!: Sprite;
  lblPrice!: Label;
  selectCountCtrl!: selectcountctrl;
  btnCompose!: Button;
  private itemCF: TItemCF | null = null;
  private recipe: Recipe | null = null;

  override onLoad(): void {
    super.onLoad();
    // Registered on loading, before `show()` first sets a range and a count.
    this.selectCountCtrl.setCallBack(this, this.onCount);
  }
  override show(bag: bagscene, config: TItemCF): void {
    super.show(bag);
    this.itemCF = config;
    this.fill(config);
    const isRecruiting = config.shitemtype === ITEMTYPE_GENERALCHIP;
    setPanelTitle(this.node, getTips(isRecruiting ? 'assassinrecruit' : 'itemcompose'));
    setButtonString(this.btnCompose, getTips(isRecruiting ? 'recruit' : 'compose'));
    // Comes after `fill()`, which sets the range that the highest count is taken from.
    this.selectCountCtrl.onBtnClickMax(undefined, true);
  }

  private fill(config: TItemCF): void {
    const recipe = recipeOf(config);
    if (!recipe) return;
    const { product, need, price, currency } = recipe;
    const held = getItemCount(config.iitemid);
    // With 25 held and 10 needed this is 2; with 7 held it is 0, and the panel shows x0.
    const most = Math.floor(held / need);
    this.recipe = recipe;
    this.source.setItem(config.iitemid);
    this.lblSource.text = config.sitemname;
    this.product.setItem(product);
    this.lblProduct.text = getItemCF(product)?.sitemname ?? config.sitemname;
    this.lblMade.text = most ? 'x1' : 'x0';
    this.btnCompose.inviting = most > 0;
    // Capped at a full bar: 7 of 10 gives 0.7, 25 of 10 gives 1. `onCount()` reads this to tell
    // whether one can be made, so it is set before the counter gets its data.
    this.bar.progress = Math.min(1, held / need);
    this.progress.text = most ? `${need}/${need}` : `${held}/<color=#FF7A5C>${need}</color>`;
    this.price.active = price > 0;
    this.currency.picture = getItemSpriteFrame(currency);
    this.showPrice(1);
    // Jade is spent on one at a time.
    this.selectCountCtrl.node.active = !price || currency !== ITEMID_SHELL_MONEY;
    // The upper limit stays at 1 or more, even when nothing can be made.
    this.selectCountCtrl.setData(Math.max(1, most), 1);
  }
  private showPrice(count: number): void {
    const { price = 0, currency = 0 } = this.recipe ?? {};
    this.lblPrice.text = String(count * price);
    // Compares with the price of the whole count: 3 at 200 need 600, so 500 held turns the number
    // red.
    this.lblPrice.node.color = getItemCount(currency) < count * price ? LACKS : HAS;
  }
  private onCount(count: number): void {
    // Not enough for one: there is nothing to count.
    if (this.bar.progress < 1) return;
    const { need = 0 } = this.recipe ?? {};
    this.selectCountCtrl.refreshLblNumString();
    // The total for this count stands before the need for one: making 2 at 10 each shows 20/10.
    this.progress.text = `${count * need}/${need}`;
    this.showPrice(count);
    this.lblMade.text = `x${count}`;
  }

  protected override readonly taps: Taps = {
    btnCompose: () => this.itemCF && this.father!.reqCompose(this.itemCF, this.selectCountCtrl.current),
  };
}
