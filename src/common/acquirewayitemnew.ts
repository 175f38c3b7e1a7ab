import { Component, type Label } from '../engine';
import { GoToScene } from '../shell/commonutils';
import type { AcquireWay } from './iteminfoway';

/** A way to get the item that is chosen in the bag. */
export class acquirewayitemnew extends Component {
  Label!: Label;
  private way: AcquireWay | null = null;

  setData(way: AcquireWay): void {
    this.way = way;
    this.Label.text = way.name_desc ?? '';
  }
  onBtnClick(): void {
    GoToScene(this.way);
  }
}
