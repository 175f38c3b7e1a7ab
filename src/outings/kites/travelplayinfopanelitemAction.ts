/*
 * Draws one flying kite in a row and keeps its remaining time current. updateItem stores the row,
 * update redraws the time from it, and a tap asks the row's father to enter that kite.
 */
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';
import type { KiteRow } from './flygledeplatformActionslistpanel';
import { typeName } from './kites';

/** A kite in the air: whose, how full, and for how long. */
export class travelplayinfopanelitemAction extends Component {
  index = -1;
  lblName!: Label;
  lblType!: Label;
  lblSeats!: Label;
  lblTime!: Label;
  joined!: Node;
  ofLeague!: Node;
  private row: KiteRow | null = null;
  private second = 0;

  updateItem(_index: number, row: KiteRow): void {
    this.row = row;
    this.lblName.text = row.name;
    this.lblType.text = typeName(row.type);
    this.lblSeats.text = `${row.numPerpeo}/${row.totalPerpeo}`;
    this.joined.active = row.isJoin;
    // The league mark gives way to the joined mark, so the two never show together.
    this.ofLeague.active = row.isleague && !row.isJoin;
    this.countDown();
  }
  private countDown(): void {
    // Remembers the second that was drawn, which update compares with the clock.
    this.second = getServerTime();
    const { isend, countdown } = getCountDownTime(this.row?.time ?? 0);
    this.lblTime.text = isend ? getTips('hasend') : countdown;
  }
  override update(): void {
    // Redraws when the server's second changes rather than at every call.
    if (this.row && getServerTime() !== this.second) this.countDown();
  }

  onBtnClick(): void {
    if (this.row) this.row.father?.enterShipClick?.(this.row);
  }
}
