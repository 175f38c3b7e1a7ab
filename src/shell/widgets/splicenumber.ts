/*
 * Draws a whole number as a row of digit sprites cut from an atlas. Each call clears the old row
 * first, so the atlas has to be set before setNum.
 */
import { Component, Node, Sprite } from '../../engine';
import type { Atlas } from '../pictures';

/** A number put together from pictures of digits. */
export class splicenumber extends Component {
  gap = 20;
  spraNum: Atlas | null = null;

  setNum(number: number): void {
    this.node.destroyAllChildren();
    // A fraction is cut off, and NaN or a negative shows as 0: 12.7 gives "12".
    const digits = String(Math.max(0, Math.trunc(number) || 0));
    const count = digits.length;
    for (let k = 0; k < count; k++) {
      const node = new Node('num').setPosition((count * this.gap) / 2 - k * this.gap, 0);
      node.addComponent(Sprite).picture = this.spraNum?.getSpriteFrame(digits[count - 1 - k]) ?? null;
      this.node.addChild(node);
    }
    this.node.setSize(this.gap * count, 50);
  }
}
