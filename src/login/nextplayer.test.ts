/*
 * Logs out 0.2 seconds after a scene change was asked for, with one player's settings, counters
 * and honours still in memory. Three seconds later the log-in must be showing, the scene history
 * empty and the player's values back at their defaults. The time limit alone has to survive, which
 * is why it is set along with the others.
 */
import { expect, it } from 'vitest';
import { play } from '../../tests/game';
import { mirror } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { logoutGame, showScene } from '../shell/navigation';
import { shell } from '../shell/shell';

it('signing out in the middle of a scene change leads to the log-in, and nothing of the player stays for the next', async () => {
  const game = await play({ level: 30 });
  await game.go('BagScene');
  Object.assign(mirror.localSettings, { AdvancedNotEnoughDoNotTip: true });
  Object.assign(mirror, { myonlinetime: 300, nextguideid: 13, timelimit: true });
  postEvent(userEvent.honorComplete, [1, 2]);
  showScene('CareerScene');
  await game.run(0.2);
  logoutGame();
  await game.run(3);
  expect(game.scene()).toBe('LoginScene');
  expect(shell.OldSceneData).toEqual([]);
  expect(mirror.localSettings.AdvancedNotEnoughDoNotTip).toBe(false);
  // How long a child has played today is no matter of one account.
  expect(mirror).toMatchObject({ myonlinetime: 0, nextguideid: 0, cachedHonorArray: [], timelimit: true });
});
