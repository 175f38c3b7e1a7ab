/*
 * Shows one ranked player in a row shared by two rankings. The row's type picks the caption and
 * one of two backgrounds, and the rank decides between a banner picture and a plain number.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { SCORE_RANK_ALTAR, type TScoreRankPlayer } from '../../proto';

export interface NightRow {
  readonly player: TScoreRankPlayer;
  readonly rank: number;
  readonly type: number;
}

/** Somebody of the night peak: by their score at the altar, or by their wins in a row. */
export class nightpeakaltarrankitem extends Component {
  index = -1;
  altarbg!: Node;
  combobg!: Node;
  sprRank!: Sprite;
  silkbanners!: readonly Picture[];
  lblRank!: Label;
  head!: playerhead;
  lblName!: Label;
  lblCaption!: Label;
  lblScore!: Label;

  updateItem(index: number, { player, rank, type }: NightRow): void {
    this.index = index;
    // Ranks count from 1 and banners from 0, so rank 1 takes silkbanners[0]. With three banners,
    // rank 4 finds undefined, which hides the sprite and shows the number.
    const banner = this.silkbanners[rank - 1];
    this.sprRank.node.active = banner !== undefined;
    this.lblRank.node.active = !banner;
    if (banner) this.sprRank.picture = banner;
    this.lblRank.text = String(rank);
    this.head.createByServerData(player);
    this.head.setPlayer(player.izoneid, player.suid);
    this.lblName.text = getTips('zone', player.izoneid, player.snick);
    const isAltar = type === SCORE_RANK_ALTAR;
    this.lblCaption.text = getTips(isAltar ? 'altarscore' : 'combtimes');
    this.altarbg.active = isAltar;
    // Every type other than the altar's gets this background, so exactly one of the two is
    // visible.
    this.combobg.active = !isAltar;
    this.lblScore.text = String(player.iscore);
  }
}
