/*
 * Plays the equipment commands through a game client and checks their effects on pieces, generals,
 * goods and task counts. A game starts with a chosen level and items, pieces are put on a general
 * or named as material, and the tests compare the player's state before and after. Refusals are
 * read as codes from `send`, while successful steps go through `do`. Several tests depend on the
 * order of their steps, because a later count is measured against what an earlier command left
 * behind.
 */
import { expect, it } from 'vitest';
import { ITEMID_LVL_EXP_EQUIPMENT, ITEMID_MONEY, type TCostInfo } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { Deed, whenDone } from '../player/deeds';

/**
 * One piece each of 40181 to 40186, which together make up a whole suit.
 */
const suit = Object.fromEntries([1, 2, 3, 4, 5, 6].map((place) => [40180 + place, 1]));
const rich = { [ITEMID_MONEY]: 50_000_000, [ITEMID_LVL_EXP_EQUIPMENT]: 1_000_000 };

/**
 * Commands name pieces by `iuniqid` alone, so the cast stands in for the other cost fields.
 */
const named = (...pieces: readonly { iuniqid: number }[]) => pieces.map(({ iuniqid }) => ({ iuniqid }) as TCostInfo);

it('suits and masters strengthen whoever wears them, and leave with them', () => {
  const game = play({ level: 40, items: { ...rich, ...suit } });
  const [general] = Object.values(game.player.login.mallgeneral);
  const { igeneralinsid } = general!;
  // The score before anything is worn; the last check must come back to exactly this number.
  const naked = general!.iscore;
  const pieces = game.player.equipment();
  const wear = (...some: typeof pieces) =>
    game.do('CMD_SET_EQUIPMENT', { igeneralinsid, vcostuniqid: named(...some) }).stgeneraldb!;
  // The key is 1000 times the suit plus the pieces needed: suit 18 with two worn gives 18002, and
  // nothing yet for four.
  expect(Object.keys(wear(pieces[0], pieces[1]).msuit)).toEqual(['18002']);
  const whole = wear(...pieces.slice(2));
  expect(Object.keys(whole.msuit)).toEqual(['18002', '18004', '18006']);
  // Fresh pieces reach no level threshold, hence 0, but their lowest class already passes five
  // rows of the master table.
  expect([whole.shmasteruplvl, whole.shmasterclasslvl]).toEqual([0, 5]);
  // Two pieces raise the critical hits by 16 %, the whole suit does it twice.
  expect(whole.stbasepkattrrate!.icritical).toBeGreaterThanOrEqual(3200);
  // With `ipos` 7 the command hardens everything worn, and `iuniqid` then carries the general's
  // number instead of a piece's.
  game.do('CMD_UP_LVL_EQUIPMENT', { ipos: 7, iuniqid: igeneralinsid });
  const hardened = game.player.general(igeneralinsid);
  expect(hardened.shmasteruplvl).toBeGreaterThan(0);
  const bare = game.do('CMD_CANCEL_EQUIPMENT', { igeneralinsid, vcostuniqid: named(...pieces) }).stgeneraldb!;
  expect(bare).toMatchObject({ iscore: naked, msuit: {}, shmasteruplvl: 0, shmasterclasslvl: 0 });
});

it.each([
  ['worn', 'RET_INVALIDPARAM'],
  ['locked', 'RET_EQUIP_LOCK'],
  ['named twice', 'RET_INVALIDPARAM'],
  ['itself', 'RET_INVALIDPARAM'],
] as const)('%s: no material, and nothing is lost', (why, reason) => {
  const game = play({ level: 40, items: { ...rich, 40021: 5 } });
  const [target, one, two] = game.player.equipment();
  const [general] = Object.values(game.player.login.mallgeneral);
  if (why === 'worn') {
    game.do('CMD_SET_EQUIPMENT', { igeneralinsid: general!.igeneralinsid, vcostuniqid: named(two!) });
  }
  if (why === 'locked') game.do('CMD_LOCK_EQUIPMENT', { iuniqid: two!.iuniqid, blockup: true });
  // `one` is good material in every case, so the refusal must come from the second name.
  const material = named(one!, why === 'named twice' ? one! : why === 'itself' ? target! : two!);
  const state = () => [game.player.equipment().length, game.player.count(ITEMID_MONEY)];
  const before = state();
  for (const command of ['CMD_UP_LVL_EQUIPMENT', 'CMD_UP_CLASS_EQUIPMENT', 'CMD_UP_STAR_EQUIPMENT'] as const) {
    // The check of the material comes before any charge or removal in the three commands, which is
    // why the count of pieces and the money stay equal below.
    expect(game.send(command, { ipos: 1, iuniqid: target!.iuniqid, vcostuniqid: material }).code).toBe(codeOf(reason));
  }
  expect(state()).toEqual(before);
});

it('classes open attributes, and what went into the material comes back', () => {
  const game = play({ level: 40, items: { ...rich, 40025: 4 } });
  const [boots, ...others] = game.player.equipment();
  // Looks the piece up anew at each call, so every check reads what the player holds at that
  // moment.
  const lines = () => game.player.equipment().find(({ iuniqid }) => iuniqid === boots!.iuniqid)!;
  // Two main attributes, one line of its class, and the share for its profession.
  expect([lines().iclasslvl, lines().vattr.length]).toEqual([2, 4]);
  // Trains the piece that is used up next, so that it holds experience to give back. The books are
  // counted after this payment, and any rise must come from the class command.
  game.do('CMD_UP_LVL_EQUIPMENT', { ipos: 5, iuniqid: others[0].iuniqid });
  const books = game.player.count(ITEMID_LVL_EXP_EQUIPMENT);
  game.do('CMD_UP_CLASS_EQUIPMENT', { ipos: 5, iuniqid: boots!.iuniqid, vcostuniqid: named(...others.slice(0, 2)) });
  expect([lines().iclasslvl, lines().vattr.length]).toEqual([3, 5]);
  expect(game.player.count(ITEMID_LVL_EXP_EQUIPMENT)).toBeGreaterThan(books);
});

it('a level counts for the tasks, whether it is tapped or comes with all others', () => {
  let counted = 0;
  // Adds up `times` rather than calls, because hardening all at once reports several levels of a
  // piece in one deed.
  whenDone((_player, deed, times) => {
    if (deed === Deed.strengthen) counted += times;
  });
  const game = play({ level: 40, items: { ...rich, 40025: 1 } });
  const [boots] = game.player.equipment();
  const [general] = Object.values(game.player.login.mallgeneral);
  const { igeneralinsid } = general!;
  const before = boots!.ilvl;
  const bare = game.send('CMD_UP_LVL_EQUIPMENT', { ipos: 7, iuniqid: igeneralinsid });
  expect(bare.code).toBe(codeOf('NOTHING_WORN'));
  game.do('CMD_SET_EQUIPMENT', { igeneralinsid, vcostuniqid: named(boots!) });
  game.do('CMD_UP_LVL_EQUIPMENT', { ipos: 5, iuniqid: boots!.iuniqid });
  expect(counted).toBe(1);
  game.do('CMD_UP_LVL_EQUIPMENT', { ipos: 7, iuniqid: igeneralinsid });
  const { ilvl } = game.player.equipment().find(({ iuniqid }) => iuniqid === boots!.iuniqid)!;
  // One tap gave the first level, so more than 2 means that the one command for all raised the
  // boots at least twice.
  expect(counted).toBeGreaterThan(2);
  expect(counted).toBe(ilvl - before);
});

it('pieces from before the tables changed count anew when their owner comes back', () => {
  const game = play({ level: 40, items: { ...rich, ...suit } });
  const [{ igeneralinsid }] = Object.values(game.player.login.mallgeneral);
  game.do('CMD_SET_EQUIPMENT', { igeneralinsid, vcostuniqid: named(...game.player.equipment()) });
  game.do('CMD_UP_LVL_EQUIPMENT', { ipos: 7, iuniqid: igeneralinsid });
  // The clone keeps the snapshot apart from the live objects, which are altered below.
  const state = () => structuredClone([game.player.equipment(), game.player.general(igeneralinsid)]);
  const now = state();
  // Makes stale values by hand: each piece is 10 short in its first attribute and the general 50
  // short in his score. Entering the game must restore both.
  for (const piece of game.player.equipment()) piece.vattr[0].ivalue -= 10;
  game.player.general(igeneralinsid).iscore -= 50;
  game.do('CMD_ENTER_GAME', { suin: game.uin });
  expect(state()).toEqual(now);
});
