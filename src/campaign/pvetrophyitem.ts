/*
 * Fills one award cell: the icon component draws the award first, then its name is shown and
 * coloured, and the index is remembered.
 */
import { type item, showAward } from '../common/item';
import { Component } from '../engine';
import type { TCommAward } from '../proto';

/** An award with its name below it. */
export class pvetrophyitem extends Component {
  icon!: item;
  index = 0;

  updateItem(index: number, award: TCommAward): void {
    const { icon } = this;
    this.index = index;
    icon.setequipuid();
    showAward(icon, award);
    icon.showItemName(true);
    icon.setNamelabColor('#3e2415');
  }
}
