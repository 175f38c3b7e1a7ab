/*
 * A new player is led from the logo through the film, log-in, registration and role creation to
 * the first story, and at seven stops the running screen is laid out anew in five window sizes.
 * What is found there about unreadable text goes into one shared list that is compared at the end,
 * so a failing run names the moments and sizes together.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { stage } from '../engine';
import { findFlaws } from '../workshop/flaws';

/** A phone below a browser's bars, a small one, a tablet, one held upright, and half of one. */
const WINDOWS = [
  [800, 280],
  [667, 375],
  [1024, 768],
  [820, 1180],
  [512, 768],
] as const;
const UNREAD = /^text (is cut off|is outside|is higher|is wider)|^texts on top/;

test('from the logo to the first story everything can be read in every window, also in one that changes', async () => {
  const game = await play({ nick: '' });
  const unread: string[] = [];
  const look = async (moment: string) => {
    for (const [width, height] of WINDOWS) {
      stage.resize(width, height);
      await game.run(0.05);
      for (const flaw of findFlaws()) if (UNREAD.test(flaw)) unread.push(`${moment}, ${width} × ${height}: ${flaw}`);
    }
  };
  const until = async (name: string) => {
    // At most 100 steps of 0.2 s, so 20 s of game time; then the expectation fails under the
    // node's name.
    for (let i = 0; i < 100 && !game.node(name); i++) await game.run(0.2);
    expect(game.node(name), name).not.toBeNull();
  };

  await game.go('LogoScene');
  await until('noticelab');
  await look('logo');
  await until('introfilm');
  // The longest line, and the title.
  await game.run(7);
  await look('film');
  await game.run(14.5);
  await look('title');

  await game.go('LoginScene');
  await look('log-in');
  await game.tap('goregisterbtn');
  await look('registration');

  await game.go('CreateRoleScene');
  await until('beautypos');
  await game.tap('beautypos');
  await look('choice');
  await game.tap('okbtn');
  await until('conversation');
  await game.run(0.5);
  game.tap('conversation');
  await look('story');
  expect(unread).toEqual([]);
}, 60_000);
