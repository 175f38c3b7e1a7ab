/**
 * The game's calendar, also for its server: it knows nothing of the player. Times are whole seconds since 1970; hours, days
 * and months are those of the game's own time zone, wherever the player is.
 */

export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
/** How far its clocks are ahead of UTC. */
export const ZONE = 8 * HOUR;

/** What the game's calendar and clock show at a moment. Months count from 1; weekday 0 is Sunday. */
export function dateOf(time: number) {
  const date = new Date((time + ZONE) * 1000);
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    weekday: date.getUTCDay(),
    hours: date.getUTCHours(),
    minutes: date.getUTCMinutes(),
    seconds: date.getUTCSeconds(),
  };
}
/** When a day of the calendar begins. */
export const midnight = (year: number, month: number, day: number) => Date.UTC(year, month - 1, day) / 1000 - ZONE;
