/** The server's time in Unix seconds. */
export type Clock = () => number;

export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
/** The game has one calendar, that of UTC+8, for everyone. Its days turn at four in the morning; some count from midnight. */
const ZONE = 8 * HOUR;
const TURN = 4;
export const MIDNIGHT = 0;

/** Seconds that a jump of the machine's clock has to last until it is believed, and how far it may run apart at once. */
const [LASTING, APART] = [60, 2];

/** What a machine knows of time, in milliseconds: the date, and what has passed since some moment, whatever the date does. */
interface Machine {
  readonly date: () => number;
  readonly passed: () => number;
}

/** Follows the machine's date, but for one that is wrong for a moment only: until that is clear, time just passes. */
function steady({ date, passed }: Machine): () => number {
  const ahead = () => (date() - passed()) / 1000;
  let trusted = ahead();
  let doubted: { readonly ahead: number; readonly since: number } | undefined;
  return () => {
    const [seen, since] = [ahead(), passed() / 1000];
    const isNear = (other: number) => Math.abs(seen - other) < APART;
    if (!isNear(trusted) && !(doubted && isNear(doubted.ahead))) doubted = { ahead: seen, since };
    if (isNear(trusted) || since - doubted!.since >= LASTING) {
      trusted = seen;
      doubted = undefined;
    }
    return trusted + since;
  };
}

/** Reads a date in milliseconds. Hours without a zone are the game's own, whatever the machine's. */
export const parseDate = (text: string): number => Date.parse(/T[\d:.]+$/.test(text) ? `${text}+08:00` : text);

/** Runs from a date given in settings, or with the machine's clock. */
export function clockFrom(date: string, machine: Machine = { date: Date.now, passed: () => performance.now() }): Clock {
  const now = steady(machine);
  const start = date && parseDate(date) / 1000;
  const ahead = start ? Math.floor(start) - Math.floor(now()) : 0;
  return () => Math.floor(now()) + ahead;
}

/** Counts game days, or others that turn at another hour. */
export const dayOf = (time: number, turn = TURN): number => Math.floor((time + ZONE - turn * HOUR) / DAY);
/** When such a day begins. */
export const dayStart = (day: number, turn = TURN): number => day * DAY - ZONE + turn * HOUR;
/** The midnight that ends somebody's day. */
export const midnightAfter = (time: number): number => dayStart(dayOf(time, MIDNIGHT) + 1, MIDNIGHT);
/** Tomorrow counts, too: then the machine's clock was set back, and what has been done that day stays done. */
export function isToday(time: number, now: number, turn = TURN): boolean {
  const ahead = dayOf(time, turn) - dayOf(now, turn);
  return ahead === 0 || ahead === 1;
}

/** 0 is Sunday; the first day of all time was a Thursday. */
export const weekdayOf = (time: number): number => (dayOf(time, MIDNIGHT) + 4) % 7;

/** Counts weeks, which begin on Mondays. */
export const weekOf = (time: number): number => Math.floor((dayOf(time) + 3) / 7);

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

const lasting = (id: number, begin: number, next: number): Season => ({ id, begin, end: next - 1 });

/** From Sunday to Sunday. */
export function calendarWeek(now: number): Season {
  const id = Math.floor((dayOf(now, MIDNIGHT) + 4) / 7);
  return lasting(id, dayStart(7 * id - 4, MIDNIGHT), dayStart(7 * id + 3, MIDNIGHT));
}

/** From the 1st to the 15th of a month, or from there to its end. */
export function halfMonth(now: number): Season {
  const today = new Date(1000 * (now + ZONE));
  const [year, month, isLater] = [today.getUTCFullYear(), today.getUTCMonth(), today.getUTCDate() >= 15];
  const first = (month: number, day: number) => Date.UTC(year, month, day) / 1000 - ZONE;
  const [begin, next] = isLater ? [first(month, 15), first(month + 1, 1)] : [first(month, 1), first(month, 15)];
  return lasting(2 * (12 * year + month) + Number(isLater), begin, next);
}

/** The Monday from which all contests count their seasons. */
export const SEASONS_BEGAN = dayStart(20_003);
