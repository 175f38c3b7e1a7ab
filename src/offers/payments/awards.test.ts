/*
 * Tests the checks that tell whether an award or a free gift waits, by putting the player into one
 * state after another. One game is started for all tests and its profile is kept as bytes, from
 * which each test gets a fresh copy. Small helpers then write the record that a case is about, and
 * the table pairs such a change with a check and its answer. What the tests write into the
 * configuration stays there for the tests that follow.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { configDb, getCommConfInt } from '../../data/configdata';
import { getProfileDb, getServerTime, setGuideValue, setItemCount } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { DAY } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import * as proto from '../../proto';
import { create } from '../../proto';
import {
  checkMonthCardAward,
  checkVipAwardRedPoint,
  checkVipFreeGiftRedPoint,
  checkVipOddsAwardRedPoint,
  checkWarTokenAwardRedPoint,
  checkWarTokenBoxGiftRedPoint,
  firstChargeActive,
  isSuperFirstChargeGotAward,
  levelFundHarvestable,
  recordEnterVipTab,
} from './awards';
import {
  checkLimitTimeShopRedPoint,
  checkMysteryMarketRedPoint,
  checkRankFreeGiftRedPoint,
  checkShopFreeGiftRedPoint,
  checkTreasureHouseShopRedPoint,
} from './freegifts';

/**
 * The checks compare with COMPLETED alone, so OVER serves as the status that must not count as
 * waiting.
 */
const WAITS = proto.AWARD_GET_STATUS_COMPLETED;
const OVER = proto.AWARD_GET_STATUS_OVER;
/**
 * Ids under which the set-up adds its own entries to the configuration: FREE and PAID are
 * products, FULL and EMPTY are packets of items.
 */
const FREE = 990001;
const PAID = 990002;
const FULL = 990003;
const EMPTY = 990004;

const profile = () => getProfileDb()!;
const charges = () => profile().stchargedb!;

/**
 * Bytes rather than the object itself: a kept reference would change along with the profile, and
 * one case would leak into the next.
 */
let kept: Uint8Array;
beforeAll(async () => {
  // The VIP cases count on level 2 here: awards for the levels 0, 1 and 2 make three that can be
  // taken.
  await play({ level: 40, vip: 2 });
  kept = proto.encode(proto.TProfileDbSchema, profile());
  const packet = (vitemlist: object[]) => create(proto.TPacketInfoCFSchema, { vitemlist });
  Object.assign(configDb.mpacketcfMap!, { [FULL]: packet([{ iitemid: 1, iitemnum: 1 }]), [EMPTY]: packet([]) });
  // Only a price of exactly 0 makes goods free; the 6 is there for not being 0.
  Object.assign(configDb.mskucfMap!, {
    [FREE]: create(proto.TSkuCFSchema, { ipaymoney: 0 }),
    [PAID]: create(proto.TSkuCFSchema, { ipaymoney: 6 }),
  });
  // The whole table is replaced, so a pass has just two levels. The free award of level 2 is an
  // empty packet, which must not count as waiting even when it has not been taken.
  configDb.vDragonPassCF = [
    { ilvl: 1, iaward: FULL, ipremiumaward: FULL },
    { ilvl: 2, iaward: EMPTY, ipremiumaward: FULL },
  ].map((row) => create(proto.TDragonPassCFSchema, row));
});
beforeEach(() => {
  // Month cards lie beside the profile in the login data, so this does not reset them; each card
  // case therefore writes its own record.
  getUserDb('loginDataOut')!.stprofiledb = proto.decode(proto.TProfileDbSchema, kept);
});

// ---- changes of the player

const firstCharge = (stage: number, icurval: number, ...states: number[]) => {
  // Spreading the list turns positions into keys: OVER, WAITS becomes { 0: OVER, 1: WAITS }. The
  // new record has this one stage only, so the other one is absent and can't answer for it.
  charges().stsuperfirstchargedb = create(proto.TSuperFirstChargeDbSchema, {
    msuperfirstchargedetail: { [stage]: { icurval, mawardstatus: { ...states } } },
  });
};
const FIRST = proto.SUPER_FIRST_CHARGE_TYPE_FIRST;
const SECOND = proto.SUPER_FIRST_CHARGE_TYPE_SECOND;
const hasSeenSecond = (seen: boolean) => setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_SUPERCHARGE, seen || '');

/**
 * A time of 0 means that the fund was not bought, and then even a waiting level must not count.
 */
const fund = (iactivetime: number, istatus: number) => {
  charges().stlevelfundactivedb = create(proto.TLevelFundActiveDbSchema, { iactivetime, mstatus: { 10: { istatus } } });
};
const cards = (record: object) => {
  getUserDb('loginDataOut')!.stvipcarddb = create(proto.TVIPCardDbSchema, record);
};
/**
 * The check compares the number of entries with the VIP level plus one: vip(1, 1) gives { 0: 1, 1:
 * 1 }, two of three, so one still waits, while a third entry settles it.
 */
const vip = (...taken: number[]) => {
  profile().stvipdb = create(proto.TVipDbSchema, { iviplvl: 2, mvipaward: { ...taken } });
};
/**
 * Counted like the VIP awards, by the number of entries, but in a record of its own that the
 * profile must already have room for.
 */
const bags = (...taken: number[]) => {
  const record = create(proto.KpiActiveDbSchema, { mrecord: { ...taken } });
  profile().stkpidb!.mstkpiactivedb[proto.KPI_ACTIVE_VIP_ODDS_ITEM] = record;
};
/** A pass at so many levels above the first. */
const pass = (levels: number, record: object) => {
  // The check divides the points by the same setting and adds 1, so 0 levels give level 1, and 1
  // level gives exactly the points for level 2.
  setItemCount(proto.ITEMID_BLACK_DRAGON_POINTS, levels * getCommConfInt(proto.COMMCONF_BLACK_DRAGON_EXP));
  profile().stdragonpassdb = create(proto.TDragonPassDbSchema, record);
};
/**
 * The record is replaced, so this gift is the only one that can wait.
 */
const gift = (id: number, istatus = WAITS) => {
  profile().stdailygifttypedb = create(proto.TDailyGiftTypeDbSchema, { mdailygiftdb: { [id]: { istatus } } });
};
/** The shop's only product can be had twice. */
const goods = (shop: 'stlimitshopchargeactivedb' | 'sttreasureshopchargeactivedb', iskuid: number, bought: number) => {
  // The player's record names the active sale, and that sale's goods are replaced in the
  // configuration. They stay replaced after the test, so each case that asks a shop has to call
  // this first.
  const record = charges()[shop]!;
  record.msigchargerecord = { [iskuid]: bought };
  configDb.mSigChargeActiveCF![record.iactiveid].vgift = [create(proto.TSigChargeGiftCFSchema, { iskuid, ilimittimes: 2 })];
};
/**
 * With 1 missing the refreshes are one below the maximum and the check stays silent; with 0
 * missing they reach it. The player's level must also be high enough for the fair to be open.
 */
const fair = (missing: number) => {
  const ifreerefreshnums = getCommConfInt(proto.COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX) - missing;
  profile().mstmysteryshopdb[proto.MYSTERY_SHOP_TYPE_FAIR] = create(proto.TMysteryShopDBSchema, { ifreerefreshnums });
};

// Checks and changes are functions because the table is built before `beforeAll` has started a
// game; reading the profile at that moment would find none.
test.each<[string, () => boolean, () => void, boolean]>([
  [
    'the first charge',
    firstChargeActive,
    () => {
      // This status lies on the profile itself, not among the charge records that the helper below
      // writes.
      profile().ifirstchargeawardstatus = WAITS;
    },
    true,
  ],
  ['the first stage', () => isSuperFirstChargeGotAward(0), () => firstCharge(FIRST, 0, OVER, WAITS), true],
  ['the other stage', () => isSuperFirstChargeGotAward(1), () => firstCharge(FIRST, 9, WAITS), false],
  ['either stage', isSuperFirstChargeGotAward, () => firstCharge(SECOND, 0, WAITS), true],
  ['all taken', isSuperFirstChargeGotAward, () => firstCharge(FIRST, 9, OVER), false],

  ['a fund', levelFundHarvestable, () => fund(5, WAITS), true],
  ['a fund that pays later', levelFundHarvestable, () => fund(5, OVER), false],
  ['a fund not bought', levelFundHarvestable, () => fund(0, WAITS), false],

  ['no card', checkMonthCardAward, () => cards({}), false],
  ['a card', checkMonthCardAward, () => cards({ iallgetnums: 3, ilastgetmoneytime: getServerTime() - DAY }), true],
  ['a card that has paid today', checkMonthCardAward, () => cards({ iallgetnums: 3, ilastgetmoneytime: getServerTime() }), false],
  ['the great card', checkMonthCardAward, () => cards({ iallsupremegetnums: 1 }), true],

  [
    'the free gift of the day',
    checkVipFreeGiftRedPoint,
    () => {
      // Written into the existing record, so the kept profile has to contain one.
      charges().stdailygiftactivedb!.istatus = WAITS;
    },
    true,
  ],
  ['the award of VIP level 0', checkVipAwardRedPoint, () => void (profile().stvipdb = undefined), true],
  ['awards of VIP levels 0 and 1', checkVipAwardRedPoint, () => vip(1, 1), true],
  ['awards of all levels up to 2', checkVipAwardRedPoint, () => vip(1, 1, 1), false],

  ['a pass at its first level', checkWarTokenAwardRedPoint, () => pass(0, {}), true],
  ['its award taken', checkWarTokenAwardRedPoint, () => pass(0, { maward: { 1: 1 } }), false],
  ['an empty award', checkWarTokenAwardRedPoint, () => pass(1, { maward: { 1: 1 } }), false],
  ['a premium pass', checkWarTokenAwardRedPoint, () => pass(0, { maward: { 1: 1 }, bpremium: true }), true],
  [
    'a premium award of the next level',
    checkWarTokenAwardRedPoint,
    () => pass(0, { maward: { 1: 1 }, mpremiumaward: { 1: 1 }, bpremium: true }),
    false,
  ],
  ['the box of the pass', checkWarTokenBoxGiftRedPoint, () => gift(proto.DAILY_GIFT_DRAGON_PASS), true],

  [
    'a gift of a shop',
    () => checkShopFreeGiftRedPoint(proto.DAILY_GIFT_LIMIT_SHOP),
    () => gift(proto.DAILY_GIFT_LIMIT_SHOP),
    true,
  ],
  [
    'a gift of a closed shop',
    () => checkShopFreeGiftRedPoint(proto.DAILY_GIFT_LIMIT_SHOP),
    () => {
      // The gift itself still waits; taking away the shop's record is what turns the answer to
      // false, as this gift is shown only while its shop runs.
      gift(proto.DAILY_GIFT_LIMIT_SHOP);
      charges().stlimitshopchargeactivedb = undefined;
    },
    false,
  ],
  [
    'a gift taken',
    () => checkShopFreeGiftRedPoint(proto.DAILY_GIFT_LIMIT_SHOP),
    () => gift(proto.DAILY_GIFT_LIMIT_SHOP, OVER),
    false,
  ],
  [
    'a gift of a ranking',
    () => checkRankFreeGiftRedPoint(proto.SCORE_RANK_GHOST_VALLEY),
    () => gift(proto.DAILY_GIFT_GHOST_VALLEY),
    true,
  ],
  [
    'a ranking without one',
    () => checkRankFreeGiftRedPoint(proto.SCORE_RANK_CAREER),
    () => gift(proto.DAILY_GIFT_GHOST_VALLEY),
    false,
  ],

  ['free goods, had once of twice', checkLimitTimeShopRedPoint, () => goods('stlimitshopchargeactivedb', FREE, 1), true],
  ['free goods, had twice', checkLimitTimeShopRedPoint, () => goods('stlimitshopchargeactivedb', FREE, 2), false],
  ['goods for money', checkTreasureHouseShopRedPoint, () => goods('sttreasureshopchargeactivedb', PAID, 0), false],
  ['free treasures', checkTreasureHouseShopRedPoint, () => goods('sttreasureshopchargeactivedb', FREE, 0), true],
  ['a fair with room for another free refresh', checkMysteryMarketRedPoint, () => fair(1), false],
  ['a fair without', checkMysteryMarketRedPoint, () => fair(0), true],
])('%s', (_, check, change, expected) => {
  // The change comes after `beforeEach` has renewed the profile, so it is the last word on what
  // the check sees.
  change();
  expect(check()).toBe(expected);
});

test('who has charged towards the second stage is told of it until he has looked', () => {
  // No award status is given, so a true answer can only come from the amount, and 6 is the lowest
  // that counts.
  firstCharge(SECOND, 6);
  // The order matters for the expected list: not yet seen gives true, then seen gives false.
  const answers = [false, true].map((seen) => {
    hasSeenSecond(seen);
    return isSuperFirstChargeGotAward(1);
  });
  // One below the limit. The mark is taken back as well, so that the last false is due to the
  // amount and not to the player having looked.
  firstCharge(SECOND, 5);
  hasSeenSecond(false);
  expect([...answers, isSuperFirstChargeGotAward(1)]).toEqual([true, false, false]);
});

test('bags for VIPs are news until their tab has been opened, for as long as the game runs', () => {
  // Each call writes a new record: three bags cover the VIP levels 0 to 2, while one leaves two to
  // be had.
  const ask = (...taken: number[]) => {
    bags(...taken);
    return checkVipOddsAwardRedPoint();
  };
  expect([ask(1, 1, 1), ask(1)]).toEqual([false, true]);
  // Nothing here takes this mark back, so any question that expects true has to be asked before
  // it.
  recordEnterVipTab();
  expect(ask(1)).toBe(false);
});
