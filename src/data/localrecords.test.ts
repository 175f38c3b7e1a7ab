import { expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { setOut } from '../campaign/tidings';
import { reporter, services } from '../engine';
import { selectzonescene } from '../login/selectzonescene';
import { awaitedProducts } from '../shell/charge';
import { closeGreetings } from '../workshop/visitor';
import { getUin, getZoneID } from './datamanager';

const LISTS = ['orders', 'untoldhonors', 'sheets', 'lessons', 'pvepassrecord', 'plotreadrecord'];
const OTHERS = ['tidings', 'greetedwith', 'mainactivityredpoint', 'lastpvewintime', 'fightspeed', 'isfastchallenge'];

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
