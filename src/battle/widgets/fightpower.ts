/*
 * Counts a displayed number up to its end, one roll per step. After a pause allow opens the gate
 * maymove; update shuts it while a roll runs, and the roll's last call opens it again if value is
 * still below end.
 */
import { Component, call, Label, moveTo, place, sequence } from '../../engine';

const PAUSE = 0.2;
const HIDDEN = 35;

/** A number that rolls on by one until it has come to its end. */
export class fightpower extends Component {
  private value = 0;
  private end = 0;
  private rate = 1;
  private maymove = false;

  setNumber(start: number, end: number, rate: number): void {
    Object.assign(this, { value: start, end, rate, maymove: false });
    // A timer or roll left from an earlier number would open the gate too early.
    this.unschedule(this.allow);
    this.node.stopAllActions();
    this.node.y = 0;
    this.write();
    if (start < end) this.scheduleOnce(this.allow, PAUSE);
  }
  private readonly allow = (): void => {
    this.maymove = this.value < this.end;
  };
  private readonly write = (): void => {
    const label = this.getComponent(Label);
    if (label) label.text = String(Math.abs(this.value));
  };

  override update(): void {
    if (!this.maymove) return;
    this.maymove = false;
    this.value++;
    const { x } = this.node;
    const half = 0.1 * this.rate;
    // The digits change at the jump to -HIDDEN, between rising out and rising in.
    this.node.runAction(
      sequence(moveTo(half, x, HIDDEN), place(x, -HIDDEN), call(this.write), moveTo(half, x, 0), call(this.allow)),
    );
  }
}
