import { getCommConfInt, getDataBy1Key, getTips } from '../../data/configdata';
import { getCurrentLv, getFBInfo, getTopFiveFightScore, getVipExtraNum } from '../../data/datamanager';
import {
  COMMCONF_INSTANCE_FREE_CHALLENGE_TIMES,
  COMMCONF_JIGUANCHENG_OPEN_LV,
  INSTANCE_LUBAN_A,
  INSTANCE_LUBAN_B,
  INSTANCE_LUBAN_C,
  INSTANCE_LUBAN_D,
  INSTANCE_MECHANIC_CITY,
  type TInstanceDb,
  VIP_PRIVILEGE_CATEGORY_INSTACE_BUY_LIMIT,
  VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
} from '../../proto';

/** The daily trials: the town of discarded puppets and the four steps of making one. Each is a ladder of levels. */
export const SECRETS: readonly number[] = [INSTANCE_LUBAN_A, INSTANCE_LUBAN_B, INSTANCE_LUBAN_C, INSTANCE_LUBAN_D];
const TRIALS = [INSTANCE_MECHANIC_CITY, ...SECRETS];

/** The first is a town of its own; the others belong together. */
export const nameOf = (type: number): string =>
  type === INSTANCE_MECHANIC_CITY ? getTips('sitecitytitle') : getTips(`secret${type - 1}`) + getTips('secrettxt');

/** The page of the rules that tells of it. */
export const rulesOf = (type: number): number => (type === INSTANCE_MECHANIC_CITY ? 8 : 9);

/** A level, and what it asks of the player. */
export interface Rung {
  readonly title: string;
  /** Which of the pictures it has. */
  readonly flag: number;
  /** The player's level and power. */
  readonly openLv: number;
  readonly openScore: number;
  /** Who stands there, as the table has it. */
  readonly monsters: string;
  readonly awards: readonly (readonly [id: number, count: number])[];
}

export const rungsOf = (type: number): Rung[] =>
  getDataBy1Key('pvefb', type).map((row) => ({
    title: row.lvl_desc ?? '',
    flag: Number(row.lvl_flag) || 0,
    openLv: Number(row.open_lv) || 0,
    openScore: Number(row.open_fight_score) || 0,
    monsters: row.monster ?? '',
    awards: (row.award ?? '')
      .split('|')
      .map((pair) => pair.split(':').map(Number))
      .flatMap(([id, count]) => (id && count ? [[id, count] as const] : [])),
  }));

export const freeTries = (): number => getCommConfInt(COMMCONF_INSTANCE_FREE_CHALLENGE_TIMES) || 0;

/** The privilege that says how many tries a day can be bought. */
export const buyCategory = (type: number): number =>
  type === INSTANCE_MECHANIC_CITY ? VIP_PRIVILEGE_CATEGORY_INSTACE_BUY_LIMIT : VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT;
export const paidTries = (type: number): number => getVipExtraNum(buyCategory(type));

/** Tries of today that cost nothing. */
export const freeLeft = (type: number): number => Math.max(0, freeTries() - (getFBInfo(type)?.ipktimes ?? 0));
/** The day's free tries are used, and as many more as the VIP level allows. */
export const isUsedUp = (type: number): boolean => (getFBInfo(type)?.ipktimes ?? 0) >= freeTries() + paidTries(type);

/** Tries that the server still grants without another payment. */
export const triesOf = ({ istillfreetimes, istillpktimes }: TInstanceDb): number => istillfreetimes + istillpktimes;
/** While there are any, the next try costs nothing more. */
export function triesLeft(type: number): number {
  const record = getFBInfo(type);
  return record ? triesOf(record) : 0;
}

export const isReady = ({ openLv, openScore }: Rung, power = getTopFiveFightScore()): boolean =>
  power >= openScore && getCurrentLv() >= openLv;

/** Whether the player is ready for the level above this one. */
export function hasNext(type: number, level: number): boolean {
  const next = rungsOf(type)[level];
  return next !== undefined && isReady(next);
}

/** Whether a try of some of these trials is free, at a level that the player has reached. */
export const hasFreeTry = (types: readonly number[] = TRIALS): boolean =>
  types.some((type) => {
    const record = getFBInfo(type);
    return record && record.ipktimes < freeTries() && rungsOf(type).some(({ openLv }) => openLv <= getCurrentLv());
  });
/** The same for the town of discarded puppets alone, which has a gate of its own. */
export const checkPveMechanicCityStatus = (): boolean =>
  getCurrentLv() >= getCommConfInt(COMMCONF_JIGUANCHENG_OPEN_LV) && hasFreeTry([INSTANCE_MECHANIC_CITY]);
