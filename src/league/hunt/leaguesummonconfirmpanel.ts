import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

interface Owner extends PanelOwner {
  startSummon?(): void;
}

/** Asks before a string is plucked that calls a killer. */
export class leaguesummonconfirmpanel extends panelbase<Owner> {
  protected override readonly taps: Taps = {
    btnConfirm: () => {
      this.father?.startSummon?.();
      this.hide(true);
    },
  };
}
