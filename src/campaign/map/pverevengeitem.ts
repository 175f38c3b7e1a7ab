/*
 * Fills one row of the revenge list from an entry and keeps that entry's action, which the row's
 * button then runs.
 */
import type { playerhead } from '../../common/playerhead';
import { getServerTime } from '../../data/datamanager';
import { secondToAgoString } from '../../data/times';
import { Component, type Label } from '../../engine';
import { HOT_DATA_ENEMY_TIME, HOT_DATA_FIGHT_SCORE, HOT_DATA_NICK, type THotDataInfo } from '../../proto';
import type { Enemy } from './pverevengepanel';

/** Somebody who has beaten the player, and how long ago. */
export class pverevengeitem extends Component {
  head!: playerhead;
  lblNickName!: Label;
  lblPower!: Label;
  lblDefeatTime!: Label;
  /**
   * Replaced with every update, so that the button acts for whoever the row shows now.
   */
  private revenge: Enemy['revenge'] | null = null;

  updateItem(_index: number, { card, revenge }: Enemy): void {
    this.revenge = revenge;
    this.setData(card);
  }
  setData(card: THotDataInfo): void {
    const { mhotdata: texts } = card;
    this.head.createByServerData(card);
    this.head.setPlayer(card.izoneid, card.suin);
    this.lblNickName.text = texts[HOT_DATA_NICK] ?? '';
    this.lblPower.text = texts[HOT_DATA_FIGHT_SCORE] ?? '';
    // A missing time gives NaN and an empty one 0; both leave the label blank.
    const met = Number(texts[HOT_DATA_ENEMY_TIME]);
    // A meeting stamped ahead of the server's clock, say 1005 against 1000, counts as 0 seconds
    // ago instead of -5.
    this.lblDefeatTime.text = met ? secondToAgoString(Math.max(0, getServerTime() - met)) : '';
  }
  onBtnClick(): void {
    this.revenge?.();
  }
}
