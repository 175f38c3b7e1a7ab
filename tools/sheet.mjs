// Pictures a sheet of painters without starting the game: node tools/sheet.mjs src/art/kit.sheet.ts out.png
import { openServer } from './server.mjs';

const [file, out = '.shots/sheet.png'] = process.argv.slice(2);
const server = await openServer();
// The server must listen before `resolvedUrls` holds the address that the page opens.
await server.listen();
/**
 * Loaded through Vite, because plain Node runs this script and the module is TypeScript.
 */
const { launchBrowser } = await server.ssrLoadModule('/tools/browser.ts');
const browser = await launchBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  page.on('console', (line) => console.log(line.text()));
  page.on('pageerror', (error) => console.log(error.stack));
  await page.goto(`${server.resolvedUrls.local[0]}tools/canvas.html?module=/${file}`);
  // The page reports its end by its title; both outcomes end the wait.
  await page.waitForFunction(() => document.title === 'done' || document.title === 'failed', null, { timeout: 120000 });
  // A failed sheet is still pictured, but the exit code tells of it.
  if ((await page.title()) === 'failed') process.exitCode = 1;
  await page.locator('#sheet').screenshot({ path: out });
  console.log(out);
} finally {
  await browser.close();
  await server.close();
}
