import type { item } from '../../common/item';
import { setPanelTitle } from '../../common/panelframe';
import { getItemCF, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import type { Button, ClickEvent, Label, Node, ProgressBar, RichText } from '../../engine';
import { ITEMTYPE_GENERALCHIP, type TItemCF } from '../../proto';
import { setButtonString } from '../../shell/commonutils';
import { panelbase } from '../../shell/panelbase';
import type { selectcountctrl } from '../../shell/widgets/selectcountctrl';
import { recipeOf } from '../recipes';
import type { bagscene } from './bagscene';

/** Puts things together: what it takes, what comes of it, and how many. */
export class itemcomposepanel extends panelbase {
  override bHideClickOut = true;
  source!: item;
  product!: item;
  lblSource!: Label;
  lblProduct!: Label;
  lblMade!: Label;
  bar!: ProgressBar;
  progress!: RichText;
  /** What one of it costs. */
  price!: Node;
  lblPrice!: Label;
  selectCountCtrl!: selectcountctrl;
  btnCompose!: Button;
  private itemCF: TItemCF | null = null;
  private need = 0;

  override onLoad(): void {
    super.onLoad();
    this.selectCountCtrl.setCallBack(this, this.onCount);
  }
  override show(bag: bagscene, config: TItemCF): void {
    super.show(bag);
    this.itemCF = config;
    this.fill(config);
    const isRecruiting = config.shitemtype === ITEMTYPE_GENERALCHIP;
    setPanelTitle(this.node, getTips(isRecruiting ? 'assassinrecruit' : 'itemcompose'));
    setButtonString(this.btnCompose, getTips(isRecruiting ? 'recruit' : 'compose'));
    this.selectCountCtrl.onBtnClickMax(undefined, true);
  }

  private fill(config: TItemCF): void {
    const recipe = recipeOf(config);
    if (!recipe) return;
    const { product, need, price } = recipe;
    const held = getItemCount(config.iitemid);
    const most = Math.floor(held / need);
    this.need = need;
    this.source.setItem(config.iitemid);
    this.lblSource.text = config.sitemname;
    this.product.setItem(product);
    this.lblProduct.text = getItemCF(product)?.sitemname ?? config.sitemname;
    this.lblMade.text = most ? 'x1' : 'x0';
    this.bar.progress = Math.min(1, held / need);
    this.progress.text = most ? `${need}/${need}` : `${held}/<color=#FF7A5C>${need}</color>`;
    this.price.active = price > 0;
    this.lblPrice.text = String(price);
    this.selectCountCtrl.node.active = !price;
    this.selectCountCtrl.setData(Math.max(1, most), 1);
  }
  private onCount(count: number): void {
    this.selectCountCtrl.refreshLblNumString();
    this.bar.progress = 1;
    this.progress.text = `${count * this.need}/${this.need}`;
    this.lblMade.text = `x${count}`;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') this.hide(true);
    else if (this.itemCF) (this.father as bagscene).reqCompose(this.itemCF, this.selectCountCtrl.current);
  }
}
