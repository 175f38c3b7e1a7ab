import { services } from '../../engine';

/** Seconds that a device's clock may wander. */
const APART = 2;

const clock = { difference: 0, drift: 0 };

/** Seconds that the server's clock is ahead of the device's. */
export function setTimeDiff(seconds: number): void {
  clock.difference = seconds;
  clock.drift = services.drift();
}
/** The device has slept since the server told its time, or somebody set its clock: what time it is only the server knows. */
export const isTimeDoubtful = (): boolean => Math.abs(services.drift() - clock.drift) > APART;

/** A server that doesn't tell the time leaves it to the device, whose clock went on while it slept. */
export const trustDevice = (): void => setTimeDiff(clock.difference + services.drift() - clock.drift);

/** Whole seconds since 1970 on the server's clock, and rather too few than too many. */
export const getServerTime = (): number => Math.floor(services.now() + clock.difference);
