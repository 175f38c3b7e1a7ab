/*
 * Checks which starting items survive a trial, and which are reported and dropped.
 */
import { expect, it, vi } from 'vitest';
import { settingsFrom } from '../settings';
import { withKnownItems } from './belongings';

it('names what nobody can be given, and keeps the rest', () => {
  const told = vi.spyOn(console, 'error').mockReturnValue();
  const { items } = withKnownItems(settingsFrom({ GAME_ITEMS: '9:50000,20035,123456:2,1:many' }));
  expect(items).toEqual({ 9: 50000, 20035: 1 });
  // Integer keys come out in ascending order, so 1 is reported before 123456.
  expect(told.mock.calls.flat()).toEqual([expect.stringContaining('1:NaN'), expect.stringContaining('123456:2')]);
  told.mockRestore();
});
