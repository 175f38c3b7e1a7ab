import { COMMCONF_SHOP_REFRESH_DAY, COMMCONF_SPROU_NEW_CONTINUE_DAY } from '../../proto';
import {
  GOOD_CHARGE_ACTIVITY_LIST,
  MONTHLY_ACTIVITY_LIST,
  NICE_ACTIVITY_LIST,
  NICE_NOVICE_ACTIVITY_LIST,
  RANK_ACTIVITY_LIST,
  WISH_ACTIVITY_LIST,
} from '../activitykinds';
import { getCommConf, getCommConfInt, getConfigStruct, getTips } from '../configdata';
import { getLocalUserData, saveLocalUserData } from '../localrecords';
import { screens } from '../screens';
import {
  clearTimeKeepDays,
  DAY,
  DiffDaysOfUinxTime,
  DiffDaysOfUinxTime2,
  formatNaturalDay,
  getActiveSplitTime,
  getCountDownTime,
} from '../times';
import { getZoneID } from './identity';
import { getCurrentLv } from './profile';
import { getStep, isPast } from './progress';
import { getProfileDb } from './records';
import { sessionState } from './session';
import { getServerTime } from './time';

/**
 * What all time-limited activities share. An activity counts from `ibegintime` to `iendtime`, and is shown from
 * `iputontime` to `iputofftime`. The activity day begins at four in the morning.
 */
export interface ActivityTags {
  /** Kind of the tab that shows it (TIME_LIMIT_ACTIVITY_TYPE); null when no tab does. */
  timeLimitActivityType?: number | null;
  /** The server's name for it (KPI_ACTIVE_... or SCORE_RANK_...). */
  kpiActivityType?: number;
}

/** A configuration that a check has found running: the stored record itself, marked for its later readers. */
export type Tagged<T> = T & ActivityTags;

export function tagActivity<T extends object>(config: Tagged<T>, kind: number | null, type?: number): Tagged<T> {
  config.timeLimitActivityType = kind;
  if (type !== undefined) config.kpiActivityType = type;
  return config;
}

type Maybe<T> = T | null | undefined;

/** The configuration itself while the activity is shown. */
export function isActiveCFinPutOnTime<T extends { iputontime: number; iputofftime: number }>(config: Maybe<T>): T | null {
  const now = getServerTime();
  return config && config.iputontime <= now && now <= config.iputofftime ? config : null;
}

/** Whether the player's zone takes part. */
export const isActiveCFinPutOnZone = (config: Maybe<{ mzoneid: { [zone: number]: number } }>): boolean =>
  config != null && getZoneID() in config.mzoneid;

/** An activity of the player's zone while it is shown, marked with the kind of its tab. */
export const findPutOn = <T extends { iputontime: number; iputofftime: number; mzoneid: { [zone: number]: number } }>(
  config: Maybe<T>,
  kind: number | null,
): Tagged<T> | null => (config && isActiveCFinPutOnZone(config) ? isActiveCFinPutOnTime(tagActivity(config, kind)) : null);

/** Whether now lies between begin and end, both left out. */
export function isRunning(config: { ibegintime: number; iendtime: number }): boolean {
  const now = getServerTime();
  return config.ibegintime < now && now < config.iendtime;
}

// Days

/** Moves a moment so that its calendar day is its activity day. */
export const formatDay = (time: number): number => formatNaturalDay(time);

const getCreationTime = (): number => getProfileDb()?.icreateroletime ?? 0;

/** When the player's zone opened. */
export const getZoneOpenTime = (): number => getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0;

/** Activity days since the player's first; or, not counted from it, whole periods of 24 hours since `begin`. */
export function getDayFromCreatoRoleDay(fromCreation: boolean, begin?: number): number {
  const now = getServerTime();
  if (!fromCreation) return begin && now > begin ? Math.floor((now - begin) / DAY) : 0;
  const created = getCreationTime();
  return now > created ? DiffDaysOfUinxTime(formatDay(created), formatDay(now)) : 0;
}

/** End of a period that began with the player's first day; `key` names its days in the common configuration. */
export const getTargetEndTime = (key: string): number =>
  clearTimeKeepDays(formatDay(getCreationTime() + getCommConfInt(key) * DAY));

/** When the activities' day ends. */
export const getNextActiveUpdateTime = (_kind?: number): number => getActiveSplitTime(getServerTime()) + DAY;

/** Countdown to the next goods of a shop; false when they stay. */
export function getRefreshEndTime(shopType: number | string): ReturnType<typeof getCountDownTime> | false {
  const entry = getCommConf(COMMCONF_SHOP_REFRESH_DAY)
    .split('|')
    .map((text) => text.split(':').map(Number))
    .findLast(([type]) => type === Number(shopType));
  const period = (entry?.[1] || 0) * DAY;
  if (!period) return false;
  const first = getActiveSplitTime(getZoneOpenTime());
  return getCountDownTime(first + Math.ceil((getServerTime() - first) / period) * period, true);
}

export const isSeverOpenLessAWeek = (): boolean => DiffDaysOfUinxTime2(getZoneOpenTime(), getServerTime()) + 1 <= 7;

/** Whether a period of double gains runs; `key` names its begin and end. */
export function getDoubleActivityIsInTime(key: string): boolean {
  const [begin, end] = getCommConf(key).split('|').map(Number);
  const now = getServerTime();
  return begin <= now && now <= end;
}

// Who may take part

/** Settings that the server doesn't tell. Buttons ask for them again and again. */
const missed = sessionState((): Record<string, boolean> => ({}));

/** Whether the player has won the level of the main campaign that the common configuration names under `key`. */
export function isPveLvLimitActiveOpen(key: string, tellWhy = false): boolean {
  const step = getStep(key);
  if (!step) {
    if (tellWhy || !missed[key]) screens.showToast(getTips('configerrorcode') + key);
    missed[key] = true;
    return false;
  }
  if (isPast(step)) return true;
  if (tellWhy) screens.showToast(getTips('stageDDunlock', step.chapter, step.level));
  return false;
}

/** Players learn the game itself first. */
const ACTIVITY_LEVEL = 10;

export const reachActivePlayerLevelLimit = (): boolean => getCurrentLv() >= ACTIVITY_LEVEL;

/** The first days, while the offers for new players last. */
export const isPlayerInNoviceLevel = (): boolean => getServerTime() < getTargetEndTime(COMMCONF_SPROU_NEW_CONTINUE_DAY);

// Tabs and their red dots

/** The list of tabs to which a kind of activity belongs. */
export function getActivityListObjByCell(kind: number | string): readonly number[] | null {
  const lists: readonly (readonly number[])[] = [
    GOOD_CHARGE_ACTIVITY_LIST,
    MONTHLY_ACTIVITY_LIST,
    RANK_ACTIVITY_LIST,
    WISH_ACTIVITY_LIST,
    isPlayerInNoviceLevel() ? NICE_NOVICE_ACTIVITY_LIST : NICE_ACTIVITY_LIST,
  ];
  return lists.find((list) => list.includes(Number(kind))) ?? null;
}

const SEEN = 'mainactivityredpoint';

function readSeen(): Record<string, unknown> | null {
  const seen: unknown = JSON.parse(getLocalUserData(SEEN) ?? 'null');
  return seen !== null && typeof seen === 'object' ? (seen as Record<string, unknown>) : null;
}

/** Remembers on the device what the red dot of an activity's tab last knew. */
export const setTodayMainactivityRedpointStatus = (key: number | string, value: unknown): void =>
  saveLocalUserData(SEEN, { ...readSeen(), [key]: value });

export const getTodayMainactivityRedpointStatus = (key: number | string): unknown => readSeen()?.[key] ?? null;
