import { kitePicture } from '../../art/kites/kite';
import {
  Component,
  fadeOut,
  moveBy,
  moveTo,
  type Node,
  repeat,
  rotateTo,
  type Sprite,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import { lookOf } from './kites';

const WIDTH = 320;

/** The kite on the launching stage: it tugs at its line, and flies off with the player. */
export class launchkite extends Component {
  kite!: Sprite;
  line!: Node;

  override start(): void {
    const swing = (up: number, angle: number) => together(moveBy(1.6, 0, up, 'sineInOut'), rotateTo(1.6, angle, 'sineInOut'));
    this.kite.node.runAction(repeat(sequence(swing(10, 2), swing(-10, -2))));
  }

  setType(type: number): void {
    this.kite.picture = kitePicture(lookOf(type), WIDTH);
  }

  /** Two seconds from the ground into the clouds. */
  depart(type: number): void {
    this.setType(type);
    this.line.active = false;
    const { node } = this.kite;
    node.stopAllActions();
    node.runAction(
      sequence(
        together(moveBy(0.5, 0, -22, 'sineOut'), scaleTo(0.5, 1.12, 0.94)),
        together(
          moveTo(1.5, 180, 560, 'sineIn'),
          scaleTo(1.5, 1.5, 1.5),
          rotateTo(1.5, 9),
          sequence(moveBy(1.1, 0, 0), fadeOut(0.4)),
        ),
      ),
    );
  }
}
