/*
 * Plays championship seasons through the client's commands, moving the clock with `wait` and
 * reading both replies and the player's stored record. `enter` brings a player with a team into a
 * fresh season; the small helpers then sign in, draw opponents and fight. Many tests write a score
 * straight into the record instead of earning it, and the next command derives the grade from it.
 * The first group covers grades decided by score, the second the ranked places of the legends, and
 * the last test the passage from one season to the next.
 */
import { describe, expect, it } from 'vitest';
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_NO_SKIP_PK,
  CAVE_SPRING_PK_RECORD,
  CHAMPION_CHG_TYPE_INHERIT_RANK,
  ITEMID_CHAMPIONSHIPS_PK,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  PK_RET_FAIL,
  PK_RET_WIN,
  RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT,
  RET_CHAMPIONSHIPS_RANK_CHG,
  RET_NOTENOUGHITEM,
  RET_OK,
  SCORE_RANK_CHAMPIONSHIPS_LEGEND,
  SCORE_RANK_CHAMPIONSHIPS_MASTER,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_HONOR,
  TChampionShipsRoleDbSchema,
} from '../../src/proto';
import { CHAMPIONSHIP_DAYS, LEGENDARY } from '../conf/championships';
import { FORGOTTEN_GIFTS } from '../conf/charges';
import { LEGEND, LEGENDS, MASTER, seasonAt } from '../contests/championships';
import { type Client, play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { tasksOf } from '../player/tasks';
import { DAY, HOUR } from '../store/clock';

const FIRST_VICTORY = 35;

/** Somebody with a team, so many seconds after a season has begun. */
function enter(after = 2 * DAY, settings: Parameters<typeof play>[0] = {}): Client {
  const game = play({ level: 60, chapter: 10, ...settings });
  // A season's successor begins one second after its `end`, so this always leaves the current
  // season and lands `after` seconds into the next. With the default of two days the third day is
  // just beginning, and other players have had time to sign in.
  game.wait(seasonAt(game.player.now).end + 1 + after - game.player.now);
  lineUp(game);
  return game;
}
function lineUp(game: Client): void {
  const best = Object.values(game.player.login.mallgeneral).sort((a, b) => b.iscore - a.iscore);
  const mindexidlist = Object.fromEntries(best.slice(0, 5).map(({ igeneralinsid }, i) => [i + 1, igeneralinsid]));
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype: LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK, mindexidlist });
}
/**
 * This is the live record, so tests can change it in place. Sign in first, usually with `info`:
 * signing in resets score, free fights and awards, and would wipe out anything written before.
 * After a change of score, grade and standings follow only with the next command that goes through
 * the record.
 */
const role = (game: Client) => game.player.record(TChampionShipsRoleDbSchema);
const info = (game: Client) => game.do('CMD_CHAMPIONSHIPS_INFO').stchampionshipsroledb!;
const refresh = (game: Client) => game.do('CMD_CHAMPIONSHIPS_REFRESH').vstmatchinfo;
/**
 * Uses `send` because callers check the code of refused fights as well. Without a place in `more`,
 * the opponent must be among those last offered, and a completed fight clears that offer, so each
 * further fight needs a new `refresh`.
 */
const challenge = (game: Client, who: { izoneid: number; suin: string }, more = {}) =>
  game.send('CMD_CHAMPIONSHIPS_PK', { ipktype: CAVE_SPRING_NO_SKIP_PK, ipkzoneid: who.izoneid, spkuin: who.suin, ...more });
/** The weakest of those who are offered. */
const fight = (game: Client) => challenge(game, refresh(game).at(-1)!.stpashotdatainfo!);
/**
 * Makes victory certain whatever the draw or the seed of the battle. The factors pile up if it is
 * called again for the same player, which does no harm here.
 */
const giants = (game: Client) => {
  for (const { stpkattr } of Object.values(game.player.login.mallgeneral)) {
    stpkattr!.iattack *= 100;
    stpkattr!.ihp *= 100;
  }
};

it('seasons follow each other without a gap, each with the next number', () => {
  const game = play({ level: 40 });
  const first = game.do('CMD_CHAMPION_GET_SEASON', {});
  expect(first.istarttime).toBeLessThanOrEqual(game.player.now);
  expect(first.iendtime).toBeGreaterThanOrEqual(game.player.now);
  expect(first.iseasonno).toBeGreaterThan(0);
  expect([first.igamers > 0, first.slasttop.length > 0]).toEqual([true, true]);
  game.wait(first.inextstarttime - game.player.now);
  const next = game.do('CMD_CHAMPION_GET_SEASON', {});
  expect([next.iseasonno, next.istarttime]).toEqual([first.iseasonno + 1, first.inextstarttime]);
  expect(next.inextstarttime - next.istarttime).toBe(CHAMPIONSHIP_DAYS * DAY);
});

describe('below the legends a score decides', () => {
  it('victories lead up, and a change of grade is told once', () => {
    const game = enter();
    giants(game);
    expect(info(game)).toMatchObject({ igradelvl: 1, itotalscore: 0, mgradeawardstatus: { 1: 0 } });
    const grades: number[][] = [];
    // Five rounds use up exactly the free fights of a day. Each victory must add the very stake
    // that was shown with the offer, so the sum of the stakes is the final score.
    let total = 0;
    for (let i = 0; i < 5; i++) {
      const { iscore, stpashotdatainfo: who } = refresh(game).at(-1)!;
      const { code, reply } = challenge(game, who!);
      expect([code, reply.stpkinfo?.stpkreport?.shpkret, reply.stpkinfo?.iiniscore]).toEqual([RET_OK, PK_RET_WIN, iscore]);
      total += iscore;
      grades.push([reply.stchampionshipsroledb!.igradelvlold, reply.stchampionshipsroledb!.igradelvl]);
    }
    expect(role(game)).toMatchObject({ itotalscore: total, ifreetimes: 0 });
    const honours = Object.values(tasksOf(game.player, TASK_TYPE_HONOR)!.mtasklist);
    expect(honours.find(({ itaskid }) => itaskid === FIRST_VICTORY)?.istatus).toBe(TASK_STATUS_COMPLETED);
    // Still in the first grade, but close enough to the second that a single victory crosses over.
    // The free fights are gone by now, hence the ticket.
    role(game).itotalscore = 190;
    game.player.award(ITEMID_CHAMPIONSHIPS_PK, 1);
    expect(fight(game).reply.stchampionshipsroledb).toMatchObject({ igradelvlold: 1, igradelvl: 2 });
    // The fight's reply has already reported the step from 1 to 2, and reporting it sets the old
    // grade equal to the new one. The award of grade 2 now waits beside the uncollected one of
    // grade 1.
    expect(info(game)).toMatchObject({ igradelvlold: 2, igradelvl: 2, mgradeawardstatus: { 1: 0, 2: 0 } });
    const [latest] = game.do('CMD_CHAMPIONSHIPS_RECORD', { igettype: CAVE_SPRING_PK_RECORD }).vinfolist;
    expect(latest).toMatchObject({ shpkret: PK_RET_WIN, igradelvlold: 1, igradelvlnew: 2 });
  });

  it('a grade pays once, and nobody collects what he has not reached', () => {
    const game = enter();
    info(game);
    const before = game.player.count(ITEMID_CHAMPIONSHIPS_PK);
    const collect = (igradelvl: number) => game.send('CMD_CHAMPIONSHIPS_GET_GRADE_AWARD', { igradelvl });
    expect(collect(1).reply.vawardlist.length).toBeGreaterThan(1);
    // The first is refused because the award is taken, the second because grade 2 has no entry in
    // the award list until it is reached.
    expect([collect(1).code === RET_OK, collect(2).code === RET_OK]).toEqual([false, false]);
    expect(game.player.count(ITEMID_CHAMPIONSHIPS_PK)).toBeGreaterThan(before);
    // Enough to skip a grade: all grades up to the one reached are opened together, so 2 and 3
    // both wait, while grade 1 keeps the time at which it was collected.
    role(game).itotalscore = 500;
    info(game);
    expect(collect(2).code).toBe(RET_OK);
    // The next one waits for a tap of its own.
    expect(role(game).mgradeawardstatus).toMatchObject({ 2: game.player.now, 3: 0 });
  });

  it('after the free fights each costs a ticket; tickets are bought, but not without end', () => {
    const game = enter(undefined, { items: { [ITEMID_SHELL_MONEY]: 5000 } });
    info(game);
    role(game).ifreetimes = 0;
    expect(fight(game).code).toBe(RET_NOTENOUGHITEM);
    const buy = (itimes: number) => game.send('CMD_CHAMPIONSHIPS_BUY_PK', { itimes }).code;
    // The order matters. A negative number is refused outright; 11 at once and 1 after the 10 both
    // come to eleven tickets for the same day. Refused purchases hand out nothing, so ten bought
    // and one spent leave nine below.
    expect([buy(-1), buy(11), buy(10), buy(1)].map((code) => code === RET_OK)).toEqual([false, false, true, false]);
    expect(fight(game).code).toBe(RET_OK);
    expect(game.player.count(ITEMID_CHAMPIONSHIPS_PK)).toBe(9);
  });

  it('a grade opens when enough have signed in', () => {
    // Ten minutes into the season few have signed in, too few for the grade that 2300 points give.
    // A day later there are enough, and the same request succeeds.
    const game = enter(600);
    info(game);
    role(game).itotalscore = 2300;
    expect(game.send('CMD_CHAMPIONSHIPS_REFRESH', {}).code).toBe(RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT);
    game.wait(DAY);
    expect(refresh(game)).toHaveLength(3);
  });

  it('players meet each other, and who was attacked hears of it', () => {
    const game = enter();
    giants(game);
    const friend = game.another('阿月');
    friend.player.set('shlvl', 60);
    lineUp(friend);
    info(friend);
    role(friend).itotalscore = 1000;
    info(friend);
    info(game);
    const { stpashotdatainfo } = refresh(game)[0];
    // The draw is random and may not contain the friend, so he is written over the first offer.
    // This has to follow `refresh`, which replaces the whole list.
    Object.assign(role(game).vmatchinfo[0], { izoneid: friend.zone, suin: friend.uin });
    expect(stpashotdatainfo).toBeTruthy();
    expect(challenge(game, { izoneid: friend.zone, suin: friend.uin }).reply.stpkinfo?.stpkreport?.shpkret).toBe(PK_RET_WIN);
    // An attacked player loses a flat 10, whatever stake the attacker was offered: 1000 - 10 =
    // 990. `info` before the fight matters, since nobody is attacked who hasn't signed in.
    expect(info(friend).itotalscore).toBe(990);
    const [attack] = friend.do('CMD_CHAMPIONSHIPS_RECORD', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    expect(attack).toMatchObject({ ichgscore: -10, shpkret: PK_RET_FAIL, stpashotdatainfo: { suin: game.uin } });
  });

  it('neighbours attack during the night', () => {
    const game = enter();
    info(game);
    game.wait(DAY);
    // Each morning brings two attacks by neighbours on anybody who has signed in and isn't a
    // legend, and one morning has passed.
    expect(game.do('CMD_CHAMPIONSHIPS_RECORD', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist).toHaveLength(2);
  });
});

describe('legends take each other’s places', () => {
  const ranked = (game: Client, itype: number) => game.do('CMD_GET_SCORE_RANK', { istart: 1, istop: 100, itype }).vplayers;
  // Lifts the player to master and returns the first opponent offered. Once there are legends,
  // that one is drawn from the last three of them; before that it is an ordinary opponent.
  const legend = (game: Client) => {
    giants(game);
    info(game);
    role(game).itotalscore = 2450;
    info(game);
    return refresh(game)[0];
  };

  it('from the third day on, when a master beats one of them', () => {
    const game = enter(2 * DAY);
    expect(ranked(game, SCORE_RANK_CHAMPIONSHIPS_LEGEND)).toEqual([]);
    expect(legend(game).igradelvl).toBe(MASTER);
    game.wait(DAY + HOUR);
    expect(ranked(game, SCORE_RANK_CHAMPIONSHIPS_LEGEND)).toHaveLength(LEGENDS);
    expect(ranked(game, SCORE_RANK_CHAMPIONSHIPS_MASTER).length).toBeGreaterThan(2);
    // The score is set anew because the attacks of the night may have changed it. The offered
    // place is at most two above the last, so the bound of five leaves some room.
    const { stpashotdatainfo, igradelvl, irankidx } = legend(game);
    expect([igradelvl, irankidx > LEGENDS - 5]).toEqual([LEGEND, true]);
    const { stchampionshipsroledb } = challenge(game, stpashotdatainfo!).reply;
    expect(stchampionshipsroledb).toMatchObject({ igradelvlold: MASTER, igradelvl: LEGEND, irankidx });
    expect(ranked(game, SCORE_RANK_CHAMPIONSHIPS_LEGEND)[irankidx - 1]).toMatchObject({ suid: game.uin });
    // A master counts as standing one place behind the last legend. Taking the last place is
    // therefore worth 1, and the third from last 3.
    expect(game.do('CMD_CHAMPIONSHIPS_RECORD', { igettype: CAVE_SPRING_PK_RECORD }).vinfolist[0]).toMatchObject({
      ichgtype: CHAMPION_CHG_TYPE_INHERIT_RANK,
      ichgscore: LEGENDS + 1 - irankidx,
    });
  });

  it('up to ten places above, and only if nobody has moved', () => {
    const game = enter(4 * DAY);
    challenge(game, legend(game).stpashotdatainfo!);
    const from = info(game).irankidx;
    const order = ranked(game, SCORE_RANK_CHAMPIONSHIPS_LEGEND);
    // `order` is the ranking before these fights, and places count from 1 while the list counts
    // from 0. Naming a place challenges a legend directly, without an offer.
    const against = (place: number, imyrankidx = from) => {
      const { izoneid, suid: suin } = order[place - 1];
      return challenge(game, { izoneid, suin }, { imyrankidx, ipkrankidx: place });
    };
    expect(against(from - 11).code).not.toBe(RET_OK);
    // The client claims a place of its own that is no longer right. This is refused before a fight
    // is used up or anybody moves, so the next challenge still starts from `from`.
    expect(against(from - 2, from + 1).code).toBe(RET_CHAMPIONSHIPS_RANK_CHG);
    expect(against(from - 10).reply.stchampionshipsroledb?.irankidx).toBe(from - 10);
    // The two have swapped: whoever held place `from - 10`, at index `from - 11`, now stands where
    // the player did.
    expect(ranked(game, SCORE_RANK_CHAMPIONSHIPS_LEGEND)[from - 1].suid).toBe(order[from - 11].suid);
  });

  it('and they do so while a player is away', () => {
    const game = enter(4 * DAY);
    challenge(game, legend(game).stpashotdatainfo!);
    // Weakens the guards only after the place has been won. A defence that doesn't end in a clear
    // victory counts as lost, so the neighbours push the player out of the ranking, and his score
    // makes him a master again.
    for (const general of Object.values(game.player.login.mallgeneral)) general.stpkattr!.iattack = 1;
    game.wait(4 * DAY);
    expect(info(game).igradelvl).toBe(MASTER);
    const attacks = game.do('CMD_CHAMPIONSHIPS_RECORD', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    expect(attacks.some(({ ichgscore, shpkret }) => ichgscore < 0 && shpkret === PK_RET_FAIL)).toBe(true);
  });
});

it('a season pays by letter, and the next one begins some grades below', () => {
  const game = enter();
  info(game);
  role(game).itotalscore = 1250;
  // Needed before the season closes: it carries the written score into the standings and settles
  // the grade that will be paid.
  info(game);
  game.wait((CHAMPIONSHIP_DAYS + 1) * DAY);
  // Letters are numbered by grade above `LEGENDARY`; that number itself is the extra letter for
  // legends and is left out here.
  const letter = lettersOf(game.player).find(({ igiftid }) => igiftid > LEGENDARY && igiftid <= LEGENDARY + LEGEND)!;
  expect(letter.stmsgtitle?.mparam.grade).toBe('府班III');
  // The new season starts at the grade inherited from the old one, with the least score of that
  // grade, here 600 for grade 4. Old and new grade agree, so the client is told of no change.
  expect(info(game)).toMatchObject({ igradelvl: 4, igradelvlold: 4, itotalscore: 600 });
  // The grades on the way there, too, whose awards nobody has collected.
  expect(
    lettersOf(game.player).filter(
      ({ igiftid, stmsgtitle }) => igiftid === FORGOTTEN_GIFTS && stmsgtitle?.mparam.name === '七国会演',
    ),
  ).toHaveLength(1);
});
