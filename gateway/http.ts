/*
 * Carries the game over HTTP: a request's body is read whole, its path decides between start-up
 * addresses, a command and 404, and the result goes back as plain text. One gateway, made on the
 * first request, keeps its state for those that follow.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { ProtocolError } from '../src/proto';
import { Gateway } from './gateway';
import { settingsFrom } from './settings';

export interface Answer {
  readonly status: number;
  readonly body: string;
}

/** Longer than any request of the game. */
const MAX_BODY = 1_000_000;

/**
 * Answers a request to any of the server's addresses: `…/clientInit` tells a client where the game is, `…/GateServer`
 * takes the commands of the game and of the platform.
 */
export function answer(gateway: Gateway, address: string, body: string): Answer {
  const { pathname, origin } = new URL(address);
  if (pathname.endsWith('/clientInit')) return { status: 200, body: JSON.stringify(clientInit(origin, pathname)) };
  if (!pathname.endsWith('/GateServer')) return { status: 404, body: '' };
  try {
    return { status: 200, body: gateway.answer(body) };
  } catch (error) {
    // A body that is no envelope becomes 400; a refused command still returns 200, with its result
    // code inside the reply.
    if (!(error instanceof ProtocolError)) throw error;
    return { status: 400, body: '' };
  }
}

function clientInit(origin: string, pathname: string): Record<string, string> {
  // Drops the last two segments: `/a/b/clientInit` leaves `/a`, so the game is at
  // `/a/sorp/GateServer`.
  const folder = `${origin}${pathname.replace(/\/\w+\/clientInit$/, '')}`;
  return { checkEnv: 'local', webGateServer: `${folder}/sorp/GateServer`, webPlatform: `${folder}/sorpplatform/GateServer` };
}

let running: Gateway | undefined;

async function read(request: IncomingMessage): Promise<string | undefined> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request) {
    size += part.length;
    // Counts bytes, not characters; undefined becomes status 413 in the handler.
    if (size > MAX_BODY) return undefined;
    parts.push(part);
  }
  // Joined before decoding, since a character's bytes may be split between two parts.
  return Buffer.concat(parts).toString('utf8');
}

/** Serves `npm start`. */
export default async function handle(
  request: IncomingMessage & { originalUrl?: string },
  response: ServerResponse,
): Promise<void> {
  running ??= new Gateway(settingsFrom(process.env));
  const body = await read(request);
  // Middleware may strip its mount path from `url`; `originalUrl` keeps it for the addresses that
  // `clientInit` builds.
  const address = `http://${request.headers.host ?? 'localhost'}${request.originalUrl ?? request.url}`;
  const reply = body === undefined ? { status: 413, body: '' } : answer(running, address, body);
  response.statusCode = reply.status;
  response.setHeader('Content-Type', 'text/plain; charset=utf-8');
  response.end(reply.body);
}
