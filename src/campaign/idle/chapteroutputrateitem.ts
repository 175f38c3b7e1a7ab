/*
 * Shows an item's icon beside its gain per minute, which perMinute works out from the gain of one
 * interval and rounds down before it is shortened.
 */
import { getItemSpriteFrame } from '../../data/datamanager';
import { Component, type Label, type Sprite } from '../../engine';
import { numbertoChange } from '../../shell/numbers';
import { perMinute } from './outputs';

/** What comes in of one thing in a minute. */
export class chapteroutputrateitem extends Component {
  icon!: Sprite;
  lblRate!: Label;

  setData(id: number, rate: number): void {
    this.icon.picture = getItemSpriteFrame(id);
    this.lblRate.text = `${numbertoChange(perMinute(rate))}/m`;
  }
}
