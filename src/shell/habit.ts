import { getTips } from '../data/configdata';
import { input, LOOK, stage } from '../engine';
import { showToast } from './toasts';

/** What somebody has had for nothing last, and when; nothing once he has paid for it. */
let last = { what: '', at: Number.NEGATIVE_INFINITY };

export function hasForNothing(what: string): void {
  last = { what, at: stage.time };
}

/** Whether a finger that only taps on would pay for what was free a moment ago. It doesn't mean the price, and is told so. */
export function paysByHabit(what: string, isFree: boolean, words = getTips('nolongerfree')): boolean {
  const tapsOn = last.what === what && (input.tapsOn || stage.time - last.at < LOOK);
  if (isFree || tapsOn) hasForNothing(what);
  else if (last.what === what) last.what = '';
  if (isFree || !tapsOn) return false;
  showToast(words);
  return true;
}
