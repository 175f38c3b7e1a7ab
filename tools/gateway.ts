import { existsSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { type Plugin, type ResolvedConfig, runnerImport } from 'vite';

const FILE = 'gateway/doors/http.ts';

/** What the web port never serves: its usual secrets, and the saves of the game server. */
const secrets = ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '.yarnrc.yml', '**/.git/**'];
const saves = ['*.mdb', '**/.data/**'];

type Door = typeof import('../gateway/doors/http');

/** How long browsers may keep what is in a folder of the built game. Scripts get a new name with each change. */
const KEPT = { assets: 'public, max-age=31536000, immutable', fonts: 'public, max-age=86400' };

/** A request that can't be answered costs the server nothing but a line in its log. */
async function attempt(answer: () => Promise<void>, response: ServerResponse, { logger }: ResolvedConfig): Promise<void> {
  try {
    await answer();
  } catch (error) {
    // Whoever has closed the page meanwhile waits for no answer.
    if (response.destroyed) return;
    logger.error(`gateway: ${error instanceof Error ? error.stack : error}`);
    if (!response.headersSent) response.statusCode = 500;
    response.end();
  }
}

/** Lets the web server answer for the game server: every request below /gateway goes to gateway/doors/http.ts. */
export const gateway = (): Plugin => ({
  name: 'gateway',
  config: () => ({
    server: { fs: { deny: [...secrets, ...saves] } },
    // A web server before this one passes on the name by which players know the game.
    preview: { allowedHosts: true },
  }),
  configureServer(server) {
    let running: Record<string, () => void> | undefined;
    server.httpServer?.on('close', () => running?.stop());
    server.middlewares.use('/gateway', (request: IncomingMessage, response: ServerResponse, next: () => void) => {
      // Galleries import the server's configuration as a module.
      if (/\.tsv?(\?|$)/.test(request.url ?? '')) return next();
      const answer = async () => {
        if (!existsSync(FILE)) throw new Error(`${FILE} is missing`);
        // Loaded anew after a change; otherwise this costs nothing.
        const loaded = await server.ssrLoadModule(`/${FILE}`);
        if (loaded !== running) running?.stop();
        running = loaded;
        await loaded.default(request, response);
      };
      void attempt(answer, response, server.config);
    });
  },
  /** The same beside the built game. */
  async configurePreviewServer(server) {
    const { module } = await runnerImport<Door>(`/${FILE}`);
    module.start();
    server.httpServer.on('close', module.stop);
    for (const [folder, age] of Object.entries(KEPT))
      server.middlewares.use(`/${folder}`, ({ url = '' }: IncomingMessage, response: ServerResponse, next: () => void) => {
        // What is missing here may be there after the next build.
        const file = join(server.config.build.outDir, folder, url.split('?')[0]);
        if (existsSync(file)) response.setHeader('Cache-Control', age);
        next();
      });
    server.middlewares.use('/gateway', (request: IncomingMessage, response: ServerResponse) => {
      void attempt(() => module.default(request, response), response, server.config);
    });
  },
});
