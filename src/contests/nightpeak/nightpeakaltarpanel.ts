/*
 * Supplies the altar's own part of a ranking panel: the rank type and a build step for the score
 * reply. build finds the server group through the player's role and turns its award tiers into
 * rows for the awards list.
 */
import { getNightPeakServersCF, getTips } from '../../data/configdata';
import { thingsIn } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import { SCORE_RANK_ALTAR, type TGetScoreRankParamOut } from '../../proto';
import type { listview } from '../../shell/widgets/listview';
import type { AltarAward } from './nightpeakaltarawarditem';
import { rankpanel } from './rankpanel';

/** Who has reached the altar of the night peak, and what its places are worth at the end of the season. */
export class nightpeakaltarpanel extends rankpanel {
  protected readonly type = SCORE_RANK_ALTAR;
  awards!: listview;
  nobody!: Node;
  lblMyScore!: Label;

  protected build({ vplayers, imyscore }: TGetScoreRankParamOut): void {
    // Set before the role and group are looked up, so the empty notice follows the reply even when
    // the method returns early.
    this.nobody.active = !vplayers.length;
    const role = getUserDb('nightPeakRoleInfo');
    const group = role && getNightPeakServersCF(role.igroupid);
    if (!group) return;
    this.lblMyScore.text = String(imyscore);
    const awards = group.valtarrankawardcf.map(({ irankmin, irankmax, igiftid }): AltarAward => {
      // A tier of a single place gets the shorter text: 4 to 4 passes only 4, while 4 to 10 passes
      // both ends.
      const awardtitle = irankmin === irankmax ? getTips('altarxrank', irankmin) : getTips('altarxxrank', irankmin, irankmax);
      return { awardtitle, awardlist: thingsIn(igiftid) };
    });
    this.awards.show(awards, { at: 0 });
  }
}
