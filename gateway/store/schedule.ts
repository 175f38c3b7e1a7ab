import type { Gateway } from '../gateway';
import { DAY, dayOf, dayStart, HOUR, MINUTE } from './clock';
import { records } from './records';

/** `moment` is when the job was due. While it runs, the server's clock stands there. */
type Work = (gateway: Gateway, moment: number) => void;

interface Job {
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

type Ring<T> = (gateway: Gateway, value: T, moment: number) => void;

interface Alarm {
  readonly name: string;
  readonly value: string | number;
  readonly moment: number;
}
const alarms = records<Alarm>('alarms');
const rings = new Map<string, Ring<never>>();

/** A job rings, too: when it fails, that day of it becomes an alarm of its own, and the next ones needn't wait. */
const ringOf = (job: string): string => `jobs/${job}`;
function repeat(name: string, job: Job, work: Work): void {
  jobs.set(name, job);
  rings.set(ringOf(name), (gateway, _moment, moment) => work(gateway, moment));
}

/** Registers what happens every day, under a name that is saved. */
export const everyDay = (time: string, name: string, work: Work): void =>
  repeat(name, { every: DAY, first: secondsOf(time) }, work);

export const everyWeek = (day: (typeof weekdays)[number], time: string, name: string, work: Work): void =>
  repeat(name, { every: 7 * DAY, first: weekdays.indexOf(day) * DAY + secondsOf(time) }, work);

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

interface Due extends Alarm {
  readonly id: string;
  /** When it is done: at its moment, or later if it has failed. */
  readonly turn: number;
  /** Notes that it has happened. */
  readonly finish: () => void;
}

/** Lets things happen without anybody asking. What fell into a time when the server was off is caught up. */
export class Schedule {
  private next = 0;
  /** What the clock showed at the last look. While missed moments are made up for, `gateway.now` is behind it. */
  present = 0;
  /** When what has failed is tried again, by id and moment. A start tries all of it at once. */
  private readonly again = new Map<string, number>();
  private readonly faults = new Set<string>();

  constructor(private readonly gateway: Gateway) {}

  /** Something will be due at a moment. */
  expect(moment: number): void {
    this.next = Math.min(this.next, moment);
  }

  /** Does what is due, in order and once. `dayDone` is called after each day of it but the last. */
  catchUp(dayDone?: () => void): void {
    const now = this.gateway.now();
    this.present = now;
    if (now < this.next) return;
    const { ledger } = this.gateway;
    let day: number | undefined;
    for (;;) {
      const due = ledger.run(() => this.first());
      if (!due || due.turn > now) {
        this.next = due?.turn ?? Number.POSITIVE_INFINITY;
        return;
      }
      const dayOfDue = dayOf(due.turn);
      if (day !== undefined && day !== dayOfDue) dayDone?.();
      day = dayOfDue;
      this.happen(due);
    }
  }

  private happen({ id, name, value, moment, finish }: Due): void {
    const { gateway } = this;
    const { ledger, now } = gateway;
    const ring = rings.get(name) as Ring<string | number> | undefined;
    gateway.now = () => moment;
    try {
      ledger.run(() => {
        finish();
        ring?.(gateway, value, moment);
      });
    } catch (error) {
      this.complain(name, error);
      this.again.set(`${id} ${moment}`, this.present + HOUR);
      ledger.run(() => {
        finish();
        alarms.put(gateway, id, { name, value, moment });
      });
    } finally {
      gateway.now = now;
    }
  }

  /** Tells of each fault once, however often it is met. */
  private complain(name: string, error: unknown): void {
    const fault = `${name}: ${error}`;
    if (this.faults.has(fault)) return;
    this.faults.add(fault);
    console.error(`gateway: ${name} failed and will be tried again:`, error);
  }

  private first(): Due | undefined {
    const { gateway } = this;
    const regular = [...jobs].map(([job, { every, first }]): Due => {
      // A day that has been doesn't come again, whatever the clock says.
      const last = done.get(gateway, job) ?? done.put(gateway, job, { moment: gateway.now() });
      const moment = first + every * (Math.floor((last.moment - first) / every) + 1);
      const finish = () => void done.put(gateway, job, { moment });
      return { id: `${ringOf(job)}/${moment}`, name: ringOf(job), value: moment, moment, turn: moment, finish };
    });
    const single = alarms.all(gateway).map(([id, alarm]): Due => {
      const turn = this.again.get(`${id} ${alarm.moment}`) ?? alarm.moment;
      return { ...alarm, id, turn, finish: () => alarms.remove(gateway, id) };
    });
    return [...regular, ...single].sort((a, b) => a.turn - b.turn || a.moment - b.moment)[0];
  }
}
