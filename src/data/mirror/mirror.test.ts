/*
 * Checks the rules of the data manager and the countdowns against small hand-made messages, next
 * to the real tables, which are loaded once. A test that depends on time or data first sets the
 * clock and writes the configuration or player records, then asks a function that reads them from
 * shared stores instead of taking them as arguments. As those stores and the clock belong to whole
 * modules, player data is cleared before each test and the real clock is put back after it. Days
 * are fixed in December 2026, because several rules depend on the weekday.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { services } from '../../engine';
import * as proto from '../../proto';
import { getDataBy1Key, loadAllTables, setLocalConfig } from '../configdata';
import { LEAGUEWAR_STAGE_TYPE, OtherTeamDataType } from '../constants';
import * as countdownmanager from '../countdownmanager';
import * as datamanager from '../datamanager';
import { HOUR, midnight } from '../times';
import { clearUserDb, setUserDb } from '../userdata';

/**
 * Kept while the module loads, before a test can replace the clock, so that afterEach has the real
 * one to put back.
 */
const realNow = services.now;

/** On Wednesday, 16 December 2026, or another day. */
const at = (hour: number, day = 16) => midnight(2026, 12, day) + hour * HOUR;
/**
 * Replaces the device's clock, in seconds. Server time is this plus the time difference, so with a
 * difference of 0 both agree.
 */
const setClock = (seconds: number) => {
  services.now = () => seconds;
};
const configure = (init: proto.MessageInitShape<typeof proto.TConfDataCSSchema>) =>
  setLocalConfig(proto.create(proto.TConfDataCSSchema, init));
/**
 * The schema fills in whatever a test leaves out, so a test names just the profile fields that its
 * rule reads.
 */
const enter = (stprofiledb: proto.MessageInitShape<typeof proto.TProfileDbSchema>) =>
  setUserDb('loginDataOut', proto.create(proto.TLoginDataOutSchema, { stprofiledb }));

beforeAll(loadAllTables);
// resetData keeps the time difference, as the last test shows, so it needs a reset of its own;
// otherwise a test that sets it would shift the server time of those after it.
beforeEach(() => {
  clearUserDb();
  datamanager.resetData();
  datamanager.setTimeDiff(0);
});
afterEach(() => {
  services.now = realNow;
});

// Both helpers add up by id in order of first appearance, but hand back the result differently:
// accumulateItemArray shortens the array it is given, while mergeAward returns its list.
test('awards of one thing are joined', () => {
  const entries = [5, 6, 5].map((id) => ({ id, num: 2 }));
  datamanager.accumulateItemArray(entries);
  expect(entries).toEqual([
    { id: 5, num: 4 },
    { id: 6, num: 2 },
  ]);
  const awards = [1, 2, 1].map((iawardid) => proto.create(proto.TCommAwardSchema, { iawardid, iawardnums: 3 }));
  const merged = datamanager.mergeAward(awards);
  expect(merged).toEqual([awards[0], awards[1]]);
  // The sum, 3 + 3, is written into the first award passed in. The comparison above can't show
  // this, since it reads the same award after the merge.
  expect(awards[0].iawardnums).toBe(6);
});

test('some attributes are main ones, some are rates, and some both', () => {
  const kinds = [proto.PK_ATTRTYPE_ATTACK, proto.PK_ATTRTYPE_TWOATTACK, proto.PK_ATTRTYPE_HP_ADD, proto.PK_ATTRTYPE_SPEED_ADD];
  expect(kinds.map((type) => [datamanager.isMainAtt(type), datamanager.isAttRate(type)])).toEqual([
    [false, false],
    [true, false],
    [true, true],
    [false, true],
  ]);
});

test('a packet gives what is in it, and is shown by the best of that', () => {
  const vitemlist = [
    { iitemid: 5, iitemnum: 2, isortlvl: 1 },
    { iitemid: 6, iitemnum: 1, isortlvl: 5 },
  ];
  const packet = proto.create(proto.TPacketInfoCFSchema, { iitemid: 900, vitemlist });
  configure({ mpacketcf: { 900: packet }, mitemcf: { 900: { iitemid: 900, shusetype: 0 } } });
  // Three packets multiply the contents: 2 × 3 = 6 and 1 × 3 = 3.
  expect(datamanager.extractIDnum(900, 3)).toEqual([
    { id: 5, num: 6 },
    { id: 6, num: 3 },
  ]);
  // The higher isortlvl, 5 against 1, decides, not the place in the list or the number; the number
  // stays that of a single packet.
  expect(datamanager.getFirstItemInPacket(packet)).toEqual({ id: 6, num: 1 });
});

// A range includes its first id and excludes its last: 20001 is a general, 20000 and 30000 are
// nothing. 30000 also lies in the gap before the next range, which starts at 30001.
test.each([
  [20000, -1],
  [20001, proto.ITEMTYPE_GENERAL],
  [30000, -1],
  [2_000_099, -1],
  [2_000_100, proto.ITEMTYPE_GENERAL],
  [60_001_000, proto.ITEMTYPE_EQUIPCHIP],
  [70_000_000, -1],
  [8_999_999, proto.ITEMTYPE_GENERALCHIP],
])('id %i is of kind %i', (id, kind) => expect(datamanager.getItemIDType(id)).toBe(kind));

test.each([
  [proto.ITEMTYPE_EQUIP, false, 7, 'frame_3'],
  [proto.ITEMTYPE_EQUIP, false, 6, 'frame_6'],
  [proto.ITEMTYPE_GENERAL, false, undefined, 'petframe_3'],
  [proto.ITEMTYPE_GENERAL, true, 12, 'frame_circle_8'],
  [proto.ITEMTYPE_GENERAL, false, 17, 'petframe_9'],
  [proto.ITEMTYPE_BEAUTY, true, 12, 'frame_beautygalaxy'],
])('kind %i, round %s, quality %s: %s', (shitemtype, round, quality, frame) => {
  // The item's own quality is 3, which is what the row without a quality falls back to. A quality
  // that is passed in can still be mapped to another frame number: for generals 12 becomes 8 and
  // 17 becomes 9.
  configure({ mitemcf: { 900: { iitemid: 900, shitemtype, shquality: 3 } } });
  expect(datamanager.getQualityFrame(900, round, quality)).toBe(frame);
});

test('numbers in words and bands', () => {
  // Ten and eleven are written without a leading one, while twenty keeps its two; a number given
  // as a string works as well.
  expect([7, 10, 11, 20, 21, '99'].map(datamanager.getchnNumFromNum)).toEqual(['七', '十', '十一', '二十', '二十一', '九十九']);
  const bands = [
    [1, 5],
    [7, 50],
    [7, 551],
    [11, 1],
  ].map(([level, gnosis]) => datamanager.setTipColorVal(level, gnosis));
  expect(bands).toEqual([2, 0, null, null]);
});

test('the masters of equipment call each class what all screens call it', () => {
  // These rows come from the real table, not from configure, so a change of wording in the table
  // or in getColorTipsByLv fails here until both agree again.
  const masters = getDataBy1Key('equipmaster', 3);
  const called = masters.map(
    ({ master_lvl: level }) => `六件装备都升到${datamanager.getColorTipsByLv(Number(level))}（${level}品）`,
  );
  expect(masters.map(({ master_desc }) => master_desc)).toEqual(called);
});

/** Hours since the idling began and since the last collection, then the coins now and with a full store of 12 hours. */
test.each([
  ['a fresh store', 1, 1, 12 * 720, 12 * 8640],
  ['a full store', 20, 20, 12 * 8640, 12 * 8640],
  ['idling begun after the store was full', 1, 20, 0, 12 * 8640],
  ['idling begun in a store half full', 6, 14, 12 * 4320, 12 * 2880],
])('idle income: %s', (_, idled, collected, now, full) => {
  setClock(at(12));
  // An hour brings 12 × 720 = 8640 coins, so 12 hours fill the store with 12 × 8640 = 103680. The
  // 7 coins in imoney were there before and are added on top of both figures, while beforeItemNum
  // shows them alone.
  const stpveidledb = { icuridlemap: 1, iidletime: at(12) - idled * HOUR, ilastawardtime: at(12) - collected * HOUR, imoney: 7 };
  enter({ shlvl: 1, stpveidledb });
  const award = datamanager.getPveIdleAwardData();
  expect([award.itemNum[0], award.maxItemNum[0], award.beforeItemNum]).toEqual([now + 7, full + 7, [7, 0, 0, 0]]);
});

const stage = LEAGUEWAR_STAGE_TYPE;
/**
 * Seconds after midnight. Stages touch, and a stage's end no longer belongs to it, so 12:00 sharp
 * is already matching and not sign-up.
 */
const schedule = {
  iid: 1,
  iregisterbegintime: 10 * HOUR,
  iregisterendtime: 12 * HOUR,
  imatchbegintime: 12 * HOUR,
  imatchendtime: 13 * HOUR,
  ireadybegintime: 13 * HOUR,
  ireadyendtime: 14 * HOUR,
  ipkbegintime: 14 * HOUR,
  ipkendtime: 20 * HOUR,
  idisposebegintime: 20 * HOUR,
  idisposeendtime: 22 * HOUR,
};
/**
 * More than one open day switches to the cycle of two days. getCycle looks at the number of
 * entries alone; the weekdays themselves come from its own table.
 */
const twice = { 2: 1, 5: 1 };
/** 14 December 2026 is a Monday. */
test.each([
  ['every day, on the hour', {}, {}, 16, 12, stage.TYPE_MATCHING],
  ['every day, at night', {}, {}, 16, 23, stage.TYPE_CLOSE],
  ['twice a week, Monday', twice, {}, 14, 15, stage.TYPE_CLOSE],
  ['twice a week, sign-up from Tuesday', twice, {}, 15, 15, stage.TYPE_SIGNUP],
  ['twice a week, until Wednesday', twice, {}, 16, 11, stage.TYPE_SIGNUP],
  ['twice a week, Wednesday', twice, {}, 16, 15, stage.TYPE_FIGHT],
  ['twice a week, Thursday', twice, {}, 17, 15, stage.TYPE_CLOSE],
  ['without an opponent', {}, { vvictorybox: [{}] }, 16, 15, stage.TYPE_ERROR],
  ['not signed up', {}, { bcancel: true }, 16, 15, stage.TYPE_NOSIGNUP],
])('league war %s', (_, mopenday, war, day, hour, expected) => {
  // On Wednesday at 15:00 the cycle of two days began on Tuesday at midnight, 39 hours ago. Later
  // stages move by a day, so the fight lasts from hour 38 to hour 44. At 11:00 it is hour 35, and
  // sign-up lasts until hour 36.
  setClock(at(hour, day));
  configure({ mleaguebattleservercf: { 1: { ...schedule, mopenday } } });
  setUserDb('leagueBattleInfo', proto.create(proto.TLeagueBattleInfoSchema, { iid: 1, ...war }));
  expect(datamanager.getLeagueWarNowWhereStage()).toBe(expected);
});

test.each([
  [3, at(23, 15), 0],
  [4, at(23, 15), 3],
  [4, 0, 0],
])('challenges of the overlord, at %i in the morning, fought at %i: %i left', (hour, ilasttime, left) => {
  // The day turns at the configured hour, 4, not at midnight: at 3:00 the three fights of 23:00
  // still count, at 4:00 they don't. A last time of 0 means unknown, and then the fights count as
  // today's.
  setClock(at(hour));
  configure({
    mzonecommcf: {
      [proto.COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES]: '3',
      [proto.COMMCONF_TASK_DAILY_RESETTING_HOUR]: '4',
    },
  });
  enter({ stleagueselfdatadb: { stoverlordmyinfo: { ipktimes: 3, ilasttime } } });
  expect(datamanager.getOverLordTimesDb()).toBe(left);
});

test.each([
  ['6|20|7200', 19, 20, true],
  ['6|20|7200', 19, 22, true],
  ['6|20|7200', 19, 23, false],
  ['6|20|86400', 20, 10, true],
  ['0|10|3600', 20, 11, true],
  ['0|22|14400', 20, 23, false],
])('the high ladder %s on 12-%i at %i: %s', (times, day, hour, open) => {
  // The setting reads weekday from Sunday as 0, hour, and length in seconds. 19 December is a
  // Saturday, so 6|20|7200 opens at 20:00 and still holds at 22:00 sharp; with 86400 it runs past
  // midnight into Sunday morning.
  setClock(at(hour, day));
  configure({ mzonecommcf: { [proto.COMMCONF_CROSS_LADDER_OPEN_DAY_TIME]: times } });
  expect(datamanager.isToStartTime()).toBe(open);
});

test('passed levels are remembered until they have been seen', () => {
  datamanager.recordPvePass(5, 10);
  datamanager.recordPvePass(5, 10);
  // Two passes were recorded, so the first deletion leaves one behind. Ids given as strings find
  // what was recorded with numbers.
  expect(datamanager.deletePvePassRecord('5', '10')).toBe(true);
  expect(datamanager.checkPvePassRecord('5', '10')).toBe(true);
  datamanager.deletePvePassRecord(5, 10);
  expect([datamanager.checkPvePassRecord(5, 10), datamanager.deletePvePassRecord(5, 10)]).toEqual([false, false]);
});

test('what the device remembers of a player isn’t taken for the same account’s player in another zone', () => {
  const zone = datamanager.getZoneID();
  datamanager.setFightSpeed(2);
  datamanager.setZoneID(zone + 1);
  // Has to be read before the next line stores a speed for this zone, or it would be true in any
  // case.
  const there = datamanager.hasSetFightSpeed();
  datamanager.setFightSpeed(1);
  datamanager.setZoneID(zone);
  expect([there, datamanager.getFightSpeed()]).toEqual([false, 2]);
});

test('a finished task comes before a nearer one', () => {
  const type = proto.TASK_TYPE_GHOST_VALLEY_PK;
  const task = (itaskid: number, itotalcount: number, istatus: number) => ({ itaskid, itotalcount, istatus, icurcount: 3 });
  // All three stand at 3. Task 1 lacks just two, yet the completed task 2 wins although it shows 3
  // of 10; task 3 is over and no longer counts, even though its total is reached.
  const mtasklist = { 1: task(1, 5, 0), 2: task(2, 10, proto.TASK_STATUS_COMPLETED), 3: task(3, 1, proto.TASK_STATUS_OVER) };
  const named = (iid: number) => ({ iid, sname: '塔', iawardid: 5, iawardnums: 2 });
  configure({ malltaskcf: { [type]: { mtaskcf: { 1: named(1), 2: named(2), 3: named(3) } } } });
  const lists = { [type]: proto.create(proto.TTaskListSchema, { mtasklist }) };
  expect(datamanager.getNextLevelPassAward(type, lists)).toMatchObject({ taskid: 2, title: '塔(3/10)' });
});

test('the eleven latest teams are kept', () => {
  const team = proto.create(proto.TLineUpTeamInfoSchema, { mgeneralteam: { 1: { vfate: [{ ifateid: 4 }] } }, sthotdatainfo: {} });
  for (let i = 0; i < 12; i++) {
    // Teams come in pairs within the same second, so the two oldest, 1_0 and 1_1, have equal
    // times. Exactly one of them may go, and it must be the one inserted first.
    setClock(1000 + Math.floor(i / 2));
    datamanager.setCurSearchUin(`1_${i}`);
    datamanager.insertToOtherTeamInfolist(0, team);
  }
  const kept = Array.from(
    { length: 12 },
    (_, i) => datamanager.getCurOtherTeamInfo(OtherTeamDataType.Other_All, `1_${i}`) !== null,
  );
  expect(kept).toEqual([false, ...Array(11).fill(true)]);
  // A list of players takes their cards with it when it closes, not the team that is being looked at.
  expect(datamanager.getLineUpTeamHotData('1_3')).not.toBeNull();
  datamanager.clearAllLineUpTeamHotData();
  expect(datamanager.getLineUpTeamHotData('1_3')).toBeNull();
  // Clearing deletes just the card from the stored entry, so the generals' fates can still be
  // read.
  expect(datamanager.getCurOtherTeamInfo(OtherTeamDataType.Other_Fate, '1_3', 1)?.[0].ifateid).toBe(4);
  expect(datamanager.getCurOtherTeamInfo(OtherTeamDataType.Other_Beauty, '1_3', 2)).toBeNull();
});

test('countdowns run on the server’s seconds', () => {
  const [tick, done, late] = [vi.fn(), vi.fn(), vi.fn()];
  setClock(100);
  countdownmanager.reset();
  countdownmanager.setTickCallback(tick);
  countdownmanager.addCountDownByTime('shop', 90, vi.fn());
  countdownmanager.addCountDownByTime('fight', 3, done);
  countdownmanager.addCountDown('past', 50, late);
  expect(countdownmanager.getCountDownString('shop')).toBe('00:01:30');
  // Nine updates, half a second apart, cover 100 to 104. They give four ticks, one for each new
  // whole second, and the fight ends once, at 103.
  for (let i = 0; i <= 8; i++) {
    setClock(100 + i / 2);
    countdownmanager.update();
  }
  expect([tick, done, late].map((callback) => callback.mock.calls.length)).toEqual([4, 1, 0]);
  expect(countdownmanager.getCountDown('fight')).toBeUndefined();
  // The device sleeps through an end.
  countdownmanager.addCountDownByTime('boss', 60, done);
  // Added at 104, this countdown should end at 164, but the clock jumps to 4000. Its callback
  // still comes, and just once over three updates, which makes two calls with the earlier one.
  for (let i = 0; i < 3; i++) {
    setClock(4000 + i);
    countdownmanager.update();
  }
  expect(done).toHaveBeenCalledTimes(2);
});

test('a new log-in starts clean, and keeps who and when it is', () => {
  datamanager.setTimeDiff(100);
  datamanager.mirror.isEnterGame = true;
  datamanager.gainNewHeadFrame(70002);
  datamanager.setUpdateTotalPower(5);
  // The three values above were set to something else first, so that finding them at their
  // defaults proves the reset.
  datamanager.resetData();
  expect([datamanager.mirror.isEnterGame, datamanager.gotNewOrnament(), datamanager.getUpdateTotalPower()]).toEqual([
    false,
    false,
    0,
  ]);
  // 50.9 + 100 = 150.9, rounded down to whole seconds; without the kept difference it would be 50.
  setClock(50.9);
  expect(datamanager.getServerTime()).toBe(150);
});
