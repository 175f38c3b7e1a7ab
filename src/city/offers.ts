import { championOf, tournamentTimes } from '../contests/tournament/phases';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import { getCommConf, getCommConfInt, getDaySignActiveCF, getTips } from '../data/configdata';
import { LEAGUEWAR_STAGE_TYPE } from '../data/constants';
import {
  checkLeagueWarOpen,
  checkLimitTimeGiftIsInEffect,
  getBeautyCharmActivityOnline,
  getChampionshipsSeason,
  getCurrentLv,
  getLeagueWarNowWhereStage,
  getLeagueWarStageTime,
  getProfileDb,
  getServerTime,
  getSevenDayLoginAvaliableGetTips,
  getSlayerGodActiveType,
  getSlayerGodEndTime,
  isdailyFirstChargeEnable,
  isMainRankActivityOpen,
  isOpenLimitTimeActive,
  isOpenLimitTimeBagActive,
  isOpenSkyFallingActivity,
  isOpenSurpriseGiftActive,
  isOpenTreasureHouseActive,
  isSevenDayLoginOnline,
  isShowDrawhighActivityPanel,
  isSkinActiveOnline,
  isSlayerGodActiveOpen,
  isSuperFirstChargeEnable,
  reachActivePlayerLevelLimit,
  reachAllPeopleRushRankLevelLimit,
} from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { GB_FACEBOOK_LINK } from '../data/links';
import { SDK_PLATFORM } from '../data/platforms';
import { DiffDaysOfUinxTime, getCountDownTime, getMidNightTimeOfTomorrow } from '../data/times';
import { getUserDb } from '../data/userdata';
import { services, stage } from '../engine';
import { firstChargeActive } from '../offers/payments/awards';
import { getCarnivalEnd, isCarnivalOn } from '../offers/welfare/carnival';
import * as proto from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { CommSkipScene, getSceneSkipIsOpen, isChargeOpen } from '../shell/gates';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';
import type { Entrance } from './entrances';

/** What comes and goes in the city: gifts, offers, activities and contests, each with what is left of its time. */

/** Empty once it is over, and where nobody knows the end. Where letters must grow to be read it has one short line. */
export const left = (end: number | null | undefined): string =>
  end && getServerTime() <= end ? getCountDownTime(end, stage.pixels < 1).countdown : '';

const panel = (path: string) => (city: PanelOwner) => void openPanel(city, path);
/** The activity centre, opened at one of its groups. */
const activities =
  (...place: [group?: number, tab?: number, activity?: number]) =>
  (city: PanelOwner) =>
    void commpanelmanager.showMainActivityPanel(city, ...place);

// ---- contests

/** Phases of the bride tournament that call for the player: until when, and what the way there says. */
const tournament = [
  ['ipkbegintime', 'processname1'],
  ['ipublishtime', 'processname2'],
  ['istakebegintime', 'processname4'],
  ['iweddingbegintime', 'processname3'],
  ['iredpagbegintime', 'processname4'],
] as const;

/** From the first red packet to the end of the tournament its winner is celebrated. */
export function isWinnerCelebrated(): boolean {
  const times = tournamentTimes();
  const now = getServerTime();
  return times !== null && now >= times.iredpagbegintime && (now <= times.iredpagendtime || now < times.iendtime);
}
/** Null also until the server has told who it is. */
export const lastWinner = () => (isWinnerCelebrated() && getUserDb('alltask') && championOf()) || null;

/** From the choice of the bride until the wedding is over; the player's tasks tell that his day has begun. */
function tournamentPhase() {
  const times = tournamentTimes();
  const now = getServerTime();
  if (!times || now < times.ibridebegintime || !getUserDb('alltask')) return null;
  const phase = tournament.find(([end]) => now < times[end]);
  return phase ? { tip: phase[1], end: phase[0] === 'istakebegintime' ? 0 : times[phase[0]] } : null;
}
export const brideTournament: Omit<Entrance, 'go'> = {
  shown: () => getSceneSkipIsOpen(29) && (tournamentPhase() !== null || lastWinner() !== null),
  title: () => lastWinner()?.snick ?? getTips(tournamentPhase()?.tip ?? ''),
  icon: () => Number(lastWinner() !== null),
  // Nobody knows how long the judges take.
  note: () => left(tournamentPhase()?.end),
};

/** A league that takes part waits for the fight, or is in the middle of it. */
function leagueWarTurn() {
  const { TYPE_SIGNUP, TYPE_PREPARE, TYPE_FIGHT } = LEAGUEWAR_STAGE_TYPE;
  if (!checkLeagueWarOpen()) return null;
  const stage = getLeagueWarNowWhereStage();
  if (stage === TYPE_FIGHT) return { end: getLeagueWarStageTime(TYPE_FIGHT), tip: 'end' };
  const isWaiting = stage >= TYPE_SIGNUP && stage <= TYPE_PREPARE && getUserDb('leagueBattleInfo')?.bcancel === false;
  return isWaiting ? { end: getLeagueWarStageTime(TYPE_PREPARE), tip: 'fightstart' } : null;
}
export const leagueWar: Omit<Entrance, 'go'> = {
  shown: () => leagueWarTurn() !== null,
  note() {
    const turn = leagueWarTurn();
    const { isend, countdown } = getCountDownTime(turn?.end ?? 0, true);
    return turn && !isend ? `${countdown}\n后${getTips(turn.tip)}` : '';
  },
};

export const championships: Omit<Entrance, 'go'> = {
  shown: () => getSceneSkipIsOpen(37),
  note: () => left(getChampionshipsSeason()?.iendtime),
};

// ---- activities

/** Without the server's calendar of the carnival these buttons stay as they are. */
export const onCalendar = (isOn: () => unknown) => (): boolean =>
  getCommConf(proto.COMMCONF_CARNIVAL_TASK_DAY_DELAY).split('|').length !== 2 || Boolean(isOn());

const NEW_ROLE_DAYS = 30;

/** New players have an event of their own; everybody else signs in while one runs, and old players always. */
function canSignIn(): boolean {
  const profile = getProfileDb();
  const mine = profile?.stdaysignactivedb;
  if (mine?.bnewzone) return true;
  const event = mine && getDaySignActiveCF()?.[mine.iactiveid];
  const now = getServerTime();
  return (
    event !== undefined &&
    (DiffDaysOfUinxTime(now, profile!.icreateroletime) > NEW_ROLE_DAYS || (event.iputontime < now && now < event.iputofftime))
  );
}

/** The next gift to go, among those that have an end; 0 when none has. */
export function endOfLimitedGift(ends: readonly number[]): number {
  const real = ends.filter((end) => end > 0);
  return real.length ? Math.min(...real) : 0;
}

const isKillGod = () => getSlayerGodActiveType() === proto.TASK_TYPE_KILL_GOD;
const isSlayerGodOn = () => {
  const tasks = getUserDb('alltask');
  return Boolean(tasks?.[proto.TASK_TYPE_KILL_GOD] || tasks?.[proto.TASK_TYPE_SWORD_GOD]) && isSlayerGodActiveOpen();
};
const limitedActivities = [
  isOpenLimitTimeActive,
  isOpenTreasureHouseActive,
  isOpenSkyFallingActivity,
  isOpenLimitTimeBagActive,
  isOpenSurpriseGiftActive,
];
const limitedGift: Entrance = {
  shown: checkLimitTimeGiftIsInEffect,
  note: () => left(endOfLimitedGift(getProfileDb()?.stlimittimedb?.vlimitgiftdb.map(({ iovertime }) => iovertime) ?? [])),
  go: panel('charge/levelreachchargepanel'),
};

/** Draws that pay back a part of what was charged. */
const hasRebateDraws = (): boolean => (getProfileDb()?.stchargedb?.strebatedb?.ilefttimes ?? 0) > 0;

/** The race of all players, opened by whoever has the level for it. */
export function showMainRankActivityPanel(city: PanelOwner, tellWhy: boolean): void {
  if (reachAllPeopleRushRankLevelLimit(tellWhy)) activities(3)(city);
}

/** What there is gets a line of its own where one line would reach to the next medal. */
function inShortLines(promise: string): string {
  const isLong = stage.pixels < 1 || promise.length > 4;
  return isLong ? promise.replace(getTips('onlyget'), (verb) => `${verb}\n`) : promise;
}

export const offers: Readonly<Record<string, Entrance>> = {
  btn_signin: { shown: canSignIn, go: panel('signin/signinpanel') },
  btn_carnivaltask: {
    shown: isCarnivalOn,
    note: () => getCountDownTime(getCarnivalEnd(), true).countdown,
    go: panel('carnivaltask/carnivaltaskpanel'),
  },
  btn_sevendaylogin: {
    shown: onCalendar(isSevenDayLoginOnline),
    note: () => inShortLines(getSevenDayLoginAvaliableGetTips()?.[0] ?? ''),
    go: panel('charge/sevendayloginpanel'),
  },
  btn_firstcharge: {
    shown: () => isChargeOpen() && isSuperFirstChargeEnable(),
    go: (city) => void commpanelmanager.showFirstChargePanel(city),
  },
  /** What the very first purchase has brought, until it is fetched. */
  btn_firstaward: { shown: firstChargeActive, go: panel('charge/firstchargepanel') },
  btn_dailyfirstcharge: { shown: onCalendar(isdailyFirstChargeEnable), go: panel('charge/dailyfirstchargepanel') },
  btn_vip: { shown: isChargeOpen, go: (city) => void commpanelmanager.showCommonVipPanel(city, 1) },
  btn_chargereturn: { shown: hasRebateDraws, go: panel('charge/chargereturnpanel') },
  btn_goodCharge: { shown: isChargeOpen, go: panel('goodcharge/goodchargepanel') },
  btn_limitedgift: limitedGift,
  btn_levelreachcharge: limitedGift,
  btn_wartoken: {
    shown: () => getCurrentLv() >= getCommConfInt(proto.COMMCONF_BLACK_DRAGON_OPEN_LVL),
    go: (city) => void commpanelmanager.showWarTokenPanel(city),
  },
  btn_singlecharge: { shown: reachActivePlayerLevelLimit, go: activities() },
  btn_limittimeactivity: {
    shown: onCalendar(() => limitedActivities.some((isOpen) => isOpen())),
    go: activities(4),
  },
  btn_drawhigh: {
    shown: onCalendar(isShowDrawhighActivityPanel),
    go: activities(undefined, 0, TIME_LIMIT_ACTIVITY_TYPE.WANTED_REACH_STANDARD_AWARD),
  },
  btn_beautyskin: { shown: onCalendar(isSkinActiveOnline), go: (city) => CommSkipScene(city, 518, true) },
  btn_mainrankactive: {
    shown: isMainRankActivityOpen,
    note: () => (getBeautyCharmActivityOnline() ? left(getMidNightTimeOfTomorrow()) : ''),
    go: (city) => showMainRankActivityPanel(city, true),
  },
  btn_slayergod: {
    shown: isSlayerGodOn,
    note: () => left(getSlayerGodEndTime()),
    icon: () => Number(isKillGod()),
    go: (city) => CommSkipScene(city, isKillGod() ? 520 : 527, true),
  },
  btn_fans: {
    shown: () => evnconf.platformid === SDK_PLATFORM.CHUANG_KU_ANDROID,
    go: () => services.device.openUrl(GB_FACEBOOK_LINK),
  },

  // The main city has no buttons for these.
  btn_sevencharge: { go: panel('charge/sevendaychargepanel') },
  btn_newzonegift: { go: panel('charge/newzonelimittimepanel') },
};
