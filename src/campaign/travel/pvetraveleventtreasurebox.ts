import { getCountDownTime } from '../../data/times';
import type { Label } from '../../engine';
import { type BoxKeeper, mapbox } from './mapbox';

/** A treasure box on the map, which the tide takes back after a while. */
export class pvetraveleventtreasurebox extends mapbox {
  readonly pool = 'pvetraveleventtreasurebox';
  protected readonly clip = 'baoxiang';
  protected readonly settles = true;
  lblCountDown!: Label;
  private endtime = 0;

  setData(keeper: BoxKeeper, eventidx: number, uniqueid: number, endtime: number): void {
    this.place(keeper, eventidx, uniqueid);
    this.endtime = endtime;
    this.refreshCountDown();
  }
  /** Whether its time is over. */
  refreshCountDown(): boolean {
    const { countdown, isend } = getCountDownTime(this.endtime);
    this.lblCountDown.text = countdown;
    return isend;
  }
}
