/*
 * Plays the payments panel in a running game: one test pays and collects from both month cards,
 * the other moves between tabs and opens the panel again.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { ITEMID_SHELL_MONEY as JADE } from '../../proto';
import { doCharge } from '../../shell/charge';
import { openStandIn } from '../../workshop/standin';

test('a payment fills both cards before the player’s eyes, and each pays its share of the day', async () => {
  const game = await play({ level: 40, vip: 0, items: { [JADE]: 0 } });
  const leave = await openStandIn(null, async () => 'done');
  await game.open('goodcharge/goodchargepanel');
  await game.run(1);
  expect(game.node('leftcard')!.text).toContain('0/30');
  // Before the payment the left card has nothing to collect, so its get button is missing while
  // the low card can be bought.
  expect([game.node('btnGet_left'), game.node('btnBuy_low')?.enabled]).toEqual([null, true]);
  doCharge(6);
  await game.run(4);
  expect(game.node('rightcard')!.text).toContain('剩余30天');
  const before = game.item(JADE);
  await game.tap('btnGet_left');
  await game.tap('btnGet_right');
  // Both shares together must bring 180 jade or more. Collecting also closes the left button and
  // takes the right card from 30 days to 29.
  expect(game.item(JADE) - before).toBeGreaterThanOrEqual(180);
  expect(game.node('btnGet_left')!.enabled).toBe(false);
  expect(game.node('rightcard')!.text).toContain('剩余29天');
  leave();
});

test('tabs lead to their pages, and the panel opens at the first of them again', async () => {
  const game = await play({ level: 40 });
  const seesCards = () => game.node('monthcardmodule') !== null;
  const open = async () => {
    await game.open('goodcharge/goodchargepanel');
    await game.run(1);
  };
  await open();
  const seen = [seesCards()];
  // The last one in view.
  await game.tap('goodchargetypeitem');
  await game.run(1);
  seen.push(seesCards());
  await game.tap('btnclose');
  await open();
  // The cards are in view at first, gone on the other tab and back after reopening, so the earlier
  // choice isn't kept.
  expect([...seen, seesCards()]).toEqual([true, false, true]);
});
