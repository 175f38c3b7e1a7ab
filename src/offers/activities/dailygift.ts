import { delay, type Node, repeat, rotateTo, sequence } from '../../engine';

/** A gift of the day shakes now and then while it waits, under its red point. */
export function offerDailyGift(gift: Node, dot: Node, waits: boolean): void {
  dot.active = waits;
  gift.stopAllActions();
  gift.angle = 0;
  if (waits) gift.runAction(repeat(sequence(...[12, -12, 12, -12, 0].map((angle) => rotateTo(0.09, angle)), delay(3))));
}
