import { getTips } from '../data/configdata';
import type { Component } from '../engine';
import { getPersistRootComponent } from '../shell/shell';
import { showToast } from '../shell/toasts';
import { hideWaiting, showWaiting } from '../shell/waiting';

/** The transport gives a request up after 10 seconds, and tries it once more. */
export const SILENCE_SECONDS = 11;
/** Between a request that nobody has answered and the next one. */
const PAUSE = 2;

const tellSilence = () => showToast(getTips('networkerror'));

/** Sends what the player can't go on without, again for as long as no answer comes. `send` hears whether it does so anew. */
export function insist(asker: Component, send: (onDone: (isAnswered: boolean) => void, again: boolean) => void): void {
  const trySending = (again: boolean) =>
    send((isAnswered) => {
      if (isAnswered) return;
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
