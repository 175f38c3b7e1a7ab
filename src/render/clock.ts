import { input } from '../engine/input';
import { services } from '../engine/services';
import { stage } from '../engine/stage';
import { pictures } from './pictures';

/**
 * Most seconds that one frame may count for, so that nothing jumps after a pause. The limit is higher until something is on the
 * screen that could jump.
 */
const LONGEST_FRAME = { first: 1, seen: 0.2 };
/** Seconds after the last touch in which frames aren't saved: something may still answer to the touch. */
const ANSWER = 3;
/** Milliseconds between two frames while nobody touches a phone's screen: fewer frames save its battery. */
const REST = 28;

/** Moves the game's clock on with each frame of the browser. */
export function startClock(): void {
  let before = performance.now();
  let longest = LONGEST_FRAME.first;
  const tick = (now: number) => {
    requestAnimationFrame(tick);
    if (now - before < REST && isAtRest()) return;
    if (stage.isShown) longest = LONGEST_FRAME.seen;
    const seconds = Math.min(longest, Math.max(0, now - before) / 1000);
    before = now;
    stage.frame(seconds);
  };
  requestAnimationFrame(tick);
}

function isAtRest(): boolean {
  const { device } = services;
  return device.mobile && stage.isShown && !stage.isLively && stage.time - input.lastTouch > ANSWER && pictures.isIdle;
}
