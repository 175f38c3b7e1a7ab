import type { item } from '../../common/item';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, Label } from '../../engine';
import type { TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showAwardAction } from '../../shell/toasts';

/** A red packet from the wedding, opened. */
export class redpacket extends panelbase {
  award!: item;
  label_Value!: Label;

  override show(father: PanelOwner, awards: readonly TCommAward[]): void {
    super.show(father);
    this.setAwardList(awards);
  }
  setAwardList([first]: readonly TCommAward[]): void {
    if (!first) return;
    this.award.setItem(first.iawardid);
    this.label_Value.text = `×${first.iawardnums}`;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name !== 'button_Receive') return;
    showAwardAction(getUserDb('awardList'));
    this.hide(true);
  }
}
