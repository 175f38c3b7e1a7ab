import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { commontipdialog } from './commontipdialog';

/** The bubble as a panel: the next tap closes it. */
export class commontipdialogpanel extends panelbase {
  override bHideClickOut = true;
  bubble!: commontipdialog;

  override show(father: PanelOwner | null): void {
    super.show(father, false, true);
  }
  setTipContent(text: string): void {
    this.bubble.setTipContent(text);
  }
}
