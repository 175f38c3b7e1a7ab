import type { KiteKind } from '../../art/kites/kite';
import { flyingKiteTreasureDistance, getCommConf, getCommConfInt, getTips } from '../../data/configdata';
import { getProfileDb, isOwnZoneIdUin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import {
  COMMCONF_FLYING_KITE_LUXURY_PEOPLE_NUMS,
  COMMCONF_FLYING_KITE_NORMAL_PEOPLE_NUMS,
  COMMCONF_FLYING_KITE_SCORE_AWARD,
  COMMCONF_FLYING_KITE_SEAT_GENERAL_ADD_SCORE,
  FLYING_KITE_LUXURY,
  FLYING_KITE_NORMAL,
  type TFlyingKiteDb,
  type TFlyingKiteInfo,
} from '../../proto';

/** The kite that the player looks at, and his own travels. */

export const heldKite = (): TFlyingKiteInfo | null => getUserDb('flyingKiteInfo');
export const travels = (): TFlyingKiteDb | undefined => getProfileDb()?.stflyingkitedb;

export const isOwn = ({ izoneid, suin }: { izoneid: number; suin: string }): boolean => isOwnZoneIdUin(izoneid, suin);
export const isNormal = (type: number | string): boolean => Number(type) === FLYING_KITE_NORMAL;
export const lookOf = (type: number | string): KiteKind => (Number(type) === FLYING_KITE_LUXURY ? 'barge' : 'bamboo');
export const typeName = (type: number | string): string => getTips(isNormal(type) ? 'actiontype_1' : 'actiontype_2');
export const seatCount = (type: number): number =>
  getCommConfInt(isNormal(type) ? COMMCONF_FLYING_KITE_NORMAL_PEOPLE_NUMS : COMMCONF_FLYING_KITE_LUXURY_PEOPLE_NUMS);

/** Scores at which the ruined city hands out a chest, and the gift in each. */
export const treasures = (): { threshold: number; gift: number }[] =>
  getCommConf(COMMCONF_FLYING_KITE_SCORE_AWARD)
    .split('|')
    .map((entry) => entry.split(':').map(Number))
    .filter((fields) => fields.length === 2 && fields.every(Number.isFinite))
    .map(([threshold, gift]) => ({ threshold: threshold!, gift: gift! }));

/** How far a kite is from its next treasure. */
export function treasureNote({ itotalscore }: TFlyingKiteInfo): string {
  const distance = flyingKiteTreasureDistance(itotalscore);
  return distance ? getTips('treasuredistanceD', distance) : '宝藏都已找到';
}

/** What a general of a quality adds to a kite's score. */
export function seatScore(quality: number): number {
  const entries = getCommConf(COMMCONF_FLYING_KITE_SEAT_GENERAL_ADD_SCORE).split('|');
  const row = entries
    .map((entry) => entry.split(':').map(Number))
    .findLast((fields) => fields.length >= 3 && fields[0] === quality);
  return row?.[2] ?? 0;
}

/** Gains stand out from the text around them. */
export const gain = (count: number | string): string => `<color=#C8501E>+${count}</color>`;
export const onDark = (text: number | string): string => `<color=#FFF600>${text}</color>`;
/** Gives text an outline, so that it can be read in front of the scenery. */
export const overScenery = (text: string): string => `<outline color=#2A120A width=4>${text}</outline>`;
