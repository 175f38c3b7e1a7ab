/*
 * Runs daily jobs and an alarm that renews itself through failures, second tries and restarts. The
 * jobs and the alarm are registered once, when the module loads, and report to `happen`, which
 * fails whatever stands in `broken` and lists the rest in `happened`. Tests move the time, then
 * compare that list, mostly emptying it with `splice(0)` so that the next step starts from
 * nothing.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { play } from '../doors/client';
import { Gateway } from '../gateway';
import { DAY, HOUR } from './clock';
import { alarm, everyDay } from './schedule';

/** What happened, and when it should have. */
let happened: string[] = [];
/** What fails, by its name or by its name and moment. */
const broken = new Set<string>();
let tries = 0;

const dateOf = (moment: number) => new Date((moment + 8 * HOUR) * 1000).toISOString().slice(5, 16);
/**
 * Counts a try before it can fail. A wrong clock throws here too, which the schedule takes for a
 * failed job, so it shows as an entry missing from `happened`.
 */
function happen(gateway: Gateway, name: string, moment: number): void {
  const what = `${name} ${dateOf(moment)}`;
  tries++;
  expect(gateway.now()).toBe(moment);
  if (broken.has(name) || broken.has(what)) throw new Error(`no ${name}`);
  happened.push(what);
}
everyDay('05:00', 'test/morning', (gateway, moment) => happen(gateway, 'morning', moment));
everyDay('22:00', 'test/evening', (gateway, moment) => happen(gateway, 'evening', moment));
/** Sets itself anew each time. */
const siege = alarm<string>('test/siege', (gateway, value, moment) => {
  // Set before `happen` may throw: a failure then has to undo this as well, or the next siege
  // would come before the failed one is made up for.
  siege.set(gateway, moment + DAY, value);
  happen(gateway, value, moment);
});

let error: ReturnType<typeof vi.spyOn>;
beforeEach(() => {
  [happened, tries] = [[], 0];
  error = vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  broken.clear();
  error.mockRestore();
});

const NOON = '2026-02-14T12:00:00+08:00';

it('lets what has failed come again, once and at its own moment, and holds nothing else back', () => {
  const game = play({ date: NOON });
  siege.set(game.gateway, game.gateway.now() + HOUR, 'siege');
  // Every siege fails, but only one morning does.
  for (const name of ['siege', 'morning 02-15T05:00']) broken.add(name);
  game.wait(3 * DAY);
  const others = [
    'evening 02-14T22:00',
    'evening 02-15T22:00',
    'morning 02-16T05:00',
    'evening 02-16T22:00',
    'morning 02-17T05:00',
  ];
  expect(happened.splice(0)).toEqual(others);
  // Once each, however often one looks, and once more after an hour. Each fault is told once.
  for (let i = 0; i < 12; i++) game.wait(HOUR / 12);
  // Seven tries in the three days, five of them good, then one more for each of the two failures
  // at 13:00, an hour after they were met.
  expect([tries, happened]).toEqual([others.length + 4, []]);
  expect(error).toHaveBeenCalledTimes(2);
  broken.clear();
  game.wait(HOUR);
  const missed = ['siege 02-14T13:00', 'siege 02-15T13:00', 'siege 02-16T13:00', 'morning 02-15T05:00', 'siege 02-17T13:00'];
  // Compared without order: each siege made up for sets the next, already overdue, which comes
  // before the morning's second try at 14:00.
  expect(happened.toSorted()).toEqual(missed.toSorted());
  game.wait(3 * HOUR);
  expect(happened).toHaveLength(missed.length);
});

it('moves and cancels what waits for its second try', () => {
  const game = play({ date: NOON });
  const { gateway } = game;
  for (const value of ['moved', 'cancelled']) {
    siege.set(gateway, gateway.now() + HOUR, value);
    broken.add(value);
  }
  game.wait(HOUR);
  broken.clear();
  // Second tries are kept by id and moment, so the new moment, 13:30, no longer matches the one
  // put off until 14:00.
  siege.set(gateway, gateway.now() + HOUR / 2, 'moved');
  siege.cancel(gateway, 'cancelled');
  game.wait(HOUR / 2);
  expect(happened.splice(0)).toEqual(['moved 02-14T13:30']);
  game.wait(HOUR);
  expect(happened).toEqual([]);
});

it('neither forgets what has failed when it starts anew, nor does days twice that have been', () => {
  const folder = mkdtempSync(join(tmpdir(), 'schedule-'));
  const start = (date: string) => {
    const gateway = new Gateway({ folder, date });
    gateway.schedule.catchUp();
    gateway.close();
    return happened.splice(0);
  };
  start('2026-02-14T12:00');
  broken.add('morning');
  expect(start('2026-02-16T12:00')).toEqual(['evening 02-14T22:00', 'evening 02-15T22:00']);
  broken.clear();
  // A minute later is enough, since the hour's delay is held in memory and a new gateway starts
  // without it.
  expect(start('2026-02-16T12:01')).toEqual(['morning 02-15T05:00', 'morning 02-16T05:00']);
  // With the clock set back, the next moments still follow from the last ones saved, so nothing is
  // due until the evening of February 16.
  expect(start('2026-01-10T12:00')).toEqual([]);
  expect(start('2026-02-16T23:00')).toEqual(['evening 02-16T22:00']);
  rmSync(folder, { recursive: true });
});
