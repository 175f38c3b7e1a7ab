/*
 * Lets players challenge the keepers of the six candles and checks who holds them, which titles
 * move and what is remembered. Strength is written straight into the generals to decide a fight
 * beforehand. Winning recomputes it, so prove is called again before each fight whose outcome
 * matters. Waiting also lets neighbours knock, which the last test relies on.
 */
import { expect, it } from 'vitest';
import { create, HOT_DATA_DESIGNATION, ITEMID_MONEY, PK_RET_FAIL, PK_RET_WIN, TCaveSpringDbSchema } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { strengthenAll } from '../player/roster';
import { DAY, HOUR } from '../store/clock';

type Game = ReturnType<typeof play>;
/**
 * Waiting exactly this long has to be enough for the next challenge.
 */
const COOL_DOWN = 600;

/** Has a name in the dark, and beats everybody or nobody. */
function prove({ player }: Game, strong = true): void {
  player.profile.shlvl = 60;
  // Without a score here a player has no place in the standings and may not challenge.
  player.profile.stcavespringdb = create(TCaveSpringDbSchema, { igroupid: 1, imyscore: 100_000 });
  const strength = strong ? { ihp: 10_000_000, iattack: 1_000_000 } : { ihp: 1, iattack: 1 };
  for (const general of Object.values(player.login.mallgeneral)) Object.assign(general.stpkattr!, strength);
}
function visitor(): Game {
  // Far from the morning, when everybody is as strong as he has trained.
  const game = play({ level: 60, chapter: 6, date: '2026-03-04T12:00:00+08:00' });
  prove(game);
  return game;
}
const keepers = (game: Game) => game.do('CMD_GET_TEMPLE_LIST').vhotdata;
const challenge = (game: Game, iidx: number, ieovnums = 1) => {
  // Looks up the present keeper first, because a challenge that names an old one is refused.
  // Candles count from 1, the list from 0.
  const { izoneid, suin } = keepers(game)[iidx - 1];
  return game.send('CMD_TEMPLE_PK', { iidx, ieovnums, ipkzoneid: izoneid, spkuin: suin });
};

it('six neighbours keep the candles; who beats one keeps it, with its title and all that it lends', () => {
  const game = visitor();
  // The last digits of the titles: one candle has the first, two share the second and three the
  // third.
  expect(keepers(game).map(({ mhotdata }) => Number(mhotdata[HOT_DATA_DESIGNATION]) % 1000)).toEqual([1, 2, 2, 3, 3, 3]);
  expect(new Set(keepers(game).map(({ suin, izoneid }) => `${izoneid}_${suin}`)).size).toBe(6);

  const [general] = Object.values(game.player.login.mallgeneral);
  // Replaces the figures from prove by the real ones, to compare with the strength after the title
  // is won.
  game.gateway.ledger.run(() => strengthenAll(game.player));
  const before = general!.stpkattr!.iattack;
  prove(game);
  const money = game.player.count(ITEMID_MONEY);
  const { reply } = challenge(game, 4, 3);
  expect([reply.stpkinfo!.stpkreport!.shpkret, reply.sttempledb!.ialreadyeovnum]).toEqual([PK_RET_WIN, 3]);
  expect([keepers(game)[3].suin, game.player.count(50_003)]).toEqual([game.uin, 1]);
  // The prize of 4000 is paid once for each awakening asked for: 12000 for three.
  expect(game.player.count(ITEMID_MONEY)).toBe(money + 3 * 4000);
  const strengthened = Object.values(game.player.login.mallgeneral)[0];
  expect(strengthened.stpkattr!.iattack).toBeGreaterThan(before);

  // The next one has to wait, and a better candle is exchanged for the first.
  prove(game);
  expect(challenge(game, 1).code).toBe(codeOf('TOO_OFTEN'));
  game.wait(COOL_DOWN);
  const beaten = keepers(game)[0].suin;
  expect(challenge(game, 1).code).toBe(0);
  // The beaten keeper of candle 1 moves to candle 4, which the winner leaves.
  expect([keepers(game)[0].suin, keepers(game)[3].suin]).toEqual([game.uin, beaten]);
  expect(challenge(game, 1).code).toBe(codeOf('OWN_CANDLE'));
  // The titles are exchanged as well: 50_003 goes when 50_001 comes.
  expect([game.player.count(50_001), game.player.count(50_003)]).toEqual([1, 0]);
});

it('lets both go on wearing their title where two candles share it', () => {
  const game = visitor();
  const other = game.another('阿月');
  prove(other);
  challenge(game, 4);
  challenge(other, 5);
  for (const { player } of [game, other]) player.set('idesignationid', 50_003);
  game.wait(COOL_DOWN);
  prove(game);
  prove(other, false);
  expect(challenge(game, 5).code).toBe(0);
  // They have changed places between candles 4 and 5, both with title 50_003, so neither may lose
  // it or stop wearing it.
  expect([4, 5].map((at) => keepers(game)[at - 1]!.suin)).toEqual([other.uin, game.uin]);
  const titles = [game, other].map(({ player }) => [player.count(50_003), player.login.idesignationid]);
  expect(titles).toEqual([
    [1, 50_003],
    [1, 50_003],
  ]);
});

it('asks for a name in the dark, and fights nobody who has gone', () => {
  const game = visitor();
  expect(challenge(game, 1, 4).code, 'three ways to awake').toBe(codeOf('RET_INVALIDPARAM'));
  expect(game.send('CMD_GET_TEMPLE_INFO', { iidx: 7 }).code).toBe(codeOf('RET_INVALIDPARAM'));
  const stranger = { iidx: 1, ieovnums: 1, ipkzoneid: 1, spkuin: '900999' };
  // Names somebody who doesn't keep the candle, as if it had changed hands since the player
  // looked.
  expect(game.send('CMD_TEMPLE_PK', stranger).code).toBe(codeOf('RET_CAV_RANK_IDX'));
  game.player.profile.stcavespringdb!.imyscore = 0;
  expect(challenge(game, 6).code).toBe(codeOf('RET_TEMPLE_CONDITION'));
  expect(play({ level: 10 }).send('CMD_GET_TEMPLE_LIST', {}).code).toBe(codeOf('LEVEL_TOO_LOW'));
});

it('remembers the last fights with what it takes to see them again', () => {
  const game = visitor();
  prove(game, false);
  const { reply } = challenge(game, 6, 2);
  expect([reply.stpkinfo!.stpkreport!.shpkret, reply.vawardlist]).toEqual([PK_RET_FAIL, []]);
  const fights = () => game.do('CMD_TEMPLE_RECORD', { iidx: 6 }).sttemplepkreportdb!.vpkreport;
  const [fight] = fights();
  // The keeper hadn't awoken before, so the fight is recorded with just the 2 asked for.
  expect([fight!.sthotdata!.suin, fight!.ieovnums, fight!.stpkreport!.vonerounddata.length > 0]).toEqual([game.uin, 2, true]);
  expect(fight!.vpkprofilewrapper.every(({ stgeneraldb }) => stgeneraldb!.iscore > 0)).toBe(true);
  // Twelve more fights make 13, of which the last 8 stay. A lost fight has its waiting time, too.
  for (let i = 0; i < 12; i++) {
    game.wait(COOL_DOWN);
    prove(game, false);
    expect(challenge(game, 6).code).toBe(0);
  }
  const times = fights().map(({ ipktime }) => ipktime);
  // The records run from old to new: the last one is the fight just fought.
  expect([times.length, times.at(-1)! > game.player.now - COOL_DOWN]).toEqual([8, true]);
});

it('takes candle and title away from a player who defends badly, to neighbours and to others', () => {
  const game = visitor();
  challenge(game, 6);
  const other = game.another('阿月');
  prove(other);
  prove(game, false);
  expect(challenge(other, 6).code).toBe(0);
  expect([game.player.count(50_003), other.player.count(50_003)]).toEqual([0, 1]);

  game.player.login.idesignationid = 0;
  other.player.set('idesignationid', 50_003);
  // Neighbours knock every four hours at a random candle, so six hours bring at least one knock
  // but perhaps at another. The loop gives him up to 60 rounds, made weak again each time, to be
  // beaten.
  for (let i = 0; i < 60 && other.player.count(50_003); i++) {
    prove(other, false);
    game.wait(6 * HOUR);
  }
  expect([other.player.count(50_003), other.player.login.idesignationid]).toEqual([0, 0]);
  const before = keepers(game).map(({ suin }) => suin);
  // Candles change hands among neighbours even when no player challenges.
  game.wait(10 * DAY);
  expect(keepers(game).map(({ suin }) => suin)).not.toEqual(before);
});
