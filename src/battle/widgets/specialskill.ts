/*
 * Shows one of two pictures, chosen by setData, which fades in, rises by 30 and fades out before
 * its node is hidden again.
 */
import {
  type Action,
  Component,
  call,
  fadeIn,
  fadeOut,
  moveBy,
  type Picture,
  type Point,
  type Sprite,
  sequence,
} from '../../engine';

const MISSED = -1;

/** Says that a blow missed, or that nobody holds this fighter down. */
export class specialskill extends Component {
  txt!: Sprite;
  /** 闪避, then 免控. */
  txtframe: readonly Picture[] = [];

  setData(kind: number): void {
    // Whatever isn't -1 takes the second picture; a frame that isn't there leaves none.
    this.txt.picture = this.txtframe[kind === MISSED ? 0 : 1] ?? null;
  }
  showSkill(_ignored: unknown, visible: boolean): void {
    this.node.active = visible;
  }
  createEnterAction(_isLeft: boolean, _point?: Point): Action {
    this.node.opacity = 0;
    return sequence(
      call(() => this.showSkill(null, true)),
      fadeIn(0.3),
      moveBy(0.3, 0, 30),
      fadeOut(0.1),
      call(() => this.showSkill(null, false)),
    );
  }
}
