/*
 * Drives the light in steps of a sixtieth of a second from several starting places and checks
 * where and how soon it stops.
 */
import { expect, test } from 'vitest';
import { LightRun } from './lightrun';

test.each([
  [16, 3],
  [12, 0],
  [12, 11],
  [15, 7],
])('among %i places the light comes to rest on %i after a full turn', (places, target) => {
  for (const begin of [0, target, 5]) {
    const run = new LightRun(places, begin);
    run.begin(target);
    let seconds = 0;
    while (!run.advance(1 / 60) && seconds < 60) seconds += 1 / 60;
    expect([run.place, seconds > 1, seconds < 15]).toEqual([target, true, true]);
  }
});
