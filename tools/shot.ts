import { existsSync, mkdirSync, readdirSync } from 'node:fs';
import { basename } from 'node:path';
import type { ViteDevServer } from 'vite';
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

/**
 * Pictures a scene, prefab or sheet into .shots and lists what a player would stumble over.
 * Options: --size=1280x720, --run=SECONDS before the picture, --ratio=PIXELS for each unit, --tap=NODE.
 */
export default async function shot(server: ViteDevServer, args: string[]): Promise<void> {
  const options = new Map(args.filter((arg) => arg.startsWith('--')).map((arg) => arg.slice(2).split('=') as [string, string]));
  const names = args.filter((arg) => !arg.startsWith('--'));
  if (!names.length) throw new Error('Which scene, prefab or sheet? npm run shot -- loading');
  const [width, height] = (options.get('size') ?? '1280x720').split('x').map(Number);
  mkdirSync('.shots', { recursive: true });
  await server.listen();
  const address = server.resolvedUrls!.local[0];
  const browser = await launchBrowser();
  try {
    const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: Number(options.get('ratio') ?? 1) });
    page.setDefaultTimeout(120000);
    page.on('console', (line) => line.type() === 'error' && console.log(`  ${line.text()}`));
    page.on('pageerror', (error) => console.log(`  ${error.stack}`));
    for (const name of names) {
      const files = findFiles(name);
      if (files.length !== 1) {
        console.log(files.length ? `${name} may be any of ${files.join(', ')}` : `Nothing is called ${name}.`);
        process.exitCode = 1;
        continue;
      }
      const out = `.shots/${basename(name)}.png`;
      console.log(out);
      if (files[0].endsWith('.sheet.ts')) {
        await page.goto(`${address}tools/canvas.html?module=/${files[0]}`);
        await page.waitForFunction(() => document.title === 'done' || document.title === 'failed');
        await page.locator('#sheet').screenshot({ path: out });
        continue;
      }
      await page.goto(`${address}?driver&show=/${files[0]}`);
      await page.waitForFunction(() => document.documentElement.dataset.ready);
      const flaws = await page.evaluate(
        async ([seconds, tap]) => {
          const { driver, findFlaws } = window as unknown as {
            driver: typeof import('../src/engine/driver').driver;
            findFlaws: () => string[];
          };
          await driver.run(Number(seconds));
          if (tap) {
            driver.tap(tap);
            await driver.run(1);
          }
          return findFlaws();
        },
        [options.get('run') ?? '1', options.get('tap') ?? ''],
      );
      await page.screenshot({ path: out });
      for (const flaw of flaws) console.log(`  ${flaw}`);
    }
  } finally {
    await browser.close();
  }
}
