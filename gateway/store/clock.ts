/** The server's time in Unix seconds. */
export type Clock = () => number;

export const HOUR = 3600;
export const DAY = 24 * HOUR;
/** The game day turns at four in the morning, UTC+8, for everyone. */
const TURN = 4 * HOUR;
const ZONE = 8 * HOUR;

/** Runs from a date given in settings, or with the machine's clock. */
export function clockFrom(date: string): Clock {
  const now = () => Math.floor(Date.now() / 1000);
  const start = date && Date.parse(date) / 1000;
  if (!start) return now;
  const ahead = Math.floor(start) - now();
  return () => now() + ahead;
}

/** Counts game days. */
export const dayOf = (time: number): number => Math.floor((time + ZONE - TURN) / DAY);
/** When a game day begins. */
export const dayStart = (day: number): number => day * DAY - ZONE + TURN;
/** The midnight that ends somebody's day. */
export const midnightAfter = (time: number): number => (Math.floor((time + ZONE) / DAY) + 1) * DAY - ZONE;
export const isToday = (time: number, now: number): boolean => dayOf(time) === dayOf(now);

/**
 * Counts days by the clock of this machine, on which whoever plays here looks, too: for what the client counts by its own
 * calendar. They begin so many hours after midnight.
 */
export const homeDay = (time: number, hours = 0): number => {
  const moment = time - hours * HOUR;
  return Math.floor((moment - 60 * new Date(moment * 1000).getTimezoneOffset()) / DAY);
};

export interface Season {
  /** From 1, and the same for the whole season. */
  readonly id: number;
  readonly begin: number;
  /** The last second. */
  readonly end: number;
}

/** Seasons follow each other without a gap, so that an activity of so many days is running whenever one looks. */
export function season(now: number, days: number, shift = 0): Season {
  const index = Math.floor((dayOf(now) + shift) / days);
  const begin = dayStart(index * days - shift);
  return { id: (index % 1_000_000) + 1, begin, end: begin + days * DAY - 1 };
}

/** The Monday from which all contests count their seasons. */
export const SEASONS_BEGAN = dayStart(20_003);
