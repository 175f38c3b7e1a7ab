import { getServerTime } from './mirror/time';

/** Seconds until it asks again: twice as many each time. */
const [FIRST, LONGEST] = [1, 60];

/**
 * Asks the server for what has changed at a moment, and asks again as long as the player's data name that moment: an answer
 * may get lost, and clocks are never quite alike.
 */
export class Reminder {
  private moment: number | null = null;
  private next = 0;
  private pause = FIRST;
  constructor(
    private readonly ask: () => void,
    private readonly longest = LONGEST,
  ) {}

  /** Wants to be told every second when the next change is due; null for none, NaN where nobody tells: then it asks once. */
  look(moment: number | null): void {
    if (!Object.is(moment, this.moment)) Object.assign(this, { moment, next: moment, pause: FIRST });
    const now = getServerTime();
    if (moment === null || now < this.next) return;
    this.next = Number.isNaN(moment) ? Number.POSITIVE_INFINITY : now + this.pause;
    this.pause = Math.min(this.longest, 2 * this.pause);
    this.ask();
  }
}
