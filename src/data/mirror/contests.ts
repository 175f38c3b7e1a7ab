import {
  COMMCONF_CROSS_LADDER_OPEN_DAY_TIME,
  type TCaveSpringDb,
  type TCaveSpringServerCF,
  type TChampionShipsServerCF,
} from '../../proto';
import * as config from '../configdata';
import { getLocalUserData, saveLocalUserData } from '../localrecords';
import { screens } from '../screens';
import { DAY, getCurrentZeroTime, getWeekendDay, HOUR, MINUTE, secondOfDay } from '../times';
import { getUserDb } from '../userdata';
import { getZoneID } from './identity';
import { getProfileDb } from './records';
import { sessionState } from './session';
import { getServerTime } from './time';

// The world boss

const getWorldBossConfig = () => config.getWorldBossServerCF(getProfileDb()?.stbossintrusiondb?.igroupid);

/** Whether this is an hour of the boss; null when nothing is known of it. A window may run past midnight. */
export function isWorldBossActivityOpen(): boolean | null {
  const times = getWorldBossConfig();
  if (!times) return null;
  const now = secondOfDay(getServerTime());
  const { ibegintime: begin, iendtime: end } = times;
  return begin < end ? begin <= now && now < end : begin <= now || now < end;
}

export function isWorldBossMonsterOnline(): boolean {
  const boss = getUserDb('worldbossinfo');
  return Boolean(boss?.ibossid) && getServerTime() < (boss?.ibosslifetime ?? 0);
}

function getWorldBossBornTime(): number | null {
  const boss = getUserDb('worldbossinfo');
  const times = getWorldBossConfig();
  return boss?.ibossid && times ? boss.ibosslifetime - times.iintervaltime : null;
}

const SEEN_BOSS = 'worldbossclickintime';

/** The player has gone to see the boss: it is no news any more. */
export const worldbossClickIn = (): void => saveLocalUserData(SEEN_BOSS, getWorldBossBornTime() ?? 0);

export function checkIsNewWorldBoss(): boolean {
  if (!isWorldBossActivityOpen()) return false;
  return getWorldBossBornTime() !== Number.parseInt(getLocalUserData(SEEN_BOSS) ?? '', 10);
}

// The championships

/** The season that runs for the player's zone. */
export const getChampionshipsSeason = (): TChampionShipsServerCF | undefined =>
  Object.values(config.getAllChampionShipsServerCF() ?? {}).find(
    ({ ibegintime, iendtime, mzoneid }) =>
      ibegintime <= getServerTime() && getServerTime() <= iendtime && (!Object.keys(mzoneid).length || getZoneID() in mzoneid),
  );

// The high ladder

const HIGH_LADDER = 40;

export const isOpenHighLadder = (): boolean =>
  screens.isFeatureOpen(HIGH_LADDER) && getZoneID() in (config.getConfDb('mCrossLadderListCF') ?? {}) && isToStartTime();

/** The week runs from Monday to Sunday. */
const weekPlace = (day: number) => (day === 0 ? 7 : day);

const inWeek = (day: number, seconds: number) => weekPlace(day % 7) * DAY + seconds;

/** Whether the weekly hours of the high ladder run. They end before the week does. */
export function isToStartTime(): boolean {
  const [day, hour, duration] = config.getCommConf(COMMCONF_CROSS_LADDER_OPEN_DAY_TIME).split('|').map(Number);
  const time = getServerTime();
  const now = inWeek(getWeekendDay(), time - (time % MINUTE) - getCurrentZeroTime());
  const end = hour * HOUR + Math.floor(duration / MINUTE) * MINUTE;
  return now >= inWeek(day, hour * HOUR) && now <= inWeek(day + Math.floor(end / DAY), end % DAY);
}

// The dark-night battlefield

export const getCaveSpringDB = (): TCaveSpringDb | null => getProfileDb()?.stcavespringdb ?? null;

export const getCaveSpringServerCF = (): TCaveSpringServerCF | null => config.getCaveSpringServerCF(getCaveSpringDB()?.igroupid);

// The night peak

const nightPeak = sessionState(() => ({ opponents: 0 }));

/** Opponents at the last look: more of them mean that the player has been promoted. */
export const getFightFoeNum = (): number => nightPeak.opponents;
export function setFightFoeNum(count: number): void {
  nightPeak.opponents = count;
}
