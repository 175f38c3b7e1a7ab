/*
 * Plays a client against the gateway and follows one instance type through its day: winning a
 * level, being refused one out of order, using up free, bought and newly charged tries, and
 * getting the free ones back the next day. A second case checks that a player of low level is
 * turned away.
 */
import { expect, it } from 'vitest';
import {
  INSTANCE_LUBAN_A,
  INSTANCE_MECHANIC_CITY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  NotifyType_Instance,
  PK_RET_WIN,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { DAY } from '../store/clock';

it('opens level by level, and sweeps what has been won', () => {
  const game = play({ level: 40, chapter: 6, vip: 4, items: { [ITEMID_SHELL_MONEY]: 1000 } });
  const type = { itype: INSTANCE_LUBAN_A };
  const record = () => game.player.profile.minstancedb[INSTANCE_LUBAN_A];
  const { stpkreport, vawardlist } = game.do('CMD_INSTANCE_CHALLENGE', { ...type, ilvl: 1 });
  expect([stpkreport!.shpkret, vawardlist[0].iawardid]).toEqual([PK_RET_WIN, ITEMID_MONEY]);
  expect(record()).toMatchObject({ imaxlv: 1, icurlv: 1, ipktimes: 1, istillfreetimes: 2 });
  // Only level 1 is won, so 3 skips one. The refusal brings the instance record along.
  const stale = game.send('CMD_INSTANCE_CHALLENGE', { ...type, ilvl: 3 });
  expect([stale.code, Object.keys(stale.reply.stdatanotify!.mdata)]).toEqual([
    codeOf('RET_INVALIDPARAM'),
    [String(NotifyType_Instance)],
  ]);
  expect(game.send('CMD_INSTANCE_SWEEP', { ...type, ilvl: 2 }).code).toBe(codeOf('RET_INVALIDPARAM'));

  game.do('CMD_INSTANCE_BUY_PK_TIMES', { ...type, itimes: 1 });
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  const sweep = () => game.send('CMD_INSTANCE_SWEEP', { ...type, ilvl: 1 }).code;
  // Two free tries and the one just bought cover exactly these three.
  expect([sweep(), sweep(), sweep()]).toEqual([0, 0, 0]);
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(jade);
  expect([record().istillfreetimes, record().istillpktimes]).toEqual([0, 0]);
  // With nothing left, this sweep buys its own try.
  expect(sweep()).toBe(0);
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(jade - 20);
  // Runs until a code other than 0 comes back, which has to be the daily limit.
  while (!sweep());
  expect(sweep()).toBe(codeOf('LIMIT_REACHED'));
  game.wait(DAY);
  game.do('CMD_HEARTBEAT');
  // The level reached outlasts the day; the counters don't.
  expect(record()).toMatchObject({ imaxlv: 1, istillfreetimes: 3, ibuypktimes: 0, ipktimes: 0 });
});

it('keeps the weak out', () => {
  const game = play({ level: 10 });
  expect(game.send('CMD_INSTANCE_CHALLENGE', { itype: INSTANCE_MECHANIC_CITY, ilvl: 1 }).code).toBe(codeOf('RET_INVALIDPARAM'));
});
