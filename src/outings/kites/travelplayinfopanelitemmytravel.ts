/*
 * Writes one past flight into a row, with its place in the list, time, kite type, coins and score.
 * It keeps nothing of the flight, as the row has no button.
 */
import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import type { TFlyingKiteJourney } from '../../proto';
import { typeName } from './kites';
import { momentOf } from './moments';

/** A flight of the player's that is over. */
export class travelplayinfopanelitemmytravel extends Component {
  index = -1;
  lblNumber!: Label;
  lblSummary!: Label;
  lblTime!: Label;
  lblType!: Label;
  lblCoins!: Label;
  lblScore!: Label;

  updateItem(index: number, { ijourneynums, igamegrade, igamescore, iopentime, itype }: TFlyingKiteJourney): void {
    this.lblNumber.text = String(index + 1);
    // The travel score igamegrade appears here and again in lblScore, while igamescore is the
    // coins.
    this.lblSummary.text = getTips('rewardsactioninfo', ijourneynums, igamegrade);
    this.lblTime.text = momentOf(iopentime);
    this.lblType.text = typeName(itype);
    this.lblCoins.text = getTips('rewardsactioncoins', igamescore);
    this.lblScore.text = getTips('rewardsactionscore', igamegrade);
  }
}
