/*
 * Shows the first award of an opened red packet with its count, keeps the whole list, and passes
 * that list to the award display before closing when the receive button is clicked.
 */
import type { item } from '../../common/item';
import type { ClickEvent, Label } from '../../engine';
import type { TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showAwardAction } from '../../shell/toasts';

/** A red packet from the wedding, opened. */
export class redpacket extends panelbase {
  award!: item;
  label_Value!: Label;
  private awards: readonly TCommAward[] = [];

  override show(father: PanelOwner, awards: readonly TCommAward[]): void {
    super.show(father);
    this.setAwardList(awards);
  }
  setAwardList(awards: readonly TCommAward[]): void {
    this.awards = awards;
    const [first] = awards;
    // With an empty list the picture and count stay as they were, though the list is already
    // stored.
    if (!first) return;
    this.award.setItem(first.iawardid);
    this.label_Value.text = `x${first.iawardnums}`;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name !== 'button_Receive') return;
    showAwardAction(this.awards);
    this.hide(true);
  }
}
