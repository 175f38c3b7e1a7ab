/*
 * Checks when the red dots of schools, prison, fairyland and kites light up. One game is started
 * for the whole run and its clock stopped at noon; each test then writes the player's data, and
 * sometimes the config tables, and calls the check. Most tables of cases pair a change with the
 * expected answer, often one step on either side of a limit. The data is shared between tests, so
 * each has to set what it relies on.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { play } from '../../tests/game';
import { configCSV, configDb, getCommConfInt } from '../data/configdata';
import { getOwnEsoterica, getOwnPet, getProfileDb, getServerTime, getZoneID } from '../data/datamanager';
import { DAY, HOUR, midnight } from '../data/times';
import { getUserDb } from '../data/userdata';
import { services } from '../engine';
import * as proto from '../proto';
import * as fairyland from './fairyland/fairyland.dots';
import { checkFlyGledePlatformStatus } from './kites/kites.dots';
import { checkPrisonOpenRedPoint, recordEnterPrison } from './prison/prison.dots';
import * as school from './schools/schools.dots';

/**
 * Read anew at each call, so the tests write to the profile that is current then.
 */
const profile = () => getProfileDb()!;
const now = () => getServerTime();

beforeAll(async () => {
  await play({ level: 60, chapter: 5, stage: 3 });
  const noon = midnight(2026, 6, 10) + 12 * HOUR;
  // The noon value is worked out once, so time stands still and cases one second apart give exact
  // results.
  services.now = () => noon;
});
beforeEach(() => {
  // Some cases lower the level to test the opening limit; without this the later ones would start
  // too young.
  profile().shlvl = 60;
});

describe('schools', () => {
  const SCHOOL = 1;
  const rows = () => configCSV.schoolprestige!.tabledata[SCHOOL];
  const column = (name: string) => configCSV.schoolprestige!.tablekey[name];
  // Rows begin at 0 and levels at 1, so the book of level 4 is in row 3.
  const book = (level: number) => Number(rows()[level - 1][column('esoterica_id')]);

  /** At a prestige level, with the books of the first few levels learned. */
  const study = (prestige: number, learned: number): void => {
    // Takes just the prestige that the level asks for, so study(4, 3) stands exactly on the
    // threshold of level 4; level 0 has no row and gets 0.
    const iprestige = prestige ? Number(rows()[prestige - 1][column('prestige_value')]) : 0;
    // Replaces the whole map, which leaves school 1 as the only one the player belongs to.
    getUserDb('loginDataOut')!.msectdb = { [SCHOOL]: proto.create(proto.TSectDbSchema, { iprestige }) };
    const books = getOwnEsoterica()!;
    // Empties the player's own object in place, so books from an earlier case can't count.
    for (const id of Object.keys(books)) delete books[id];
    for (let level = 1; level <= learned; level++) books[book(level)] = proto.create(proto.TEsotericaDbSchema);
  };
  /** Somebody studies, and has learned his lesson at this time. */
  const send = (icompletetime: number, student = Number(Object.keys(getOwnPet()!)[0])): void => {
    // Must come first: it creates the school record that the next line writes to, and it clears
    // the books so that only the lesson can light the dot.
    study(0, 0);
    getUserDb('loginDataOut')!.msectdb[SCHOOL].icurgeneral = student;
    const general = getOwnPet()![student];
    // For an id the player doesn't own, such as 999 below, there is no general to hold the lesson.
    if (general) general.stsectstudydb = proto.create(proto.TSectStudyDbSchema, { icompletetime });
  };

  // A lesson counts as over only after its time: now() gives false and now() - 1 true. In the last
  // case four levels with three books would light the dot, so the false comes from the level
  // alone.
  test.each<[string, () => void, boolean]>([
    ['a stranger to all schools', () => study(0, 0), false],
    ['three levels, three books', () => study(3, 3), false],
    ['four levels, three books', () => study(4, 3), true],
    ['a lesson that ends now', () => send(now()), false],
    ['a lesson that has ended', () => send(now() - 1), true],
    ['a student who was never sent', () => send(0), false],
    ['a student who has left', () => send(now() - 1, 999), false],
    ['somebody too young', () => [study(4, 3), (profile().shlvl = getCommConfInt(proto.COMMCONF_SECT_OPEN_LV) - 1)], false],
  ])('%s', (_, change, expected) => {
    change();
    expect(school.checkSchoolRedPoint()).toBe(expected);
  });

  test('one school can be asked alone', () => {
    study(4, 3);
    // The player is in school 1 only, so school 2 has no book to learn; without an id, the book of
    // school 1 is found.
    expect([SCHOOL, 2, undefined].map((id) => school.checkBookCanLearn(id))).toEqual([true, false, true]);
    expect([SCHOOL, 2].map((id) => school.checkEsoterical(id))).toEqual([true, false]);
  });

  const battle = (values: proto.MessageInitShape<typeof proto.TRankPkDbSchema>): void => {
    // A new record each time, so fields that a case doesn't name fall back to their defaults.
    profile().strankpkdb = proto.create(proto.TRankPkDbSchema, values);
  };
  const awards = (key: 'sbdayaward' | 'sbrankaward', name: string) =>
    Object.values(configCSV[key]!.tabledata).map((row) => Number(row[configCSV[key]!.tablekey[name]]));

  test('yesterday pays by the rank, once a day', () => {
    // By default the last award was taken a day ago, so that the rank alone decides.
    const pays = (ilastdayrank: number, ilastgetdayawardtime = now() - DAY) => {
      battle({ ilastdayrank, ilastgetdayawardtime });
      return school.checkSchoolBattleDailyAward();
    };
    const last = Math.max(...awards('sbdayaward', 'max_rank'));
    // Rank 0 earns nothing, and neither does the first rank past the largest max_rank in the
    // table.
    expect([0, 1, last, last + 1].map((rank) => pays(rank))).toEqual([false, true, true, false]);
    // The clock stands at noon, so a minute ago is still the same day and the award is gone.
    expect(pays(1, now() - 60)).toBe(false);
  });
  test('the best rank pays for all that it surpasses, once', () => {
    const pays = (ihistorymaxrank: number, mhistoryrankaward = {}) => {
      battle({ ihistorymaxrank, mhistoryrankaward });
      return school.checkSchoolBattleRankAward();
    };
    // Ranks are better the smaller they are, so the largest one in the table is the easiest to
    // reach.
    const easiest = Math.max(...awards('sbrankaward', 'rank'));
    expect([0, 1, easiest, easiest + 1].map((rank) => pays(rank))).toEqual([false, true, true, false]);
    // At the easiest rank a mark under 1 leaves nothing to take. One rank better, with only 2
    // marked, there is still an award.
    expect(pays(easiest, { 1: 1 })).toBe(false);
    expect(pays(easiest - 1, { 2: 1 })).toBe(true);
  });
  test('the hourly award waits from its time on', () => {
    const interval = getCommConfInt(proto.COMMCONF_SECT_RANK_AWARD_INTERVAL);
    // The limit is inclusive: one second short of the interval gives false, the full interval
    // true.
    const due = [interval - 1, interval].map((passed) => {
      battle({ ilastgetcdawardtime: now() - passed });
      return school.checkSchoolBattleCDAward();
    });
    expect(due).toEqual([false, true]);
  });
});

describe('the prison', () => {
  const FIGHT = 5 * DAY;
  const REST = 2 * DAY;
  const DAYS = 8;
  /** The season that began so many seconds ago. */
  const season = (passed: number, iseasonidx = 3): void => {
    // iopentime is the start of the first season, so the earlier ones are taken off as well: for
    // season 3 that is 2 times 7 days. Index 0 is treated like 1 here, so that season(0, 0)
    // differs only in its index.
    const iopentime = now() - passed - (Math.max(1, iseasonidx) - 1) * (FIGHT + REST);
    profile().stprisondb = proto.create(proto.TPrisonDbSchema, { iid: 1, iseasonidx, iopentime });
  };
  const open = (days: number): void => {
    // Moves the opening of the player's own zone back by whole days.
    configDb.mserverinfoMap![getZoneID()].iopentime = now() - days * DAY;
  };

  // Fights run from second 0 to FIGHT - 1, and second FIGHT already belongs to the rest. With a
  // minimum of 8 days, a zone opened 7 days ago passes and one opened 6 days ago doesn't, so the
  // opening day counts as the first.
  test.each<[string, () => void, boolean]>([
    ['the first second of the fights', () => season(0), true],
    ['their last second', () => season(FIGHT - 1), true],
    ['the first second of the rest', () => season(FIGHT), false],
    ['a season still to come', () => season(-1), false],
    ['no season known', () => season(0, 0), false],
    ['a zone that is just old enough', () => [season(0), open(DAYS - 1)], true],
    ['a zone that is too young', () => [season(0), open(DAYS - 2)], false],
    ['no prison', () => (profile().stprisondb = undefined), false],
  ])('%s', (_, change, expected) => {
    // Keyed by 1 to match the iid that season() writes.
    configDb.mPrisonServerCF = { 1: proto.create(proto.TPrisonServerCFSchema, { iid: 1, ipktime: FIGHT, iresttime: REST }) };
    configDb.mzonecommcfMap![proto.COMMCONF_PRISON_JOIN_CREATE_DAY] = String(DAYS);
    // Old enough for the other cases; it runs before change(), so that a case can set its own age.
    open(300);
    change();
    expect(checkPrisonOpenRedPoint()).toBe(expected);
  });
  test('who has been there knows it', () => {
    // The lengths of fight and rest, the minimum age and the old zone are left over from the cases
    // above, so this test has to run after them.
    season(0);
    expect(checkPrisonOpenRedPoint()).toBe(true);
    recordEnterPrison();
    expect(checkPrisonOpenRedPoint()).toBe(false);
  });
});

describe('the fairyland', () => {
  const MONEY = proto.FAIRYLAND_MONEY_BUILDING;
  const HERBS = proto.FAIRYLAND_PK_TIMES_PRODUCE_BUILDING;
  const SHOP = proto.FAIRYLAND_PRODUCE_BUILDING;
  /** What buildings do at level 1 in these tests. */
  const effects: Record<number, string> = { [MONEY]: '1:86400|2:100', [HERBS]: '12:5|13:2', [SHOP]: '11:10000' };

  // Other test files read the same tables.
  const shipped: Record<string, string[][]> = {};
  // Copies only the references to the row lists. That is enough as long as the tests replace a
  // list instead of changing the shipped one.
  beforeAll(() => void Object.assign(shipped, configCSV.fairyland!.tabledata));
  afterAll(() => void Object.assign(configCSV.fairyland!.tabledata, shipped));

  const build = (...all: [type: number, idle: number, held?: number, level?: number][]): void => {
    const table = configCSV.fairyland!;
    const cell = table.tablekey.can_type_val;
    for (const [type, text] of Object.entries(effects)) {
      // Copies the first row, because writing the cell into the shipped row would survive the
      // restoring in afterAll.
      const row = [...table.tabledata[type][0]];
      row[cell] = text;
      // One row is left, so level 1 is the only level the table knows; level 77 in the cases finds
      // nothing.
      table.tabledata[type] = [row];
    }
    // Each tuple gives type, seconds idle, amount held (0 if left out) and level (1 if left out).
    // A negative idle time is written as 0, which stands for a building that has never begun.
    const mbuildings = all.map(([ibuildingtype, idle, icurawardval = 0, icurrlevel = 1], i) => [
      i + 1,
      { ibuildingtype, icurrlevel, icurawardval, iidletime: idle < 0 ? 0 : now() - idle },
    ]);
    profile().stfairylanddb = proto.create(proto.TFairyLandDataDbSchema, { mbuildings: Object.fromEntries(mbuildings) });
  };
  const bare = (type: number, text: string): void => {
    // Call it after build(), which would overwrite the text, and which puts in a fresh list whose
    // first row may be replaced without touching the shipped one.
    configCSV.fairyland!.tabledata[type][0] = configCSV.fairyland!.tabledata[type][0].map((cell, i) =>
      i === configCSV.fairyland!.tablekey.can_type_val ? text : cell,
    );
  };

  // The limits lie one second early. With room for 100, 99 idle seconds are full, as 99 + 1 = 100,
  // and 98 are not; 50 held and 49 idle give 50 + 49 + 1; a workshop makes it (49 + 1) * 2. Herbs
  // need 2 * 5 * 60 = 600 seconds, so 599 are enough and 598 aren't.
  test.each<[string, () => void, boolean]>([
    ['no fairyland', () => (profile().stfairylanddb = undefined), false],
    ['a store full to the last coin', () => build([MONEY, 99]), true],
    ['a store with room for one', () => build([MONEY, 98]), false],
    ['what it held already counts', () => build([MONEY, 49, 50]), true],
    ['a workshop doubles the work', () => build([SHOP, 0], [MONEY, 49]), true],
    ['a workshop that is not built yet does not', () => build([SHOP, 0, 0, 0], [MONEY, 49]), false],
    ['a store that has never begun', () => build([MONEY, -1]), false],
    ['a level that the tables lack', () => build([MONEY, 99, 0, 77]), false],
    ['herbs at their time', () => build([HERBS, 2 * 5 * 60 - 1]), true],
    ['herbs a second early', () => build([HERBS, 2 * 5 * 60 - 2]), false],
    ['herbs that were counted already', () => build([HERBS, 0, 9]), false],
    ['a store without walls', () => [build([MONEY, -1]), bare(MONEY, '1:5')], true],
    ['herbs that never grow', () => [build([HERBS, DAY]), bare(HERBS, '13:2')], false],
  ])('%s', (_, change, expected) => {
    change();
    expect(fairyland.checkFairylandRedPoint()).toBe(expected);
  });
  test('intruders wait for somebody with herbs', () => {
    // Takes the herbs first and then the remaining strength of each intruder, none at all for an
    // empty list.
    const waits = (iimagicherb: number, ...strength: number[]) => {
      const mbossinfo = Object.fromEntries(strength.map((icurhp, i) => [i, { icurhp }]));
      profile().stfairylanddb = proto.create(proto.TFairyLandDataDbSchema, { iimagicherb, stfairylandbossdb: { mbossinfo } });
      return fairyland.checkFairylandIntruder();
    };
    // It takes both a herb and an intruder with strength left: 0 and 5 with one herb light the
    // dot, while no herb, only a beaten intruder, or no intruder don't.
    expect([waits(1, 0, 5), waits(0, 5), waits(1, 0), waits(1)]).toEqual([true, false, false, false]);
  });
});

test('a kite that has come home waits for who may fly one', () => {
  // The level is written at each call, so the young case can't affect the others.
  const waits = (ipopawardui: number, level = 60) => {
    profile().shlvl = level;
    profile().stflyingkitedb = proto.create(proto.TFlyingKiteDbSchema, { ipopawardui });
    return checkFlyGledePlatformStatus();
  };
  // One level below the opening limit, the highest at which a kite that has come home must still
  // be ignored.
  const young = getCommConfInt(proto.COMMCONF_FLYING_KITE_OPEN_LV) - 1;
  const HOME = proto.FLYING_KITE_POP_AWARD_UI;
  expect([waits(HOME), waits(0), waits(HOME, young)]).toEqual([true, false, false]);
});
