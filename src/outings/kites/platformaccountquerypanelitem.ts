/*
 * Shows one flight with the player's people aboard and counts down to its landing. updateItem
 * fills the row and update renews the countdown once a second; a tap asks the harbour to look at
 * the kite.
 */
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label } from '../../engine';
import type { TFlyingKiteInfo } from '../../proto';
import { isNormal, seatCount, treasureNote } from './kites';
import type { Harbour } from './search';

interface JourneyEntry {
  readonly kite: TFlyingKiteInfo;
  readonly harbour: Harbour | null;
}

/** A kite that carries the player's people. */
export class platformaccountquerypanelitem extends Component {
  index = -1;
  lblHost!: Label;
  lblKind!: Label;
  lblSeats!: Label;
  lblTreasure!: Label;
  lblCountDown!: Label;
  private entry: JourneyEntry | null = null;
  private lastTime = 0;

  updateItem(_index: number, entry: JourneyEntry): void {
    const { kite } = entry;
    this.entry = entry;
    // One second back, so that the update below writes the countdown at once.
    this.lastTime = getServerTime() - 1;
    this.lblHost.text = getTips('sponsorS', kite.snick);
    this.lblKind.text = getTips('travelmannerS', getTips(isNormal(kite.itype) ? 'normalkite' : 'luxurykite'));
    this.lblSeats.text = getTips('seatD/D', Object.keys(kite.mplayer).length, seatCount(kite.itype));
    this.lblTreasure.text = treasureNote(kite);
    this.update();
  }
  /** The last text shown is that of the end. */
  override update(): void {
    const end = this.entry?.kite.iovertime ?? 0;
    const now = getServerTime();
    // With an end of 100, second 100 is still written and then sets lastTime to 100, which stops
    // the work. A row without an entry has 0 on both sides and draws nothing.
    if (this.lastTime >= end || now === this.lastTime) return;
    this.lastTime = now;
    this.lblCountDown.text = getTips('travelcountdownS', getCountDownTime(end).countdown);
  }

  onBtnClick(): void {
    // Without a harbour, or with one that cannot look at kites, a tap does nothing.
    if (this.entry) this.entry.harbour?.reqFlyingKiteGetInfo?.(this.entry.kite.izoneid, this.entry.kite.suin);
  }
}
