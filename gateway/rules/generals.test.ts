/*
 * Plays the general commands through a game client and checks both the reply codes and what the
 * player still holds. The cases cover calling generals with keepsakes, counting those calls, and
 * washing, including that refused requests cost nothing.
 */
import { expect, test } from 'vitest';
import { ITEMID_GENERAL_PULP_WASHING, KPI_ACTIVE_SSR } from '../../src/proto';
import { play } from '../doors/client';

/**
 * The ids differ by 60,000, the offset by which a general's keepsake is found.
 */
const [GENERAL, KEEPSAKE] = [20_031, 80_031];

test('whoever asks for more generals than his keepsakes or his camp allow loses none of them', () => {
  const game = play({ level: 40, items: { [KEEPSAKE]: 50_000 } });
  const call = (icomposenums: number) => game.send('CMD_COMPOSE_GENERAL', { igeneralid: GENERAL, icomposenums }).code === 0;
  const free = game.player.freeGrids();
  // The calls run before the count is read, so 50,000 proves that neither refusal took keepsakes.
  expect([call(-1), call(free + 1), game.player.count(KEEPSAKE)]).toEqual([false, false, 50_000]);
  expect([call(free), game.player.freeGrids(), call(1)]).toEqual([true, 0, false]);
});

test('whoever comes by his keepsakes counts as called, one or several, in the camp and in the bag', () => {
  const game = play({ level: 40, items: { [KEEPSAKE]: 50_000 } });
  const called = () => game.player.profile.stkpidb!.mstkpiactivedb[KPI_ACTIVE_SSR].icurcount;
  game.send('CMD_COMPOSE_GENERAL', { igeneralid: GENERAL });
  game.send('CMD_COMPOSE_GENERAL', { igeneralid: GENERAL, icomposenums: 2 });
  // The first call names no number and counts as one: 1 + 2 = 3, and two more from the bag make 5.
  expect(called()).toBe(3);
  game.send('CMD_COMPOSE_ITEM', { isrcid: KEEPSAKE, igoalnum: 2 });
  expect(called()).toBe(5);
});

test('gifts are dealt anew only from the level on that allows it', () => {
  for (const level of [10, 40]) {
    const game = play({ level, items: { [GENERAL]: 1, [ITEMID_GENERAL_PULP_WASHING]: 5 } });
    const { igeneralinsid } = Object.values(game.player.login.mallgeneral).find(({ iid }) => iid === GENERAL)!;
    const { code } = game.send('CMD_GENERAL_PULP_WASHING', { igeneralinsid, bhigh: false });
    expect([code === 0, game.player.count(ITEMID_GENERAL_PULP_WASHING)]).toEqual(level > 10 ? [true, 4] : [false, 5]);
    // The better wash asks for both kinds, and takes neither without the other.
    expect(game.send('CMD_GENERAL_PULP_WASHING', { igeneralinsid, bhigh: true }).code).not.toBe(0);
    expect(game.player.count(ITEMID_GENERAL_PULP_WASHING)).toBe(level > 10 ? 4 : 5);
  }
});
