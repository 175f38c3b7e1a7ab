import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type Action,
  Component,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  moveBy,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import { isAmongLanes } from './stagekind';

const SMALL = 0.62;
const LARGEST = 1.5;

/** How much life a blow took or a cure gave, in the largest letters on the stage. */
export class hpnumber extends Component {
  lab!: Label;
  /** How far the digits stand above their node; where all fight at once, so much higher or lower. */
  digitsY = 0;
  laneOffset = 0;
  private onHead = false;

  override onEnable(): void {
    this.fit();
  }
  /** Smaller on the small heads, and where all fight at once. */
  private fit(): void {
    const inLanes = isAmongLanes(this.node);
    const { node } = this.lab;
    node.scale = inLanes || this.onHead ? SMALL : 1;
    node.y = this.digitsY * node.scale + (inLanes && !this.onHead ? this.laneOffset : 0);
    this.node.width = node.width * node.scale;
  }

  setNumber(value: number): void {
    this.lab.text = String(Math.trunc(Math.abs(value)));
    this.fit();
  }

  /** Over a fighter: it grows, stays and goes; a critical one stays where it is. */
  createNumberAction(value: number, duration: number, isLeft: boolean, critical = false): Action {
    this.onHead = false;
    this.setNumber(value);
    const step = duration / 5;
    const side = isLeft ? 1 : -1;
    this.node.scaleX = side;
    this.node.scaleY = 1;
    const leaving = critical ? [fadeOut(step)] : [moveBy(0.6 * step, 0, -20), moveBy(step, 0, 120), fadeOut(0.6 * step)];
    return sequence(
      fadeIn(0.05),
      scaleTo(step, LARGEST * side, LARGEST),
      delay(step),
      scaleTo(0.8 * step, side, 1),
      delay(step),
      ...leaving,
      call(() => this.onRemove()),
    );
  }
  /** Over one of the small heads. */
  createHeadNumberAction(value: number, duration: number, isLeft: boolean): Action {
    this.onHead = true;
    this.setNumber(value);
    // Where all fight at once, the right side's bars hang in mirrored containers.
    if (!isLeft && isAmongLanes(this.node)) this.lab.node.scaleX *= -1;
    this.node.scale = 0.5;
    this.node.opacity = 255;
    return sequence(
      together(scaleTo(duration, 1), moveBy(duration, 0, 80)),
      fadeOut(0.2),
      call(() => this.onRemove()),
    );
  }

  /** Back into the pool of its name. */
  onRemove(): void {
    postEvent(userEvent.aniaddtopool, this.node);
  }
}
