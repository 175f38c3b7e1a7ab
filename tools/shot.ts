import { existsSync, mkdirSync, readdirSync } from 'node:fs';
import { basename } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { parseDate } from '../gateway/store/clock';
import { launchBrowser } from './browser';

const ROOTS = ['assets/scenes', 'assets/prefabs', 'src', 'tests/fixtures'];

/** Files that a name may mean: a scene, a prefab (also with its folders) or a sheet of painted pictures. */
function findFiles(name: string): string[] {
  const files = ROOTS.filter((root) => existsSync(root)).flatMap((root) =>
    readdirSync(root, { recursive: true, encoding: 'utf8' }).map((file) => `${root}/${file}`.replaceAll('\\', '/')),
  );
  const wanted = name.replace(/\.ts$/, '');
  return files.filter((file) => {
    if (file.startsWith('src/') && !file.endsWith('.sheet.ts')) return false;
    const plain = file.replace(/(\.sheet)?\.ts$/, '');
    return file.endsWith('.ts') && !file.endsWith('.test.ts') && (plain === wanted || plain.endsWith(`/${wanted}`));
  });
}

/** Scenes that come before the player is in the game. */
const OUTSIDE = /PreloadScene|LogoScene|VideoScene|LoginScene|tests\//;

/** Who looks at the panels, unless the settings of the local server say otherwise. */
const VISITOR = {
  ...{ GAME_NICK: '阿盏', GAME_LEVEL: '40', GAME_CHAPTER: '5', GAME_STAGE: '3', GAME_VIP: '3' },
  // Coins and jade, with which fixtures build and buy, and helmets to compare.
  GAME_ITEMS: '1:60000,9:600,40011:2',
};
/** Levels that a player gains in a chapter of the campaign, about. */
const LEVELS_A_CHAPTER = 8;

interface Workshop {
  driver: typeof import('../src/engine/driver').driver;
  findFlaws: () => string[];
}

/** A window to look at the game in; its name goes into the picture's. */
interface Screen {
  readonly name: string;
  readonly width: number;
  readonly height: number;
  readonly ratio: number;
}
const PHONE: Screen = { name: '-phone', width: 844, height: 390, ratio: 2 };

function screensOf(options: Map<string, string>): Screen[] {
  const sizes = (options.get('size') ?? '1280x720').split(',');
  const screens = sizes.map((size) => {
    const [width, height] = size.split('x').map(Number);
    return { name: sizes.length > 1 ? `-${size}` : '', width, height, ratio: Number(options.get('ratio') ?? 1) };
  });
  return options.has('phone') ? [...screens, PHONE] : screens;
}

/**
 * Pictures a scene, prefab or sheet into .shots and lists what a player would stumble over: letters and buttons that are
 * too small, texts that are cut, covered or outside.
 *
 * Options: --phone pictures it on a phone, too, --size=1280x720,1024x768 in windows of these sizes, --levels=1,12,40 for
 * players of these levels; each picture gets a file of its own. --ratio=PIXELS for each pixel of the window, --run=SECONDS
 * before the picture, --tap=NODE,3,NODE#2 taps one after the other and waits three seconds between them, --with='[5,true]'
 * opens a panel with these values, --plain leaves the player out, --into=FOLDER puts the pictures there.
 */
export default async function shot(server: ViteDevServer, args: string[]): Promise<void> {
  const options = new Map(
    args.filter((arg) => arg.startsWith('--')).map((arg) => arg.slice(2).split(/=(.*)/s) as [string, string]),
  );
  const names = args.filter((arg) => !arg.startsWith('--'));
  if (!names.length) throw new Error('Which scene, prefab or sheet? npm run shot -- loading');
  process.env = { GAME_DATA: server.config.cacheDir, ...VISITOR, ...process.env };
  const folder = options.get('into') ?? '.shots';
  mkdirSync(folder, { recursive: true });
  await server.listen();
  const browser = await launchBrowser();
  const levels = options.get('levels')?.split(',') ?? [''];
  try {
    for (const level of levels) {
      if (level) meetPlayerOf(server, Number(level));
      // Loading the game server may take longer than a page waits for its first answer.
      await fetch(`${server.resolvedUrls!.local[0]}gateway/clientInit`, { method: 'POST' });
      for (const name of names) {
        const files = findFiles(name);
        if (files.length === 1) {
          for (const screen of screensOf(options)) {
            const out = `${folder}/${basename(name)}${level && `-${level}`}${screen.name}.png`;
            await picture(browser, server.resolvedUrls!.local[0], files[0], out, screen, options);
          }
          continue;
        }
        console.log(files.length ? `${name} may be any of ${files.join(', ')}` : `Nothing is called ${name}.`);
        process.exitCode = 1;
      }
    }
  } finally {
    await browser.close();
  }
}

/** From now on, new players have this level and are as far in the campaign as others of theirs. */
function meetPlayerOf(server: ViteDevServer, level: number): void {
  Object.assign(process.env, { GAME_LEVEL: level, GAME_CHAPTER: Math.ceil(level / LEVELS_A_CHAPTER), GAME_STAGE: 1 });
  // The local server reads its settings when it is loaded.
  server.environments.ssr.moduleGraph.invalidateAll();
}

function shiftClock(ahead: number): void {
  const { now } = Date;
  Date.now = () => now() + ahead;
}

async function picture(
  browser: Browser,
  address: string,
  file: string,
  out: string,
  { width, height, ratio }: Screen,
  options: Map<string, string>,
): Promise<void> {
  console.log(out);
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: ratio });
  page.setDefaultTimeout(120000);
  // The player's own clock agrees with the server's.
  const ahead = process.env.GAME_DATE ? parseDate(process.env.GAME_DATE) - Date.now() : 0;
  if (ahead) await page.addInitScript(shiftClock, ahead);
  page.on('console', (line) => line.type() === 'error' && console.log(`  ${line.text()}`));
  page.on('pageerror', (error) => console.log(`  ${error.stack}`));
  if (file.endsWith('.sheet.ts')) {
    await page.goto(`${address}tools/canvas.html?module=/${file}`);
    await page.waitForFunction(() => document.title === 'done' || document.title === 'failed');
    await page.locator('#sheet').screenshot({ path: out });
  } else {
    const query = new URLSearchParams({ driver: '' });
    if (options.has('with')) query.set('with', options.get('with')!);
    if (!options.has('plain') && !OUTSIDE.test(file)) query.set('player', '');
    if (file.startsWith('assets/scenes/')) query.set('scene', basename(file, '.ts'));
    else query.set('show', `/${file}`);
    await page.goto(`${address}?${query}`);
    await page.waitForFunction(() => document.documentElement.dataset.ready || document.querySelector('#failed:not([hidden])'));
    if (await page.locator('#failed:not([hidden])').count()) process.exitCode = 1;
    else for (const flaw of await play(page, options)) console.log(`  ${flaw}`);
    await page.screenshot({ path: out });
  }
  await page.close();
}

const play = (page: Page, options: Map<string, string>): Promise<string[]> =>
  page.evaluate(
    async ([seconds, taps]) => {
      const { driver, findFlaws } = window as unknown as Workshop;
      await driver.run(Number(seconds));
      for (const name of taps.split(',').filter(Boolean)) {
        const seconds = Number(name);
        const [path, place] = name.split('#');
        if (!seconds) driver.tap(path!, place ? Number(place) : undefined);
        await driver.run(seconds || 1);
      }
      return findFlaws();
    },
    [options.get('run') ?? '1', options.get('tap') ?? ''],
  );
