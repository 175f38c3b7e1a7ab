/*
 * Finds a Chromium on the machine and starts it for the tools, with switches that keep its own
 * background traffic out of the way.
 */
import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { type Browser, chromium } from 'playwright-core';

/** The browser named in CHROMIUM or the one on the path; null when the machine has none. */
export function findBrowser(): string | null {
  const named = process.env.CHROMIUM;
  // A path that doesn't exist is passed over, and the search goes on below.
  if (named && existsSync(named)) return named;
  const which = process.platform === 'win32' ? 'where' : 'which';
  for (const name of ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']) {
    try {
      // The command fails for an unknown name, which leads to the next one. `where` may list
      // several places; the first is taken.
      return execFileSync(which, [name], { encoding: 'utf8', stdio: 'pipe' }).split(/\r?\n/)[0];
    } catch {
      // not this one
    }
  }
  return null;
}

export async function launchBrowser(more: readonly string[] = []): Promise<Browser> {
  const executablePath = findBrowser();
  if (!executablePath) throw new Error('No Chromium found. Install it, or name it in the setting CHROMIUM.');
  return chromium.launch({
    executablePath,
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--no-first-run',
      '--disable-quic',
      ...more,
    ],
  });
}
