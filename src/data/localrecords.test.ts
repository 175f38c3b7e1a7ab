/*
 * Feeds spoiled and old records to the code that remembers things on the device. They go into
 * storage as raw JSON, past the saving functions, so the readers meet them unprepared. Whose
 * record is read follows from `setUin` and `setZoneID`, and a read can itself write, so the order
 * of the calls counts.
 */
import { expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { setOut } from '../campaign/tidings';
import { reporter, services } from '../engine';
import { selectzonescene } from '../login/selectzonescene';
import { awaitedProducts } from '../shell/charge';
import { closeGreetings } from '../workshop/visitor';
import { getUin, getZoneID, setUin, setZoneID } from './datamanager';
import { getLocalUserData, saveLocalUserData } from './localrecords';

const LISTS = ['orders', 'untoldhonors', 'sheets', 'lessons', 'pvepassrecord', 'plotreadrecord', 'notices'];
const OTHERS = ['tidings', 'greetedwith', 'mainactivityredpoint', 'lastpvewintime', 'fightspeed', 'isfastchallenge'];

// The first text cannot be parsed, the second parses but is no list, the third is a list whose
// only entry is dropped.
test.each(['{"lost', '7', '[null]'])(
  'who finds %s on his device in place of what it should remember plays on',
  async (spoiled) => {
    const game = await play({ level: 40, chapter: 5 });
    const values = Object.fromEntries([...LISTS, ...OTHERS].map((key) => [key, spoiled]));
    services.storage.set('localuserdata', JSON.stringify([null, { uin: getUin(), zone: String(getZoneID()), ...values }]));
    const error = vi.spyOn(reporter, 'error');
    new selectzonescene().getLocalDatas();
    await game.go('MainScene');
    await closeGreetings();
    await game.go('PveMainScene');
    setOut();
    expect([awaitedProducts(), error.mock.calls]).toEqual([[], []]);
  },
);

test('what was kept before zones were noted goes to the first player of the account, and to nobody else', () => {
  setUin('7');
  setZoneID(2);
  services.storage.set('localuserdata', '[{"uin":"8","lastlogintime":"3"},{"uin":"7","lastlogintime":"5"}]');
  // This read marks the record with zone 2, so zone 3 finds nothing below.
  expect(getLocalUserData('lastlogintime')).toBe('5');
  setZoneID(3);
  expect(getLocalUserData('lastlogintime')).toBeNull();
  saveLocalUserData('lastlogintime', 6);
  setZoneID(2);
  expect(getLocalUserData('lastlogintime')).toBe('5');
  // Somebody has played since then: it was his.
  services.storage.set('localuserdata', '[{"uin":"7","lastlogintime":"5"},{"uin":"7","zone":"2"}]');
  // One record with a zone is enough to keep the unmarked one from zone 3.
  setZoneID(3);
  expect(getLocalUserData('lastlogintime')).toBeNull();
});
