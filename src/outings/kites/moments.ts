import { dateToString } from '../../data/times';

/** A moment by the player's own calendar. */
export const momentOf = (seconds: number): string => dateToString(new Date(seconds * 1000), false, false, true);
