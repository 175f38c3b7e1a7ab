import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { Client } from '../gateway/doors/client';
import handle, { start } from '../gateway/doors/http';

/** What `phone` and `frames` need: the game as players get it, and a player in it. */

/** The player who comes back to his city. */
const VETERAN = { GAME_NICK: '阿盏', GAME_LEVEL: '40', GAME_CHAPTER: '5', GAME_STAGE: '3', GAME_VIP: '3' };
export const [NAME, PASSWORD] = ['lampbearer', 'lantern'];
/** What his browser has kept of his last visit. */
export const MEMORIES = { playedcg: 'true', togglePrivacy_ok: '1', account: JSON.stringify({ username: NAME }) };

/** Makes the browser paint as one with a graphics card does, apart from its speed. */
export const CARD = [
  '--ignore-gpu-blocklist',
  '--use-angle=swiftshader',
  '--enable-unsafe-swiftshader',
  '--disable-accelerated-2d-canvas',
];

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.woff2': 'font/woff2',
  '.json': 'application/json',
};

/** What a tool was called with: `--name=value`, `--name`, which is '', and folders of games. */
export function readArguments(args: readonly string[]) {
  return {
    option: (name: string) => args.find((arg) => arg.startsWith(`--${name}`))?.replace(/.*?(=|$)/, ''),
    folders: args.filter((arg) => !arg.startsWith('--')),
  };
}

/** The game as players get it, but that a tool can play it by what `hook` adds to its first script. */
export async function buildGame(outDir: string, hook: string): Promise<void> {
  // The server that runs the tools has set it to `development`, which builds the workshop in.
  process.env.NODE_ENV = 'production';
  await build({
    logLevel: 'error',
    build: { outDir, emptyOutDir: true },
    plugins: [
      { name: 'hand', enforce: 'pre', transform: (code, id) => (id.endsWith('/src/main.ts') ? `${code}${hook}` : undefined) },
    ],
  });
}

/** Starts the game server with a player who has played before; his state is in `data`. */
export function meetVeteran(data: string, settings: Readonly<Record<string, string>> = {}): void {
  Object.assign(process.env, VETERAN, settings, { GAME_DATA: data });
  const veteran = new Client(start());
  veteran.signIn(NAME, PASSWORD, 'CMD_DO_REGISTRY');
  veteran.do('CMD_ENTER_GAME', { suin: veteran.uin });
}

/** Sends files packed, as the game's servers do, and answers for the game server. */
export async function serve(folder: string) {
  const packed = new Map<string, Buffer>();
  const server = createServer((request, response) => {
    const { pathname: path } = new URL(request.url!, 'http://phone');
    if (path.startsWith('/gateway')) return void handle(request, response);
    const file = path === '/' ? '/index.html' : path;
    try {
      if (!packed.has(file)) packed.set(file, gzipSync(readFileSync(join(folder, file))));
    } catch {
      response.statusCode = 404;
      return void response.end();
    }
    response.setHeader('Content-Type', TYPES[extname(file)] ?? 'application/octet-stream');
    response.setHeader('Content-Encoding', 'gzip');
    response.setHeader('Cache-Control', file === '/index.html' ? 'no-cache' : 'max-age=31536000, immutable');
    response.end(packed.get(file));
  });
  await new Promise<void>((resolve) => void server.listen(0, '127.0.0.1', resolve));
  const close = () => {
    server.closeAllConnections();
    server.close();
  };
  return { address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`, close };
}

// ---- what runs in the page

export function remember(entries: Record<string, string>): void {
  for (const [key, value] of Object.entries(entries)) if (!localStorage.getItem(key)) localStorage.setItem(key, value);
}

/** Makes the browser's software renderer pass for a graphics card. */
export function pretendCard(): void {
  const CARD_NAME = 0x9246;
  for (const context of [WebGL2RenderingContext.prototype, WebGLRenderingContext.prototype]) {
    const { getParameter } = context;
    context.getParameter = function (name) {
      return name === CARD_NAME ? 'A graphics card' : getParameter.call(this, name);
    };
  }
}
