/*
 * Checks which red points light up for a given state of the player. One game is started for the
 * whole run; before each test the profile is put back to a state in which nothing is lit, the test
 * changes one or two things through the small helpers, and the names of the rules that then hold
 * are compared. The helpers write straight into the profile and the user data that the rules read,
 * so no server answer is involved.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getAllTaskCF } from '../data/configdata';
import { getProfileDb, getPveData, getServerTime, getStoreTime } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { services } from '../engine';
import * as proto from '../proto';
import { TASK_STATUS_COMPLETED as DONE, TASK_STATUS_UNCOMPLETED as OPEN } from '../proto';
import { dots as bounties } from './bounties/bounties.dots';
import { dots as campaign } from './campaign.dots';
import { isGrateful } from './confidantes/confidantes';
import { checkPveMechanicCityStatus } from './instances/ladder';
import { dots as letters } from './letters/letters.dots';

/**
 * A task id that is expected to have no entry in the config tables. Tasks that carry it must light
 * nothing, even when they are completed.
 */
const UNKNOWN = 999_999;
/**
 * Of the letters' rules just the one for infobtn takes part, so others of theirs can't show up in
 * the results.
 */
const rules = { ...campaign, ...bounties, infobtn: letters.infobtn };
/**
 * Rules are called without the button that some of them take. The names come in the order of the
 * merged object, and toEqual compares order too: expected lists name campaign rules first, then
 * bounties, then infobtn.
 */
const lit = () => Object.keys(rules).filter((name) => rules[name as keyof typeof rules]());

const profile = () => getProfileDb()!;
/**
 * Whole-number keys are enumerated in ascending order, so known(type)[0] is the lowest id in the
 * table.
 */
const known = (type: number): number[] => Object.keys(getAllTaskCF(type)!).map(Number);

const grow = (level: number): void => {
  profile().shlvl = level;
};
/**
 * Every chapter gets the same imaxlvl: reach(2, 8) makes chapters 1 and 2, both at level 8.
 */
const reach = (chapter: number, level: number): void => {
  const lands = Array.from({ length: chapter }, (_, i) => [i + 1, proto.create(proto.TPveMapDbSchema, { imaxlvl: level })]);
  getPveData(proto.PVE_NORMAL)!.mpvemapdb = Object.fromEntries(lands);
};
const meet = (count: number): void => {
  profile().sttravelgriddb!.vevent = Array.from({ length: count }, () => proto.create(proto.TravelGridEventDbSchema));
};
/**
 * Moves the start of idling back from the present server time. A land of 0 stands for no camp.
 */
const idle = (seconds: number, land = 5): void => {
  Object.assign(profile().stpveidledb!, { icuridlemap: land, iidletime: getServerTime() - seconds });
};
/**
 * Replaces all trials with this one. ipktimes counts the tries already used: with 2 one is still
 * free, with 3 none is.
 */
const trial = (type: number, ipktimes: number): void => {
  profile().minstancedb = { [type]: proto.create(proto.TInstanceDbSchema, { ipktimes }) };
};
/**
 * A run is free only if both numbers are above zero, as the three cases with runs(1, 1), runs(1,
 * 0) and runs(0, 1) show.
 */
const runs = (ibuytime: number, ifreetime: number): void => {
  Object.assign(profile().stquickkilldb!, { ibuytime, ifreetime });
};
const letter = (istatus: number): void => {
  profile().stgentypedb = proto.create(proto.GenTypeDbSchema, { mgendb: { 10001: { mgenevent: { 1: { istatus } } } } });
};
/** Tasks as [id, state], bounties with the id of what they ask for behind. */
const tasks = (type: number, ...all: [id: number, status: number, actual?: number][]): void => {
  // The list replaces the former one of that type, so a call without tasks empties it.
  const list = all.map(([itaskid, istatus, itaskactualid]) => [itaskid, { itaskid, istatus, itaskactualid }]);
  getUserDb('alltask')![type] = proto.create(proto.TTaskListSchema, { mtasklist: Object.fromEntries(list) });
};
const BOUNTY = proto.TASK_TYPE_REWARD_SYSTEM;

beforeAll(async () => {
  await play({ level: 30, chapter: 5, stage: 3 });
  // The clock stands still from here on. The two cases of a full store lie one second apart, and a
  // running clock could carry the first over the limit.
  const now = services.now();
  services.now = () => now;
});
/** Nothing waits for anybody. */
beforeEach(() => {
  // Level 30 and chapter 5 are far enough for trials and runners, so a case about somebody who
  // isn't that far has to lower them itself.
  grow(30);
  profile().minstancedb = {};
  reach(5, 3);
  meet(0);
  idle(0);
  runs(0, 0);
  letter(proto.RED_DOT_INIT);
  for (const type of [BOUNTY, proto.TASK_TYPE_PVE_PK, proto.TASK_TYPE_GEN]) tasks(type);
});

test.each<[string, () => unknown, string[]]>([
  ['nothing', () => {}, []],
  ['nine events on the road', () => meet(9), []],
  ['ten events', () => meet(10), ['pvebtn']],
  ['a store that has just filled', () => idle(getStoreTime()), []],
  ['a store full for a second', () => idle(getStoreTime() + 1), ['pvebtn']],
  ['no camp anywhere', () => idle(getStoreTime() + 1, 0), []],
  ['a free try', () => trial(proto.INSTANCE_LUBAN_D, 2), ['pvebtn', 'secretbtn']],
  ['no more free tries', () => trial(proto.INSTANCE_LUBAN_D, 3), []],
  ['a free try for somebody too young', () => [trial(proto.INSTANCE_MECHANIC_CITY, 0), grow(14)], []],
  ['a free run', () => runs(1, 1), ['pvebtn', 'quickkillbtn']],
  ['a run that costs', () => runs(1, 0), []],
  ['a free run with none left to take', () => runs(0, 1), []],
  ['a free run before runners are known', () => [runs(1, 1), reach(2, 5)], []],
  ['an unread letter', () => letter(proto.RED_DOT_NO_LOOK), ['infobtn']],
  ['an unread letter at level 8 of the second land', () => [letter(proto.RED_DOT_NO_LOOK), reach(2, 8)], []],
  ['an unread letter at level 9', () => [letter(proto.RED_DOT_NO_LOOK), reach(2, 9)], ['infobtn']],
  ['an award for letters', () => tasks(proto.TASK_TYPE_GEN, [known(proto.TASK_TYPE_GEN)[0], DONE]), ['infobtn']],
  ['an award for letters that nobody knows', () => tasks(proto.TASK_TYPE_GEN, [UNKNOWN, DONE]), []],
  [
    'a milestone behind an open one',
    () => {
      // The open task comes first in the table, which shows that the rule looks past it to the
      // completed one.
      const [first, second] = known(proto.TASK_TYPE_PVE_PK);
      tasks(proto.TASK_TYPE_PVE_PK, [first!, OPEN], [second!, DONE]);
    },
    ['journey/levelpassawardbtn'],
  ],
  ['a milestone that nobody knows', () => tasks(proto.TASK_TYPE_PVE_PK, [UNKNOWN, DONE]), []],
  [
    'a bounty known by what it asks for',
    () => tasks(BOUNTY, [1, DONE, known(BOUNTY)[0]]),
    ['rewardsysbtn', 'pverewardsyspanel/onekeygetbtn'],
  ],
  ['a bounty under way', () => tasks(BOUNTY, [1, OPEN, known(BOUNTY)[0]]), []],
  [
    'a bounty on a board of other tables',
    () => tasks(BOUNTY, [known(BOUNTY)[0], OPEN, UNKNOWN], [UNKNOWN, DONE, known(BOUNTY)[0]]),
    [],
  ],
])('red points of the campaign: %s', (_, change, expected) => {
  change();
  expect(lit()).toEqual(expected);
});

// The first two rows mark the limit of tries, the third a level that is too low, and the last that
// a free try in another trial doesn't count for this one.
test.each([
  [proto.INSTANCE_MECHANIC_CITY, 2, 30, true],
  [proto.INSTANCE_MECHANIC_CITY, 3, 30, false],
  [proto.INSTANCE_MECHANIC_CITY, 2, 14, false],
  [proto.INSTANCE_LUBAN_A, 2, 30, false],
])('the town of puppets has a free try: trial %i, %i tries, level %i', (type, tries, level, isFree) => {
  trial(type, tries);
  grow(level);
  expect(checkPveMechanicCityStatus()).toBe(isFree);
});

test('a confidante is grateful for what she has asked for herself', () => {
  const type = proto.TASK_TYPE_CONFIDANTE;
  // In this table igrade holds the id of the beauty who asks, so the first task that bears her id
  // is taken.
  const of = (beauty: number) => known(type).find((id) => getAllTaskCF(type)![id].igrade === beauty)!;
  tasks(type, [of(30001), OPEN], [of(30002), DONE]);
  expect([30001, 30002].map(isGrateful)).toEqual([false, true]);
});
