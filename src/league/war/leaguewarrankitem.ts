import type { playerhead } from '../../common/playerhead';
import { getNick } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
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
  private info: TScoreRankPlayer | null = null;

  override onLoad(): void {
    this.itemHeadImage.setCallBack(this, () => {
      if (this.info) postEvent(userEvent.clickedHeadImage, { zoneID: this.info.izoneid, uin: this.info.suid });
    });
  }
  updateItem(_index: number, { rankvalue, info }: RankEntry): void {
    this.info = info;
    this.write(rankvalue, info.snick, String(info.igradelvl), String(info.iscore));
    this.itemHeadImage.createByServerData(info);
  }
  /** The player has no place. */
  setMyData(): void {
    this.info = null;
    this.write(NOTHING, getNick(), NOTHING, NOTHING);
    this.itemHeadImage.createMyself();
    this.itemHeadImage.showFramEffect(true);
  }
  private write(...texts: string[]): void {
    for (const [i, label] of [this.lblrank, this.lblnick, this.lblstar, this.lblscore].entries()) label.text = texts[i];
  }
}
