import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { getCountDownTime } from '../../data/times';
import { Component, type Label } from '../../engine';

/** The travel boss at the edge of the map, with the time until he leaves. */
export class bossitem extends Component {
  head!: pvelinehead;
  lab!: Label;
  private bosslifetime = 0;

  setCallBack(target: unknown, callback: (item: bossitem) => void): void {
    this.head.setCallBack(this, () => callback.call(target, this));
  }
  setItem(general: number, lifetime: number, level: number, quality: number, element: number): void {
    this.bosslifetime = lifetime;
    this.head.setData(general);
    this.head.hideProgress();
    this.head.setQuality(quality);
    this.head.setLevel(level);
    this.head.setCategory(element);
    this.refreshCountDown();
  }
  /** Whether he has left. */
  refreshCountDown(): boolean {
    const { countdown, isend } = getCountDownTime(this.bosslifetime);
    this.lab.text = countdown;
    return isend;
  }
}
