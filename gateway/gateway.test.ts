import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  base64ToBytes,
  decode,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  MODULE_ITEM,
  RET_NOT_OPEN_ZONE,
  RET_NOTENOUGHITEM,
  RET_SESSION_EXPIRE,
  RET_SHELL_MONEY_NO_ENOUGH,
  TConfDataCSSchema,
  textToBytes,
  unzip,
} from '../src/proto';
import { Client, play } from './client';
import { Refusal } from './commands';
import { Gateway } from './gateway';
import { answer } from './http';

let folder = '';
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'gateway-'));
});
afterEach(() => {
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

/** A server on the same disk, as after a restart. */
const start = () => new Gateway({ folder, nick: '阿盏' });
const newPlayer = (gateway = start()) => {
  const client = new Client(gateway);
  client.signIn('azhan', '灯亮着', 'CMD_DO_REGISTRY');
  client.do('CMD_ENTER_GAME', { suin: client.uin });
  return client;
};
const savesIn = (kind: string) => readdirSync(join(folder, kind));

describe('the door', () => {
  it('lets a new account register, log in again, fetch the configuration and enter', () => {
    const client = new Client(start());
    client.signIn('azhan', '灯亮着', 'CMD_DO_REGISTRY');
    const conf = client.do('CMD_GET_MODULE_CONF', { mmoduleinfo: { [MODULE_ITEM]: '' } });
    const block = decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(conf.sconfdata))));
    expect(block.mitemcf[ITEMID_MONEY]).toMatchObject({ iitemid: ITEMID_MONEY, sitemname: '铜钱' });
    const again = client.do('CMD_GET_MODULE_CONF', { mmoduleinfo: conf.mnewmoduleversion });
    expect([again.sconfdata, again.mnewmoduleversion]).toEqual(['', {}]);

    const entered = client.do('CMD_ENTER_GAME', { suin: client.uin });
    expect(entered.stlogindataout!.stprofiledb).toMatchObject({ snick: '阿盏', shlvl: 1, itotallogin: 1 });
    const back = client.do('CMD_DO_LOGIN', { suid: 'azhan', spwd: '灯亮着' });
    expect([back.stglobalprofiledb!.vlastzones, back.vhotdata.map(({ izoneid }) => izoneid)]).toEqual([[1], [1]]);
  });

  it.each([
    ['a wrong password', 'CMD_DO_LOGIN', 'azhan', '灯灭了', 'WRONG_PASSWORD'],
    ['an unknown name', 'CMD_DO_LOGIN', 'nobody', '灯亮着', 'WRONG_PASSWORD'],
    ['a name that is taken', 'CMD_DO_REGISTRY', 'azhan', 'x', 'ACCOUNT_TAKEN'],
    ['a path for a name', 'CMD_DO_REGISTRY', '../azhan', 'x', 'ACCOUNT_INVALID'],
  ] as const)('turns away %s', (_what, command, suid, spwd, reason) => {
    const client = newPlayer();
    expect(client.send(command, { suid, spwd, spwdconfirm: spwd }).code).toBe(new Refusal(reason).code);
  });

  it('lets nobody speak for others, nor with a token that a later log-in has replaced', () => {
    const client = newPlayer();
    const { token } = client;
    client.signIn('azhan', '灯亮着');
    expect(client.send('CMD_HEARTBEAT', {}).code).toBe(0);
    client.token = token;
    expect(client.send('CMD_HEARTBEAT', {}).code).toBe(RET_SESSION_EXPIRE);
    expect(client.send('CMD_ENTER_GAME', {}).code).toBe(RET_SESSION_EXPIRE);
    client.signIn('azhan', '灯亮着');
    client.zone = 99;
    expect(client.send('CMD_ENTER_GAME', {}).code).toBe(RET_NOT_OPEN_ZONE);
  });

  it('answers what a browser sends to its addresses', () => {
    const gateway = start();
    const { body } = answer(gateway, 'http://host:5173/gateway/sorpplatform/clientInit', '{}');
    expect(JSON.parse(body)).toMatchObject({ webGateServer: 'http://host:5173/gateway/sorp/GateServer' });
    expect(answer(gateway, 'http://host/gateway/sorp/GateServer', 'nonsense').status).toBe(400);
    expect(answer(gateway, 'http://host/gateway/else', '').status).toBe(404);
  });
});

describe('what is kept', () => {
  it('survives a restart, log-in included, and holds no password', () => {
    const before = newPlayer();
    before.player.award(ITEMID_MONEY, 123);
    before.do('CMD_HEARTBEAT');
    const after = Object.assign(new Client(start()), { uin: before.uin, token: before.token });
    expect(after.send('CMD_HEARTBEAT', {}).code).toBe(0);
    expect(after.player.login).toEqual(before.player.login);
    for (const file of savesIn('accounts')) expect(readFileSync(join(folder, 'accounts', file), 'utf8')).not.toContain('灯亮着');
  });

  it('is set aside when damaged, and the player starts anew', () => {
    const before = newPlayer();
    const [file] = savesIn('players');
    const path = join(folder, 'players', file!);
    const text = readFileSync(path, 'utf8');
    writeFileSync(path, text.slice(0, text.length / 2));
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const after = Object.assign(new Client(start()), { uin: before.uin, token: before.token });
    expect(after.do('CMD_ENTER_GAME').stlogindataout!.stprofiledb!.shlvl).toBe(1);
    expect(error.mock.calls[0]![0]).toContain('damaged');
    expect(savesIn('players').filter((name) => name.startsWith(`${file}.damaged`))).toHaveLength(1);
  });
});

describe('a player’s things', () => {
  it('can’t be charged beyond what is there, and a refusal undoes the rest', () => {
    const { player } = play({ items: { [ITEMID_MONEY]: 100, [ITEMID_SHELL_MONEY]: 5 } });
    const code = (charge: () => void) => {
      try {
        charge();
      } catch (error) {
        return (error as Refusal).code;
      }
      return 0;
    };
    const money = player.count(ITEMID_MONEY);
    expect([
      code(() => player.charge(ITEMID_MONEY, money + 1)),
      code(() => player.charge(ITEMID_SHELL_MONEY, 6)),
      code(() => player.charge(ITEMID_MONEY, -5)) > 0,
      code(() => player.charge(ITEMID_MONEY, Number.NaN)) > 0,
    ]).toEqual([RET_NOTENOUGHITEM, RET_SHELL_MONEY_NO_ENOUGH, true, true]);
    expect(player.count(ITEMID_MONEY)).toBe(money);
  });
});
