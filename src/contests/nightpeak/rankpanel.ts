/*
 * Asks for a ranking when the panel is shown, then fills the list and the player's own place from
 * the reply and leaves the rest to build. Subclasses supply the type, which goes into the request
 * and onto each row.
 */
import { getCommConfInt, getTips } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import type { Label } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import { COMMCONF_RANK_NIGHT_SHOW_NUMS, type TGetScoreRankParamOut } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { NightRow } from './nightpeakaltarrankitem';

/** What the two rankings of the night peak share: asking, the list, the player's own place, and cards behind the heads. */
export abstract class rankpanel extends panelbase {
  override bHideClickOut = true;
  protected abstract readonly type: number;
  ranks!: listview;
  lblMyRank!: Label;

  override show(father: PanelOwner | null): void {
    super.show(father);
    reqGetScoreRank(0, 1, getCommConfInt(COMMCONF_RANK_NIGHT_SHOW_NUMS), this.type, (reply) => {
      if (!this.isValid) return;
      // A row's rank is its position in the reply, so the players must arrive in order of rank.
      this.ranks.show(
        reply.vplayers.map((player, i): NightRow => ({ player, rank: i + 1, type: this.type })),
        { at: 0 },
      );
      if (getUserDb('nightPeakRoleInfo')) this.lblMyRank.text = reply.imyrank > 0 ? String(reply.imyrank) : getTips('norank');
      // Runs only once a reply has come and the panel is still valid, so a subclass can't count on
      // it during show.
      this.build(reply);
    });
  }
  /** What else the panel tells. */
  protected abstract build(reply: TGetScoreRankParamOut): void;

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(true),
  };
}
