import type { TGeneralDbInfo, TLineUpTeamInfo } from '../../proto';
import { OtherTeamDataType } from '../constants';
import { getUserDb, setUserDb } from '../userdata';
import { getCurSearchUin } from './identity';
import { getServerTime } from './time';

/** A team that has been looked at lately, to be shown again without asking the server. */
export interface OtherTeam {
  time: number;
  data: TLineUpTeamInfo;
  type: number;
}

const MOST_TEAMS = 11;

/** Keeps the team of the player being looked at. */
export function insertToOtherTeamInfolist(type: number, data: TLineUpTeamInfo): void {
  const teams = getUserDb('otherTeamInfolist') ?? new Map<string, OtherTeam>();
  if (teams.size >= MOST_TEAMS) {
    const [oldest] = [...teams].reduce((a, b) => (b[1].time < a[1].time ? b : a));
    teams.delete(oldest);
  }
  teams.set(getCurSearchUin(), { time: getServerTime(), data, type });
  setUserDb('otherTeamInfolist', teams);
}

interface TeamParts {
  [OtherTeamDataType.Other_All]: TLineUpTeamInfo['mgeneralteam'];
  [OtherTeamDataType.Other_General]: TGeneralDbInfo['stgeneraldb'];
  [OtherTeamDataType.Other_Beauty]: TGeneralDbInfo['stbeautydb'];
  [OtherTeamDataType.Other_Equip]: TGeneralDbInfo['mequipmentgrid'];
  [OtherTeamDataType.Other_Esoterica]: TGeneralDbInfo['mesotericagrid'];
  [OtherTeamDataType.Other_Fate]: TGeneralDbInfo['vfate'];
}

const parts = {
  [OtherTeamDataType.Other_General]: 'stgeneraldb',
  [OtherTeamDataType.Other_Beauty]: 'stbeautydb',
  [OtherTeamDataType.Other_Equip]: 'mequipmentgrid',
  [OtherTeamDataType.Other_Esoterica]: 'mesotericagrid',
  [OtherTeamDataType.Other_Fate]: 'vfate',
} as const;

/** A kept team, or what one of its places holds; null when it isn't there. */
export function getCurOtherTeamInfo<K extends keyof TeamParts>(
  part: K,
  player: string,
  place?: number | string,
): NonNullable<TeamParts[K]> | null {
  const team = (player && getUserDb('otherTeamInfolist')?.get(player)?.data.mgeneralteam) || null;
  if (!team || part === OtherTeamDataType.Other_All) return team as TeamParts[K] & object;
  return (team[Number(place)]?.[parts[part as keyof typeof parts]] ?? null) as NonNullable<TeamParts[K]> | null;
}
