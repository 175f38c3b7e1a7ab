import { getCommConfInt, getTips } from '../data/configdata';
import { getServerTime } from '../data/datamanager';
import { clearTimeKeepDays, DAY, HOUR, secondToAgoString } from '../data/times';
import {
  COMMCONF_LEAGUE_KICK_KING,
  COMMCONF_LEAGUE_KICK_KING_FOR_MEMBER,
  HOT_DATA_CAVE_SPRING_DEFEND_SCORE,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_LAST_LOGIN_TIME,
  HOT_DATA_LEAGUE_POSITION,
  HOT_DATA_ONLINE_TIME,
  LEAGUE_KING_PLAYER,
  LEAGUE_KINGASSIST_PLAYER,
  LEAGUE_NORMAL_PLAYER,
  type THotDataInfo,
} from '../proto';

/** What a member's card tells a league. */

/** Seconds for which somebody still counts as here, and the days after which nobody counts any more. */
const HERE = 1800;
const LONG_AGO = 10;

export const numberOf = ({ mhotdata }: THotDataInfo, key: number): number => Number.parseInt(mhotdata[key] ?? '', 10) || 0;
export const postOf = (card: THotDataInfo): number => numberOf(card, HOT_DATA_LEAGUE_POSITION) || LEAGUE_NORMAL_PLAYER;
export const powerOf = (card: THotDataInfo): number =>
  numberOf(card, HOT_DATA_CAVE_SPRING_DEFEND_SCORE) || numberOf(card, HOT_DATA_FIGHT_SCORE);

const lastSeen = (card: THotDataInfo): number => numberOf(card, HOT_DATA_ONLINE_TIME) || numberOf(card, HOT_DATA_LAST_LOGIN_TIME);

export const isHere = (card: THotDataInfo): boolean => getServerTime() - lastSeen(card) <= HERE;
export function presenceOf(card: THotDataInfo): string {
  if (!numberOf(card, HOT_DATA_LAST_LOGIN_TIME)) return '';
  return isHere(card) ? getTips('online') : secondToAgoString(getServerTime() - lastSeen(card) - HERE, LONG_AGO);
}

/** Whether the chief has been away for so long that somebody in that office may take his place. */
export function mayImpeach(chief: THotDataInfo, post: number): boolean {
  if (!lastSeen(chief)) return false;
  // His absence begins with the midnight after he was last here.
  const gone = clearTimeKeepDays(lastSeen(chief)) + DAY;
  const hours = post === LEAGUE_KINGASSIST_PLAYER ? COMMCONF_LEAGUE_KICK_KING : COMMCONF_LEAGUE_KICK_KING_FOR_MEMBER;
  return getServerTime() - gone > getCommConfInt(hours) * HOUR;
}

const weights: Readonly<Record<number, number>> = { [LEAGUE_KING_PLAYER]: 2, [LEAGUE_KINGASSIST_PLAYER]: 1 };
const weightOf = (card: THotDataInfo): number => weights[postOf(card)] ?? 0;

/** The chief, his deputies, the members; within each, whoever signed in last comes first. */
export const sortMembers = (cards: readonly THotDataInfo[]): THotDataInfo[] =>
  cards.toSorted(
    (a, b) => weightOf(b) - weightOf(a) || numberOf(b, HOT_DATA_LAST_LOGIN_TIME) - numberOf(a, HOT_DATA_LAST_LOGIN_TIME),
  );
