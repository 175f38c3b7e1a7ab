/*
 * Checks the conditions behind several red dots by writing records straight into the loaded game
 * and calling the checks. Each test has a small helper that builds one situation and returns the
 * answer, so the expected lists read in the order of the calls. The tests share one game and its
 * profile, which is why a helper sets the records that its check reads before calling it.
 */
import { beforeAll, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { configDb, getCommConfInt } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { services } from '../../engine';
import * as proto from '../../proto';
import { AWARD_GET_STATUS_COMPLETED as DUE, AWARD_GET_STATUS_OVER as PAID } from '../../proto';
import { checkTreasureHouseFirstRedPoint, recordEnterTreasureHouse } from '../activities/treasurehouse.dots';
import { checkMysteryShopRedPoint } from '../shops/mysteryshop.dots';
import { chargeFundHarvestable, checkSevenDayActive } from './payments.dots';

const profile = () => getProfileDb()!;
/**
 * Replaces the whole charge record, so nothing of an earlier case is left in it.
 */
const charges = (values: proto.MessageInitShape<typeof proto.TChargeDbSchema>): void => {
  profile().stchargedb = proto.create(proto.TChargeDbSchema, values);
};

// The clock is frozen after the game has started. The cases that begin or end exactly now would
// otherwise depend on whether a second passes between setting the times and checking them.
beforeAll(async () => {
  await play({ level: 60 });
  const now = services.now();
  services.now = () => now;
});

test('a day of recharges pays strictly within its week', () => {
  const waits = (begin: number, end: number, state = DUE) => {
    const times = { iid: 4, ibegintime: getServerTime() + begin, iendtime: getServerTime() + end };
    configDb.mSevenChargeActiveCF = { 4: proto.create(proto.TSevenChargeActiveCFSchema, times) };
    charges({ stsevenchargeactivedb: { isevenactiveid: 4, msevenstatus: { 1: PAID, 2: state } } });
    return checkSevenDayActive();
  };
  // In order: inside the week, beginning this very second, ending this very second, and inside it
  // with both awards paid. Both bounds are excluded, so the middle two fail.
  expect([waits(-1, 1), waits(0, 1), waits(-1, 0), waits(-1, 1, PAID)]).toEqual([true, false, false, false]);
  configDb.mSevenChargeActiveCF = {};
  expect(checkSevenDayActive()).toBe(false);
});

test('a fund pays whoever has bought it; all kinds but the first are the small one', () => {
  const bought = { iactivetime: 1, mrecord: { 1: DUE } };
  const wait = (big: typeof bought, small: typeof bought) => {
    charges({ stmaxfundactivedb: big, stminfundactivedb: small });
    // Kind 1 reads the big fund, while 0, 2 and a missing kind fall to the small one. That is why
    // the last three answers agree in both expectations.
    return [1, 0, 2, undefined].map(chargeFundHarvestable);
  };
  // An `iactivetime` of 0 means not bought, so the small fund stays quiet although its record
  // holds a due award.
  expect(wait(bought, { ...bought, iactivetime: 0 })).toEqual([true, false, false, false]);
  expect(wait({ ...bought, mrecord: { 1: PAID } }, bought)).toEqual([false, true, true, true]);
});

test('the shop calls while new goods are free', () => {
  const calls = (ifreerefreshnums: number, level = 60, type = proto.MYSTERY_SHOP_TYPE_MAIN) => {
    profile().shlvl = level;
    profile().mstmysteryshopdb = { [type]: proto.create(proto.TMysteryShopDBSchema, { ifreerefreshnums }) };
    return checkMysteryShopRedPoint();
  };
  const young = getCommConfInt(proto.COMMCONF_MYSTERY_SHOP_OPEN_LV) - 1;
  // The last case fills a shop of another type and leaves the main one without a record, so its
  // free refresh doesn't count.
  expect([calls(1), calls(0), calls(1, young), calls(1, 60, 2)]).toEqual([true, false, false, false]);
});

test('the treasure house calls for its tasks until the player has looked', () => {
  const calls = (istatus: number) => {
    const mtasklist = { 1: { itaskid: 1, istatus } };
    getUserDb('alltask')![proto.TASK_TYPE_TREASUER_SHOP_DAILY] = proto.create(proto.TTaskListSchema, { mtasklist });
    return checkTreasureHouseFirstRedPoint();
  };
  expect([calls(proto.TASK_STATUS_OVER), calls(proto.TASK_STATUS_UNCOMPLETED)]).toEqual([false, true]);
  // The unfinished task of the last call is still in the list, so the visit alone silences the
  // dot.
  recordEnterTreasureHouse();
  expect(checkTreasureHouseFirstRedPoint()).toBe(false);
});
