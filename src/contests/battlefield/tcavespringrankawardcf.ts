import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { type AwardEntry, thingsIn } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { showPlace } from './places';

/** What a range of places of some ranking brings; several records of the server look like this. */
interface RankAward {
  readonly irankmin: number;
  readonly irankmax: number;
  readonly igiftid: number;
}

/** Places of a contest, and the things that they bring. */
export class tcavespringrankawardcf extends Component {
  index = -1;
  iconRank!: Sprite;
  silkBanners!: readonly Picture[];
  lblRank!: Label;
  allItems!: readonly item[];
  /** Owners may hide it below their last row. */
  splitLineDown!: Node;

  updateItem(index: number, award: RankAward): void {
    this.index = index;
    this.setData(award);
  }
  setData({ irankmin, irankmax, igiftid }: RankAward): void {
    const single = irankmin === irankmax ? irankmin : 0;
    showPlace(this.iconRank, this.silkBanners, this.lblRank, single, this.rangeText(irankmin, irankmax));
    this.splitLineDown.active = true;
    this.showItems(thingsIn(igiftid));
  }
  protected rangeText(first: number, last: number): string {
    return `${first}~${last}`;
  }
  protected showItems(entries: readonly (AwardEntry | undefined)[]): void {
    fillCells(this.allItems, entries.slice(0, this.allItems.length));
  }
}
