import type { Browser, Page } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { afterAll, beforeAll, vi } from 'vitest';
import type { driver } from '../src/engine/driver';
import { launchBrowser } from '../tools/browser';
import { openServer } from '../tools/server.mjs';

/** Opens a browser for the tests of a `describe`, and notes what goes wrong in its page. */
export function screen(...switches: string[]) {
  let server: ViteDevServer;
  let browser: Browser;
  let page: Page;
  const errors: string[] = [];

  beforeAll(async () => {
    server = await openServer();
    // Whoever plays meanwhile keeps his own world.
    vi.stubEnv('GAME_DATA', server.config.cacheDir);
    await server.listen();
    // The first request loads the game server, for which a page on a busy machine wouldn't wait.
    await fetch(`${server.resolvedUrls!.local[0]}gateway/clientInit`, { method: 'POST' });
    browser = await launchBrowser(switches);
    page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
    page.on('pageerror', (error) => errors.push(String(error)));
    page.on('console', (line) => line.type() === 'error' && errors.push(line.text()));
  });
  afterAll(async () => {
    await browser?.close();
    await server?.close();
    vi.unstubAllEnvs();
  });

  return {
    errors,
    get page() {
      return page;
    },
    /** Opens the game with what stands behind the question mark of its address. */
    open: (query: string) => page.goto(`${server.resolvedUrls!.local[0]}?${query}`),
    /** Runs the lines in the page. */
    play: <T>(lines: (d: typeof driver) => T) => page.evaluate(`(${lines.toString()})(window.driver)`) as Promise<Awaited<T>>,
  };
}
