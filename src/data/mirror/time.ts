import { services } from '../../engine';

const clock = { difference: 0 };

/** Seconds that the server's clock is ahead of the device's. */
export function setTimeDiff(seconds: number): void {
  clock.difference = seconds;
}

/** Whole seconds since 1970 on the server's clock, and rather too few than too many. */
export const getServerTime = (): number => Math.floor(services.now() + clock.difference);
