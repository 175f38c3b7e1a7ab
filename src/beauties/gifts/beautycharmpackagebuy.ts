import { TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getKpiActiveCF, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label } from '../../engine';
import type { listview } from '../../shell/widgets/listview';

export const getSale = () => getKpiActiveCF(TIME_LIMIT_ACTIVITY_TYPE.VIP_TIME_LIMIT_BUT_ITEM);

/** Packs that are for sale, and for how long they still are. */
export class beautycharmpackagebuy extends Component {
  lblTime!: Label;
  nodeItems!: listview;
  private end = 0;
  private second = 0;

  /** Whenever the panel opens: another sale may have begun. */
  show(): void {
    this.end = getSale()?.iendtime ?? 0;
    this.showTime();
    this.refreshList();
  }
  refreshList(): void {
    const sale = getSale();
    if (sale) this.nodeItems.show(sale.vgift);
  }
  override update(): void {
    if (getServerTime() !== this.second) this.showTime();
  }
  private showTime(): void {
    this.second = getServerTime();
    const { isend, countdown } = getCountDownTime(this.end, true);
    this.lblTime.text = isend ? '' : countdown;
  }
}
