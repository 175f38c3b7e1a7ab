import { existsSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Plugin } from 'vite';

const FILE = 'gateway/http.ts';

/** Lets the development server answer for the game server: every request below /gateway goes to gateway/http.ts. */
export const gateway = (): Plugin => ({
  name: 'gateway',
  configureServer(server) {
    server.middlewares.use('/gateway', async (request: IncomingMessage, response: ServerResponse, next: () => void) => {
      // Galleries import the server's configuration as a module.
      if (/\.tsv?(\?|$)/.test(request.url ?? '')) return next();
      try {
        if (!existsSync(FILE)) throw new Error(`${FILE} is missing`);
        // Loaded anew after a change; otherwise this costs nothing.
        const { default: handle } = await server.ssrLoadModule(`/${FILE}`);
        await handle(request, response);
      } catch (error) {
        server.config.logger.error(`gateway: ${error instanceof Error ? error.stack : error}`);
        if (!response.headersSent) response.statusCode = 500;
        response.end();
      }
    });
  },
});
