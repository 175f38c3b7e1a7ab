import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createServer } from 'vite';

/** A server of the game's own files for one tool or test; several may run at the same time. */
export async function openServer() {
  // Two servers that share a cache throw each other's modules away.
  const cacheDir = mkdtempSync(join(tmpdir(), 'vite-'));
  const server = await createServer({
    logLevel: 'error',
    cacheDir,
    // A file that changes meanwhile would split the game in two. (Vite drops a `watch: null` beside a file of settings.)
    server: { host: '127.0.0.1', port: 0, hmr: false, watch: { ignored: ['**'] } },
  });
  const { close } = server;
  server.close = async () => {
    await close.call(server);
    rmSync(cacheDir, { recursive: true, force: true });
  };
  return server;
}
