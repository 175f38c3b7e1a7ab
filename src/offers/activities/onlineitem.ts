/*
 * Draws one row of the online gift list from its entry and reports taps with the gift's number.
 * updateItem can be called again with another entry: the icon is made once and kept, while all
 * that depends on the entry is overwritten.
 */
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';

export interface OnlineGiftEntry {
  readonly itemid: number;
  readonly itemnum: number;
  /** Its number, from 1. */
  readonly idx: number;
  readonly taken: boolean;
  readonly isNext: boolean;
  readonly callback: (gift: number) => void;
}

/** A gift in the list of online gifts. */
export class onlineitem extends Component {
  itemnode!: Node;
  aninode!: Node;
  gettip!: Label;
  index = -1;

  private cell: item | null = null;
  private entry: OnlineGiftEntry | null = null;

  updateItem(index: number, entry: OnlineGiftEntry): void {
    this.index = index;
    this.entry = entry;
    if (!this.cell) {
      this.cell = createItemIcon(this.itemnode);
      this.cell.setBgVisible(true);
      this.cell.setCanClickShowDetail(false);
      this.cell.node.scale = 0.84;
    }
    this.cell.setItem(entry.itemid, entry.itemnum);
    this.cell.setIconCheckBox(entry.taken);
    this.aninode.active = entry.isNext;
    this.gettip.text = entry.taken ? getTips('alreadyreceive') : '';
  }
  onClickEvent(): void {
    // Hands over idx, which counts from 1, not the row's index. Taken and future gifts call back
    // as well, so the receiver has to decide.
    if (this.entry) this.entry.callback(this.entry.idx);
  }
}
