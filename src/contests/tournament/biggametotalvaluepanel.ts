/*
 * Ranks the suitors by what has been staked on them. The panel asks the server for the ranking of
 * the current tournament, and the reply fills the list, whose rows draw themselves from one player
 * each.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import { SCORE_RANK_PK_RANK_PRICE, type TScoreRankPlayer } from '../../proto';
import { numbertoChange } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { ownTournament } from './phases';

const LISTED = 100;

/** Somebody with what the town has staked on him. */
export class biggametotalvalueitem extends Component {
  banner!: Sprite;
  silkBannerFrames: readonly Picture[] = [];
  ranklab!: Label;
  head!: playerhead;
  namelab!: Label;
  valuelab!: Label;
  index = 0;

  updateItem(index: number, player: TScoreRankPlayer): void {
    this.index = index;
    // The leading rows wear a banner in place of a number. With three frames, index 2 still gets
    // one, while index 3 has none and shows rank 4.
    const banner = this.silkBannerFrames[index];
    this.banner.node.active = banner !== undefined;
    this.banner.picture = banner ?? null;
    this.ranklab.text = banner ? '' : getTips('rankno', index + 1);
    this.head.createByServerData(player);
    this.head.setPlayer(player.izoneid, player.suid);
    this.namelab.text = player.snick;
    this.valuelab.text = getTips('popularityvaluetip', numbertoChange(player.iscore));
  }
}

/** Who is worth how much to the town. */
export class biggametotalvaluepanel extends panelbase {
  override bHideClickOut = true;
  list!: listview;
  nodata!: Node;

  override show(father: PanelOwner): void {
    super.show(father, true, true);
    // The ranking belongs to a tournament's id; without one nothing is asked, and list and note
    // stay as they are.
    const id = ownTournament()?.iid;
    if (id) reqGetScoreRank(id, 1, LISTED, SCORE_RANK_PK_RANK_PRICE, ({ vplayers }) => this.fill(vplayers));
  }
  private fill(players: readonly TScoreRankPlayer[]): void {
    // The note for an empty ranking is decided on the reply, not on opening.
    this.nodata.active = !players.length;
    this.list.show(players);
  }
}
