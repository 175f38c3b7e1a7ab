/*
 * Tells whether an activity runs now and, if it does, what its tab shows and which page stands
 * behind it. `findModule` takes the activity's row from a table and lets the row's `find` read
 * game data and configuration; null from there means no tab. Otherwise the row's name and icon are
 * used, or the usual ones where it has none, and the activity's number joins what the page is
 * told. The result is a snapshot: a later call may answer differently, so mainactivitypanel keeps
 * its entries until one of them has ended.
 */
import { GOOD_CHARGE_TYPE, TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getStringValue, getTips, getTMonthWelfareActiveCF, getTWeekWelfareActiveCF } from '../../../data/configdata';
import * as data from '../../../data/datamanager';
import { getHowLongBeginHalfMonth, getHowLongSunday, getMidNightTimeOfTomorrow } from '../../../data/times';
import { getUserDb } from '../../../data/userdata';
import * as proto from '../../../proto';
import { rankings } from '../status';

/** What an activity's page is told. */
export interface ModuleParameters {
  readonly activeType: number;
  /** The server's name for the activity. */
  readonly SORPType?: number;
  /**
   * On the clock of `getServerTime`. It outweighs both ends in `linkCfg`, and 0 counts as not
   * given.
   */
  readonly endTime?: number;
  /**
   * Set for CHARGE_REACH alone: the key of its task in `welcomeCarnivalTaskData`.
   */
  readonly igrade?: number;
  /**
   * 0 for the small fund and 1 for the big one, which share a page.
   */
  readonly fundtype?: number;
  /**
   * Tells the month's bags from the week's on the page that they share; the week's row leaves it
   * out.
   */
  readonly isMonth?: boolean;
}
interface Link {
  readonly ibegintime?: number;
  readonly iendtime?: number;
  /**
   * Counts only where `iendtime` is missing or 0.
   */
  readonly iovertime?: number;
}

/** A tab of the activity centre and the page behind it. */
export interface ModuleEntry {
  readonly kind: number;
  readonly name: string;
  readonly iconName: string;
  /** Below assets/prefabs. */
  readonly prefabPath: string;
  readonly linkCfg?: Link | null;
  readonly params?: ModuleParameters;
}

const kind = TIME_LIMIT_ACTIVITY_TYPE;
const charge = GOOD_CHARGE_TYPE;

/**
 * These five pages each serve several activities, so a page learns from `activeType` in its
 * parameters which one it stands for.
 */
const BUY = 'mainactivity/activitysinglebuymodule';
const EXCHANGE = 'mainactivity/activityitemexchangemodule';
const VIP = 'mainactivity/activityvipbuymodule';
const TARGETS = 'mainactivity/activityflyingkitemodule';
const RANKING = 'mainactivity/activityghostvalleyrankmodule';

/**
 * Usually the number plus one, so activity 4 would have icon_5. The first exception follows the
 * beauty of the day. A row with an icon of its own never comes here.
 */
function getActivityIconName(activity: number): string {
  if (activity === kind.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK) return `icon_46_${data.getTodayBeautyCharmRankBeautyID()}`;
  if (activity === kind.KPI_ACTIVE_CONTINUE_LOGIN) return 'icon_10';
  if (activity === kind.SCORE_RANK_LUCKY_TURNTABLE) return 'icon_54';
  return `icon_${activity + 1}`;
}

/**
 * What a row finds out about an activity that runs. An empty object still means that it runs, only
 * without a known end; `findModule` adds `activeType`.
 */
interface Running {
  readonly linkCfg?: Link | null;
  readonly params?: Omit<ModuleParameters, 'activeType'>;
}
interface Row {
  readonly path: string;
  /** Null while the activity isn't listed. */
  find(activity: number): Running | null;
  /** The tab's name, where it isn't the activity's own title. */
  name?(): string;
  readonly icon?: string;
}

/**
 * `running` is called only if `isOn` holds, so no end is worked out for a closed offer. Without it
 * the answer is an empty object, which counts as running.
 */
const when = (isOn: unknown, running: () => Running = () => ({})): Running | null => (isOn ? running() : null);
const linked = (linkCfg: Link | null): Running | null => linkCfg && { linkCfg };

/**
 * Needs both the server's name and a configuration. The name is compared with null, not tested for
 * truth, so that 0 would pass as a name.
 */
const counted = (activity: number): Running | null => {
  const [SORPType, linkCfg] = [data.getMainActivitySORPType(activity), data.getKpiActiveCF(activity)];
  return SORPType !== null && linkCfg ? { linkCfg, params: { SORPType } } : null;
};
/**
 * Like `counted`, but the period comes from the rankings' configuration, which is looked up by the
 * server's name instead of the activity's number.
 */
const ranked = (activity: number): Running | null => {
  const SORPType = data.getMainActivitySORPType(activity);
  const linkCfg = data.isRankActivePuttingOn(null, SORPType);
  return SORPType !== null && linkCfg ? { linkCfg, params: { SORPType } } : null;
};
const weekPeriod = () => data.getCurActiveCfg(getTWeekWelfareActiveCF()) ?? null;

/** An offer of the wishing season: it has an end of its own. */
const wish = (path: string, tip: string, icon: number, isOpen: () => unknown, end: () => number): Row => ({
  path,
  // The week's period goes along as the link, but the tab counts down to `end()`; the link's end
  // matters only if that gives 0.
  find: () => when(isOpen(), () => ({ linkCfg: weekPeriod(), params: { endTime: end() } })),
  name: () => getTips(tip),
  icon: `icon_${icon}`,
});
/**
 * For offers that have no end unless their `find` gives one, as the two gift bags do.
 */
const lasting = (module: string, tip: string, icon: number, find: () => Running | null): Row => ({
  path: `goodcharge/${module}`,
  find,
  name: () => getTips(tip),
  icon: `icon_${icon}`,
});
/**
 * A function, because the table is built once on import while the profile has to be read at each
 * lookup. Without a profile it gives undefined, and the funds aren't listed.
 */
const charges = () => data.getProfileDb()?.stchargedb;
/**
 * A missing fund counts as 0, the same as one that isn't sold.
 */
const isSold = (fund: { iskuid: number } | undefined) => (fund?.iskuid ?? 0) > 0;

const { isOpenLimitTimeActive, limitTimeActiveEndTime, isOpenTreasureHouseActive, treasureHouseActiveEndTime } = data;
const { isOpenSurpriseGiftActive, surpriseGiftActiveEndTime } = data;

/**
 * All these activities share one row object. That works because `find` is handed the activity's
 * number and the row itself holds nothing that changes.
 */
const all = (activities: readonly number[], row: Row): Record<number, Row> =>
  Object.fromEntries(activities.map((activity) => [activity, row]));

/**
 * Where a key comes twice, the later row wins. The rankings with an end of their own must
 * therefore stay below the spread of `rankings`, or the common row would replace them.
 */
const rows: Readonly<Record<number, Row>> = {
  ...all(
    [
      kind.WANTED_REACH_STANDARD_AWARD,
      kind.FLY_GLEDE_MISSION,
      kind.WARHAWK_ACTIVITY,
      kind.GENERAL_CALL,
      kind.ADD_UP_RECHARGE,
      kind.LUCKY_TURNTABLE,
      kind.LUCKY_TURNTABLE_HIGH,
      kind.DOT_MORE_HAND,
      kind.ACTIVE_REWARD_SYSTEM,
      kind.KPI_ACTIVE_DIVINE,
      kind.KPI_ACTIVE_SCORE_AWARD,
      kind.CONSUME_REACH,
      kind.KPI_ACTIVE_CONTINUE_LOGIN,
      kind.KPI_ACTIVE_QUICK_KILL,
      kind.KPI_ACTIVE_SSR,
    ],
    { path: TARGETS, find: counted },
  ),
  [kind.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK]: {
    path: 'mainactivity/activitybeautycharmnewkpimodule',
    find(activity) {
      const running = counted(activity);
      // The inner spread keeps `SORPType`, which would be lost if `params` were simply replaced.
      // The end is fixed at lookup, so a new day needs a new lookup; the panel makes one once this
      // end has passed.
      return running && { ...running, params: { ...running.params, endTime: getMidNightTimeOfTomorrow() } };
    },
    name: data.getTodayBeautyCharmRankBeautyName,
  },
  [kind.KPI_ACTIVE_SKY_FALLING]: {
    path: 'goodcharge/skyfallingmodule',
    find: counted,
    name: () => getTips('skyfallingmodule'),
    icon: 'icon_61',
  },

  ...all(rankings, { path: RANKING, find: ranked }),
  [kind.SCORE_RANK_BEAUTY_ALL_GLAMOUR]: {
    path: RANKING,
    find(activity) {
      // A second gate: even with a ranking put on, nothing is listed while this is off.
      const running = data.getRankBeautyAllGlamourOnline() ? ranked(activity) : null;
      return running && { ...running, params: { ...running.params, endTime: data.getBeautyCharmActivityEndTime() } };
    },
  },
  [kind.SINGLE_DAY_BEAUTY_CHARM_RANK]: {
    path: RANKING,
    find(activity) {
      const running = ranked(activity);
      return running && { ...running, params: { ...running.params, endTime: getMidNightTimeOfTomorrow() } };
    },
  },
  [kind.DARK_NIGHT_BATTLEFIELD_LEAGUE]: {
    path: 'mainactivity/activitydarknightbattlerankmodule',
    // Only the link is given, as `findModule` passes this page no parameters at all.
    find: () => linked(data.isCaveSpringActivePuttingOn()),
  },

  [kind.SINGLE_CHARGE]: { path: BUY, find: () => linked(data.isSingleChargeActivePuttingOn()), icon: 'icon_1' },
  [kind.LIMIT_SINGLE_CHARGE]: { path: BUY, find: () => linked(data.isLimitSingleChargeActivePuttingOn()), icon: 'icon_1' },
  [kind.ITEM_EXCHANGE]: { path: EXCHANGE, find: counted },
  [kind.KPI_ACTIVE_LUCKY_EXCHANGE]: { path: EXCHANGE, find: counted },
  [kind.BLAST_YEAR_BEAST]: { path: 'charge/blastyearbeast', find: counted },
  [kind.DIVINE_VIP_BUY_ITEM]: {
    path: VIP,
    find(activity) {
      const running = counted(activity);
      // Its own name decides whether it runs, but the page is told another one. `params` is
      // replaced on purpose here, and the end still comes from the link.
      return running && { ...running, params: { SORPType: proto.KPI_ACTIVE_VIP_BUY_ITEM } };
    },
  },
  [kind.GENERAL_COMPOSE]: {
    path: 'mainactivity/activitygeneralcomposemodule',
    // Unlike `counted` it doesn't ask for a server's name, so a configuration is enough.
    find: (activity) => linked(data.getKpiActiveCF(activity)),
  },
  [kind.NEW_PLAYER_CHARGE]: {
    path: VIP,
    find: () =>
      when(data.isNewPlayerChargePuttingOn(), () => ({
        params: { endTime: data.getTargetEndTime(proto.COMMCONF_SPROU_NEW_CONTINUE_DAY) },
      })),
  },
  [kind.CHARGE_REACH]: {
    path: 'mainactivity/activitynewplayertaskmodule',
    find(activity) {
      // The same number picks the task in the player's data and is passed on to the page. Without
      // that data, or without an entry for the task, there is no tab.
      const igrade = data.getWelcomeCarnivalTaskNumByTaskID(activity);
      return when(getUserDb('welcomeCarnivalTaskData')?.[igrade], () => ({
        params: { igrade, endTime: data.getTargetEndTime(proto.COMMCONF_WELCOME_CARNIVAL_CONTINUE_DAY) },
      }));
    },
  },
  [kind.SEVEN_DAY_CHARGE]: {
    path: 'mainactivity/activitysevendaychargemodule',
    // An unknown end becomes 0, which the panel and the tab read as no end: no countdown is shown,
    // and the entry never counts as ended.
    find: () => when(data.isSevenDayChargeOpen(), () => ({ params: { endTime: data.getSevenDayChargeEndTime() ?? 0 } })),
  },
  [kind.BEAUTY_CHARM_LVL_TASK]: {
    path: 'mainactivity/activitybeautycharmkpimodule',
    find: () => when(data.getBeautyCharmActivityOnline(), () => ({ params: { endTime: getMidNightTimeOfTomorrow() } })),
  },
  [kind.ATTACH_GENERAL_TASK]: {
    path: 'mainactivity/activityfatepetmoudle',
    find: () => when(data.isFatePetActivePuttingOn(), () => ({ params: { endTime: data.getNextActiveUpdateTime(0) } })),
  },

  [kind.WISH_CALL]: wish('goodcharge/wishcallmodule', 'wishcall', 51, isOpenLimitTimeActive, limitTimeActiveEndTime),
  [kind.LIMIT_SHOP]: wish(BUY, 'limittimeshop', 52, isOpenLimitTimeActive, limitTimeActiveEndTime),
  [kind.TREASURE_HOUSE]: wish(
    'goodcharge/treasurehousemodule',
    'treasurehousesite',
    59,
    isOpenTreasureHouseActive,
    treasureHouseActiveEndTime,
  ),
  [kind.TREASURE_SHOP]: wish(BUY, 'treasurehouseshop', 60, isOpenTreasureHouseActive, treasureHouseActiveEndTime),
  [kind.KPI_ACTIVE_LIMIT_ODDS_ITEM]: wish(
    'goodcharge/limittimegiftbag',
    'limitgiftbag',
    62,
    data.isOpenLimitTimeBagActive,
    data.limitTimeBagActiveEndTime,
  ),
  [kind.SURPRISE_GIFT]: wish(
    'goodcharge/surprisegift',
    'surprisegifttitle',
    63,
    isOpenSurpriseGiftActive,
    surpriseGiftActiveEndTime,
  ),
  [kind.SURPRISE_MADE]: wish(BUY, 'surprisemadelbltitle', 64, isOpenSurpriseGiftActive, surpriseGiftActiveEndTime),
  [kind.SURPRISE_MADE_SHOP]: wish(BUY, 'madeshop', 65, data.isOpenSurpriseMadeActive, data.surpriseMadeActiveEndTime),

  [charge.MONTH_CARD_SMALL]: lasting('monthcardmodule', 'activename_0', 20, () => ({})),
  [charge.LEVEL_FUND]: lasting('gradefundmodule', 'activename_6', 22, () => when(isSold(charges()?.stlevelfundactivedb))),
  [charge.CHARGE_FUND_SMALL]: lasting('chargefundmodule', 'activename_7', 23, () =>
    when(isSold(charges()?.stminfundactivedb), () => ({ params: { fundtype: 0 } })),
  ),
  [charge.CHARGE_FUND_BIG]: lasting('chargefundmodule', 'activename_8', 24, () =>
    when(isSold(charges()?.stmaxfundactivedb), () => ({ params: { fundtype: 1 } })),
  ),
  [charge.SALE_GIFT_WEEK]: lasting('salegiftbagmodule', 'activename_3', 25, () =>
    when(data.isWeekWelfareActiveEnable(), () => ({ linkCfg: weekPeriod(), params: { endTime: getHowLongSunday() } })),
  ),
  [charge.SALE_GIFT_MONTH]: lasting('salegiftbagmodule', 'activename_4', 26, () =>
    when(data.isMonthWelfareActiveEnable(), () => ({
      linkCfg: data.getCurActiveCfg(getTMonthWelfareActiveCF()) ?? null,
      params: { isMonth: true, endTime: getHowLongBeginHalfMonth() },
    })),
  ),
  [charge.EIGHT_STAR_CONVERT]: lasting('8starconvertmodule', 'activename_5', 27, () => ({})),
};

/** The tab of an activity while it runs. */
export function findModule(activity: number): ModuleEntry | null {
  // Numbers without a row give undefined here, whatever the type says, hence the `?.` below. Such
  // activities are left out of the tabs just like those that don't run.
  const row = rows[activity];
  const running = row?.find(activity);
  if (!row || !running) return null;
  // A new object on each call. The panel uses the entry itself as the key of its loaded page, so
  // asking again instead of keeping the entry would load the page a second time.
  return {
    kind: activity,
    name: row.name?.() ?? getStringValue('activedes', activity, 'active_titlename'),
    iconName: row.icon ?? getActivityIconName(activity),
    prefabPath: row.path,
    linkCfg: running.linkCfg ?? null,
    // The leagues' page knows its activity by itself.
    params: activity === kind.DARK_NIGHT_BATTLEFIELD_LEAGUE ? undefined : { activeType: activity, ...running.params },
  };
}
