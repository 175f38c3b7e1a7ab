import {
  type Action,
  Component,
  call,
  delay,
  fadeTo,
  moveBy,
  type Node,
  on,
  rotateBy,
  scaleTo,
  sequence,
  together,
} from '../../engine';

const [CLOSED, AJAR, OPEN] = [1, 0.8, 0.3];
const SWING = 0.6;
/** Light on the stair while the door is ajar. */
const GLEAM = 110;

/** The door of the tower: locked between the seasons, ajar while somebody may enter. */
export class prisondoor extends Component {
  leaves!: readonly [Node, Node];
  lock!: Node;
  light!: Node;
  private locked: boolean | null = null;

  private swing(seconds: number, width: number): Action[] {
    // The right leaf is the left one's mirror image.
    return this.leaves.map((leaf, i) => on(leaf, scaleTo(seconds, i ? -width : width, 1)));
  }

  /** Somebody who has waited for it sees the lock fall. */
  setLocked(locked: boolean): void {
    const falls = this.locked === true && !locked;
    if (this.locked === locked) return;
    this.locked = locked;
    if (falls) return void this.node.runAction(this.unlock());
    this.lock.active = locked;
    this.light.opacity = locked ? 0 : GLEAM;
    for (const [i, leaf] of this.leaves.entries()) leaf.scaleX = (i ? -1 : 1) * (locked ? CLOSED : AJAR);
  }
  private unlock(): Action {
    const falls = together(moveBy(0.5, 0, -70, 'quadIn'), rotateBy(0.5, 40), sequence(delay(0.3), fadeTo(0.2, 0)));
    const gone = call(() => {
      this.lock.active = false;
    });
    return sequence(on(this.lock, falls), gone, together(...this.swing(SWING, AJAR), on(this.light, fadeTo(SWING, GLEAM))));
  }
  open(): Action {
    return together(...this.swing(SWING, OPEN), on(this.light, fadeTo(SWING, 255)));
  }
}
