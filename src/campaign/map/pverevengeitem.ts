import type { playerhead } from '../../common/playerhead';
import { getServerTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { secondToAgoString } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { Component, type Label } from '../../engine';
import { HOT_DATA_ENEMY_TIME, HOT_DATA_FIGHT_SCORE, HOT_DATA_NICK, type THotDataInfo } from '../../proto';
import type { Enemy } from './pverevengepanel';

/** Somebody who has beaten the player, and how long ago. */
export class pverevengeitem extends Component {
  head!: playerhead;
  lblNickName!: Label;
  lblPower!: Label;
  lblDefeatTime!: Label;
  private card: THotDataInfo | null = null;
  private revenge: Enemy['revenge'] | null = null;

  override onLoad(): void {
    this.head.setCallBack(this, () => this.onHeadImageClick());
  }
  updateItem(_index: number, { card, revenge }: Enemy): void {
    this.revenge = revenge;
    this.setData(card);
  }
  setData(card: THotDataInfo): void {
    const { mhotdata: texts } = card;
    this.card = card;
    this.head.createByServerData(card);
    this.lblNickName.text = texts[HOT_DATA_NICK] ?? '';
    this.lblPower.text = texts[HOT_DATA_FIGHT_SCORE] ?? '';
    const met = Number(texts[HOT_DATA_ENEMY_TIME]);
    this.lblDefeatTime.text = met ? secondToAgoString(Math.max(0, getServerTime() - met)) : '';
  }
  onBtnClick(): void {
    this.revenge?.();
  }
  private onHeadImageClick(): void {
    if (this.card) postEvent(userEvent.clickedHeadImage, { zoneID: this.card.izoneid, uin: this.card.suin });
  }
}
