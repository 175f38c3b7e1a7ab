import { existsSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Plugin } from 'vite';

const FILE = 'gateway/doors/http.ts';

/** What the web port never serves: its usual secrets, and the saves of the game server. */
const secrets = ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '.yarnrc.yml', '**/.git/**'];
const saves = ['*.mdb', '**/.data/**'];

/** Lets the development server answer for the game server: every request below /gateway goes to gateway/doors/http.ts. */
export const gateway = (): Plugin => ({
  name: 'gateway',
  config: () => ({ server: { fs: { deny: [...secrets, ...saves] } } }),
  configureServer(server) {
    let running: Record<string, () => void> | undefined;
    server.httpServer?.on('close', () => running?.stop());
    server.middlewares.use('/gateway', async (request: IncomingMessage, response: ServerResponse, next: () => void) => {
      // Galleries import the server's configuration as a module.
      if (/\.tsv?(\?|$)/.test(request.url ?? '')) return next();
      try {
        if (!existsSync(FILE)) throw new Error(`${FILE} is missing`);
        // Loaded anew after a change; otherwise this costs nothing.
        const loaded = await server.ssrLoadModule(`/${FILE}`);
        if (loaded !== running) running?.stop();
        running = loaded;
        await loaded.default(request, response);
      } catch (error) {
        server.config.logger.error(`gateway: ${error instanceof Error ? error.stack : error}`);
        if (!response.headersSent) response.statusCode = 500;
        response.end();
      }
    });
  },
});
