import { dateOf } from '../data/calendar';

const GROWN_UP = 18;
/** Minors may play from eight to nine in the evening. */
const HOUR_OF_MINORS = 20;

/** Whether somebody born on that day (YYYYMMDD) must wait until the evening. */
export function mustWaitForEvening(birthday: string, now: number): boolean {
  const [year, month, day] = [birthday.slice(0, 4), birthday.slice(4, 6), birthday.slice(6, 8)].map(Number);
  const today = dateOf(now);
  const years = today.year - year;
  const days = today.month * 100 + today.day - (month * 100 + day);
  // Players come of age on the day after their birthday.
  const adult = years > GROWN_UP || (years === GROWN_UP && days > 0);
  return !adult && today.hours !== HOUR_OF_MINORS;
}
