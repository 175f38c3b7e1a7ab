/*
 * Shows one day's award, and hides its own node when it gets none, so a fund with fewer shown days
 * leaves no stale cells.
 */
import type { item } from '../../common/item';
import { Component, type Label } from '../../engine';
import type { TFundAwardDetail } from '../../proto';

/** A day of a fund, and what it pays. */
export class chargefunditem extends Component {
  lblDay!: Label;
  cell!: item;

  setData(award: TFundAwardDetail | undefined): void {
    this.node.active = award !== undefined;
    if (!award) return;
    this.lblDay.text = String(award.iday);
    this.cell.setItem(award.iawardid, award.iawardnums);
  }
}
