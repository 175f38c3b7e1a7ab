import { getServerTime } from './datamanager';
import { getCountDownTime } from './times';

/**
 * The one clock of the scene on show: a tick each second of the server, and countdowns by tag. Who is on show passes its
 * frames on to `update`. One countdown ends in a second; a device that has slept through its end hears of it afterwards, but
 * not of what had ended before it was added.
 */

interface CountDown {
  readonly tag: string;
  /** Server time. */
  readonly endTime: number;
  readonly callbackFunc: (() => void) | null;
  readonly isAhead: boolean;
}

const clock = {
  /** The earliest end first. */
  allCountDown: [] as CountDown[],
  /** The server second last seen; null before anybody uses the clock. */
  currentTime: null as number | null,
  tickCallback: null as (() => void) | null,
};

/** Another scene or panel takes the clock over. */
export function reset(): void {
  clock.allCountDown = [];
  clock.currentTime = getServerTime();
  clock.tickCallback = null;
}

export function clearCountDown(): void {
  clock.allCountDown = [];
}

export function setTickCallback(callback: (() => void) | null): void {
  clock.tickCallback = callback;
}

export function addCountDown(tag: string, endTime: number, callback: (() => void) | null = null): void {
  const now = getServerTime();
  clock.allCountDown.push({ tag, endTime, callbackFunc: callback, isAhead: endTime >= now });
  clock.allCountDown.sort((a, b) => a.endTime - b.endTime);
  clock.currentTime = now;
}

export const addCountDownByTime = (tag: string, seconds: number, callback: (() => void) | null = null): void =>
  addCountDown(tag, getServerTime() + seconds, callback);

/** The next to end of this tag. */
export const getCountDown = (tag: string): CountDown | undefined => clock.allCountDown.find((entry) => entry.tag === tag);

export function removeCountDown(tag: string): void {
  const at = clock.allCountDown.findIndex((entry) => entry.tag === tag);
  if (at >= 0) clock.allCountDown.splice(at, 1);
}

/** What is left, as "hh:mm:ss" or in days; null once it has ended. */
export function getCountDownString(tag: string): string | null {
  const entry = getCountDown(tag);
  const left = entry && getCountDownTime(entry.endTime);
  return left && !left.isend ? left.countdown : null;
}

export function update(): void {
  const now = getServerTime();
  if (clock.currentTime === null || clock.currentTime >= now) return;
  clock.currentTime = now;
  clock.tickCallback?.();
  const next = clock.allCountDown[0];
  if (!next || next.endTime > now) return;
  clock.allCountDown.shift();
  if (next.isAhead) next.callbackFunc?.();
}
