/*
 * Checks which news the road tells after a login, depending on what the device remembers in its
 * local storage. onTheRoad prepares a player at 3-1, one point of experience short of level 13.
 * hears then logs him in again with a given memory and collects the kinds of news that appear, so
 * one player can be followed across two devices.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getAllData, getMaxExp } from '../data/configdata';
import { getProfileDb } from '../data/datamanager';
import { saveLocalUserData } from '../data/localrecords';
import { services } from '../engine';
import { ITEMID_REWARD_POINTS } from '../proto';
import { learn } from '../shell/lessons';
import { returnToGame } from '../workshop/visitor';

type Game = Awaited<ReturnType<typeof play>>;
const NEWS = ['pveleveluppanel', 'communlockpanel', 'newguide'];

/** Logs in with a device that remembers this, goes on to the road, and taps away what is told there; gives back what it was. */
async function hears(game: Game, memory: string | null): Promise<string[]> {
  // Null stands for a new device, which starts with an empty list. This has to be written before
  // the login that is to find it.
  services.storage.set('localuserdata', memory ?? '[]');
  await returnToGame();
  await game.run(1);
  await game.go('PveMainScene');
  // The set keeps each kind once, in the order of its first appearance, and the callers compare
  // that order too.
  const told = new Set<string>();
  for (let i = 0; i < 40; i++) {
    await game.run(0.5);
    const news = NEWS.find((name) => game.node(name));
    if (news) told.add(news);
    // A lesson is tapped away on its touch area, the other panels on themselves.
    const next = news === 'newguide' ? 'tochArea' : news;
    if (next && game.node(next)) game.tap(next);
  }
  return [...told];
}
/** What the road has taught up to there. */
const TAUGHT = [201, 401, 1401, 2701, 3201, 4801];
/** Somebody before 3-1 whose next victory brings a new level, a new feature and a lesson. */
async function onTheRoad(memory: object = { next: 3001 }, taught = TAUGHT): Promise<Game> {
  const game = await play({ level: 12, chapter: 3 });
  saveLocalUserData('tidings', memory);
  for (const step of [...Object.keys(getAllData('newguide')), ...taught]) learn(Number(step));
  await game.run(2);
  await game.go('PveMainScene');
  await game.run(5);
  game.gateway.everyone(1)[0].profile.iexp = getProfileDb()!.iexp = getMaxExp(12) - 1;
  return game;
}

test('whoever leaves a fight and goes on with another device gets the lesson there, and hears the rest on the first one', async () => {
  const game = await onTheRoad();
  game.empower();
  await game.tap('commTip');
  await game.run(4);
  expect(game.scene()).toBe('FightScene');
  // Copied during the fight, before hears overwrites the storage with that of the second device.
  const phone = services.storage.get('localuserdata');
  expect(await hears(game, null)).toEqual(['newguide']);
  // The lesson brings what it takes.
  expect(game.item(ITEMID_REWARD_POINTS)).toBeGreaterThanOrEqual(50);
  // The lesson is missing here because the other device has already given it.
  expect(await hears(game, phone)).toEqual(NEWS.slice(0, 2));
});

test.each([
  ['knows everything', TAUGHT],
  ['was never taught on the road', []],
])('a new device teaches nobody who %s', async (_, taught) => {
  const game = await onTheRoad({}, taught);
  expect(await hears(game, null)).toEqual([]);
});

test('what was won with another device is no news', async () => {
  // The memory is behind the player: it waits for 2-8 and level 10, while he stands at 3-1 with
  // level 12.
  const game = await onTheRoad({ next: 2008, isOut: true, risenFrom: 10 });
  expect(await hears(game, services.storage.get('localuserdata'))).toEqual([]);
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
