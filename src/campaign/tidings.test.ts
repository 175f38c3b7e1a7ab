import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getAllData, getMaxExp } from '../data/configdata';
import { getProfileDb } from '../data/datamanager';
import { services } from '../engine';
import { ITEMID_REWARD_POINTS } from '../proto';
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
async function onTheRoad(): Promise<Game> {
  const game = await play({ level: 12, chapter: 3 });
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
