/*
 * Sends the requests whose answers the city's red points need, limited to scenes that the player
 * may enter. A caller passes scene names to requestNews, which looks up each one in a table and
 * sends its request if the stage has the scene and isOpen agrees. Some of the isOpen checks also
 * look for an answer already held, which keeps repeated visits from asking again.
 */
import { checkHeroTempleClickLikeRedPoint } from '../contests/highladder/highladder.dots';
import { getCommConfInt } from '../data/configdata';
import { getCurrentLv, getProfileDb, getServerTime, getUin, getZoneID, sessionState } from '../data/datamanager';
import { isInServerDay } from '../data/times';
import { getUserDb } from '../data/userdata';
import { stage } from '../engine';
import { ask } from '../net/ask';
import { reqFlyingKiteGetInfo, reqNightPeakGetRoleInfo, reqPrisonGetInfo } from '../net/requestprotocol';
import { COMMCONF_FLYING_KITE_OPEN_LV, ParamWrapper_SORP } from '../proto';
import { getSceneSkipIsOpen } from '../shell/gates';

const { CMD_BOSS_INTRUSION_INFO, CMD_CHAMPIONSHIPS_INFO, CMD_CROSS_LADDER_HALL_OF_FAME, CMD_GET_INFO_FAIRYLAND } =
  ParamWrapper_SORP;

/** When the night peak was asked for last: its fights are counted by the day. */
const asked = sessionState(() => ({ nightPeak: 0 }));

/**
 * isOpen is evaluated anew on each call, so it may read state that changes. Nothing here waits for
 * what request brings.
 */
interface News {
  readonly isOpen: () => boolean;
  readonly request: () => void;
}

/** What the red points have to know of features, by the scenes that they lead to. */
const news = {
  FlyGledePlatformScene: {
    isOpen: () => getCurrentLv() >= getCommConfInt(COMMCONF_FLYING_KITE_OPEN_LV),
    request: () => reqFlyingKiteGetInfo(getZoneID(), getUin(), undefined, { waiting: false }),
  },
  NightPeakEnterScene: {
    // It takes both to keep silent: stored role info and a last asking within the current server
    // day. Info left from yesterday is therefore fetched again.
    isOpen: () => getSceneSkipIsOpen(27) && !(getUserDb('nightPeakRoleInfo') && isInServerDay(asked.nightPeak)),
    // The time is noted in the callback and not on sending, so until that has run another visit
    // may ask again.
    request: () => reqNightPeakGetRoleInfo(() => Object.assign(asked, { nightPeak: getServerTime() })),
  },
  PrisonEnterScene: {
    // A missing record and a season index of 0 both count as not known yet; any other index ends
    // the asking.
    isOpen: () => getSceneSkipIsOpen(31) && !getProfileDb()?.stprisondb?.iseasonidx,
    request: reqPrisonGetInfo,
  },
  FairylandScene: {
    isOpen: () => getSceneSkipIsOpen(506),
    request: () => ask(CMD_GET_INFO_FAIRYLAND, {}, undefined, { waiting: false }),
  },
  ChampionshipsScene: { isOpen: () => getSceneSkipIsOpen(37), request: () => ask(CMD_CHAMPIONSHIPS_INFO, {}) },
  HighLadderScene: {
    // There may be fewer heroes to applaud than places.
    isOpen: () => checkHeroTempleClickLikeRedPoint() && !getUserDb('highLadderHallOfFame'),
    // Held back by isOpen as long as highLadderHallOfFame is in the user data.
    request: () => ask(CMD_CROSS_LADDER_HALL_OF_FAME, {}, undefined, { waiting: false }),
  },
  WorldBossScene: {
    isOpen: () => getSceneSkipIsOpen(36),
    request: () => ask(CMD_BOSS_INTRUSION_INFO, {}, undefined, { waiting: false }),
  },
} satisfies Record<string, News>;

/** Asks for what the player may enter. */
export function requestNews(...scenes: (keyof typeof news)[]): void {
  // The scene is checked first: for one that the stage lacks, the gate isn't consulted and nothing
  // is sent, whatever the player's level.
  for (const scene of scenes) if (stage.hasScene(scene) && news[scene].isOpen()) news[scene].request();
}
