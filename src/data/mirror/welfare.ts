import type { TAllSevenDayLoginActvieDetail, TSevenDayLoginActiveCF, TSevenDayLoginActvieDetail } from '../../proto';
import * as proto from '../../proto';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../activitykinds';
import * as config from '../configdata';
import { DiffDaysOfUinxTime } from '../times';
import { getDayFromCreatoRoleDay, getTargetEndTime, getZoneOpenTime, isActiveCFinPutOnZone, isRunning } from './activitywindows';
import { extractPacketCF } from './awards';
import { getBeautyName } from './beauties';
import { getPetName } from './generals';
import { getItemIDType } from './items';
import { getTaskInfoByType } from './owned';
import { getCurrentLv, getVipExtraNum, isGotVipPrivilege } from './profile';
import { getProfileDb } from './records';
import { getServerTime } from './time';

// Bags of the week and of the month

interface Bags {
  ibegintime: number;
  iendtime: number;
  vgift: readonly unknown[];
  mzoneid: { [zone: number]: number };
}
type BagsById<T> = { [id: number]: T } | undefined;

const areOnOffer = (all: BagsById<Bags>, mine: { iactiveid: number } | undefined): boolean => {
  const bags = mine && all?.[mine.iactiveid];
  return bags !== undefined && isActiveCFinPutOnZone(bags) && isRunning(bags) && bags.vgift.length > 0;
};

export const isWeekWelfareActiveEnable = (): boolean =>
  (getCurrentLv() >= config.getCommConfInt(proto.COMMCONF_WEEK_WELFARE_OPEN_LVL) ||
    getVipExtraNum(proto.VIP_PRIVILEGE_CATEGORY_WEEK_WELFARE_OPEN) !== 0) &&
  areOnOffer(config.getTWeekWelfareActiveCF(), getProfileDb()?.stchargedb?.stweekwelfareactivedb);

/** A zone's first week has no bags of the month, but for those with the privilege. */
export const isMonthWelfareActiveEnable = (): boolean =>
  (isGotVipPrivilege(proto.VIP_PRIVILEGE_CATEGORY_MONTH_WELFARE_OPEN) ||
    DiffDaysOfUinxTime(getZoneOpenTime(), getServerTime()) + 1 >= 8) &&
  areOnOffer(config.getTMonthWelfareActiveCF(), getProfileDb()?.stchargedb?.stmonthwelfareactivedb);

/** The one of the bags that runs now in the player's zone. */
export const getCurActiveCfg = <T extends Bags>(all: BagsById<T>): T | null =>
  Object.values(all ?? {}).find((bags) => isActiveCFinPutOnZone(bags) && isRunning(bags)) ?? null;

// Signing in each day

export function hadBeenSignInToday(): boolean {
  const mine = getProfileDb()?.stdaysignactivedb;
  if (!mine) return false;
  const day = getDayFromCreatoRoleDay(mine.bnewzone, config.getDaySignActiveCF()?.[mine.iactiveid]?.ibegintime);
  return Boolean(mine.mpkt[day + 1]);
}

// Gifts for the first seven days

const NEW_ZONE = 0;
const LAST_DAY = 7;

const getSevenDays = () => {
  const mine = getProfileDb()?.stsevendayloginactivedb;
  if (!mine) return null;
  const id = mine.bnewzone ? NEW_ZONE : mine.iactiveid;
  return { mine, id, activity: config.getSevenDayLoginActiveCF(id), gifts: config.getSevenDayLoginActvieDetail(id) };
};

/** The event and its gifts while it runs. A new zone's event has no dates: it counts from the player's first day. */
export function isSevenDayLoginOnline(): readonly [TSevenDayLoginActiveCF | null, TAllSevenDayLoginActvieDetail | null] | null {
  const seven = getSevenDays();
  if (!seven) return null;
  const { id, activity, gifts } = seven;
  const now = getServerTime();
  const runs =
    id === NEW_ZONE
      ? getDayFromCreatoRoleDay(true) <= LAST_DAY
      : activity && gifts && activity.iputontime < now && now < activity.iputofftime;
  return runs ? [activity, gifts] : null;
}

/** Today's place among the gifts, from 0. */
export function gapCurDayIndexInsideSevernDayLogin(): number {
  const seven = getSevenDays();
  return seven ? getDayFromCreatoRoleDay(seven.id === NEW_ZONE, seven.activity?.ibegintime) : 0;
}

/** What the city's button promises, and whether it can be collected now. */
export function getSevenDayLoginAvaliableGetTips(): [text: string, now: boolean] | null {
  const seven = getSevenDays();
  const gifts = seven?.gifts?.vdetail;
  if (!seven || !gifts?.length || (seven.id !== NEW_ZONE && !seven.activity)) return null;
  const today = Math.min(gapCurDayIndexInsideSevernDayLogin(), gifts.length - 1);
  const promise = (day: number) => (seven.id === NEW_ZONE && day === 1 && getPrizeName(gifts[1])) || gifts[day].sdesc;
  if (!seven.mine.mpkt[gifts[today].idayidx]) return [config.getTips('onlyget') + promise(today), true];
  if (today + 1 >= gifts.length) return null;
  return [config.getTips('tomorrow') + config.getTips('onlyget') + promise(today + 1), false];
}

/** The second day's gift is somebody. */
function getPrizeName({ iawardid }: TSevenDayLoginActvieDetail): string {
  const id = extractPacketCF(config.getConfigStruct('mpacketcfMap', iawardid))[0]?.id ?? 0;
  return getItemIDType(id) === proto.ITEMTYPE_BEAUTY ? getBeautyName(id) : getPetName(id);
}

// The carnival of new players: a tab for each group of tasks

const tabs: readonly number[] = [
  TIME_LIMIT_ACTIVITY_TYPE.WARRANT_REACH,
  TIME_LIMIT_ACTIVITY_TYPE.DIVANATION_REACH,
  TIME_LIMIT_ACTIVITY_TYPE.ADVANCE_REACH,
  TIME_LIMIT_ACTIVITY_TYPE.DARK_NIGHT_BATTLE_REACH,
  TIME_LIMIT_ACTIVITY_TYPE.CHARGE_REACH,
  TIME_LIMIT_ACTIVITY_TYPE.DIAL_REACH_TASK,
];

/** The number of a tab, from 1; 0 for tabs of other activities. */
export const getWelcomeCarnivalTaskNumByTaskID = (kind: number | string): number => tabs.indexOf(Number(kind)) + 1;
export const isWelcomeCarnivalTask = (kind: number | string): boolean => tabs.includes(Number(kind));

/** Whether a task of the tab, and of its part when one is given, waits to be collected. */
export function isWelcomeCarnivalAbleToGet(tab: number | string, part?: number | string): boolean {
  const tasks = getTaskInfoByType(proto.TASK_TYPE_WELCOME_CARNIVAL)?.mtasklist;
  const all = config.getAllTaskCF(proto.TASK_TYPE_WELCOME_CARNIVAL);
  for (const id in tasks) {
    const [task, about] = [tasks[Number(id)], all?.[Number(id)]];
    if (about?.igrade !== Number(tab) || (part !== undefined && about.icategory !== Number(part))) continue;
    if (task.icurcount >= task.itotalcount && task.istatus !== proto.TASK_STATUS_OVER) return true;
  }
  return false;
}

export const isTaskWelcomeCarnivalPuttingOn = (): boolean =>
  getServerTime() < getTargetEndTime(proto.COMMCONF_WELCOME_CARNIVAL_CONTINUE_DAY);
