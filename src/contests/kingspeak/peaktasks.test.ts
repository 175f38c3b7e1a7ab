/*
 * Checks which task of a chain shownTasks lets stand for the whole. Each case gives the states of
 * a chain's first tasks and the places, counted from 0, that should be shown. Only the
 * configuration comes from the game; the list of tasks is made here.
 */
import { expect, it } from 'vitest';
import { play } from '../../../tests/game';
import { getAllTaskCF } from '../../data/configdata';
import {
  TASK_STATUS_EMPTY as CLOSED,
  create,
  TASK_STATUS_COMPLETED as DONE,
  TASK_STATUS_OVER as PAID,
  TASK_TYPE_KINGS_PEAK,
  TTaskListSchema,
  TASK_STATUS_UNCOMPLETED as WAITS,
} from '../../proto';
import { shownTasks } from './peaktasks';

/** The title that may see every task. */
const HIGHEST = 10;

it.each([
  ['the first that is open', [PAID, WAITS, WAITS], [1]],
  ['one that can be taken, also behind one that was', [PAID, DONE, WAITS], [1]],
  ['the last, when all are paid', [PAID, PAID, PAID], [2]],
  ['none, while the last can’t be begun', [PAID, PAID, CLOSED], []],
])('of a chain of tasks it shows %s', async (_which, states, places) => {
  await play();
  const all = Object.entries(getAllTaskCF(TASK_TYPE_KINGS_PEAK)!);
  const chain = all.filter(([, { icategory }]) => icategory === all[0][1].icategory).slice(0, states.length);
  // The totals 1, 2, 3 keep the chain in this order when shownTasks sorts it, and a total less 1
  // gives back the place.
  const tasks = chain.map(([id], i) => ({ itaskid: Number(id), istatus: states[i], itotalcount: i + 1 }));
  const list = create(TTaskListSchema, { mtasklist: Object.fromEntries(tasks.map((task) => [task.itaskid, task])) });
  expect(shownTasks(list, HIGHEST).map(({ task }) => task.itotalcount - 1)).toEqual(places);
});
