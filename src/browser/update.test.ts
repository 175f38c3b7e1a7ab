/*
 * Runs the real `public/update.js` in a fresh context with fake browser globals and checks when it
 * reports a newer page and when it reloads. Build `a` is the one the document names, and the text
 * that `fetch` yields decides whether a newer one is out. The map `kept` stands for the session
 * storage, so handing it to a second page plays a reload within the same session.
 */
import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';

const page = (build: string) => `<script type="module" src="./assets/index-${build}.js"></script><canvas id="stage"></canvas>`;

/** A page of build `a`, and the server that it came from. */
function openPage(answer: () => Promise<{ ok: boolean; text: () => Promise<string> }>, kept = new Map<string, string>()) {
  const window = new EventTarget();
  let reloads = 0;
  // `setTimeout` does nothing, so a timer that the script sets can't add a look of its own to the
  // counts. The event methods are bound because the script may call them without a receiver.
  const globals = {
    window,
    ...{ Event, CustomEvent, AbortSignal, location: { href: '', reload: () => reloads++ }, setTimeout: () => {}, fetch: answer },
    dispatchEvent: window.dispatchEvent.bind(window),
    addEventListener: window.addEventListener.bind(window),
    document: { querySelector: () => ({ getAttribute: () => './assets/index-a.js' }) },
    sessionStorage: { getItem: (key: string) => kept.get(key), setItem: (key: string, value: string) => kept.set(key, value) },
  };
  // The appended `globalThis` is the value of the whole script, and gives access to its top-level
  // functions.
  const { lookForUpdate } = runInNewContext(`${readFileSync('public/update.js', 'utf8')}; globalThis`, globals);
  return { window, kept, look: lookForUpdate as () => Promise<boolean>, reloads: () => reloads };
}
const says =
  (text: string, ok = true) =>
  () =>
    Promise.resolve({ ok, text: async () => text });

test.each([
  ['the same page', says(page('a')), false],
  ['a newer one', says(page('b')), true],
  ['somebody else’s', says('<form>Wi-Fi'), false],
  ['an error', says(page('b'), false), false],
  ['nothing', () => Promise.reject(new Error('the line is cut')), false],
])('where the server answers with %s', async (_, answer, isNew) => {
  const { look, reloads } = openPage(answer);
  // Two looks, yet one reload at most.
  expect([await look(), await look(), reloads()]).toEqual([isNew, isNew, Number(isNew)]);
});

test('an old page that comes back after the reload stays', async () => {
  const { kept, look } = openPage(says(page('b')));
  await look();
  const again = openPage(says(page('b')), kept);
  expect([await again.look(), again.reloads()]).toEqual([true, 0]);
});

test('the game can keep the page', async () => {
  const { window, look, reloads } = openPage(says(page('b')));
  // Cancelling `outdated` stops the reload only: the look still answers true.
  window.addEventListener('outdated', (event) => event.preventDefault());
  expect([await look(), reloads()]).toEqual([true, 0]);
});
