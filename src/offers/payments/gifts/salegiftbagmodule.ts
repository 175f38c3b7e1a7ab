/*
 * Lists the discounted bags of the running weekly or monthly sale and counts down to the next
 * reset. Showing it settles the kind, updateView picks the sale and the reset time from the
 * configuration, and the tick writes the time and tells the renewal which moment to look for. The
 * renewal asks the server and rebuilds the view if the player's record belongs to another sale by
 * then.
 */
import { getTips, getTMonthWelfareActiveCF, getTWeekWelfareActiveCF } from '../../../data/configdata';
import { getProfileDb, getServerTime } from '../../../data/datamanager';
import { Reminder } from '../../../data/reminder';
import { getCountDownTime, getHowLongBeginHalfMonth, getHowLongSunday } from '../../../data/times';
import { Component, type Label, type Node } from '../../../engine';
import { ask } from '../../../net/ask';
import { ParamWrapper_SORP as cmd, type TMonthWelfareActiveCF, type TWeekWelfareActiveCF } from '../../../proto';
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
  /** Of the sale that the player's purchases belong to. */
  private edition = 0;
  /**
   * The record is compared after the heartbeat has answered, and an unchanged edition leaves the
   * view alone. The isValid check covers an answer that arrives when the module is gone.
   */
  private readonly renewal = new Reminder(() =>
    ask(cmd.CMD_HEARTBEAT, {}, () => this.isValid && this.edition !== this.currentEdition && this.updateView(), {
      waiting: false,
    }),
  );

  override onLoad(): void {
    this.schedule(() => this.countDown(), TICK);
  }
  show(parameters?: { readonly isMonth?: boolean }): void {
    // Without parameters the kind stays as it was, which is weekly at first.
    if (parameters) this.isMonth = parameters.isMonth ?? false;
    this.lblEnd.text = `后${getTips('reset')}`;
    this.updateView();
  }
  private get currentEdition(): number {
    const charges = getProfileDb()?.stchargedb;
    return (this.isMonth ? charges?.stmonthwelfareactivedb : charges?.stweekwelfareactivedb)?.iactiveid ?? 0;
  }
  updateView(): void {
    const { isMonth } = this;
    // Noted at each rebuild, or the renewal would compare against an older sale.
    this.edition = this.currentEdition;
    for (const [i, banner] of this.banners.entries()) banner.active = isMonth === (i === 0);
    const now = getServerTime();
    const sales: readonly Sale[] = Object.values((isMonth ? getTMonthWelfareActiveCF() : getTWeekWelfareActiveCF()) ?? {});
    // Both ends are left out: a sale from 100 to 200 is found from 101 to 199.
    const sale = sales.find(({ ibegintime, iendtime, vgift }) => ibegintime < now && now < iendtime && vgift.length > 0);
    this.list.show((sale?.vgift ?? []).map((gift): SaleBag => ({ gift, isMonth })));
    this.resetTime = sale ? (isMonth ? getHowLongBeginHalfMonth() : getHowLongSunday()) : 0;
    this.countDown();
  }
  private countDown(): void {
    this.endnode.active = this.resetTime > 0;
    if (!this.resetTime) return;
    this.lblCountDown.text = getCountDownTime(this.resetTime, true).countdown;
    // A sale runs from the second after its beginning.
    this.renewal.look(this.resetTime + 1);
  }
}
