/*
 * Shows one thing of the list with its cell, name in the thing's colour, and description; choosing
 * it is left to `choiceitem`.
 */
import type { item } from '../../common/item';
import { getItemCF } from '../../data/configdata';
import { getItemColor } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { choiceitem } from './choicelist';

/** A thing that everybody needs. */
export class wantstrongitem2 extends choiceitem<{ readonly item_id: string }> {
  about!: Node;
  cell!: item;
  lblName!: Label;
  lblDetail!: Label;

  setData(row: { readonly item_id: string }): void {
    const config = getItemCF(Number(row.item_id));
    // An id without configuration hides the contents and leaves the old texts untouched beneath;
    // the next known id brings them back.
    this.about.active = Boolean(config);
    if (!config) return;
    this.cell.setItem(config.iitemid);
    this.lblName.text = config.sitemname;
    this.lblName.node.color = getItemColor(config.iitemid);
    this.lblDetail.text = config.sdetail;
  }
}
