import { canGoIntoTheDark } from '../contests/battlefield/phases';
import { getCommConfInt } from '../data/configdata';
import {
  checkCanTenLottery,
  getCurrentLv,
  getGuideValue,
  getProfileDb,
  getSecrtTally,
  isPveLvLimitActiveOpen,
} from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { type Node, stage } from '../engine';
import { COMMCONF_FAIRYLAND_OPEN_LVL, COMMCONF_GHOST_VALLEY_OPEN_LVL, COMMCONF_GHOST_VALLEY_OPEN_MAP } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { getSceneSkipIsOpen } from '../shell/gates';
import { knowsHouse } from '../shell/lessons';
import { entrance } from './entrance';

interface Finger {
  readonly button: string;
  /** The scene to which it leads in the end; until that is built nothing points there. */
  readonly to: string;
  /** It is open, and the player can do something there without paying jade. */
  readonly isDue: () => boolean;
  /** The device remembers under it that the player has been there. */
  readonly flag?: string;
  readonly scale?: number;
}

/** A level that the server doesn't name keeps its entrance closed. */
const reached = (key: string) => () => getCommConfInt(key) <= getCurrentLv();
const isOpen = (skipId: number) => () => getSceneSkipIsOpen(skipId);

/** These two may come together. */
const first: readonly Finger[] = [
  { button: 'randompetbtn', to: 'WantedScene', isDue: checkCanTenLottery },
  {
    button: 'flygledebtn',
    to: 'GhostValleyScene',
    isDue: () =>
      reached(COMMCONF_GHOST_VALLEY_OPEN_LVL)() && isPveLvLimitActiveOpen(COMMCONF_GHOST_VALLEY_OPEN_MAP) && getSecrtTally() > 0,
    flag: WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST,
  },
];
/** Of these the first that is due comes, and only by itself. */
const others: readonly Finger[] = [
  {
    button: 'btnFairyland',
    to: 'FairylandScene',
    isDue: reached(COMMCONF_FAIRYLAND_OPEN_LVL),
    flag: WAKE_GUIDE_KEY.GUIDE_FAIRYLAND_FIRST,
    scale: 0.5,
  },
  {
    button: 'btnDarkNightBattleField',
    to: 'DarkNightBattleFieldScene',
    isDue: () => isOpen(9)() && canGoIntoTheDark(),
    flag: WAKE_GUIDE_KEY.GUIDE_PVP_FIRST,
    scale: 0.5,
  },
  { button: 'pai_4', to: 'KingPeakScene', isDue: isOpen(35), flag: WAKE_GUIDE_KEY.GUIDE_FIRST_KING_PEAK, scale: 0.5 },
  {
    button: 'btnWorldBoss',
    to: 'WorldBossScene',
    isDue: () => isOpen(36)() && (getProfileDb()?.stbossintrusiondb?.ifreepktimes ?? 0) > 0,
    flag: WAKE_GUIDE_KEY.GUIDE_FIRST_WORLD_BOSS,
  },
  {
    button: 'mysteryshopbtn',
    to: 'SacrificialArrayScene',
    isDue: isOpen(41),
    flag: WAKE_GUIDE_KEY.GUIDE_FIRST_MATRIX,
    scale: 0.5,
  },
];

/** The device remembers it, and the server does for whoever plays on another one. */
const isFound = ({ to, flag }: Finger): boolean =>
  flag !== undefined && (getCurrentLv() > WAKE_GUIDE_KEY.GUIDE_MAX_LV || Boolean(getGuideValue(flag)) || knowsHouse(to));
const isNews = (finger: Finger): boolean => stage.hasScene(finger.to) && !isFound(finger) && finger.isDue();

/** Fingers point at what has opened since the last visit. */
export function offerWakeGuides(city: Node): void {
  // Buttons that are hidden now are passed over, so that the next one gets its finger.
  const isSeen = ({ button }: Finger) => {
    const way = city.find(button);
    way?.getComponent(entrance)?.refresh();
    return way?.activeInHierarchy;
  };
  let due = first.filter((finger) => isNews(finger) && isSeen(finger));
  if (!due.length) due = others.filter((finger) => isNews(finger) && isSeen(finger)).slice(0, 1);
  for (const { button, scale = 1 } of due) commonprefabmanager.createClickGuide(city.find(button), 0, 0, scale, true);
}
