import { Component, type Label } from '../engine';
import { GoToScene } from '../shell/gates';
import type { AcquireWay } from './iteminfoway';

/** A way to get the item that is chosen in the bag. */
export class acquirewayitemnew extends Component {
  Label!: Label;
  index = 0;
  private way: AcquireWay | null = null;

  updateItem(index: number, way: AcquireWay): void {
    this.index = index;
    this.way = way;
    this.Label.text = way.name_desc ?? '';
  }
  onBtnClick(): void {
    GoToScene(this.way);
  }
}
