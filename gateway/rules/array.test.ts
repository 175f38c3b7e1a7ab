/*
 * Plays the array of generals through a simulated client, from taking a seat to the level cap. The
 * helper prepares a player who owns plenty of everything and a pupil at level 5, and hands back
 * functions that read the live state and send the commands. The tests lean on that gap between the
 * pupil's own level and the one the array lends him. Rests between guests are passed by moving the
 * game's clock.
 */
import { expect, test } from 'vitest';
import {
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_CDTIME,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_SACRIFICEMATRIX,
  ITEMID_SHELL_MONEY,
} from '../../src/proto';
import { codeOf } from '../commands';
import { commonNumber } from '../conf/common';
import { play } from '../doors/client';
import { trainingOf } from '../player/refunds';
import { HOUR } from '../store/clock';

const GOLD = 20_005;
const THINGS = [ITEMID_GENERAL_EXP_STUFF, ITEMID_MONEY, ITEMID_GENERAL_CLASS_UP, ITEMID_SHELL_MONEY, ITEMID_SACRIFICEMATRIX];

/** Somebody with more golden generals than lamps, and one among them who has had little training. */
function master(level = 25) {
  const game = play({ level, items: { ...Object.fromEntries(THINGS.map((item) => [item, 1_000_000])), [GOLD]: 3 } });
  const pupil = Object.values(game.player.login.mallgeneral).findLast(({ iid }) => iid === GOLD)!.igeneralinsid;
  // Set by hand far below the others, so that a lent level can be told from his own.
  game.player.login.mallgeneral[pupil].shlvl = 5;
  // Looked up anew at each call, so the checks see the state after the latest command; `array`
  // likewise reads nothing until it is asked.
  const general = () => game.player.login.mallgeneral[pupil];
  const array = () => game.player.login.stsacrificematrixdb!;
  const sit = () => game.do('CMD_SACRIFICEMATRIX_ADD_GENERAL', { igrididx: 1, igeneralinsid: pupil });
  const rise = (times: number) => {
    for (let i = 0; i < times; i++) game.do('CMD_SACRIFICEMATRIX_LV_UP', { iupsublvl: 1 });
  };
  return { game, pupil, general, array, sit, rise };
}

test('whoever sits in the array shares its level, and is himself again when he stands up', () => {
  const { game, pupil, general, array, sit, rise } = master();
  const cost = JSON.stringify(trainingOf(game.player, general()));
  sit();
  // While he sits, `shlvl` shows the lent level and `iresonancelvl` keeps his own 5, which goes
  // back to `shlvl` when he leaves.
  expect(general()).toMatchObject({ shlvl: 25, iresonancelvl: 5 });
  // In the array his level is lent: the cost of his own training stays the same.
  expect(JSON.stringify(trainingOf(game.player, general()))).toBe(cost);
  expect(game.send('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid: pupil }).code).toBe(codeOf('GENERAL_BUSY'));
  expect(game.send('CMD_GENERAL_DISMISS', { vgeneralinsid: [pupil] }).code).toBe(codeOf('GENERAL_BUSY'));

  const before = general().iscore;
  rise(10);
  // Ten steps make one level: nine raise `icursublvl` to 9, and the tenth turns it into level 2
  // with 0 steps.
  expect([array().stfamatrixdb, general().iscore > before]).toMatchObject([{ icurlvl: 2, icursublvl: 0 }, true]);
  // Everybody in the array gets the level of its least trained general.
  for (const { igeneralinsid } of array().vsacrificegrid) game.do('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid });
  expect(general().shlvl).toBe(30);

  const strong = general().iscore;
  game.do('CMD_SACRIFICEMATRIX_DEL_GENERAL', { igrididx: 1 });
  expect(general()).toMatchObject({ shlvl: 5, iresonancelvl: 0 });
  expect(general().iscore).toBeLessThan(strong / 2);
});

test('lamps have no seat, a seat rests after its guest, and rest and locks can be bought off', () => {
  const { game, pupil, array, sit } = master();
  sit();
  const lamp = array().vsacrificegrid[0].igeneralinsid;
  // A lamp already stands in `vsacrificegrid`, so it is refused as busy although seat 2 itself is
  // free.
  expect(game.send('CMD_SACRIFICEMATRIX_ADD_GENERAL', { igrididx: 2, igeneralinsid: lamp }).code).toBe(codeOf('GENERAL_BUSY'));
  game.do('CMD_SACRIFICEMATRIX_DEL_GENERAL', { igrididx: 1 });
  const again = () => game.send('CMD_SACRIFICEMATRIX_ADD_GENERAL', { igrididx: 1, igeneralinsid: pupil }).code;
  expect(again()).toBe(codeOf('RET_INVALIDPARAM'));
  game.do('CMD_SACRIFICEMATRIX_GRID_DELCD', { igrididx: 1 });
  sit();
  game.do('CMD_SACRIFICEMATRIX_DEL_GENERAL', { igrididx: 1 });
  // Waiting exactly as long as the rest lasts is enough, because a seat is refused only while its
  // lock lies later than now.
  game.wait(commonNumber(COMMCONF_SACRIFICEMATRIX_POOL_GRID_CDTIME) * HOUR);
  expect(again()).toBe(0);

  // Seats are counted from 1 in commands, hence the 1 added to the index. The one behind the first
  // locked seat is refused, as they open in order.
  const locked = array().vresonancegrid.findIndex(({ block }) => block) + 1;
  expect(game.send('CMD_SACRIFICEMATRIX_UNLOCK_GRID', { igrididx: locked + 1 }).code).toBe(codeOf('RET_INVALIDPARAM'));
  const owned = () => [ITEMID_SACRIFICEMATRIX, ITEMID_SHELL_MONEY].map((item) => game.player.count(item));
  const [wicks, jade] = owned() as [number, number];
  game.do('CMD_SACRIFICEMATRIX_UNLOCK_GRID', { igrididx: locked });
  // With enough wicks only those are spent, and the jade stays untouched.
  expect(owned()).toEqual([wicks - 10, jade]);
});

test('the array rises as far as the player and his collection let it', () => {
  const { game, array, rise } = master();
  // Ninety steps are nine levels, from 1 to 10, where the cap stops the next step.
  rise(90);
  expect([array().stfamatrixdb!.icurlvl, game.send('CMD_SACRIFICEMATRIX_LV_UP', { iupsublvl: 1 }).code]).toEqual([
    ...[10, codeOf('ARRAY_CAPPED')],
  ]);
  // A higher player level lifts the cap to 11 without any further command, and ten more steps
  // reach it.
  game.player.profile.shlvl = 27;
  rise(10);
  expect(array().stfamatrixdb).toMatchObject({ icurlvl: 11, icanmaxlvl: 11 });
});

// Level 24 is one short of the 25 that the other tests start with.
test('it is closed to the young', () => {
  expect(master(24).game.send('CMD_SACRIFICEMATRIX_LV_UP', { iupsublvl: 1 }).code).toBe(codeOf('LEVEL_TOO_LOW'));
});
