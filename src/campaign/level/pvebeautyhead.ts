import type { item } from '../../common/item';
import { Component, type Node } from '../../engine';

/** A place on stage; a tap sends her back. */
export class pvebeautyhead extends Component {
  cell!: item;
  empty!: Node;

  setData(beauty: number): void {
    this.cell.node.active = beauty > 0;
    this.empty.active = !beauty;
    if (beauty) this.cell.setItem(beauty);
  }
}
