/*
 * Plays the gift panel in a simulated game and checks it by its labels, the player's items and its
 * toasts. The tests cover the daily counts and their renewal, the level lock, purchases that fail,
 * and taps that outrun the answers.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { ITEMID_MONEY, ITEMID_SHELL_MONEY } from '../../proto';

const PANEL = 'goldfinger/goldfingerpanel';
/**
 * Relies on the full-width colon that the panel writes between the word and the number.
 */
const leftOf = (game: Awaited<ReturnType<typeof play>>, slot: number) => Number(game.node(`left${slot}`)!.text.split('：')[1]);

test('the first gift is free, the others cost jade, and each only so often until the next day', async () => {
  const game = await play({ level: 20, items: { [ITEMID_SHELL_MONEY]: 50 } });
  await game.open(PANEL);
  const [money, free] = [game.item(ITEMID_MONEY), leftOf(game, 1)];
  const amount = Number(game.node('count1')!.text);
  for (let i = 0; i < free; i++) await game.tap('btnBuy1');
  expect([game.item(ITEMID_MONEY) - money, leftOf(game, 1)]).toEqual([free * amount, 0]);
  // The free gift is used up, so this tap must add no coins; the second gift then takes 20 of the
  // 50 jade.
  await game.tap('btnBuy1');
  await game.tap('btnBuy2');
  expect([game.item(ITEMID_MONEY) - money, game.item(ITEMID_SHELL_MONEY)]).toEqual([
    free * amount + Number(game.node('count2')!.text),
    30,
  ]);
  await game.tap('btnBuy4');
  expect(game.item(ITEMID_SHELL_MONEY)).toBe(30);

  game.ahead(getProfileDb()!.stdotmorehanddb!.ilastdotmorehandtime);
  // The first pass still expects 0; a second later the full count must be back, and the third pass
  // shows that it stays.
  for (let second = 0; second < 3; second++) {
    await game.run(0.5);
    expect(leftOf(game, 1)).toBe(second < 1 ? 0 : free);
    game.later(1);
  }
});

test('the last gift is locked for beginners, also for whoever asks the server directly', async () => {
  const game = await play({ level: 5, items: { [ITEMID_SHELL_MONEY]: 500 } });
  await game.open(PANEL);
  expect([game.node('btnBuy4'), game.node('unlocktip')!.text]).toEqual([null, '15级开启']);
  const { reqDotmoreHand } = await import('../../net/requestprotocol');
  const { OP_BUY } = await import('../../proto');
  // Sent past the panel, whose button is hidden; the unchanged jade shows that the refusal doesn't
  // depend on the button.
  reqDotmoreHand(OP_BUY, 4);
  await game.run(0.5);
  expect(game.item(ITEMID_SHELL_MONEY)).toBe(500);
});

test('whoever has too little jade, or no line, still has every purchase left', async () => {
  const game = await play({ level: 20, items: { [ITEMID_SHELL_MONEY]: 10 } });
  await game.open(PANEL);
  const left = leftOf(game, 2);
  // With 10 jade none of these can be paid. If failures were counted, the one paid purchase at the
  // end would not leave exactly one less.
  for (let i = 1; i < left; i++) await game.tap('btnBuy2');
  await game.offline(async () => {
    await game.tap('btnBuy2');
    await game.run(11);
  });
  game.gateway.everyone(1)[0].award(ITEMID_SHELL_MONEY, 100);
  await game.tap('btnBuy2');
  expect(leftOf(game, 2)).toBe(left - 1);
});

test('whoever taps faster than the answers come hears that it is the end only when it is', async () => {
  const game = await play({ level: 20, items: { [ITEMID_SHELL_MONEY]: 500 } });
  await game.open(PANEL);
  const told: boolean[] = [];
  // While the answer is held back, three taps may count as one purchase only. The toast is due
  // just in the last round, when one is left and already asked for.
  for (let left = leftOf(game, 2); left > 0; left--) {
    await game.slow(async () => {
      for (let i = 0; i < 3; i++) await game.tap('btnBuy2');
      told.push(game.toast().includes(getTips('goldfingerlimittips')));
    });
    expect(leftOf(game, 2)).toBe(left - 1);
  }
  expect(told).toEqual([...told.slice(1).fill(false), true]);
});
