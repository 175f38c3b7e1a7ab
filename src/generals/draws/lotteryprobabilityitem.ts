/*
 * Fills one cell with a prize and its amount, and writes its chance as a percentage with two
 * decimals.
 */
import type { item } from '../../common/item';
import { Component, type Label } from '../../engine';
import { percent } from './odds';

/** One prize with its chance. */
export class lotteryprobabilityitem extends Component {
  cell!: item;
  lblOdds!: Label;

  updateItem(id: number, count: number, odds: number): void {
    this.cell.setItem(id, count);
    this.lblOdds.text = percent(odds);
  }
}
