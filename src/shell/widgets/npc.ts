/*
 * Keeps the id set for a scenery figure and reads its size from the Figure beside it, 0 while that
 * has no data.
 */
import { Component, Figure } from '../../engine';

/** Who a figure of the scenery is. */
export class npc extends Component {
  petid = 0;
  bspine = false;
  private id = 0;

  setData(id: number): void {
    this.id = id;
  }
  getNpcId(): number {
    return this.id;
  }
  getWidth(): number {
    return this.getComponent(Figure)?.data?.width ?? 0;
  }
  getHeight(): number {
    return this.getComponent(Figure)?.data?.height ?? 0;
  }
}
