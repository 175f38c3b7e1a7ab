/*
 * Plays the ladder through its commands: offers are fetched, one of them is challenged, and the
 * new ranks, records and letters are compared with what the fight should have done. A smaller rank
 * stands higher, and 0 means no place yet. Fights aren't left to luck: the helpers write the
 * generals' strength directly, so a player surely wins or surely loses. Since a challenge must
 * name both current ranks, the offers are asked for again before each new fight.
 */
import { describe, expect, it } from 'vitest';
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_PK_RECORD,
  create,
  HOT_DATA_CROSS_LADDER_RANK,
  ITEMID_CROSS_LADDER,
  ITEMID_SHELL_MONEY,
  PK_RET_WIN,
  SCORE_RANK_CROSS_LADDER,
  TCaveSpringDbSchema,
  type THotDataInfo,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY } from '../store/clock';

type Game = ReturnType<typeof play>;
/**
 * The template number by which the weekly letter is told from other letters.
 */
const LETTER = 7;
const GIANT = { ihp: 10_000_000, iattack: 1_000_000 };

/** Has made a name in the dark; `strong` beats everybody, otherwise nobody. */
function prove({ player }: Game, strong = true): void {
  // Sets the level and the score that the ladder asks for, then overwrites the strength of all
  // generals. Called a second time with `strong` off, it makes the same player an easy target
  // without touching his place.
  player.profile.shlvl = 60;
  player.profile.stcavespringdb = create(TCaveSpringDbSchema, { igroupid: 1, imyscore: 100_000 });
  const strength = strong ? GIANT : { ihp: 1, iattack: 1 };
  for (const general of Object.values(player.login.mallgeneral)) Object.assign(general.stpkattr!, strength);
}
/**
 * Starts on a Wednesday at noon, which the weekly test counts from. Settings given by a test
 * replace these as a whole: other items would drop the jade, not add to it.
 */
const climber = (settings: Parameters<typeof play>[0] = {}) => {
  const game = play({
    level: 60,
    chapter: 6,
    items: { [ITEMID_SHELL_MONEY]: 1000 },
    date: '2026-03-04T12:00:00+08:00',
    ...settings,
  });
  prove(game);
  return game;
};
const offers = (game: Game) => {
  const { vstmatchinfo, stcrossladderroledb } = game.do('CMD_CROSS_LADDER_INFO');
  return { cards: vstmatchinfo, role: stcrossladderroledb! };
};
/**
 * Both ranks are what the challenger believes them to be; a challenge whose ranks are no longer
 * true is refused.
 */
const against = ({ izoneid, suin }: THotDataInfo, imyrankidx: number, ipkrankidx: number) => ({
  ...{ ipktype: 0, ipkzoneid: izoneid, spkuin: suin, imyrankidx, ipkrankidx },
});
const rankOf = ({ mhotdata }: THotDataInfo) => Number(mhotdata[HOT_DATA_CROSS_LADDER_RANK]);
/** Challenges the highest of those offered. */
const fight = (game: Game) => {
  // Fetching the offers first keeps both ranks current, also when several fights follow each
  // other.
  const { cards, role } = offers(game);
  return game.send('CMD_CROSS_LADDER_PK', against(cards[0], role.irankidx, rankOf(cards[0])));
};

describe('the ladder', () => {
  it('changes places of whoever wins with whoever stood above, pays for each fight and remembers it', () => {
    const game = climber();
    const { cards, role } = offers(game);
    expect([role.irankidx, role.ifreetimes, cards.length > 5]).toEqual([0, 5, true]);
    const target = cards[0];
    // The winner takes over the loser's rank, and one of the five free fights is gone.
    const { stpkinfo, stcrossladderroledb } = game.do('CMD_CROSS_LADDER_PK', against(target, 0, rankOf(target)));
    expect([stpkinfo!.stpkreport!.shpkret, stcrossladderroledb!.irankidx]).toEqual([PK_RET_WIN, rankOf(target)]);
    expect([stcrossladderroledb!.ifreetimes, game.player.count(ITEMID_CROSS_LADDER) > 0]).toEqual([4, true]);
    const [memory] = game.do('CMD_CROSS_LADDER_RECORD', { igettype: CAVE_SPRING_PK_RECORD }).vinfolist;
    expect([memory!.stpashotdatainfo!.suin, memory!.ichgrank > 0]).toEqual([target.suin, true]);

    const list = game.do('CMD_GET_SCORE_RANK', { istart: 1, istop: 50, itype: SCORE_RANK_CROSS_LADDER });
    expect([list.vplayers.length, list.imyrank]).toEqual([50, rankOf(target)]);
    // The first fifty must come from at least three zones, as the ladder isn't bound to the
    // player's own.
    expect(new Set(list.vplayers.map(({ izoneid }) => izoneid)).size).toBeGreaterThan(2);
    // Together with the fight above these are the five free ones, and five victories against the
    // highest offered lead to the top.
    for (let i = 0; i < 4; i++) fight(game);
    // Nobody stands above the first of the ladder, so he is on his own list.
    expect(offers(game).cards.some(({ suin }) => suin === game.uin)).toBe(true);
    expect(fight(game).code, 'five a day').not.toBe(0);
    game.wait(DAY);
    expect(offers(game).role.ifreetimes).toBe(5);
  });

  it('refuses whoever is unknown in the dark, whom nobody offered, and places that are no longer true', () => {
    const game = climber();
    const { cards } = offers(game);
    const [target, rank] = [cards[0], rankOf(cards[0])];
    const code = (request: ReturnType<typeof against>) => game.send('CMD_CROSS_LADDER_PK', request).code;
    // The player has no place yet, so a claimed rank of 7 is wrong; the next request is right
    // about that but one off about the target.
    expect(code(against(target, 7, rank))).toBe(codeOf('RET_CAV_RANK_IDX'));
    expect(code(against(target, 0, rank + 1))).toBe(codeOf('RET_CAV_RANK_IDX'));
    const top = game.do('CMD_GET_SCORE_RANK', { istart: 1, istop: 1, itype: SCORE_RANK_CROSS_LADDER }).vplayers[0];
    // The first of the ladder is real and his rank is given correctly, but he isn't among the
    // offers to a newcomer.
    expect(code({ ...against(target, 0, 1), ipkzoneid: top.izoneid, spkuin: top.suid })).toBe(codeOf('RET_INVALIDPARAM'));
    game.player.profile.stcavespringdb!.imyscore = 0;
    // The same request as at the start, with nothing wrong but the score.
    expect(code(against(target, 0, rank))).toBe(codeOf('RET_TEMPLE_CONDITION'));
    // The missing score stops buying too; the next test buys without a fight behind it, so having
    // no place isn't the reason.
    expect(game.send('CMD_CROSS_LADDER_BUY_PK', { itimes: 1 }).code).toBe(codeOf('RET_CAV_RANK_IDX'));
    expect(play({ level: 10 }).send('CMD_CROSS_LADDER_INFO', {}).code).toBe(codeOf('LEVEL_TOO_LOW'));
  });

  it('sells more fights at rising prices, as many as there are prices', () => {
    const game = climber();
    offers(game);
    const { stcrossladderroledb: role } = game.do('CMD_CROSS_LADDER_BUY_PK', { itimes: 2 });
    // Two more fights on top of five free ones make 7, and together they cost 60 of the 1000 jade.
    expect([role!.ifreetimes, role!.ipaytimes, game.player.count(ITEMID_SHELL_MONEY)]).toEqual([7, 2, 940]);
    // Two are bought already, and four more would make six, beyond the last price. The request
    // fails as a whole: the jade checked below is still 940.
    expect(game.send('CMD_CROSS_LADDER_BUY_PK', { itimes: 4 }).code).toBe(codeOf('LIMIT_REACHED'));
    expect(game.send('CMD_CROSS_LADDER_BUY_PK', { itimes: 0 }).code).toBe(codeOf('RET_INVALIDPARAM'));
    expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(940);
  });

  it('moves while nobody looks: neighbours pass each other, and push down who defends badly', () => {
    const game = climber();
    fight(game);
    const before = offers(game).role.irankidx;
    const top = () => game.do('CMD_GET_SCORE_RANK', { istart: 1, istop: 50, itype: SCORE_RANK_CROSS_LADDER }).vplayers;
    // Zone and number are joined, so that players of different zones stay distinct when the two
    // orders are compared.
    const order = top().map(({ suid, izoneid }) => `${izoneid}_${suid}`);
    // Weak from now on, the player loses when neighbours attack during the four days.
    prove(game, false);
    game.wait(4 * DAY);
    // A greater number is a lower place.
    expect(offers(game).role.irankidx).toBeGreaterThan(before);
    expect(top().map(({ suid, izoneid }) => `${izoneid}_${suid}`)).not.toEqual(order);
    const foes = game.do('CMD_CROSS_LADDER_RECORD', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    // The attacks he lost must be on record, with a negative change of rank.
    expect(foes.some(({ ichgrank, shpkret }) => ichgrank < 0 && shpkret !== PK_RET_WIN)).toBe(true);
  });

  it('lets a second player take the place of the first, who reads of it', () => {
    const game = climber();
    for (let i = 0; i < 5; i++) fight(game);
    const [mine, friend] = [offers(game).role.irankidx, game.another('阿月')];
    prove(friend);
    // Comes after the friend is made strong, so that the friend is sure to win once the two meet.
    prove(game, false);
    // Climbs until the friend stands on the first player's old rank; the limit of 40 ends the loop
    // if that never happens.
    for (let i = 0; i < 40 && offers(friend).role.irankidx !== mine; i++) {
      const { cards, role } = offers(friend);
      // Filled up in each round, or the daily number of fights would end the climb early.
      friend.player.profile.stcrossladderroledb!.ifreetimes = 5;
      // The first player is taken as soon as he is offered. Until then the target is somebody
      // still below him, so that the friend doesn't climb past; failing that, the highest card.
      const target = cards.find(({ suin }) => suin === game.uin) ?? cards.find((card) => rankOf(card) > mine) ?? cards[0];
      friend.do('CMD_CROSS_LADDER_PK', against(target, role.irankidx, rankOf(target)));
    }
    const [memory] = game.do('CMD_CROSS_LADDER_RECORD', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    expect([memory!.stpashotdatainfo!.suin, memory!.ichgrank < 0]).toEqual([friend.uin, true]);
    // The change is negative, so subtracting it moves down: from rank 3 with a change of -4 to 3 +
    // 4 = 7.
    expect(offers(game).role.irankidx).toBe(mine - memory!.ichgrank);
  });

  it('ends each week with a letter for everybody and three heroes on the wall, whom everybody may like once', () => {
    const game = climber();
    for (let i = 0; i < 5; i++) fight(game);
    // Looks up the first hero anew at each call, because the wall may show somebody else after the
    // week has ended.
    const like = () => {
      const [hero] = game.do('CMD_CROSS_LADDER_HALL_OF_FAME').vhotdata;
      return game.send('CMD_CROSS_LADDER_LIKE', { ilikezoneid: hero!.izoneid, slikeuin: hero!.suin, iobjtype: 1 });
    };
    // There are heroes to like before the first week has ended.
    const { code, reply } = like();
    expect([code, reply.stcrossladderroledb!.mlikeinfo, reply.vawardlist.length]).toEqual([0, { 1: 1 }, 1]);
    expect(like().code).toBe(codeOf('ALREADY_TAKEN'));

    // From Wednesday to Monday.
    game.wait(5 * DAY);
    const letters = lettersOf(game.player).filter(({ stmsgtitle }) => stmsgtitle!.ntemplateid === LETTER);
    // The letter carries the rank among the parameters of its title, and the wall is checked
    // against that rank below.
    const rank = Number(letters[0].stmsgtitle!.mparam.rank);
    expect([letters.length, rank > 0, letters[0].vaward.length]).toEqual([1, true, 1]);
    const heroes = game.do('CMD_CROSS_LADDER_HALL_OF_FAME').vhotdata;
    // The player is on the wall exactly when the letter gives him one of the first three ranks.
    expect([heroes.length, heroes.some(({ suin }) => suin === game.uin)]).toEqual([3, rank <= 3]);
    // The new week allows another like, though the one before was refused as already taken.
    expect(like().code).toBe(0);
  });
});
