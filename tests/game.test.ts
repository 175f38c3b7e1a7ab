/*
 * Tries the test harness itself: entering as a new player, changing scenes, opening a panel and
 * tapping in it.
 */
import { expect, test, vi } from 'vitest';
import { getTips } from '../src/data/configdata';
import { BuyType } from '../src/data/constants';
import { getProfileDb, getUin } from '../src/data/datamanager';
import { reporter, stage } from '../src/engine';
import { play } from './game';

test('somebody new is in the game at once, and what he asks of the server arrives', async () => {
  // The mock swallows error reports, such as one about the unknown scene below.
  reporter.error = vi.fn();
  const game = await play({ level: 20, nick: '沈青灯' });
  expect(getProfileDb()?.snick).toBe('沈青灯');
  expect(game.gateway.player(1, getUin())?.profile.snick).toBe('沈青灯');
  // A scene that isn't there leaves the player where he is.
  await game.go('NoSuchScene');
  expect(stage.sceneName).not.toBe('NoSuchScene');
});

test('a panel opens alone; a tap that is waited for shows what came of it', async () => {
  const game = await play({ level: 40, items: { 9: 1000 } });
  await game.open('common/commonbuypanel', BuyType.BuyItem, 39);
  // Waiting lets half a second pass, in which the reply is shown. The purchase costs 60, so 1000
  // of item 9 become 940.
  await game.tap('buybtn');
  expect([game.toast(), game.item(39), game.item(9)]).toEqual([getTips('buysuccess'), 1, 940]);
  await expect(game.open('no/such/panel')).rejects.toThrow('no/such/panel');
});
