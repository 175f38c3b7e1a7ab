/*
 * Plays the game in a page that has lost the newer built-ins of JavaScript and the canvas. The
 * first test notes the answers of the browser's own functions, has `forget` run ahead of the
 * page's scripts, and asks again. The second goes from the log-in to the city in that same page,
 * so it depends on the first having run: alone, it would meet an unchanged browser.
 */
import { describe, expect, test } from 'vitest';
import { findBrowser } from '../tools/browser';
import { screen } from './screen';

/** Takes away what the browsers of 2022 don't have. */
function forget(): void {
  const arrays = ['toSorted', 'toSpliced', 'toReversed', 'with', 'findLast', 'findLastIndex'];
  const lost: [object, string[]][] = [
    [Array.prototype, arrays],
    [Object.getPrototypeOf(Uint8Array.prototype), arrays],
    [CanvasRenderingContext2D.prototype, ['roundRect', 'createConicGradient']],
    [Path2D.prototype, ['roundRect']],
    [HTMLFormElement.prototype, ['requestSubmit']],
    [AbortSignal, ['timeout']],
    [window, ['OffscreenCanvas', 'OffscreenCanvasRenderingContext2D']],
  ];
  // `Reflect.deleteProperty` doesn't throw where there is nothing to delete, so typed arrays may
  // share the list of names although they have no `toSpliced`.
  for (const [owner, names] of lost) for (const name of names) Reflect.deleteProperty(owner, name);
}

describe.skipIf(!findBrowser())('in a browser of 2022', () => {
  const game = screen();

  test('what is filled in does what it does elsewhere', async () => {
    const answers = () =>
      game.page.evaluate(() => {
        // The 10 tells the two ways of sorting apart: without a comparator a list sorts as text,
        // 10, 2, 3, but bytes sort as numbers, 2, 3, 10.
        const [list, bytes] = [[3, 10, 2], new Uint8Array([3, 10, 2])];
        const brush = document.createElement('canvas').getContext('2d')!;
        const isIn = (x: number, y: number) => brush.isPointInPath(x, y);
        // One to four radii, in each form that `roundRect` takes. The last is too big for the box:
        // 0 and 80 share a left side of 50, so all four shrink by 50 / 80 to 0, 37.5, 3.125 and
        // 50.
        const corners = [12, [20], [2, 30], [5, 10, 15], [0, 60, 5, 80]].map((radii) => {
          brush.beginPath();
          brush.roundRect(10, 10, 100, 50, radii);
          return Array.from({ length: 80 }, (_, i) =>
            Array.from({ length: 130 }, (_, j) => Number(isIn(j + 0.5, i + 0.5))).join(''),
          );
        });
        // A method filled in by plain assignment would be enumerable and turn up in this loop
        // beside 0, 1 and 2.
        const keys: string[] = [];
        for (const key in list) keys.push(key);
        return {
          lists: [
            ...[list.toSorted(), list.toSorted((a, b) => a - b), list.toReversed(), list.with(-1, 7), list.toSpliced(1, 1, 8, 9)],
            ...[bytes.toSorted(), bytes.toReversed(), bytes.with(0, 1)].map((copy) => [...copy]),
          ],
          found: [list.findLast((n) => n > 2), list.findLast((n) => n > 20), list.findLastIndex((n) => n > 20)],
          left: [list, keys],
          corners,
        };
      });
    await game.open('driver');
    const expected = await answers();
    // An init script counts only from the next navigation on, so the game is opened again before
    // the second answers.
    await game.page.addInitScript(forget);
    await game.open('driver');
    expect(await game.page.evaluate(() => String(Array.prototype.toSorted))).not.toContain('native');
    expect(await answers()).toEqual(expected);
  });

  test('somebody new gets from the log-in through his first fight', async () => {
    game.errors.length = 0;
    await game.open('driver');
    await game.page.waitForFunction(() => document.documentElement.dataset.ready);
    const scenes = await game.play(async (d) => {
      const seen = new Set<string>();
      // Sixteen characters keep all but the last two digits of the time, so the name changes every
      // tenth of a second.
      const name = `older${Date.now()}`.slice(0, 16);
      for (let i = 0; i < 300 && d.scene() !== 'MainScene'; i++) {
        seen.add(d.scene());
        if (d.node('useredit')) {
          for (const box of ['useredit', 'pwdedit', 'pwdagainedit']) d.type(box, name);
          d.tap('togglePrivacy');
          d.tap('rigesterbtn');
        } else {
          // The order decides: the first enabled node is tapped, and the whole canvas only when
          // none of the buttons is.
          const next = ['goregisterbtn', 'entergamebtn', 'okbtn', 'btnCreateRole', 'skipbtn', 'blacknode', 'Canvas'];
          const found = next.find((name) => d.node(name)?.enabled);
          if (found) d.tap(found);
        }
        await d.run(1);
      }
      return [...seen, d.scene()];
    });
    expect(scenes).toContain('FightScene');
    expect(scenes.at(-1)).toBe('MainScene');
    expect(game.errors).toEqual([]);
  });
});
