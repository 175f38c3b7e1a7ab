/*
 * Writes one companion into a row: the name, the summed score, and a place number one above the
 * index.
 */
import { Component, type Label } from '../../engine';
import type { Companion } from './travelplayawardpanel';

/** Somebody who travelled along. */
export class travelplayawardpanelitem extends Component {
  index = -1;
  lblNumber!: Label;
  lblNickname!: Label;
  lblScore!: Label;

  updateItem(index: number, { snick, score }: Companion): void {
    this.lblNumber.text = String(index + 1);
    this.lblNickname.text = snick;
    this.lblScore.text = String(score);
  }
}
