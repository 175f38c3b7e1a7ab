/*
 * Checks the red points of the league against a made-up state of player, league, tasks and war.
 * Before each test the shared stores are filled so that no point is lit; a case then changes one
 * or two of them and names the points that must light up. The helpers write straight into the
 * stores that the rules read, so no server reply is needed for a change. Further tests cover the
 * level limit, empty stores and the league's chat.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { play } from '../../tests/game';
import { configDb, getAllTaskCF, getCommConfInt } from '../data/configdata';
import { getProfileDb, getServerTime, getUin, getZoneID_Uin, keepLeagueHotData } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import { services, stage } from '../engine';
import * as proto from '../proto';
import { TASK_STATUS_COMPLETED as DONE, TASK_STATUS_OVER as OVER, TASK_STATUS_UNCOMPLETED as RUNS } from '../proto';
import { checkLeagueChatRedPoint, recordEnterLeagueChat } from '../social/chat/leaguechat';
import * as league from './league.dots';

/**
 * Takes in each export except dots, so a newly exported check joins these tests by itself and has
 * to be dark in the quiet state.
 */
const { dots, ...rules } = league;
/**
 * checkLeagueRedPoint is left out because it sums up the others and would light up along with
 * them.
 */
const lit = () => Object.keys(rules).filter((name) => name !== 'checkLeagueRedPoint' && rules[name as keyof typeof rules]());

const me = () => ({ izoneid: 1, suin: getUin() });
/**
 * Shares the player's zone, so that only suin tells the two apart.
 */
const HIM = { izoneid: 1, suin: 'somebody' };
/** A member who has done everything, but for these. */
const mine = (changes: proto.MessageInitShape<typeof proto.TLeagueSelfDataDbSchema> = {}): void => {
  // No fights left against the great boss. The spread below is shallow: a case that passes an
  // empty map removes this entry, and the rule then falls back to the configured maximum.
  const mleagueinstanceamyinfo = { [proto.LEAGUE_INSTANCE_BIG]: { ipktimes: 0 } };
  const self = { isignnum: 1, isearchfatwadaynums: 1, mleagueinstanceamyinfo, ...changes };
  getProfileDb()!.stleagueselfdatadb = proto.create(proto.TLeagueSelfDataDbSchema, self);
};
/**
 * Replaces the whole league record. Two calls in one case don't add up, the later one wins; mine
 * writes elsewhere and can be combined with it.
 */
const ours = (changes: proto.MessageInitShape<typeof proto.TLeagueDataDbSchema>): void =>
  setUserDb('leagueDataDB', proto.create(proto.TLeagueDataDbSchema, changes));
/**
 * The boss id must not be 0, since the hunting rule passes over bosses without one. The key 'a' is
 * arbitrary, because the rules look at the finder inside the entry.
 */
const prey = (finder: { izoneid: number; suin: string }, icurhp: number, ibossid = 7): void =>
  ours({ stfatwainfo: { mbossinfo: { a: { ...finder, icurhp, ibossid } } } });
/**
 * Leaving out igettime means that the player has no share at all, while 0 means a share not yet
 * collected.
 */
const overlord = (icurhp: number, igettime?: number): void =>
  ours({
    stoverlordinfo: {
      stoverlordbossinfo: { icurhp },
      mkillaward: igettime === undefined ? {} : { [getZoneID_Uin()]: { igettime } },
    },
  });
/**
 * Without itype the member list is empty, as for a league the player doesn't belong to.
 */
const applicants = (itype?: number): void =>
  ours({ vapplyplayers: [{}], vplayers: itype === undefined ? [] : [{ ...HIM }, { ...me(), itype }] });

const now = () => getServerTime();
const COOLDOWN = () => getCommConfInt(proto.COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME);
const UNKNOWN = 999_999;
/** Tasks as [status, end]; `refreshed` is when the player last had new ones. */
const tasks = (refreshed: number, ...all: [status: number, end: number, id?: number][]): void => {
  // Ids come from the real task table, because tasks unknown to it are ignored by the rules. Each
  // task without an id of its own uses up the next one.
  const known = Object.keys(getAllTaskCF(proto.TASK_TYPE_LEAGUE)!).map(Number);
  const list = all.map(([istatus, itotalcount, itaskid = known.shift()!]) => [itaskid, { itaskid, istatus, itotalcount }]);
  getUserDb('alltask')![proto.TASK_TYPE_LEAGUE] = proto.create(proto.TTaskListSchema, {
    irefreshtime: refreshed,
    mtasklist: Object.fromEntries(list),
  });
};
/**
 * By default somebody else has taken a box. The changes are spread last, so a case can empty
 * vvictorybox.
 */
const war = (changes: proto.MessageInitShape<typeof proto.TLeagueBattleInfoSchema>, taker = HIM): void =>
  setUserDb('leagueBattleInfo', proto.create(proto.TLeagueBattleInfoSchema, { vvictorybox: [taker], ...changes }));
/**
 * Hot data hold strings; the rule parses the count and lights up from 1.
 */
const draws = (count: string): void =>
  keepLeagueHotData([
    proto.create(proto.THotDataInfoSchema, { ...me(), mhotdata: { [proto.HOT_DATA_CORNUCOPIA_WANTED_NUMS]: count } }),
  ]);

beforeAll(async () => {
  await play({ level: 40, chapter: 5, stage: 3 });
  // The clock is held still, since a case such as an end at now() + 1 would turn over if a second
  // went by before the check.
  const time = services.now();
  services.now = () => time;
  // As if every part of the league were there.
  stage.hasScene = () => true;
});
// The order matters for tasks, which writes into the 'alltask' record set just before it. Its one
// finished task was renewed now, so the cooldown keeps the task point dark.
beforeEach(() => {
  getProfileDb()!.shlvl = 40;
  mine();
  ours({});
  setUserDb('alltask', {});
  tasks(now(), [OVER, 0]);
  setUserDb('leagueBattleInfo', null);
  draws('0');
});

const [HUNT, SEARCH, LORD] = ['checkLeagueHuntingBoss', 'checkLeagueSearchBoss', 'checkLeagueOverlordRedPoint'];
const [TASK, APPLY, WAR] = ['checkLeagueTaskCompleted', 'checkLeagueNewApplyRedPoint', 'checkLeagueWarAwardRedPoint'];

// Cases come in pairs around a border. With a cooldown of C, tasks renewed at now - C can be
// renewed again, while those renewed at now - C + 1 can't. The changes are functions because the
// stores are filled only after this table has been built.
test.each<[string, () => unknown, string[]]>([
  ['nothing', () => {}, []],
  ['no signature today', () => mine({ isignnum: 0 }), ['checkLeagueDailySignRedPoint']],
  ['prey and strength', () => [prey(HIM, 5), mine({ stfatwamyinfo: { iactpoint: 1 } })], [HUNT]],
  ['prey that is dead', () => [prey(HIM, 0), mine({ stfatwamyinfo: { iactpoint: 1 } })], []],
  ['prey and no strength', () => prey(HIM, 5), []],
  ['no search today', () => [prey(HIM, 5), mine({ isearchfatwadaynums: 0 })], [SEARCH]],
  ['no search today, and prey of his own', () => [prey(me(), 5), mine({ isearchfatwadaynums: 0 })], []],
  ['no search today, and no hunt', () => mine({ isearchfatwadaynums: 0 }), []],
  ['a living overlord', () => overlord(9), [LORD]],
  [
    'a living overlord, and no challenges left',
    () => [overlord(9), mine({ stoverlordmyinfo: { ipktimes: 99, ilasttime: now() } })],
    [],
  ],
  ['an award for a dead overlord', () => overlord(0, 0), [LORD]],
  ['the same, taken', () => overlord(0, now()), []],
  ['fights against the great boss', () => mine({ mleagueinstanceamyinfo: {} }), ['checkLeagueCopyRedPoint']],
  [
    'the same, but he is down',
    () => [
      mine({ mleagueinstanceamyinfo: {} }),
      ours({ minstanceinfo: { [proto.LEAGUE_INSTANCE_BIG]: { ilasttime: now(), icurhp: 0 } } }),
    ],
    [],
  ],
  ['a draw from the horn of plenty', () => draws('1'), ['checkLeagueDestinyRedPoint']],
  ['a task that ends now', () => tasks(now(), [RUNS, now()]), [TASK]],
  ['a task under way', () => tasks(0, [RUNS, now() + 1]), []],
  ['a done task that nobody knows', () => tasks(now(), [DONE, 0, UNKNOWN]), []],
  ['all tasks over, never renewed', () => tasks(0, [OVER, 0]), [TASK]],
  ['all tasks over, renewed long ago', () => tasks(now() - COOLDOWN(), [OVER, 0]), [TASK]],
  ['all tasks over, renewed a second later', () => tasks(now() - COOLDOWN() + 1, [OVER, 0]), []],
  ['applicants before an officer', () => applicants(proto.LEAGUE_KINGASSIST_PLAYER), [APPLY]],
  ['applicants before a common member', () => applicants(proto.LEAGUE_NORMAL_PLAYER), []],
  ['applicants of a league that he only looks at', () => applicants(), []],
  ['a box for a fighter', () => war({ mjoinpkinfo: { [getZoneID_Uin()]: 1 } }), [WAR]],
  ['the same, opened', () => war({ mjoinpkinfo: { [getZoneID_Uin()]: 1 } }, me()), []],
  ['a war without boxes', () => war({ mjoinpkinfo: { [getZoneID_Uin()]: 1 }, vvictorybox: [] }), []],
  ['a box where no enemy came', () => war({ sserverjoininfo: [getZoneID_Uin()] }), [WAR]],
  [
    'a box for those who fought, not for him',
    () => war({ sserverjoininfo: [getZoneID_Uin()], stpkleaguedata: { izoneid: 1, ileagueid: 3 } }),
    [],
  ],
])('red points of the league: %s', (_, change, expected) => {
  change();
  expect(lit()).toEqual(expected);
  // The war has a point of its own.
  expect(league.checkLeagueRedPoint()).toBe(expected.some((name) => name !== WAR));
});

test('the way to the league is dark below its level, and where no limit is known', () => {
  // One point is due throughout, so only the level decides what follows.
  mine({ isignnum: 0 });
  expect(league.checkLeagueRedPoint()).toBe(true);
  getProfileDb()!.shlvl = getCommConfInt(proto.COMMCONF_LEAGUE_OPEN_LV) - 1;
  expect(league.checkLeagueRedPoint()).toBe(false);
  const values = configDb.mzonecommcfMap!;
  configDb.mzonecommcfMap = {};
  // The player is still one level short of the old limit; an unknown limit read as 0 would light
  // the point here.
  expect(league.checkLeagueRedPoint()).toBe(false);
  // beforeEach doesn't restore the configuration, so later tests depend on this.
  configDb.mzonecommcfMap = values;
});

test('nothing waits before the server has told of the league', () => {
  getProfileDb()!.stleagueselfdatadb = undefined;
  for (const slot of ['leagueDataDB', 'leagueBattleInfo', 'alltask']) setUserDb(slot, null);
  // The great boss is excepted: without a record of the player's fights, the rule counts the
  // configured maximum as left.
  expect(lit().filter((name) => name !== 'checkLeagueCopyRedPoint')).toEqual([]);
});

test('the talk of the league calls its members until they have listened', () => {
  const calls = (stleaguedata: proto.MessageInitShape<typeof proto.TLeagueDataSchema>) => {
    mine({ stleaguedata });
    return checkLeagueChatRedPoint();
  };
  // Either half of the league's key is enough to count as having a league. The last call leaves
  // league 3 in place, and that is the one recorded as heard below.
  expect([calls({}), calls({ izoneid: 1 }), calls({ ileagueid: 3 })]).toEqual([false, true, true]);
  recordEnterLeagueChat();
  // Listening counts for one league only, so league 4 still calls.
  expect([calls({ ileagueid: 3 }), calls({ ileagueid: 4 })]).toEqual([false, true]);
});
