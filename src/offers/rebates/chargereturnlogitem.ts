/*
 * Writes one record of a draw into three labels, each a number joined with its word from the tips.
 */
import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import type { TRebateRecord } from '../../proto';
import { inCurrency } from '../payments/prices';

/** One draw: what was charged, the ratio, and what came back. */
export class chargereturnlogitem extends Component {
  index = 0;
  lblcount!: Label;
  lblpercentage!: Label;
  lblreturn!: Label;

  updateItem(index: number, record: TRebateRecord | null): void {
    this.index = index;
    // An empty row keeps its old texts; only its index changes.
    if (!record) return;
    // The plus joins number and word into one text before inCurrency gets it.
    this.lblcount.text = inCurrency(record.imoney + getTips('chargeyuan'));
    this.lblpercentage.text = `${record.irebateratio}%${getTips('chargereturn')}`;
    this.lblreturn.text = record.ishellmoneynum + getTips('yuanbao');
  }
}
