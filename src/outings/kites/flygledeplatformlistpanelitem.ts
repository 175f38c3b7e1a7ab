/*
 * Fills one row of the travel ranking from a player's record and the row's position.
 */
import type { playerhead } from '../../common/playerhead';
import { showPlace } from '../../contests/battlefield/places';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';

/** A traveller's place. */
export class flygledeplatformlistpanelitem extends Component {
  index = -1;
  spriteRank!: Sprite;
  silkBannerFrames!: readonly Picture[];
  lblRank!: Label;
  head!: playerhead;
  lblNickname!: Label;
  lblTravelScore!: Label;

  /**
   * Sets each part that depends on the player anew, so an item can serve another player later.
   */
  updateItem(index: number, player: TScoreRankPlayer): void {
    // Rows count from 0 and places from 1, so the first row shows place 1.
    showPlace(this.spriteRank, this.silkBannerFrames, this.lblRank, index + 1);
    this.head.createByServerData(player);
    this.head.setPlayer(player.izoneid, player.suid);
    this.lblNickname.text = player.snick;
    this.lblTravelScore.text = String(player.iscore);
  }
}
