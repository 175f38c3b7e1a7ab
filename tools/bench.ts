import type { ViteDevServer } from 'vite';
import { launchBrowser } from './browser';

/** How much more a frame may cost than with the bare renderer. */
const LIMIT = 1.3;

/** Compares the cost of a frame with plain PixiJS that shows and moves the same. */
export default async function bench(server: ViteDevServer): Promise<void> {
  await server.listen();
  const browser = await launchBrowser();
  try {
    // So small that drawing the pixels, which both do alike, doesn't hide what each does itself.
    const page = await browser.newPage({ viewport: { width: 320, height: 180 } });
    page.setDefaultTimeout(300000);
    page.on('pageerror', (error) => console.log(error.stack));
    page.on('console', (line) => line.type() === 'error' && console.log(line.text()));
    await page.goto(`${server.resolvedUrls!.local[0]}tools/bench.html`);
    await page.waitForFunction(() => 'bench' in window);
    const results = await page.evaluate(
      () => (window as unknown as { bench: Promise<{ name: string; ours: number; plain: number }[]> }).bench,
    );
    for (const { name, ours, plain } of results) {
      const ratio = ours / plain;
      console.log(`${name}: ${ours.toFixed(2)} ms a frame, plain PixiJS ${plain.toFixed(2)} ms, ratio ${ratio.toFixed(2)}`);
      if (ratio > LIMIT) process.exitCode = 1;
    }
  } finally {
    await browser.close();
  }
}
