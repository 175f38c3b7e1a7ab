import type { Browser } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import type { Bench } from './bench.page';
import { launchBrowser } from './browser';

/**
 * What is shown, how many frames make a round long enough to be measured, and how many times the script time of the bare
 * renderer a frame may cost.
 */
const CASES = [
  { name: 'all', title: '3000 sprites, all moving', frames: 60, limit: 1.2 },
  { name: 'tenth', title: '3000 sprites, a tenth moving', frames: 240, limit: 1.3 },
  { name: 'rest', title: '3000 sprites at rest', frames: 1000, limit: 1.1 },
  { name: 'list', title: 'a list of 10000 rows, scrolling', frames: 6, limit: 0.5 },
];
const WARM_UP = 8;
const ROUNDS = 32;

/**
 * Compares the script time of a frame with plain PixiJS that shows and moves the same.
 * npm run bench -- all tenth: only these cases.
 */
export default async function bench(server: ViteDevServer, names: string[]): Promise<void> {
  await server.listen();
  const browser = await launchBrowser();
  try {
    for (const { name, title, frames, limit } of CASES) {
      if (names.length && !names.includes(name)) continue;
      // Pages of their own, so that neither runs code that was compiled for the other.
      const address = `${server.resolvedUrls!.local[0]}tools/bench.html`;
      const [ours, plain] = [
        await openPage(browser, `${address}#ours ${name}`),
        await openPage(browser, `${address}#plain ${name}`),
      ];
      const rounds: { ours: number; plain: number }[] = [];
      // Both run in turns, and each is first every other time, so that other work on the machine slows both alike.
      for (let i = 0; i < WARM_UP + ROUNDS; i++) {
        const first = i % 2 ? await ours(frames) : 0;
        const theirs = await plain(frames);
        rounds.push({ ours: first || (await ours(frames)), plain: theirs });
      }
      rounds.splice(0, WARM_UP);
      const [low, ratio, high] = quartiles(rounds.map((round) => round.ours / round.plain));
      const [mine, theirs] = (['ours', 'plain'] as const).map((side) => quartiles(rounds.map((round) => round[side]))[1]);
      console.log(
        `${title}: ${ratio.toFixed(2)} times plain PixiJS (half of the rounds: ${low.toFixed(2)} to ${high.toFixed(2)}); ` +
          `${mine.toFixed(3)} ms of script a frame, ${theirs.toFixed(3)} ms`,
      );
      if (ratio > limit) process.exitCode = 1;
      for (const context of browser.contexts()) await context.close();
    }
  } finally {
    await browser.close();
  }
}

/** The way to measure the milliseconds of script in a frame. */
async function openPage(browser: Browser, address: string): Promise<(frames: number) => Promise<number>> {
  const page = await browser.newPage({ viewport: { width: 320, height: 180 } });
  page.setDefaultTimeout(300000);
  page.on('pageerror', (error) => console.log(error.stack));
  page.on('console', (line) => line.type() === 'error' && console.log(line.text()));
  await page.goto(address);
  await page.waitForFunction(() => 'bench' in window);
  // The time that the processor spends on the page's thread: whoever else keeps it busy meanwhile doesn't count.
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const clock = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return metrics.find((metric) => metric.name === 'TaskDuration')!.value;
  };
  return async (frames) => {
    const start = await clock();
    await page.evaluate((count) => (window as unknown as { bench: Bench }).bench.run(count), frames);
    const time = (await clock()) - start;
    await page.evaluate(() => (window as unknown as { bench: Bench }).bench.settle());
    return (time * 1000) / frames;
  };
}

/** The middle value, between those at one and three quarters. */
function quartiles(values: number[]): [number, number, number] {
  const sorted = values.slice().sort((a, b) => a - b);
  const at = (share: number) => sorted[Math.floor(sorted.length * share)];
  return [at(0.25), at(0.5), at(0.75)];
}
