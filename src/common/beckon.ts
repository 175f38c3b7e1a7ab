import { delay, fadeIn, fadeOut, moveBy, type Node, place, repeat, sequence, together } from '../engine';

/** The sign that a tap goes on: it comes with a step to the right, rests and fades, again and again. */
export function beckon(sign: Node): void {
  const { x, y } = sign;
  sign.opacity = 0;
  sign.runAction(repeat(sequence(together(moveBy(0.5, 20, 0), fadeIn(0.5)), delay(0.5), fadeOut(0.2), place(x, y))));
}
