/*
 * Lets the player pick one of three appraisers and checks that he can pay. Taps on cells and
 * toggles all end in select, which marks the cell and shows the price; confirm tests the same
 * index against what he owns and closes the panel. The choice stays readable through
 * getCurSeletIndex until the next select.
 */
import type { item } from '../../common/item';
import { getCommConf, getTips } from '../../data/configdata';
import { getItemCount, getItemPicUrl, type TravelEvent } from '../../data/datamanager';
import type { Button, Sprite } from '../../engine';
import { COMMCONF_TRAVEL_GRID_MYSTERY_BOX_EQUIP_REFEREE, ITEMID_MONEY, ITEMID_SHELL_MONEY } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { numbertoChange } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';

/** In what each appraiser is paid; the last one works for nothing. */
const currencies = [ITEMID_SHELL_MONEY, ITEMID_MONEY];

/** Three people who know about old things offer to look at what was in a box. */
export class boxappraiserselectpanel extends panelbase {
  items!: item[];
  btnOK!: Button;
  sprCoin!: Sprite;
  /** Where it was found. */
  event: TravelEvent | null = null;
  /**
   * One index for items, prices and currencies alike; -1 until show picks the first.
   */
  private curSelect = -1;
  private prices: number[] = [];

  override onLoad(): void {
    super.onLoad();
    const fields = getCommConf(COMMCONF_TRAVEL_GRID_MYSTERY_BOX_EQUIP_REFEREE).split('|');
    // Anything else than three numbers is no list of prices.
    if (fields.length === 3) this.prices = fields.map(Number);
    for (const [i, cell] of this.items.entries()) cell.setCallBack(this, () => this.select(i));
  }
  override show(father: PanelOwner | null, event: TravelEvent | null = null): void {
    super.show(father, true, true);
    this.event = event;
    this.select(0);
  }
  getCurSeletIndex(): number {
    return this.curSelect;
  }
  private select(index: number): void {
    this.curSelect = index;
    for (const [i, cell] of this.items.entries()) cell.showEffect(i === index);
    // Without prices only the mark moves, and button and coin keep what they showed.
    if (!this.prices.length) return;
    // Index 2 has no currency of its own: it borrows the picture of the shell money and shows x0,
    // whatever the third price says.
    const currency = currencies[index] ?? ITEMID_SHELL_MONEY;
    setButtonString(this.btnOK, `x${currencies[index] ? numbertoChange(this.prices[index]) : 0}`);
    this.sprCoin.picture = resmanager.picture('items', getItemPicUrl(currency));
  }

  protected override readonly taps: Taps = {
    toggle0: () => this.select(0),
    toggle1: () => this.select(1),
    toggle2: () => this.select(2),
    btnOK: () => this.confirm(),
  };
  private confirm(): void {
    // For index 2 this is undefined, which skips the check. Otherwise a price of 50 passes with 50
    // in hand, while 49 brings the toast and leaves the panel open for another choice.
    const currency = currencies[this.curSelect];
    if (currency && this.prices.length && getItemCount(currency) < this.prices[this.curSelect])
      return showToast(getTips('noenoughres'));
    this.hide(true);
  }
}
