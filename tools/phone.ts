import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, BrowserContext, CDPSession } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { stop } from '../gateway/doors/http';
import type { driver } from '../src/engine/driver';
import { launchBrowser } from './browser';
import { buildGame, CARD, MEMORIES, meetVeteran, PASSWORD, pretendCard, readArguments, remember, serve } from './built';

const PHONE = {
  viewport: { width: 844, height: 390 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  userAgent: 'Mozilla/5.0 (Linux; Android 12; SM-A035G) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0 Mobile Safari/537.36',
};
const SLOWER = 4;
const LINE = { offline: false, latency: 60, downloadThroughput: 10e6 / 8, uploadThroughput: 5e6 / 8 };
/** Seconds for which the player looks at the list of cities before he enters his own. */
const CHOICE = 3;
/** Where a long walk through the game leads. */
const WALK = 'PveMainScene BagScene WantedScene PetMainScene BeautyHouseScene SchoolScene EquipScene ShopScene MainScene'.split(
  ' ',
);

const HOOK = `
  import { driver as hand } from './engine/driver';
  Object.assign(window, { driver: hand, stage, go: (name) => import('./shell/navigation').then((way) => way.showScene(name)) });`;

interface Phone {
  driver: typeof driver;
  stage: { isShown: boolean };
  /** Leads to a scene. */
  go: (scene: string) => void;
  /** Pictures that reached the screen, bytes of textures now and at their highest, and the page's longest piece of work. */
  seen: { frames: number; bytes: number; peak: number; longest: number };
}

/**
 * Plays a returning player's way into the city on a cheap phone: the processor four times slower, a line of 10 Mbit/s.
 * `node tools/run.mjs phone` does so with the game as it is. `--build=FOLDER` only builds it; folders built at other times are
 * then compared in alternating turns, `phone FOLDER FOLDER`, since others may keep the machine busy. The best of
 * `--rounds=3` counts. `--walk` goes on through other scenes, `--card` paints as with a graphics card.
 */
export default async function phone(_server: ViteDevServer, args: string[]): Promise<void> {
  const { option, folders } = readArguments(args);
  if (option('build')) return buildGame(option('build')!, HOOK);
  const data = mkdtempSync(join(tmpdir(), 'phone-'));
  if (!folders.length) {
    folders.push(join(data, 'game'));
    await buildGame(folders[0], HOOK);
  }
  meetVeteran(join(data, 'saves'));
  const hasCard = option('card') !== undefined;
  const browser = await launchBrowser(hasCard ? CARD : []);
  const best = new Map<string, number>();
  try {
    for (let round = 0; round < Number(option('rounds') || 3); round++)
      for (const folder of round % 2 ? folders.toReversed() : folders)
        for (const [what, value] of await visitTwice(browser, folder, option('walk') !== undefined, hasCard)) {
          const line = `${what.padEnd(44)} ${folder}`;
          best.set(line, Math.min(value, best.get(line) ?? Number.POSITIVE_INFINITY));
        }
  } finally {
    await browser.close();
    stop();
    rmSync(data, { recursive: true, force: true });
  }
  for (const [line, value] of [...best].sort(([a], [b]) => (a < b ? -1 : 1))) console.log(value.toFixed(2).padStart(8), line);
}

type Measures = [what: string, value: number][];

async function visitTwice(browser: Browser, folder: string, walks: boolean, hasCard: boolean): Promise<Measures> {
  const { address, close } = await serve(folder);
  const context = await browser.newContext(PHONE);
  try {
    await context.addInitScript(watch);
    if (hasCard) await context.addInitScript(pretendCard);
    await context.addInitScript(remember, MEMORIES);
    const first = await visit(context, address, false);
    const again = await visit(context, address, walks);
    const named = (visit: string, measures: Measures) =>
      measures.map(([what, value]) => [`${visit}: ${what}`, value]) as Measures;
    return [...named('1st', first), ...named('2nd', again)];
  } finally {
    await context.close();
    close();
  }
}

async function visit(context: BrowserContext, address: string, walks: boolean): Promise<Measures> {
  const page = await context.newPage();
  page.setDefaultTimeout(120_000);
  page.on('pageerror', (error) => console.log(error.stack));
  page.on('console', (line) => line.type() === 'error' && console.log(line.text()));
  const devtools = await context.newCDPSession(page);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', LINE);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const work = async () =>
    (await devtools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value;
  const measures: Measures = [];

  await page.goto(address);
  measures.push(['log-in after s', await arrive(devtools, 'LoginScene')], ['log-in, work of the page s', await work()]);
  await page.evaluate((password) => {
    const { driver } = window as unknown as Phone;
    driver.type('loginpwdedit', password);
    driver.tap('loginbtn');
  }, PASSWORD);
  await arrive(devtools, 'SelectZoneScene');
  await page.waitForTimeout(CHOICE * 1000);
  const [before, begin] = [await work(), await page.evaluate(leave, '')];
  measures.push(
    ['city after s', (await arrive(devtools, 'MainScene')) - begin],
    ['city, work of the page s', (await work()) - before],
  );
  measures.push(['city, longest piece of work ms', (await page.evaluate(look)).longest]);
  await page.waitForTimeout(8000);
  const rest = await page.evaluate(look);
  await page.waitForTimeout(3000);
  const now = await page.evaluate(look);
  measures.push(['pictures drawn a second, at rest', (now.frames - rest.frames) / 3], ['textures MB', now.bytes / 1e6]);
  if (walks)
    for (const scene of WALK) {
      const start = await page.evaluate(leave, scene);
      measures.push([`${scene} after s`, (await arrive(devtools, scene)) - start]);
    }
  measures.push(['textures at their highest MB', (await page.evaluate(look)).peak / 1e6]);
  await page.close();
  return measures;
}

// ---- what runs in the page

/** Taps "enter", or goes to the scene; tells when. */
function leave(scene: string): number {
  const { driver, go } = window as unknown as Phone;
  if (scene) go(scene);
  else driver.tap('entergamebtn');
  return performance.now() / 1000;
}

const look = () => (window as unknown as Phone).seen;

/** Seconds since the page began, when the scene can be touched. */
const lookFor = (scene: string): Promise<number> =>
  new Promise<number>((resolve) => {
    const see = () => {
      const { driver, stage } = window as unknown as Phone;
      if (driver?.scene() === scene && stage.isShown) resolve(performance.now() / 1000);
      else requestAnimationFrame(see);
    };
    see();
  });
/** Not by `page.evaluate`: the page would take that for a touch, and open its sound before anybody has come. */
async function arrive(devtools: CDPSession, scene: string): Promise<number> {
  const expression = `(${lookFor})('${scene}')`;
  const { result } = await devtools.send('Runtime.evaluate', { expression, awaitPromise: true });
  return result.value as number;
}

/** Counts what goes to the graphics card, and spares the machine the drawing: it has none. */
function watch(): void {
  const seen = { frames: 0, bytes: 0, peak: 0, longest: 0 };
  Object.assign(window, { seen });
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) seen.longest = Math.max(seen.longest, duration);
  }).observe({ type: 'longtask' });
  const { prototype } = WebGL2RenderingContext;
  const { bindTexture, texImage2D, texStorage2D, deleteTexture } = prototype;
  const sizes = new WeakMap<WebGLTexture, number>();
  let bound: WebGLTexture | null = null;
  const weigh = (texture: WebGLTexture | null, size: number) => {
    if (!texture) return;
    seen.bytes += size - (sizes.get(texture) ?? 0);
    seen.peak = Math.max(seen.peak, seen.bytes);
    sizes.set(texture, size);
  };
  prototype.bindTexture = function (target, texture) {
    bound = texture;
    bindTexture.call(this, target, texture);
  };
  prototype.texImage2D = function (this: WebGL2RenderingContext, ...values: unknown[]) {
    const image = values[5] as { width: number; height: number };
    weigh(bound, values.length > 6 ? 4 * Number(values[3]) * Number(values[4]) : 4 * image.width * image.height);
    (texImage2D as (...values: unknown[]) => void).apply(this, values);
  } as typeof texImage2D;
  prototype.texStorage2D = function (target, levels, format, width, height) {
    weigh(bound, 4 * width * height);
    texStorage2D.call(this, target, levels, format, width, height);
  };
  prototype.deleteTexture = function (texture) {
    weigh(texture, 0);
    deleteTexture.call(this, texture);
  };
  let last: unknown = null;
  prototype.drawElements = () => {
    const { currentTime } = document.timeline;
    if (currentTime !== last) seen.frames++;
    last = currentTime;
  };
}
