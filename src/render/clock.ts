import { input } from '../engine/input';
import { services } from '../engine/services';
import { stage } from '../engine/stage';
import { pictures } from './pictures';

/** A frame that took longer counts no more than this, so that nothing jumps after a pause; there is nothing to jump at first. */
const LONGEST_FRAME = { first: 1, seen: 0.2 };
/** Seconds after the last touch in which something may still answer to it. */
const ANSWER = 3;
/** Milliseconds between two frames while nobody touches: a phone's battery is worth more than the smoothest stroll. */
const REST = 28;

/** Turns the game's clock with each picture of the browser. */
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
