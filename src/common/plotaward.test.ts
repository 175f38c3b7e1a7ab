/*
 * Plays a plot's award line three times in one game by tapping its own nodes, first as a level
 * already won and then twice as one not won.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { ITEMID_MONEY } from '../proto';

test('an answer with an award pays once, and nothing when a level that was won is told again', async () => {
  const game = await play({ level: 20, chapter: 2 });
  const before = game.item(ITEMID_MONEY);
  /** Answers the jailer's last words; what that has brought so far. */
  const answer = async (pass: boolean) => {
    await game.open('common/conversation', { plotid: 113, mapid: 1, levelid: 10, pass });
    for (let taps = 0; taps < 8 && !game.node('abtn'); taps++) await game.tap('conversation');
    await game.tap('abtn');
    // The story goes on whatever the server says.
    expect(game.node('contentlab')?.text).toContain('没写名字');
    const toast = game.toast();
    await game.tap('skipbtn');
    return [game.item(ITEMID_MONEY) - before, toast.includes('1000')];
  };
  expect(await answer(true)).toEqual([0, false]);
  expect(await answer(false)).toEqual([1000, true]);
  await game.run(3);
  // The gain is still counted from the balance before the first answer, so 1000 without a toast
  // means this answer added nothing.
  expect(await answer(false)).toEqual([1000, false]);
});
