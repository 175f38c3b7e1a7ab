/*
 * Draws one row of the older ranking list: place, head, name, league, value and likes. The scene
 * passes everything in through the entry, including whether the row is selected, and reads the
 * entry back when the row is tapped. The hand's beat depends on the profile and on whose row it
 * is, so it is worked out afresh at each update.
 */
import type { playerhead } from '../../common/playerhead';
import { getProfileDb, isOwnZoneIdUin } from '../../data/datamanager';
import {
  type Button,
  Component,
  type Label,
  type Node,
  type Picture,
  repeat,
  type Sprite,
  scaleTo,
  sequence,
} from '../../engine';
import type { TScoreRankPlayer } from '../../proto';
import { orderOf, valueText } from './legacykinds';

export interface RankingEntry {
  readonly player: TScoreRankPlayer;
  /**
   * Counted from 1.
   */
  readonly rank: number;
  readonly type: number;
  readonly isSelected: boolean;
}

/** Somebody on the older ranking list, with a hand that claps for them. */
export class rankinglistitem extends Component {
  index = -1;
  entry: RankingEntry | null = null;
  bg!: Sprite;
  /** Normal and selected. */
  selectStatusFrames!: readonly [Picture, Picture];
  /** Signs of the values, in the order of the kinds. */
  powerIconFrames!: readonly Picture[];
  sprRank!: Sprite;
  silkBannerFrames!: readonly Picture[];
  lantern!: Node;
  lblRank!: Label;
  head!: playerhead;
  lblName!: Label;
  lblLeague!: Label;
  icon!: Sprite;
  lblValue!: Label;
  lblLike!: Label;
  btnGiveLike!: Button;

  updateItem(index: number, entry: RankingEntry): void {
    Object.assign(this, { index, entry });
    const { player, rank, type, isSelected } = entry;
    this.bg.picture = this.selectStatusFrames[isSelected ? 1 : 0];
    // Place 1 takes picture 0. Past the last picture the lookup gives undefined, and the lantern
    // with the number is shown instead of the silk banner.
    const banner = this.silkBannerFrames[rank - 1];
    this.sprRank.node.active = banner !== undefined;
    this.lblRank.node.active = this.lantern.active = !banner;
    if (banner) this.sprRank.picture = banner;
    this.lblRank.text = String(rank);
    this.head.createByServerData(player);
    this.lblName.text = player.snick;
    this.lblLeague.text = player.sleaguename;
    // An unknown type has the order -1, finds no picture and leaves the icon empty.
    this.icon.picture = this.powerIconFrames[orderOf(type)] ?? null;
    this.lblValue.text = valueText(type, player);
    this.lblLike.text = String(player.ilikenums);
    this.checkFreeLikeNums();
  }

  /** Hands beat while the player has something left to give, but not for himself. */
  checkFreeLikeNums(): void {
    const { node } = this.btnGiveLike;
    // Needs an entry, so updateItem has to come before this.
    const { izoneid, suid } = this.entry!.player;
    // Rows are drawn repeatedly; without the stop, beats would pile up, and without the reset the
    // hand would keep the size at which it was halted.
    node.stopAllActions();
    node.scale = 1;
    // With no profile there is nothing to give, and the hand rests.
    const free = getProfileDb()?.strankrecorddb?.ifreelikenums ?? 0;
    if (free > 0 && !isOwnZoneIdUin(izoneid, suid)) node.runAction(repeat(sequence(scaleTo(0.5, 1.14), scaleTo(0.5, 0.9))));
  }
}
