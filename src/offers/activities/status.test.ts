/*
 * Checks which activities count as online and which have something to collect, by changing the
 * player's data and asking for the status again. The table's rows share a single game that is
 * started once, and nothing is put back between them, so a change made by one row is still there
 * for the next and their order matters. Small helpers write tasks, gifts and reached numbers
 * directly into the stored data. The last test asks about the glamour event by day and by tab.
 */
import { beforeAll, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { GOOD_CHARGE_TYPE, TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getAllTaskCF } from '../../data/configdata';
import { getMainActivitySORPType, getProfileDb, isFatePetActivePuttingOn } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import * as proto from '../../proto';
import { checkMainActivityStatus, isBeautyCharmTaskAbleToHarvest } from './status';

const kind = TIME_LIMIT_ACTIVITY_TYPE;
const charge = GOOD_CHARGE_TYPE;
const DONE = proto.TASK_STATUS_COMPLETED;
/**
 * Awards have a status scale of their own; shop gifts and fund levels use it, while tasks use the
 * one of DONE.
 */
const WAITS = proto.AWARD_GET_STATUS_COMPLETED;
const profile = () => getProfileDb()!;

beforeAll(async () => {
  await play({ level: 60, chapter: 9 });
});

/** The first task of a type that a part of it has. */
const taskOf = (type: number, grade: number) =>
  Number(Object.entries(getAllTaskCF(type)!).find(([, { igrade }]) => igrade === grade)![0]);
/**
 * Replaces the whole list of the type, so the given task is the only one that can be waiting.
 */
const tasks = (type: number, id: number, istatus: number, counts: object = {}) => {
  getUserDb('alltask')![type] = proto.create(proto.TTaskListSchema, { mtasklist: { [id]: { itaskid: id, istatus, ...counts } } });
};
/**
 * Replaces all daily gifts as well: when the row for another shop runs, the treasure shop's gift
 * from the row before is gone.
 */
const gift = (id: number, istatus: number) => {
  profile().stdailygifttypedb = proto.create(proto.TDailyGiftTypeDbSchema, { mdailygiftdb: { [id]: { istatus } } });
};
/** A number has been reached in an activity, and its award taken so often. */
const reached = (tab: number, igettimes: number) => {
  // The activity must already be in the player's data; only its first score award is written. With
  // igettimes 0 the award waits, with 1 it has been taken.
  profile().stkpidb!.mstkpiactivedb[getMainActivitySORPType(tab)!].mscoreaward[1] = proto.create(proto.TScoreAwardSchema, {
    ibuffpktid: 9,
    igettimes,
  });
};

const CARNIVAL = proto.TASK_TYPE_WELCOME_CARNIVAL;
/**
 * Deletes from the loaded configuration itself, so the grade stays empty for whatever runs
 * afterwards.
 */
const empty = (grade: number) => {
  const all = getAllTaskCF(CARNIVAL)!;
  for (const id of Object.keys(all).map(Number)) if (all[id].igrade === grade) delete all[id];
};

const off = { online: false, ableToGet: false };
const on = { online: true, ableToGet: false };
const full = { online: true, ableToGet: true };
test.each<[string, number | string, () => void, object]>([
  ['an award for a number reached', kind.FLY_GLEDE_MISSION, () => reached(kind.FLY_GLEDE_MISSION, 0), full],
  ['one that has been taken', kind.FLY_GLEDE_MISSION, () => reached(kind.FLY_GLEDE_MISSION, 1), on],
  ['a ranking', kind.CAREER_DRAGON_TIGER_LIST, () => {}, on],
  ['a ranking of the wheel', kind.SCORE_RANK_LUCKY_TURNTABLE, () => {}, on],
  [
    'a ranking that has not begun',
    kind.GHOST_VALLEY_RANK,
    () => {
      // The ranking data stays away from here on, so rows that need a running ranking have to
      // stand above this one.
      profile().strankactivedb = undefined;
    },
    off,
  ],
  [
    "today's task of the fated general",
    kind.ATTACH_GENERAL_TASK,
    () => tasks(proto.TASK_TYPE_ATTACH_GENERAL, taskOf(proto.TASK_TYPE_ATTACH_GENERAL, isFatePetActivePuttingOn()), DONE),
    full,
  ],
  [
    "tomorrow's task",
    kind.ATTACH_GENERAL_TASK,
    () => tasks(proto.TASK_TYPE_ATTACH_GENERAL, taskOf(proto.TASK_TYPE_ATTACH_GENERAL, isFatePetActivePuttingOn() + 1), DONE),
    on,
  ],
  ['a month card', charge.MONTH_CARD_SMALL, () => {}, on],
  ['the great month card, which has no tab', charge.MONTH_CARD_BIG, () => {}, off],
  [
    'a fund that is not for sale',
    charge.LEVEL_FUND,
    () => {
      profile().stchargedb!.stlevelfundactivedb = undefined;
    },
    off,
  ],
  [
    'a fund that pays',
    charge.LEVEL_FUND,
    () => {
      // An iskuid above 0 puts the fund online, and the one level marked as waiting makes it
      // collectable.
      profile().stchargedb!.stlevelfundactivedb = proto.create(proto.TLevelFundActiveDbSchema, {
        iskuid: 3,
        iactivetime: 5,
        mstatus: { 1: { istatus: WAITS } },
      });
    },
    full,
  ],
  ['the gift of a shop', String(kind.TREASURE_SHOP), () => gift(proto.DAILY_GIFT_TREASURE_SHOP, WAITS), full],
  ['the gift of another shop', kind.TREASURE_SHOP, () => gift(proto.DAILY_GIFT_LIMIT_SHOP, WAITS), on],
  ['a treasure task', kind.TREASURE_HOUSE, () => tasks(proto.TASK_TYPE_TREASUER_SHOP_DAILY, 1, DONE), full],
  [
    'a treasure task after the sale',
    kind.TREASURE_HOUSE,
    () => {
      // The finished task of the row before is still there, so this also shows that nothing is
      // reported as waiting once the sale is over.
      profile().stchargedb!.sttreasureshopchargeactivedb = undefined;
    },
    off,
  ],
  [
    'a tab of the carnival',
    kind.WARRANT_REACH,
    () => tasks(CARNIVAL, taskOf(CARNIVAL, 1), DONE, { icurcount: 1, itotalcount: 1 }),
    full,
  ],
  ['a tab that the carnival lacks', kind.CHARGE_REACH, () => empty(5), off],
  ['something else', 999, () => {}, off],
  ['no number', 'kites', () => {}, off],
])('%s', (_, key, change, expected) => {
  // The status is worked out anew on each call, so the change has to come first.
  change();
  expect(checkMainActivityStatus(key)).toEqual(expected);
});

test('the glamour event knows the day and the tab of a task that is done', () => {
  const type = proto.TASK_TYPE_BEAUTY_GLAMOUR_LVL;
  const id = taskOf(type, 2);
  const tab = getAllTaskCF(type)![id].isongrade;
  // The day alone, the day with the task's own tab, the same day with the next tab, and another
  // day: only the first two should find the task.
  const asked = [[2], [2, tab], [2, tab + 1], [1]] as const;
  const waits = () => asked.map(([day, part]) => isBeautyCharmTaskAbleToHarvest(day, part));
  tasks(type, id, DONE);
  expect(waits()).toEqual([true, true, false, false]);
  // Once the award has been collected, none of the four questions may find anything.
  tasks(type, id, proto.TASK_STATUS_OVER);
  expect(waits()).not.toContain(true);
});
