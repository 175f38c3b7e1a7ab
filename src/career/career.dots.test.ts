/*
 * Checks which red dots are lit for a given state of the player. Every case starts from the base
 * that beforeEach sets: level 30, no tasks, and one merit short of the next class, so nothing is
 * lit until the case's own change runs. The helpers return functions instead of acting at once,
 * because the table of cases is built before beforeAll has run play(). The last test asks which
 * stored record decides about the main task.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { play } from '../../tests/game';
import { configDb, getAllTaskCF, getCommConfInt } from '../data/configdata';
import { getProfileDb, getServerTime, setItemCount } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import {
  CareerDbSchema,
  COMMCONF_CAREER_OPEN_LVL,
  COMMCONF_DAILY_QUEST_OPEN_LV,
  create,
  ITEMID_CAREER_VALUE,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_HONOR,
  TASK_TYPE_MAIN,
  TASK_TYPE_WEEK,
  TTaskDetailSchema,
  TTaskListSchema,
} from '../proto';
import { checkTaskRedPoint } from './achievements';
import { dots } from './career.dots';

const HONOUR = 8;
/** Nobody has defined it. */
const UNKNOWN = 777;

const done = { istatus: TASK_STATUS_COMPLETED };
const complete = (type: number, id: number) => () => {
  getUserDb('alltask')![type] = create(TTaskListSchema, { mtasklist: { [id]: done } });
};
const fillBox = (type: number) => () => {
  getUserDb('alltask')![type] = create(TTaskListSchema, { sttaskscore: { mscoregift: { 30: done } } });
};
/** An achievement of that kind, which can be had from and until so many seconds from now; 0 is no limit. */
const achieve =
  (igrade: number, from = 0, until = 0) =>
  () => {
    // Zero passes through unchanged and stays "no limit"; achieve(101, -9, 9) gives a span from
    // nine seconds ago to nine seconds ahead.
    const at = (seconds: number) => seconds && getServerTime() + seconds;
    // This writes into the shared definition, which beforeEach doesn't restore, so each call sets
    // the grade and both limits anew.
    Object.assign(getAllTaskCF(TASK_TYPE_HONOR)![HONOUR], { igrade, ilimitbegintime: at(from), ilimitendtime: at(until) });
    complete(TASK_TYPE_HONOR, HONOUR)();
  };
const classes = () => configDb.vCareerPrivilegeCF!;
/** Stands at a class and lacks so many merits for the next one; salaries by class, 0 for one that waits. */
const stand = (icareerlv: number, lacks: number, mdayaward: Record<number, number> = {}) => {
  getProfileDb()!.stcareerdb = create(CareerDbSchema, { icareerlv, mdayaward });
  // Classes lie from index 0, so the entry at icareerlv is already the next class. The highest
  // class has no such entry, and a million takes its place.
  setItemCount(ITEMID_CAREER_VALUE, (classes()[icareerlv]?.icareernums ?? 1_000_000) - lacks);
};
const below = (key: string, change: () => void) => () => {
  // One level under the bound that the key names; it is read when the case runs, not when the
  // table is built.
  getProfileDb()!.shlvl = getCommConfInt(key) - 1;
  change();
};

beforeAll(async () => {
  await play();
});
beforeEach(() => {
  getProfileDb()!.shlvl = 30;
  setUserDb('alltask', {});
  stand(1, 1);
});

const tasks = ['btnCareer', 'careersheet/toggle1'];
const honours = ['btnCareer', 'btn_career', 'careersheet/toggle2'];

test.each<[string, () => void, string[]]>([
  ['nothing', () => {}, []],
  ['a task of the day, even one without a definition', complete(TASK_TYPE_DAILY, UNKNOWN), tasks],
  ['a task of the week', complete(TASK_TYPE_WEEK, 1), tasks],
  ['a box of the day', fillBox(TASK_TYPE_DAILY), tasks],
  ['a box of the week', fillBox(TASK_TYPE_WEEK), tasks],
  ['a task whose drawer is still locked', below(COMMCONF_DAILY_QUEST_OPEN_LV, complete(TASK_TYPE_DAILY, 1)), []],
  ['an achievement', achieve(599), honours],
  ['an achievement of no kind below', achieve(99), []],
  ['an achievement of no kind above', achieve(600), []],
  ['an achievement without a definition', complete(TASK_TYPE_HONOR, UNKNOWN), []],
  ['an achievement in its time', achieve(101, -9, 9), honours],
  ['an achievement before its time', achieve(101, 9), []],
  ['an achievement after its time', achieve(101, 0, -9), []],
  ['an achievement of a beginner', below(COMMCONF_DAILY_QUEST_OPEN_LV, achieve(101)), []],
  ['the merits for the next class', () => stand(1, 0), honours],
  ['all merits at the highest class', () => stand(classes().length, 0), []],
  ['a salary at the highest class', () => stand(classes().length, 0, { 1: 1, 2: 0 }), honours],
  ['a promotion behind a closed door', below(COMMCONF_CAREER_OPEN_LVL, () => stand(1, 0)), ['careersheet/toggle2']],
])('%s', (_, change, lit) => {
  change();
  // Object.keys follows the order in which dots declares its rules, so the expected names have to
  // stand in that order too.
  expect(Object.keys(dots).filter((name) => dots[name]())).toEqual(lit);
});

test('the main task is the one that the player has now', () => {
  // A finished main task in alltask must not light anything; only the status in maintaskinfo
  // counts.
  complete(TASK_TYPE_MAIN, 1)();
  setUserDb('maintaskinfo', create(TTaskDetailSchema, { itaskid: 2 }));
  expect(checkTaskRedPoint(TASK_TYPE_MAIN)).toBe(false);
  setUserDb('maintaskinfo', create(TTaskDetailSchema, done));
  expect(checkTaskRedPoint(TASK_TYPE_MAIN)).toBe(true);
});
