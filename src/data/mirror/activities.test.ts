/*
 * Checks when activities, offers and events are shown, open or over for a player. Each test builds
 * a small configuration and a player's login data, sets the clock, and asks `datamanager`.
 * Configuration, player data and clock are shared state that is reset before each test, so within
 * a test the answers depend on the last `configure`, `enter` and `setClock`. Much of the work is
 * at the edges: the same moment can count as inside one kind of window and outside another.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { services } from '../../engine';
import * as proto from '../../proto';
import { GOOD_CHARGE_TYPE, MONTHLY_ACTIVITY_LIST, TIME_LIMIT_ACTIVITY_TYPE } from '../activitykinds';
import { configDb, loadAllTables, setLocalConfig } from '../configdata';
import * as datamanager from '../datamanager';
import { DAY, HOUR, midnight } from '../times';
import { clearUserDb, setUserDb } from '../userdata';

const kind = TIME_LIMIT_ACTIVITY_TYPE;
const ZONE = 4;

const realNow = services.now;
/** In December 2026. */
const at = (day: number, hour = 0) => midnight(2026, 12, day) + hour * HOUR;
/**
 * Replaces the clock of the engine itself. With the time difference at 0, expected times can be
 * written with the same `at` as the configured ones.
 */
const setClock = (time: number) => {
  services.now = () => time;
};

type Config = proto.MessageInitShape<typeof proto.TConfDataCSSchema>;
type Profile = proto.MessageInitShape<typeof proto.TProfileDbSchema>;
/**
 * The tests count on a later call leaving other parts of the configuration in place: the opening
 * time of the zone, set before each test, still holds after they configure more.
 */
const configure = (init: Config) => setLocalConfig(proto.create(proto.TConfDataCSSchema, init));
const setCommon = (mzonecommcf: Record<string, string>) => configure({ mzonecommcf });
type Owned = { mbeauty?: Record<number, object>; mbeautyskin?: Record<number, object>; stvipcarddb?: object };
/**
 * Encoding and decoding turns the short literals into a message such as the server would send,
 * with plain fields that were left out at their defaults.
 */
const enter = (stprofiledb: Profile, more: Owned = {}) =>
  setUserDb(
    'loginDataOut',
    proto.decode(proto.TLoginDataOutSchema, proto.encode(proto.TLoginDataOutSchema, { ...more, stprofiledb })),
  );
const setTasks = (type: number, mtasklist: Record<number, object>, irefreshtime = 0) =>
  setUserDb('alltask', { [type]: proto.create(proto.TTaskListSchema, { irefreshtime, mtasklist }) });

/** Counts for the 10th, is shown for two days. */
const period = {
  iactiveid: 5,
  ibegintime: at(10),
  iendtime: at(11),
  iputontime: at(10),
  iputofftime: at(12),
  mzoneid: { [ZONE]: 1 },
};

beforeAll(loadAllTables);
beforeEach(() => {
  // The keys are deleted from the object itself, because other modules hold the same `configDb`.
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  clearUserDb();
  datamanager.resetData();
  datamanager.setTimeDiff(0);
  datamanager.setZoneID(ZONE);
  // The zone opens on the 8th at 15:00 and the clock starts on the 10th at noon, so tests begin on
  // the zone's third calendar day.
  configure({ mserverinfo: { [ZONE]: { iopentime: at(8, 15) } } });
  setClock(at(10, 12));
});
afterEach(() => {
  // `services.now` was replaced by assignment and not by a spy, so restoring the mocks would not
  // bring it back.
  services.now = realNow;
  vi.restoreAllMocks();
});

test('a target runs in its zone and time, under the tab that it is marked with', () => {
  const type = proto.KPI_ACTIVE_FLYING_KITE_FLY;
  const record = { iactiveid: 5, mscoreaward: { 1: { igettimes: 1, ibuffpktid: 9 }, 2: { ibuffpktid: 9 } } };
  const run = (more: object = {}) => {
    configure({ mtypekpiactivecf: { [type]: { mkpiactivecf: { 5: { ...period, ...more } } } } });
    return datamanager.getKpiActiveCF(kind.FLY_GLEDE_MISSION);
  };
  enter({ stkpidb: { mstkpiactivedb: { [type]: record } } });
  expect(run()).toMatchObject({ iactiveid: 5, timeLimitActivityType: kind.FLY_GLEDE_MISSION, kpiActivityType: type });
  expect(Object.keys(datamanager.isKpiActivePuttingOn())).toEqual([String(kind.FLY_GLEDE_MISSION)]);
  // Both ends of the time of showing belong to it: at(12) still counts, one tick later does not.
  // That the activity stopped counting at at(11) makes no difference here.
  for (const [time, shown] of [
    [at(10), true],
    [at(12), true],
    [at(12) + 1, false],
    [at(10) - 1, false],
  ] as const) {
    setClock(time);
    expect(run() !== null).toBe(shown);
  }
  setClock(at(10, 12));
  // Zone 4 is not among the keys of `mzoneid`, so the target does not run. This configuration
  // stays for the next line, where the answer is false and not an empty object.
  expect(run({ mzoneid: { 9: 1 } })).toBeNull();
  expect(datamanager.isKpiActivePuttingOn()).toBe(false);
  // The index counts from 0 although the awards are keyed from 1. Award 1 has been taken once,
  // award 2 waits, and index 2 lies past the end. Without an index one waiting award is enough.
  const waits = (index?: number) => datamanager.isKpiReachActiveAvailableGet(type, index);
  expect([waits(), waits(0), waits(1), waits(2)]).toEqual([true, false, true, false]);
});

test("only today's beauty has a tab for her target, in a zone's first week", () => {
  const tab = kind.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK;
  // With `strict` false, the beauty's target and DIVINE_VIP_BUY_ITEM below both give null; with it
  // true they give their tab.
  const found = (type: number, strict = true) => datamanager.getKpiActiveKey(type, strict);
  expect(datamanager.getMainActivitySORPType(tab)).toBe(proto.KPI_ACTIVE_BEAUTY_GLAMOUR_THIRD);
  expect(found(proto.KPI_ACTIVE_BEAUTY_GLAMOUR_THIRD)).toBe(tab);
  expect(found(proto.KPI_ACTIVE_BEAUTY_GLAMOUR_THIRD, false)).toBeNull();
  expect(found(proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIRST)).toBeNull();
  // Counting the 8th as day 1, the 15th is day 8: the first week is over and no beauty is left for
  // the tab.
  setClock(at(15));
  expect(datamanager.getMainActivitySORPType(tab)).toBeNull();
  expect(found(proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM, false)).toBeNull();
  expect(found(proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM)).toBe(kind.DIVINE_VIP_BUY_ITEM);
  expect(found(proto.SCORE_RANK_CAREER)).toBe(kind.CAREER_DRAGON_TIGER_LIST);
});

test('a ranking closes before it is taken down, and a filter sees it at any time', () => {
  const type = proto.SCORE_RANK_CAREER;
  configure({ mtyperankactivecf: { [type]: { mrankactivecf: { 5: period } } } });
  // The player's record names the running activity by its id, 5, which is the key in the
  // configuration above.
  enter({ strankactivedb: { mrankacive: { [type]: 5 } } });
  expect(datamanager.isRankingActiveEnableGoTo(kind.CAREER_DRAGON_TIGER_LIST)).toBe(true);
  // Noon of the 11th lies after `iendtime` but before `iputofftime`: the ranking is still shown,
  // yet can no longer be entered.
  setClock(at(11, 12));
  expect(datamanager.isRankingActiveEnableGoTo(kind.CAREER_DRAGON_TIGER_LIST)).toBe(false);
  expect(datamanager.isRankActiveCareerPuttingOn()).toMatchObject({ iactiveid: 5 });
  setClock(at(20));
  expect(datamanager.isRankActiveCareerPuttingOn()).toBeNull();
  // A filter takes the place of the check of time, so the activity is found days after it was
  // taken down.
  expect(datamanager.isRankActiveCareerPuttingOn(() => true)).toMatchObject({ iactiveid: 5 });
  // Nothing is configured or recorded for this other ranking, so there is no candidate to hand to
  // the filter.
  const filter = vi.fn(() => true);
  expect(datamanager.isRankActiveGhostValleyPuttingOn(filter)).toBeNull();
  expect(filter).not.toHaveBeenCalled();
});

test('the activity day turns at four in the morning', () => {
  enter({ icreateroletime: at(10, 3) });
  setCommon({ days: '7' });
  const dayAt = (time: number, fromCreation = true, begin?: number) => {
    setClock(time);
    return datamanager.getDayFromCreatoRoleDay(fromCreation, begin);
  };
  // Three in the morning of the 10th still belongs to the 9th. An hour later one activity day has
  // passed, and the second begins at four on the 11th. The moment of creation itself, and times
  // before it, give 0.
  expect([at(10, 3), at(10, 4), at(11, 3), at(11, 4), at(9)].map((time) => dayAt(time))).toEqual([0, 1, 1, 2, 0]);
  // Counted from `begin`, whole periods of 24 hours matter and not mornings: 47 hours give 1, 48
  // give 2. Without a begin the answer is 0.
  expect([dayAt(at(12, 2), false, at(10, 3)), dayAt(at(12, 3), false, at(10, 3)), dayAt(at(12), false)]).toEqual([1, 2, 0]);
  // Seven days after creation is the 17th at three, which belongs to the activity day of the 16th;
  // the result is the midnight of that date.
  expect(datamanager.getTargetEndTime('days')).toBe(at(16));
  // At four sharp the new day has already begun, so the next turn is a day away.
  for (const [now, next] of [
    [at(10, 3), at(10, 4)],
    [at(10, 4), at(11, 4)],
    [at(11, 2), at(11, 4)],
  ]) {
    setClock(now);
    expect(datamanager.getNextActiveUpdateTime(0)).toBe(next);
  }
});

test("a shop's goods change every so many days after the zone's first morning", () => {
  // Shop 2 is listed twice and the last entry wins, so its period is 2 days and not 9. A period of
  // 0 means that the goods of shop 7 stay.
  setCommon({ [proto.COMMCONF_SHOP_REFRESH_DAY]: '2:9|7:0|2:2' });
  expect(datamanager.getRefreshEndTime(7)).toBe(false);
  // Periods count from four in the morning of the 8th. By noon of the 10th one has passed, so the
  // second ends on the 12th at four.
  expect(datamanager.getRefreshEndTime('2')).toMatchObject({ leftSecond: 0 + at(12, 4) - at(10, 12) });
  // Exactly on the boundary the countdown is to this very moment and has ended; it does not jump
  // on to the 12th.
  setClock(at(10, 4));
  expect(datamanager.getRefreshEndTime(2)).toMatchObject({ isend: true });
});

test('a gate of the campaign opens behind its level, and a broken one says so', () => {
  const toast = vi.spyOn(datamanager.screens, 'showToast');
  setCommon({ gate: '1:5', broken: '5' });
  const open = (imaxlvl: number, tell = false) => {
    enter({ mstpvestatdb: { [proto.PVE_NORMAL]: { mpvemapdb: { 1: { imaxlvl } } } } });
    return datamanager.isPveLvLimitActiveOpen('gate', tell);
  };
  // The gate names chapter 1, level 5. A player whose `imaxlvl` is 5 has not passed it yet; 6
  // opens it.
  expect([open(5), open(6)]).toEqual([false, true]);
  expect(toast).not.toHaveBeenCalled();
  open(5, true);
  // Buttons ask twice a second.
  for (const _ of [1, 2]) expect(datamanager.isPveLvLimitActiveOpen('broken')).toBe(false);
  // One toast explains the locked gate, one the broken setting. The second question about `broken`
  // stays silent, since the key is remembered as missed.
  expect(toast).toHaveBeenCalledTimes(2);
  expect(toast.mock.lastCall?.[0]).toContain('broken');
});

test('tabs belong to one list, and what their dots know is kept', () => {
  // Kinds may come as text; they are turned into numbers before the lists are searched.
  expect(datamanager.getActivityListObjByCell(String(GOOD_CHARGE_TYPE.EIGHT_STAR_CONVERT))).toBe(MONTHLY_ACTIVITY_LIST);
  expect(datamanager.getActivityListObjByCell(999)).toBeNull();
  datamanager.setTodayMainactivityRedpointStatus('32_110', true);
  datamanager.setTodayMainactivityRedpointStatus(5, false);
  // Saving key 5 kept what was noted for '32_110'. A stored false also stays apart from null,
  // which means that nothing was noted.
  expect(datamanager.getTodayMainactivityRedpointStatus('32_110')).toBe(true);
  expect(datamanager.getTodayMainactivityRedpointStatus(5)).toBe(false);
  expect(datamanager.getTodayMainactivityRedpointStatus(6)).toBeNull();
});

// Offers

test('bags of the month are for zones older than a week, or for the privileged', () => {
  const privilege = proto.VIP_PRIVILEGE_CATEGORY_MONTH_WELFARE_OPEN;
  // The place in `vvipprivilegecf` is the VIP level: level 0 has no privileges, level 1 has the
  // one that opens the bags early.
  const open = (time: number, iviplvl = 0, vgift: object[] = [{ iskuid: 1 }]) => {
    setClock(time);
    configure({
      vvipprivilegecf: [{}, { mprivilege: { [privilege]: 1 } }],
      mmonthwelfareactivecf: { 5: { ...period, iendtime: at(20), vgift } },
    });
    enter({ stvipdb: { iviplvl }, stchargedb: { stmonthwelfareactivedb: { iactiveid: 5 } } });
    return datamanager.isMonthWelfareActiveEnable();
  };
  // The 14th is the seventh day of the zone, so only the privileged get in; from the 15th on level
  // 0 does too, even though `iputofftime` was the 12th.
  expect([open(at(14, 23)), open(at(14, 23), 1), open(at(15))]).toEqual([false, true, true]);
  // Begin and end are both left out. Level 1 is used so that the age of the zone cannot decide the
  // early cases.
  expect([open(at(10), 1), open(at(10) + 1, 1), open(at(20) - 1), open(at(20))]).toEqual([false, true, true, false]);
  expect(open(at(16), 0, [])).toBe(false);
});

test('limited gifts that can be bought come first, the newest before the others', () => {
  const gift = (ilimitid: number, icurcount = 0, iovertime = at(11)) => ({
    ilimitid,
    icurcount,
    iovertime,
    istatus: proto.TASK_STATUS_UNCOMPLETED,
  });
  const online = { ilimitbuynums: 1, icategory: proto.LIMIT_TIME_TRIG_OVER_ONLINE };
  configure({ mlimittimegiftcf: { 1: { ilimitbuynums: 1, iskuid: 70 }, 2: { ilimitbuynums: 1 }, 3: online, 4: { iskuid: 71 } } });
  enter({ stlimittimedb: { vlimitgiftdb: [gift(1), gift(2, 1), gift(3), gift(4, 0, at(10, 12))] } });
  // Gift 4 runs out at this very moment and is dropped. Gift 2 is bought up, so it goes last but
  // stays listed.
  expect(datamanager.getInEffectTimeLimitActivityList()?.map(({ id }) => id)).toEqual([3, 1, 2]);
  expect(datamanager.checkHadLimitTimeOverOnline()).toBe(3);
  const quickRound = (sku: number) => {
    setCommon({ [proto.COMMCONF_LIMIT_TIME_QUICK_KILL_SKU_ID]: String(sku) });
    return datamanager.isFastIdleGiftActiveOnline();
  };
  // SKU 70 belongs to gift 1, which is in effect; 71 belongs to gift 4, whose time is over.
  expect([70, 71].map(quickRound)).toEqual([true, false]);
  enter({ stlimittimedb: { vlimitgiftdb: [gift(3, 1)] } });
  expect(datamanager.checkHadLimitTimeOverOnline()).toBeUndefined();
  // The end time itself no longer counts, and an empty result is given as null.
  setClock(at(11));
  expect(datamanager.getInEffectTimeLimitActivityList()).toBeNull();
  expect(datamanager.checkLimitTimeGiftIsInEffect()).toBe(false);
});

test('the first charge is on offer until its last stage is over, and where nobody tells of that it is off', () => {
  const LAST = proto.SUPER_FIRST_CHARGE_TYPE_THIRD;
  const isOn = (msuperfirstchargedetail?: Record<number, object>) => {
    enter({ stchargedb: { stsuperfirstchargedb: msuperfirstchargedetail && { msuperfirstchargedetail } } });
    return datamanager.isSuperFirstChargeEnable();
  };
  // Only the last stage matters: present and without a finish time. The last two cases differ in
  // that one has a record without stages, the other no record.
  expect([isOn({ [LAST]: {} }), isOn({ [LAST]: { ifinishtime: 5 } }), isOn({}), isOn()]).toEqual([true, false, false, false]);
});

test('the seven-day button names the gift of today, then that of tomorrow', () => {
  // The index of the array serves as the day, 0 to 2. The gifts share packet 900, which holds
  // beauty 30001.
  const vdetail = ['一', '二', '三'].map((sdesc, idayidx) => ({ idayidx, sdesc, iawardid: 900 }));
  configure({
    msevendayloginactviedetail: { 0: { vdetail } },
    mpacketcf: { 900: { iitemid: 900, vitemlist: [{ iitemid: 30001, iitemnum: 1 }] } },
  });
  const says = (day: number, mpkt: Record<number, number> = {}) => {
    setClock(at(10 + day, 12));
    enter({ icreateroletime: at(10, 12), stsevendayloginactivedb: { bnewzone: true, mpkt } });
    return datamanager.getSevenDayLoginAvaliableGetTips();
  };
  const beauty = datamanager.getBeautyName(30001);
  // The flag tells whether the named gift can be taken today. Today's gift goes by its `sdesc`,
  // tomorrow's by the beauty in the packet.
  expect(says(0)).toEqual([expect.stringMatching(/一$/), true]);
  expect(says(0, { 0: 1 })).toEqual([expect.stringMatching(new RegExp(`${beauty}$`)), false]);
  // On the seventh day the third gift is the one named. Once it is taken nothing follows, hence
  // null.
  expect(says(6)).toEqual([expect.stringMatching(/三$/), true]);
  expect(says(6, { 2: 1 })).toBeNull();
  // `says` must come first in these arrays, since it moves the clock for the second question. On
  // day 8 the event is over, yet a tip is still returned.
  expect([says(7), datamanager.isSevenDayLoginOnline() !== null]).toEqual([expect.anything(), true]);
  expect([says(8), datamanager.isSevenDayLoginOnline()]).toEqual([expect.anything(), null]);
});

// Events

test("the charm event lasts a day for each grade of tasks, and names each day's beauty", () => {
  const mtaskcf = { 1: { igrade: 1, isortweight: 1 }, 2: { igrade: 1, isortweight: 9 }, 3: { igrade: 2 }, 4: { igrade: 3 } };
  configure({ malltaskcf: { [proto.TASK_TYPE_BEAUTY_GLAMOUR_LVL]: { mtaskcf } } });
  setCommon({ [proto.COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY]: '30005|30006|30004' });
  // Four tasks have three grades, so the event fills the 8th, 9th and 10th and ends at the
  // midnight after.
  expect(datamanager.getBeautyCharmActivityEndTime()).toBe(at(11));
  expect(datamanager.getBeautyCharmTaskCF()[1][0].map(({ isortweight }) => isortweight)).toEqual([9, 1]);
  // The 10th is the third day and takes the third id of the setting, whatever the order of the
  // numbers.
  expect(datamanager.getTodayBeautyCharmRankBeautyID()).toBe(30004);
  enter({}, { mbeauty: { 30005: {} } });
  expect(datamanager.getNextBeautyId()).toBe(30006);
  setClock(at(11));
  expect([datamanager.getBeautyCharmActivityOnline(), datamanager.getTodayBeautyCharmRankBeautyID()]).toEqual([false, 0]);
});

test('the city shows the sword god to those whom the kill god does not want yet', () => {
  const type = proto.TASK_TYPE_SWORD_GOD;
  configure({ malltaskcf: { [type]: { mtaskcf: { 1: { iid: 1 } } } } });
  setCommon({ [proto.COMMCONF_KILL_GOD_OPEN_MAP]: '5:9', [proto.COMMCONF_SWORD_GOD_SHOW_DAY]: '3' });
  enter({ shlvl: 30 });
  expect(datamanager.getSlayerGodActiveType()).toBe(proto.TASK_TYPE_KILL_GOD);
  // With tasks of its own the sword god takes over. They were refreshed on the 9th and show for 3
  // days, so the end is at(12). Task 4 is completed, so an award waits, although only task 1 is
  // configured.
  setTasks(type, { 1: { istatus: proto.TASK_STATUS_UNCOMPLETED }, 4: { istatus: proto.TASK_STATUS_COMPLETED } }, at(9));
  expect([datamanager.getSlayerGodActiveType(), datamanager.getSlayerGodEndTime()]).toEqual([type, at(9) + 3 * DAY]);
  expect([datamanager.isSlayerGodActiveOpen(), datamanager.isSlayerGodAwardAbleToGet()]).toEqual([true, true]);
  // At the end time the type stays the same, but the event is no longer open.
  setClock(at(12));
  expect([datamanager.getSlayerGodActiveType(), datamanager.isSlayerGodActiveOpen()]).toEqual([type, false]);
});

test('a skin is for sale between its times, and apart from the shop while it has a sale of its own', () => {
  const skin = 3000102;
  const sale = { iitemid: skin, ishoptype: proto.SHOP_TYPE_BEAUTY_SKIN };
  const sold = (more: object) => {
    configure({ msaleitemcf: { 1: { ...sale, ...more } } });
    return datamanager.isSkinIsInShop(skin);
  };
  const now = at(10, 12);
  // A time left at 0 sets no limit. Otherwise both ends are left out: a sale that begins or ends
  // right now is not on.
  expect(
    [{}, { isalebegintime: now }, { isaleendtime: now }, { isalebegintime: now - 1, isaleendtime: now + 1 }].map(sold),
  ).toEqual([true, false, false, true]);
  expect(sold({ ishoptype: proto.SHOP_TYPE_BRIDE })).toBe(false);
  expect(datamanager.isSkinInActivity(skin)).toBe(false);
  configure({ mbeautyskinactivecf: { 5: { ...period, vgift: [{ ibeautyskinid: skin }, { ibeautyskinid: 1 }] } } });
  enter({ stchargedb: { stbeautyskinactivedb: { iactiveid: 5 } } }, { mbeautyskin: { [skin]: {} } });
  expect([datamanager.getSkinActive(skin), datamanager.getSkinActive(1)]).toEqual([518, undefined]);
  expect([datamanager.isSkinActiveOnline(), datamanager.isSkinOwn(skin)]).toEqual([true, true]);
  // A finish time in the player's own record ends the sale for him while its period still runs.
  enter({ stchargedb: { stbeautyskinactivedb: { iactiveid: 5, ifinishtime: 1 } } });
  expect(datamanager.isSkinActiveOnline()).toBe(false);
});
