import { ClipPlayer, Component } from '../../engine';

/** Who has put the box on the map, and takes it off again. */
export interface BoxKeeper extends Component {
  clickEventBoxCallBack(pool: string, box: mapbox, eventidx: number, settles: boolean): void;
}

/** Between the tap and what is in the box. */
const OPENING = 0.6;

/** A box that a journey has left beside the road; a tap opens it. */
export abstract class mapbox extends Component {
  /** The server's time at which it was placed. */
  uniqueid = 0;
  /** The event that it belongs to. */
  eventidx = 0;
  /** Where it rests when it isn't on the map. */
  abstract readonly pool: string;
  /** The clip with which it waits; the one with which it opens ends in "_1". */
  protected abstract readonly clip: string;
  /** A tap takes what is inside; otherwise that has to be earned first. */
  protected abstract readonly settles: boolean;
  private keeper: BoxKeeper | null = null;
  private isOpening = false;

  protected place(keeper: BoxKeeper, eventidx: number, uniqueid: number): void {
    Object.assign(this, { keeper, eventidx, uniqueid });
    this.isOpening = false;
    this.getComponent(ClipPlayer)?.play(this.clip);
  }
  onBtnClick(): void {
    const { keeper, pool, eventidx, settles } = this;
    if (!keeper || this.isOpening) return;
    this.isOpening = true;
    this.getComponent(ClipPlayer)?.play(`${this.clip}_1`);
    // The keeper holds the timer, since the box may run out of time and be removed meanwhile.
    keeper.scheduleOnce(() => keeper.clickEventBoxCallBack(pool, this, eventidx, settles), OPENING);
  }
}
