/*
 * Shows one gift with a countdown until it can be taken. setData fixes the end on the server clock
 * and redraws at once; update then repaints whenever that clock has moved on. A tap hands the item
 * itself to the function stored by setCallBack, whether or not the time is up.
 */
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';

/** The next gift for time spent in the game, and how long it takes. */
export class onlinegiftitem extends Component {
  itemnode!: Node;
  /** Light behind a gift that can be taken. */
  aninode!: Node;
  timecangetlab!: Label;

  leftSecond = 0;
  private endTime = 0;
  private lastTime = -1;
  private cell: item | null = null;
  private target: unknown = null;
  private callback: ((item: onlinegiftitem) => void) | null = null;

  setData(id: number, count: number, seconds: number): void {
    if (!this.cell) {
      this.cell = createItemIcon(this.itemnode);
      this.cell.setBgVisible(true);
      this.cell.setCanClickShowDetail(false);
      this.cell.node.scale = 0.56;
    }
    this.cell.setItem(id, count);
    this.endTime = getServerTime() + seconds;
    this.leftSecond = seconds;
    // No server time equals -1, so the update below redraws even when setData is called twice
    // within the same second.
    this.lastTime = -1;
    this.update();
  }

  override update(): void {
    const now = getServerTime();
    // Until setData has run, endTime is 0 and the nodes are left as they are.
    if (now === this.lastTime || !this.endTime) return;
    this.lastTime = now;
    const left = getCountDownTime(this.endTime);
    this.leftSecond = left.leftSecond ?? 0;
    this.aninode.active = left.isend;
    this.timecangetlab.text = left.isend ? getTips('cangettip') : left.countdown;
  }

  setCallBack(target: unknown, callback: (item: onlinegiftitem) => void): void {
    this.target = target;
    this.callback = callback;
  }
  onClickEvent(): void {
    this.callback?.call(this.target, this);
  }
}
