/*
 * Shows one box of the beast with its threshold and its state. The page sets number, gift and
 * state; a tap just posts the box itself as an event, and the page decides whether to collect it
 * or show a preview.
 */
import { RECEIVE_STATUS } from '../../../data/constants';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type ClipPlayer, Component, type Label, type Picture, type Sprite } from '../../../engine';
import type { TKpiActiveGiftCF } from '../../../proto';
import { numbertoChange } from '../../../shell/numbers';

/** A box that the year beast leaves behind once it has been frightened enough. */
export class blastyearbeasttreasurebox extends Component {
  icon!: Sprite;
  lblValue!: Label;
  player!: ClipPlayer;
  /** By its state. */
  iconFrames: readonly Picture[] = [];
  /** From 1. */
  number = 0;
  gift: TKpiActiveGiftCF | null = null;
  private status: number = RECEIVE_STATUS.HAS_NOT_RECEIVED;

  setKpiActiveGiftCF(gift: TKpiActiveGiftCF): void {
    this.gift = gift;
    this.lblValue.text = numbertoChange(gift.itotalcount);
  }
  setReceiveStatus(status: number): void {
    this.status = status;
    // A state without a picture of its own leaves the icon empty.
    this.icon.picture = this.iconFrames[status] ?? null;
    if (status === RECEIVE_STATUS.CAN_RECEIVE) return void this.player.play('waits');
    this.player.stop();
    // The clip may be stopped in mid-movement, so angle and scale are put back by hand.
    Object.assign(this.icon.node, { angle: 0, scale: 1 });
  }
  getReceiveStatus(): number {
    return this.status;
  }
  /** Something inside wants out. */
  open(): void {
    this.player.play('opens');
  }
  onTap(): void {
    postEvent(userEvent.clickBlastYearBeastBox, this);
  }
}
