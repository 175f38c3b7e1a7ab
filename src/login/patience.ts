import { getTips } from '../data/configdata';
import type { Component } from '../engine';
import { getPersistRootComponent } from '../shell/shell';
import { showToast } from '../shell/toasts';
import { hideWaiting, showWaiting } from '../shell/waiting';

/** The transport gives a request up after 10 seconds. */
export const SILENCE_SECONDS = 11;
/** Seconds between an unanswered request and the next try. */
const PAUSE = 2;

const tellSilence = () => showToast(getTips('networkerror'));

/** Repeats a request that the player can't go on without until it is answered. `again` is true for every try but the first. */
export function insist(asker: Component, send: (onDone: (isAnswered: boolean) => void, again: boolean) => void): void {
  const trySending = (again: boolean) =>
    send((isAnswered) => {
      if (isAnswered) return;
      // The sign would cover what is told.
      hideWaiting();
      tellSilence();
      asker.scheduleOnce(() => trySending(true), PAUSE);
    }, again);
  trySending(false);
}

/**
 * For requests that don't travel with the game's own: shows the sign of a slow one, and tells the player when nothing at all
 * comes back. The result is to be called when something has.
 */
export function awaitAnswer(): () => void {
  const root = getPersistRootComponent();
  showWaiting();
  root?.scheduleOnce(tellSilence, SILENCE_SECONDS);
  return () => {
    root?.unschedule(tellSilence);
    hideWaiting();
  };
}
