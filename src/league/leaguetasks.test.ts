/*
 * Plays the task hall through the client's own screens against a gateway running in the test. The
 * cases follow a task from fetching to payment, then cover a lost answer, paging, a refusal and
 * awards paid before the hall opens. Client data is read through the data manager and server data
 * through `game.gateway`, and several cases depend on the two differing for a while.
 */
import { expect, test } from 'vitest';
import { taskKinds, tasksOf } from '../../gateway/player/tasks';
import { ownLeague } from '../../gateway/world/leagues';
import { enterCity } from '../../tests/city';
import { getCommConfInt, getLeagueTaskFixedAward, getTaskInfoCF } from '../data/configdata';
import { getServerTime, getTaskInfoByType, getUin, grown } from '../data/datamanager';
import { ask } from '../net/ask';
import {
  COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME,
  ParamWrapper_SORP as cmd,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_MONEY,
  LEAGUE_TASK_BUILDING,
  TASK_STATUS_EMPTY,
  TASK_STATUS_OVER,
  TASK_TYPE_LEAGUE,
} from '../proto';

/**
 * Reads the client's copy, which must have been fetched before.
 */
const tasks = () => Object.values(getTaskInfoByType(TASK_TYPE_LEAGUE)!.mtasklist);
const rowOf = (id: number) => getTaskInfoCF(TASK_TYPE_LEAGUE, id)!;

/** Before the beam of the task hall, in a league of his own. */
async function enterHall() {
  const game = await enterCity({ league: '慢慢来' });
  await game.go('LeagueMainScene');
  await game.tap('taskbtn');
  return game;
}

test('tasks are fetched, run their time, are collected one after the other and paid on one sheet', async () => {
  const game = await enterHall();
  // A node that is not to be seen comes back as null, so the note is there and the arrow is not.
  expect([game.node('lblCount')?.text, game.node('empty') !== null, game.node('pageright')]).toEqual(['0', true, null]);
  await game.tap('gettaskbtn');
  expect([game.node('lblCount')?.text, game.node('empty'), game.node('gettaskbtn')?.enabled]).toEqual(['4', null, false]);
  expect(game.node('lblRefresh')?.text).toMatch(/^0[34]:/);

  const owned = () => [ITEMID_LEAGUE_SKILL_MONEY, ITEMID_LEAGUE_SHOP_MONEY, ITEMID_MONEY].map(game.item);
  const before = owned();
  await game.tap('startbtn');
  // The first slip has lost its start button by now, so the same name reaches the next task.
  await game.tap('startbtn');
  const started = tasks().filter(({ istatus }) => istatus !== TASK_STATUS_EMPTY);
  expect(started).toHaveLength(2);

  // `itotalcount` is compared with the server's clock here: it holds the moment at which the task
  // ends. The later of the two ends is taken, so both are finished.
  game.later(Math.max(...started.map(({ itotalcount }) => itotalcount)) - getServerTime());
  // Leaves time for both claims, which are delayed by the index of their task.
  await game.run(7);
  expect(tasks().filter(({ istatus }) => istatus === TASK_STATUS_OVER)).toHaveLength(2);
  const rows = started.map(({ itaskid }) => rowOf(itaskid));
  const sum = (of: (row: (typeof rows)[number]) => number) => rows.reduce((total, row) => total + of(row), 0);
  const skill = sum(({ igrade }) => getLeagueTaskFixedAward(igrade).skillitemnum);
  const shop = sum(({ igrade }) => getLeagueTaskFixedAward(igrade).storeitemnum);
  // The coins pass through `grown`, while skill and shop money are fixed by the grade alone.
  const coins = sum(({ iawardid, iawardnums }) => grown(iawardid, iawardnums));
  expect(owned().map((count, i) => count - before[i])).toEqual([skill, shop, coins]);
  expect(game.node('skillMoney')?.text).toContain(String(skill));
  // Makes sure that growth really raised the coins; otherwise the sum above would also hold
  // without it.
  expect(coins).toBeGreaterThan(sum(({ iawardnums }) => iawardnums));
  expect(game.node('lblOil')?.text).toBe(`+${sum(({ igrade }) => getLeagueTaskFixedAward(igrade).buildingnum)}`);
  await game.tap('btnclose');
  expect([game.node('leaguetaskawardpanel'), game.node('lblCount')?.text]).toEqual([null, '2']);

  // Once the wait is over, a refresh fills the two remaining tasks up to four again.
  game.later(getCommConfInt(COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME));
  await game.run(0.1);
  await game.tap('gettaskbtn');
  expect(game.node('lblCount')?.text).toBe('4');
});

test('a task that has begun though no answer came is seen under way with the next sign of life', async () => {
  const game = await enterHall();
  await game.tap('gettaskbtn');
  // The command reaches the server but its answer is lost, so the client still counts no task as
  // begun.
  await game.deaf(async () => {
    await game.tap('startbtn');
    await game.run(1);
  });
  const begun = () => tasks().filter(({ istatus }) => istatus !== TASK_STATUS_EMPTY).length;
  expect(begun()).toBe(0);
  // The heartbeat's answer carries the change that was missed.
  ask(cmd.CMD_HEARTBEAT, {}, undefined, { waiting: false });
  await game.run(1);
  expect(begun()).toBe(1);
});

test('the arrows lead to the tasks out of sight, one after the other', async () => {
  const game = await enterHall();
  // The level is raised on the server before the tasks are fetched, so that there are 7, more than
  // fit in sight.
  game.gateway.ledger.run(() => {
    ownLeague(game.gateway.player(1, getUin())!).data.mbuildings[LEAGUE_TASK_BUILDING].icurrlevel = 4;
  });
  await game.tap('gettaskbtn');
  const waiting = () => tasks().filter(({ istatus }) => istatus === TASK_STATUS_EMPTY).length;
  expect(waiting()).toBe(7);
  for (let i = 0; i < 3; i++) await game.tap('startbtn');
  for (let i = 0; i < 4; i++) {
    // The three slips in sight are under way, so no start button is left; 4, 3, 2 and then 1 task
    // still wait beyond them. Each turn must bring exactly one into sight.
    expect([game.node('startbtn'), waiting()]).toEqual([null, 4 - i]);
    await game.tap('pageright');
    await game.tap('startbtn');
  }
  expect(waiting()).toBe(0);
});

test('a task that the server refuses gets its button back', async () => {
  const game = await enterHall();
  await game.tap('gettaskbtn');
  const { mtasklist } = tasksOf(game.gateway.player(1, getUin())!, TASK_TYPE_LEAGUE)!;
  // Changed on the server alone: the client still offers the button, and the start is refused.
  for (const task of Object.values(mtasklist)) task.istatus = TASK_STATUS_OVER;
  await game.tap('startbtn');
  expect([game.toast() !== '', game.node('progress')]).toEqual([true, null]);
});

test('what the server has paid meanwhile is shown in one sum when the hall opens', async () => {
  const game = await enterHall();
  // The hall is left so that opening it again asks for the list.
  await game.tap('backbtn');
  const kind = taskKinds.get(TASK_TYPE_LEAGUE)!;
  const due = [
    [ITEMID_LEAGUE_SKILL_MONEY, 5],
    [ITEMID_LEAGUE_SKILL_MONEY, 6],
    [ITEMID_LEAGUE_SHOP_MONEY, 7],
    [ITEMID_MONEY, 800],
    [80022, 3],
  ] as const;
  const list: typeof kind.list = (player, known) => {
    // The usual kind is put back first, so the awards below are paid for one request only.
    taskKinds.set(TASK_TYPE_LEAGUE, kind);
    for (const [id, count] of due) player.award(id, count);
    return kind.list!(player, known);
  };
  taskKinds.set(TASK_TYPE_LEAGUE, { ...kind, list });
  await game.tap('taskbtn');
  // 5 and 6 become 11, and the item that is no money goes into the lamp as +3.
  expect(['skillMoney', 'shopMoney', 'own', 'lblOil'].map((name) => game.node(name)?.text)).toEqual(['11', '7', '800', '+3']);
});
