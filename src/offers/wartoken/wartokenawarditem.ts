/*
 * Fills one row of the season's award list with an icon, a name and a bar of what has been taken
 * out of the whole. A null award changes nothing but the index, so the row keeps its former
 * content.
 */
import type { item } from '../../common/item';
import { getItemName } from '../../data/datamanager';
import { Component, type Label } from '../../engine';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { SeasonAward } from './wartokenawardpanel';

/** How much of a thing the season has already brought. */
export class wartokenawarditem extends Component {
  index = 0;
  lblName!: Label;
  cell!: item;
  bar!: progressbar;

  updateItem(index: number, award: SeasonAward | null): void {
    this.index = index;
    if (!award) return;
    this.cell.setItem(award.id);
    this.lblName.text = getItemName(award.id);
    this.bar.setMaxAndCurrent(award.num, award.taken);
  }
}
