/*
 * Turns a time in seconds into text, through dateToString.
 */
import { dateToString } from '../../data/times';

export const momentOf = (seconds: number): string => dateToString(seconds, false, false, true);
