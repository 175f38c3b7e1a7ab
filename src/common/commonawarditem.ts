/*
 * Fills a picture and a label from an item id and a count: 5 reads x5, in white unless the caller
 * names another colour; each call overwrites both.
 */
import { FontColor } from '../data/constants';
import { getItemPicUrl } from '../data/datamanager';
import { Component, type Label, type Sprite } from '../engine';
import { resmanager } from '../shell/resmanager';

/** A small icon with its count, for rows of awards. */
export class commonawarditem extends Component {
  item!: Sprite;
  numlab!: Label;

  setData(itemId: number, count: number, color: string = FontColor.WHITE): void {
    this.item.picture = resmanager.picture('items', getItemPicUrl(itemId));
    this.numlab.text = `x${count}`;
    this.numlab.node.color = color;
  }
}
