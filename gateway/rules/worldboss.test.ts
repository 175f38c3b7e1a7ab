/*
 * Fights the shadow through client commands and moves the clock by hand, to check damage, prices,
 * rankings, rewards and the change from one shadow to the next. Most cases start from a player
 * whose single general has been made strong enough to leave a mark. One case goes past the
 * commands and measures the damage of neighbours' teams directly. Since the shadow's state depends
 * on the time, the order of waits and looks matters.
 */
import { expect, it } from 'vitest';
import {
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_BOSS_INTRUSION,
  SCORE_RANK_BOSS_INTRUSION_GROUP,
  SCORE_RANK_BOSS_INTRUSION_HURT,
  SCORE_RANK_BOSS_INTRUSION_LEAGUE,
} from '../../src/proto';
import { type Team, teamOfNeighbour } from '../battle/fighter';
import { codeOf } from '../commands';
import { chase } from '../contests/worldboss';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { neighbours } from '../world/people';

type Game = ReturnType<typeof play>;

/** Stands before the shadow at one in the afternoon, an hour after it has come. */
function chaser(settings: Parameters<typeof play>[0] = {}): Game {
  const game = play({ level: 40, chapter: 6, date: '2026-03-04T13:00:00+08:00', league: '慢慢来', ...settings });
  return prepare(game);
}
function prepare(game: Game): Game {
  // Fighting is refused with TERMS_UNMET below the opening level, and a player without this record
  // counts as level 0.
  game.player.touch('stkingspeakdb').ikingsjuelv = 1;
  const [iid] = Object.keys(game.player.login.mallgeneral).map(Number);
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype: LINEUP_GENERAL_TEAM_BOSS_INTRUSION, mindexidlist: { 1: iid! }, iauraid: 0 });
  Object.assign(game.player.login.mallgeneral[iid!].stpkattr!, { ihp: 5_000_000, iattack: 200_000, ihit: 100_000 });
  return game;
}
const letters = ({ player }: Game) => lettersOf(player).map(({ stmsgtitle }) => stmsgtitle!.ntemplateid);
const read = (game: Game, itype: number) => game.do('CMD_GET_SCORE_RANK', { iid: 0, istart: 1, istop: 50, itype });

it('takes life from the shadow, first for free and then for money, and pays for the damage', () => {
  const game = chaser({ items: { [ITEMID_SHELL_MONEY]: 60 } });
  const before = game.do('CMD_BOSS_INTRUSION_INFO');
  const { ibossid, icurhp } = before.stbossinfo!;
  // Zero means no place yet: whoever hasn't hit the shadow isn't on the list.
  expect(before.stawarduiinfo!.ihurtrankno).toBe(0);
  const after = game.do('CMD_BOSS_INTRUSION_PK');
  const deeds = after.stintrusiondb!.mbossdb[ibossid];
  expect(deeds.ihurttotal).toBeGreaterThan(0);
  // The test doesn't wait between the two looks, so the missing life is the player's own damage
  // and nothing from neighbours.
  expect(after.stbossinfo!.icurhp).toBe(icurhp - deeds.ihurttotal);
  expect(after.stintrusiondb!.ifreepktimes).toBe(before.stintrusiondb!.ifreepktimes - 1);
  // A 0 in `maward` is a step that has been reached but not collected; a step out of reach has no
  // entry.
  expect([after.stpkreport !== undefined, deeds.maward[1]]).toEqual([true, 0]);

  const ranking = read(game, SCORE_RANK_BOSS_INTRUSION_HURT);
  expect([ranking.imyrank, ranking.imyscore]).toEqual([after.stawarduiinfo!.ihurtrankno, deeds.ihurttotal]);
  const league = read(game, SCORE_RANK_BOSS_INTRUSION_LEAGUE);
  expect([league.sval, league.imyrank]).toEqual(['慢慢来', after.stawarduiinfo!.ileaguerankno]);
  expect(read(game, SCORE_RANK_BOSS_INTRUSION_GROUP)).toMatchObject({ imyrank: after.stawarduiinfo!.izonerankno });

  const money = game.player.count(ITEMID_MONEY);
  game.do('CMD_BOSS_INTRUSION_REACH_AWARD_GET', { ireachidx: 1 });
  expect(game.player.count(ITEMID_MONEY)).toBeGreaterThan(money);
  const again = (ireachidx: number) => game.send('CMD_BOSS_INTRUSION_REACH_AWARD_GET', { ireachidx }).code;
  // Step 1 has just been collected, while 9 has no entry to collect, so the two fail with
  // different codes.
  expect([again(1), again(9)]).toEqual([codeOf('ALREADY_TAKEN'), codeOf('RET_INVALIDPARAM')]);

  // These make five fights with the first one: three are free and two are paid, which uses up the
  // 60 jade exactly. The sixth then fails for lack of jade.
  for (let i = 0; i < 4; i++) game.do('CMD_BOSS_INTRUSION_PK');
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(0);
  expect(game.send('CMD_BOSS_INTRUSION_PK', {}).code).toBe(codeOf('RET_SHELL_MONEY_NO_ENOUGH'));
});

it('loses more to a greater team and to a stronger one, and about as much as to neighbours of that power', () => {
  const game = play({ level: 60, chapter: 12, date: '2026-03-04T13:00:00+08:00' });
  const { player, gateway } = game;
  const people = neighbours(1, 30).filter(({ power }) => power > 200_000);
  // Averages three fights with seeds 1, 2 and 3 so that a single lucky one doesn't decide. Calling
  // `chase` directly leaves out the daily number of fights.
  const hurtBy = (fighters: Team['fighters']) =>
    gateway.ledger.run(() => [1, 2, 3].reduce((sum, luck) => sum + chase(gateway, player.key, { fighters }, luck).hurt, 0) / 3);
  for (const person of [people[0]!, people.at(-1)!]) {
    const { fighters } = teamOfNeighbour(person);
    const [whole, part] = [hurtBy(fighters), hurtBy(fighters.slice(0, 3))];
    expect(whole).toBeGreaterThan(1.2 * part);
    // A neighbour with a power of 300,000 has to do between 360,000 and 1,350,000 damage on
    // average.
    expect(whole / person.power).toBeGreaterThan(1.2);
    expect(whole / person.power).toBeLessThan(4.5);
  }
});

it('is hurt by neighbours while nobody looks, falls before it would go, and makes room for the next one', () => {
  const game = chaser();
  const look = () => game.do('CMD_BOSS_INTRUSION_INFO').stbossinfo!;
  const first = look();
  game.wait(4 * HOUR);
  expect(look().icurhp).toBeLessThan(first.icurhp);
  // Whoever comes in the evening still meets it.
  game.wait(5 * HOUR);
  expect(look().icurhp).toBeGreaterThan(0);
  // 13:00 plus 4, 5 and 2 hours, less 60, is just short of midnight: the fallen shadow is still
  // shown, with no life left.
  game.wait(2 * HOUR - 60);
  expect(look()).toMatchObject({ ibossid: first.ibossid, icurhp: 0 });
  expect(game.send('CMD_BOSS_INTRUSION_PK', {}).code).toBe(codeOf('RET_PK_OVER'));
  game.wait(120);
  const next = look();
  expect(next.ibossid).not.toBe(first.ibossid);
  // Not compared with full life, since neighbours may already have hurt the new one a little.
  expect(next.icurhp).toBeGreaterThan(next.ifullhp * 0.99);
});

it('pays by letter when it goes: for places, and for what was never collected; players share one shadow', () => {
  const game = chaser();
  const friend = prepare(game.another('阿月'));
  game.do('CMD_BOSS_INTRUSION_PK');
  const hit = friend.do('CMD_BOSS_INTRUSION_PK');
  expect(read(game, SCORE_RANK_BOSS_INTRUSION_HURT).vplayers.map(({ snick }) => snick)).toContain('阿月');
  expect(hit.stbossinfo!.icurhp).toBe(game.do('CMD_BOSS_INTRUSION_INFO').stbossinfo!.icurhp);
  game.wait(DAY);
  game.do('CMD_BOSS_INTRUSION_INFO');
  // Filtering for the missing templates makes a failure name the letters that didn't come. Neither
  // player collected a step, so open ones are still owed.
  expect([8, 23, 24, 25].filter((template) => !letters(game).includes(template))).toEqual([]);
  expect(letters(friend)).toContain(8);
});
