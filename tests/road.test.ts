/*
 * Plays the game from the first film to the city as a person would, with real touches and keys in
 * a browser, against a server of its own. The driver in the page only moves the clock and tells
 * where things stand; the helpers turn that into waiting, tapping and writing. The one test is a
 * single long story: the account and the role made in its first half are what the second half,
 * after a reload, must find again. Saves go to a temporary folder that is deleted at the end.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { loadAllTables } from '../src/data/configdata';
import type { driver, Seen } from '../src/engine/driver';
import { findBrowser, launchBrowser } from '../tools/browser';
import { openServer } from '../tools/server.mjs';

type Driver = typeof driver;

describe.skipIf(!findBrowser())('the whole road', () => {
  const saves = mkdtempSync(join(tmpdir(), 'saves-'));
  let server: ViteDevServer;
  let browser: Browser;
  let page: Page;
  const errors: string[] = [];

  beforeAll(async () => {
    // Set before the server opens, so that whatever reads it from then on finds the temporary
    // folder.
    process.env.GAME_DATA = saves;
    await loadAllTables();
    server = await openServer();
    await server.listen();
    browser = await launchBrowser();
    page = await browser.newPage({ viewport: { width: 1280, height: 720 }, hasTouch: true });
    page.on('pageerror', (error) => errors.push(String(error)));
  });
  afterAll(async () => {
    // If the setup failed halfway, these were never assigned; the folder must still be deleted,
    // and only after the server has closed.
    await browser?.close();
    await server?.close();
    rmSync(saves, { recursive: true, force: true });
  });

  // ---- a player's hands and eyes

  const play = <T, V>(lines: (d: Driver, value: V) => T, value?: V): Promise<Awaited<T>> =>
    page.evaluate(`(${lines.toString()})(window.driver, ${JSON.stringify(value ?? null)})`);
  // The lines travel to the page as text, so they can't see variables from here: the seconds have
  // to go along as a value.
  const run = (seconds: number) => play((d, time) => d.run(time), seconds);
  const scene = () => play((d) => d.scene());
  const look = (name: string) => play((d, wanted) => d.node(wanted), name);

  /** Lets the game go on until the player sees what he waits for. */
  async function until(what: string, seen: () => Promise<unknown>): Promise<void> {
    // Up to 120 looks, half a second apart, make a minute of the driver's time before it gives up.
    for (let i = 0; i < 120; i++) {
      if (await seen()) return run(0.5);
      await run(0.5);
    }
    throw new Error(`${what} never came; the scene is ${await scene()}`);
  }
  const arrive = (name: string) => until(name, async () => (await scene()) === name);
  const see = (name: string) => until(name, () => look(name));

  async function touch({ x, y, width, height }: Seen): Promise<void> {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await run(0.3);
  }
  async function tap(name: string): Promise<void> {
    await see(name);
    // Looks again, because `until` lets another half second pass after the first sight, in which
    // the node may have moved.
    await touch((await look(name))!);
  }
  async function write(name: string, text: string): Promise<void> {
    await tap(name);
    await page.keyboard.insertText(text);
    await page.keyboard.press('Escape');
    await run(0.1);
    // Only the length is compared, so a box that shows other signs in place of the letters would
    // pass as well.
    expect((await look(name))!.text).toHaveLength(text.length);
  }
  /** Skips to the last line of a dialogue and taps that away. */
  async function hearStory(): Promise<void> {
    await tap('skipbtn');
    while (await look('conversation')) await tap('conversation');
  }
  test('somebody new finds the way into the city, leaves, and is known when he comes back', async () => {
    await page.goto(`${server.resolvedUrls!.local[0]}?driver`);
    await page.waitForFunction(() => document.documentElement.dataset.ready);
    // Two quick taps end the film of the first run.
    await see('introfilm');
    // Not by `touch`, which would let 0.3 seconds pass between the two taps.
    await page.touchscreen.tap(640, 360);
    await page.touchscreen.tap(640, 360);
    await arrive('LoginScene');

    await tap('goregisterbtn');
    // The first box by finger, all the rest with the keyboard.
    await tap('useredit');
    await page.keyboard.type('lampbearer');
    // Tab leads from the name to the password, and Enter from there to its repetition; both get
    // the same word.
    for (const key of ['Tab', 'Enter']) {
      await page.keyboard.press(key);
      await page.keyboard.type('lantern');
    }
    // A phone's own key says so, too.
    expect(await page.evaluate('document.activeElement.enterKeyHint')).toBe('go');
    await page.keyboard.press('Enter');
    await see('yinsi_okbtn');
    await page.keyboard.press('Enter');
    await arrive('SelectZoneScene');
    await tap('entergamebtn');
    await arrive('CreateRoleScene');

    await tap('beautypos');
    await tap('okbtn');
    await hearStory();
    await tap('clicklab');
    await hearStory();
    await see('btnCreateRole');
    await write('editBox', '沈青灯');
    await tap('btnCreateRole');
    await hearStory();
    await arrive('MainScene');
    await see('lblNick');
    expect((await look('lblNick'))!.text).toBe('沈青灯');

    await page.reload();
    await page.waitForFunction(() => document.documentElement.dataset.ready);
    await arrive('LoginScene');
    expect((await look('loginuseredit'))!.text).toBe('lampbearer');
    // As a browser does that keeps his password; he types it all the same, and mends its end.
    await page.locator('[name=password]').fill('lantern');
    await run(0.1);
    expect((await look('loginpwdedit'))!.text).toHaveLength('lantern'.length);
    await tap('loginpwdedit');
    // This comes to "lantern" only if typing replaces what was filled in, and if the second tap
    // then sets the caret at the end: Backspace leaves "lanter", and the n completes it.
    await page.keyboard.type('lanterm');
    await tap('loginpwdedit');
    await page.keyboard.press('Backspace');
    await page.keyboard.type('n');
    await tap('loginbtn');
    await arrive('SelectZoneScene');
    await tap('entergamebtn');
    // The role exists by now, so the same button leads past CreateRoleScene.
    await arrive('MainScene');
    await see('lblNick');
    expect((await look('lblNick'))!.text).toBe('沈青灯');
    expect(errors).toEqual([]);
  });
});
