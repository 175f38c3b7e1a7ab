import { postcard } from '../art/scenery/postcard';
import { Component, type Label, type Sprite } from '../engine';
import type { AcquireWay } from './iteminfoway';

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
    this.view.picture = postcard(Number(way.scene_name), this.view.node.width, this.view.node.height);
    this.label_Content.text = way.name_desc ?? '';
  }
}
