import { getTips } from '../data/configdata';
import { input, stage } from '../engine';
import { showToast } from './toasts';

/** Seconds after which a price has been seen, also by a finger that taps on beside it. A refusal begins them anew. */
const SEEN = 5;

/** What somebody has had for nothing last, and when; nothing once he has paid for it. */
let last = { what: '', at: Number.NEGATIVE_INFINITY };

export function hasForNothing(what: string): void {
  last = { what, at: stage.time };
}

/** What lay over the price has gone: he sees it only from now on. */
export function uncoverPrice(): void {
  last.at = stage.time;
}

/** Whether a finger that only taps on would pay for what was free a moment ago. It doesn't mean the price, and is told so. */
export function paysByHabit(what: string, isFree: boolean): boolean {
  const isNew = stage.time - Math.max(last.at, input.metSince) < SEEN;
  const tapsOn = isNew && last.what === what && last.at >= input.tapsOnSince;
  if (isFree) hasForNothing(what);
  else if (tapsOn) {
    uncoverPrice();
    showToast(getTips('nolongerfree'));
  } else if (last.what === what) last.what = '';
  return !isFree && tapsOn;
}

/** Whether something costs another price than the player has read, as when a discount has ended meanwhile; he is told so. */
export function hasNewPrice(read: number, now: number | undefined): boolean {
  // Not `!==`: where the server doesn't tell a price, it stays the same NaN.
  const isNew = !Object.is(read, now);
  if (isNew) showToast(getTips('pricechanged'));
  return isNew;
}
