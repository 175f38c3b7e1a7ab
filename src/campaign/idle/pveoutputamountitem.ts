/*
 * Shows how much of one item has piled up, never more than `full`. setData stores the rate and the
 * banked amount, and notifyUpdate reckons the total from them anew instead of adding to the last
 * figure.
 */
import { getIdleFactor, getItemSpriteFrame } from '../../data/datamanager';
import { Component, type Label, type Sprite } from '../../engine';
import { numbertoChange } from '../../shell/numbers';

/** How much of one thing has come in. */
export class pveoutputamountitem extends Component {
  icon!: Sprite;
  lblAmount!: Label;
  private id = 0;
  private rate = 0;
  private full = 0;
  private banked = 0;

  setData(id: number, amount: number, rate: number, full: number, banked: number): void {
    Object.assign(this, { id, rate, full, banked });
    this.icon.picture = getItemSpriteFrame(id);
    this.show(amount);
  }
  private show(amount: number): void {
    this.lblAmount.text = numbertoChange(Math.min(amount, this.full));
  }
  /** After so many whole intervals. */
  notifyUpdate(intervals: number): void {
    // At a rate of 48, a factor of 1 and 100 banked, ten intervals give 580.
    this.show(Math.floor(intervals * this.rate * getIdleFactor() + this.banked));
  }
  /** The gain of one interval. */
  getOnceAcqurieItems(): { id: number; num: number } {
    return { id: this.id, num: Math.floor(this.rate * getIdleFactor()) };
  }
}
