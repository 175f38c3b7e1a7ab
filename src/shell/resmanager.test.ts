/*
 * Tests the resource manager through its caches: lookups by place, the second attempt after a
 * failed load, and nodes built ahead. They share one manager and run in order: the second test
 * loads the log-in prefabs and so fills `help`, which the first expects to be absent. Loading runs
 * in the background, so `settled` is awaited before a cache is read.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { LoadingResStatus } from '../data/constants';
import { Node, reporter, settled } from '../engine';
import { driver } from '../engine/driver';
import { prefabs } from '../resources';
import { resmanager } from './resmanager';

// Once before and once after the whole run, not between tests; atlases stay cached.
for (const empty of [beforeAll, afterAll]) empty(() => resmanager.prefabCache.clear());

test('what shares a key is had one by one or all together', async () => {
  const [item, head, single] = ['item', 'head', 'single'].map((name) => () => new Node(name));
  resmanager.prefabCache.set('item', [item, head]).set('tipspanel', single);
  expect([0, 1, 2, -1].map((place) => resmanager.getPrefabCache('item', place))).toEqual([item, head, null, [item, head]]);
  expect([resmanager.getPrefabCache('item'), resmanager.getPrefabCache('tipspanel', 3)]).toEqual([[item, head], single]);
  expect(resmanager.getPrefabCache('help', 0)).toBeNull();

  resmanager.loadResoucePC(LoadingResStatus.ResStatus_1);
  await settled();
  expect(resmanager.getAtlasCache('pethead')?.[1]).toBe(resmanager.getAtlasCache('pethead', 1));
  expect(resmanager.getAtlasCache('frame')).toBe(resmanager.getAtlasCache('frame', 4));
});

test('what got lost on the way to a shared key comes later, and keeps nobody waiting', async () => {
  const file = '/assets/prefabs/redpoint.ts';
  const known = prefabs[file];
  prefabs[file] = () => Promise.reject(new Error('lost'));
  const report = vi.spyOn(reporter, 'error').mockImplementation(() => {});
  const has = () => [0, 1].map((place) => resmanager.getPrefabCache('redpoint', place) !== null);
  resmanager.loadBaseResouce(true);
  await settled();
  expect(has()).toEqual([false, true]);
  // Must be restored before the clock moves on, or the second attempt would fail as well.
  prefabs[file] = known;
  await driver.run(2.1);
  expect(has()).toEqual([true, true]);
  report.mockRestore();
});

test('what has been built ahead of a battle is handed out once, and is gone with the battle', () => {
  const build = () => new Node('blow');
  resmanager.prefabCache.set('blow', [build, null]);
  const [ahead] = resmanager.buildAhead('blow');
  const stage = new Node('rehearsal').addChild(ahead);
  const blows = [0, 1].map(() => resmanager.instantiate('blow'));
  expect([blows[0] === ahead, blows[1] === ahead, stage.children]).toEqual([true, false, []]);
  const [late] = resmanager.buildAhead('blow');
  resmanager.releaseFightSceneResource();
  // `blow` is no key of a battle, so its prefab outlives the release and a real node is built
  // here; only the spare is forgotten.
  expect(resmanager.instantiate('blow')).not.toBe(late);
});
