/*
 * Builds the action that floats a buff's picture and value upwards and fades them out. The action
 * is returned, not run here; its last step, endCallBack, announces the node for the pool and takes
 * it off its parent.
 */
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
  type Node,
  type Sprite,
  sequence,
  together,
} from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** A value in hundredths of a percent. */
const RATE = 2;

/** "攻击 25%": what a buff raises or lowers, rising over the fighter. */
export class incdeceffctrl extends Component {
  incdectxt!: Sprite;
  /** The percent sign. */
  pericon!: Node;
  valuelab!: Label;
  isinc = true;

  createEffectAction(isLeft: boolean, kind: number, adjustType: number, value: number): Action {
    this.node.opacity = 0;
    const back = call(() => this.endCallBack());
    // With nothing to tell the node stays at opacity 0, but the callback still runs so that it
    // goes back.
    if (!kind || !adjustType || !value) return sequence(delay(0.01), back);
    const name = `${this.isinc ? 'inc' : 'dec'}${kind}`;
    this.incdectxt.picture = resmanager.picture('incdeceff', name);
    const amount = Math.abs(value);
    this.pericon.active = adjustType === RATE;
    // As a rate, 2500 reads 25 beside the percent sign; a minus is dropped, since isinc picks the
    // picture for up or down.
    this.valuelab.text = String(adjustType === RATE ? amount / 100 : amount);
    return sequence(
      fadeIn(0.1),
      moveBy(0.6, 0, 195),
      delay(0.1),
      together(moveBy(0.2, isLeft ? 20 : -20, 0), fadeOut(0.2)),
      back,
    );
  }
  endCallBack(): void {
    postEvent(userEvent.aniaddtopool, this.node);
    this.node.removeFromParent();
  }
}
