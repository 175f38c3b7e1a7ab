import { openPanel } from '../../shell/openpanel';
import { panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { CURE, REVIVE } from './mechanismpanel1and2';

/** The heart of the tower: three niches, each with a power that heals or helps. */
export class penetraliumpanel extends panelbase {
  override bHideClickOut = true;
  protected override readonly taps: Taps = {
    choicebtn1: () => openPanel(this.father, 'prison/mechanismpanel1and2', REVIVE),
    choicebtn2: () => openPanel(this.father, 'prison/mechanismpanel1and2', CURE),
    choicebtn3: () => openPanel(this.father, 'prison/mechanismpanel3'),
  };
}
