import { getCommConf, getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getServerTime } from '../../data/datamanager';
import { getUserDb, type UserDb } from '../../data/userdata';
import {
  COMMCONF_FRIEND_NUMS_LIMIT,
  COMMCONF_FRIEND_OPEN_LV,
  COMMCONF_FRIEND_POINT_LV_SEND_NUMS,
  COMMCONF_FRIEND_RECOMMEND_REDDOT_CLOSE_OPEN_LVL,
  HOT_DATA_CAVE_SPRING_DEFEND_SCORE,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_FRIENDSHIP_POINT,
  HOT_DATA_LAST_LOGIN_TIME,
  HOT_DATA_RECV_FRIENDSHIP_POINT,
  HOT_DATA_SEND_FRIENDSHIP_POINT,
  RED_DOT_NO_LOOK,
  type THotDataInfo,
  type TPrivateMsg,
} from '../../proto';
import { zoneIDuin } from '../../shell/gamerules';

/** The player's friends: who they are, how close, and in which order they stand. */

export type Friend = UserDb['friendHotDataList'][number];

/** Seconds after which somebody counts as gone, in the order of the list. */
const GONE = 180;

export const friendList = (): Friend[] => getUserDb('friendHotDataList') ?? [];
/** A player: his whole card, or just his zone and account. */
export type Person = Pick<THotDataInfo, 'izoneid' | 'suin'>;
export const keyOf = ({ izoneid, suin }: Person): string => zoneIDuin(izoneid, suin) ?? '';
export const isSame = (a: Person, b: Person): boolean => a.izoneid === b.izoneid && a.suin === b.suin;
export const isFriend = (person: Person): boolean => friendList().some((friend) => isSame(friend, person));

// ---- what a card tells

export const numberOf = ({ mhotdata }: THotDataInfo, key: number): number => Number.parseInt(mhotdata[key], 10) || 0;
export const pointsOf = (card: THotDataInfo): number => numberOf(card, HOT_DATA_FRIENDSHIP_POINT);
/** Whether today's points for this friend are still to be sent. */
export const mayGive = (card: THotDataInfo): boolean => numberOf(card, HOT_DATA_SEND_FRIENDSHIP_POINT) > 0;
/** Points that a friend has sent; `TAKEN` once the player has them. */
export const sentBy = (card: THotDataInfo): number => numberOf(card, HOT_DATA_RECV_FRIENDSHIP_POINT);
export const TAKEN = 999;
export function powerOf(card: THotDataInfo): number {
  const defence = numberOf(card, HOT_DATA_CAVE_SPRING_DEFEND_SCORE);
  return defence > 0 ? defence : numberOf(card, HOT_DATA_FIGHT_SCORE);
}

interface Closeness {
  readonly level: number;
  /** Points that fill the level. */
  readonly most: number;
}

/** How close friends with so many points are. */
export function closenessOf(points: number): Closeness {
  const levels = getCommConf(COMMCONF_FRIEND_POINT_LV_SEND_NUMS)
    .split('|')
    .map((entry) => entry.split(':').map((field) => Number.parseInt(field, 10)))
    .filter((fields) => fields.length === 3)
    .map(([level, most]) => ({ level, most }))
    .sort((a, b) => a.most - b.most || a.level - b.level);
  return levels.find(({ most }) => most >= points) ?? levels.at(-1) ?? { level: 1, most: 0 };
}

// ---- talk

export const talkWith = (card: THotDataInfo): readonly TPrivateMsg[] => getUserDb('chatRecords')?.[keyOf(card)] ?? [];
const hasWritten = (card: THotDataInfo): boolean => talkWith(card).some(({ nstate }) => nstate === RED_DOT_NO_LOOK);

/** Friends who have written come first, then those online by closeness and power, then the others, the latest first. */
export function sortFriends(): Friend[] {
  const now = getServerTime();
  const friends = friendList();
  for (const friend of friends) friend.hasUnreadRecord = hasWritten(friend);
  const awayFor = (friend: Friend) => now - numberOf(friend, HOT_DATA_LAST_LOGIN_TIME);
  return friends.sort((a, b) => {
    const [awayA, awayB] = [awayFor(a), awayFor(b)];
    const [hereA, hereB] = [awayA < GONE, awayB < GONE];
    const order = Number(b.hasUnreadRecord) - Number(a.hasUnreadRecord) || Number(hereB) - Number(hereA);
    return order || (hereA ? pointsOf(b) - pointsOf(a) || powerOf(b) - powerOf(a) : awayA - awayB);
  });
}

// ---- what waits

/** Looks at the messages themselves: the marks on the cards are lost whenever the server sends new cards. */
export const checkFriendNewMsgRedPoint = (): boolean => friendList().some(hasWritten);
export const checkFriendPointRedPoint = (): boolean => getUserDb('fsPointStatus') === RED_DOT_NO_LOOK;
export const checkNewFriendRedPoint = (): boolean => Boolean(getUserDb('requestHotDataList')?.length);
/** Reminds beginners of the neighbours while they know few. */
export function checkRecommendFriendRedPoint(): boolean {
  const few = Math.floor(getCommConfInt(COMMCONF_FRIEND_NUMS_LIMIT) / 2);
  const isBeginner = getCurrentLv() < (getCommConfInt(COMMCONF_FRIEND_RECOMMEND_REDDOT_CLOSE_OPEN_LVL) || 0);
  const friends = getUserDb('friendHotDataList');
  return isBeginner && (friends?.length ?? few) < few && Boolean(getUserDb('recommendfriendhotData')?.length);
}
export const checkFriendRedPoint = (): boolean =>
  getCurrentLv() >= getCommConfInt(COMMCONF_FRIEND_OPEN_LV) &&
  [checkFriendNewMsgRedPoint, checkFriendPointRedPoint, checkNewFriendRedPoint, checkRecommendFriendRedPoint].some((waits) =>
    waits(),
  );
