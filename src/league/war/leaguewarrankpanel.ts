import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import type { Label, Node } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import type { TGetScoreRankParamOut } from '../../proto';
import { SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { leaguewarrankitem, RankEntry } from './leaguewarrankitem';

const RANKED = 100;

/** Who has done how much for the league in this war: the first three on their own, everybody else below, and oneself. */
export class leaguewarrankpanel extends panelbase {
  /** Of the first three. */
  heads!: readonly playerhead[];
  names!: readonly Label[];
  rows!: listview;
  nobody!: Node;
  myitem!: leaguewarrankitem;

  override show(father: PanelOwner | null): void {
    super.show(father);
    reqGetScoreRank(0, 1, RANKED, SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER, (ranking) => this.isValid && this.fill(ranking));
  }
  private fill({ vplayers, imyrank }: TGetScoreRankParamOut): void {
    for (const [i, name] of this.names.entries()) {
      const player = vplayers[i];
      name.text = player ? player.snick : getTips('noplayerside');
      this.heads[i].node.active = player !== undefined;
      if (!player) continue;
      this.heads[i].createByServerData(player);
      this.heads[i].setPlayer(player.izoneid, player.suid);
      // Nothing but the face, which looks out of its lantern.
      this.heads[i].showNum(false);
      this.heads[i].setFrameVisible(false);
    }
    const rows = vplayers.map((info, i): RankEntry => ({ rankvalue: String(i + 1), info }));
    this.rows.show(rows, { at: 0 });
    this.nobody.active = !rows.length;
    const mine = rows[imyrank - 1];
    if (mine) this.myitem.updateItem(0, mine);
    else this.myitem.setMyData();
  }
}
