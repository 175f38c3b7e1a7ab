import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { commonstaritem } from '../../common/commonstaritem';
import { getCommConf, getCommConfInt, getLeagueBattleServerCF } from '../../data/configdata';
import { getProfileDb, getZoneID_Uin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import {
  COMMCONF_LEAGUE_BATTLE_INHERIT_RATE,
  COMMCONF_LEAGUE_BATTLE_ONE_STAR_RECORD_RATE,
  COMMCONF_LEAGUE_BATTLE_PK_NUMS,
  COMMCONF_LEAGUE_BATTLE_RUINS_PK_NUMS,
  COMMCONF_LEAGUE_BATTLE_TWO_STAR_RECORD_RATE,
  type TLeagueBattleInfo,
  type TLeagueBattleServerCF,
  type TPositionInfo,
  type TRecordPkAwardCF,
} from '../../proto';

/** What all screens of the war read from its records. */

/** Of each lantern so many stars can be taken; without any it is ruins. */
export const STARS = 3;

/** The colours of both sides. */
export const SIDES = { own: '#E4F0F9', enemy: '#B85E49' } as const;

export const ownWar = (): TLeagueBattleInfo | null => getUserDb('leagueBattleInfo');
export const enemyWar = (): TLeagueBattleInfo | null => getUserDb('pkLeagueBattleInfo');
export const warSchedule = (): TLeagueBattleServerCF | null => getLeagueBattleServerCF(ownWar()?.iid);

/** Whether the player fights in this war. */
export const isSignedUp = (): boolean => ownWar()?.sjoininfo.includes(getZoneID_Uin()) ?? false;

const leftOf = (limit: number, used: number): string => `${Math.max(0, limit - used)}/${limit}`;
const ownLimit = (): number => getCommConfInt(COMMCONF_LEAGUE_BATTLE_PK_NUMS) || 0;
const ownAttacks = (): number => getProfileDb()?.stleaguebattleselfdb?.ialreadypktime ?? 0;
/** "1/2": attacks that the player has left, and those that stand on one place in ruins. */
export const ownTries = (): string => leftOf(ownLimit(), ownAttacks());
/** Whether the player fights in this war, and still has an attack for it. */
export const mayAttack = (): boolean => isSignedUp() && ownAttacks() < ownLimit();
export const ruinTries = ({ ichallengednums }: TPositionInfo): string =>
  leftOf(getCommConfInt(COMMCONF_LEAGUE_BATTLE_RUINS_PK_NUMS) || 0, ichallengednums);
export const hasRuinTries = ({ ichallengednums }: TPositionInfo): boolean =>
  getCommConfInt(COMMCONF_LEAGUE_BATTLE_RUINS_PK_NUMS) > ichallengednums;

/** Awards and record of a place, counted from 1. */
export const awardAt = (place: number): TRecordPkAwardCF | undefined =>
  warSchedule()?.vrecordpkawardcf.find(({ irankidx }) => irankidx === place);

/** The record that one, two and three stars of a place bring. */
export const scoresOf = ({ iaddrecord }: TRecordPkAwardCF): readonly number[] => [
  ...[COMMCONF_LEAGUE_BATTLE_ONE_STAR_RECORD_RATE, COMMCONF_LEAGUE_BATTLE_TWO_STAR_RECORD_RATE].map((rate) =>
    Math.floor((iaddrecord * getCommConfInt(rate)) / 10_000),
  ),
  iaddrecord,
];

/** Strength of the other side in percent, by the stars aimed at. */
export const degrees = (): readonly number[] =>
  (getCommConf(COMMCONF_LEAGUE_BATTLE_INHERIT_RATE) || '').split('|').filter(Boolean).map(Number).map(Math.trunc);

/** Lights so many stars of a row. */
export function lightStars(stars: readonly commonstaritem[], lit: number): void {
  for (const [i, star] of stars.entries()) star.setData(i < lit ? 1 : 2);
}

/** Shows who stands at a lantern. */
export function showLine(heads: readonly pvelinehead[], { vpaspkprofilewrapper }: TPositionInfo): void {
  for (const [i, head] of heads.entries()) {
    const general = vpaspkprofilewrapper[i]?.stgeneraldb;
    head.node.active = general !== undefined;
    if (!general) continue;
    head.setData(general.iid);
    head.setQuality(general.shqualitylvl);
    head.setLevel(general.shlvl);
  }
}
