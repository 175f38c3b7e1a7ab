import { expect, test, vi } from 'vitest';
import { enterCity } from '../../tests/city';
import { getItemCount } from '../data/datamanager';
import { reporter } from '../engine';
import { ITEMID_CAREER_VALUE } from '../proto';

reporter.error = vi.fn();

test('a finished main task pays once, and the next one takes its place in the city', async () => {
  const game = await enterCity({ chapter: 2, stage: 1 });
  const first = game.node('maintaskbg')?.text;
  const career = getItemCount(ITEMID_CAREER_VALUE);
  game.tap('maintaskbg');
  await game.run(1);
  game.tap('okbtn');
  await game.run(1);
  game.tap('btnclose');
  await game.run(1);
  expect(game.node('maintaskbg')?.text).not.toBe(first);
  expect(getItemCount(ITEMID_CAREER_VALUE)).toBeGreaterThan(career);
});
