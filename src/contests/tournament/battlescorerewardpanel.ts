/*
 * Shows the player's score in the melee above the list of its awards. `setData` draws both, on
 * opening and again as the callback that goes along when an award is collected, so the score and
 * the buttons follow the new state.
 */
import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import { SCORE_RANK_PK_TOURNAMENT } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { ScoreAwardEntry } from './dowrygiftrewarditem';
import { ownTournament } from './phases';
import { collect, scoreAwardsOf } from './scoreawards';

/** The awards for scores in the melee. */
export class battlescorerewardpanel extends panelbase {
  override bHideClickOut = true;
  scorelab!: Label;
  list!: listview;

  override show(father: PanelOwner): void {
    super.show(father);
    this.setData();
  }
  private readonly setData = (): void => {
    // Without tournament data the score reads 0.
    this.scorelab.text = `${getTips('yours')}${getTips('score')}:${ownTournament()?.imyscore ?? 0}`;
    this.list.show(scoreAwardsOf(SCORE_RANK_PK_TOURNAMENT).map((award): ScoreAwardEntry => ({ award, collect: this.collect })));
  };
  private readonly collect: ScoreAwardEntry['collect'] = (award) => collect(award, this.setData);
}
