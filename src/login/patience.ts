import { getTips } from '../data/configdata';
import type { Component } from '../engine';
import { getPersistRootComponent } from '../shell/shell';
import { showToast } from '../shell/toasts';
import { hideWaiting, showWaiting } from '../shell/waiting';

/** The transport gives a request up after 10 seconds, without a word to whoever asked. */
export const SILENCE_SECONDS = 11;

/** Hears of an answer; a request that was given up can say so, too. */
type Answered = (isAnswered?: boolean) => void;

/**
 * Sends what the player can't go on without, again for as long as no answer comes. `send` is given what to call when one
 * has come, and whether it has been called before.
 */
export function insist(asker: Component, send: (answered: Answered, again: boolean) => void): void {
  const trySending = (again = true) => {
    asker.scheduleOnce(insisting, SILENCE_SECONDS);
    send((isAnswered = true) => isAnswered && asker.unschedule(insisting), again);
  };
  const insisting = () => trySending();
  trySending(false);
}

const tellSilence = () => showToast(getTips('networkerror'));
/** Tells the player when nothing at all comes back of what he has tapped. The result is to be called when an answer has come. */
export function expectAnswer(): Answered {
  const root = getPersistRootComponent();
  root?.scheduleOnce(tellSilence, SILENCE_SECONDS);
  return (isAnswered = true) => isAnswered && root?.unschedule(tellSilence);
}
/** The same with the sign of a slow request, for those that don't travel with the game's own. */
export function awaitAnswer(): () => void {
  showWaiting();
  const answered = expectAnswer();
  return () => {
    answered();
    hideWaiting();
  };
}
