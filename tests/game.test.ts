import { expect, test, vi } from 'vitest';
import { getProfileDb, getUin } from '../src/data/datamanager';
import { reporter, stage } from '../src/engine';
import { play } from './game';

test('somebody new is in the game at once, and what he asks of the server arrives', async () => {
  reporter.error = vi.fn();
  const game = await play({ level: 20, nick: '沈青灯' });
  expect(getProfileDb()?.snick).toBe('沈青灯');
  expect(game.gateway.player(1, getUin())?.profile.snick).toBe('沈青灯');
  // A scene that isn't there leaves the player where he is.
  await game.go('NoSuchScene');
  expect(stage.sceneName).not.toBe('NoSuchScene');
});
