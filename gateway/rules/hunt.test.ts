/*
 * Plays the hunt for killers and their master through the commands a client would send, on a clock
 * that game.wait moves forward. The steps of a test build on each other, since strength, tries and
 * strings used up early decide what a later command answers. Where a state would take too long to
 * reach by playing, the league's record is changed directly.
 */
import { expect, it } from 'vitest';
import {
  ITEMID_OWN_FATWA,
  LEAGUE_FATWA_PK_OWN,
  LEAGUE_FATWA_PK_SEARCH,
  LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK,
  LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK,
  LINEUP_GENERAL_TEAM_PVE,
  RET_INIPKTEAMEMPTY,
  RET_LEAGUE_FATWA_NO_BOSS,
  RET_PK_TOURNAMENT_NO_ENOUGH_PK,
  SCORE_RANK_LEAGUE_FATWA,
} from '../../src/proto';
import { huntLetter } from '../conf/contests';
import { type Client, play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { leagueById, leaguesOf, ownLeague } from '../world/leagues';

/**
 * A level at which a new row of killers begins: 1 + (40 - 16) / 6 is exactly 5. The first test
 * expects the killer to have this very level.
 */
const LEVEL = 40;
/** A Tuesday evening. */
const date = '2026-03-03T12:00:00Z';
/**
 * Starts a game with the given number of strings and a league of that name; an empty name is used
 * by the test that joins a league elsewhere.
 */
const hunt = (strings = 0, league = '慢慢来') => {
  const game = play({ level: LEVEL, chapter: 5, league, date, items: { [ITEMID_OWN_FATWA]: strings } });
  lineUp(game);
  return game;
};
/**
 * Gives both hunting line-ups the team of the ordinary one. Without this a fight is refused with
 * RET_INIPKTEAMEMPTY, as the friend in the third test shows.
 */
function lineUp({ player }: Client): void {
  const teams = player.login.mtypegeneralteam;
  for (const team of [LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK, LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK])
    teams[team] = teams[LINEUP_GENERAL_TEAM_PVE];
}
const league = (game: Client) => game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!;
/**
 * The second client is the one who found the killer, not the one who fights; a player's own killer
 * is reached by passing the same client twice.
 */
const challenge = (game: Client, { uin }: Client, ipknums = 1) =>
  game.send('CMD_LEAGUE_FATWA_PK', { ifatwapktype: 2, ifinderzoneid: 1, sfinderuin: uin, ipknums, ipktype: 1 });

it('a killer is found once a day, worn down with strength that comes back, and followed by one whom a string calls', () => {
  const game = hunt(2);
  const call = () => game.send('CMD_LEAGUE_FATWA_CALL_OWN', {}).code;
  // There is a string in the bag, but nobody has been searched for today, so the call is refused.
  expect(call()).not.toBe(0);
  const { stfatwabossinfo: found, vawardlist } = game.do('CMD_LEAGUE_FATWA_SEARCH');
  expect(found).toMatchObject({ suin: game.uin, ibosstype: LEAGUE_FATWA_PK_SEARCH, ibosslv: LEVEL });
  expect(vawardlist.length).toBeGreaterThan(1);
  expect(game.send('CMD_LEAGUE_FATWA_SEARCH', {}).code).not.toBe(0);
  expect(call()).not.toBe(0);
  // Eleven is one more than a rested hunter has. The refusal costs nothing, so the two fights
  // after it leave 8 of 10.
  expect(challenge(game, game, 11).code).toBe(RET_PK_TOURNAMENT_NO_ENOUGH_PK);
  const { stfatwabossinfo: hurt, stfatwamyinfo: spent } = challenge(game, game, 2).reply;
  expect(spent!.iactpoint).toBe(8);
  // No hour has passed, so no neighbour has struck yet and the whole loss of life is the player's.
  expect(hurt!.mhurnter[game.player.key].ihurnt).toBe(hurt!.ifullhp - hurt!.icurhp);
  // Eight fights are ordered, but they end as soon as the killer has fallen.
  const { stfatwabossinfo: fallen, stfatwamyinfo: left, stoverlordinfo } = challenge(game, game, 8).reply;
  expect([fallen!.icurhp, left!.iactpoint > 0, stoverlordinfo!.ikillval > 0]).toEqual([0, true, true]);
  expect(challenge(game, game).code).toBe(RET_LEAGUE_FATWA_NO_BOSS);
  expect(call()).toBe(0);
  // The killer just called is alive, and a player has one at a time.
  expect(call()).not.toBe(0);
  expect(league(game).stfatwainfo!.mbossinfo[game.player.key]).toMatchObject({ ibosstype: LEAGUE_FATWA_PK_OWN });
  // Two strings at the start and perhaps one found while searching make three at most, and the
  // call has used one of them.
  expect(game.player.count(ITEMID_OWN_FATWA)).toBeLessThan(3);
  game.wait(HOUR);
  // The time for recovery started with the first fight, when strength was still full, and an hour
  // brings two points.
  expect(game.do('CMD_QUERY_MY_LEAGUE').stleagueselfdatadb!.stfatwamyinfo!.iactpoint).toBe(left!.iactpoint + 2);
  game.wait(DAY);
  // A killer stays for twelve hours, so after a day he has gone although nobody brought him down.
  expect(league(game).stfatwainfo!.mbossinfo[game.player.key]).toBeUndefined();
  expect(game.send('CMD_LEAGUE_FATWA_SEARCH', {}).code).toBe(0);
});

it('neighbours of the league hunt as well, and their master comes when enough have fallen', () => {
  const game = hunt();
  // Five days lead from Tuesday to Sunday, so all the points still belong to the running season.
  game.wait(5 * DAY);
  const { stoverlordinfo, stfatwainfo } = league(game);
  expect(stoverlordinfo!.ikillval).toBeGreaterThan(0);
  // Leagues led by neighbours call the master by themselves.
  const others = leaguesOf(game.gateway, 1).map(({ data }) => leagueById(game.gateway, 1, data.ileagueid)!);
  expect(others.some(({ data }) => data.stoverlordinfo!.stoverlordbossinfo)).toBe(true);
  expect(Object.values(stfatwainfo!.mbossinfo).every(({ izoneid, ibosslv }) => izoneid === 1 && ibosslv > 0)).toBe(true);
  const rank = game.do('CMD_GET_SCORE_RANK', { iid: 0, istart: 1, istop: 100, itype: SCORE_RANK_LEAGUE_FATWA });
  expect(rank.vplayers.length).toBeGreaterThan(10);
  // The scores are compared with a sorted copy of themselves, which holds whatever the neighbours
  // have earned.
  expect(rank.vplayers.map(({ iscore }) => iscore)).toEqual(rank.vplayers.map(({ iscore }) => iscore).toSorted((a, b) => b - a));
});

it('the league calls the master, all of it fights him, and each takes his share once', () => {
  const game = hunt();
  const friend = game.another('阿月');
  const fight = (who: Client, ipknums = 1) => who.send('CMD_LEAGUE_OVERLORD_PK', { ipknums, ipktype: 1 });
  league(game);
  const open = (who: Client) => who.send('CMD_LEAGUE_OVERLORD_OPEN', {}).code;
  // Writes into the live record of the league, so the next command sees the new kill value.
  const worth = (ikillval: number) => Object.assign(ownLeague(game.player).data.stoverlordinfo!, { ikillval });
  worth(99);
  // 99 falls short and 120 is enough, and with no master called there is nobody to fight.
  expect([open(game), fight(game).code]).toEqual([127, RET_LEAGUE_FATWA_NO_BOSS]);
  worth(120);
  // The friend is a member but does not lead the league, so even a sufficient kill value does not
  // let him call.
  expect(open(friend)).not.toBe(0);
  expect([open(game), league(game).stoverlordinfo!.ikillval]).toEqual([0, 0]);
  expect(fight(friend).code).toBe(RET_INIPKTEAMEMPTY);
  lineUp(friend);
  expect(fight(friend).code).toBe(0);
  // Expelled while the master still lives, so the friend's share has to reach him from outside the
  // league.
  game.do('CMD_KICKPLAYER_LEAGUE', { ikickzoneid: 1, skickuin: friend.uin });
  const first = fight(game, 2).reply;
  expect(first.stoverlordmyinfo!.ipktimes).toBe(2);
  // Two tries are used and three are allowed: two more would be four and are refused as a whole,
  // while the single one below still fits.
  expect(fight(game, 2).code).toBe(RET_PK_TOURNAMENT_NO_ENOUGH_PK);
  // With one point of life left the next fight is sure to be the last.
  ownLeague(game.player).data.stoverlordinfo!.stoverlordbossinfo!.icurhp = 1;
  const last = fight(game).reply.stoverlordinfo!;
  expect(last.mkillaward[game.player.key]).toMatchObject({ igettime: 0 });
  const collect = (who: Client) => who.send('CMD_LEAGUE_OVERLORD_GET_AWARD', {});
  // A member who was expelled after the fight still gets his share.
  expect(lettersOf(friend.player).map(({ stmsgtitle }) => stmsgtitle!.mparam.name)).toContain('讨伐霸主');
  const share = collect(game).reply;
  expect(share.vawardlist.map(({ iawardid }) => iawardid)).toContain(1401);
  // The player has already taken his share, and the friend has no league any more from which to
  // take one.
  expect([collect(game).code, collect(friend).code].every((code) => code !== 0)).toBe(true);
});

it.each([['his own'], ['another']])(
  'a season in a league of %s zone ends on Monday and pays by letter those who are away',
  (zone) => {
    const game = hunt(0, zone === 'another' ? '' : '慢慢来');
    // The hunter lives in zone 1 but hunts with a league of zone 2. His points must still count in
    // the ranking of his own zone.
    if (zone === 'another') game.do('CMD_QUICK_ENTER_LEAGUE', { stleaguedata: { izoneid: 2, ileagueid: 4 } });
    game.do('CMD_LEAGUE_FATWA_SEARCH');
    challenge(game, game, 5);
    const rank = () => game.do('CMD_GET_SCORE_RANK', { iid: 0, istart: 1, istop: 100, itype: SCORE_RANK_LEAGUE_FATWA });
    expect(rank().imyrank).toBeGreaterThan(0);
    game.wait(DAY);
    expect(rank().imyrank).toBeGreaterThan(0);
    game.wait(5 * DAY);
    // Six days after Tuesday it is Monday and the season has changed. Exactly one letter proves
    // that the daily job has paid once and not on each of the days between.
    expect(lettersOf(game.player).filter(({ igiftid }) => igiftid > huntLetter(0))).toHaveLength(1);
    expect(game.player.profile.stleagueselfdatadb!.stfatwamyinfo!.ihistorymaxrank).toBeGreaterThan(0);
    // The ranking shows the new season, in which the player has no points yet.
    expect(rank().imyrank).toBe(0);
  },
);
