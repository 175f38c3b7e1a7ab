/*
 * Tests the city scene with evnconf.env set to 'android_nalo', the value under which the harbour
 * scene is expected. The setting is put in place before each test and restored afterwards, so a
 * test may switch it midway, as the last one does. Each test starts a game, walks into a scene and
 * looks nodes up by name, where null means that there is nothing of that name to be found.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { play } from '../../tests/game';
import { getProfileDb, mirror } from '../data/datamanager';
import { evnconf } from '../data/evnconf';

/**
 * Read once on loading, before the first beforeEach overwrites it.
 */
const { env } = evnconf;
beforeEach(() => {
  evnconf.env = 'android_nalo';
});
afterEach(() => {
  evnconf.env = env;
});

test('who asks for the city comes to the harbour, where houses and boards lead to the same places', async () => {
  const game = await enterCity({ level: 30, chapter: 7 });
  expect(game.scene()).toBe('MainTarqScene');
  expect([game.node('rightbtn'), game.node('mysterymarketbtn')]).toEqual([null, null]);
  game.tap('bagbtn');
  await game.run(2);
  expect(game.scene()).toBe('BagScene');
});

test('before the first fight there is nothing but the way to it', async () => {
  const shown = async (stage: number) => {
    const game = await play({ chapter: 1, stage });
    await game.go('MainScene');
    return ['pvebtn', 'bagbtn', 'costnode'].map((name) => game.node(name) !== null);
  };
  // At stage 1 hideSomeUi has moved pvebtn out of the hud before switching the hud off, so it has
  // to be found without the others.
  expect(await shown(1)).toEqual([true, false, false]);
  expect(await shown(2)).toEqual([true, true, true]);
});

test('who has hardly drawn yet is sent to the posters, and nowhere else meanwhile', async () => {
  const game = await play({ level: 4, chapter: 1, stage: 4 });
  // He hasn't been shown them.
  delete getProfileDb()!.stsysguiderecorddb!.msysguiderecord[13];
  mirror.guidepve = true;
  await game.go('MainScene');
  await game.run(3);
  // expect.anything() doesn't match null, so one of the two guide nodes must be there, no matter
  // which.
  expect([game.node('conversation') ?? game.node('newguide'), game.node('hud/click')]).toEqual([expect.anything(), null]);
});

test('the market, which has no house here, is announced only in the other edition', async () => {
  const announced = async () => (await enterCity({ level: 16 })).node('openfunc')!.text;
  expect(await announced()).toContain('诸子百家');
  // Back to the saved value in the middle of the test: the same level 16 now has to announce the
  // market.
  evnconf.env = env;
  const game = await play({ level: 16, chapter: 3, stage: 4 });
  await game.go('PveMainScene');
  expect(game.node('openfunc')!.text).toContain('神秘集市');
});
