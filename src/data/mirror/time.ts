import { services } from '../../engine';

const clock = { difference: 0 };

/** Seconds that the server's clock is ahead of the device's. */
export function setTimeDiff(seconds: number): void {
  clock.difference = seconds;
}

/** Whole seconds since 1970 on the server's clock. */
export const getServerTime = (): number => Math.floor(services.now()) + clock.difference;

/** Whether a moment has come for the server, too, whose clock may be a second behind. */
export const isDue = (moment: number): boolean => getServerTime() > moment;
