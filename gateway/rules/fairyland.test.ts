/*
 * Plays the isles of a player through the client: building, growing, harvesting, herbs and the
 * fights with intruders. Tests start from one rich owner at a fixed date, move the game's clock
 * with `wait`, and then ask for the isles to see what the time has brought. `settled` prepares an
 * owner with six finished houses, and `armed` one with a team for the isles. Some tests reach into
 * the player's state directly to set up what would take long to earn, such as herbs or friends.
 */
import { describe, expect, test } from 'vitest';
import { together } from '../../src/generals/strength';
import {
  FAIRYLAND_BUILDING_STATUS_ALREADY as BUILT,
  FAIRYLAND_BUILDING_STATUS_IN_CD_TIME as BUSY,
  BUY_MAGIC_HERB,
  FAIRYLAND_BUILDING_STATUS_INIT as CLOSED,
  FAIRYLAND_JADE_BUILDING,
  FAIRYLAND_MONEY_BUILDING,
  FAIRYLAND_MONSTER_PK_TYPE_GET_BOX,
  FAIRYLAND_MONSTER_PK_TYPE_HELP,
  FAIRYLAND_MONSTER_PK_TYPE_MOP_UP,
  FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP,
  FAIRYLAND_MONSTER_PK_TYPE_PK,
  FAIRYLAND_PK_TIMES_PRODUCE_BUILDING,
  FAIRYLAND_PRODUCE_BUILDING,
  FAIRYLAND_BUILDING_STATUS_CAN as FREE,
  FAIRYLAND_BUILDING_SPEED_UPGRADE as HURRY,
  ITEMID_FAIRYLAND_BUILDING_UP,
  ITEMID_MAGIC_HERB,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  LINEUP_GENERAL_TEAM_PVE,
  FAIRYLAND_BUILDING_MAKE as MAKE,
  FAIRYLAND_BUILDING_REMOVE as REMOVE,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_HONOR,
  TASK_TYPE_MAIN,
  FAIRYLAND_BUILDING_UPGRADE as UPGRADE,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { powerOf } from '../player/roster';
import { tasksOf } from '../player/tasks';
import { DAY, HOUR, MINUTE } from '../store/clock';
import { neighboursOf } from '../world/people';

/**
 * The fixed date keeps waiting and day changes the same in every run. Money, jade and building
 * material are plentiful, so refusals come from the rules under test and not from an empty purse.
 */
const OWNER = {
  level: 30,
  chapter: 6,
  date: '2026-02-17T10:00:00+08:00',
  items: { [ITEMID_MONEY]: 1_000_000, [ITEMID_SHELL_MONEY]: 5_000, [ITEMID_FAIRYLAND_BUILDING_UP]: 1_000 },
};
type Game = ReturnType<typeof play>;

const isles = (game: Game) => game.do('CMD_GET_INFO_FAIRYLAND').stfairylanddb!;
/**
 * Gives the whole answer back, so tests can compare the code of a refusal or read the reply. The
 * type matters when a house is made and stays 0 otherwise.
 */
const act = (game: Game, ibuildingop: number, ibuildingpos: number, ibuildingtype = 0) =>
  game.send('CMD_OP_FAIRYLAND', { ibuildingop, ibuildingpos, ibuildingtype });
const harvest = (game: Game, ibuildingpos: number) => game.send('CMD_HARVEST_FAIRYLAND', { ibuildingpos });

/** The six houses for which there is room at first. */
const FIRST = [
  [10, FAIRYLAND_MONEY_BUILDING],
  [11, FAIRYLAND_JADE_BUILDING],
  [13, FAIRYLAND_MONEY_BUILDING],
  [1, FAIRYLAND_PRODUCE_BUILDING],
  [2, FAIRYLAND_PK_TIMES_PRODUCE_BUILDING],
  [3, 6],
] as const;
/**
 * Each order is checked on the way, so a failed setup shows here and not as a puzzling number
 * later. One minute is enough for all six to stand.
 */
function settled(): Game {
  const game = play(OWNER);
  isles(game);
  for (const [place, type] of FIRST) expect(act(game, MAKE, place, type).code).toBe(0);
  game.wait(MINUTE);
  isles(game);
  return game;
}

describe('houses', () => {
  test('they stand after their time, and the main house opens ground with each level', () => {
    const game = play(OWNER);
    // Exactly the places listed in `FIRST` are free at the start.
    expect(Object.values(isles(game).mbuildings).filter(({ istatus }) => istatus === FREE)).toHaveLength(6);
    const made = act(game, MAKE, 10, FAIRYLAND_MONEY_BUILDING).reply;
    expect(made.stfairylandbuildingdb).toMatchObject({ istatus: BUSY, icurrlevel: 0 });
    // The house costs 5,000 of the 1,000,000 coins, charged when the work begins.
    expect(game.player.count(ITEMID_MONEY)).toBe(995_000);
    game.wait(MINUTE);
    expect(isles(game).mbuildings[10]).toMatchObject({ istatus: BUILT, icurrlevel: 1 });
    // Nothing grows above the main house, nor it above the others.
    expect(act(game, UPGRADE, 10).code).toBe(codeOf('ISLES_MAIN_LOW'));
    // The main house can't grow yet, because the other places are still without houses.
    expect(act(game, UPGRADE, 0).code).toBe(codeOf('ISLES_OTHERS_LOW'));
    // Place 10 has its house already, so only the other five are ordered.
    for (const [place, type] of FIRST.slice(1)) act(game, MAKE, place, type);
    game.wait(MINUTE);
    // Starting the work isn't enough: place 12 stays closed until the main house has really
    // reached its next level.
    expect([act(game, UPGRADE, 0).code, isles(game).mbuildings[12].istatus]).toEqual([0, CLOSED]);
    const jade = game.player.count(ITEMID_SHELL_MONEY);
    expect(act(game, HURRY, 0).code).toBe(0);
    // Half a piece a minute, for 32 minutes.
    expect(jade - game.player.count(ITEMID_SHELL_MONEY)).toBe(16);
    const { imainlv, mbuildings } = isles(game);
    expect([imainlv, mbuildings[12].istatus]).toEqual([2, FREE]);
    // The same order was refused above, while the main house was at level 1.
    expect(act(game, UPGRADE, 10).code).toBe(0);
  });

  test.each([
    ['closed ground', 12, FAIRYLAND_MONEY_BUILDING, 'RET_INVALIDPARAM'],
    ['a house of the other isle', 1, FAIRYLAND_MONEY_BUILDING, 'RET_INVALIDPARAM'],
    ['ground that is taken', 0, FAIRYLAND_MONEY_BUILDING, 'RET_INVALIDPARAM'],
    ['a second mill', 2, FAIRYLAND_PRODUCE_BUILDING, 'ISLES_ENOUGH'],
    ['no such place', 99, FAIRYLAND_MONEY_BUILDING, 'RET_INVALIDPARAM'],
  ] as const)('refuses %s', (_, place, type, reason) => {
    const game = play(OWNER);
    isles(game);
    // The mill stands in every case, though only the case of the second mill needs it.
    act(game, MAKE, 1, FAIRYLAND_PRODUCE_BUILDING);
    // The mill was just put on place 1. Setting the ground free again makes sure that the refusal
    // is for the wrong kind of house and not for taken ground.
    if (place === 1) game.player.profile.stfairylanddb!.mbuildings[1].istatus = FREE;
    expect(act(game, MAKE, place, type).code).toBe(codeOf(reason));
  });

  test('whoever comes back to one that was built meanwhile is told all that makes his people strong', () => {
    const game = play(OWNER);
    isles(game);
    act(game, MAKE, 3, 6);
    game.wait(MINUTE);
    // Nobody asks for the isles after the wait, so entering the game has to finish the house by
    // itself.
    const { mallgeneral } = game.do('CMD_ENTER_GAME', { suin: game.uin }).stlogindataout!;
    // The total sent for each general must equal what the client would work out from base and
    // rate; a rate that missed the new house would break this.
    for (const { stbasepkattr, stbasepkattrrate, stpkattr } of Object.values(mallgeneral))
      expect(together({ base: stbasepkattr!, rate: stbasepkattrrate! })).toEqual(stpkattr);
  });

  test('one that is pulled down leaves its store, and no strength', () => {
    const game = settled();
    const strong = powerOf(game.player);
    // Gives the money house something to store, which must be paid out when it is pulled down.
    game.wait(HOUR);
    act(game, UPGRADE, 0);
    // While the main house is growing, no other may be pulled down; hurrying it to its end lifts
    // the ban.
    expect(act(game, REMOVE, 10).code).toBe(codeOf('RET_FAIRYLAND_UPGRADE_UP_BUILDING_LIMIT'));
    act(game, HURRY, 0);
    expect(act(game, REMOVE, 10).reply.vawardlist).toMatchObject([{ iawardid: ITEMID_MONEY }]);
    // Place 3 holds the house that adds to the strength, so the power must fall with it.
    act(game, REMOVE, 3);
    expect(powerOf(game.player)).toBeLessThan(strong);
    // The ground can be built on again, but the main house itself can't be removed.
    expect([isles(game).mbuildings[3].istatus, act(game, REMOVE, 0).code]).toEqual([FREE, codeOf('RET_INVALIDPARAM')]);
  });
});

describe('stores', () => {
  test('they fill by day and night up to their walls, and count for the tasks', () => {
    const game = settled();
    game.wait(12 * HOUR);
    // 21500 a day, and 1.5 % more by the mill.
    const coins = Math.floor((21_500 * 1.015 * 12) / 24);
    // 21,500 times 1.015 is 21,822.5 a day, so twelve hours bring at least 10,911 coins.
    expect(harvest(game, 10).reply.vawardlist[0].iawardnums).toBeGreaterThanOrEqual(coins);
    // The first harvest emptied the store, and no time has passed since.
    expect(harvest(game, 10).code).toBe(codeOf('ISLES_UNRIPE'));
    const herbs = isles(game).iimagicherb;
    expect(harvest(game, 2).reply.vawardlist).toMatchObject([{ iawardid: ITEMID_MAGIC_HERB, iawardnums: 8 }]);
    // Harvested herbs go straight into the stock of the isles.
    expect(isles(game).iimagicherb).toBe(herbs + 8);
    // Long enough to run every store full: one money house alone would make over 65,000 coins in
    // three days, yet all of them together give 30,000.
    game.wait(3 * DAY);
    // Place 9999 stands for all houses at once.
    const all = harvest(game, 9999).reply.vawardlist;
    expect(Object.fromEntries(all.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]))).toEqual({
      [ITEMID_MONEY]: 30_000,
      [ITEMID_SHELL_MONEY]: 12,
      [ITEMID_MAGIC_HERB]: 8,
    });
    const { mtasklist } = tasksOf(game.player, TASK_TYPE_HONOR)!;
    expect([mtasklist[48].icurcount, mtasklist[47].icurcount]).toEqual([6, 12]);
    // The main line goes on after five of them.
    expect(tasksOf(game.player, TASK_TYPE_MAIN)!.mtasklist[42].istatus).toBe(TASK_STATUS_COMPLETED);
  });

  test('what lies in them waits while the house grows', () => {
    const game = settled();
    // The main house has to be at level 2 before the others may grow.
    act(game, UPGRADE, 0);
    act(game, HURRY, 0);
    game.wait(6 * HOUR);
    for (const place of [10, 2]) expect(act(game, UPGRADE, place).code).toBe(0);
    // The store can't be emptied during the work, but its content isn't lost.
    expect(harvest(game, 10).code).toBe(codeOf('ISLES_UNRIPE'));
    game.wait(20 * MINUTE);
    const [coins, herbs] = [10, 2].map((place) => harvest(game, place).reply.vawardlist[0].iawardnums);
    // A quarter of 21,822.5 is about 5,456 coins, which rounds to 55 hundreds; rounding leaves
    // room for what little is made around the work. Six herbs after six hours also show that the 8
    // in the test above is a full store.
    expect([Math.round(coins! / 100), herbs]).toEqual([55, 6]);
  });
});

test('herbs come back up to the most that the main house allows, and are sold ten at a time', () => {
  const game = play(OWNER);
  const most = isles(game).iimagicherb;
  // Emptied by hand, so that the herbs which come back can be counted from 0.
  game.player.touch('stfairylanddb').iimagicherb = 0;
  game.wait(35 * MINUTE);
  // 35 minutes bring three whole herbs; the fourth isn't ready yet.
  expect([most, isles(game).iimagicherb]).toEqual([25, 3]);
  const buy = (ibuynums: number) => game.send('CMD_BUY_PROFILE_INFO', { ibuytype: BUY_MAGIC_HERB, ibuynums }).code;
  // Eleven at once are too many, three times ten are sold, and after these 30 not even one more is
  // to be had that day.
  expect([buy(11), buy(10), buy(10), buy(10), buy(1)]).toEqual([codeOf('LIMIT_REACHED'), 0, 0, 0, codeOf('LIMIT_REACHED')]);
  // 3 herbs and 30 bought make 33, above the 25 that grow back by themselves. The 300 jade spent
  // come to 10 a herb.
  expect([isles(game).iimagicherb, game.player.count(ITEMID_SHELL_MONEY)]).toEqual([33, 4_700]);
  game.wait(DAY);
  // A stock above the limit neither grows nor shrinks overnight, while the count of purchases
  // starts anew.
  expect([isles(game).iimagicherb, buy(1)]).toEqual([33, 0]);
});

test('who is too young has no isles yet', () => {
  const game = play({ ...OWNER, level: 21 });
  expect(game.send('CMD_GET_INFO_FAIRYLAND', {}).code).toBe(codeOf('LEVEL_TOO_LOW'));
});

describe('intruders', () => {
  /** Ready to fight. */
  function armed(): Game {
    const game = play(OWNER);
    isles(game);
    const { mtypegeneralteam: teams } = game.player.login;
    // Both kinds of team now point to the same object, so a change to one is a change to the
    // other.
    teams[LINEUP_GENERAL_TEAM_FAIRYLAND] = teams[LINEUP_GENERAL_TEAM_PVE];
    return game;
  }
  const guests = (game: Game) => game.do('CMD_GET_BOSS_FAIRYLAND').stfairylandbossdb!.mbossinfo;
  // Takes the first berth with a guest of this kind and breaks off if there is none, so a test
  // must be sure that one is there.
  const berthOf = (game: Game, kind: number) =>
    Number(Object.entries(guests(game)).find(([, { ibosstype }]) => ibosstype === kind)![0]);

  test('boats are swept for a herb a fight, and others come with the next tide', () => {
    const game = armed();
    const boat = berthOf(game, 1);
    const sweep = (ipknums: number) =>
      game.send('CMD_PK_BOSS_FAIRYLAND', { iidx: boat, ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_MOP_UP, ipknums, ipktype: 1 });
    // The stock is 25 herbs, so 26 fights are refused as a whole instead of being cut down.
    expect(sweep(26).code).toBe(codeOf('NO_HERBS'));
    const { stfairylandbossdb, vawardlist, stpkreport } = sweep(25).reply;
    expect([stfairylandbossdb!.mbossinfo[boat].icurhp, stpkreport !== undefined]).toEqual([0, true]);
    expect(vawardlist.map(({ iawardid }) => iawardid)).toEqual([ITEMID_FAIRYLAND_BUILDING_UP, ITEMID_MONEY]);
    // Only fights that took place cost anything.
    expect(isles(game).iimagicherb).toBeGreaterThan(15);
    expect(sweep(1).code).toBe(codeOf('RET_FAIRYLAND_NO_MIN_BOSS'));
    // Plenty of herbs, so that the second sweep can fail only for want of boats.
    game.player.touch('stfairylanddb').iimagicherb = 500;
    const all = () => game.send('CMD_PK_BOSS_FAIRYLAND', { ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP });
    expect([all().code, all().code]).toEqual([0, codeOf('RET_FAIRYLAND_NO_MIN_BOSS')]);
    // Sunk boats may keep their berths, but with no strength left.
    expect(Object.values(guests(game)).filter(({ ibosstype, icurhp }) => ibosstype === 1 && icurhp)).toEqual([]);
    game.wait(8 * HOUR);
    expect(all().code).toBe(0);
  });

  test('whoever only scratches a ship brings home no more driftwood than it has loose planks', () => {
    const game = armed();
    const iidx = berthOf(game, 1);
    const wood = () => game.player.count(ITEMID_FAIRYLAND_BUILDING_UP);
    const before = wood();
    // Leaves a single general in the team. `Object.keys` gives a list of its own, so deleting
    // during the loop skips nobody.
    const { mgeneralteam } = game.player.login.mtypegeneralteam[LINEUP_GENERAL_TEAM_FAIRYLAND];
    for (const place of Object.keys(mgeneralteam).slice(1)) delete mgeneralteam[Number(place)];
    // With 1 attack and 1 strength the remaining general can do hardly any harm.
    for (const { stpkattr } of Object.values(game.player.login.mallgeneral)) Object.assign(stpkattr!, { iattack: 1, ihp: 1 });
    // Fifty fights would bring far more than 20 pieces if each paid out a reward of its own.
    for (let i = 0; i < 50; i++) game.do('CMD_PK_BOSS_FAIRYLAND', { iidx, ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_PK, ipktype: 1 });
    const { icurhp, ifullhp } = guests(game)[iidx];
    expect(icurhp).toBeGreaterThan(0.5 * ifullhp);
    expect(wood() - before).toBeLessThanOrEqual(20);
  });

  test('a chest is emptied once, and its berth with it', () => {
    const game = armed();
    // Not every tide brings a chest, so the clock moves hour by hour until one lies in a berth.
    while (!Object.values(guests(game)).some(({ ibosstype }) => ibosstype === 3)) game.wait(HOUR);
    const iidx = berthOf(game, 3);
    const take = () => game.send('CMD_PK_BOSS_FAIRYLAND', { iidx, ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_GET_BOX });
    expect(take().reply.vawardlist).toMatchObject([{ iawardid: ITEMID_FAIRYLAND_BUILDING_UP }, { iawardid: ITEMID_SHELL_MONEY }]);
    // Kind 0 marks an empty berth, and a second try finds nothing to take.
    expect([guests(game)[iidx].ibosstype, take().code]).toEqual([0, codeOf('RET_FAIRYLAND_NO_MIN_BOSS')]);
  });

  test('friends fight the great ship for nothing, three times a day', () => {
    const game = armed();
    // A neighbour with less than 0.7 of the player's power.
    const { zone, uin } = neighboursOf(game.player).find(({ power }) => power < 0.7 * powerOf(game.player))!;
    const help = {
      iidx: 0,
      ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_HELP,
      ipknums: 1,
      ifrienderzoneid: zone,
      sfrienderuin: uin,
      ipktype: 2,
    };
    const call = () => game.send('CMD_PK_BOSS_FAIRYLAND', help);
    // Refused at first, since this neighbour isn't a friend yet.
    expect(call().code).toBe(codeOf('RET_INVALIDPARAM'));
    // Writes the friendship directly into the notes, under a key made of zone and number, without
    // a request and an answer.
    game.player.notes('friends', { friends: {}, requests: [], blocked: [] }).friends = { [`${zone}_${uin}`]: {} } as never;
    const { icurhp, ifullhp } = call().reply.stfairylandbossdb!.mbossinfo[0];
    expect(icurhp).toBeLessThan(ifullhp);
    // The call above was the first of the day, so two more succeed and the fourth is refused.
    expect([call().code, call().code, call().code]).toEqual([0, 0, codeOf('RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS')]);
    // The stock is still at its full 25, so helping costs no herbs.
    expect(isles(game).iimagicherb).toBe(25);
    game.wait(DAY);
    expect(call().code).toBe(0);
  });
});
