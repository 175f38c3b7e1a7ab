/*
 * Checks when the contests' red points light up, by planting config tables, user data and profile
 * records and then calling the check functions directly. One game is started for the whole file
 * and its state carries over from test to test, so a test plants the data that it depends on
 * before it asks. Only the hour and the player's level are put back before each one. The clock is
 * a plain variable, which lets a test move the server's time at will.
 */
import { beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { play } from '../../tests/game';
import { configDb } from '../data/configdata';
import { getGeneralDb, getOnLineList, getProfileDb, getServerTime, getZoneID, setTimeDiff } from '../data/datamanager';
import { HOUR } from '../data/times';
import { getUserDb, setUserDb } from '../data/userdata';
import { services } from '../engine';
import * as proto from '../proto';
import { checkChampionShipAwardRedPoint } from './championships/championships.dots';
import { checkHeroTempleClickLikeRedPoint } from './highladder/highladder.dots';
import { checkKingPeakRedPoint } from './kingspeak/kingspeak.dots';
import { isKingLevelTop } from './kingspeak/titles';
import { checkNightPeakRedPoint } from './nightpeak/nightpeak.dots';
import * as tournament from './tournament/tournament.dots';
import { checkWorldBossAwardRedPoint } from './worldboss/worldboss.dots';

/**
 * 16 hours UTC plus 8 make 24, so the server's day begins here. `Date.UTC` counts milliseconds,
 * the game seconds.
 */
const MIDNIGHT = Date.UTC(2026, 5, 9, 16) / 1000; // in UTC+8
const profile = () => getProfileDb()!;
let time = 0;

beforeAll(async () => {
  await play({ level: 60, chapter: 8, stage: 3 });
  // Reads the variable at each call, so that assigning `time` later moves the clock of the running
  // game.
  services.now = () => time;
  setTimeDiff(0);
});
beforeEach(() => {
  // Some tests move the hour or lower the level, and the next one must not inherit that.
  time = MIDNIGHT + 12 * HOUR;
  profile().shlvl = 60;
});

test('the night peak calls in its hours of the server day, while a fight is free', () => {
  // Two windows a day, in seconds from the server's midnight.
  const hours = { ifirstbegintime: 12 * HOUR, ifirstendtime: 14 * HOUR, isecondbegintime: 20 * HOUR, isecondendtime: 22 * HOUR };
  configDb.mNightPeakServersCF = { 3: proto.create(proto.TNightPeakServerCFSchema, { igroupid: 3, ...hours }) };
  const calls = (hour: number, ifreetimes = 1, igroupid = 3) => {
    time = MIDNIGHT + hour * HOUR;
    setUserDb('nightPeakRoleInfo', proto.create(proto.TNightPeakRoleInfoSchema, { igroupid, ifreetimes }));
    return checkNightPeakRedPoint();
  };
  // The beginning of a window belongs to it and its end does not: 12 and 20 call, 14 and 22 stay
  // silent. 11.99 is 36 seconds before noon.
  const hoursOfDay = [11.99, 12, 13.99, 14, 20, 22];
  expect(hoursOfDay.map((hour) => calls(hour))).toEqual([false, true, true, false, true, false]);
  // No free fight left, then a group for which no hours are configured.
  expect([calls(12, 0), calls(12, 1, 4)]).toEqual([false, false]);
  setUserDb('nightPeakRoleInfo', null);
  expect(checkNightPeakRedPoint()).toBe(false);
});

describe('the peak of kings', () => {
  const SCORE = proto.KINGS_PEAK_CATEGORY_TEAM_SCORE;
  const MERIT = proto.KINGS_PEAK_CATEGORY_KINGS_EXP;
  const STARS = proto.KINGS_PEAK_CATEGORY_TEAM_STAR;
  const CHARM = proto.KINGS_PEAK_CATEGORY_GLAMOURE_LVL;
  // `stand` gives the player 100 merit, so a need of 10,000 keeps promotion from lighting the
  // point in cases about something else.
  const UNMET = [MERIT, 10_000];
  const TITLES = 4;

  /** What the titles ask for, from the first on; the last one repeats. */
  const titles = (...needs: number[][][]): void => {
    // A single list of needs therefore applies to all four titles, and `titles([])` gives each of
    // them an empty list.
    const rows = Array.from({ length: TITLES }, (_, i) => {
      const vjueneedcf = (needs[i] ?? needs.at(-1)!).map(([ineedtype, ineedx, ineedy = 0]) => ({ ineedtype, ineedx, ineedy }));
      return [i + 1, proto.create(proto.TKingsPeakJueCFSchema, { ijuelvl: i + 1, vjueneedcf })] as const;
    });
    configDb.mKingsPeakJueCF = Object.fromEntries(rows);
  };
  // Both maps go by title; as the cases show, 0 is an award that waits and 1 one that has been
  // taken.
  const stand = (ikingsjuelv: number, awards: Record<number, number> = {}, daily: Record<number, number> = {}): void => {
    const record = { ikingsjuelv, ikingsjueexp: 100, maward: awards, mdayaward: daily };
    profile().stkingspeakdb = proto.create(proto.TKingsPeakDbSchema, record);
  };
  // The strength of the team as the game deals it out, a general without data counting 0. It can
  // be computed only once the game has started, so the cases call it inside their functions.
  const score = (): number =>
    Object.values(getOnLineList(proto.LINEUP_GENERAL_TEAM_PVE)!).reduce(
      (sum, { iid }) => sum + (getGeneralDb(iid)?.iscore ?? 0),
      0,
    );
  // The same task 5 is planted twice: the config says which title it belongs to, the player's list
  // how far it has come.
  const tasks = (grade: number, istatus = proto.TASK_STATUS_COMPLETED): void => {
    const type = proto.TASK_TYPE_KINGS_PEAK;
    configDb.malltaskcfMap![type] = proto.create(proto.TAllTaskCFSchema, { mtaskcf: { 5: { igrade: grade } } });
    getUserDb('alltask')![type] = proto.create(proto.TTaskListSchema, { mtasklist: { 5: { itaskid: 5, istatus } } });
  };

  // The pay of the day counts for the present title alone, whereas an award counts for titles
  // already passed and for the next one, but not beyond: at title 2, award 3 lights the point and
  // award 4 does not. For promotion every need has to be met, so charm is put between two needs
  // that are fulfilled. A score equal to the need is enough, and a need of an unknown kind does
  // not stand in the way.
  test.each<[string, () => void, boolean]>([
    ['nothing', () => stand(2), false],
    ['nobody knows of the player', () => (profile().stkingspeakdb = undefined), false],
    ['the pay of the day', () => stand(2, {}, { 2: 0 }), true],
    ['the pay of a lower title', () => stand(2, {}, { 1: 0, 2: 1 }), false],
    ['an award passed by', () => stand(2, { 1: 0, 2: 1 }), true],
    ['the award of the next title', () => stand(2, { 1: 1, 2: 1, 3: 0 }), true],
    ['an award beyond it', () => stand(2, { 1: 1, 2: 1, 4: 0 }), false],
    ['merit enough', () => [titles([[MERIT, 100]]), stand(2)], true],
    [
      'merit, but no charm',
      () => [
        titles([
          [MERIT, 100],
          [CHARM, 9999],
          [MERIT, 1],
        ]),
        stand(2),
      ],
      false,
    ],
    ['a team just strong enough', () => [titles([[SCORE, score()]]), stand(2)], true],
    ['a team too weak', () => [titles([[SCORE, score() + 1]]), stand(2)], false],
    ['too few good generals', () => [titles([[STARS, 1, 99]]), stand(2)], false],
    ['nothing asked for', () => [titles([]), stand(2)], true],
    ['a kind that nobody knows', () => [titles([[77, 1]]), stand(2)], true],
    ['merit at the top, where it leads nowhere', () => [titles([[MERIT, 1]]), stand(TITLES)], false],
    ['the pay of the top', () => stand(TITLES, {}, { [TITLES]: 0 }), true],
    ['a task of the title', () => [stand(2), tasks(2)], true],
    ['a task of the next title', () => [stand(2), tasks(3)], false],
    ['a task that was paid', () => [stand(2), tasks(2, proto.TASK_STATUS_OVER)], false],
  ])('%s', (_, change, expected) => {
    // A baseline in which neither promotion nor a task can light the point, so the result is owed
    // to `change` alone. It has to come first, because `change` may overwrite it.
    titles([UNMET]);
    tasks(1, proto.TASK_STATUS_UNCOMPLETED);
    change();
    expect(checkKingPeakRedPoint()).toBe(expected);
  });
  test('the highest title is the top; without titles everybody stands there', () => {
    titles([UNMET]);
    expect([TITLES - 1, TITLES].map(isKingLevelTop)).toEqual([false, true]);
    // With no titles configured even 0 counts as the top, so there is nothing left to rise to.
    configDb.mKingsPeakJueCF = {};
    expect(isKingLevelTop(0)).toBe(true);
  });
});

test('heroes of the high ladder wait for three cheers, or for as many as there are', () => {
  // As many entries as cheers given, with keys from 1 on.
  const role = (likes: number) =>
    proto.create(proto.TCrossLadderRoleDbSchema, {
      mlikeinfo: Object.fromEntries(Array.from({ length: likes }, (_, i) => [i + 1, 1])),
    });
  // The ladder has to be open for the player's zone; the last check empties this table and the
  // point goes out.
  configDb.mCrossLadderListCF = { [getZoneID()]: 1 } as never;
  // `told` goes into the user data and `known` into the profile. The former wins when present, so
  // 2 told against 3 known still waits; the profile is asked only when it is null.
  const wait = (told: number | null, known = 0) => {
    setUserDb('stCrossLadderRoleDb', told === null ? null : role(told));
    profile().stcrossladderroledb = role(known);
    return checkHeroTempleClickLikeRedPoint();
  };
  expect([wait(2), wait(3), wait(2, 3), wait(null, 2), wait(null, 3)]).toEqual([true, false, true, true, false]);
  setUserDb('highLadderHallOfFame', [proto.create(proto.THotDataInfoSchema)]);
  // With a single hero in the hall one cheer is enough, instead of three.
  expect([wait(0), wait(1)]).toEqual([true, false]);
  setUserDb('highLadderHallOfFame', null);
  // No cheers have been given, so the level alone keeps the point dark here.
  profile().shlvl = 1;
  expect(wait(0)).toBe(false);
  profile().shlvl = 60;
  configDb.mCrossLadderListCF = {};
  expect(wait(0)).toBe(false);
});

test('the boss of the world has awards for those who hurt it enough', () => {
  // Two awards, which the player's record numbers from 1.
  configDb.mBossIntrusionBossCF = { 9: proto.create(proto.TBossIntrusionBossCFSchema, { ibossid: 9, vreachaward: [{}, {}] }) };
  const waits = (maward: Record<number, number>, ibossid = 9) => {
    setUserDb('worldbossinfo', proto.create(proto.TBossIntrusionInfoSchema, { ibossid }));
    profile().stbossintrusiondb = proto.create(proto.TBossIntrusionDbSchema, { mbossdb: { 9: { maward } } });
    return checkWorldBossAwardRedPoint();
  };
  // Award 2 waits, and award 1 has been taken. Keys 0 and 3 lie outside the two configured awards
  // and are ignored, and boss 8 does not profit from what is open for boss 9.
  expect([waits({ 2: 0 }), waits({ 1: 1 }), waits({ 0: 0, 3: 0 }), waits({ 1: 0 }, 8)]).toEqual([true, false, false, false]);
  setUserDb('worldbossinfo', null);
  expect(checkWorldBossAwardRedPoint()).toBe(false);
});

test('a grade of the championships pays once', () => {
  const waits = (mgradeawardstatus: Record<number, number>) => {
    setUserDb('championShipsRoleDb', proto.create(proto.TChampionShipsRoleDbSchema, { mgradeawardstatus }));
    return checkChampionShipAwardRedPoint();
  };
  // 0 is a grade whose award still waits, 1 one that has been paid; without entries nothing waits.
  expect([waits({ 1: 1, 2: 0 }), waits({ 1: 1, 2: 1 }), waits({})]).toEqual([true, false, false]);
  setUserDb('championShipsRoleDb', null);
  expect(checkChampionShipAwardRedPoint()).toBe(false);
});

describe('the bride tournament', () => {
  test('awards of one ranking say nothing of the other', () => {
    // Both rankings have an award at 10, so a check that went by the score alone would mix them
    // up.
    const rows = [
      [proto.SCORE_RANK_BRIDE_PRICE, 10],
      [proto.SCORE_RANK_BRIDE_PRICE, 20],
      [proto.SCORE_RANK_PK_TOURNAMENT, 10],
    ] as const;
    configDb.vPkTournamentScoreAward = rows.map(([iranktype, iscore]) =>
      proto.create(proto.TPkTournamentScoreAwardCFSchema, { iranktype, iscore }),
    );
    // Returns the bride price's point first and the fights' second, matching the order of the
    // parameters.
    const wait = (price: Record<number, { igettimes: number }>, fight: Record<number, { igettimes: number }> = {}) => {
      const records = { mbridescoreaward: price, mscoreaward: fight };
      profile().stpktournamentdb = proto.create(proto.TPkTournamentDbSchema, records);
      return [tournament.checkMarryGiftAwardRedPoint(), tournament.checkScoreGiftAwardRedPoint()];
    };
    const [open, taken] = [{ igettimes: 0 }, { igettimes: 1 }];
    expect(wait({ 10: taken, 20: open })).toEqual([true, false]);
    expect(wait({ 10: taken }, { 10: open })).toEqual([false, true]);
    // Open entries without a configured award do not count: 30 exists in neither ranking, and 20
    // only in that of the bride price.
    expect(wait({ 30: open }, { 20: open })).toEqual([false, false]);
    profile().stpktournamentdb = undefined;
    expect([tournament.checkMarryGiftAwardRedPoint(), tournament.checkScoreGiftAwardRedPoint()]).toEqual([false, false]);
  });
  test('it calls from its first second to its last, until the player has looked', () => {
    // Begin and end are seconds relative to now, so the clock can stand still while the window
    // moves around it.
    const calls = (begin: number, end: number) => {
      const times = { iid: 7, ibridebegintime: getServerTime() + begin, iredpagendtime: getServerTime() + end };
      configDb.mPkTournamentActiveCfMap = { 7: proto.create(proto.TPkTournamentActiveCFSchema, times) };
      profile().stpktournamentdb = proto.create(proto.TPkTournamentDbSchema, { iid: 7 });
      return tournament.checkDuelMarryRedPoint();
    };
    // Both ends belong to the window; one second before the beginning or after the end it is
    // silent.
    expect([calls(0, 9), calls(-9, 0), calls(1, 9), calls(-9, -1)]).toEqual([true, true, false, false]);
    tournament.recordEnterDuelMarry();
    // The same window called a moment ago. `calls` plants a fresh tournament record, so the visit
    // must be remembered somewhere else than there.
    expect(calls(0, 9)).toBe(false);
  });
});
