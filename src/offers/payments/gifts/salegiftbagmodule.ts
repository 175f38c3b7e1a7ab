import { getTips, getTMonthWelfareActiveCF, getTWeekWelfareActiveCF } from '../../../data/configdata';
import { getServerTime } from '../../../data/datamanager';
import { getCountDownTime, getHowLongBeginHalfMonth, getHowLongSunday } from '../../../data/times';
import { Component, type Label, type Node } from '../../../engine';
import type { TMonthWelfareActiveCF, TWeekWelfareActiveCF } from '../../../proto';
import type { listview } from '../../../shell/widgets/listview';
import type { ChargeModule } from '../goodchargepanel';
import type { SaleBag } from './salegiftbagitem';

type Sale = TWeekWelfareActiveCF | TMonthWelfareActiveCF;

const TICK = 1 / 6;

/** Bags at a discount, for a week or for a month, and when new ones come. */
export class salegiftbagmodule extends Component implements ChargeModule {
  list!: listview;
  /** Of the month, and of the week. */
  banners!: readonly Node[];
  /** "New ones in", and the time. */
  endnode!: Node;
  lblEnd!: Label;
  lblCountDown!: Label;

  private isMonth = false;
  /** 0 while nothing is sold. */
  private resetTime = 0;

  override onLoad(): void {
    this.schedule(() => this.countDown(), TICK);
  }
  show(parameters?: { readonly isMonth?: boolean }): void {
    if (parameters) this.isMonth = parameters.isMonth ?? false;
    this.lblEnd.text = getTips('reset');
    this.updateView();
  }
  updateView(): void {
    const { isMonth } = this;
    for (const [i, banner] of this.banners.entries()) banner.active = isMonth === (i === 0);
    const now = getServerTime();
    const sales: readonly Sale[] = Object.values((isMonth ? getTMonthWelfareActiveCF() : getTWeekWelfareActiveCF()) ?? {});
    const sale = sales.find(({ ibegintime, iendtime, vgift }) => ibegintime < now && now < iendtime && vgift.length > 0);
    this.list.show((sale?.vgift ?? []).map((gift): SaleBag => ({ gift, isMonth })));
    this.resetTime = sale ? (isMonth ? getHowLongBeginHalfMonth() : getHowLongSunday()) : 0;
    this.countDown();
  }
  private countDown(): void {
    this.endnode.active = this.resetTime > 0;
    if (this.resetTime) this.lblCountDown.text = getCountDownTime(this.resetTime).countdown;
  }
}
