import type { playerhead } from '../../common/playerhead';
import { getNick } from '../../data/datamanager';
import { Component, type Label } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';

export interface RankEntry {
  /** The place as a text. */
  readonly rankvalue: string;
  readonly info: TScoreRankPlayer;
}
const NOTHING = '-';

/** A member with the stars he has stolen and the record that they made. */
export class leaguewarrankitem extends Component {
  itemHeadImage!: playerhead;
  lblrank!: Label;
  lblnick!: Label;
  lblstar!: Label;
  lblscore!: Label;

  updateItem(_index: number, { rankvalue, info }: RankEntry): void {
    this.write(rankvalue, info.snick, String(info.igradelvl), String(info.iscore));
    this.itemHeadImage.createByServerData(info);
    this.itemHeadImage.setPlayer(info.izoneid, info.suid);
  }
  /** The player has no place. */
  setMyData(): void {
    this.write(NOTHING, getNick(), NOTHING, NOTHING);
    this.itemHeadImage.createMyself();
    this.itemHeadImage.setPlayer();
    this.itemHeadImage.showFramEffect(true);
  }
  private write(...texts: string[]): void {
    for (const [i, label] of [this.lblrank, this.lblnick, this.lblstar, this.lblscore].entries()) label.text = texts[i];
  }
}
