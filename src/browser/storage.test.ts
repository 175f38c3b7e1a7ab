import { expect, onTestFinished, test, vi } from 'vitest';
import { storage } from './storage';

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
  storage.remove('level');
  expect(storage.get('level')).toBeNull();
});
