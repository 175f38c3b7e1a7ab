/*
 * Checks that storage and files still answer when the browser's own stores refuse or stay silent,
 * with stubs in place of both.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { files, storage } from './storage';

test('where the storage is full, the game goes by what is new', () => {
  const kept = new Map([['level', '1']]);
  const full = () => {
    throw new Error('QuotaExceededError');
  };
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: full,
    removeItem: (key: string) => kept.delete(key),
  });
  storage.set('level', '2');
  expect(storage.get('level')).toBe('2');
  // Both places must be cleared: with only the newer '2' gone from memory, the '1' in localStorage
  // would show again.
  storage.remove('level');
  expect(storage.get('level')).toBeNull();
});

test('a database that never answers holds nobody up, and those who come later wait no more', async () => {
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  vi.stubGlobal('indexedDB', { open: () => ({}) });
  const begin = Date.now();
  const play = async () => {
    const found = await files.read('/sorp/conf');
    // Only the read waits the 3000 ms; these eleven calls find the same wait already failed.
    // Twelve waits would take 36000.
    const written = await files.write('/sorp/conf', new Uint8Array(1));
    for (let i = 0; i < 10; i++) await files.remove(`/sorp/${i}`);
    return [found, written, Date.now() - begin < 5000];
  };
  const done = play();
  await vi.runAllTimersAsync();
  expect(await done).toEqual([null, false, true]);
});
