/*
 * Lets the player choose how many of one thing to sell and shows what that brings. `show()` sets
 * the range from the current count, `onCount()` keeps the sum up to date, and the button hands id
 * and count to the scene, which sends the request.
 */
import type { item } from '../../common/item';
import { getItemCount } from '../../data/datamanager';
import type { Label } from '../../engine';
import { ITEMTYPE_EQUIPCHIP } from '../../proto';
import { panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { selectcountctrl } from '../../shell/widgets/selectcountctrl';
import type { bagscene } from './bagscene';
import type { BagEntry } from './contents';

/** How many of a thing to sell. */
export class itemsellpanel extends panelbase {
  override bHideClickOut = true;
  cell!: item;
  lblName!: Label;
  lblGain!: Label;
  selectCountCtrl!: selectcountctrl;
  private entry: BagEntry | null = null;

  override onLoad(): void {
    super.onLoad();
    this.selectCountCtrl.setCallBack(this, this.onCount);
  }
  override show(bag: bagscene, entry: BagEntry): void {
    super.show(bag);
    this.entry = entry;
    const { iitemid, sitemname } = entry.itemCF;
    const total = getItemCount(iitemid);
    this.cell.setItem(iitemid, total);
    this.lblName.text = sitemname;
    this.selectCountCtrl.setData(total, 1);
    // Writes the sum for the starting count of 1, in place of the one from the thing shown before.
    this.onCount(1);
  }
  private onCount(count: number): void {
    this.selectCountCtrl.refreshLblNumString();
    this.lblGain.text = String(count * (this.entry?.itemCF.isellunitprice ?? 0));
  }

  protected override readonly taps: Taps = {
    btnSell: () => this.sell(),
  };
  private sell(): void {
    const { entry, father } = this;
    if (!entry) return;
    const { iitemid, shitemtype } = entry.itemCF;
    // Chips of equipment are sold after a question, other things at once. Both scene methods take
    // id and count, so one call serves either.
    const sell = shitemtype === ITEMTYPE_EQUIPCHIP ? 'showPanel_SellEquipmentAsk' : 'reqSellItem';
    (father as bagscene)[sell](iitemid, this.selectCountCtrl.current);
    this.hide();
  }
}
