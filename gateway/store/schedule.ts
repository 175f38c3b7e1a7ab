import type { Gateway } from '../gateway';
import { DAY, dayOf, dayStart, MINUTE } from './clock';
import { records } from './records';

/** `moment` is when the job was due. While it runs, the server's clock stands there. */
type Work = (gateway: Gateway, moment: number) => void;

interface Job {
  readonly work: Work;
  /** Seconds from one time to the next, and from the beginning of time to the first. */
  readonly every: number;
  readonly first: number;
}

const jobs = new Map<string, Job>();
/** When each job was due last. */
const done = records<{ moment: number }>('jobs');

/** The first day of all time was a Thursday. */
const weekdays = ['thursday', 'friday', 'saturday', 'sunday', 'monday', 'tuesday', 'wednesday'] as const;

/** The first "04:00" of all time. */
function secondsOf(time: string): number {
  const [hours, minutes] = time.split(':').map(Number);
  return dayStart(0, hours) + minutes! * MINUTE;
}

/** Registers what happens every day, under a name that is saved. */
export const everyDay = (time: string, name: string, work: Work): void =>
  void jobs.set(name, { work, every: DAY, first: secondsOf(time) });

export const everyWeek = (day: (typeof weekdays)[number], time: string, name: string, work: Work): void =>
  void jobs.set(name, { work, every: 7 * DAY, first: weekdays.indexOf(day) * DAY + secondsOf(time) });

type Ring<T> = (gateway: Gateway, value: T, moment: number) => void;

const alarms = records<{ name: string; value: string | number; moment: number }>('alarms');
const rings = new Map<string, Ring<never>>();

/** Registers what happens at moments that rules set, each for something of theirs: a siege, a duel, a player. */
export function alarm<T extends string | number>(name: string, ring: Ring<T>) {
  rings.set(name, ring);
  return {
    /** Each value has one alarm: setting it again moves it. */
    set(gateway: Gateway, moment: number, value: T): void {
      alarms.put(gateway, `${name}/${value}`, { name, value, moment });
      gateway.schedule.expect(moment);
    },
    cancel: (gateway: Gateway, value: T): void => alarms.remove(gateway, `${name}/${value}`),
  };
}

interface Due {
  readonly name: string;
  readonly moment: number;
  /** Notes that it has happened. */
  readonly finish: () => void;
  readonly work: () => void;
}

/** Lets things happen without anybody asking. What fell into a time when the server was off is caught up. */
export class Schedule {
  private next = 0;
  /** What the clock showed at the last look. While missed moments are made up for, `gateway.now` is behind it. */
  present = 0;

  constructor(private readonly gateway: Gateway) {}

  /** Something will be due at a moment. */
  expect(moment: number): void {
    this.next = Math.min(this.next, moment);
  }

  /** Does what is due, in order and once. `dayDone` is called after each day of it but the last. */
  catchUp(dayDone?: () => void): void {
    const now = this.gateway.now();
    // The clock was set back: the next moment was reckoned with a wrong time.
    if (now < this.present) this.next = 0;
    this.present = now;
    if (now < this.next) return;
    const { ledger } = this.gateway;
    let day: number | undefined;
    for (;;) {
      const due = ledger.run(() => this.first());
      if (!due || due.moment > now) {
        this.next = due?.moment ?? Number.POSITIVE_INFINITY;
        return;
      }
      const dayOfDue = dayOf(due.moment);
      if (day !== undefined && day !== dayOfDue) dayDone?.();
      day = dayOfDue;
      this.happen(due);
    }
  }

  private happen({ name, moment, finish, work }: Due): void {
    const { gateway } = this;
    const { ledger, now } = gateway;
    gateway.now = () => moment;
    try {
      ledger.run(() => {
        finish();
        work();
      });
    } catch (error) {
      console.error(`gateway: ${name} failed and is left out:`, error);
      ledger.run(finish);
    } finally {
      gateway.now = now;
    }
  }

  private first(): Due | undefined {
    const { gateway } = this;
    const now = gateway.now();
    const regular = [...jobs].map(([name, { work, every, first }]): Due => {
      const last = done.get(gateway, name) ?? done.put(gateway, name, { moment: now });
      // The clock was set back by days: everything begins anew from there.
      if (last.moment > now + DAY) last.moment = now;
      const moment = first + every * (Math.floor((last.moment - first) / every) + 1);
      return { name, moment, finish: () => void done.put(gateway, name, { moment }), work: () => work(gateway, moment) };
    });
    const single = alarms.all(gateway).map(([id, { name, value, moment }]): Due => {
      const ring = rings.get(name) as Ring<string | number> | undefined;
      return { name, moment, finish: () => alarms.remove(gateway, id), work: () => ring?.(gateway, value, moment) };
    });
    return [...regular, ...single].sort((a, b) => a.moment - b.moment)[0];
  }
}
