/*
 * Fills one row of the list of friends from the card that the server sent, and hands a tap on to
 * the function that came with it. The card is kept because the tap needs its zone and id.
 */
import type { playerhead } from '../../common/playerhead';
import { getServerTime } from '../../data/datamanager';
import { secondToAgoString } from '../../data/times';
import { Component, type Label } from '../../engine';
import { HOT_DATA_FIGHT_SCORE, HOT_DATA_LAST_LOGIN_TIME, HOT_DATA_NICK, type THotDataInfo } from '../../proto';
import type { Helper } from './pveassistpanel';

/** A friend who may help, and since when he hasn't been seen. */
export class pveassistitem extends Component {
  head!: playerhead;
  lblNickName!: Label;
  lblPower!: Label;
  lblTime!: Label;
  private card: THotDataInfo | null = null;
  private callback: Helper['call'] | null = null;

  updateItem(_index: number, { card, call }: Helper): void {
    this.setData(card);
    this.setCallBack(call);
  }
  setData(card: THotDataInfo): void {
    const { mhotdata: texts } = card;
    this.card = card;
    this.head.createByServerData(card);
    this.head.setPlayer(card.izoneid, card.suin);
    this.lblNickName.text = texts[HOT_DATA_NICK] ?? '';
    // An empty text counts as missing too, so the row never shows a blank power.
    this.lblPower.text = texts[HOT_DATA_FIGHT_SCORE] || '1';
    const seen = Number(texts[HOT_DATA_LAST_LOGIN_TIME]);
    // A missing time becomes NaN and leaves the label empty. A friend seen at 1000 when the clock
    // says 990 counts as 0 seconds ago, not -10.
    this.lblTime.text = seen ? secondToAgoString(Math.max(0, getServerTime() - seen)) : '';
  }
  setCallBack(callback: Helper['call']): void {
    this.callback = callback;
  }
  onBtnClick(): void {
    // The list gives every row the same function, so each has to say whose card was tapped.
    if (this.card) this.callback?.(this.card.izoneid, this.card.suin);
  }
}
