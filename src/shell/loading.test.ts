/*
 * Plays into a campaign fight that opens with a conversation, and checks that the prefabs of its
 * effects are loaded all the same.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { reqFight } from '../campaign/level/fightlaunch';
import type { pvemainscene } from '../campaign/map/pvemainscene';
import { getCurrentSceneScript } from './navigation';
import { resmanager } from './resmanager';

test('a battle that begins with a story has its effects', async () => {
  const game = await play({ level: 4, chapter: 1, stage: 4 });
  await game.go('PveMainScene');
  await game.run(2);
  reqFight(getCurrentSceneScript() as pvemainscene);
  await game.run(8);
  expect([game.scene(), game.node('conversation') !== null]).toEqual(['FightScene', true]);
  // The filter keeps the keys that aren't in the cache, so a failure names them.
  expect(['hpnumber', 'skillname', 'naturetype'].filter((key) => !resmanager.prefabCache.has(key))).toEqual([]);
});
