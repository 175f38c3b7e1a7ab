import type { ClickEvent } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

interface Owner extends PanelOwner {
  startSummon?(): void;
}

/** Asks before a string is plucked that calls a killer. */
export class leaguesummonconfirmpanel extends panelbase {
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnConfirm') (this.father as Owner | null)?.startSummon?.();
    this.hide(true);
  }
}
