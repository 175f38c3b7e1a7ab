/*
 * Checks the red points twice: once through a running city, where a button's point must follow the
 * player's data both ways, and once by calling the rules directly to bound their cost.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { quickest } from '../../tests/quickest';
import { getProfileDb } from '../data/datamanager';
import { stage } from '../engine';
import type { DotRules } from './dots';

const files = import.meta.glob<{ dots: DotRules }>('../**/*.dots.ts', { eager: true });
test('a red point comes with its button and goes when nothing waits any more', async () => {
  const game = await enterCity();
  // The first copper of the day is for free.
  const { mbuystatus } = getProfileDb()!.stdotmorehanddb!;
  const answers: boolean[] = [];
  for (const bought of [false, true, false]) {
    if (bought) mbuystatus[1] = 1;
    else delete mbuystatus[1];
    // Points follow a repeated look and not the change itself, so the game has to run before each
    // answer is read.
    await game.run(1.3);
    answers.push(game.hasDot('btnAdd'));
  }
  expect([...answers, game.hasDot('bagbtn')]).toEqual([true, false, true, false]);
});

test('asking all rules takes a rich player less than two thousandths of a second', async () => {
  // Forty items, one each of 20001 to 20040.
  const company = Object.fromEntries(Array.from({ length: 40 }, (_, i) => [20001 + i, 1]));
  await enterCity({ level: 60, chapter: 20, vip: 10, items: company });
  // The way to every scene is asked, also to those that are still to be built.
  stage.hasScene = () => true;
  const rules = Object.values(files).flatMap(({ dots }) => Object.values(dots));
  const askAll = () => {
    // Called without a button, so a rule must cope with undefined.
    for (const isDue of rules) isDue();
  };
  expect(await quickest(2, askAll)).toBeLessThan(2);
});
