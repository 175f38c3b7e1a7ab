/*
 * Decides whether an entrance, known by a number, is open for this player, and takes him where it
 * leads. Small functions build gates from configured levels, days, places in the campaign and
 * running activities; `gates` assigns them to ids and `getSceneSkipIsOpen` asks them.
 * `CommSkipScene` asks the gate first, then tries `jumps`, then the range of the shops and at last
 * the scene of the id; `GoToScene` and `CommSkipSceneByName` turn table rows and scene names into
 * such calls. Profile, configuration and server time are read anew at each visit. The last part
 * reads switches that depend on configuration and platform.
 */
import { GOOD_CHARGE_TYPE, TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import {
  getCommConf,
  getCommConfInt,
  getKingPeakLevelCF,
  getLastLuckTurnTabelHighCFAndDetail,
  getNightPeakServersAllCF,
  getServerCF,
  getTips,
} from '../data/configdata';
import * as datamanager from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { postEvent } from '../data/notification';
import { SDK_PLATFORM } from '../data/platforms';
import { MaxSceneID, SceneSkip } from '../data/sceneskip';
import { DiffDaysOfUinxTime } from '../data/times';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { stage } from '../engine';
import { ask } from '../net/ask';
import * as proto from '../proto';
import { commpanelmanager as panels } from './commpanelmanager';
import { sceneOfEdition } from './edition';
import { getCurrentSceneScript, showScene } from './navigation';
import type { PanelOwner } from './panelbase';
import type { SceneRequest } from './shell';
import { showToast } from './toasts';

/** What an entrance is asked: its own id, whether to tell the reason, and what its scene would be given. */
interface Visit {
  readonly id: number;
  readonly tell: boolean;
  /**
   * Of all the gates only that of id 1 looks at this, so a caller that merely asks about another
   * id can leave it out.
   */
  readonly data?: SceneRequest | null;
}
/**
 * Whatever reason there is to tell, the gate tells it itself by a toast; its caller gets nothing
 * but the boolean.
 */
type Gate = (visit: Visit) => boolean;
/**
 * `CommSkipScene` calls it only after the gate of the same id has let the player in.
 */
type Jump = (owner: PanelOwner | null, data?: SceneRequest | null) => void;

/** Closed, with a reason for those who want to know. */
function closed({ tell }: Visit, key: string, ...values: (string | number)[]): false {
  if (tell) showToast(getTips(key, ...values));
  // The constant false lets a gate end in `|| closed(...)`, so the toast comes only when the
  // condition before it has failed.
  return false;
}

// ---- conditions

/** A value that is missing leaves the feature open. */
const fromLevel =
  (key: string): Gate =>
  (visit) => {
    const needed = getCommConfInt(key);
    // A comparison with NaN is false and its negation true, which is what keeps the feature open;
    // turned round into `>=` it would close. With 30 needed, level 29 is refused and told 30, and
    // level 30 gets in.
    return !(datamanager.getCurrentLv() < needed) || closed(visit, 'limitlvopen', needed);
  };

/** Open once the campaign has passed a chapter and level; `broken` tells of a value that names none. */
const fromCampaign =
  (key: string, tip = 'stageDDunlock', broken?: readonly [string, ...number[]]): Gate =>
  (visit) => {
    // "5:10" gives chapter 5 and level 10. An empty text gives chapter 0 and no level, and the
    // missing level fails the test below, so it counts as broken and not as the start of the
    // campaign.
    const [chapter, level] = getCommConf(key).split(':').map(Number);
    // Without `broken` the visit ends in silence even when a reason is wanted, since there are no
    // numbers to put into the tip.
    if (!(chapter >= 0) || !(level >= 0)) return broken ? closed(visit, ...broken) : false;
    return isPast(chapter, level) || closed(visit, tip, chapter, level);
  };

/** Whether the player stands behind this level of the campaign. */
export function isPast(chapter: number, level: number): boolean {
  // Both comparisons are strict, because this is the level at which the player stands and not the
  // last one he won. For 5 and 10, standing at 5-10 is not enough, but 6-1 is. Without such data
  // nothing counts as passed.
  const at = datamanager.getPveCurrentLevelData();
  return Boolean(at) && (at.chapter > chapter || (at.chapter === chapter && at.level > level));
}

/**
 * Leaves both the reading of the value and the telling of the reason to the data manager, which is
 * why `tell` is handed on and `closed` is not used.
 */
const fromCampaignGate =
  (key: string): Gate =>
  ({ tell }) =>
    datamanager.isPveLvLimitActiveOpen(key, tell);

/** Open on the so-many-th day; the day of the start is the first. */
const fromDay =
  (key: string, start: () => number, tip: string): Gate =>
  (visit) => {
    // With day 3 configured, a difference of 0 or 1 days is too early and a difference of 2 opens,
    // for the first day has the difference 0. A missing day leaves the feature open, as in
    // `fromLevel`.
    const day = getCommConfInt(key);
    return !(DiffDaysOfUinxTime(start(), datamanager.getServerTime()) < day - 1) || closed(visit, tip, day);
  };
/**
 * These two are functions so that `fromDay` reads the moment at the visit; when the gates are
 * built, on import, there may be no zone or profile yet.
 */
const zoneOpening = () => getServerCF(datamanager.getZoneID())?.iopentime ?? 0;
const roleCreation = () => datamanager.getProfileDb()?.icreateroletime ?? 0;

/**
 * Stops at the first gate that refuses, so the player gets one reason and not several. The order
 * therefore counts: a gate that sends a request, such as `leagueAsked`, belongs at the end, where
 * the cheap conditions have already been met.
 */
const all =
  (...gates: Gate[]): Gate =>
  (visit) =>
    gates.every((gate) => gate(visit));

const ownsBeauty: Gate = (visit) => datamanager.ownBeauties().length > 0 || closed(visit, 'nobeauty');

/**
 * Takes a function and not a value, because an activity may begin or end while the game is
 * running.
 */
const running =
  (isRunning: () => unknown, tip = 'activitynotbeenopened'): Gate =>
  (visit) =>
    Boolean(isRunning()) || closed(visit, tip);

/**
 * Needs a group of servers that contains the player's zone, and the group's first day must have
 * begun. A zone in no group is refused with the same tip as one whose time is still to come.
 */
const nightPeakZone: Gate = (visit) => {
  const zone = datamanager.getZoneID();
  const group = Object.values(getNightPeakServersAllCF() ?? {}).find(({ vservers }) => vservers.includes(zone));
  return (group && datamanager.getServerTime() >= group.ifirstbeginday) || closed(visit, 'temporarynotopen');
};

const kingsTitle: Gate = (visit) => {
  const needed = getCommConfInt(proto.COMMCONF_BOSS_INTRUSION_OPEN_LVL);
  // A player without a record of this kind counts as level 0, so he is refused as soon as the
  // configured level is 1 or more.
  const level = datamanager.getProfileDb()?.stkingspeakdb?.ikingsjuelv ?? 0;
  return !(level < needed) || closed(visit, 'worldbossopentips', getKingPeakLevelCF(needed)?.ijuename ?? '');
};
/**
 * Without a known boss id the gate is open; only when there is one does the activity have to be
 * open as well.
 */
const worldBoss = running(
  () => !getUserDb('worldbossinfo')?.ibossid || datamanager.isWorldBossActivityOpen(),
  'temporarynotopen',
);

const championship = running(() => datamanager.getChampionshipsSeason() !== undefined);

/**
 * Either the level or the privilege is enough, and the tip names both ways. A needed level of NaN
 * would make the first test false, so that only the privilege would open it.
 */
const divination: Gate = (visit) => {
  const level = getCommConfInt(proto.COMMCONF_DIVINE_OPEN_LVL);
  const privilege = proto.VIP_PRIVILEGE_CATEGORY_DIVINE_OPEN;
  if (datamanager.getCurrentLv() >= level || datamanager.isGotVipPrivilege(privilege)) return true;
  return closed(visit, 'limitlvorvipopen', level, datamanager.getGotPrivilegeLimitVIPLv(privilege));
};

/**
 * The stricter counterpart of `fromLevel`: if the needed level is NaN, `>=` is false and the
 * entrance stays closed, and the tip then shows 0.
 */
const fromKnownLevel =
  (key: string): Gate =>
  (visit) =>
    datamanager.getCurrentLv() >= getCommConfInt(key) || closed(visit, 'limitlvopen', getCommConfInt(key) || 0);

/** The server knows whether the player has a league; its answer opens the scene, or the list of those that he can join. */
const leagueAsked: Gate = ({ id, tell }) => {
  // Read before the question goes out, so that the answer can't change it. Somebody who was no
  // member by then gets the tip along with the list; somebody who was one until now gets only the
  // list.
  const isMember = datamanager.isInLeague();
  // Goes to the scene of the id directly and without the request data. Going through
  // `CommSkipScene` would ask this gate again and send the same question once more.
  const enter = () => showScene(datamanager.getSceneByID(id));
  ask(proto.ParamWrapper_SORP.CMD_QUERY_MY_LEAGUE, {}, enter, {
    waiting: false,
    onFail({ shresultid }) {
      // Only the plain answer that he has no league keeps him out; after any other failure the
      // scene is opened all the same.
      if (shresultid !== proto.RET_USER_NOT_IN_LEAGUE) return enter();
      if (!tell) return;
      if (!isMember) showToast(getTips('notaddleaguetip'));
      panels.showLeagueListPanel(getCurrentSceneScript());
    },
  });
  // False even for members: it stops `CommSkipScene`, which would otherwise open the scene before
  // the answer is there. Asking `getSceneSkipIsOpen` about 20 or 24 thus sends the question too,
  // once the level is reached.
  return false;
};

/** A server may name a place of the campaign for the ways that lead there. */
const mysteryShop: Gate = (visit) => {
  const place = proto.COMMCONF_MYSTERY_SHOP_OPEN_MAP;
  // The gate is chosen at each visit, because the configuration can't be counted on while this
  // module loads. A configured place replaces the level; the two are not added up.
  return (getCommConf(place) ? fromCampaignGate(place) : fromLevel(proto.COMMCONF_MYSTERY_SHOP_OPEN_LV))(visit);
};
const school = fromLevel(proto.COMMCONF_SECT_OPEN_LV);
const beauties = all(fromLevel(proto.COMMCONF_BEAUTY_OPEN_LV), ownsBeauty);
const bride = fromLevel(proto.COMMCONF_PK_TOURNAMENT_OPEN_LV);
const kite = fromLevel(proto.COMMCONF_FLYING_KITE_OPEN_LV);
const league = fromLevel(proto.COMMCONF_LEAGUE_OPEN_LV);
const darkNight = fromLevel(proto.COMMCONF_CAVE_SPRING_OPEN_LV);
const fairyland = fromLevel(proto.COMMCONF_FAIRYLAND_OPEN_LVL);
const mechanism = fromLevel(proto.COMMCONF_LUBANMIJING_OPEN_LV);
const ladder = fromLevel(proto.COMMCONF_CROSS_LADDER_OPEN_LVL);
const valley = fromCampaignGate(proto.COMMCONF_GHOST_VALLEY_OPEN_MAP);
/**
 * Leaving out the tip takes the default one for a level not yet passed; a value that names no
 * level is told as not open for now.
 */
const wheel = fromCampaign(proto.COMMCONF_LUCKY_TURNTABLE_OPEN_MAP, undefined, ['temporarynotopen']);
/**
 * The same tip serves both cases, with 0 and 0 in place of a chapter and level that can't be read.
 */
const cleared = (key: string) => fromCampaign(key, 'openaftercustomsclearancetip', ['openaftercustomsclearancetip', 0, 0]);
/**
 * Level comes first, then the age of the role and then the zone, so a beginner hears about his
 * level before he hears about the servers.
 */
const nightPeak = all(
  fromLevel(proto.COMMCONF_NIGHT_PEAK_OPEN_LVL),
  fromDay(proto.COMMCONF_NIGHT_PEAK_JOIN_CREATE_DAY, roleCreation, 'leaguewaropentimetip'),
  nightPeakZone,
);
const slayerGod =
  (type: number): Gate =>
  (visit) =>
    datamanager.isSlayerGodActiveOpen(type) || closed(visit, 'activitynotbeenopened');

/** Entrances that ask for something; all others are open. */
const gates: Record<number, Gate> = {
  // The campaign itself is open to everybody. A request of type 1, as `campaignRequest` makes it
  // for a row without a chapter, has to meet the level of the mechanism, the same gate that guards
  // 504.
  1: (visit) => visit.data?.type !== 1 || mechanism(visit),
  3: school,
  4: school,
  5: school,
  6: beauties,
  7: beauties,
  9: darkNight,
  10: bride,
  11: bride,
  12: fromCampaign(proto.COMMCONF_EQUIPMENT_OPEN_MAP),
  15: mysteryShop,
  16: kite,
  17: kite,
  18: fromLevel(proto.COMMCONF_WANTED_POSTER_OPEN_LV),
  20: all(league, leagueAsked),
  21: valley,
  23: fromLevel(proto.COMMCONF_CAREER_OPEN_LVL),
  24: all(league, leagueAsked),
  26: fromLevel(proto.COMMCONF_RANK_OPEN_LVL),
  27: nightPeak,
  28: fairyland,
  29: bride,
  31: all(fromDay(proto.COMMCONF_PRISON_JOIN_CREATE_DAY, zoneOpening, 'dayopen'), fromLevel(proto.COMMCONF_PRISON_OPEN_LVL)),
  32: divination,
  33: fromKnownLevel(proto.COMMCONF_BEAUTY_STARS_OPEN_LVL),
  // Gets `tell` handed on, so a reason can come only from the data manager.
  34: ({ tell }) => datamanager.levelEnoughToEnter(proto.COMMCONF_BEAUTY_SKIN_SHOP_OPEN_LVL, tell),
  35: fromLevel(proto.COMMCONF_KINGS_PEAK_OPEN_LVL),
  36: all(fromDay(proto.COMMCONF_BOSS_INTRUSION_JOIN_CREATE_DAY, zoneOpening, 'leaguewaropentimetip'), kingsTitle, worldBoss),
  37: all(fromLevel(proto.COMMCONF_CHAMPIONSHIPS_OPEN_LVL), championship),
  39: fromLevel(proto.COMMCONF_TEMPLE_OPEN_LVL),
  40: ladder,
  41: fromLevel(proto.COMMCONF_SACRIFICEMATRIX_OPEN_LVL),
  501: fromLevel(proto.COMMCONF_FRIEND_OPEN_LV),
  503: fromLevel(proto.COMMCONF_JIGUANCHENG_OPEN_LV),
  504: mechanism,
  506: fairyland,
  507: wheel,
  // Only null means that the dial is offline, so the comparison is exact and not one for truth.
  // The gate takes no visit and gives no reason of its own when it refuses.
  510: () => datamanager.isLuckDialOnline() !== null || getLastLuckTurnTabelHighCFAndDetail()[0] !== undefined,
  514: running(() => datamanager.isSevenDayLoginOnline()),
  516: cleared(proto.COMMCONF_REWARD_SYSTEM_OPEN_MAP),
  517: cleared(proto.COMMCONF_QUICK_KILL_OPEN_MAP),
  519: running(() => datamanager.reachActivePlayerLevelLimit() && datamanager.isNewZoneChargeOnline()),
  520: slayerGod(proto.TASK_TYPE_KILL_GOD),
  521: fromLevel(proto.COMMCONF_TALENT_OPEN_LVL),
  523: valley,
  527: slayerGod(proto.TASK_TYPE_SWORD_GOD),
  529: valley,
  530: running(() => isChargeOpen() && datamanager.isSuperFirstChargeEnable()),
  1002: bride,
  1003: school,
  1004: kite,
  1005: darkNight,
  1007: league,
  1008: nightPeak,
  1009: fromLevel(proto.COMMCONF_GENERAL_STAR_OPEN_LV),
  1011: wheel,
  1012: divination,
  1017: ladder,
};

/** Whether a feature is open for this player; nothing is before he has entered the game. */
export function getSceneSkipIsOpen(skipId: number, showTip = false, data?: SceneRequest | null): boolean {
  // Comes before the table and without a toast, so the gates may count on a profile; even ids that
  // have no gate are closed until then.
  if (!datamanager.getProfileDb()) return false;
  // `??` replaces only a missing gate by true; with `||` every refusal would turn into an open
  // door.
  return gates[skipId]?.({ id: skipId, tell: showTip, data }) ?? true;
}

// ---- jumps

const panel =
  (open: (owner: PanelOwner | null) => unknown): Jump =>
  (owner) =>
    void open(owner);

/**
 * The number goes along in the request, so 523 and 529 open the same scene with a different
 * general each.
 */
const toGeneralOfValley =
  (guidetopetid: number): Jump =>
  () =>
    showScene('GhostValleyScene', { data: { guidetopetid } });

function openClickActivity(owner: PanelOwner | null): void {
  const { DOT_MORE_HAND, SCORE_RANK_DOT_MORE_HAND } = TIME_LIMIT_ACTIVITY_TYPE;
  const ranked = () => datamanager.isRankActivePuttingOn(null, proto.SCORE_RANK_DOT_MORE_HAND);
  // The plain activity goes before the ranked one, which is asked about only when the first is not
  // there. The result is compared with undefined below, so that a kind numbered 0 would still
  // count.
  const kind = datamanager.getKpiActiveCF(DOT_MORE_HAND) ? DOT_MORE_HAND : ranked() ? SCORE_RANK_DOT_MORE_HAND : undefined;
  if (kind === undefined) showToast(getTips('activitynotbeenopened'));
  else panels.showMainActivityPanel(owner, undefined, 0, kind);
}

function openValley(owner: PanelOwner | null, data?: SceneRequest | null): void {
  // Whoever has reached the level chooses in a panel, which gets no request; everybody else goes
  // straight into the valley and takes his request along.
  const choice = datamanager.getCurrentLv() >= getCommConfInt(proto.COMMCONF_INSTANCE_FIVE_ELEMENTS_OPEN_LVL);
  if (choice) panels.showGhostValleySelectPanel(owner);
  else showScene('GhostValleyScene', data);
}

/** The daily trials; whoever knows which one is led to its page. */
const TRIALS = 504;

/** Entrances that lead elsewhere than to the scene of their id. */
const jumps: Record<number, Jump> = {
  // Whatever the caller put into `data` is kept and `gotoequip` added last, so it can't be
  // overridden. The other fields of the request, such as its type, are dropped.
  12: (_, request) =>
    showScene('PetMainScene', { usefromscene: true, data: { ...(request?.data as object | undefined), gotoequip: true } }),
  21: openValley,
  501: panel((owner) => panels.showFriendPanel(owner)),
  502: panel((owner) => panels.showPveLinePanel(owner, proto.LINEUP_GENERAL_TEAM_PVE)),
  503: panel((owner) => panels.showSiteCityPanel(owner, proto.INSTANCE_MECHANIC_CITY)),
  // The result says which trial is meant, unlike the `panel` entries, which drop the request.
  // Without one the panel is opened with undefined.
  [TRIALS]: (owner, request) => void panels.showSiteCityPanel(owner, request?.result),
  505: panel((owner) => panels.showCommonVipPanel(owner, 1)),
  506: panel((owner) => panels.showFairyLandAppointPanel(owner)),
  507: panel((owner) => panels.showLuckDialCirclePanel(owner)),
  508: panel((owner) => panels.showGoldFingerPanel(owner)),
  509: panel((owner) => panels.showLuckDialSelectModel(owner)),
  510: panel((owner) => panels.showLuckDialPanel(owner)),
  512: panel((owner) => panels.showLevelPassAwardPanel(owner, proto.TASK_TYPE_PVE_PK)),
  513: panel((owner) => panels.showLevelPassAwardPanel(owner, proto.TASK_TYPE_GHOST_VALLEY_PK)),
  514: panel((owner) => panels.showSevenDayLoginPanel(owner)),
  515: panel((owner) => panels.showMainActivityPanel(owner, undefined, 2)),
  516: panel((owner) => panels.showRewardSysPanel(owner)),
  517: panel((owner) => panels.showQuickKillPanel(owner)),
  518: panel((owner) => panels.showBeautySkinSalePanel(owner)),
  519: panel((owner) => panels.showNewZoneGiftPanel(owner)),
  520: panel((owner) => panels.showSlayerGodPanel(owner, proto.TASK_TYPE_KILL_GOD)),
  521: panel((owner) => panels.showPetTalentPanel(owner)),
  522: panel((owner) => panels.showConfidantePanel(owner)),
  523: toGeneralOfValley(80018),
  524: panel((owner) => panels.showCommonVipPanel(owner, 2)),
  525: panel((owner) => panels.showBeautyCharmPackagePanel(owner)),
  526: panel((owner) => panels.showMainActivityPanel(owner, undefined, 2, GOOD_CHARGE_TYPE.MONTH_CARD_SMALL)),
  527: panel((owner) => panels.showSlayerGodPanel(owner, proto.TASK_TYPE_SWORD_GOD)),
  528: panel((owner) => panels.showMainActivityPanel(owner, undefined, 2, GOOD_CHARGE_TYPE.LEVEL_FUND)),
  529: toGeneralOfValley(80020),
  530: panel((owner) => panels.showFirstChargePanel(owner)),
  531: openClickActivity,
};

/**
 * Both ends belong to the range. The last three digits are the type of the shop, so 1003 opens
 * type 3 and has the gate of the school.
 */
const isShop = (skipId: number) => skipId >= 1000 && skipId <= 2000;

/** Goes where an entrance leads, if it is open for this player. */
export function CommSkipScene(
  owner: PanelOwner | null,
  skipId: number | string,
  showTip = false,
  data?: SceneRequest | null,
): void {
  // Tables give ids as text. What is no number becomes NaN, which has no gate, no jump and no
  // place among the shops, and goes on to the search for a scene.
  const id = Number.parseInt(String(skipId), 10);
  // Stands before all three ways of going, so a jump or a shop is asked about just like a scene.
  if (!getSceneSkipIsOpen(id, showTip, data)) return;
  if (jumps[id]) return jumps[id](owner, data);
  // The type stands after the spread so that it wins over a type in the caller's request.
  if (isShop(id)) return showScene('ShopScene', { ...data, type: id % 1000 });
  const scene = datamanager.getSceneByID(id);
  if (scene) showScene(scene, data);
  else showToast(getTips('configerrorcode') + id);
}

const CAMPAIGN = 1;
/** Tasks of this category ask for victories. */
const VICTORIES = 2;
/** Where a task is done: victories are still to be had in the trials when the last level is won. */
export const placeOf = ({ icategory, iguidescene }: proto.TTaskInfoCF): number =>
  icategory === VICTORIES && iguidescene === CAMPAIGN && datamanager.isRoadOver() ? TRIALS : iguidescene;
/** Whoever is on the campaign's map already needs no way there: he walks on to his next level. */
export function walksOn(skipId: number): boolean {
  // False tells the caller that nothing has happened and that he still has to lead the player
  // there. The name is compared through `sceneOfEdition`, because the stage knows the scene by the
  // name it has there.
  if (skipId !== CAMPAIGN || stage.sceneName !== sceneOfEdition('PveMainScene')) return false;
  postEvent(userEvent.startnextlevel);
  return true;
}

/**
 * The id is the position of the name in `SceneSkip`. An unknown name gives -1, which is raised to
 * 0, so it goes on as id 0.
 */
export const CommSkipSceneByName = (
  owner: PanelOwner | null,
  sceneName: string,
  showTip = false,
  data?: SceneRequest | null,
): void => CommSkipScene(owner, Math.max(0, (SceneSkip as readonly string[]).indexOf(sceneName)), showTip, data);

/** A row of a table that names a destination. */
export interface JumpRow {
  /**
   * Holds an id in digits and not a name; `GoToScene` parses it.
   */
  readonly scene_name?: string;
  readonly difficulty?: string;
  readonly chapter?: string;
  readonly level?: string;
  /** What to look for in the bag. */
  readonly itemid?: number;
}

/**
 * Chapter "5", level "10" and difficulty "1" give type 0, result 5 and the map and level to show.
 * Without a chapter, level "3" gives type 1 and result 3, a trial. With neither there is no
 * request, and the place opens as it is.
 */
function campaignRequest(row: JumpRow): SceneRequest | undefined {
  // A missing or unreadable field becomes 0, which the two lines below take as not given.
  const [pvetype, chapter, level] = [row.difficulty, row.chapter, row.level].map((text) => Number.parseInt(text ?? '', 10) || 0);
  if (chapter) return { type: 0, result: chapter, data: { pvetype, mapid: chapter, levelid: level } };
  return level > 0 ? { type: 1, result: level } : undefined;
}

export function GoToScene(row: JumpRow | null | undefined): void {
  if (!row) return;
  const id = Number.parseInt(row.scene_name ?? '', 10);
  const scene = datamanager.getSceneByID(id);
  // Ids from `MaxSceneID` on stand for panels and shops and need no scene. The negated form also
  // stops NaN, so a row without a readable id ends here without a toast.
  if (!scene && !(id >= MaxSceneID)) return;
  // Only these two understand a chapter and level; for all other places the row can at most name
  // an item.
  const isPlace = scene === 'PveMainScene' || id === TRIALS;
  const inBag = row.itemid ? { data: { itemid: row.itemid } } : undefined;
  CommSkipScene(getCurrentSceneScript(), id, true, isPlace ? campaignRequest(row) : inBag);
}

// ---- switches of the build and the server

export const isChargeOpen = (): boolean => getCommConf(proto.COMMCONF_IS_CHARGE_OPEN) !== '0';

/**
 * Reads the platform at each call and not once on import.
 */
const isOneOf = (...platforms: number[]): boolean => platforms.includes(evnconf.platformid);
const P = SDK_PLATFORM;
/** The channel's own button covers the right edge. */
export const checkMiniGameKeepOut = (): boolean => isOneOf(P.VIVO_WEB, P.OPPO_WEB, P.UC_WEB, P.HUAWEI_WEB, P.BILIBILI_WEB);
export const checkIsQuickGamePlatform = (): boolean => isOneOf(P.VIVO_WEB, P.OPPO_WEB, P.KUAI_SHOU_WEB, P.QQ_WEB, P.MEIZU_WEB);

/** Reads "0:1|2028:0": a value for everybody, and others for single platforms. */
function perPlatform(key: string, otherwise: number): number {
  const { platformid, platformchannelid } = evnconf;
  // Two variables, because the value for everybody may stand before or after the one for the
  // platform; the order of the entries must not decide between them.
  let [general, own] = [otherwise, undefined as number | undefined];
  for (const entry of getCommConf(key).split('|')) {
    const fields = entry.split(':');
    // An empty configuration splits into one empty entry, which is passed over here, so
    // `otherwise` remains.
    if (fields.length < 2) continue;
    const [platform, value] = fields.map((field) => Number.parseInt(field, 10));
    if (platform === 0) general = value;
    else if (platform === platformid || platform === platformchannelid) own = value;
  }
  // With "0:1|2028:0" platform 2028 gets 0 and the others 1. `||` would take its 0 as missing and
  // give it 1.
  return own ?? general;
}
/**
 * Switched on where nothing is configured, while the level in the next line then starts from 0.
 */
export const getBeautyTouchFlag = (): boolean => perPlatform(proto.COMMCONF_BEAUTY_TOUCH_FLAG, 1) > 0;
export const getBeautyBareLevelFlag = (): number => perPlatform(proto.COMMCONF_BEAUTY_TOUCH_ANIM_BARE_LEVEL, 0);
export const getOpenGiftpackExchange = (): boolean => perPlatform(proto.COMMCONF_OPEN_GIFTPACK_EXCHANGE, 1) > 0;
