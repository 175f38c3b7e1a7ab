/*
 * Plays a short scene whose steps each start the next. The wall fades in while motion '01' runs;
 * only its end shows the arrow and starts listening for touches. A fitting swipe then starts
 * motion '02', and the caller's callback follows 0.2 seconds after that ends.
 */
import { getTips } from '../data/configdata';
import { Component, delay, fadeTo, type Label, moveBy, type Node, place, repeat, sequence, type TouchEvent } from '../engine';
import { getFitViewInfo } from '../shell/navigation';
import { pLength, pointMinus } from '../shell/nodes';
import { showToast } from '../shell/toasts';
import { spinectrl } from '../shell/widgets/spinectrl';

/** A swipe tears the poster from this length on, when it runs from corner to corner. */
const TEAR = { length: 64, flat: 0.5, steep: 2 };

const ENDS = ['touchend', 'touchcancel'];

/** A wall with one poster, which wants to be torn off. */
export class wantedwall extends Component {
  board!: Node;
  wantedPaper!: Node;
  lblNickname!: Label;
  redArrow!: Node;
  nodeTouchArea!: Node;
  private onTorn: (() => void) | undefined;

  show(onTorn: () => void): void {
    this.onTorn = onTorn;
    this.lblNickname.text = getTips('houyingname');
    this.redArrow.active = false;
    this.node.active = true;
    this.node.opacity = 0;
    this.node.runAction(fadeTo(0.4, 255));
    this.playPoster('01', () => this.inviteToTear());
  }
  override onResize(): void {
    this.board.scale = getFitViewInfo().fitscale;
  }
  /** Plays one motion of the poster, and goes on when it is over. */
  private playPoster(animation: string, after: () => void): void {
    // Drops an earlier wait, so that its continuation can't run at the end of this motion.
    this.wantedPaper.unlisten('complete');
    this.wantedPaper.listenOnce('complete', after);
    this.wantedPaper.getComponent(spinectrl)!.playAnimation(animation, false);
  }

  private inviteToTear(): void {
    const { redArrow: arrow } = this;
    const { x, y } = arrow;
    arrow.active = true;
    // The move is relative, so without the jump back to the saved start the arrow would drift
    // further each round.
    arrow.runAction(repeat(sequence(moveBy(0.5, -135, -135), delay(0.5), place(x, y))));
    this.nodeTouchArea.listen('touchmove', this.onSwiped, this);
    for (const end of ENDS) this.nodeTouchArea.listen(end, this.showHow, this);
  }
  /** Paper that is pulled another way only creases. */
  private showHow(): void {
    showToast(getTips('tearalongarrow'));
  }
  private onSwiped({ begin, point }: TouchEvent): void {
    const way = pointMinus(point, begin);
    // A pull of (-60, -40) is about 72 long with slope 0.67, so it tears; (60, 40) does too, as
    // the signs cancel. A vertical pull gives an infinite slope and fails the upper bound.
    const slope = way.y / way.x;
    if (pLength(way) < TEAR.length || !(slope >= TEAR.flat && slope <= TEAR.steep)) return;
    // The finger is still down: further moves must not tear again, nor its lifting bring up the
    // hint.
    this.nodeTouchArea.unlisten('touchmove', this.onSwiped, this);
    for (const end of ENDS) this.nodeTouchArea.unlisten(end, this.showHow, this);
    this.tearPlayerWantedPaper();
  }
  tearPlayerWantedPaper(): void {
    this.redArrow.stopAllActions();
    this.redArrow.active = false;
    this.scheduleOnce(() => {
      this.lblNickname.node.active = false;
    }, 0.2);
    this.playPoster('02', () => this.scheduleOnce(() => this.onTorn?.(), 0.2));
  }
}
