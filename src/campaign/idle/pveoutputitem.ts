import { getItemSpriteFrame } from '../../data/datamanager';
import { Component, type Label, type Sprite } from '../../engine';
import { type Output, perMinute } from './outputs';

/** One of the things that a land sends, by the minute. */
export class pveoutputitem extends Component {
  icon!: Sprite;
  lblRate!: Label;

  setData({ id, rate }: Output): void {
    this.icon.picture = getItemSpriteFrame(id);
    this.lblRate.text = `${perMinute(rate)}/m`;
  }
}
