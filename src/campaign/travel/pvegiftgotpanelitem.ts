/*
 * Draws one row of a list: `updateItem` takes the row's data and `setItem` fills the icon, name
 * and count.
 */
import type { item } from '../../common/item';
import { getItemCF } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** A thing that was found, and how many of it. */
export class pvegiftgotpanelitem extends Component {
  cell!: item;
  lblName!: Label;
  lblCount!: Label;

  updateItem(_index: number, { id, count }: { id: number; count: number }): void {
    this.setItem(id, count);
  }
  setItem(id: number, count = 0): void {
    this.cell.setItem(id);
    const config = getItemCF(id);
    // An id without a config changes the icon but neither label.
    if (!config) return;
    this.lblName.text = config.sitemname;
    this.lblCount.text = `X ${count}`;
  }
}
