/*
 * Moves two pictures, one node height apart, upwards together. Whenever they have gone a full
 * height, the lower picture is handed to the upper sprite and a new one comes in below.
 * `setNumber` names the digit to end on and stops any roll, so it has to come before
 * `startRolling`.
 */
import { Component, type Sprite } from '../../engine';
import type { Atlas } from '../pictures';

/** Units a second. */
const SPEED = 480;

/** One digit of a counter: it rolls a few turns before it settles. */
export class rollingnumber extends Component {
  /** The digit seen now, and the one that follows from below. */
  spriteNum!: Sprite;
  spriteNum0!: Sprite;
  numberAtlas: Atlas | null = null;

  private strNum = '0';
  private rollingOffset = 0;
  private rollingAmount = 0;

  setNumber(digit: string): void {
    this.strNum = digit;
    this.rollingAmount = 0;
    this.rollingOffset = 0;
    this.spriteNum.picture = this.frame(digit);
    this.place();
  }
  private frame(digit: string) {
    return this.numberAtlas?.getSpriteFrame(digit) ?? null;
  }
  setNextNumber(digit: string): void {
    // Done as the offset drops by one height, so the picture stays where it was seen.
    this.spriteNum.picture = this.spriteNum0.picture ?? this.spriteNum.picture;
    this.spriteNum0.picture = this.frame(digit);
  }
  setNextRandomNumber(): void {
    this.setNextNumber(String(Math.floor(Math.random() * 10)));
  }

  startRolling(offset: number, turns: number): void {
    this.rollingOffset = offset;
    this.rollingAmount = turns;
    this.spriteNum0.picture = this.frame(String(Math.floor(Math.random() * 10)));
  }
  isStopRolling(): boolean {
    // Both count: after the last turn the final digit still has to travel up to its place.
    return this.rollingAmount <= 0 && this.rollingOffset <= 0;
  }

  override update(dt: number): void {
    if (this.isStopRolling()) return;
    const { height } = this.node;
    this.rollingOffset += SPEED * dt;
    // A long frame may pass several heights at once.
    while (this.rollingOffset > height) {
      this.rollingOffset -= height;
      // With 3 turns two random digits come in, then the final one twice. The fourth passing puts
      // it at rest, whatever distance is left over.
      if (this.rollingAmount > 1) this.setNextRandomNumber();
      else this.setNextNumber(this.strNum);
      if (this.rollingAmount <= 0) this.rollingOffset = 0;
      this.rollingAmount--;
    }
    this.place();
  }
  private place(): void {
    this.spriteNum.node.y = this.rollingOffset;
    this.spriteNum0.node.y = this.rollingOffset - this.node.height;
  }
}
