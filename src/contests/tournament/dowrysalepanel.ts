/*
 * Lists the same gifts in two modes, to buy or to choose from. Opening starts with buying, and a
 * tap on a toggle rebuilds the list. Choosing reports the item id through the callback and closes
 * the panel, so `setCallBack` has to come first: the default callback does nothing.
 */
import { getItemCF, getSaleItemCF } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import type { ClickEvent, Toggle } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { DowryEntry } from './dowrysalepanelitem';
import { GIFTS } from './giftdesk';

/** Gifts for the bride: a page to buy them, and one with those that the player has. */
export class dowrysalepanel extends panelbase {
  override bHideClickOut = true;
  toggle_Mall!: Toggle;
  toggle_Warehouse!: Toggle;
  scrollView_Items!: scrollview;
  private callback: (itemId: number) => void = () => {};

  /** Told which of the player's gifts was chosen. */
  setCallBack(target: unknown, callback: (itemId: number) => void): void {
    this.callback = callback.bind(target);
  }
  override show(father: PanelOwner): void {
    super.show(father, true, true);
    this.toggle_Mall.checked = true;
    this.reloadItems(false);
  }
  private reloadItems(selectMode: boolean): void {
    const select = selectMode ? this.choose : undefined;
    // A gift without an item or a sale entry yields an empty array and drops out. One that the
    // player has none of stays, with `owned` 0.
    const entries = GIFTS.flatMap((id): DowryEntry[] => {
      const gift = getItemCF(id);
      const sale = getSaleItemCF(gift?.isaleid);
      return gift && sale ? [{ sale, gift, owned: getItemCount(id), select }] : [];
    });
    this.scrollView_Items.show(entries);
  }
  private readonly choose = (itemId: number): void => {
    this.callback(itemId);
    this.hide(true);
  };

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Taps other than the close button reload the list by the toggle's state at that moment.
    if (event.target.name === 'btnclose') this.hide(true);
    else this.reloadItems(this.toggle_Warehouse.checked);
  }
}
