import { getItemPicUrl } from '../data/datamanager';
import { Component, type Label, type Sprite } from '../engine';
import { resmanager } from '../shell/resmanager';

/** A small picture of an award with its count. */
export class awarditem extends Component {
  itembg!: Sprite;
  itemnum!: Label;
  /** Stands in for the picture where a word says more. */
  itemlab!: Label;

  setData(id: number, count: number, textOnly = false): void {
    this.itemlab.node.active = textOnly;
    this.itembg.node.active = !textOnly;
    if (!textOnly) this.itembg.picture = resmanager.picture('items', getItemPicUrl(id));
    this.itemnum.text = `X${count}`;
  }
}
