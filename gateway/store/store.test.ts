/*
 * Checks that opening a damaged or unwritable store throws an error that says what to do. Both
 * tests work in one temporary folder, which is removed after each.
 */
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, statSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, it } from 'vitest';
import { diskStore } from './store';

const folder = mkdtempSync(join(tmpdir(), 'store-'));
afterEach(() => rmSync(folder, { recursive: true, force: true }));

it('is refused with advice wherever its file has been cut off, and never ends the process', () => {
  const store = diskStore(join(folder, 'whole.world'));
  // Keys repeat, so entries are overwritten: round 9 starts at 63 % 60 = 3, which round 0 wrote.
  // Lengths vary from 0 to almost 20,000.
  for (let i = 0; i < 40; i++)
    store.commit(new Map(Array.from({ length: 5 }, (_, j) => [`${(7 * i + j) % 60}`, 'x'.repeat((997 * (i + j)) % 20_000)])));
  store.close();
  const file = (name: string) => join(folder, name, 'data.mdb');
  for (const share of [0.3, 0.6, 0.7, 0.8, 0.9]) {
    mkdirSync(join(folder, `${share}`));
    copyFileSync(file('whole.world'), file(`${share}`));
    truncateSync(file(`${share}`), Math.floor(share * statSync(file('whole.world')).size));
    expect(() => diskStore(join(folder, `${share}`))).toThrow('Put a copy of it back');
  }
});

it('is refused with advice where nothing can be written', () => {
  // The first test's cleanup has removed the folder.
  mkdirSync(folder, { recursive: true });
  // A file where a folder is needed keeps `saves` from being made beneath it.
  writeFileSync(join(folder, 'note'), '');
  expect(() => diskStore(join(folder, 'note', 'saves'))).toThrow(/Nothing can be written .* set GAME_DATA to another folder/);
});
