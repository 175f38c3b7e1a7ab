/*
 * Tries out the gateway from outside: a client writes commands as the game does, hands them to a
 * gateway in the same process or posts them to a local web server, and the replies are compared.
 * Before each test a new temporary folder is made, and afterwards the gateways on the shared list
 * are closed and the folder goes. Opening a second gateway on the same folder closes the first,
 * which is how restarts are played through. Tests over the network use a world of their own in a
 * subfolder, opened and stopped by the http door. The last tests ask a player object directly,
 * without any disk of theirs.
 */
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  base64ToBytes,
  decode,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  MODULE_ITEM,
  RET_INVALIDPARAM,
  RET_MAINTENANCE_ZONE,
  RET_NOT_OPEN_ZONE,
  RET_SESSION_EXPIRE,
  RET_SHELL_MONEY_NO_ENOUGH,
  TConfDataCSSchema,
  textToBytes,
  unzip,
} from '../src/proto';
import { quickest } from '../tests/quickest';
import { codeOf, type Refusal } from './commands';
import { atChannels } from './doors/channels';
import { Client, play } from './doors/client';
import handle, { answer, start as openWorld, stop } from './doors/http';
import { atMakers } from './doors/makers';
import { Gateway } from './gateway';
import { DAY, dayOf, parseDate } from './store/clock';
import { everyDay } from './store/schedule';
import { rows } from './store/tables';

let folder = '';
let gateways: Gateway[] = [];
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'gateway-'));
});
// The order matters: a gateway still holds its files in the folder, so it is closed before the
// folder is removed. Restoring the mocks puts back console.error and the commits that some tests
// let fail.
afterEach(() => {
  for (const gateway of gateways) gateway.close();
  gateways = [];
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

/** A server on the same disk, as after a restart. */
function start(): Gateway {
  // Taking the gateways off the list before opening the next leaves nothing on it if the
  // constructor throws, and makes the new one the first. The tests of damaged files have closed
  // theirs already, so closing twice must do no harm.
  for (const gateway of gateways.splice(0)) gateway.close();
  gateways.push(new Gateway({ folder, nick: '阿盏' }));
  return gateways[0];
}
/**
 * Without an argument this restarts the server, as the default is worked out at each call. The
 * account is registered under a fixed name, so a second call on the same folder would be refused
 * as taken.
 */
const newPlayer = (gateway = start()) => {
  const client = new Client(gateway);
  client.signIn('azhan', '灯亮着', 'CMD_DO_REGISTRY');
  client.do('CMD_ENTER_GAME', { suin: client.uin });
  return client;
};
/**
 * A function, since the folder is only known once a test has begun; the tables of cases below are
 * built earlier.
 */
const file = () => join(folder, 'data.mdb');

/** Has the server answer over the network meanwhile. */
async function serve(meanwhile: (host: string) => Promise<void>): Promise<void> {
  // Set before the first request, because the http door opens its world by this variable. The
  // subfolder keeps that world apart from one that start() has open at the same time.
  vi.stubEnv('GAME_DATA', join(folder, 'served'));
  // The web server sees to what this one can't answer.
  const server = createServer((asked, reply) => handle(asked, reply).catch(() => reply.writeHead(500).end()));
  // Port 0 lets the system choose a free one, which address() can tell only once the server is
  // listening.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  try {
    await meanwhile(`127.0.0.1:${(server.address() as AddressInfo).port}`);
  } finally {
    // This runs after a failed test as well: otherwise the world kept by the http door would still
    // be open, on a folder about to be removed, when the next test asks for its own.
    server.close();
    stop();
    vi.unstubAllEnvs();
  }
}

describe('the door', () => {
  it('lets a new account register, log in again, fetch the configuration and enter', () => {
    const client = new Client(start());
    client.signIn('azhan', '灯亮着', 'CMD_DO_REGISTRY');
    const conf = client.do('CMD_GET_MODULE_CONF', { mmoduleinfo: { [MODULE_ITEM]: '' } });
    const block = decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(conf.sconfdata))));
    expect(block.mitemcf[ITEMID_MONEY]).toMatchObject({ iitemid: ITEMID_MONEY, sitemname: '铜钱' });
    // Asking again with the versions just received means that nothing is out of date, so neither a
    // block nor a version comes back.
    const again = client.do('CMD_GET_MODULE_CONF', { mmoduleinfo: conf.mnewmoduleversion });
    expect([again.sconfdata, again.mnewmoduleversion]).toEqual(['', {}]);

    const entered = client.do('CMD_ENTER_GAME', { suin: client.uin });
    // No role has been created here: the name is the nick that start() gives to the gateway.
    expect(entered.stlogindataout!.stprofiledb).toMatchObject({ snick: '阿盏', shlvl: 1, itotallogin: 1 });
    const back = client.do('CMD_DO_LOGIN', { suid: 'azhan', spwd: '灯亮着' });
    expect([back.stglobalprofiledb!.vlastzones, back.vhotdata.map(({ izoneid }) => izoneid)]).toEqual([[1], [1]]);
  });

  it('offers the zone that was played last, not one that was only looked into', () => {
    // The empty nick makes the difference to start(): entering a zone doesn't bring a role along,
    // so a zone can be looked into without being played. Being on the list, this gateway is closed
    // like the others.
    const gateway = new Gateway({ folder: null, nick: '' });
    gateways.push(gateway);
    const client = new Client(gateway);
    client.signIn('azhan', '灯亮着', 'CMD_DO_REGISTRY');
    const enter = (zone: number) => {
      client.zone = zone;
      client.do('CMD_ENTER_GAME', { suin: client.uin });
    };
    enter(1);
    client.do('CMD_CREATE_ROLE', { snickname: '阿盏' });
    enter(2);
    // Zone 2 was entered later but has no role, so zone 1 alone is named.
    const { stglobalprofiledb } = client.do('CMD_DO_LOGIN', { suid: 'azhan', spwd: '灯亮着' });
    expect(stglobalprofiledb!.vlastzones).toEqual([1]);
  });

  // An unknown name gets the same code as a wrong password, so the answer doesn't tell which names
  // exist.
  it.each([
    ['a wrong password', 'CMD_DO_LOGIN', 'azhan', '灯灭了', 'WRONG_PASSWORD'],
    ['an unknown name', 'CMD_DO_LOGIN', 'nobody', '灯亮着', 'WRONG_PASSWORD'],
    ['a name that is taken', 'CMD_DO_REGISTRY', 'azhan', 'x', 'ACCOUNT_TAKEN'],
    ['a path for a name', 'CMD_DO_REGISTRY', '../azhan', 'x', 'ACCOUNT_INVALID'],
  ] as const)('turns away %s', (_what, command, suid, spwd, reason) => {
    const client = newPlayer();
    // The confirmation repeats the password, so that a registration fails for its name and not for
    // a mismatch.
    expect(client.send(command, { suid, spwd, spwdconfirm: spwd }).code).toBe(codeOf(reason));
  });

  it('lets nobody speak for others, nor with a token that a later log-in has replaced', () => {
    const client = newPlayer();
    const { token } = client;
    client.signIn('azhan', '灯亮着');
    expect(client.send('CMD_HEARTBEAT', {}).code).toBe(0);
    // The second log-in has given the client a new token. With the old one put back, even a
    // heartbeat is refused, though the account and its number are right.
    client.token = token;
    expect(client.send('CMD_HEARTBEAT', {}).code).toBe(RET_SESSION_EXPIRE);
    expect(client.send('CMD_ENTER_GAME', {}).code).toBe(RET_SESSION_EXPIRE);
    // A valid session is needed first: with the old token the answer would be about the session
    // and never get to the zone.
    client.signIn('azhan', '灯亮着');
    client.zone = 99;
    expect(client.send('CMD_ENTER_GAME', {}).code).toBe(RET_NOT_OPEN_ZONE);
  });

  it('answers what a browser sends to its addresses', () => {
    const gateway = start();
    const { body } = answer(gateway, 'http://host:5173/gateway/sorpplatform/clientInit', '{}');
    // The address handed out keeps the host, the port and the leading /gateway of the address that
    // was asked.
    expect(JSON.parse(body)).toMatchObject({ webGateServer: 'http://host:5173/gateway/sorp/GateServer' });
    expect(answer(gateway, 'http://host/gateway/sorp/GateServer', 'nonsense').status).toBe(400);
    expect(answer(gateway, 'http://host/gateway/else', '').status).toBe(404);
  });

  it('leads pages on by the way they came, and turns away what is longer than any request', () =>
    serve(async (host) => {
      const schemeFor = async (headers: HeadersInit) => {
        const asked = { method: 'POST', body: '{}', headers };
        const { webGateServer } = await (await fetch(`http://${host}/sorpplatform/clientInit`, asked)).json();
        // Only the scheme is left over if host and path are right; a wrong one would stay in the
        // text and fail the comparison.
        return webGateServer.replace(`://${host}/sorp/GateServer`, '');
      };
      // One sign of https is enough: the origin of the page in the first case, the forwarded
      // protocol in the second, against an origin that says http. With neither it stays http.
      expect(await schemeFor({ origin: 'https://lantern.city' })).toBe('https');
      expect(await schemeFor({ origin: 'http://lantern.city', 'x-forwarded-proto': 'https' })).toBe('https');
      expect(await schemeFor({ origin: 'http://lantern.city' })).toBe('http');
      const address = `http://${host}/sorp/GateServer`;
      const send = async (size: number) => (await fetch(address, { method: 'POST', body: 'x'.repeat(size) })).status;
      // The limit is 64,000 bytes. One more gives 413 for the length alone, while exactly 64,000
      // are still read and then refused with 400, as a row of x is no request.
      expect([await send(64_001), await send(2_000_000), await send(64_000)]).toEqual([413, 413, 400]);
    }));

  it('isn’t held up by endless lists', async () => {
    const mblack = Object.fromEntries(Array.from({ length: 34_000 }, (_, i) => [`${i}_10001`, true]));
    const game = play();
    const ask = () => {
      // The whole list of 34,000 must be refused, and 500 of its names are then looked up in the
      // same round, so the time covers both the refusal and the search.
      expect(game.send('CMD_FRIEND_PROC_BLACK', { mblack }).code).toBe(RET_INVALIDPARAM);
      game.do('CMD_GET_HOT_DATA', { vrealuin: Object.keys(mblack).slice(0, 500) });
    };
    expect(await quickest(1000, ask)).toBeLessThan(1000);
  });

  it('keeps nobody waiting for the log-ins of others on the maker’s platform', () =>
    serve(async (host) => {
      const answered: string[] = [];
      const ask = async (path: string, body: object) => {
        await fetch(`http://${host}${path}`, { method: 'POST', body: JSON.stringify(body) });
        answered.push(path);
      };
      const logIn = (_: unknown, i: number) =>
        ask('/gxsdkgate/UserServer', { cmd: 'CMD_DO_LOGIN', uid: `guest${i}`, pwd: 'lantern' });
      // The first request has the world opened. Waiting for it keeps that time out of the race
      // that follows.
      await ask('/clientInit', {});
      await Promise.all([...Array.from({ length: 12 }, logIn), ask('/clientInit', {})]);
      // One request before, twelve log-ins and one more make 14. The last one sent must not be the
      // last one answered: at least one log-in has to finish after it.
      expect([answered.length, answered.at(-1)]).toEqual([14, '/gxsdkgate/UserServer']);
    }));

  it('believes a channel only with the token that the channel gave', () => {
    const client = new Client(start());
    const token = client.gateway.accounts.channelToken(3030, 'lamp');
    const logIn = (suid: string, saccesstoken: string, iplatformid = 3030) =>
      client.send('CMD_DO_PLATFORM_LOGIN', { iplatformid, suid, saccesstoken });
    const { uin } = { uin: logIn('lamp', token).reply.suin };
    // The token itself says whose it is, so an empty suid leads to the same player as the right
    // one.
    expect([logIn('', token).reply.suin, logIn('lamp', token).reply.suin]).toEqual([uin, uin]);
    // In turn: no token, the bare name in its place, the token with another name, the token with
    // another platform, and something that only has the shape of a token.
    const refused = [
      logIn('lamp', ''),
      logIn('lamp', 'lamp'),
      logIn('other', token),
      logIn('lamp', token, 3031),
      logIn('', 'x.y'),
    ];
    expect(refused.map(({ code }) => code)).toEqual(Array(5).fill(codeOf('SIGN_IN_STALE')));
  });

  it('knows the maker’s players in the browser and on iOS alike, and believes no channel about them', () => {
    const client = new Client(start());
    const [web, ios] = [303_000, 502_200];
    const name = 'lampbearer123456';
    const member = JSON.stringify({ cmd: 'CMD_DO_REGISTRY', uid: name, pwd: 'lantern', pwdconfirm: 'lantern' });
    const { token } = JSON.parse(atMakers(client.gateway, '/gxsdkgate/UserServer', member)!).loginData;
    // One token from one registration serves both platform numbers, and both must lead to the same
    // player.
    const [first, second] = [web, ios].map((iplatformid) =>
      client.do('CMD_DO_PLATFORM_LOGIN', { iplatformid, saccesstoken: token }),
    );
    expect(second.suin).toBe(first.suin);
    for (const iplatformid of [web, ios]) {
      // Name and platforms are those of the real member, but the answer comes from the channel's
      // door. Whatever token stands in it must not log anybody in.
      const vouched = JSON.parse(atChannels(client.gateway, '/channel/signin', `platform=${iplatformid}&name=${name}`)!).token;
      expect(client.send('CMD_DO_PLATFORM_LOGIN', { iplatformid, saccesstoken: vouched }).code).toBe(codeOf('SIGN_IN_STALE'));
    }
  });

  it('makes those wait who try one password after the other, and forgives after a while', () => {
    const client = newPlayer();
    // The wait is a second: the test may not last longer.
    const now = client.gateway.now();
    // With the clock standing still, slow password checks can't use up the wait; only
    // client.wait() below lets time pass.
    client.gateway.now = () => now;
    const logIn = (spwd: string) => client.send('CMD_DO_LOGIN', { suid: 'azhan', spwd }).code;
    const codes = Array.from({ length: 7 }, (_, i) => logIn(`guess${i}`));
    // Five wrong guesses are answered as such; the sixth and the seventh are turned away for their
    // number.
    expect(codes).toEqual([...Array(5).fill(codeOf('WRONG_PASSWORD')), ...Array(2).fill(codeOf('TOO_OFTEN'))]);
    // During the wait even the right password is refused, so the answer doesn't give away that it
    // was right.
    expect(logIn('灯亮着')).toBe(codeOf('TOO_OFTEN'));
    client.wait(2);
    expect(logIn('灯亮着')).toBe(0);
    // Whoever knows it begins anew.
    expect([logIn('guess'), logIn('guess')]).toEqual(Array(2).fill(codeOf('WRONG_PASSWORD')));
  });

  it('lets nobody lock a player out with wrong passwords', async () => {
    const client = newPlayer();
    const from = async (sender: string, spwd: string) =>
      client.read('CMD_DO_LOGIN', await client.gateway.receive(client.write('CMD_DO_LOGIN', { suid: 'azhan', spwd }), sender))
        .code;
    // Nine guesses are well beyond the five allowed, but they count for this sender only: the
    // right password is refused from his address and accepted from another.
    for (let i = 0; i < 9; i++) await from('10.0.0.9', 'guess');
    expect([await from('10.0.0.9', '灯亮着'), await from('10.0.0.1', '灯亮着')]).toEqual([codeOf('TOO_OFTEN'), 0]);
  });

  it('nor does another web server before it, which says for whom it asks', () =>
    serve(async (host) => {
      // This gateway only lends the client its form for writing and reading. The requests go to
      // the served world, which knows nothing of its accounts, hence the registration over the
      // network.
      const client = new Client(start());
      const post = async (headers: Record<string, string>, spwd: string, command: 'CMD_DO_LOGIN' | 'CMD_DO_REGISTRY') => {
        const body = client.write(command, { suid: 'azhan', spwd, spwdconfirm: spwd });
        const reply = await fetch(`http://${host}/sorp/GateServer`, { method: 'POST', body, headers });
        return client.read(command, await reply.text()).code;
      };
      await post({}, '灯亮着', 'CMD_DO_REGISTRY');
      // What a sender claims about himself stands before what the web server has added.
      const from = (sender: string, spwd: string) => post({ 'x-forwarded-for': `10.0.0.1, ${sender}` }, spwd, 'CMD_DO_LOGIN');
      // The port differs each time, from 50000 to 50008, and must not count, or nine guesses would
      // look like nine senders.
      for (let i = 0; i < 9; i++) await from(`10.0.0.9:${50_000 + i}`, 'guess');
      expect([await from('10.0.0.9', '灯亮着'), await from('10.0.0.1', '灯亮着')]).toEqual([codeOf('TOO_OFTEN'), 0]);
    }));

  it('hears about a member of the maker’s platform only from himself', () => {
    const gateway = start();
    const tell = (fields: object) =>
      JSON.parse(answer(gateway, 'http://host/gxsdkgate/UserServer', JSON.stringify(fields)).body) as {
        ret: number;
        loginData: { token: string };
      };
    const { token } = tell({ cmd: 'CMD_DO_REGISTRY', uid: 'azhan', pwd: '灯亮着', pwdconfirm: '灯亮着' }).loginData;
    const adult = { cmd: 'CMD_CERTIFICATION', uid: 'azhan', sFullName: '沈青灯', sIdCard: '11010519491231002X' };
    const asked = [adult, { cmd: 'CMD_REPORT_TIME', uid: 'azhan' }, { cmd: 'queryBalance', sUserName: 'azhan' }];
    // Each request is made twice: without the token it gives 8, with it 0.
    expect(asked.map((fields) => [tell(fields).ret, tell({ ...fields, token }).ret])).toEqual(Array(3).fill([8, 0]));
    // Every plain object inherits something called constructor. A look-up that finds it would take
    // this for a known command.
    expect(tell({ cmd: 'constructor' }).ret).toBe(-1);
  });

  it('vouches for the devices of channels, and for no member of the maker’s platform', () => {
    const gateway = start();
    const signIn = (platform: string) =>
      JSON.parse(answer(gateway, 'http://host/channel/signin', `platform=${platform}&name=abcdefghijklmnop`).body).token !== '';
    // 303000 belongs to the maker's platform. The last two are the same number written
    // differently, 3.03e5 and hexadecimal 49f98, and must not slip past as something else.
    expect(['303100', '303000', '3.03e5', '0x49f98'].map(signIn)).toEqual([true, false, false, false]);
  });
});

/** Each page tells at this place of what kind it is. */
const [PAGE, KIND, LEAF, BRANCH] = [4096, 18, 2, 1];
/**
 * Turns leaves into branches in the given buffer itself, starting at byte 2 * 4096 + 18 = 8210 and
 * going on page by page. The length stays the same, so only the inner structure is wrong.
 */
function confuseLeaves(store: Buffer): Buffer {
  // The first two pages tell where the others begin.
  for (let at = 2 * PAGE + KIND; at < store.length; at += PAGE)
    if (store.readUInt16LE(at) === LEAF) store.writeUInt16LE(BRANCH, at);
  return store;
}

/**
 * The daily task below is registered once, when the tests are loaded, and stays for all gateways
 * in them. A test that wants to watch it puts its own function here and must take it out again.
 */
let missed: (moment: number) => void = () => {};
// The wrapping function looks up missed at each call; passing missed itself would fix the one that
// does nothing.
everyDay('04:00', 'test/missed', (_, moment) => missed(moment));

describe('what is kept', () => {
  it('survives a restart, log-in included, and holds no password', () => {
    const before = newPlayer();
    before.player.award(ITEMID_MONEY, 123);
    before.do('CMD_HEARTBEAT');
    // The new client gets only number and token and never signs in, so the session has to come
    // from the disk.
    const after = Object.assign(new Client(start()), { uin: before.uin, token: before.token });
    expect(after.player.login).toEqual(before.player.login);
    expect(after.send('CMD_HEARTBEAT', {}).code).toBe(0);
    const saved = readFileSync(file());
    // Neither the password nor the token may be found in the file as it was sent.
    expect([saved.includes('灯亮着'), saved.includes(before.token)]).toEqual([false, false]);
  });

  // The cut at 20,000 bytes falls inside a page of 4096. The last case changes a single digit:
  // latin1 turns each byte into one character and back, so nothing else in the file moves.
  it.each([
    ['cut off', () => truncateSync(file(), 20_000)],
    ['empty', () => truncateSync(file(), 0)],
    ['damaged inside', () => writeFileSync(file(), confuseLeaves(readFileSync(file())))],
    ['overwritten', () => writeFileSync(file(), readFileSync(file(), 'latin1').replace(/"zones":\[1/, '"zones":[2'), 'latin1')],
  ])('is refused when it is %s: nobody starts anew in it', (_what, damage) => {
    // Closed first, so that the damage is done to a finished file that nobody has open.
    newPlayer().gateway.close();
    damage();
    expect(start).toThrow(/data.mdb is damaged or can't be read .* or move it away to begin anew/);
  });

  it('is refused when an earlier server wrote it', () => {
    // The folder alone, though empty, is the sign of an earlier server.
    mkdirSync(join(folder, 'accounts'));
    expect(start).toThrow(/earlier server/);
  });

  it('holds each missed day that has been made up for, when the server is ended in the middle of that', () => {
    const days: number[] = [];
    const killed = join(folder, 'killed');
    const first = dayOf(parseDate('2026-03-02T12:00') / 1000);
    missed = (moment) => {
      // Noted as a distance from 2 March, so the lists below can be read as 0 for the first missed
      // day, 1 for the next.
      days.push(dayOf(moment) - first);
      // As the disk is at this moment.
      if (days.length === 3 && !existsSync(killed)) cpSync(join(folder, 'world'), killed, { recursive: true });
    };
    // One short life of the server on a given date. Emptying the list at the end gives each
    // opening only its own days.
    const open = (world: string, date: string) => {
      vi.stubEnv('GAME_DATA', world);
      vi.stubEnv('GAME_DATE', date);
      openWorld();
      stop();
      vi.unstubAllEnvs();
      return days.splice(0);
    };
    expect(open(join(folder, 'world'), '2026-03-01T12:00')).toEqual([]);
    // From noon on 1 March to noon on 6 March, four o'clock has passed five times, on the 2nd up
    // to the 6th.
    expect(open(join(folder, 'world'), '2026-03-06T12:00')).toEqual([0, 1, 2, 3, 4]);
    // The copy was made while the third day was still being worked on. Days 0 and 1 are kept as
    // done, and day 2 comes again because it wasn't finished.
    expect(open(killed, '2026-03-06T12:00')).toEqual([2, 3, 4]);
    missed = () => {};
  });

  it('stays as it was when the disk refuses, for everybody whose actions went there together, and takes the next', async () => {
    const { gateway, uin, token } = newPlayer();
    const client = Object.assign(new Client(gateway), { uin, token });
    const guides = () => gateway.ledger.run(() => ({ ...client.player.profile.stsysguiderecorddb!.msysguiderecord }));
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    // Makes each write fail as on a full disk, while everything before it runs as usual.
    const full = vi.spyOn(gateway.ledger.store, 'commit').mockImplementation(() => {
      throw new Error('No space left on device');
    });
    // Both are sent before either answer is awaited, so they go to the disk together and must both
    // hear of the failure.
    const together = [5, 6].map((isysguideid) => gateway.receive(client.write('CMD_SYS_GUIDE_RECORD', { isysguideid })));
    const codes = (await Promise.all(together)).map((text) => client.read('CMD_SYS_GUIDE_RECORD', text).code);
    expect(codes).toEqual([RET_MAINTENANCE_ZONE, RET_MAINTENANCE_ZONE]);
    expect(client.send('CMD_SYS_GUIDE_RECORD', { isysguideid: 7 }).code).toBe(RET_MAINTENANCE_ZONE);
    expect(error.mock.calls[0][0]).toContain('can’t be written');
    full.mockRestore();
    client.do('CMD_SYS_GUIDE_RECORD', { isysguideid: 8 });
    // Guides 5, 6 and 7 were refused, so they must be gone from memory, too. Only 8, sent after
    // the disk had recovered, remains.
    expect(Object.keys(guides())).toEqual(['8']);
  });

  it('is all that was told as done, also when what others buy at a channel fails to be written', () =>
    serve(async (host) => {
      // This must be the very gateway that answers over the network, or the failing writes below
      // would touch nothing.
      const gateway = openWorld();
      const client = newPlayer(gateway);
      const post = (path: string, body: string) => fetch(`http://${host}${path}`, { method: 'POST', body });
      vi.spyOn(console, 'error').mockImplementation(() => {});
      // Taken before the spy is put in its place; fetched later, it would be the spy calling
      // itself.
      const { commit } = gateway.ledger.store;
      let writes = 0;
      vi.spyOn(gateway.ledger.store, 'commit').mockImplementation((all) => {
        // The first, third and every other odd write fails, and the even ones go through.
        if (++writes % 2) throw new Error('No space left on device');
        commit(all);
      });
      const told: { guides: number[]; receipts: string[] } = { guides: [], receipts: [] };
      const learn = async (isysguideid: number) => {
        const reply = await post('/sorp/GateServer', client.write('CMD_SYS_GUIDE_RECORD', { isysguideid }));
        if (client.read('CMD_SYS_GUIDE_RECORD', await reply.text()).code === 0) told.guides.push(isysguideid);
      };
      const buy = async () => {
        const reply = await post('/channel/buy', 'product=lamp');
        if (reply.ok) told.receipts.push((await reply.json()).receipt);
      };
      // Twenty rounds of three guides and two purchases, mixed so that both kinds can meet in one
      // write. The guides run from 1 to 60 without repetition.
      for (let i = 1; i <= 60; i += 3) await Promise.all([learn(i), buy(), learn(i + 1), buy(), learn(i + 2)]);
      const guides = Object.keys(client.player.profile.stsysguiderecorddb!.msysguiderecord).map(Number);
      // Answers may arrive in any order, so what was told is sorted first, and by number: as text,
      // 10 would come before 9.
      expect(guides).toEqual(told.guides.toSorted((a, b) => a - b));
      const receipts = [...gateway.ledger.store.keys('receipts/')].map((key) => key.slice('receipts/'.length));
      expect(receipts.toSorted()).toEqual(told.receipts.toSorted());
      // Two empty lists would be equal as well, so some of both kinds must have got through.
      expect([guides.length > 0, receipts.length > 0]).toEqual([true, true]);
    }));

  it('takes no ids that it couldn’t give back, and opens again where an earlier server took them', () => {
    const gateway = start();
    const pay = (order: string) => answer(gateway, 'http://host/channel/pay', String(new URLSearchParams({ order, fen: '600' })));
    // The first four are refused: two for control characters, one for 3000 letters and one for 700
    // characters that take 2100 bytes in UTF-8. An empty id, a slash and the name of an inherited
    // property are fine.
    const orders = ['\0'.repeat(40), `${'x'.repeat(70)}\u0003`, 'x'.repeat(3000), '灯'.repeat(700), '', '__proto__', 'a/b'];
    expect(orders.map((order) => pay(order).status)).toEqual([400, 400, 400, 400, 200, 200, 200]);
    const alarm = JSON.stringify({ name: 'channels/paid', value: '', moment: 1 });
    // Written straight to the store, past the checks at the door, to leave ids there that would be
    // refused today. Their moment is long past, so they are due when newPlayer() opens the folder
    // again.
    gateway.ledger.store.commit(new Map([`alarms/${'x'.repeat(70)}\0`, 'alarms/\0'].map((key) => [key, alarm])));
    const client = newPlayer();
    client.wait(DAY);
    expect(client.send('CMD_HEARTBEAT', {}).code).toBe(0);
  });
});

describe('a player’s things', () => {
  it('can’t be charged beyond what is there, and a refusal undoes the rest', () => {
    const { player } = play({ items: { [ITEMID_MONEY]: 100, [ITEMID_SHELL_MONEY]: 5 } });
    // Gives the code of the refusal, or 0 if the charge went through. An error of another kind has
    // no code and would fail the comparisons below.
    const code = (charge: () => void) => {
      try {
        charge();
      } catch (error) {
        return (error as Refusal).code;
      }
      return 0;
    };
    const money = player.count(ITEMID_MONEY);
    // A charge of -5 could add money, and NaN is neither more nor less than what is there, so a
    // mere comparison with the balance wouldn't stop either.
    expect([
      code(() => player.charge(ITEMID_MONEY, money + 1)),
      code(() => player.charge(ITEMID_SHELL_MONEY, 6)),
      code(() => player.charge(ITEMID_MONEY, -5)) > 0,
      code(() => player.charge(ITEMID_MONEY, Number.NaN)) > 0,
    ]).toEqual([codeOf('COINS_SHORT'), RET_SHELL_MONEY_NO_ENOUGH, true, true]);
    expect(player.count(ITEMID_MONEY)).toBe(money);
  });

  it('aren’t sold to somebody who couldn’t keep them', () => {
    // Looks the offer up by its item; if the table had none, the test would stop here instead of
    // buying something else.
    const sale = (item: number) => Number(rows('t_sale_item').find((row) => Number(row.iitemid) === item)!.isaleid);
    const [BEAUTY, FLOWER] = [30_001, 4];
    // Money is plentiful, so the refusals can only come from what is already owned: the one
    // beauty, and flowers up to 9999.
    const game = play({
      level: 10,
      vip: 12,
      items: { [BEAUTY]: 1, [FLOWER]: 9999, [ITEMID_SHELL_MONEY]: 100_000, [ITEMID_MONEY]: 1_000_000 },
    });
    const owned = () => [BEAUTY, FLOWER, ITEMID_SHELL_MONEY, ITEMID_MONEY].map((item) => game.player.count(item));
    const before = owned();
    const buy = (item: number) => game.send('CMD_BUY_SALE_ITEM', { isaleid: sale(item), ibuynum: 1 }).code;
    expect([buy(BEAUTY), buy(FLOWER)]).toEqual([codeOf('OWNED'), codeOf('FULL')]);
    // Both currencies are compared along with the items, so nothing may have been paid for a
    // purchase that was refused.
    expect(owned()).toEqual(before);
  });
});
