/*
 * Plays whole weeks of the tournament through a client, from gifts and melee to knockout and
 * wedding, and checks replies, stored state and letters at each stage. Time passes only where a
 * test waits, so steps must follow the timetable: a gift comes before entering the melee, and the
 * shortlist exists only once it is published. Helpers read the player's record afresh on each call
 * and change generals in place to force the outcome of fights. The last test looks at the matches
 * of twelve weeks instead, and measures what guessing pays on average.
 */
import { describe, expect, it } from 'vitest';
import {
  ITEMID_SHELL_MONEY,
  ITEMID_TOURNAMENT_HIGH,
  ITEMID_TOURNAMENT_LOW,
  PK_RET_WIN,
  RET_PK_TOURNAMENT_NO_ENOUGH_PK,
  RET_PK_TOURNAMENT_STATE_BRIDE,
  RET_PK_TOURNAMENT_STATE_BRIDE_RANK,
  SCORE_RANK_BRIDE_PRICE,
  SCORE_RANK_PK_RANK_DRAGON,
  SCORE_RANK_PK_RANK_PRICE,
  SCORE_RANK_PK_TOURNAMENT,
} from '../../src/proto';
import { codeOf } from '../commands';
import { type Timetable, tournament } from '../conf/tournament';
import { tournamentOf } from '../contests/tournament';
import { type Client, play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, HOUR } from '../store/clock';

/**
 * Looked for among the awards in the champion's letters.
 */
const BRIDE = 30_011;
const items = { [ITEMID_SHELL_MONEY]: 100_000, [ITEMID_TOURNAMENT_LOW]: 500, [ITEMID_TOURNAMENT_HIGH]: 50 };

/** On the Monday morning on which everything begins. */
const begin = (level = 60) => play({ level, chapter: 12, items, date: '2026-03-02T06:00:00+08:00' });
/**
 * Keeps just those names of the timetable whose values are plain numbers; the others turn into
 * never and drop out of the union.
 */
type Moment = { [Name in keyof Timetable]: Timetable[Name] extends number ? Name : never }[keyof Timetable];
/**
 * The timetable is looked up for the player's present time, so a moment belongs to the week he is
 * in when this is called. `more` is in seconds, and a moment already past would give a negative
 * wait.
 */
const until = (game: Client, moment: Moment, more = 0) => game.wait(tournament(game.player.now)[moment] + more - game.player.now);

const mine = (game: Client) => game.player.profile.stpktournamentdb!;
const give = (game: Client, inums: number, iitemid: number = ITEMID_TOURNAMENT_LOW) =>
  game.send('CMD_USE_ITEM', { iitemid, inums }).code;
const ranking = (game: Client, itype: number) =>
  game.do('CMD_GET_SCORE_RANK', { iid: mine(game).iid, istart: 1, istop: 100, itype });
const letters = (game: Client) => lettersOf(game.player).map(({ stmsgtitle }) => stmsgtitle!.mparam);
const results = (game: Client) => game.do('CMD_PK_TOURNAMENT_STAKE_INFO').stwinnerdb!;

/** Nobody can stand up to this player's generals. */
function becomeInvincible({ player }: Client): void {
  // Changes the attributes in place. A team that was stored for the knockout before this call
  // still fights with what it had then.
  for (const { stpkattr } of Object.values(player.login.mallgeneral)) {
    Object.assign(stpkattr!, { ihp: 50_000_000, iattack: 5_000_000, idefence: 5_000_000, imdefence: 5_000_000 });
  }
}

/** Anybody can beat them. */
function becomeFeeble({ player }: Client): void {
  for (const { stpkattr } of Object.values(player.login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1, iattack: 1 });
}

function fight(game: Client): boolean {
  // Takes the first suitor who isn't beaten yet. There has to be one, which holds because a new
  // set arrives as soon as the last of the old one falls.
  const rival = mine(game).vplayer.find(({ ipkret }) => ipkret !== PK_RET_WIN)!;
  const { stpkreport } = game.do('CMD_PK_TOURNAMENT_PK_PLAYER', { ipaszoneid: rival.izoneid, spasuin: rival.suid });
  return stpkreport!.shpkret === PK_RET_WIN;
}

describe('gifts for the bride', () => {
  it('raise the score, open awards that are paid once, and lend strength', () => {
    const game = begin();
    expect(give(game, 10)).toBe(0);
    const { imybridescore } = mine(game);
    // Chance may count any gift twice, so only a lower bound is certain. The single open step
    // shows that the score has not reached 300.
    expect(imybridescore).toBeGreaterThanOrEqual(100);
    expect([game.player.count(ITEMID_TOURNAMENT_LOW), Object.keys(mine(game).mbridescoreaward)]).toEqual([490, ['100']]);

    const collect = (iscore: number) => game.send('CMD_GET_SCORE_AWARD', { iscore, itype: SCORE_RANK_BRIDE_PRICE });
    // The step at 300 has no entry before the score gets there, so it is refused like an unknown
    // one; the second try at 100 fails because that step is marked as taken.
    expect(collect(300).code).toBeGreaterThan(0);
    expect(collect(100).reply.vawardlist.length).toBeGreaterThan(0);
    expect(collect(100).code).toBeGreaterThan(0);
    expect(mine(game).vattr).toMatchObject([{ itype: 18, ivalue: 200 }]);

    const { vplayers, imyrank, imyscore } = ranking(game, SCORE_RANK_BRIDE_PRICE);
    expect(imyscore).toBe(imybridescore);
    // Ranks count from 1 and the list was asked for from place 1, hence the 1 less. The strength
    // has to show here too, as collecting an award enters the player in the lists again.
    expect(vplayers[imyrank - 1]).toMatchObject({ suid: game.uin, vattr: [{ itype: 18, ivalue: 200 }] });
    expect(vplayers.length).toBeGreaterThan(10);
  });

  it('are for those who are old enough, and for as long as she takes any', () => {
    // Differs from the next game only in the level, so the level alone is what gets the gift
    // refused.
    expect(give(begin(20), 1)).toBeGreaterThan(0);
    const game = begin();
    // Stops exactly on the closing moment, which is already too late: the time for gifts includes
    // its beginning but not its end.
    until(game, 'ibrideendtime');
    expect(give(game, 1)).toBe(RET_PK_TOURNAMENT_STATE_BRIDE);
    // A refused gift must not be used up.
    expect(game.player.count(ITEMID_TOURNAMENT_LOW)).toBe(500);
  });

  it('leave nothing behind: what she gives back comes by letter when nobody has fetched it', () => {
    const game = begin();
    give(game, 10);
    until(game, 'iendtime', HOUR);
    game.do('CMD_HEARTBEAT');
    const letter = lettersOf(game.player).find(({ stmsgtitle }) => stmsgtitle!.mparam.name === '花信招亲');
    expect(letter!.vaward.length).toBeGreaterThan(0);
  });

  it('are answered by letter according to the place on the list, and forgotten with the week', () => {
    const game = begin();
    // Enough of the dearest gifts to be first on the list, which the letter's rank of 1 relies on.
    give(game, 50, ITEMID_TOURNAMENT_HIGH);
    const { iid } = mine(game);
    until(game, 'ibrideendtime');
    expect(letters(game)).toContainEqual(expect.objectContaining({ name: '聘礼榜单', rank: '1' }));
    until(game, 'iendtime', HOUR);
    game.do('CMD_HEARTBEAT');
    // The next tournament has the next number, and score, opened steps and lent strength all start
    // again from nothing.
    expect(mine(game)).toMatchObject({ iid: iid + 1, imybridescore: 0, mbridescoreaward: {}, vattr: [] });
  });
});

describe('the melee', () => {
  it('asks for a gift, and offers three suitors of about one’s strength', () => {
    const game = begin();
    until(game, 'ipkbegintime');
    const enter = () => game.send('CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS', {});
    expect(enter().code).toBe(RET_PK_TOURNAMENT_STATE_BRIDE_RANK);
    // Gifts are still taken when the melee opens, so a late suitor can yet get in.
    give(game, 1);
    const { vplayers } = enter().reply;
    // Zone and uid together tell suitors apart, so three different keys mean that nobody is
    // offered twice.
    expect([vplayers.length, new Set(vplayers.map(({ izoneid, suid }) => `${izoneid}_${suid}`)).size]).toEqual([3, 3]);
    expect(mine(game).igroupid).toBeGreaterThan(0);
    // Asking again shows the same three; other suitors have to be paid for with a refresh.
    expect(enter().reply.vplayers).toEqual(vplayers);
    game.do('CMD_PK_TOURNAMENT_REFRESH_PLAYER');
    expect([mine(game).irefreshtimes, mine(game).vplayer.map(({ suid }) => suid)]).not.toEqual([
      5,
      vplayers.map(({ suid }) => suid),
    ]);
  });

  it('sells tries only while it lasts', () => {
    const game = begin();
    give(game, 1);
    // Returns both codes at once, so that tries and refreshes are held to the same hours: refused
    // before, sold from the first moment, refused again from the last.
    const buy = () => [
      game.send('CMD_PK_TOURNAMENT_BUY_PK_TIMES', { itimes: 1 }).code,
      game.send('CMD_PK_TOURNAMENT_BUY_REFRESH_TIMES', { itimes: 1 }).code,
    ];
    const never = codeOf('NOT_NOW');
    expect(buy()).toEqual([never, never]);
    until(game, 'ipkbegintime');
    expect(buy()).toEqual([0, 0]);
    until(game, 'ipkendtime');
    expect(buy()).toEqual([never, never]);
  });

  it('counts victories in a row, brings new suitors once all are beaten, and sends the best on', () => {
    const game = begin();
    give(game, 1);
    until(game, 'ipkbegintime');
    game.do('CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS');
    becomeInvincible(game);
    // Remembered before any fight, to tell later whether the suitors were replaced.
    const first = mine(game).vplayer.map(({ suid }) => suid);
    expect([fight(game), fight(game)]).toEqual([true, true]);
    // Two of ten tries are gone. The 22 points and the 14 set on the third suitor would make 36,
    // enough to open the steps at 10 and 30 further down.
    expect([mine(game).imyscore, mine(game).ipktimes, mine(game).vplayer[2].iwinscore]).toEqual([22, 8, 14]);
    const beaten = mine(game).vplayer[0];
    const again = { ipaszoneid: beaten.izoneid, spasuin: beaten.suid };
    // Somebody already beaten can't be fought again for more points.
    expect(game.send('CMD_PK_TOURNAMENT_PK_PLAYER', again).code).toBeGreaterThan(0);
    // The third victory leaves nobody unbeaten, which brings the new set.
    fight(game);
    expect(mine(game).vplayer.map(({ suid }) => suid)).not.toEqual(first);
    expect(mine(game).mscoreaward).toMatchObject({ 10: { igettimes: 0 }, 30: { igettimes: 0 } });
    // Steps are fetched one by one and in any order: taking 30 leaves 10 waiting.
    game.do('CMD_GET_SCORE_AWARD', { iscore: 30, itype: SCORE_RANK_PK_TOURNAMENT });
    expect(mine(game).mscoreaward).toMatchObject({ 10: { igettimes: 0 }, 30: { igettimes: 1 } });

    while (mine(game).ipktimes) fight(game);
    const rival = mine(game).vplayer.find(({ ipkret }) => ipkret !== PK_RET_WIN)!;
    const tired = game.send('CMD_PK_TOURNAMENT_PK_PLAYER', { ipaszoneid: rival.izoneid, spasuin: rival.suid });
    expect(tired.code).toBe(RET_PK_TOURNAMENT_NO_ENOUGH_PK);
    const money = game.player.count(ITEMID_SHELL_MONEY);
    // The first four cost 140 together and the other three 180, which makes 320, reported as one
    // change instead of seven.
    const { vitemchangelog } = game.do('CMD_PK_TOURNAMENT_BUY_PK_TIMES', { itimes: 7 });
    // 20, 30, 40, 50, and 60 from then on.
    expect(vitemchangelog).toMatchObject([{ iitemid: ITEMID_SHELL_MONEY, iitemnum: -320, iitemtotalnum: money - 320 }]);
    expect([mine(game).ipktimes, mine(game).ibuypktimes]).toEqual([7, 7]);
    while (mine(game).ipktimes) fight(game);

    const group = mine(game).igroupid;
    // Each group has a ranking of its own, with numbers in a row from the first; groups count from
    // 1, so group 1 adds nothing.
    expect(ranking(game, SCORE_RANK_PK_RANK_DRAGON + group - 1)).toMatchObject({ imyrank: 1, imyscore: mine(game).imyscore });
    until(game, 'ipublishtime');
    expect(letters(game)).toContainEqual(expect.objectContaining({ rank: expect.any(String), group: expect.any(String) }));
    // The best eight of each group go on, so the first of a group must be among them.
    expect(results(game).vplayershortlist.map(({ suin }) => suin)).toContain(game.uin);
    expect(game.send('CMD_PK_TOURNAMENT_REFRESH_PLAYER', {}).code).toBeGreaterThan(0);
  });

  it('is also fought against other players', () => {
    const game = begin();
    const friend = game.another('阿月');
    give(friend, 1);
    give(game, 1);
    until(game, 'ipkbegintime');
    // Both have given and entered, so that the friend can turn up among the suitors.
    for (const each of [friend, game]) each.do('CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS');
    const names = new Set<string>();
    // Each pass spends all refreshes and buys 40 more. With the loop below that is up to 80 bought
    // ones of three suitors each, some 240 draws besides the free ones, so missing the friend by
    // bad luck is unlikely.
    for (let day = 0; day < 2; day++) {
      while (mine(game).irefreshtimes) {
        for (const { snick } of game.do('CMD_PK_TOURNAMENT_REFRESH_PLAYER').vplayers) names.add(snick);
      }
      game.do('CMD_PK_TOURNAMENT_BUY_REFRESH_TIMES', { itimes: 40 });
    }
    while (mine(game).irefreshtimes && !names.has('阿月')) {
      for (const { snick } of game.do('CMD_PK_TOURNAMENT_REFRESH_PLAYER').vplayers) names.add(snick);
    }
    expect(names).toContain('阿月');
  });
});

/** Fights through the melee and is on the shortlist. */
function qualify(game: Client): void {
  // The gift must come first, as nobody enters without one, and tries are sold only during the
  // melee. Time stays at its beginning, so a caller has to wait for the shortlist to be published.
  give(game, 1);
  until(game, 'ipkbegintime');
  game.do('CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS');
  becomeInvincible(game);
  game.do('CMD_PK_TOURNAMENT_BUY_PK_TIMES', { itimes: 20 });
  while (mine(game).ipktimes) fight(game);
}

describe('the knockout and the wedding', () => {
  it('end with a champion who marries, speaks, and is celebrated by everybody', () => {
    const game = begin();
    const guest = game.another('阿月');
    qualify(game);
    until(game, 'istakebegintime');
    const { mmatchplayer, stlastwinner } = results(game);
    // Thirty-two make 16 matches. The second round isn't drawn until the first is decided, and
    // there is no winner yet.
    expect([mmatchplayer[1].vntopmatchplayer.length, mmatchplayer[2], stlastwinner]).toEqual([16, undefined, undefined]);

    const me = game.player.key;
    // Despite its name, `istakenums` is here the place of a stake in the price list, counted from
    // 1.
    const stake = (sstakerealuin: string, istakenums: number) =>
      guest.send('CMD_PK_TOURNAMENT_STAKE', { sstakerealuin, istakenums }).code;
    // A match without the player on either side, so that the guest can guess on a second one.
    const [other] = mmatchplayer[1].vntopmatchplayer.filter(({ stiniplayer, stpasplayer }) =>
      [stiniplayer, stpasplayer].every((side) => side!.stplayer!.suid !== game.uin),
    );
    const both = [other!.stiniplayer!, other!.stpasplayer!].map(({ stplayer }) => `${stplayer!.izoneid}_${stplayer!.suid}`);
    // One guess is allowed for each match, whichever side it is on, so the second on either match
    // fails. The last key isn't on the shortlist.
    expect([stake(me, 3), stake(me, 1) > 0, stake(both[0], 1), stake(both[1], 1) > 0, stake('1_1', 1) > 0]).toEqual([
      0,
      true,
      0,
      true,
      true,
    ]);
    results(guest);
    // Five guesses in the first round less the two accepted leave three; refused ones cost none,
    // and looking at the results doesn't refill them.
    expect([mine(guest).istakenums, mine(guest).vstake.length]).toEqual([3, 2]);

    // Nobody guesses on his own match, nor can he lose it on purpose for a friend who does.
    const own = { sstakerealuin: game.player.key, istakenums: 1 };
    expect(game.send('CMD_PK_TOURNAMENT_STAKE', own).code).toBe(codeOf('OWN_MATCH'));
    // Teams are stored when a round is drawn, so weakening the generals now changes nothing in
    // this round. They must be strong again before it is decided, because the next draw stores
    // them anew.
    becomeFeeble(game);
    until(game, 'ibegin32time', 130);
    becomeInvincible(game);
    // Guessing closed with the first turn, and the second round opens only when this one is over.
    expect(stake(both[0], 1)).toBeGreaterThan(0);
    const fought = results(game).mmatchplayer[1].vntopmatchplayer;
    // After 130 seconds two of the five turns have been fought, and their reports can be watched.
    expect(fought.every(({ vstpkinfo }) => vstpkinfo.length === 2 && vstpkinfo[0].vonerounddata.length > 0)).toBe(true);

    until(game, 'ibegin32time', 600);
    const [first] = guest.do('CMD_PK_TOURNAMENT_MY_STAKE').vstake;
    expect(first).toMatchObject({ snick: '阿试', intop: 1, istakeret: 1 });
    // Odds are at least 10 000, which means one for one, so whoever is right gets no less than his
    // stake back.
    expect(first!.iwinnums).toBeGreaterThanOrEqual(100);
    expect(lettersOf(guest.player).flatMap(({ vaward }) => vaward)).toContainEqual(
      expect.objectContaining({ iid: ITEMID_SHELL_MONEY, ivalue: first!.iwinnums }),
    );
    expect(ranking(game, SCORE_RANK_PK_RANK_PRICE).vplayers).toHaveLength(32);

    const choose = (who: Client, iweddinglevel: number) => who.send('CMD_PK_TOURNAMENT_SELECT_WEDDING', { iweddinglevel }).code;
    until(game, 'iweddingbegintime');
    const final = results(game);
    // Five rounds are told, and level 0 stands until the champion chooses.
    expect([final.stlastwinner!.snick, Object.keys(final.mmatchplayer).length, final.iweddinglevel]).toEqual(['阿试', 5, 0]);
    expect(final.mmatchplayer[5].vntopmatchplayer[0].stfinalwiner!.stplayer!.suid).toBe(game.uin);
    expect(lettersOf(game.player).some(({ vaward }) => vaward.some(({ iid }) => iid === BRIDE))).toBe(true);

    const money = game.player.count(ITEMID_SHELL_MONEY);
    // The guest isn't the champion, 4 is no level to choose, and once 2 is accepted the choice is
    // final.
    expect([choose(guest, 1) > 0, choose(game, 4) > 0, choose(game, 2), choose(game, 1) > 0]).toEqual([true, true, 0, true]);
    // The senior wedding costs what its guests bring.
    expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(money);
    game.do('CMD_PK_TOURNAMENT_ANNOUNCEMENT', { scontent: '小声点，<b>她睡了' });
    expect(game.send('CMD_PK_TOURNAMENT_ANNOUNCEMENT', { scontent: '  ' }).code).toBeGreaterThan(0);
    // Angle brackets come out in their full-width forms, so the text can't act as markup.
    expect(results(guest)).toMatchObject({ iweddinglevel: 2, sdeclaration: '小声点，＜b＞她睡了' });
    // One announcement costs 100; the blank one was refused without being charged.
    expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(money - 100);

    const open = () => guest.send('CMD_PK_TOURNAMENT_WEDDING_RED_PAG', {});
    expect(open().code).toBeGreaterThan(0);
    until(game, 'iredpagbegintime');
    const { vawardlist } = open().reply;
    // The moment of opening is kept, and another try in the same second is refused; a minute later
    // it works again.
    expect([vawardlist.length, mine(guest).igetredpagtime, open().code > 0]).toEqual([1, guest.player.now, true]);
    game.wait(60);
    expect(open().code).toBe(0);
    until(game, 'iredpagendtime', 5);
    expect(letters(guest)[0]).toMatchObject({ nick: '阿试' });
  });

  it('go their way without any player, and also when the server starts in the middle', () => {
    const game = begin();
    // Five days from Monday at six lead to Saturday at six, the very moment at which the late game
    // starts. One world lives through the week, the other has to make up for it.
    game.wait(5 * DAY);
    const { stlastwinner, iweddinglevel, sdeclaration } = results(game);
    const late = play({ level: 60, date: '2026-03-07T06:00:00+08:00' });
    expect([stlastwinner!.suid.length > 0, iweddinglevel > 0, sdeclaration.length > 0]).toEqual([true, true, true]);
    expect(results(late).stlastwinner).toBeDefined();
  });
});

it('makes nobody rich by guessing, whomever he trusts', { timeout: 180_000 }, () => {
  const { iweddingbegintime } = tournament(begin().player.now);
  const matches = Array.from({ length: 12 }, (_, week) => {
    // One second before each wedding all turns have been fought. A full week has 16 + 8 + 4 + 2 +
    // 1 = 31 matches, so twelve give 372.
    const { gateway } = play({ date: new Date(1000 * (iweddingbegintime + 7 * week * DAY - 1)).toISOString() });
    const { rounds, shortlist } = tournamentOf(gateway);
    // Powers stand in the same order as sides and odds, so one index, 0 or 1, means the same side
    // in all three.
    return rounds.flat().map((match) => ({ ...match, powers: match.sides.map((place) => shortlist[place].portrait.ipkscore) }));
  }).flat();
  /** For each piece that is staked. */
  const paid = (choose: (match: (typeof matches)[0]) => number): number =>
    matches.reduce((sum, match) => {
      const side = choose(match);
      const won = match.turns.filter((winner) => winner === side).length;
      // Three of five turns win, as 6 is more than 5. Odds of 18 400, from an even chance of 0.5
      // and a share of 0.92, then return 1.84 for each piece.
      return sum + (2 * won > match.turns.length ? match.odds[side] / 10_000 : 0);
    }, 0) / matches.length;
  const stronger = paid(({ powers }) => (powers[0] > powers[1] ? 0 : 1));
  const likelier = paid(({ odds }) => (odds[0] < odds[1] ? 0 : 1));
  const unlikelier = paid(({ odds }) => (odds[0] < odds[1] ? 1 : 0));
  // Whoever can't be wrong wins nothing. Of all stakes some 0.97 come back, by luck a little more or less.
  expect(Math.min(...matches.flatMap(({ odds }) => odds))).toBe(10_000);
  // The unlikelier side has no lower bound: odds are capped at 6, so a chance of 0.05 returns
  // about 0.3 instead of 0.92.
  expect(Math.min(stronger, likelier)).toBeGreaterThan(0.87);
  expect(Math.max(stronger, likelier, unlikelier)).toBeLessThan(1.07);
});
