// These tests have a file of their own, and so their own copy of the game's modules.
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { varnelhelper } from '../channels/adapters/varnelhelper';
import { services } from '../engine';
import { getCurrentSceneScript } from '../shell/navigation';
import { accountErrors } from './accounterrors';
import { antiaddictionmanager, type Certification } from './antiaddictionmanager';

/**
 * Digits seven to fourteen are the birthday, 20150315, which the first test expects back as
 * `sBirthDay`; the player is eleven on the game's date.
 */
const CHILD = '110101201503150018';
let game: Awaited<ReturnType<typeof play>>;

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  game = await play({ date: '2026-12-23T20:30:00' });
  await game.go('MainScene');
  // The order that accountform keeps, too: the platform is initialised before `doLogin`, and a
  // third argument, the password again, makes it a registration.
  varnelhelper.doInitWebSdk();
  await game.run(0.3);
  varnelhelper.doLogin('lampbearer', 'lantern', 'lantern');
  await game.run(0.3);
  // Signing in through the form would set this flag; no form is used here.
  antiaddictionmanager.setIsEnableChannel(true);
  antiaddictionmanager.setPlatformUserName('lampbearer');
});
afterEach(() => {
  // The manager is one object for both tests, so its switches would carry over.
  antiaddictionmanager.setIsEnableChannel(false);
  antiaddictionmanager.setIndulgeSwitch(false);
});

test('a child plays until nine in the evening, then it is told to go to bed', async () => {
  const results: Certification[] = [];
  antiaddictionmanager.showAntiaddictionPanel(getCurrentSceneScript()!, (result) => results.push(result), 'lampbearer');
  await game.run(0.3);
  game.type('ebName', '沈青灯');
  // Only the last character changes, so the length stays at 18. The refusal leaves the form open
  // for the second try.
  game.type('ebIDCode', CHILD.replace(/.$/, '?'));
  await game.tap('btnOK');
  expect(game.node('lblTips')?.text).toBe(accountErrors[30]);
  await game.tap('btnCloseTips');
  game.type('ebIDCode', CHILD);
  await game.tap('btnOK');
  expect(results).toEqual([{ ret: 0, response: expect.objectContaining({ sBirthDay: '20150315' }) }]);

  await game.run(62);
  expect(game.node('yesnocommonpanel')).toBeNull();
  // 20:30 plus 62 seconds is still early enough; another 1800 seconds pass nine o'clock, so the
  // next minute's report is refused with code 39.
  game.gateway.wait(1800);
  await game.run(62);
  // The question may still be on its way.
  await game.run(1);
  expect(game.node('yesnocommonpanel')?.text).toContain(accountErrors[39]);
  await game.tap('okbtn');
  await game.run(2);
  expect(game.scene()).toBe('LoginScene');
});

test('a reply without a birthday is a failure, whatever it calls itself', async () => {
  const results: Certification[] = [];
  services.http = (request) => {
    // `showErrorMsg` gets 0 here, and `0 || -1` picks the text of the system error.
    request.onDone(200, '{"ret":0}');
    return { abort() {} };
  };
  antiaddictionmanager.showAntiaddictionPanel(getCurrentSceneScript()!, (result) => results.push(result), 'lampbearer');
  await game.run(0.3);
  await game.tap('btnOK');
  expect([game.node('lblTips')?.text, results]).toEqual([accountErrors[-1], []]);
  await game.tap('btnCloseTips');
  // The failure left the callback waiting, so leaving the form reports 1, and only once.
  await game.tap('btnClose');
  expect(results).toEqual([{ ret: 1 }]);
});
