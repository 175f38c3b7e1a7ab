import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, fadeIn, fadeOut, hide, moveTo, type Node, sequence, together } from '../../engine';

const [MOVE, FADE] = [0.2, 0.3];
/** Slightly below the middle, so that the news ticker at the top of the screen stays free. */
const HEIGHT = -40;

/** A sheet that comes in from the left over the general, and goes back there. */
export class sidesheet extends Component {
  /** The sheet's x while it is open, and while it is hidden beside the screen. */
  here = -355;
  away = -925;
  /** Holds what the sheet is about. */
  panelnode!: Node;
  isShown = false;

  show(): void {
    if (this.isShown) return;
    this.isShown = true;
    const { node } = this;
    if (!node.active) node.setPosition(this.away, HEIGHT).opacity = 0;
    node.active = true;
    node.stopAllActions();
    node.runAction(together(moveTo(MOVE, this.here, HEIGHT), fadeIn(FADE)));
    postEvent(userEvent.movingPanel);
  }
  /** False when there is nothing to hide. */
  hide(): boolean {
    if (!this.isShown) return false;
    this.isShown = false;
    this.node.stopAllActions();
    this.node.runAction(sequence(together(moveTo(MOVE, this.away, HEIGHT), fadeOut(FADE)), hide()));
    postEvent(userEvent.movingPanel);
    return true;
  }
}
