import { getCommConfInt } from '../data/configdata';
import { getCurrentLv, getProfileDb, getUin, getZoneID } from '../data/datamanager';
import { isInServerDay } from '../data/times';
import { getUserDb } from '../data/userdata';
import { stage } from '../engine';
import { ask } from '../net/ask';
import { reqFlyingKiteGetInfo, reqNightPeakGetRoleInfo, reqPrisonGetInfo } from '../net/requestprotocol';
import { COMMCONF_FLYING_KITE_OPEN_LV, ParamWrapper_SORP } from '../proto';
import { getSceneSkipIsOpen } from '../shell/gates';

const { CMD_BOSS_INTRUSION_INFO, CMD_CHAMPIONSHIPS_INFO, CMD_GET_INFO_FAIRYLAND } = ParamWrapper_SORP;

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
    // Its fights are counted by the day.
    isOpen: () => getSceneSkipIsOpen(27) && !isInServerDay(getUserDb('nightPeakRoleInfo')?.iclearlasttime ?? 0),
    request: reqNightPeakGetRoleInfo,
  },
  PrisonEnterScene: {
    isOpen: () => getSceneSkipIsOpen(31) && getProfileDb()?.stprisondb?.iseasonidx === 0,
    request: reqPrisonGetInfo,
  },
  FairylandScene: {
    isOpen: () => getSceneSkipIsOpen(506),
    request: () => ask(CMD_GET_INFO_FAIRYLAND, {}, undefined, { waiting: false }),
  },
  ChampionshipsScene: { isOpen: () => getSceneSkipIsOpen(37), request: () => ask(CMD_CHAMPIONSHIPS_INFO, {}) },
  WorldBossScene: {
    isOpen: () => getSceneSkipIsOpen(36),
    request: () => ask(CMD_BOSS_INTRUSION_INFO, {}, undefined, { waiting: false }),
  },
} satisfies Record<string, News>;

/** Asks for what the player may enter. */
export function requestNews(...scenes: (keyof typeof news)[]): void {
  for (const scene of scenes) if (stage.hasScene(scene) && news[scene].isOpen()) news[scene].request();
}
