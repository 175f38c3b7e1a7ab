/*
 * Plays the online gifts through the running game, from the city's entrance to the list and the
 * guide. Time passes by moving the game's clock or by changing the online time in the server's
 * record, and the tests then compare the entrance's text with what the player really owns.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { play } from '../../tests/game';
import { getUin } from '../data/datamanager';
import { GuideSceneType } from '../data/guidekeys';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd } from '../proto';

/** The light that stands behind the next gift alone. */
const NEXT = 'aninode';

test('a gift in the city waits for its time, is taken from the list and makes room for the next until all are taken', async () => {
  const game = await enterCity();
  const entrance = () => game.node('onlinegiftitem')?.text;
  // The first gift waits 60 seconds, so the countdown may read 01:00 or already less.
  expect(entrance()).toMatch(/^20 00:0[01]:\d\d$/);
  await game.tap('onlinegiftitem');
  await game.tap(NEXT);
  expect([game.toast(), game.item(9)]).toEqual(['还没到领取的时候', 0]);
  expect(game.node('getbtn')).toBeNull();

  game.later(60);
  await game.run(2);
  expect(entrance()).toBe('20 可领取');
  await game.tap('getbtn');
  expect([game.toast(), game.item(9)]).toEqual(['玉贝x20', 20]);
  // Time online counts on from gift to gift: a wait of 300 seconds with some 60 already spent
  // leaves about four minutes.
  expect(entrance()).toMatch(/^500 00:0[34]:\d\d$/);

  // The server knows best how long the player has been here.
  game.gateway.player(1, getUin())!.login.stonlinedb!.ionlinetime = 3600;
  // The changed record reaches the client with the heartbeat's answer.
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(1);
  expect(entrance()).toBe('500 可领取');
  game.tap('btnclose');
  await game.run(1);
  await game.tap('onlinegiftitem');
  // An hour covers every remaining wait, so nine taps in a row empty the list and the entrance
  // disappears.
  for (let gift = 2; gift <= 10; gift++) await game.tap(NEXT);
  expect([entrance(), game.item(9)]).toEqual([undefined, 70]);
});

test('the list gives what the city calls ready, also when the page was hidden meanwhile', async () => {
  const game = await enterCity();
  // A hidden page has no frames.
  game.later(60);
  await game.run(1);
  expect(game.node('onlinegiftitem')?.text).toBe('20 可领取');
  await game.tap('onlinegiftitem');
  await game.tap('getbtn');
  expect(game.item(9)).toBe(20);
});

test('the guide points at what it speaks of: the gift that waits, the way out of the list, and the road', async () => {
  const game = await play({ level: 15, chapter: 3, stage: 7 });
  game.gateway.player(1, getUin())!.login.stonlinedb!.ionlinetime = 3600;
  await game.go('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: 22 });
  await game.run(1);
  await game.tap('tochArea');
  const middle = (name: string) => {
    const { x, y, width, height } = game.node(name)!;
    return [x + width / 2, y + height / 2];
  };
  for (const name of [NEXT, 'onlinegiftlistpanel/btnclose', 'pvebtn']) {
    await game.run(1.5);
    const [[x, y], [fingerX, fingerY]] = [middle(name), middle('tochArea')];
    // The centres may lie up to 20 apart; the name tells which step failed.
    expect(Math.hypot(x - fingerX, y - fingerY), name).toBeLessThan(20);
    await game.tap('tochArea');
  }
  // The first tap on the guide's area took the gift, and only that one.
  expect(game.item(9)).toBe(20);
});
