import type { Browser, Page } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { stage } from '../src/engine';
import { driver } from '../src/engine/driver';
import { findBrowser, launchBrowser } from '../tools/browser';
import { openServer } from '../tools/server.mjs';
import lanternstall from './fixtures/lanternstall';

type Driver = typeof driver;
/** Runs the lines where the game runs: here, or in the page. */
type Play = <T>(lines: (driver: Driver) => T) => Promise<Awaited<T>>;

/** The same files and the same touches, in Node and on a real screen. */
async function hangLanterns(play: Play): Promise<void> {
  expect(await play((d) => d.node('PLACEHOLDER_LABEL')?.text)).toBe('写下心愿');
  await play(async (d) => {
    for (const wish of ['平安', '团圆', '早归', '丰年', '长相守']) {
      d.type('edtWish', wish);
      d.tap('btnHang');
      await d.run(0.2);
    }
  });
  expect(await play((d) => d.node('lblCount')?.text)).toBe('5 盏河灯');
  // The list has moved to its end: the last wish is the topmost, and stands inside.
  const [list, last] = await play((d) => [d.node('listWishes')!, d.node('wish')!]);
  expect(last.text).toBe('长相守');
  expect(last.y + last.height).toBeCloseTo(list.y + list.height, 0);
}

test('a scene is played in Node', async () => {
  stage.reset();
  stage.findScene = async () => lanternstall;
  await stage.loadScene('lanternstall');
  await driver.run(0);
  await hangLanterns(async (lines) => lines(driver) as never);
  expect(driver.scene()).toBe('lanternstall');
  expect(() => driver.tap('btnNowhere')).toThrow('btnNowhere');
});

describe.skipIf(!findBrowser())('in the browser', () => {
  let server: ViteDevServer;
  let browser: Browser;
  let page: Page;
  const errors: string[] = [];

  beforeAll(async () => {
    server = await openServer();
    await server.listen();
    browser = await launchBrowser();
    page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
    page.on('pageerror', (error) => errors.push(String(error)));
    page.on('console', (line) => line.type() === 'error' && errors.push(line.text()));
  }, 60000);
  afterAll(async () => {
    await browser?.close();
    await server?.close();
  });

  const play: Play = (lines) =>
    page.evaluate(`(${lines.toString()})(window.driver)`) as Promise<Awaited<ReturnType<typeof lines>>>;
  const open = async (file: string) => {
    await page.goto(`${server.resolvedUrls!.local[0]}?driver&show=/tests/fixtures/${file}.ts`);
    await page.waitForFunction(() => document.documentElement.dataset.ready);
  };

  test('the same scene is played with real pixels, and shows no flaw', async () => {
    await open('lanternstall');
    await hangLanterns(play);
    expect(await page.evaluate('window.findFlaws()')).toEqual([]);
    expect(errors).toEqual([]);
  }, 60000);

  test('a real finger and an input method reach the edit box', async () => {
    await open('lanternstall');
    const box = (await play((d) => d.node('edtWish')))!;
    await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
    const session = await page.context().newCDPSession(page);
    await session.send('Input.imeSetComposition', { text: 'hedeng', selectionStart: 6, selectionEnd: 6 });
    await session.send('Input.insertText', { text: '河灯一盏又一盏顺水漂过桥头' });
    await page.keyboard.press('Enter');
    await play((d) => d.run(0.1));
    expect((await play((d) => d.node('edtWish')))!.text).toBe('河灯一盏又一盏顺水漂过桥');
  }, 60000);

  test('the screen follows whatever happens to the tree', async () => {
    await open('tricks');
    const names = await page.evaluate<string[]>('window.tricks');
    const seen: Record<string, string> = {};
    for (const name of names) seen[name] = await page.evaluate(`window.run(${JSON.stringify(name)})`);
    expect(seen).toEqual(Object.fromEntries(names.map((name) => [name, '0,255,0'])));
  }, 60000);
});
