/*
 * Shows one row of ranking rewards: the place or range as a title, and the contents of its gift
 * packet in the cells.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getPacketCF, getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** What a place, or a range of places, of a ranking is worth. */
interface RankGift {
  readonly irankmin: number;
  readonly irankmax: number;
  readonly igiftid: number;
}

export class ghostvalleyrankgiftitem extends Component {
  index = -1;
  lblTitle!: Label;
  cells!: readonly item[];

  updateItem(index: number, { irankmin, irankmax, igiftid }: RankGift): void {
    this.index = index;
    const range = irankmin === irankmax ? String(irankmin) : `${irankmin}~${irankmax}`;
    this.lblTitle.text = `${getTips('ranking')}：${range}`;
    // toSorted copies, so the packet's config keeps its order. The highest isortlvl comes first,
    // and whatever exceeds the cells is dropped.
    const things = getPacketCF(igiftid)?.vitemlist.toSorted((a, b) => b.isortlvl - a.isortlvl);
    if (!things) return;
    fillCells(this.cells, things.slice(0, this.cells.length));
  }
}
