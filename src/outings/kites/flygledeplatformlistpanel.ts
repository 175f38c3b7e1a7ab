/*
 * Shows a ranking handed in by the caller together with the player's own place and score; it
 * fetches nothing itself. Missing parts count as an empty list and zeros.
 */
import { getTips } from '../../data/configdata';
import type { Label, Node } from '../../engine';
import type { TGetScoreRankParamOut } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** Who has travelled farthest. */
export class flygledeplatformlistpanel extends panelbase {
  override bHideClickOut = true;
  players!: listview;
  lblMyRank!: Label;
  lblMyScore!: Label;
  lblNoInfo!: Node;

  override show(father: PanelOwner | null, ranking: Partial<TGetScoreRankParamOut> = {}): void {
    super.show(father);
    const { vplayers = [], imyrank = 0, imyscore = 0 } = ranking;
    this.players.show(vplayers, { at: 0 });
    this.lblNoInfo.active = !vplayers.length;
    // A rank of 0 stands for no place in the ranking.
    this.lblMyRank.text = imyrank ? String(imyrank) : getTips('norank');
    this.lblMyScore.text = String(imyscore);
  }
}
