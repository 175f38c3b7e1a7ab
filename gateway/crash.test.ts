/*
 * Kills a game server in the midst of a run of purchases, starts another on the same folder and
 * sends every recorded request again. The money left must then show each purchase paid for exactly
 * once. The request bodies are kept byte for byte, since a repeat has to be the same request and
 * not a new one. The servers share one temporary folder, and the first one started is the one that
 * is killed.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, it } from 'vitest';
import { BUY_VIT, ITEMID_SHELL_MONEY } from '../src/proto';
import { Client } from './doors/client';

const folder = mkdtempSync(join(tmpdir(), 'crash-'));
const running: ChildProcess[] = [];
afterEach(() => {
  for (const server of running) server.kill('SIGKILL');
  rmSync(folder, { recursive: true, force: true });
});

const MONEY = 1_000_000;

/** The whole server in a process of its own. */
const script = `
  import { openServer } from './tools/server.mjs';
  const server = await openServer();
  await server.listen();
  const address = server.resolvedUrls.local[0];
  const { ok } = await fetch(address + 'gateway/clientInit', { method: 'POST' });
  if (!ok) process.exit(1);
  console.log(address);
`;

/** Resolves to the server's address, or to what it says at its end. */
function start(): Promise<string> {
  const env = { ...process.env, GAME_DATA: folder, GAME_NICK: '阿盏', GAME_ITEMS: `${ITEMID_SHELL_MONEY}:${MONEY}` };
  const server = spawn(process.execPath, ['--input-type=module', '-e', script], { env });
  running.push(server);
  return new Promise((resolve) => {
    let said = '';
    server.stdout.once('data', (address) => resolve(String(address).trim()));
    server.stderr.on('data', (text) => {
      said += text;
    });
    // After an address has come this changes nothing, as a promise settles once; it counts for a
    // server that ends without printing one.
    server.on('exit', () => resolve(said));
  });
}

async function post(address: string, body: string): Promise<string> {
  const reply = await fetch(`${address}gateway/sorp/GateServer`, { method: 'POST', body });
  return reply.text();
}

it('loses and doubles nothing when it is killed in the middle of its work, and shares its folder with nobody', async () => {
  let address = await start();
  expect(await start()).toContain(`${folder} belongs to the game server with process number ${running[0].pid}`);

  const client = new Client(undefined as never);
  const ask = async <N extends 'CMD_DO_REGISTRY' | 'CMD_ENTER_GAME'>(name: N, request: Parameters<typeof client.write<N>>[1]) =>
    client.read(name, await post(address, client.write(name, request))).reply;
  const { suin, mlogindata } = await ask('CMD_DO_REGISTRY', { suid: 'azhan', spwd: 'secret', spwdconfirm: 'secret' });
  Object.assign(client, { uin: suin, token: mlogindata.token });
  const money = async () => {
    const { stlogindataout } = await ask('CMD_ENTER_GAME', {});
    return Object.values(stlogindataout!.mitemcategory).flatMap(({ mitem }) => mitem[ITEMID_SHELL_MONEY]?.iitemcount ?? [])[0];
  };
  const bodies: string[] = [];
  // The body is stored before it is sent, so the request that the kill cuts off is also in the
  // list, as its last entry.
  const buy = () =>
    post(address, bodies[bodies.push(client.write('CMD_BUY_PROFILE_INFO', { ibuytype: BUY_VIT, ibuynums: 1 })) - 1]);
  expect(await money()).toBe(MONEY);
  await buy();
  const price = MONEY - (await money());
  const buyMore = async () => {
    for (;;) {
      await buy();
      // The timer starts once the twentieth purchase is answered, and the loop goes on buying
      // until the kill strikes up to 30 ms later.
      if (bodies.length === 20) setTimeout(() => running[0].kill('SIGKILL'), 30 * Math.random());
    }
  };
  await expect(buyMore()).rejects.toThrow();
  // Waiting for an exit that has already been reported would never end.
  if (running[0].signalCode === null) await once(running[0], 'exit');

  address = await start();
  // Reversing puts the unanswered request first; the list itself keeps its full length for the sum
  // below.
  const [lost, ...before] = bodies.reverse();
  expect(await post(address, lost!)).toBe(await post(address, lost!));
  for (const body of before) await post(address, body);
  // With 25 bodies, 25 prices must be gone: 24 would mean a lost purchase, 26 a doubled one. A
  // price of zero would hide both.
  expect([price > 0, await money()]).toEqual([true, MONEY - price * bodies.length]);
  // It starts whole servers, also on machines that are busy.
}, 300_000);
