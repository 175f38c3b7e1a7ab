import { expect, onTestFinished, test, vi } from 'vitest';
import { commands, fail, ruleInGame } from '../../gateway/commands';
import { play } from '../../tests/game';
import { getAllData, getMaxExp } from '../data/configdata';
import { getProfileDb } from '../data/datamanager';
import { saveLocalUserData } from '../data/localrecords';
import { services } from '../engine';
import { ParamWrapper_SORP as cmd, ITEMID_REWARD_POINTS, type RequestOf } from '../proto';
import { learn } from '../shell/lessons';
import { returnToGame } from '../workshop/visitor';

type Game = Awaited<ReturnType<typeof play>>;
const NEWS = ['pveleveluppanel', 'communlockpanel', 'newguide'];

/** Logs in with a device that remembers this, goes on to the road, and taps away what is told there; gives back what it was. */
async function hears(game: Game, memory: string | null): Promise<string[]> {
  services.storage.set('localuserdata', memory ?? '[]');
  await returnToGame();
  await game.run(1);
  await game.go('PveMainScene');
  const told = new Set<string>();
  for (let i = 0; i < 40; i++) {
    await game.run(0.5);
    const news = NEWS.find((name) => game.node(name));
    if (news) told.add(news);
    const next = news === 'newguide' ? 'tochArea' : news;
    if (next && game.node(next)) game.tap(next);
  }
  return [...told];
}
/** Somebody before 3-1 whose next victory brings a new level, a new feature and a lesson. */
async function onTheRoad(memory: object = { next: 3001 }): Promise<Game> {
  const game = await play({ level: 12, chapter: 3 });
  saveLocalUserData('tidings', memory);
  // He knows what the levels before have taught.
  for (const step of [...Object.keys(getAllData('newguide')), 1401, 2701, 3201]) learn(Number(step));
  await game.run(2);
  await game.go('PveMainScene');
  await game.run(5);
  game.gateway.everyone(1)[0].profile.iexp = getProfileDb()!.iexp = getMaxExp(12) - 1;
  return game;
}

test('whoever leaves a fight hears of its victory on the device with which he goes on, and nowhere else', async () => {
  const game = await onTheRoad();
  game.empower();
  await game.tap('commTip');
  await game.run(4);
  expect(game.scene()).toBe('FightScene');
  const phone = services.storage.get('localuserdata');
  expect(await hears(game, null)).toEqual(NEWS);
  // The lesson brings what it takes.
  expect(game.item(ITEMID_REWARD_POINTS)).toBeGreaterThanOrEqual(50);
  expect(await hears(game, phone)).toEqual([]);
});

test('a new device tells nobody what he has known for long', async () => {
  const game = await onTheRoad();
  expect(await hears(game, null)).toEqual([]);
});

test('a device that has just come to a player takes nothing from the other one that it still has to tell', async () => {
  const game = await onTheRoad({});
  saveLocalUserData('tidings', { next: 3001, risenFrom: 11, openings: [9] });
  const phone = services.storage.get('localuserdata');
  expect([await hears(game, null), getProfileDb()!.iguideid]).toEqual([[], 1]);
  expect(await hears(game, phone)).toEqual(NEWS.slice(0, 2));
});

test('what was won and told elsewhere before the server knew of it is no news', async () => {
  const game = await onTheRoad({});
  saveLocalUserData('tidings', { next: 2008, isOut: true, risenFrom: 10 });
  expect(await hears(game, services.storage.get('localuserdata'))).toEqual([]);
});

test.each([
  ['refuses to note', () => fail('RET_INVALIDPARAM')],
  ['forgets', () => ({})],
])('a server that %s what a player has heard is told once, and he hears everything, and nothing of that', async (_, answer) => {
  const rule = ruleInGame(cmd.CMD_SET_GUID_ID)!;
  const note = vi.fn((_player: unknown, _request: RequestOf<94>) => answer());
  commands({ CMD_SET_GUID_ID: note });
  onTestFinished(() => commands({ CMD_SET_GUID_ID: rule as never }));
  const game = await onTheRoad();
  expect([note.mock.calls.length, game.toast()]).toEqual([1, '']);
  game.empower();
  await game.tap('commTip');
  await game.run(4);
  const memory = () => services.storage.get('localuserdata');
  expect(await hears(game, memory())).toEqual(NEWS);
  expect(await hears(game, memory())).toEqual([]);
  const noted = note.mock.calls.map(([, { iguideid }]) => iguideid);
  expect(noted).toEqual([3_001_012, 3_002_013]);
});

test.each([
  { next: 3001, openings: 5, lessons: { a: 1 } },
  { next: 3001, openings: [null, 'x'], risenFrom: [], beauty: 'x' },
])('a spoiled memory, %j, keeps nobody from the road', async (memory) => {
  const game = await onTheRoad(memory);
  game.empower();
  await game.tap('commTip');
  await game.run(4);
  expect(game.scene()).toBe('FightScene');
});
