/*
 * Plays whole game days with guardians: woken and worn down by command, struck each hour by
 * neighbours, asleep again after midnight, and grown once their last level is passed. The tests
 * move the clock with `game.wait` and read the league's `minstanceinfo` afterwards, by query or
 * from a reply. One test calls `strike` directly, to compare what a battle reports with what a
 * guardian loses.
 */
import { expect, it } from 'vitest';
import {
  create,
  ITEMID_SHELL_MONEY,
  LEAGUE_INSTANCE_BIG,
  LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE,
  LINEUP_GENERAL_TEAM_PVE,
  RET_LEAGUE_INSTANCE_BOSS_DIE,
  TLeagueInstanceInfoSchema,
} from '../../src/proto';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { giant, strike } from '../world/bosses';
import { ownLeague } from '../world/leagues';

it('a league wears a guardian down, and its fall pays everybody by letter', () => {
  // On Mondays the guardian of water can be woken.
  const game = play({ level: 40, league: '慢慢来', date: '2026-03-02T04:00:00Z', items: { [ITEMID_SHELL_MONEY]: 5000 } });
  const teams = game.player.login.mtypegeneralteam;
  // The fight command strikes with this line-up, so the PVE team is lent to it.
  teams[LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE] = teams[LINEUP_GENERAL_TEAM_PVE];
  const league = () => game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!;
  // No open command has been sent yet: the hourly turn wakes the great guardian by itself, at
  // level 1 because none is passed.
  expect(league().minstanceinfo[LEAGUE_INSTANCE_BIG]).toMatchObject({ isellvl: 1 });
  const open = (iinstancetype: number, iinstancelv: number) =>
    game.send('CMD_LEAGUE_INSTANCE_OPEN', { iinstancetype, iinstancelv }).code;
  // Refused in turn: type 2 has no lamp on a Monday, and level 2 needs level 1 passed. The third
  // call wakes the guardian, so the fourth finds him awake.
  expect([open(2, 1), open(1, 2), open(1, 1), open(1, 1)].map((code) => code === 0)).toEqual([false, false, true, false]);
  const fight = () => game.send('CMD_LEAGUE_INSTANCE_PK', { iinstancetype: 1, ipknums: 1, ipktype: 0 });
  const first = fight().reply;
  expect(first.stleagueinstanceamyinfo!.ipktimes).toBe(1);
  const { ifullhp, icurhp, mhurnter } = first.stleagueinstanceinfo!;
  // One fight by one player: all the life that is missing must stand under his key.
  expect(mhurnter[game.player.key].ihurnt).toBe(ifullhp - icurhp);
  expect(icurhp).toBeLessThan(ifullhp);
  // Once the free tries are used up, further fights are paid in shell money. Running out of it
  // would end the loop as well, so the code is checked afterwards.
  let { code } = fight();
  while (!code) ({ code } = fight());
  expect(code).toBe(RET_LEAGUE_INSTANCE_BOSS_DIE);
  const fallen = league().minstanceinfo[1];
  expect(fallen).toMatchObject({ icurhp: 0, mpasslvl: { 1: expect.any(Number) } });
  expect(lettersOf(game.player)).toHaveLength(1);
  game.wait(DAY);
  expect(league().minstanceinfo[LEAGUE_INSTANCE_BIG].ilasttime).toBeGreaterThan(fallen.ilasttime);
  // The new day brings new tries, before anybody has used one.
  expect(game.do('CMD_QUERY_MY_LEAGUE').stleagueselfdatadb!.mleagueinstanceamyinfo).toEqual({});
});

it('what blows take from a guardian counts, although it heals itself', () => {
  const { player } = play({ level: 40 });
  for (const { stpkattr } of Object.values(player.login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1e6, iattack: 50_000 });
  const lamp = { ibossid: 914103, ibosslv: 78, ifullhp: 1e6, icurhp: 1e6 };
  // In battle the lamp has the life of `giant` with 100 lives, while its own record says 1e6.
  const { report, hurt } = strike(player, LINEUP_GENERAL_TEAM_PVE, [lamp], () => giant(lamp.ibossid, 100));
  const [{ ihp, icountheals }] = report.vpasgenerals;
  const blows = report.vinigenerals.reduce((sum, { icountdamage }) => sum + icountdamage, 0);
  expect(icountheals).toBeGreaterThan(0);
  // The two lives differ in scale, so shares are compared: the damage of all blows over the life
  // in battle, with nothing taken off for healing.
  expect(hurt / lamp.ifullhp).toBeCloseTo(blows / ihp, 5);
  expect(lamp.icurhp).toBe(lamp.ifullhp - hurt);
});

it('neighbours who rule a league wake the lamp of each day, and leave something of it for the evening', () => {
  const game = play({ level: 40, league: '借伞铺', date: '2026-03-02T01:00:00' });
  const look = () => Object.values(game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!.minstanceinfo);
  // Records of earlier days stay in the map; this leaves out guardians who have slept since.
  const isOfToday = ({ ilasttime }: { ilasttime: number }) => game.player.now - ilasttime < DAY;
  const days = Array.from({ length: 7 }, () => {
    look();
    // From one o'clock this leads to eight in the evening, before the last two hours, in which
    // neighbours no longer hold back.
    game.wait(19 * HOUR);
    const evening = look();
    const left = evening.filter(isOfToday).map(({ icurhp, ifullhp }) => icurhp / ifullhp);
    game.wait(5 * HOUR);
    return [evening.length, Math.min(...left) >= 0.25];
  });
  // The map has one entry a type. The great guardian and the first lamp make 2, the next two days
  // add one each, and from then on known types are woken again.
  expect(days).toEqual([2, 3, 4, 4, 4, 4, 4].map((woken) => [woken, true]));
  // Neighbours finish the guardian before midnight, so that the league reaches the next level.
  expect(
    Object.keys(game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!.minstanceinfo[LEAGUE_INSTANCE_BIG].mpasslvl).length,
  ).toBeGreaterThan(4);
});

it('whom midnight finds standing sleeps through the next day', () => {
  const game = play({ level: 40, league: '借伞铺', date: '2026-03-02T23:30:00' });
  const water = () => game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!.minstanceinfo[1];
  const { ifullhp } = water();
  // The record keeps Monday's waking time, so none of Tuesday's hours counts as its day and nobody
  // strikes it.
  game.wait(DAY);
  expect(water()).toMatchObject({ icurhp: ifullhp, mhurnter: {}, mpasslvl: {} });
});

it('guardians whose last level is passed grow with the league: its strongest wears them down, but not alone', () => {
  const game = play({ level: 99, chapter: 12, league: '慢慢来', date: '2026-03-02T04:00:00Z' });
  const { player } = game;
  const teams = player.login.mtypegeneralteam;
  teams[LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE] = teams[LINEUP_GENERAL_TEAM_PVE];
  const { data } = ownLeague(player);
  const left = (passed: number) => {
    const mpasslvl = Object.fromEntries(Array.from({ length: passed }, (_, i) => [i + 1, 1]));
    // A waking time of 1 lies long ago, so the next hourly turn takes the guardian for asleep and
    // wakes the level after those passed.
    data.minstanceinfo[LEAGUE_INSTANCE_BIG] = create(TLeagueInstanceInfoSchema, { mpasslvl, ilasttime: 1 });
    game.wait(DAY);
    game.do('CMD_HEARTBEAT');
    for (const general of Object.values(player.login.mallgeneral)) {
      // Growth compares scores and not attributes, so both are raised here.
      Object.assign(general, { iscore: 100_000 });
      for (const name of ['ihp', 'iattack', 'idefence', 'imdefence', 'ispeed'] as const) general.stpkattr![name] *= 5;
    }
    game.do('CMD_HEARTBEAT');
    const { stleagueinstanceinfo } = game.do('CMD_LEAGUE_INSTANCE_PK', {
      iinstancetype: LEAGUE_INSTANCE_BIG,
      ipknums: 1,
      ipktype: 0,
    });
    return stleagueinstanceinfo!.icurhp / stleagueinstanceinfo!.ifullhp;
  };
  // With nine levels passed, the tenth wakes for the first time and doesn't grow, so one fight
  // ends it. With ten passed it wakes again, now measured against the strongest member.
  expect(left(9)).toBe(0);
  expect(left(10)).toBeGreaterThan(0.2);
});
