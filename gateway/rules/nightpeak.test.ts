/*
 * Plays the night peak through a test client, sending the same commands as a player and comparing
 * replies, purses and stored records. Most cases choose a champion with enter, push the record to
 * an interesting grade with place, and then fight whoever the last reply named. Strength is set to
 * an extreme beforehand, so the outcome of a battle is known. One table calls climb directly,
 * without a game, and the last case compares two separate games to show that the neighbours'
 * progress is reproducible.
 */
import { expect, it } from 'vitest';
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_INIT,
  type create,
  HOT_DATA_GRADE_LVL,
  HOT_DATA_NICK,
  HOT_DATA_NIGHT_PEAK_WIN_STATUS,
  ITEMID_NIGHT_PEAK,
  ITEMID_SHELL_MONEY,
  PK_RET_FAIL,
  PK_RET_NOTOVER,
  PK_RET_WIN,
  RET_PK_OVER,
  SCORE_RANK_ALTAR,
  SCORE_RANK_WINNING_STREAK,
  SHOP_PRICETYPE_NIGHT_PEAK,
  type THotDataInfo,
  type TNightPeakRoleInfoSchema,
} from '../../src/proto';
import { codeOf } from '../commands';
import { type Climber, climb, rivalsIn, seasonAt } from '../contests/nightpeak';
import { type Client, play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY } from '../store/clock';
import { records } from '../store/records';
import { keyOf } from '../world/people';

type Role = ReturnType<typeof roleOf>;
/**
 * Reads the stored record itself, without the daily refresh that a command does. The record has to
 * exist, so a command of the night peak must have run for this player before roleOf or place is
 * used.
 */
const roleOf = (game: Client) =>
  records<{ role: ReturnType<typeof create<typeof TNightPeakRoleInfoSchema>> }>('nightpeak').get(game.gateway, game.player.key)!
    .role;
/** Sets where somebody stands. */
const place = (game: Client, values: Partial<Role>) => game.gateway.ledger.run(() => Object.assign(roleOf(game), values));

/** The strongest general, so strong that he wins or so weak that he loses. */
function enter(game: Client, attack = 1): THotDataInfo[] {
  // The general is changed in place, so the new strength lasts for the whole case. With WEAK,
  // attack becomes 0 while health is kept at 1, because a fighter should still stand on the stage
  // to lose.
  const general = Object.values(game.player.login.mallgeneral).sort((a, b) => b.iscore - a.iscore)[0];
  const attributes = general.stpkattr!;
  Object.assign(attributes, { iattack: attributes.iattack * attack, ihp: Math.max(1, attributes.ihp * attack) });
  return game.do('CMD_NIGHT_PEAK_SEL_GENERAL', { igeneralinsid: general.igeneralinsid }).vmatchinfo;
}
/**
 * Fights the first of the list only. In a bout, pass a list of one to pick somebody else, as in
 * [foes[at]].
 */
const fight = (game: Client, [foe]: readonly THotDataInfo[]) =>
  game.do('CMD_NIGHT_PEAK_PK', { ipaszoneid: foe!.izoneid, spasuin: foe!.suin });

const STRONG = 1000;
const WEAK = 0;

it('a victory brings a star, coins and an award of the day; foes are whoever was drawn', () => {
  const game = play({ level: 40 });
  expect(game.do('CMD_NIGHT_PEAK_GET_ROLE_INFO').stroleinfo).toMatchObject({ igradelvl: 1, igeneralinsid: 0, igroupid: 1 });
  const foes = enter(game, STRONG);
  expect(foes).toHaveLength(1);
  // This key isn't among the drawn foes, so the fight is refused before one of the day's fights is
  // taken. The refusal carries the current foes, which lets the client correct its list.
  const stranger = game.send('CMD_NIGHT_PEAK_PK', { ipaszoneid: 1, spasuin: '5' });
  expect([stranger.code, stranger.reply.vmatchinfo]).toEqual([RET_PK_OVER, foes]);

  const before = JSON.stringify(game.player.login.mallgeneral);
  const { stroleinfo, streport, vmatchinfo } = fight(game, foes);
  // What the season lends stays on the stage.
  expect(JSON.stringify(game.player.login.mallgeneral)).toBe(before);
  expect(streport).toMatchObject({ istarnum: 1, igradelvlold: 1, igradelvlnew: 1, ipkret: PK_RET_NOTOVER });
  expect(stroleinfo).toMatchObject({ istarnum: 1, ifreetimes: 7, idaywinnums: 1, icurwinmax: 1, mdayawardstatus: { 1: 0 } });
  // The foe just fought is noted as met before the next one is drawn, so the same card can't come
  // twice in a row.
  expect(keyOf(vmatchinfo[0])).not.toBe(keyOf(foes[0]));
  const coins = game.player.count(ITEMID_NIGHT_PEAK);
  game.do('CMD_NIGHT_PEAK_GET_DAY_AWARD', { iclass: 1 });
  // The first 20 coins come from the fight, the other 20 from the box for one victory.
  expect([coins, game.player.count(ITEMID_NIGHT_PEAK)]).toEqual([20, 40]);
  // Class 0 has no box, class 1 has just been emptied, and classes 2 and 9 were never opened by a
  // single victory.
  for (const iclass of [0, 1, 2, 9]) expect(game.send('CMD_NIGHT_PEAK_GET_DAY_AWARD', { iclass }).code).not.toBe(0);
});

it('the market keeps its best for those who have climbed', () => {
  const game = play({ level: 40, items: { [ITEMID_NIGHT_PEAK]: 1000 } });
  const goods = { isaleid: 1804, ibuynum: 1, ipricetype: SHOP_PRICETYPE_NIGHT_PEAK };
  enter(game);
  expect(game.send('CMD_BUY_SALE_ITEM', goods).code).not.toBe(0);
  // The purse is the same in both attempts and only the grade changes between them, so the first
  // refusal can't be due to the price.
  place(game, { igradelvl: 9 });
  game.do('CMD_BUY_SALE_ITEM', goods);
  expect(game.player.count(ITEMID_NIGHT_PEAK)).toBeLessThan(1000);
});

it('a day has one champion and eight fights; more are bought, each for more', () => {
  const game = play({ level: 40, items: { [ITEMID_SHELL_MONEY]: 100 } });
  let foes = enter(game, WEAK);
  const again = { igeneralinsid: roleOf(game).igeneralinsid };
  expect(game.send('CMD_NIGHT_PEAK_SEL_GENERAL', again).code).not.toBe(0);
  // Keys are gathered in a set, so a foe who came back within the day would make its size smaller
  // than 8.
  const met = new Set<string>();
  for (let i = 0; i < 8; i++) {
    met.add(`${foes[0].izoneid}_${foes[0].suin}`);
    foes = fight(game, foes).vmatchinfo;
  }
  expect(met.size).toBe(8);
  const next = { ipaszoneid: foes[0].izoneid, spasuin: foes[0].suin };
  // The ninth fight must leave no trace when refused. The rule counts ifreetimes down before it
  // refuses, yet two bought fights have to give exactly 2 below.
  expect(game.send('CMD_NIGHT_PEAK_PK', next).code).not.toBe(0);
  expect(game.send('CMD_NIGHT_PEAK_BUY_PK_TIMES', { itimes: -5 }).code).not.toBe(0);
  game.do('CMD_NIGHT_PEAK_BUY_PK_TIMES', { itimes: 1 });
  game.do('CMD_NIGHT_PEAK_BUY_PK_TIMES', { itimes: 1 });
  // Two purchases cost 50 of the 100 shells together.
  expect([game.player.count(ITEMID_SHELL_MONEY), roleOf(game).ifreetimes]).toEqual([50, 2]);
  fight(game, foes);
  // One bought fight is still unused here. The new day sets the number back to 8 instead of adding
  // to it, and also allows a champion to be chosen again.
  game.wait(DAY);
  expect(game.do('CMD_NIGHT_PEAK_GET_ROLE_INFO').stroleinfo).toMatchObject({ ifreetimes: 8, ipaytimes: 0, idaywinnums: 0 });
  game.do('CMD_NIGHT_PEAK_SEL_GENERAL', again);
});

// Each row gives the fields that differ from a beginner's, whether the fight was won, and the
// fields expected afterwards. In the last row, one victory at the altar adds 42 to a score of 10
// and leaves the stars at 0.
it.each<[string, Partial<Climber>, boolean, Partial<Climber>]>([
  ['a first star', {}, true, { igradelvl: 1, istarnum: 1 }],
  ['two for the third win in a row', { icurwinmax: 2 }, true, { igradelvl: 1, istarnum: 2, iwinmax: 3 }],
  ['the last star leads up, and what is over goes along', { istarnum: 2, icurwinmax: 4 }, true, { igradelvl: 2, istarnum: 1 }],
  ['beginners lose none', { istarnum: 2, icurwinmax: 4 }, false, { istarnum: 2, icurwinmax: 0 }],
  ['others do', { igradelvl: 6, istarnum: 2 }, false, { igradelvl: 6, istarnum: 1 }],
  ['nobody falls below a grade', { igradelvl: 6 }, false, { igradelvl: 6, istarnum: 0 }],
  ['a bout waits', { igradelvl: 9, istarnum: 3, icurwinmax: 4 }, true, { igradelvl: 9, istarnum: 4 }],
  ['the altar counts scores', { igradelvl: 23, ialtarscore: 10 }, true, { igradelvl: 23, istarnum: 0, ialtarscore: 52 }],
])('%s', (_, from, won, to) => {
  const who = { igradelvl: 1, istarnum: 0, icurwinmax: 0, iwinmax: 0, ialtarscore: 0, ...from };
  // The climber is changed in place, so the same object is compared afterwards, and only in the
  // fields that the row names.
  climb(who, won);
  expect(who).toMatchObject(to);
});

it.each([
  [STRONG, PK_RET_WIN, { igradelvl: 10, istarnum: 0 }],
  [WEAK, PK_RET_FAIL, { igradelvl: 9, istarnum: 3 }],
])('three of five decide a bout, which costs none of the day’s fights', (attack, outcome, end) => {
  const game = play({ level: 40 });
  enter(game, attack);
  // Four stars at grade 9 open a bout. The single foe drawn earlier no longer fits, so the next
  // command draws five, and the empty ifreetimes shows that a bout needs no free fight.
  place(game, { igradelvl: 9, istarnum: 4, ifreetimes: 0 });
  let foes = game.do('CMD_NIGHT_PEAK_GET_ROLE_INFO').vmatchinfo;
  expect(foes).toHaveLength(5);
  // The last and then the first foe are fought, since the order within a bout is free. The five
  // must stay in place until it is decided.
  for (const at of [4, 0]) {
    const { streport, vmatchinfo } = fight(game, [foes[at]]);
    expect(streport!.ipkret).toBe(PK_RET_NOTOVER);
    expect(vmatchinfo.map(({ suin }) => suin)).toEqual(foes.map(({ suin }) => suin));
    // The result of a fight is compared with the status on a card, which works because both number
    // victory and defeat alike.
    expect(vmatchinfo[at].mhotdata[HOT_DATA_NIGHT_PEAK_WIN_STATUS]).toBe(String(outcome));
    foes = vmatchinfo;
  }
  // Nobody is fought twice.
  expect(game.send('CMD_NIGHT_PEAK_PK', { ipaszoneid: foes[0].izoneid, spasuin: foes[0].suin }).code).toBe(RET_PK_OVER);
  // The third equal result decides the bout: victory leads to grade 10 without stars, defeat costs
  // one of the four. A single foe is drawn afterwards.
  const { streport, stroleinfo, vmatchinfo } = fight(game, [foes[2]]);
  expect(streport).toMatchObject({ ipkret: outcome, igradelvlold: 9, ioldlvlstar: 4 });
  expect(stroleinfo).toMatchObject({ ...end, ifreetimes: 0 });
  expect(vmatchinfo).toHaveLength(1);
});

it('players meet each other, each by the general that they have chosen', () => {
  const game = play({ level: 40 });
  const friend = game.another('阿月');
  enter(friend);
  place(friend, { igradelvl: 5 });
  enter(game, STRONG);
  // The empty list makes the next command draw again, now at the friend's grade. The friend had to
  // choose a champion first, because players without one are never drawn.
  place(game, { igradelvl: 5, ipower: roleOf(friend).ipower, vmatchinfo: [] });
  const { vmatchinfo } = game.do('CMD_NIGHT_PEAK_GET_ROLE_INFO');
  const [foe] = vmatchinfo;
  expect([foe!.mhotdata[HOT_DATA_NICK], foe!.mhotdata[HOT_DATA_GRADE_LVL]]).toEqual(['阿月', '5']);
  expect(fight(game, vmatchinfo).streport!.stpkreport!.shpkret).toBe(PK_RET_WIN);
  // Being attacked while away costs nothing.
  expect(friend.do('CMD_NIGHT_PEAK_GET_ROLE_INFO').stroleinfo!.igradelvl).toBe(5);
});

it('the season pays the altar by mail, remembers the first three, and lets everybody begin a little lower', () => {
  const game = play({ level: 40 });
  enter(game);
  place(game, { igradelvl: 23, ialtarscore: 1_000_000, iwinmax: 500, iwinnums: 9 });
  const ranking = (itype: number) => game.do('CMD_GET_SCORE_RANK', { itype, istart: 1, istop: 50 });
  expect(ranking(SCORE_RANK_ALTAR)).toMatchObject({ imyrank: 1, imyscore: 1_000_000 });
  expect(ranking(SCORE_RANK_WINNING_STREAK)).toMatchObject({ imyrank: 1, imyscore: 500 });
  expect(game.do('CMD_NIGHT_PEAK_GET_ROLE_INFO').stroleinfo).toMatchObject({ irankno: 1 });
  expect(game.send('CMD_NIGHT_PEAK_GET_SEASON_AWARD', {}).code).not.toBe(0);
  // The status is set by hand, as if the season's conditions had been met, since no fights are
  // played here.
  place(game, { iseasonawardstatus: AWARD_GET_STATUS_COMPLETED });
  const fetch = () => game.send('CMD_NIGHT_PEAK_GET_SEASON_AWARD', {});
  expect(fetch().reply.vawardlist).toMatchObject([{ iawardid: 1206, iawardnums: 1 }]);
  expect(fetch().code).toBe(codeOf('ALREADY_TAKEN'));
  // The award is made collectable once more, so that the season ends with it uncollected and has
  // to send it by letter.
  place(game, { iseasonawardstatus: AWARD_GET_STATUS_COMPLETED });

  // The hall of fame shows the last season, in which the player didn't take part.
  const heroes = () => game.do('CMD_NIGHT_PEAK_HALL_OF_FAME').vhotdata.map(({ mhotdata }) => mhotdata[HOT_DATA_NICK]);
  expect([heroes().length, heroes().includes('阿试')]).toEqual([3, false]);
  game.wait(14 * DAY);
  // Two letters name a grade: one for the place at the altar and one for the uncollected award.
  // Letters without a grade are dropped by the flatMap.
  const told = lettersOf(game.player).flatMap(({ stmsgtitle }) => stmsgtitle!.mparam.grade ?? []);
  expect(told).toEqual(['灯坛', '灯坛']);
  const { stroleinfo } = game.do('CMD_NIGHT_PEAK_GET_ROLE_INFO');
  // Grade 23 is carried over as 19, while scores and victories begin again at 0.
  expect(stroleinfo).toMatchObject({ igradelvl: 19, ialtarscore: 0, iwinnums: 0, iseasonawardstatus: AWARD_GET_STATUS_INIT });
  expect(heroes()[0]).toBe('阿试');
  const shells = game.player.count(ITEMID_SHELL_MONEY);
  game.do('CMD_NIGHT_PEAK_WORSHIP');
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(shells + 20);
  expect(game.send('CMD_NIGHT_PEAK_WORSHIP', {}).code).not.toBe(0);
});

it('neighbours climb while nobody looks, and are the same after a restart', () => {
  const grades = (game: Client) => rivalsIn(game.gateway, seasonAt(game.gateway.now())).map(({ igradelvl }) => igradelvl);
  // Two games with the same date stand in for one game before and after a restart. Equal grades
  // after five days mean that nothing depends on which process worked them out.
  const [watched, other] = [play({ date: '2026-03-02' }), play({ date: '2026-03-02' })];
  const before = grades(watched);
  for (const game of [watched, other]) game.wait(5 * DAY);
  expect(grades(watched)).toEqual(grades(other));
  expect(grades(watched)).not.toEqual(before);
});
