import {
  COMMCONF_EQUIPMENT_OPEN_MAP,
  EQUIP_BAN_DRESS,
  EQUIPPOSTYPE_HELMET,
  EQUIPPOSTYPE_NECKLACE,
  ITEMTYPE_EQUIP,
  type TCostInfo,
  type TEquipmentDb,
  type TEquipmentGridDb,
  type TEquipmentStoreDb,
} from '../../proto';

import { configCSV, getColKey, getConfigStruct, getNumberValue, getStringValue, getTips } from '../configdata';
import { OtherTeamDataType, Res_Name } from '../constants';
import { screens } from '../screens';
import { getCurSearchUin } from './identity';
import { newName } from './items';
import { getCurOtherTeamInfo } from './otherteams';
import { getEquipByPos, getGeneralDb, type Owned } from './owned';
import { getStep, isPast } from './progress';
import { getLoginDataOut } from './records';

type Id = number | string;

/** Where equipment is worn, from the helmet to the pendant. */
const positions = Array.from({ length: EQUIPPOSTYPE_NECKLACE }, (_, i) => EQUIPPOSTYPE_HELMET + i);

// The player's pieces

/** Every piece, worn or not, by position. */
export const getAllEquipments = (): Owned<TEquipmentStoreDb> | null => getLoginDataOut('mequipstore');

/** A piece by its own number; without a position all are searched. */
export function getEquipInfo(uniqid: Id, position?: Id | null): TEquipmentDb | null {
  if (position) return getEquipByPos(position)?.[uniqid] ?? null;
  for (const each of positions) {
    const piece = getEquipByPos(each)?.[uniqid];
    if (piece) return piece;
  }
  return null;
}

/** What one of the player's generals wears, by position; a place with the equipment id 0 is empty. */
export const getPetEquipInfo = (insid: Id): Owned<TEquipmentGridDb> | null => getGeneralDb(insid)?.mequipgrid ?? null;

/** Where the general wears the piece; 0 when he doesn't. */
export function getEquipPosByUniqid(insid: Id, uniqid: Id): number {
  const worn = getPetEquipInfo(insid);
  return positions.find((each) => worn?.[each]?.iequipmentid && worn[each].iuniqid === Number(uniqid)) ?? 0;
}

/** The places of what the general wears, as the request to take it all off names them. */
export function getGeneralEquippedCostInfoList(insid: Id): Record<number, TCostInfo> {
  const list: Record<number, TCostInfo> = {};
  const worn = getPetEquipInfo(insid);
  for (const ipos of positions) {
    const place = worn?.[ipos];
    if (place?.iequipmentid) list[ipos] = { $typeName: 'Google.SORP.TCostInfo', ipos, iuniqid: place.iuniqid };
  }
  return list;
}

/** A piece of the general of another player who is being looked at; `place` is the general's in the line-up. */
export function getOtherEquipInfo(uniqid: number | null, position: Id | null, place: Id): TEquipmentDb | null {
  if (uniqid === null) return null;
  const pieces = getCurOtherTeamInfo(OtherTeamDataType.Other_Equip, getCurSearchUin(), place);
  const found = position ? Number(position) : positions.find((each) => pieces?.[each]?.iuniqid === uniqid);
  const piece = found === undefined ? null : pieces?.[found];
  return piece?.iuniqid === uniqid ? piece : null;
}

// Choosing the best

/** Below 0 when `a` is the better piece, 0 when nothing tells them apart. */
function compare(a: TEquipmentDb, b: TEquipmentDb): number {
  const importance = (piece: TEquipmentDb) => getNumberValue('equipbase', piece.iequipmentid, 'important') || 0;
  return (
    b.iclasslvl - a.iclasslvl ||
    importance(b) - importance(a) ||
    b.istarlvl - a.istarlvl ||
    b.ilvl - a.ilvl ||
    a.igettime - b.igettime
  );
}

/** Whether `a` is at least as good to wear as `b`. */
export const compareTwoEquipOneKeyClass = (a: TEquipmentDb, b: TEquipmentDb): boolean => compare(a, b) <= 0;

const isFree = (piece: TEquipmentDb) =>
  piece.igeneralinsid === 0 && getNumberValue('equipbase', piece.iequipmentid, 'ban_dress') !== EQUIP_BAN_DRESS;

/** The best piece for each position that nobody wears. */
export function getOwnTopClassEquipment(): Record<number, TEquipmentDb> {
  const best: Record<number, TEquipmentDb> = {};
  for (const position of positions) {
    const pieces = getEquipByPos(position);
    for (const uniqid in pieces) {
      const piece = pieces[uniqid];
      if (isFree(piece) && (!best[position] || compare(piece, best[position]) < 0)) best[position] = piece;
    }
  }
  return best;
}

// What the tables say of a kind of equipment

export const getEquipName = (id: Id): string =>
  getStringValue('equipbase', id, 'equip_name') || newName(Number(id), ITEMTYPE_EQUIP);

/** Name of its icon. */
export const getEquipPicUrl = (id: Id): string => Res_Name.EQUIP + (getConfigStruct('mitemcfMap', id)?.sasseturl ?? '');

const SIDE_LINES = 4;

/** Every second class, from the first, opens one more of the side attributes. */
export const getEquipClassAttNum = (classLevel: number): number =>
  Math.min(Math.max(Math.floor((classLevel + 1) / 2), 0), SIDE_LINES);

/** Boots and pendants have a second main attribute. */
export const isSpecialEquip = (position: Id): boolean => Number(position) >= EQUIPPOSTYPE_NECKLACE - 1;

function getHighest(table: 'equipstar' | 'equipclass', column: string, id: Id): number {
  const rows = configCSV[table]?.tabledata[getNumberValue('equipbase', id, 'pos')];
  const index = getColKey(table, column);
  return rows?.reduce((highest, row) => Math.max(highest, Number.parseInt(row[index], 10) || 0), 0) ?? 0;
}

export const getEquipMaxStarLv = (id: Id): number => getHighest('equipstar', 'star_lv', id);
export const getEquipMaxClassLv = (id: Id): number => getHighest('equipclass', 'class_lv', id);

/** Whether the campaign has brought the player to equipment. */
export function ableToEnterEquip(tellWhy = false): boolean {
  const step = getStep(COMMCONF_EQUIPMENT_OPEN_MAP);
  if (!step || isPast(step)) return step !== null;
  if (tellWhy) screens.showToast(getTips('stageDDunlock', step.chapter, step.level));
  return false;
}
