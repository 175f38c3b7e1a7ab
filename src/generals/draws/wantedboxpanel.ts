import { getTips } from '../../data/configdata';
import type { Button, ClickEvent, Label } from '../../engine';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** Tells what the chest beside the golden wall gives, and the way to the privilege that opens it. */
export class wantedboxpanel extends panelbase {
  override bHideClickOut = true;
  btn!: Button;
  lblButton!: Label;

  override show(father: PanelOwner | null, isPrivileged = false): void {
    super.show(father);
    this.btn.interactable = !isPrivileged;
    this.lblButton.text = getTips(isPrivileged ? 'alreadyactive' : 'activateprivileges');
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.btn.node) void commpanelmanager.showCommonVipPanel(this.father, 1);
    this.hide(true);
  }
}
