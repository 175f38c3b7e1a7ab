/*
 * Plays the main task through the client's own panels against the gateway, tapping named nodes and
 * running game time so that replies can come in. Where a certain task is needed, a test edits the
 * player's task list at the gateway, then changes the scene or asks for all tasks again before it
 * taps anything. Results are read from the nodes and from the client's data.
 */
import { expect, test } from 'vitest';
import { taskRow, tasksOf } from '../../gateway/player/tasks';
import { enterCity } from '../../tests/city';
import { play } from '../../tests/game';
import { getItemCount, getUin } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { reqAllTaskInfo } from '../net/requestprotocol';
import { ITEMID_CAREER_VALUE, TASK_STATUS_COMPLETED, TASK_STATUS_OVER, TASK_TYPE_MAIN, TRAVEL_GRID_RAND_AWARD } from '../proto';

test('a finished main task pays once, and the next one takes its place in the city', async () => {
  const game = await enterCity({ chapter: 2, stage: 1 });
  const first = game.node('maintaskbg')?.text;
  const career = getItemCount(ITEMID_CAREER_VALUE);
  game.tap('maintaskbg');
  await game.run(1);
  game.tap('okbtn');
  await game.run(1);
  game.tap('btnclose');
  await game.run(1);
  expect(game.node('maintaskbg')?.text).not.toBe(first);
  expect(getItemCount(ITEMID_CAREER_VALUE)).toBeGreaterThan(career);
});

test('after the last main task its board and its panel go', async () => {
  const game = await enterCity({ chapter: 2, stage: 1 });
  const player = game.gateway.player(1, getUin())!;
  const tasks = Object.values(tasksOf(player, TASK_TYPE_MAIN)!.mtasklist);
  for (const task of tasks) task.istatus = TASK_STATUS_OVER;
  // One award is left to take and nothing follows it, so the reply leaves the client without a
  // main task: the panel hides itself and the strip on the scene switches off.
  tasks.at(-1)!.istatus = TASK_STATUS_COMPLETED;
  await game.go('MainScene');
  await game.run(2);
  await game.tap('maintaskbg');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(2);
  expect([game.node('maintaskpanel'), game.node('maintaskbg')]).toEqual([null, null]);
});

test('who is to join a league finds the list of leagues, and nothing below it', async () => {
  const game = await play({ level: 20, chapter: 3 });
  const player = game.gateway.player(1, getUin())!;
  // Everything but category 43 is set to over, which makes that task the current one. The row
  // holds its category as text here, while the panel compares numbers.
  for (const task of Object.values(tasksOf(player, TASK_TYPE_MAIN)!.mtasklist))
    if (taskRow(TASK_TYPE_MAIN, task)?.icategory !== '43') task.istatus = TASK_STATUS_OVER;
  reqAllTaskInfo(() => {});
  await game.run(1);
  await game.open('mainscene/maintaskpanel');
  await game.tap('okbtn');
  await game.run(1);
  expect([game.node('leaguelistpanel'), game.node('maintaskpanel')]).toEqual([expect.anything(), null]);
});

test('on the map a task about encounters leads to the next of them', async () => {
  const game = await play({ level: 12, chapter: 3, events: [TRAVEL_GRID_RAND_AWARD] });
  const player = game.gateway.player(1, getUin())!;
  for (const task of Object.values(tasksOf(player, TASK_TYPE_MAIN)!.mtasklist))
    if (taskRow(TASK_TYPE_MAIN, task)?.icategory !== '10') task.istatus = TASK_STATUS_OVER;
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('maintaskbg');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  if (game.node('yesnocommonpanel')) await game.tap('cancelbtn');
  // The walk to the encounter takes a varying time, so this looks again after each step and gives
  // up after 20.
  for (let i = 0; i < 20 && !game.node('pvetraveleventpanel'); i++) await game.run(1);
  expect(game.node('pvetraveleventpanel')).not.toBeNull();
  // Taken before the confirmation, so the test doesn't depend on how far the task had come.
  const before = getUserDb('maintaskinfo')!.icurcount;
  await game.tap('btnConfirm');
  await game.run(2);
  expect(getUserDb('maintaskinfo')!.icurcount).toBe(before + 1);
});
