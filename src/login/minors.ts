const GROWN_UP = 18;
/** Minors may play from eight to nine in the evening. */
const HOUR_OF_MINORS = 20;

/** Whether somebody born on that day (YYYYMMDD) must wait until the evening. */
export function mustWaitForEvening(birthday: string, now: number): boolean {
  const [year, month, day] = [birthday.slice(0, 4), birthday.slice(4, 6), birthday.slice(6, 8)].map(Number);
  const date = new Date(now * 1000);
  const years = date.getFullYear() - year;
  const days = (date.getMonth() + 1) * 100 + date.getDate() - (month * 100 + day);
  // The birthday itself doesn't count yet.
  const adult = years > GROWN_UP || (years === GROWN_UP && days > 0);
  return !adult && date.getHours() !== HOUR_OF_MINORS;
}
