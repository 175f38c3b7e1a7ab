/*
 * Writes one taken seat into a row: who sits there, with which general, and the score he adds.
 */
import { getTips } from '../../data/configdata';
import { Component, type Label, type RichText } from '../../engine';
import type { TFlyingKitePlayer } from '../../proto';
import { gain } from './kites';

/** A seat that is taken. */
export class touristinfopanelitem extends Component {
  index = -1;
  lblNumber!: Label;
  lblNickname!: Label;
  lblGeneral!: Label;
  lblScore!: RichText;

  updateItem(index: number, { snick, sgeneralnick, iaddscore }: TFlyingKitePlayer): void {
    // The index counts from 0 and the number shown from 1, so index 0 reads "1".
    this.lblNumber.text = String(index + 1);
    this.lblNickname.text = snick;
    this.lblGeneral.text = getTips('actioninfoaddscore', sgeneralnick);
    this.lblScore.text = `${getTips('travelplayscore')} ${gain(iaddscore)}`;
  }
}
