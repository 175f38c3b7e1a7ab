/*
 * Fills one row of a list with a fighter's head and name from the hot data on his card, leaving
 * the name blank where that data has none.
 */
import type { playerhead } from '../../common/playerhead';
import { Component, type Label } from '../../engine';
import { HOT_DATA_NICK, type THotDataInfo } from '../../proto';

/** Somebody who has come through the melee. */
export class shortlistitem extends Component {
  head!: playerhead;
  namelab!: Label;
  index = 0;

  updateItem(index: number, card: THotDataInfo): void {
    this.index = index;
    this.head.createByHotData(card.mhotdata);
    this.head.setPlayer(card.izoneid, card.suin);
    this.namelab.text = card.mhotdata[HOT_DATA_NICK] ?? '';
  }
}
