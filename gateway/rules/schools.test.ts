/*
 * Follows generals through their studies at the schools: gifts raise a player's standing, standing
 * pays for lessons, and lessons make a general stronger. The tests share a player with two
 * generals and a supply of gifts, and move the game clock forward by hand instead of waiting. The
 * balances they expect follow from a few rates: a gift adds 20 to isp, a point of study costs 10
 * of it and lasts five minutes.
 */
import { expect, it } from 'vitest';
import { ITEMID_PRESTIGE, ITEMID_SHELL_MONEY, ITEMID_WENMO_VALUE, TASK_TYPE_MAIN, type TGeneralDb } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { release } from '../player/duties';
import { tasksOf } from '../player/tasks';
import { byKey, num } from '../store/tables';

const MINUTES = 60;
/** The task of the main line that sends two generals to study. */
const TEA = 27;
/**
 * Seconds for one point of study, so a lesson of 4 points lasts 1200.
 */
const STUDY = 5 * MINUTES;

/** Somebody whom four schools let in, with gifts for them. */
function scholar() {
  const game = play({ level: 30, chapter: 5, items: { [ITEMID_PRESTIGE]: 500, [ITEMID_SHELL_MONEY]: 1000, 20006: 1, 20003: 1 } });
  // Only the instance numbers are passed on, so each test reads the general's present state from
  // the game.
  const [first, second] = Object.values(game.player.login.mallgeneral) as [TGeneralDb, TGeneralDb];
  return { game, first: first.igeneralinsid, second: second.igeneralinsid };
}
const give = (game: ReturnType<typeof play>, isect: number, iitemnum: number) =>
  game.do('CMD_UPGRADE_SECT_PRESTIGE', { isect, iitemnum });

it('gifts raise prestige, which opens one book after the other', () => {
  const { game } = scholar();
  const learn = (iesotericaid: number) => game.send('CMD_STUDY_ESOTERICA', { isect: 1, iesotericaid }).code;
  expect(learn(5101)).toBe(codeOf('RET_INVALIDPARAM'));
  // The first gift is never without consequences.
  expect(give(game, 1, 5).vtrigsectevent).toHaveLength(1);
  // Five gifts at 20 each raise the lasting prestige and the spendable isp alike.
  expect(game.player.login.msectdb[1]).toMatchObject({ iprestige: 100, isp: 100 });
  // The calls run in order: the second is refused only because the first has succeeded, and 100
  // prestige isn't enough for 5102.
  expect([learn(5101), learn(5101), learn(5102), learn(5201)]).toEqual([
    0,
    codeOf('ALREADY_TAKEN'),
    codeOf('RET_INVALIDPARAM'),
    codeOf('RET_INVALIDPARAM'),
  ]);
  expect(game.player.login.mesotericadb[5101]).toMatchObject({ iesotericaid: 5101, shlvl: 1 });
  expect(game.send('CMD_UPGRADE_SECT_PRESTIGE', { isect: 8, iitemnum: 1 }).code).toBe(codeOf('LEVEL_TOO_LOW'));
  expect(game.send('CMD_UPGRADE_SECT_PRESTIGE', { isect: 1, iitemnum: -3 }).code).toBe(codeOf('RET_INVALIDPARAM'));
});

it('a lesson takes its time, makes the general stronger and counts for tasks', () => {
  const { game, first: igeneralinsid, second } = scholar();
  give(game, 1, 10);
  const before = game.player.general(igeneralinsid).iscore;
  const { stsectstudydb } = game.do('CMD_SEND_GENERAL_SECT', { isect: 1, igeneralinsid, iaddsp: 4 });
  expect(stsectstudydb).toMatchObject({ icursect: 1, iaddsp: 4, icompletetime: game.player.now + 4 * STUDY });
  // Ten gifts made 200, and 4 points at 10 each leave 160. The general is entered both as the one
  // studying now and as a member.
  expect(game.player.login.msectdb[1]).toMatchObject({ isp: 160, icurgeneral: igeneralinsid, vgeneral: [igeneralinsid] });
  // The second general is free himself; it is the school that teaches one at a time.
  expect(game.send('CMD_SEND_GENERAL_SECT', { isect: 1, igeneralinsid: second, iaddsp: 1 }).code).toBe(codeOf('GENERAL_BUSY'));

  const come = (icost: number) => game.send('CMD_COMPLETE_GENERAL_SECT', { isect: 1, igeneralinsid, icost });
  expect(come(0).code, 'too early for nothing').toBe(codeOf('RET_INVALIDPARAM'));
  game.wait(4 * STUDY);
  const { stgeneraldb } = come(0).reply;
  // The points are booked under the school's number only on his return, and the fields of the
  // running lesson go back to 0.
  expect(stgeneraldb!.stsectstudydb).toMatchObject({ msectsp: { 1: 4 }, icursect: 0, icompletetime: 0 });
  expect(stgeneraldb!.iscore).toBeGreaterThan(before);
  expect(come(0).code).toBe(codeOf('RET_INVALIDPARAM'));
  expect(tasksOf(game.player, TASK_TYPE_MAIN)!.mtasklist[TEA].icurcount).toBe(1);
  // Whoever leaves the player leaves the school as well.
  release(game.player, game.player.general(igeneralinsid));
  expect(game.player.login.msectdb[1].vgeneral).toEqual([]);
});

// An hour at 30 makes 120 seconds for each shell, and a rest just below or above one minute costs
// a single one.
it.each([
  [59, 1],
  [61, 1],
  [3600, 30],
])('with %i seconds to go he comes home at once for %i', (left, price) => {
  const { game, first: igeneralinsid } = scholar();
  give(game, 1, 100);
  game.do('CMD_SEND_GENERAL_SECT', { isect: 1, igeneralinsid, iaddsp: 15 });
  // Two seconds are let off.
  game.wait(15 * STUDY - left - 2);
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  // The offer of 99 is more than enough in each case, yet only the actual price is taken.
  game.do('CMD_COMPLETE_GENERAL_SECT', { isect: 1, igeneralinsid, icost: 99 });
  expect(jade - game.player.count(ITEMID_SHELL_MONEY)).toBe(price);
});

it('whoever gives up gets everything back, whoever leaves a school a half', () => {
  const { game, first: igeneralinsid } = scholar();
  give(game, 2, 10);
  const standing = () => game.player.login.msectdb[2];
  game.do('CMD_SEND_GENERAL_SECT', { isect: 2, igeneralinsid, iaddsp: 6 });
  game.do('CMD_CANCEL_GENERAL_SECT', { isect: 2, igeneralinsid });
  // The 60 paid for six points are back, and he is no longer a member.
  expect(standing()).toMatchObject({ isp: 200, icurgeneral: 0, vgeneral: [] });

  game.do('CMD_SEND_GENERAL_SECT', { isect: 2, igeneralinsid, iaddsp: 6 });
  expect(game.send('CMD_QUIT_GENERAL_SECT', { isect: 2, igeneralinsid }).code).toBe(codeOf('GENERAL_BUSY'));
  game.wait(6 * STUDY);
  game.do('CMD_COMPLETE_GENERAL_SECT', { isect: 2, igeneralinsid });
  const [strong, jade] = [game.player.general(igeneralinsid).iscore, game.player.count(ITEMID_SHELL_MONEY)];
  game.do('CMD_QUIT_GENERAL_SECT', { isect: 2, igeneralinsid });
  // Of the 200, six points took 60, and half of that comes back: 140 + 30 = 170.
  expect(standing()).toMatchObject({ isp: 170, vgeneral: [] });
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(jade - 12);
  expect(game.player.general(igeneralinsid).iscore).toBeLessThan(strong);
});

it('nobody learns more than half of his gift in one school, or in more than three of them', () => {
  const { game, first: igeneralinsid } = scholar();
  const study = (isect: number, iaddsp: number) => {
    const { code } = game.send('CMD_SEND_GENERAL_SECT', { isect, igeneralinsid, iaddsp });
    // A high offer brings him home at once, so the clock needn't be moved between lessons.
    if (!code) game.do('CMD_COMPLETE_GENERAL_SECT', { isect, igeneralinsid, icost: 10_000 });
    return code;
  };
  for (const isect of [1, 2, 3, 4]) give(game, isect, 100);
  // The limit per school is reported even though 1000 points would also cost far more than the
  // 2000 isp in hand.
  expect(study(1, 1000)).toBe(codeOf('HIGHEST'));
  // The fourth school is refused, but the first still takes him, because he already counts as one
  // of its pupils.
  expect([study(1, 5), study(2, 5), study(3, 5), study(4, 5), study(1, 5)]).toEqual([0, 0, 0, codeOf('SCHOOLS_FULL'), 0]);
  const general = game.player.general(igeneralinsid);
  // After the lessons he has 10, 5 and 5 points. Setting the second to the maximum less 15 brings
  // the sum to exactly the maximum, so one more point anywhere is too many.
  general.stsectstudydb!.msectsp[2] = num(byKey('t_general_base').get(general.iid)?.max_sp) - 15;
  expect(study(3, 1)).toBe(codeOf('LEARNT_ALL'));
});

it('stories are answered one after the other, each answer once', () => {
  const { game } = scholar();
  const [ieventid] = give(game, 3, 1).vtrigsectevent as [number];
  const answer = (ieventtype: number, id = ieventid) =>
    game.send('CMD_DEAL_SECT_EVENT', { ieventid: id, ieventtype, isectid: 3 });
  // Neither an unsuitable answer nor a different story's number uses up the waiting story, which
  // can still be answered below.
  expect([answer(2).code, answer(0, 801).code]).toEqual([codeOf('RET_INVALIDPARAM'), codeOf('RET_INVALIDPARAM')]);
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  const { code, reply } = answer(1);
  expect([code, reply.vawardlist.length, jade - game.player.count(ITEMID_SHELL_MONEY)]).toEqual([0, 1, 10]);
  // A story leaves the profile once it is answered, so the same answer finds nothing the second
  // time.
  expect([answer(1).code, game.player.profile.vsectevent]).toEqual([codeOf('RET_INVALIDPARAM'), []]);
});

it('lamp flowers that are won elsewhere go where the player is known best', () => {
  const { game } = scholar();
  give(game, 3, 2);
  game.player.award(ITEMID_WENMO_VALUE, 30);
  // Two gifts made 40 at the only school that has received any, and the 30 won are added there.
  expect(game.player.login.msectdb[3].isp).toBe(70);
});
