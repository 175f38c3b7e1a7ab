/** The server's time in Unix seconds. */
export type Clock = () => number;

export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
/** The game day turns at four in the morning, UTC+8, for everyone. */
const TURN = 4 * HOUR;
const ZONE = 8 * HOUR;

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

/** Runs from a date given in settings, or with the machine's clock. */
export function clockFrom(date: string, machine: Machine = { date: Date.now, passed: () => performance.now() }): Clock {
  const now = steady(machine);
  const start = date && Date.parse(date) / 1000;
  const ahead = start ? Math.floor(start) - Math.floor(now()) : 0;
  return () => Math.floor(now()) + ahead;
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

/** When such a day begins. */
export const homeDayStart = (day: number): number => day * DAY + 60 * new Date(day * DAY * 1000).getTimezoneOffset();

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

/** From Sunday to Sunday, by the clock of this machine. */
export function homeWeek(now: number): Season {
  const id = Math.floor((homeDay(now) + 4) / 7);
  return lasting(id, homeDayStart(7 * id - 4), homeDayStart(7 * id + 3));
}

/** From the 1st to the 15th of a month, or from there to its end, by the same clock. */
export function halfMonth(now: number): Season {
  const today = new Date(1000 * now);
  const [year, month, isLater] = [today.getFullYear(), today.getMonth(), today.getDate() >= 15];
  const begin = new Date(year, month, isLater ? 15 : 1);
  const next = isLater ? new Date(year, month + 1, 1) : new Date(year, month, 15);
  return lasting(2 * (12 * year + month) + Number(isLater), begin.getTime() / 1000, next.getTime() / 1000);
}

/** The Monday from which all contests count their seasons. */
export const SEASONS_BEGAN = dayStart(20_003);
