import { Component, type Label } from '../engine';
import type { AcquireWay } from './iteminfoway';

/** A row of the acquire-way list: one way to get the item. */
export class acquirewayitem extends Component {
  label_Content!: Label;
  index = 0;
  way: AcquireWay | null = null;

  updateItem(index: number, way: AcquireWay): void {
    this.index = index;
    this.way = way;
    this.label_Content.text = way.name_desc ?? '';
  }
}
