/*
 * Keeps one `rollingnumber` for each character of the number and takes surplus ones back into a
 * pool. `setNumber` lays the digits out at rest; `startRolling` then sets them going, and
 * `isAllStopRolling` tells when the last has settled.
 */
import { Component, NodePool } from '../../engine';
import type { Atlas } from '../pictures';
import type { Prefab } from './cells';
import { rollingnumber } from './rollingnumber';

const DIGIT = { width: 30, height: 40 };
const SPACING = 0;

/** A number whose digits roll like a counter's and settle from left to right. */
export class rollingnumbers extends Component {
  RollingNumber!: Prefab;
  numbersAtlas: Atlas | null = null;
  private readonly pool = new NodePool();
  private digits: rollingnumber[] = [];

  setNumber(value: number | string | null | undefined): void {
    // '12a' counts as 12; null, undefined and text without a number show 0.
    const number = typeof value === 'string' ? Number.parseInt(value, 10) : value;
    const text = String(Number.isFinite(number) ? number : 0);
    while (this.digits.length > text.length) this.pool.put(this.digits.pop()!.node);
    while (this.digits.length < text.length) {
      const node = (this.pool.get() ?? this.RollingNumber()).setSize(DIGIT.width, DIGIT.height);
      const digit = node.getComponent(rollingnumber)!;
      digit.numberAtlas = this.numbersAtlas ?? digit.numberAtlas;
      this.node.addChild(node);
      this.digits.push(digit);
    }
    const width = DIGIT.width * text.length + SPACING * (text.length - 1);
    this.node.setSize(width, DIGIT.height);
    this.digits.forEach((digit, k) => {
      digit.setNumber(text[k]);
      // With the anchor in the middle, three digits are 90 wide and lie at -30, 0 and 30.
      digit.node.setPosition(-width * this.node.anchorX + DIGIT.width / 2 + k * (DIGIT.width + SPACING), 0);
    });
  }
  startRolling(): void {
    const { digits } = this;
    // Of two digits the left gets offset 18 and 3 turns, the right 0 and 4. The right one has 40 +
    // 18 units more to go, about 0.12 seconds at 480 a second.
    for (const [i, digit] of digits.entries()) digit.startRolling(18 * (digits.length - 1 - i), 3 + i);
  }
  isAllStopRolling(): boolean {
    return this.digits.every((digit) => digit.isStopRolling());
  }
  override onDestroy(): void {
    this.pool.clear();
  }
}
