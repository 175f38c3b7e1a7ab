/*
 * Slides the sheet in to height 0 and out to AWAY, and decides at the end of the way out whether
 * only the frame is hidden or the whole scene is left. That choice is kept in bExit from
 * playActionOut until hide() reads it.
 */
import type { BusEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, call, moveTo, sequence } from '../../engine';
import { backScene } from '../../shell/navigation';
import type { beautyinfopanel, InfoOwner } from './beautyinfopanel';

const SLIDE = 0.3;
/** Out of every screen. */
const AWAY = 720;

/** The frame that brings the sheet about her down from above, and takes it up again. */
export class beautyinfototalpanel extends Component {
  beautyinfopanel!: beautyinfopanel;
  beautyid = 0;
  private bExit = false;

  override onLoad(): void {
    this.node.listen(userEvent.clickbeautyhead, ({ data }: BusEvent<number>) => {
      // An id of 0 is no beauty and leaves the last one in place.
      if (data) this.beautyid = data;
    });
  }
  show(owner: InfoOwner, beauty: number): void {
    this.beautyid = beauty;
    this.node.active = true;
    this.beautyinfopanel.show(owner, beauty);
  }
  playActionIn(): void {
    this.node.active = true;
    // Also drops a way out still under way, whose closing call would otherwise hide the frame just
    // brought in.
    this.node.stopAllActions();
    this.node.runAction(moveTo(SLIDE, this.node.x, 0, 'sineOut'));
  }
  playActionOut(leaves: boolean): void {
    this.bExit = leaves;
    this.node.stopAllActions();
    this.node.runAction(
      sequence(
        moveTo(SLIDE, this.node.x, AWAY, 'sineIn'),
        call(() => this.hide()),
      ),
    );
  }
  hide(): void {
    if (this.bExit) backScene(true);
    else this.node.active = false;
  }
}
