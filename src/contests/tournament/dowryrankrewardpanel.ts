import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { tournamentTimes } from './phases';

/** The letters that givers will get when the bride has chosen, and how the player stands. */
export class dowryrankrewardpanel extends panelbase {
  override bHideClickOut = true;
  lblMyRank!: Label;
  scrollView_Items!: scrollview;

  override show(father: PanelOwner, rank = 0): void {
    super.show(father, true, true);
    this.scrollView_Items.show(tournamentTimes()?.vtpktournamentrankawards);
    this.lblMyRank.text = rank > 0 ? getTips('rankno', rank) : getTips('noranktip');
  }
}
