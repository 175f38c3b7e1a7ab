import { getCommConf, getLeagueInstance, getLeagueInstanceRankAward, getPacketCF, getTips } from '../../data/configdata';
import { getchnNumFromNum, getServerTime } from '../../data/datamanager';
import { HOUR, isInToday, secondOfDay, secondToString } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import {
  COMMCONF_LEAGUE_INSTANCE_FIRE_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_OPEN_HOUR,
  COMMCONF_LEAGUE_INSTANCE_WATER_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_WOOD_OPEN_DAY,
  type TFatwaHurnter,
  type TLeagueInstanceInfo,
} from '../../proto';
import { hoursOf, isWithin } from './openhours';

/** What the league's records and the tables say of the guardians, by the type of their lamp. */

/** Where the days of water, fire and wood stand. */
export const daysOf = [
  COMMCONF_LEAGUE_INSTANCE_WATER_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_FIRE_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_WOOD_OPEN_DAY,
];

/** Names of the weekdays on which a lamp can be woken. Sunday is day 0 in the tables and has its own character. */
export function openDays(type: number): string {
  const days = getCommConf(daysOf[type - 1])
    .split('|')
    .filter(Boolean)
    .map(Number);
  const names = days.map((day) => (day ? getchnNumFromNum(day) : '日'));
  return names.length > 1 ? getTips('leaguebossopenweektip', names.slice(0, -1).join('、周'), names.at(-1)!) : '';
}

const hours = () => hoursOf(getCommConf(COMMCONF_LEAGUE_INSTANCE_OPEN_HOUR));
/** Whether a lamp can be woken at this hour or, once it is awake, be fought for. */
export function isOpenHour(type: number): boolean {
  const [begin, end, close] = hours();
  return isWithin(secondOfDay(getServerTime()) / HOUR, begin, isAwake(type) ? close : end);
}
/** Empty where they are open all day, as on most servers. */
export function openHours(): string {
  const [begin, end] = hours();
  const [from, to] = [begin, end].map((hour) => secondToString(hour * HOUR, true, true));
  return (end - begin) % 24 ? `${from}至${to}开启` : '';
}

export const instanceOf = (type: number): TLeagueInstanceInfo | undefined => getUserDb('leagueDataDB')?.minstanceinfo[type];

/** Those who fought him, the greatest damage first. */
export const fightersOf = (type: number): [key: string, fighter: TFatwaHurnter][] =>
  Object.entries(instanceOf(type)?.mhurnter ?? {}).sort(([, a], [, b]) => b.ihurnt - a.ihurnt);

export const levelsOf = (type: number) => getLeagueInstance(type);

const teamAt = (type: number, level: number): string => levelsOf(type).find(({ lvl }) => Number(lvl) === level)?.monster ?? '';
/** Who stands at the end of a level, by his row among the monsters. */
export const guardianOf = (type: number, level: number): number => Number(teamAt(type, level).split('|').at(-1));
/** All of a level, "id|id"; once they have been woken, those who still stand, as far as it is known of each. */
export function guardiansOf(type: number, level: number): string {
  if (!isAwake(type)) return teamAt(type, level);
  const standing = instanceOf(type)!.vstbossinfo.filter(({ ifullhp, icurhp }) => icurhp > 0 || !ifullhp);
  return standing.map(({ ibossid }) => ibossid).join('|');
}

export const awardRowsOf = (type: number, level: number) =>
  getLeagueInstanceRankAward(type).filter(({ lvl }) => Number(lvl) === level);

export const giftItems = (gift: number) =>
  (getPacketCF(gift)?.vitemlist ?? []).map(({ iitemid, iitemnum }) => ({ iawardid: iitemid, iawardnums: iitemnum }));

/** Whether he was woken today. */
export function isAwake(type: number): boolean {
  const opened = instanceOf(type)?.ilasttime;
  return opened !== undefined && isInToday(opened);
}
export const isBeaten = (type: number): boolean => isAwake(type) && !instanceOf(type)?.icurhp;
