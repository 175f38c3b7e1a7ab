import { Component, type Label, type Sprite } from '../engine';
import type { AcquireWay } from './iteminfoway';
import { showWay } from './wayviews';

/** A row of the acquire-way list: one way to get the item. */
export class acquirewayitem extends Component {
  /** A look at the place. */
  view!: Sprite;
  label_Content!: Label;
  index = 0;
  way: AcquireWay | null = null;

  updateItem(index: number, way: AcquireWay): void {
    this.index = index;
    this.way = way;
    showWay(this.view, Number(way.scene_name));
    this.label_Content.text = way.name_desc ?? '';
  }
}
