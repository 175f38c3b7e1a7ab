/*
 * Plays through the tower from the client's side: fights, seasons, the altar and the boxes. Each
 * test starts with enter, which makes a player on a fixed Tuesday and puts his five best generals
 * in the prison's line-up. The tests then send commands and compare the replies with the player's
 * own records. Some of them change life, attack or items directly, to reach a state that fights
 * alone wouldn't bring about reliably.
 */
import { describe, expect, it } from 'vitest';
import {
  ITEMID_PRISON_COIN as COIN,
  ITEMID_PRISON_FURY as FURY,
  ITEMID_PRISON_CURE_BADGE as HERB,
  LINEUP_GENERAL_TEAM_PRISON as LINE,
  PK_RET_FAIL,
  PK_RET_WIN,
  PRISON_ALTAR_BLESSING,
  PRISON_ALTAR_CURE,
  PRISON_ALTAR_REVIVE,
  TASK_TYPE_MAIN,
} from '../../src/proto';
import { codeOf } from '../commands';
import { prisonSeasons } from '../conf/campaign';
import { type Client, play } from '../doors/client';
import { tasksOf } from '../player/tasks';
import { DAY, HOUR } from '../store/clock';

/**
 * The key of a main task whose count goes up with a floor that was won.
 */
const TEN_FLOORS = 48;
/** A Tuesday: the season has run for a day. */
const TUESDAY = '2026-03-03T12:00:00+08:00';

const generals = ({ player }: Client) => Object.values(player.login.mallgeneral);
/**
 * Asking for the tower is more than a look: it also starts a new season or a new day for the
 * player.
 */
const state = (game: Client) => game.do('CMD_PRISON_GET').stprisonroleinfo!;
function enter(level = 28, items: Record<number, number> = {}): Client {
  const game = play({ level, chapter: 11, date: TUESDAY, items });
  lineUp(game);
  return game;
}
function lineUp(game: Client): void {
  // The tower must be opened first, as that gives the generals their life in the prison. Without
  // it the filter below finds nobody alive.
  state(game);
  const able = generals(game)
    .filter(({ iprisoncurhp }) => iprisoncurhp > 0)
    .sort((a, b) => b.iscore - a.iscore);
  const mindexidlist = Object.fromEntries(able.slice(0, 5).map((general, i) => [i + 1, general.igeneralinsid]));
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype: LINE, mindexidlist, iauraid: 0 });
}
/**
 * Uses send, so that the code of a refused fight can be looked at.
 */
const fight = (game: Client, imaplvl: number) => game.send('CMD_PRISON_PK', { imaplvl });

it('leads up floor by floor, and both sides keep their wounds', () => {
  const game = enter();
  // The general found in the prison has too low a level to fight there.
  const able = () => generals(game).filter(({ iprisonfullhp }) => iprisonfullhp > 0);
  const life = () => able().map(({ iprisoncurhp, iprisonfullhp }) => iprisoncurhp / iprisonfullhp);
  expect(state(game).vprisonlvldb.every(({ snick, vpaspkprofilewrapper: team }) => snick && team.length === 5)).toBe(true);

  const { reply } = fight(game, 1);
  expect([reply.stpkreport!.shpkret, reply.stprisonroleinfo!.imaxlvl]).toEqual([PK_RET_WIN, 2]);
  // He started without coins, so what the reply lists must be all that he has.
  expect(reply.vawardlist.find(({ iawardid }) => iawardid === COIN)!.iawardnums).toBe(game.player.count(COIN));
  expect(reply.stprisonroleinfo!.mboxlist[1].vbox).toHaveLength(1);
  expect(Math.min(...life())).toBeLessThan(1);
  // The first floor is behind him, so a request for it no longer matches the floor that comes
  // next.
  expect(fight(game, 1).code).toBe(codeOf('TOWER_BEGUN_ANEW'));
  expect(tasksOf(game.player, TASK_TYPE_MAIN)!.mtasklist[TEN_FLOORS].icurcount).toBe(1);

  // Wounds add up until the team loses; the damage done to the next guard stays.
  for (const general of generals(game)) Object.assign(general.stpkattr!, { iattack: 2000 });
  let result = PK_RET_WIN;
  let floor = 2;
  // The counter moves on after the lost fight too. A loss on floor 3 leaves it at 4, so the lost
  // floor is floor - 1 and its place in the list floor - 2.
  for (; result === PK_RET_WIN; floor++) result = fight(game, floor).reply.stpkreport!.shpkret;
  const left = state(game).vprisonlvldb[floor - 2].vpaspkprofilewrapper.map(({ stgeneraldb: foe }) => foe!);
  expect(left.some(({ iprisoncurhp, iprisonfullhp }) => iprisoncurhp < iprisonfullhp)).toBe(true);
  // The loss has left nobody standing, so the same floor can't even be tried again.
  expect(fight(game, floor - 1).code).toBe(codeOf('RET_INIPKTEAMEMPTY'));

  game.wait(DAY);
  // The night heals nobody by itself: the first visit of the new day does.
  state(game);
  expect(Math.min(...life())).toBe(1);
});

it('opens for six days and begins anew after the seventh, also around somebody inside', () => {
  const game = enter();
  fight(game, 1);
  const first = state(game).iseasonidx;
  // Five days after Tuesday is Sunday, the day of rest: fights are refused, but the tower can
  // still be looked at and shows the old season.
  game.wait(5 * DAY);
  expect(fight(game, 2).code).toBe(codeOf('NOT_NOW'));
  expect(state(game)).toMatchObject({ iseasonidx: first, imaxlvl: 2 });

  game.wait(DAY);
  // The gate is open again, but the request names a floor of the old season. The server has begun
  // a new tower and waits at floor 1.
  expect(fight(game, 2).code).toBe(codeOf('TOWER_BEGUN_ANEW'));
  const role = state(game);
  expect(role).toMatchObject({ iseasonidx: first + 1, imaxlvl: 1 });
  // The box won in the old season outlives it.
  expect(role.mboxlist[1].vbox).toHaveLength(1);
  const { iopentime, iseasonidx } = game.player.profile.stprisondb!;
  const { fights, rest } = prisonSeasons;
  // The client works out the season's start from the first opening and the number of the season.
  // That start must lie little more than a day back at most.
  expect(game.player.now - (iopentime + (iseasonidx - 1) * (fights + rest))).toBeLessThan(DAY + HOUR);
});

describe('the altar', () => {
  it('opens at the fourth floor, and asks more each time until the morning', () => {
    const game = enter(40, { [HERB]: 20 });
    const [fallen, wounded, whole] = [0, 1, 2];
    const ask = (itype: number, who = fallen) =>
      game.send('CMD_PRISON_ALTAR', { itype, igeneralinsid: generals(game)[who].igeneralinsid }).code;
    const life = () => generals(game).map(({ iprisoncurhp, iprisonfullhp }) => iprisoncurhp / iprisonfullhp);
    // Sets one general to no life, one to a single point and the others to full, whatever the
    // fights before have done to them.
    const hurt = () => {
      for (const [who, general] of generals(game).entries())
        general.iprisoncurhp = who === fallen ? 0 : who === wounded ? 1 : general.iprisonfullhp;
    };
    hurt();
    expect(ask(PRISON_ALTAR_REVIVE)).toBe(codeOf('RET_INVALIDPARAM'));
    for (const floor of [1, 2, 3]) fight(game, floor);
    hurt();
    // He began with 20, and 3 more are reckoned as gained on the way, so this gives what the altar
    // has taken.
    const spent = () => 20 - game.player.count(HERB) + 3;
    // None of these may succeed: a cure for the fallen, a cure for the unhurt, a revival for
    // somebody alive. The next line shows that they cost nothing either.
    expect([ask(PRISON_ALTAR_CURE), ask(PRISON_ALTAR_CURE, whole), ask(PRISON_ALTAR_REVIVE, wounded)]).not.toContain(0);
    expect([ask(PRISON_ALTAR_REVIVE), spent()]).toEqual([0, 2]);
    expect([ask(PRISON_ALTAR_CURE, wounded), spent()]).toEqual([0, 3]);
    expect(Math.min(...life())).toBe(1);
    hurt();
    // The second revival costs 3 after 2 for the first, and the cure between them hasn't raised
    // its price.
    expect([ask(PRISON_ALTAR_REVIVE), spent()]).toEqual([0, 6]);
  });

  it('lends a blessing for one fight', () => {
    const game = enter(40, { [FURY]: 2 });
    const result = fight(game, 1).reply.stpkreport!.shpkret;
    // Both layers are gone after one fight.
    expect([result === PK_RET_FAIL, game.player.count(FURY)]).toEqual([false, 0]);
    game.player.award(HERB);
    for (const floor of [2, 3]) fight(game, floor);
    game.do('CMD_PRISON_ALTAR', { itype: PRISON_ALTAR_BLESSING });
    // The altar draws one of several blessings, so their sum is checked and not a particular one.
    expect([75, 76, 77].reduce((sum, id) => sum + game.player.count(id), 0)).toBe(1);
  });
});

it('opens the box that was asked for, for its price', () => {
  const game = enter(40);
  for (const floor of [1, 2]) fight(game, floor);
  const { vbox } = state(game).mboxlist[1];
  const [, second] = vbox;
  const open = (iidx: number) => game.send('CMD_PRISON_OPEN_BOX', { itype: 1, iidx });
  // Boxes are counted from 0, so with two of them number 2 doesn't exist.
  expect(open(2).code).toBe(codeOf('RET_INVALIDPARAM'));
  for (const id of [1, 9, COIN]) game.player.charge(id, game.player.count(id));
  // With every purse empty the box can't be paid for, and it must still be there for the next try.
  expect(open(1).code).not.toBe(0);
  for (const id of [1, 9, COIN]) game.player.award(id, 50_000);
  const { reply } = open(1);
  expect(reply.vawardlist).toMatchObject([{ iawardid: second!.iawardid, iawardnums: second!.iawardnum }]);
  expect(reply.stprisonroleinfo!.mboxlist[1].vbox).toEqual([vbox[0]]);
});
