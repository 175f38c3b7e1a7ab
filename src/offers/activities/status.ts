import { checkTaskRedPoint } from '../../career/achievements';
import { GOOD_CHARGE_TYPE, TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getAllTaskCF } from '../../data/configdata';
import {
  getBeautyCharmActivityOnline,
  getKpiActiveCF,
  getMainActivitySORPType,
  getProfileDb,
  getRankBeautyAllGlamourOnline,
  getTaskInfoByType,
  getWelcomeCarnivalTaskNumByTaskID,
  getZoneDay,
  isCaveSpringActivePuttingOn,
  isFatePetActivePuttingOn,
  isKpiReachActive,
  isKpiReachActiveAvailableGet,
  isLimitSingleChargeActivePuttingOn,
  isMonthWelfareActiveEnable,
  isNewPlayerChargePuttingOn,
  isOpenLimitTimeActive,
  isOpenLimitTimeBagActive,
  isOpenSkyFallingActivity,
  isOpenSurpriseGiftActive,
  isOpenSurpriseMadeActive,
  isRankActivePuttingOn,
  isSevenDayChargeOpen,
  isSingleChargeActivePuttingOn,
  isTaskWelcomeCarnivalPuttingOn,
  isTreasureHouseActivePuttingOn,
  isWeekWelfareActiveEnable,
  isWelcomeCarnivalAbleToGet,
  isWishCallActivePuttingOn,
} from '../../data/datamanager';
import * as proto from '../../proto';
import { checkMonthCardAward, levelFundHarvestable } from '../payments/awards';
import { checkLimitTimeShopRedPoint, checkShopFreeGiftRedPoint, checkTreasureHouseShopRedPoint } from '../payments/freegifts';
import { chargeFundHarvestable } from '../payments/payments.dots';

/** What the activity centre knows of an activity: whether it runs for the player, and whether something waits there. */
interface ActivityStatus {
  readonly online: boolean;
  readonly ableToGet: boolean;
}
type Check = () => unknown;
type Status = () => ActivityStatus;

const OFF: ActivityStatus = { online: false, ableToGet: false };
const never = () => false;

/** Something can wait only while the activity runs. */
const during =
  (isOn: Check, waits: Check = never): Status =>
  () =>
    isOn() ? { online: true, ableToGet: Boolean(waits()) } : OFF;
/** For activities whose awards can still be collected when they don't run. */
const beside =
  (isOn: Check, waits: Check): Status =>
  () => ({ online: Boolean(isOn()), ableToGet: Boolean(waits()) });

// ---- what waits

/** A number has been reached, and its award not been collected; `type` is the server's name for the activity. */
const isKpiReachActiveNeedRed = (type: number | null): boolean =>
  type !== null && isKpiReachActive(type) && isKpiReachActiveAvailableGet(type);

/** Some task of the type is done, and its award not collected. Types have grades, and those parts; left out, any will do. */
export function checkTaskAwardRedPoint(type: number, grade?: number, part?: number): boolean {
  const known = getAllTaskCF(type) ?? {};
  return Object.entries(getTaskInfoByType(type)?.mtasklist ?? {}).some(([id, { istatus }]) => {
    const task = istatus === proto.TASK_STATUS_COMPLETED ? known[Number(id)] : undefined;
    return task !== undefined && task.igrade === (grade ?? task.igrade) && task.isongrade === (part ?? task.isongrade);
  });
}

/** A new zone's glamour event has a grade of tasks for each day, from 1, and a part for each tab of the day. */
export const isBeautyCharmTaskAbleToHarvest = (day: number, part?: number): boolean =>
  checkTaskAwardRedPoint(proto.TASK_TYPE_BEAUTY_GLAMOUR_LVL, day, part);
const isBeautyCharmCurAnyTaskAbleToHarvest = (): boolean => isBeautyCharmTaskAbleToHarvest(getZoneDay() + 1);

// ---- all kinds

const kind = TIME_LIMIT_ACTIVITY_TYPE;
const charge = GOOD_CHARGE_TYPE;
const charges = () => getProfileDb()?.stchargedb;

type Kinds = Readonly<Record<number, Status>>;
const each = (kinds: readonly number[], status: (tab: number) => Status): Kinds =>
  Object.fromEntries(kinds.map((tab) => [tab, status(tab)]));

/** Sales, exchanges, and awards for numbers reached. */
const counted = (tab: number) =>
  during(
    () => getKpiActiveCF(tab),
    () => isKpiReachActiveNeedRed(getMainActivitySORPType(tab)),
  );
/** Rankings, in which only the best players get something. */
export const rankings = [
  kind.CAREER_DRAGON_TIGER_LIST,
  kind.GHOST_VALLEY_RANK,
  kind.SCORE_RANK_FIGHT_FIVE,
  kind.SCORE_RANK_FLYING_KITE_INCREASE,
  kind.SCORE_RANK_DOT_MORE_HAND,
  kind.SCORE_RANK_LUCKY_TURNTABLE_HIGH,
  kind.SCORE_RANK_QUICK_KILL,
  kind.SCORE_RANK_REWARD_SYSTEM,
  kind.SCORE_RANK_LUCKY_TURNTABLE,
];
/** Rankings pay by mail. */
const ranking = (tab: number) => during(() => isRankActivePuttingOn(null, getMainActivitySORPType(tab)));

/** A tab of the carnival of new players, which need not have tasks for all of them. */
function carnival(tab: number): Status {
  const number = getWelcomeCarnivalTaskNumByTaskID(tab);
  const hasTasks = () =>
    Object.values(getAllTaskCF(proto.TASK_TYPE_WELCOME_CARNIVAL) ?? {}).some(({ igrade }) => igrade === number);
  return during(
    () => isTaskWelcomeCarnivalPuttingOn() && hasTasks(),
    () => isWelcomeCarnivalAbleToGet(number),
  );
}

/** All kinds of activities but those that `counted` answers for. */
const kinds: Kinds = {
  ...each(rankings, ranking),
  ...each(
    [
      kind.WARRANT_REACH,
      kind.DIVANATION_REACH,
      kind.ADVANCE_REACH,
      kind.DARK_NIGHT_BATTLE_REACH,
      kind.CHARGE_REACH,
      kind.DIAL_REACH_TASK,
    ],
    carnival,
  ),

  // A new zone's first days
  [kind.BEAUTY_CHARM_LVL_TASK]: during(getBeautyCharmActivityOnline, isBeautyCharmCurAnyTaskAbleToHarvest),
  [kind.SINGLE_DAY_BEAUTY_CHARM_RANK]: during(getBeautyCharmActivityOnline),
  [kind.SCORE_RANK_BEAUTY_ALL_GLAMOUR]: during(getRankBeautyAllGlamourOnline),
  [kind.DARK_NIGHT_BATTLEFIELD_LEAGUE]: during(isCaveSpringActivePuttingOn),
  [kind.ATTACH_GENERAL_TASK]: during(isFatePetActivePuttingOn, () =>
    checkTaskAwardRedPoint(proto.TASK_TYPE_ATTACH_GENERAL, isFatePetActivePuttingOn()),
  ),

  // Purchases
  [kind.SINGLE_CHARGE]: during(isSingleChargeActivePuttingOn),
  [kind.LIMIT_SINGLE_CHARGE]: during(isLimitSingleChargeActivePuttingOn),
  [kind.NEW_PLAYER_CHARGE]: during(isNewPlayerChargePuttingOn),
  [kind.SEVEN_DAY_CHARGE]: during(isSevenDayChargeOpen),
  [charge.MONTH_CARD_SMALL]: during(() => true, checkMonthCardAward),
  [charge.LEVEL_FUND]: beside(() => (charges()?.stlevelfundactivedb?.iskuid ?? 0) > 0, levelFundHarvestable),
  [charge.CHARGE_FUND_SMALL]: beside(
    () => (charges()?.stminfundactivedb?.iskuid ?? 0) > 0,
    () => chargeFundHarvestable(0),
  ),
  [charge.CHARGE_FUND_BIG]: beside(
    () => (charges()?.stmaxfundactivedb?.iskuid ?? 0) > 0,
    () => chargeFundHarvestable(1),
  ),
  [charge.SALE_GIFT_WEEK]: during(isWeekWelfareActiveEnable),
  [charge.SALE_GIFT_MONTH]: during(isMonthWelfareActiveEnable),
  [charge.EIGHT_STAR_CONVERT]: during(() => true),

  // Shops and games for a limited time
  [kind.WISH_CALL]: during(isWishCallActivePuttingOn),
  [kind.LIMIT_SHOP]: beside(
    isOpenLimitTimeActive,
    () => checkLimitTimeShopRedPoint() || checkShopFreeGiftRedPoint(proto.DAILY_GIFT_LIMIT_SHOP),
  ),
  [kind.TREASURE_HOUSE]: during(isTreasureHouseActivePuttingOn, () => checkTaskRedPoint(proto.TASK_TYPE_TREASUER_SHOP_DAILY)),
  [kind.TREASURE_SHOP]: beside(
    isTreasureHouseActivePuttingOn,
    () => checkTreasureHouseShopRedPoint() || checkShopFreeGiftRedPoint(proto.DAILY_GIFT_TREASURE_SHOP),
  ),
  [kind.KPI_ACTIVE_SKY_FALLING]: during(isOpenSkyFallingActivity),
  [kind.KPI_ACTIVE_VIP_ODDS_ITEM]: during(never),
  [kind.KPI_ACTIVE_LIMIT_ODDS_ITEM]: during(isOpenLimitTimeBagActive),
  [kind.SURPRISE_GIFT]: during(isOpenSurpriseGiftActive),
  [kind.SURPRISE_MADE]: during(isOpenSurpriseGiftActive, () => checkShopFreeGiftRedPoint(proto.DAILY_GIFT_SURPRISE_GIFT_SHOP)),
  [kind.SURPRISE_MADE_SHOP]: during(isOpenSurpriseMadeActive, () =>
    checkShopFreeGiftRedPoint(proto.DAILY_GIFT_SURPRISE_MADE_SHOP),
  ),
};

/** The status of a kind of activity; "36_2", a part of one, answers for the whole. */
export function checkMainActivityStatus(key: number | string): ActivityStatus {
  const activity = Number.parseInt(String(key), 10);
  return (kinds[activity] ?? counted(activity))();
}
