import { getTips } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import type { Label } from '../../engine';
import { SCORE_RANK_BRIDE_PRICE } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { tournamentTimes } from './phases';

/** The letters that givers will get when the bride has chosen, and how the player stands. */
export class dowryrankrewardpanel extends panelbase {
  override bHideClickOut = true;
  lblMyRank!: Label;
  scrollView_Items!: scrollview;

  override show(father: PanelOwner): void {
    super.show(father, true, true);
    this.scrollView_Items.show(tournamentTimes()?.vtpktournamentrankawards);
    const ranking = getUserDb('TGetScoreRankParamOut');
    const rank = ranking?.itype === SCORE_RANK_BRIDE_PRICE ? ranking.imyrank : 0;
    this.lblMyRank.text = rank > 0 ? getTips('rankno', rank) : getTips('noranktip');
  }
}
