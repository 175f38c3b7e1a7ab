import type { Browser } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { launchBrowser } from './browser';

/** What is shown, and how much more script time than the bare renderer's a frame may cost. */
const CASES = [
  { name: 'all', title: '3000 sprites, all of them moving', limit: 1.3 },
  { name: 'tenth', title: '3000 sprites, a tenth of them moving', limit: 1.4 },
  { name: 'rest', title: '3000 sprites at rest', limit: 1.3 },
  { name: 'list', title: 'a list of 10000 rows, scrolling', limit: 0.5 },
];
const FRAMES = 100;
const WARM_UP = 3;
const ROUNDS = 30;

/** Compares the script time of a frame with plain PixiJS that shows and moves the same; drawing itself is left out. */
export default async function bench(server: ViteDevServer, args: string[]): Promise<void> {
  await server.listen();
  const browser = await launchBrowser();
  try {
    for (const { name, title, limit } of CASES) {
      if (args.length && !args.includes(name)) continue;
      const address = `${server.resolvedUrls!.local[0]}tools/bench.html`;
      // Pages of their own, so that neither has code that was compiled for the other.
      const [ours, plain] = [
        await openPage(browser, `${address}#ours ${name}`),
        await openPage(browser, `${address}#plain ${name}`),
      ];
      for (let i = 0; i < WARM_UP; i++) for (const page of [ours, plain]) await page.round();
      const times: { ours: number; plain: number }[] = [];
      // Taking turns, and each the first one in turn, so that whatever else the machine does hits both alike.
      for (let i = 0; i < ROUNDS; i++) {
        if (i % 2) times.push({ ours: await ours.round(), plain: await plain.round() });
        else times.push({ plain: await plain.round(), ours: await ours.round() });
      }
      const [low, ratio, high] = quartiles(times.map((time) => time.ours / time.plain));
      const [mine, theirs] = [quartiles(times.map((time) => time.ours))[1], quartiles(times.map((time) => time.plain))[1]];
      console.log(
        `${title}: ${ratio.toFixed(2)} times plain PixiJS (half of the runs ${low.toFixed(2)} to ${high.toFixed(2)}), ` +
          `${mine.toFixed(3)} ms a frame against ${theirs.toFixed(3)} ms`,
      );
      if (ratio > limit) process.exitCode = 1;
      await ours.close();
      await plain.close();
    }
  } finally {
    await browser.close();
  }
}

async function openPage(browser: Browser, address: string) {
  // So small that drawing the pixels takes no time worth waiting for.
  const page = await browser.newPage({ viewport: { width: 320, height: 180 } });
  page.setDefaultTimeout(300000);
  page.on('pageerror', (error) => console.log(error.stack));
  page.on('console', (line) => line.type() === 'error' && console.log(line.text()));
  await page.goto(address);
  await page.waitForFunction(() => 'bench' in window);
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const seconds = async () =>
    (await session.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'ThreadTime')!.value;
  return {
    async round(): Promise<number> {
      const start = await seconds();
      await page.evaluate((frames) => (window as unknown as { bench: (frames: number) => void }).bench(frames), FRAMES);
      return (((await seconds()) - start) * 1000) / FRAMES;
    },
    close: () => page.close(),
  };
}

/** The middle value, and those at a quarter and three quarters. */
function quartiles(values: number[]): number[] {
  const sorted = values.slice().sort((a, b) => a - b);
  return [0.25, 0.5, 0.75].map((share) => sorted[Math.floor(sorted.length * share)]);
}
