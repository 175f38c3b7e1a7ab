/*
 * Tests what the player meets when a newer build or a cut line leaves files or tables out of date:
 * another try, an offer to reload, or a call to sign in again. The tests replace methods of the
 * shared `device` object, and where loads or panels need time they advance the game before
 * checking. `meetUpdate` sets up the missing panel for two of them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { configDb, getTips } from '../data/configdata';
import { setUin } from '../data/datamanager';
import { fetchFile, reporter, services, stage } from '../engine';
import { MODULE_ITEM } from '../proto';
import { prefabs } from '../resources';
import { getCurrentSceneScript } from './navigation';
import { openPanel } from './openpanel';
import { farewell, offerReload, watchForUpdate } from './pageupdate';
import { getPersistRootComponent } from './shell';

const RIDDLE = '/assets/prefabs/mainscene/riddlepanel.ts';
const { device } = services;
const before = { ...device };
const { sceneName } = stage;
// The prefab table, the device, the stage and `farewell` outlive a test, so what one changes would
// leak into the next.
afterEach(() => {
  delete prefabs[RIDDLE];
  Object.assign(device, before);
  stage.sceneName = sceneName;
  Object.assign(farewell, { isTold: false, isHeard: false });
});

/** The panel's file is gone, and the server has a newer build or not. */
async function meetUpdate(isNew: boolean) {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  const game = await play();
  await game.go('MainScene');
  const load = vi.fn(() => Promise.reject(new Error('404')));
  prefabs[RIDDLE] = load;
  const restart = vi.fn();
  Object.assign(device, { restart, lookForUpdate: async () => isNew });
  // Awaited only after the game has run, which gives repeated loads and the answer their time.
  const opened = openPanel(getCurrentSceneScript(), 'mainscene/riddlepanel');
  await game.run(8);
  return { game, load, restart, opened: await opened };
}

test('what a newer build has taken away is asked for once, and the player may reload', async () => {
  const { game, load, restart, opened } = await meetUpdate(true);
  // No toast, because `tellUnloaded` offers the reload when `lookForUpdate` answers true.
  expect([opened, load.mock.calls.length, game.toast()]).toEqual([null, 1, '']);
  // What can't do without it asks on; the answer counts all the same.
  offerReload();
  game.tap('okbtn');
  expect(restart).toHaveBeenCalledOnce();
});

test('what got lost on the way still comes where screens can’t do without it, though there is a newer build', async () => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  const game = await play();
  device.lookForUpdate = async () => true;
  const heard = vi.fn();
  // The first call fails and the next brings the text, so `heard` can get it only from a second
  // try.
  void fetchFile(vi.fn().mockRejectedValueOnce(new Error('lost')).mockResolvedValue('rules')).then(heard);
  await game.run(3);
  expect(heard).toHaveBeenCalledWith('rules');
});

test('what got lost is asked for again, then the player hears of the line', async () => {
  const { game, load, restart } = await meetUpdate(false);
  // With no newer build `tellUnloaded` takes its other branch, so no question panel opens.
  expect([load.mock.calls.length > 2, game.node('yesnocommonpanel'), restart.mock.calls.length]).toEqual([true, null, 0]);
});

test('new tables are told of also when the line was cut meanwhile, and the way back to the log-in looks for the page', async () => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  const game = await play();
  await game.go('MainScene');
  const lookForUpdate = (device.lookForUpdate = vi.fn(async () => false));
  Object.assign(configDb, { iversion: 1, mmoduleversionMap: { [MODULE_ITEM]: 'old' } });
  const beat = async () => {
    getPersistRootComponent()!.requireOnline();
    await game.run(1);
  };
  // The first beat falls while the line is cut; the second, back online, must still bring the
  // message.
  await game.offline(beat);
  await beat();
  expect(game.node('yesnocommonpanel')?.text).toContain(getTips('settingschangeneedrestart'));
  expect(lookForUpdate).not.toHaveBeenCalled();
  await game.tap('okbtn');
  await game.run(2);
  expect([game.scene(), lookForUpdate.mock.calls.length]).toEqual(['LoginScene', 1]);
});

test('who has signed in and must do so again is told before the page reloads', async () => {
  const game = await play();
  await game.go('MainScene');
  let asks = (_reloads: boolean) => true;
  device.onUpdate = (given) => void (asks = given);
  const kept: boolean[] = [];
  // `kept` collects the callback's answers: true holds the reload back, false lets it go ahead.
  // `push` returns the new length, so this itself answers true.
  device.lookForUpdate = async () => kept.push(asks(true)) > 0;
  watchForUpdate();
  // A scene on the way in, so the callback goes to `sayFarewell` and not to `offerSoon`.
  stage.sceneName = 'SelectZoneScene';
  await device.lookForUpdate();
  await game.run(1);
  expect([kept, farewell.isTold, game.node('yesnocommonpanel')?.text]).toEqual([
    [true],
    true,
    expect.stringContaining(getTips('settingschangeneedrestart')),
  ]);
  // One more file is missing.
  await device.lookForUpdate();
  game.tap('okbtn');
  // The second true comes from the message still being open. The tap sets `isHeard` before it
  // looks for the update again, so the third answer is false.
  expect(kept).toEqual([true, true, false]);
});

test('at the log-in the page reloads by itself, once', () => {
  let asks = (_reloads: boolean) => true;
  device.onUpdate = (given) => void (asks = given);
  watchForUpdate();
  stage.sceneName = 'LoginScene';
  // Only a number above 1 counts as signed in, so with '1' there is nobody to tell and the first
  // answer is false.
  setUin('1');
  expect([asks(true), asks(false)]).toEqual([false, true]);
  stage.sceneName = 'MainScene';
  expect(asks(true)).toBe(true);
});
