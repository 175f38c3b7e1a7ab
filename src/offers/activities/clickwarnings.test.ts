// Has the modules for itself.
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { GOOD_CHARGE_TYPE, MONTHLY_ACTIVITY_LIST, NICE_ACTIVITY_LIST, TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getCommConfInt, getSigChargeActiveCF } from '../../data/configdata';
import {
  getKpiActiveCF,
  getProfileDb,
  getServerTime,
  mirror,
  resetData,
  setTodayMainactivityRedpointStatus,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { DAY } from '../../data/times';
import { userEvent } from '../../data/userevent';
import {
  COMMCONF_SPROU_NEW_CONTINUE_DAY,
  create,
  KPI_ACTIVE_CONTINUE_LOGIN,
  KPI_ACTIVE_FLYING_KITE_FLY,
  KPI_ACTIVE_GENERAL_COMPOSE,
  KpiActiveDbSchema,
  TFundActiveDbSchema,
  TScoreAwardSchema,
} from '../../proto';
import { dots } from './activities.dots';
import {
  allGoodChargeActivityAreActived,
  anyGoodChargeActivityIsActived,
  anyMonthlyActivityIsActived,
  checkGoodChargeAcitvity,
  checkLimitTimeAcitvity,
  cleargoodChargeActive,
  clearLimitTimeActive,
  isActivityNew,
  isGoodChargeActivePuttingOn,
  isMainActivityOnline,
} from './clickwarnings';
import { recordEnterTreasureHouse } from './treasurehouse.dots';

const { FLY_GLEDE_MISSION: KITES, NEW_PLAYER_CHARGE } = TIME_LIMIT_ACTIVITY_TYPE;
const charge = GOOD_CHARGE_TYPE;

/**
 * The iactiveid of the kites that the log-in brought, kept so that run can make a matching record
 * after it has deleted the first.
 */
let edition = 0;
const activities = () => getProfileDb()!.stkpidb!.mstkpiactivedb;
/** The player's part in an activity begins or ends. */
function run(isOn: boolean): void {
  if (isOn) activities()[KPI_ACTIVE_FLYING_KITE_FLY] = create(KpiActiveDbSchema, { iactiveid: edition });
  else delete activities()[KPI_ACTIVE_FLYING_KITE_FLY];
}
/** What the log-in leaves behind, and the city asks first. */
function logIn(isFirstOfDay: boolean): void {
  // The order matters: warnings left from the log-in before would make the check return at once,
  // and the check reads the flag while it works.
  resetData();
  mirror.isFirstTimeLoginToday = isFirstOfDay;
  checkLimitTimeAcitvity();
}

beforeAll(async () => {
  await play({ level: 30, chapter: 9 });
  // Its first award is there with the first log-in.
  delete activities()[KPI_ACTIVE_CONTINUE_LOGIN];
  edition = activities()[KPI_ACTIVE_FLYING_KITE_FLY].iactiveid;
  // Makes the role one day older than the configured number of days; a setting of 7 would move its
  // creation back by 8.
  getProfileDb()!.icreateroletime -= (getCommConfInt(COMMCONF_SPROU_NEW_CONTINUE_DAY) + 1) * DAY;
});
beforeEach(() => {
  // Null stands for no answer kept today, so each test starts as if the kites had not been asked
  // about yet.
  setTodayMainactivityRedpointStatus(KITES, null);
  run(true);
  // One test moves the start back by a day, so it is set to now again before each.
  getKpiActiveCF(KITES)!.ibegintime = getServerTime();
});

// Each step is a log-in: whether it is the first of its day, whether the activity runs then, whether it is new; a tap follows.
test.each<[string, [first: boolean, runs: boolean, warns: boolean, tap?: 'tap'][]]>([
  [
    'stay until the tab is opened',
    [
      [true, true, true],
      [false, true, true, 'tap'],
      [false, true, false],
    ],
  ],
  [
    'may come later in the day',
    [
      [true, false, false],
      [false, true, true],
    ],
  ],
  [
    'are over for the day when the activity has ended',
    [
      [true, true, true],
      [false, false, false],
      [false, true, false],
      [true, true, true],
    ],
  ],
])('news of an activity %s', (_, steps) => {
  // In the last case the first log-in keeps true, and the second finds the activity ended and
  // keeps false. That false silences the third, although the activity runs again, until the first
  // log-in of a new day ignores it. In the case before, a fresh log-in without the activity keeps
  // null, which leaves the warning open for later.
  for (const [isFirst, runs, warns, tap] of steps) {
    run(runs);
    logIn(isFirst);
    expect(isActivityNew(KITES)).toBe(warns);
    // Sent as an event and not as a direct call, so this also proves that the check has registered
    // its listener.
    if (tap) postEvent(userEvent.clickedLimitTimeActiveLabelItem, KITES);
    if (tap) expect(isActivityNew(KITES)).toBe(false);
  }
});

test('made out again, news that have been seen stay away', () => {
  logIn(true);
  clearLimitTimeActive(KITES);
  // The flag for the first log-in of the day is still set here, but warnings exist already, so the
  // kept false is respected.
  checkLimitTimeAcitvity(true);
  expect(isActivityNew(KITES)).toBe(false);
});

test('an activity is new on the day on which it starts, and no longer', () => {
  // Started yesterday, the kites still run: they are no longer new, yet their list counts as
  // online, since that asks for the status alone.
  getKpiActiveCF(KITES)!.ibegintime -= DAY;
  logIn(true);
  expect([isActivityNew(KITES), isMainActivityOnline(NICE_ACTIVITY_LIST)]).toEqual([false, true]);
});

test('the city points to the centre while something waits there, and not for what is only new', () => {
  // Asks every dot and keeps the names of those that are lit.
  const lit = () => Object.keys(dots).filter((name) => dots[name]());
  logIn(true);
  // The player hasn't heard yet how treasures are found, and a shop has a gift for him.
  expect(lit()).toEqual(['btn_limittimeactivity']);
  recordEnterTreasureHouse();
  const shop = getProfileDb()!.stchargedb!.stlimitshopchargeactivedb!;
  // Counts each gift as bought up to its limit, so that the shop has none left to offer.
  for (const { iskuid, ilimittimes } of getSigChargeActiveCF(shop.iactiveid)!.vgift) shop.msigchargerecord[iskuid] = ilimittimes;
  // Each shop has something for those who look in.
  getProfileDb()!.stdailygifttypedb!.mdailygiftdb = {};
  expect(lit()).toEqual([]);
});

test('a tab within a tab leaves the news of the whole; tabs of beginners are none for others', () => {
  logIn(true);
  // The list is found by the part before the underscore, but the entry is set under the whole key,
  // so the one for the kites stays true.
  clearLimitTimeActive(`${KITES}_2`);
  expect([isActivityNew(KITES), isActivityNew(NEW_PLAYER_CHARGE)]).toEqual([true, false]);
});

test('the month calls while one of its activities is new, or pays', () => {
  const { KPI_ACTIVE_LUCKY_EXCHANGE: FAIR } = TIME_LIMIT_ACTIVITY_TYPE;
  resetData();
  // Nothing has been made out since the reset, so the first answer is false. The second is true
  // through the fair that starts now, the third false once all tabs are seen, and the fourth true
  // through an award alone.
  const calls = [anyMonthlyActivityIsActived()];
  getKpiActiveCF(FAIR)!.ibegintime = getServerTime();
  logIn(true);
  calls.push(anyMonthlyActivityIsActived());
  for (const activity of MONTHLY_ACTIVITY_LIST) clearLimitTimeActive(activity);
  calls.push(anyMonthlyActivityIsActived());
  // A packet that hasn't been collected makes the activity pay, though none of the month's tabs is
  // new any more.
  activities()[KPI_ACTIVE_GENERAL_COMPOSE].mscoreaward[1] = create(TScoreAwardSchema, { ibuffpktid: 1 });
  calls.push(anyMonthlyActivityIsActived());
  expect(calls).toEqual([false, true, false, true]);
});

test('charge offers are news until the first of them is opened, then as they were', () => {
  resetData();
  // Puts the small fund on offer and tells whether its tab turned up as new, which shows whether
  // the check still follows the offers.
  const buy = () => {
    getProfileDb()!.stchargedb!.stminfundactivedb = create(TFundActiveDbSchema, { iskuid: 7 });
    checkGoodChargeAcitvity();
    return isGoodChargeActivePuttingOn(charge.CHARGE_FUND_SMALL);
  };
  delete getProfileDb()!.stchargedb!.stminfundactivedb;
  // Before the first check there are no tabs at all: none is new, but none has been opened either,
  // so the second answer is true.
  expect([isGoodChargeActivePuttingOn(charge.MONTH_CARD_SMALL), allGoodChargeActivityAreActived()]).toEqual([false, true]);
  checkGoodChargeAcitvity();
  expect([isGoodChargeActivePuttingOn(charge.MONTH_CARD_SMALL), anyGoodChargeActivityIsActived()]).toEqual([true, true]);
  cleargoodChargeActive(charge.EIGHT_STAR_CONVERT);
  // This tab is left out of the count, so opening it doesn't end the following, and the fund
  // bought afterwards still appears.
  expect([allGoodChargeActivityAreActived(), buy()]).toEqual([true, true]);

  delete getProfileDb()!.stchargedb!.stminfundactivedb;
  checkGoodChargeAcitvity();
  postEvent(userEvent.clickedGoodChargeActiveLabelItem, charge.MONTH_CARD_SMALL);
  // Once the month card has been opened, the check returns early, so the fund's tab isn't added
  // and reads as not new.
  expect([isGoodChargeActivePuttingOn(charge.MONTH_CARD_SMALL), buy()]).toEqual([false, false]);
});
