/*
 * Checks the engine with small fixture scenes, in Node and in a browser. `hangLanterns` gets its
 * way of running lines as an argument, so the same touches and the same expectations serve both
 * places. The browser tests share the one page that `screen` opens: each opens its fixture anew,
 * but window size, routes and the list of errors carry over from test to test, which is why some
 * put them back or empty them first. The last group has a browser of its own, because its switches
 * count only at launch.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { stage } from '../src/engine';
import { driver } from '../src/engine/driver';
import { findBrowser } from '../tools/browser';
import { Font } from '../tools/woff2';
import lanternstall from './fixtures/lanternstall';
import { screen } from './screen';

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
  // Five wishes were hung one after the other, and the label must have counted each.
  expect(await play((d) => d.node('lblCount')?.text)).toBe('5 盏河灯');
  // The list has moved to its end: the last wish is the topmost, and stands inside.
  const [list, last] = await play((d) => [d.node('listWishes')!, d.node('wish')!]);
  expect(last.text).toBe('长相守');
  // Both bottom edges must agree to within half a pixel; a list that hadn't moved on would leave
  // the fifth wish elsewhere.
  expect(last.y + last.height).toBeCloseTo(list.y + list.height, 0);
}

test('a scene is played in Node', async () => {
  stage.reset();
  stage.findScene = async () => lanternstall;
  await stage.loadScene('lanternstall');
  await driver.run(0);
  // Here the lines are simply called. In the browser `game.play` sends them as text, so lines in
  // `hangLanterns` may use nothing but the driver they are given.
  await hangLanterns(async (lines) => lines(driver) as never);
  expect(driver.scene()).toBe('lanternstall');
  // A tap on a node that isn't there must throw at once and name it; otherwise a misspelt name
  // would pass for a tap without effect.
  expect(() => driver.tap('btnNowhere')).toThrow('btnNowhere');
});

describe.skipIf(!findBrowser())('in the browser', () => {
  const game = screen();

  const open = async (file: string) => {
    await game.open(`driver&show=/tests/fixtures/${file}.ts`);
    await game.page.waitForFunction(() => document.documentElement.dataset.ready);
  };

  test('the same scene is played with real pixels, and shows no flaw', async () => {
    await open('lanternstall');
    await hangLanterns(game.play);
    expect(await game.page.evaluate('window.findFlaws()')).toEqual([]);
    expect(game.errors).toEqual([]);
  });

  test('a real finger and an input method reach the edit box between the curtains, and the mouse knows a button', async () => {
    const { page } = game;
    // Kept to be put back at the end, since the next tests use the same page.
    const usual = page.viewportSize()!;
    await page.setViewportSize({ width: 1400, height: 500 });
    await open('lanternstall');
    const box = (await game.play((d) => d.node('edtWish')))!;
    // Nobody aims at what has only just appeared.
    await game.play((d) => d.run(0.5));
    await game.page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
    const session = await game.page.context().newCDPSession(game.page);
    // The Latin letters stand in the box as an unfinished composition, which the text inserted
    // next replaces.
    await session.send('Input.imeSetComposition', { text: 'hedeng', selectionStart: 6, selectionEnd: 6 });
    await session.send('Input.insertText', { text: '河灯一盏又一盏顺水漂过桥头' });
    await game.page.keyboard.press('Enter');
    await game.play((d) => d.run(0.1));
    // Thirteen letters were put in and twelve remain: the box is full, and the last one is
    // dropped.
    expect((await game.play((d) => d.node('edtWish')))!.text).toBe('河灯一盏又一盏顺水漂过桥');
    const button = (await game.play((d) => d.node('btnHang')))!;
    const cursor = () => game.page.evaluate(`document.querySelector('canvas').style.cursor`);
    await game.page.mouse.move(button.x + 9, button.y + 9);
    expect(await cursor()).toBe('pointer');
    await game.page.mouse.move(200, 5);
    expect(await cursor()).toBe('');
    await page.setViewportSize(usual);
  });

  test('whoever types works inside the text, which stands where it will be painted', async () => {
    const { page } = game;
    await open('lanternstall');
    const run = () => game.play((d) => d.run(0.5));
    await run();
    const box = (await game.play((d) => d.node('edtWish')))!;
    const [x, y] = [box.x + 50, box.y + box.height / 2];
    const text = async () => (await game.play((d) => d.node('edtWish')))!.text;
    /** Left, top, right and bottom of all that is dark in the box. */
    const letters = async () => {
      // Leaves out 10 pixels on either side and 6 above and below, so that the rim of the box
      // isn't taken for letters.
      const [width, height] = [box.width - 20, box.height - 12];
      const picture = await page.screenshot({ clip: { x: box.x + 10, y: box.y + 6, width, height } });
      return page.evaluate(async (data) => {
        const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${data}`)).blob());
        const brush = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
        brush.drawImage(image, 0, 0);
        const { data: pixels } = brush.getImageData(0, 0, image.width, image.height);
        const dark = Array.from({ length: image.width * image.height }, (_, i) => i).filter((i) => pixels[i * 4] < 128);
        // Turns a pixel's index back into its place: in a picture 300 wide, 905 is column 5 of row
        // 3.
        const [across, down] = [dark.map((i) => i % image.width), dark.map((i) => Math.floor(i / image.width))];
        return [Math.min(...across), Math.min(...down), Math.max(...across), Math.max(...down)];
      }, picture.toString('base64'));
    };
    await page.mouse.click(x, y);
    await page.keyboard.insertText('河灯——又——顺水漂过');
    await run();
    // Measured while the text is still being edited; after Escape the same letters are measured as
    // the stage paints them.
    const typed = await letters();
    await page.keyboard.press('Escape');
    await run();
    const painted = await letters();
    // Makes sure that there were letters to compare: without a dark pixel the right edge would be
    // -Infinity.
    expect(painted[2]).toBeGreaterThan(150);
    for (const [i, edge] of typed.entries()) expect(Math.abs(edge - painted[i])).toBeLessThan(2);

    // A click means the place between two letters, also the first one; a full box takes no more there.
    for (const letter of ['小', '大']) {
      // The click falls behind the second letter. The eleven letters become twelve with the first
      // one inserted, so the second finds the box full and changes nothing.
      await page.mouse.click(x, y);
      await page.keyboard.insertText(letter);
      expect(await text()).toBe('河灯小——又——顺水漂过');
    }
    // Phones keep a word in composition until a space comes, and their own key goes on all the same.
    await page.keyboard.press('Backspace');
    const session = await page.context().newCDPSession(page);
    // Backspace has just taken the letter before the caret, which leaves room for this one. Enter
    // must both keep the unfinished letter and take the focus from the box, so that the body has
    // it again.
    await session.send('Input.imeSetComposition', { text: 'a', selectionStart: 1, selectionEnd: 1 });
    await page.keyboard.press('Enter');
    expect([await text(), await page.evaluate('document.activeElement.tagName')]).toEqual(['河a小——又——顺水漂过', 'BODY']);
    // A blank that was copied along costs no letter.
    await page.mouse.click(x, y);
    await page.keyboard.press('Control+A');
    // Thirteen characters with the blank, twelve without it: the last letter survives only if the
    // blank goes before the limit is applied.
    await page.keyboard.insertText(' 河灯小——又——顺水漂过');
    expect(await text()).toBe('河灯小——又——顺水漂过');
  });

  test('the stage fits a phone that is turned, and a finer screen, also where the browser tells it late or not at all', async () => {
    await open('lanternstall');
    // A page of its own, because an init script can't be taken back from the shared one.
    const page = await game.page.context().browser()!.newPage();
    // Like Safari, which renews an answer only after everybody has heard of the new size.
    await page.addInitScript(() => {
      const ask = window.matchMedia.bind(window);
      window.matchMedia = (query) => {
        // Holds the answer as it was when asked. The timeout renews it only after the listeners of
        // the same resize have run, so whoever reads `matches` in such a listener gets the old
        // one.
        let { matches } = ask(query);
        addEventListener('resize', () => setTimeout(() => ({ matches } = ask(query))));
        return Object.defineProperty(ask(query), 'matches', { get: () => matches });
      };
    });
    const [upright, turned] = [
      { width: 390, height: 664 },
      { width: 750, height: 342 },
    ];
    const isAsked = () => page.locator('.turn').isVisible();
    // Waits instead of looking once, since the right size may come some time after the window's
    // change.
    const fits = (width: number, height: number) =>
      page.waitForFunction(`[canvas.width, canvas.height].join() === '${width},${height}'`, null, { timeout: 5000 });
    await page.setViewportSize(upright);
    await page.goto(game.page.url());
    // The condition in `fits` reads this global, which has to be set after the navigation, as a
    // new document starts without it.
    await page.evaluate(`window.canvas = document.querySelector('canvas')`);
    // Width and height change places: on an upright phone the canvas lies on its side, 664 by 390,
    // while the player is asked to turn it.
    await fits(664, 390);
    expect(await isAsked()).toBe(true);
    await page.setViewportSize(turned);
    await fits(750, 342);
    expect(await isAsked()).toBe(false);

    // Turned while another page was open.
    await page.evaluate(() => addEventListener('resize', (event) => event.stopImmediatePropagation(), true));
    await page.setViewportSize(upright);
    // The listener just added keeps resize events from those that come after it, so the test
    // announces the new size by this event alone.
    await page.evaluate(() => dispatchEvent(new Event('pageshow')));
    await fits(664, 390);

    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setDeviceMetricsOverride', { ...upright, deviceScaleFactor: 2, mobile: false });
    // Twice the pixels for the same window: 664 × 2 and 390 × 2.
    await fits(1328, 780);
    await page.close();
  });

  test('the screen follows whatever happens to the tree', async () => {
    await open('tricks');
    const names = await game.page.evaluate<string[]>('window.tricks');
    const seen: Record<string, string> = {};
    for (const name of names) seen[name] = await game.page.evaluate(`window.run(${JSON.stringify(name)})`);
    // Compared by name, so that a failure shows which trick left another colour than pure green.
    expect(seen).toEqual(Object.fromEntries(names.map((name) => [name, '0,255,0'])));
  });

  test('letters wait for their own face, and a font with few of them is a font', async () => {
    // Each font file is refused at its first request and let through from the second on, so the
    // letters appear only if loading is tried again.
    const refused = new Set<string>();
    await game.page.route('**/fonts/*', (route) => {
      const url = route.request().url();
      if (refused.has(url)) return route.continue();
      refused.add(url);
      return route.abort();
    });
    await open('lanternstall');
    const whole = readFileSync('node_modules/@fontsource/zcool-xiaowei/files/zcool-xiaowei-chinese-simplified-400-normal.woff2');
    const wanted = [{ font: '400 100px "ZCOOL XiaoWei"', text: '河灯' }];
    await game.page.evaluate(`import('/src/art/fonts.ts').then(({ loadFonts }) => loadFonts(${JSON.stringify(wanted)}))`);
    const measure = async (few: string) => {
      document.fonts.add(await new FontFace('few', `url(data:font/woff2;base64,${few})`).load());
      const brush = document.createElement('canvas').getContext('2d')!;
      return ['"ZCOOL XiaoWei"', 'few'].map((family) => {
        brush.font = `100px ${family}`;
        return brush.measureText('河灯').width;
      });
    };
    // The second font is cut down to the two letters that are measured, and travels as base64
    // because arguments to the page must be serializable.
    const [own, few] = await game.page.evaluate(measure, new Font(whole).with('河灯').toString('base64'));
    await game.page.unroute('**/fonts/*');
    // A face that lacks them shows narrow boxes.
    expect([own, few > 200]).toEqual([few, true]);
    // Without a refused request the test would have shown nothing about trying again.
    expect(refused.size).toBeGreaterThan(0);
  });

  test('what is painted in a worker looks the same', async () => {
    await open('lanternstall');
    const differences = await game.page.evaluate<Record<string, number>>(
      `import('/tests/fixtures/painted.ts').then((all) => all.compare())`,
    );
    // An empty result would pass the loop below without a single comparison.
    expect(Object.keys(differences).length).toBeGreaterThan(4);
    // In levels of 255, on average; soft edges of clipped shapes may be rounded in another way.
    for (const [key, difference] of Object.entries(differences)) expect(difference, key).toBeLessThan(0.6);
  });

  test('nothing goes missing while the window changes its size again and again, nor in the next scene', async () => {
    // Emptied in place, because the page's listeners write to this same array; requests aborted by
    // an earlier test may have left messages in it.
    game.errors.length = 0;
    // With the real clock, and pictures that take their time.
    await game.open(`show=/tests/fixtures/tricks.ts`);
    await game.page.waitForFunction('window.talk && window.driver.scene()');
    // `void` drops the result, so the evaluation doesn't wait for the talk to end and the window
    // can change meanwhile.
    await game.page.evaluate('void window.talk()');
    const seen = new Set<string>();
    for (let i = 0; i < 20; i++) {
      await game.page.setViewportSize(
        [
          { width: 1280, height: 720 },
          { width: 900, height: 700 },
          { width: 844, height: 390 },
        ][i % 3],
      );
      // The first four rounds don't count; by then each of the three sizes has come up at least
      // once.
      if (i > 3) seen.add(await game.page.evaluate('window.look()'));
    }
    expect([...seen]).toEqual(['0,255,0']);
    expect(game.errors).toEqual([]);

    // The next scene is shown whole, and doesn't wait for ever.
    await game.page.route('**/never.png', () => {});
    // The route above neither answers nor aborts, so that picture stays under way for good; the
    // scene has to appear without it.
    expect(await game.page.evaluate('window.enter()')).toBe('0,255,0');
  });
});

describe.skipIf(!findBrowser())('in a browser that takes its software for a graphics card', () => {
  const game = screen('--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist');

  test('a dress leaves the rim of its medal whole', async () => {
    await game.open('driver&show=/tests/fixtures/lanternstall.ts');
    await game.page.waitForFunction(() => document.documentElement.dataset.ready);
    // Passed as text, so the import is resolved in the page, by the server's paths. The four
    // points lie 34 pixels above, left, right and below the middle at 38, 38, and the fourth byte
    // of each is its opacity: 255 means that nothing of the rim was cut away.
    const rim = await game.page.evaluate(`import('/src/art/visits/index.ts').then(({ costumeMedal }) => {
      const brush = document.createElement('canvas').getContext('2d');
      costumeMedal(30001, '04').paint(brush);
      return [[38, 4], [4, 38], [72, 38], [38, 72]].map(([x, y]) => brush.getImageData(x, y, 1, 1).data[3]);
    })`);
    expect(rim).toEqual([255, 255, 255, 255]);
  });
});
