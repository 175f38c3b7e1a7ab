import type { IncomingMessage, ServerResponse } from 'node:http';
import { ProtocolError } from '../../src/proto';
import { Refusal } from '../commands';
import { Gateway } from '../gateway';
import { settingsFrom } from '../settings';
import { withKnownItems } from './belongings';
import { atChannels } from './channels';
import { atMakers, prepareMember } from './makers';

interface Answer {
  readonly status: number;
  readonly body: string;
  /** It counts only once the disk has what was done for it. */
  readonly isToKeep?: boolean;
}

/** Longer than any request of the game. */
const MAX_BODY = 64_000;
/** Seconds between two looks at what is due, when nobody plays. */
const PULSE = 5;

/**
 * Answers a request to any of the server's addresses: `…/clientInit` tells a client where the game is, `…/GateServer`
 * takes the commands of the game and of the platform. `makers.ts` has the addresses of the maker's own platform, `channels.ts` those of channels.
 */
export function answer(gateway: Gateway, address: string, body: string): Answer {
  try {
    const reply = guide(gateway, address, body) ?? { status: 200, body: gateway.answer(body) };
    gateway.ledger.flush();
    return reply;
  } catch (error) {
    return refuse(error);
  }
}

/** What doesn't concern the game itself. */
function guide(gateway: Gateway, address: string, body: string): Answer | undefined {
  const { pathname, origin } = new URL(address);
  if (pathname.endsWith('/clientInit')) return { status: 200, body: JSON.stringify(clientInit(origin, pathname)) };
  const reply = atMakers(gateway, pathname, body) ?? atChannels(gateway, pathname, body);
  if (reply !== undefined) return { status: 200, body: reply, isToKeep: true };
  return pathname.endsWith('/GateServer') ? undefined : { status: 404, body: '' };
}

function refuse(error: unknown): Answer {
  if (!(error instanceof ProtocolError || error instanceof Refusal)) throw error;
  return { status: 400, body: '' };
}

function clientInit(origin: string, pathname: string): Record<string, string> {
  const folder = `${origin}${pathname.replace(/\/\w+\/clientInit$/, '')}`;
  return { checkEnv: 'local', webGateServer: `${folder}/sorp/GateServer`, webPlatform: `${folder}/sorpplatform/GateServer` };
}

async function read(request: IncomingMessage): Promise<string | undefined> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request) {
    size += part.length;
    // The rest is let go by: a request that is given up can't be answered.
    if (size <= MAX_BODY) parts.push(part);
  }
  return size > MAX_BODY ? undefined : Buffer.concat(parts).toString('utf8');
}

/** Milliseconds that somebody waits for his server without asking why. */
const PATIENCE = 1000;

/** Does what fell into the time when the server was off. Each day is kept at once: ended early, the next start goes on. */
function makeUp({ schedule, ledger }: Gateway): void {
  const begun = performance.now();
  let isTold = false;
  schedule.catchUp(() => {
    ledger.flush();
    if (isTold || performance.now() - begun < PATIENCE) return;
    isTold = true;
    console.info('The server was off for a while. What happened in its world meanwhile is being made up for …');
  });
  ledger.flush();
}

let running: Gateway | undefined;
let pulse: NodeJS.Timeout;

/** Opens the world, unless it is open. Throws when another server has it, or when it is damaged. */
export function start(): Gateway {
  if (running) return running;
  const gateway = new Gateway(withKnownItems(settingsFrom(process.env)));
  makeUp(gateway);
  pulse = setInterval(() => gateway.passTime(), 1000 * PULSE);
  pulse.unref();
  return (running = gateway);
}

export function stop(): void {
  clearInterval(pulse);
  running?.close();
  running = undefined;
}

/** Where a request comes from. A web server on this machine that passes it on has written that down last. */
function senderOf({ socket, headers }: IncomingMessage): string {
  const sender = socket.remoteAddress ?? '';
  const passedOn = String(headers['x-forwarded-for'] ?? '')
    .split(',')
    .at(-1)!
    .trim()
    // Some add the port, which is another one for each connection.
    .replace(/^([\d.]+):\d+$|^\[(.+)\](?::\d+)?$/, '$1$2');
  return /^(::ffff:)?127\.|^::1$/.test(sender) && passedOn ? passedOn : sender;
}

/** Serves `npm start` and `vite preview`. */
export default async function handle(
  request: IncomingMessage & { originalUrl?: string },
  response: ServerResponse,
): Promise<void> {
  const gateway = start();
  const body = await read(request);
  // A web server before this one may see to https. Not every one says so, but a page that came by https asks by nothing else.
  const { origin, 'x-forwarded-proto': passedOn } = request.headers;
  const scheme = [origin, passedOn].some((one) => String(one).startsWith('https')) ? 'https' : 'http';
  const address = `${scheme}://${request.headers.host ?? 'localhost'}${request.originalUrl ?? request.url}`;
  const sender = senderOf(request);
  const received = async (text: string): Promise<Answer> => {
    // The host stands in a header, which may say anything.
    if (!URL.canParse(address)) return { status: 400, body: '' };
    await prepareMember(gateway, address, text, sender);
    gateway.sender = sender;
    const reply = guide(gateway, address, text);
    if (reply?.isToKeep) await gateway.save();
    return reply ?? { status: 200, body: await gateway.receive(text, sender) };
  };
  const reply = body === undefined ? { status: 413, body: '' } : await received(body).catch(refuse);
  response.statusCode = reply.status;
  response.setHeader('Content-Type', 'text/plain; charset=utf-8');
  // Pages of other hosts may play here, too: who somebody is stands in the request, never in a cookie.
  response.setHeader('Access-Control-Allow-Origin', '*');
  response.end(reply.body);
}
