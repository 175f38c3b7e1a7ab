/*
 * Plays the rankings through commands: one player, at times with a second on the same gateway,
 * earns, waits, likes and reads lists. The helpers read and names fetch a list by its type, and
 * the tests compare replies from before and after a change. The order of reading and waiting is
 * therefore part of each test.
 */
import { expect, it } from 'vitest';
import {
  ITEMID_CAREER_VALUE,
  ITEMID_MONEY,
  SCORE_RANK_CAREER,
  SCORE_RANK_CROSS_LEAGUE,
  SCORE_RANK_DOT_MORE_HAND,
  SCORE_RANK_FIGHT,
  SCORE_RANK_FIGHT_CROSS,
  SCORE_RANK_PVE_PK,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { Deed, did } from '../player/deeds';
import { DAY } from '../store/clock';

type Game = ReturnType<typeof play>;
/**
 * Places count from 1, so this asks for the first fifty. The reader's own rank and score come with
 * the reply even when he stands further down.
 */
const read = (game: Game, itype: number, istop = 50) => game.do('CMD_GET_SCORE_RANK', { istart: 1, istop, itype });
const names = (game: Game, type: number) => read(game, type).vplayers.map(({ snick }) => snick);

it('whoever does more climbs past the others, players as neighbours', () => {
  const game = play({ level: 30, chapter: 5, stage: 1 });
  const other = game.another('阿邻');
  const before = read(game, SCORE_RANK_CAREER);
  expect(before.imyscore).toBe(game.player.count(ITEMID_CAREER_VALUE));
  game.gateway.ledger.run(() => other.player.award(ITEMID_CAREER_VALUE, 1_000_000));
  other.do('CMD_GET_HOT_DATA', {});
  expect(names(game, SCORE_RANK_CAREER)[0]).toBe('阿邻');
  game.gateway.ledger.run(() => game.player.award(ITEMID_CAREER_VALUE, 2_000_000));
  const after = read(game, SCORE_RANK_CAREER);
  expect([after.imyrank, after.vplayers[0].snick, after.vplayers[1].snick]).toEqual([1, '阿试', '阿邻']);

  // The last won level counts, and the neighbours go on without anybody watching.
  expect(read(game, SCORE_RANK_PVE_PK).imyscore).toBe(4010);
  // Names are kept and not scores, so within the twenty days the list must change its order or its
  // people; higher scores alone would not do.
  const order = names(game, SCORE_RANK_FIGHT);
  game.wait(20 * DAY);
  expect(names(game, SCORE_RANK_FIGHT)).not.toEqual(order);
});

it('whoever won an activity and stays away has no place in the next one', () => {
  const game = play({ level: 30 });
  const other = game.another('阿邻');
  game.gateway.ledger.run(() => did(game.player, Deed.goldFinger, 500));
  game.do('CMD_GET_HOT_DATA', {});
  // Taken before the wait, because the same question a week later gets the new list. The winner
  // sends nothing in between.
  const before = names(other, SCORE_RANK_DOT_MORE_HAND)[0];
  game.wait(7 * DAY);
  expect([before, names(other, SCORE_RANK_DOT_MORE_HAND).includes('阿试')]).toEqual(['阿试', false]);
});

it('lists of all zones are longer, and leagues stand on one of them with all that their members can do', () => {
  const game = play({ level: 40, chapter: 6, league: '慢慢来' });
  const zones = new Set(read(game, SCORE_RANK_FIGHT_CROSS).vplayers.map(({ izoneid }) => izoneid));
  expect(zones.size).toBeGreaterThan(2);
  const leagues = read(game, SCORE_RANK_CROSS_LEAGUE);
  // Ranks start at 1 and rows at 0. A rank of 0, for a league that is not listed, would give no
  // row here and stop the test below.
  const mine = leagues.vplayers[leagues.imyrank - 1];
  expect([leagues.sval, leagues.sval2, mine.sleaguename, mine.iscore]).toEqual(['慢慢来', '阿试', '慢慢来', leagues.imyscore]);
  // Fullness travels in one number: 12 members of 30 are 300012.
  expect(leagues.imylikenums).toBe(10_000 * mine.imaxval + mine.icurval);
  const { stleaguedatadb } = game.do('CMD_QUERY_LEAGUE_INFO', { ileaguezoneid: mine.ileaguezoneid, sleagueid: mine.sleagueid });
  expect(stleaguedatadb!.sleaguename).toBe('慢慢来');
});

it('the first of a list is liked once a day, and keeps the likes', () => {
  const game = play({ level: 40, chapter: 6 });
  const firsts = () => game.do('CMD_GET_MULTI_RANK_FIRST', { itype: 1 }).mfirstrankplayer;
  expect(Object.keys(firsts())).toHaveLength(5);
  const league = firsts()[SCORE_RANK_CROSS_LEAGUE];
  const like = { ilikezoneid: league.ileaguezoneid, slikeuin: league.sleagueid, ilikeranktype: SCORE_RANK_CROSS_LEAGUE };
  const money = game.player.count(ITEMID_MONEY);
  const { strankrecorddb, vawardlist } = game.do('CMD_RANK_LIKE', like);
  expect(strankrecorddb!.mlikeinfo).toHaveProperty(String(SCORE_RANK_CROSS_LEAGUE));
  expect(game.player.count(ITEMID_MONEY)).toBe(money + vawardlist[0].iawardnums);
  // The league was read before the like, so its count is the old one and exactly one must be
  // added.
  expect(firsts()[SCORE_RANK_CROSS_LEAGUE].mlikenums[SCORE_RANK_CROSS_LEAGUE]).toBe(
    league.mlikenums[SCORE_RANK_CROSS_LEAGUE] + 1,
  );
  expect(game.send('CMD_RANK_LIKE', like).code).toBe(codeOf('ALREADY_TAKEN'));
  // Nobody is liked for a list on which they don't stand.
  const stranger = { ...like, slikeuin: '1', ilikeranktype: SCORE_RANK_FIGHT };
  expect(game.send('CMD_RANK_LIKE', stranger).code).toBe(codeOf('RET_INVALIDPARAM'));
  game.wait(DAY);
  game.do('CMD_RANK_LIKE', like);
});
