import type {
  KpiActiveDb,
  TAuraDb,
  TBeautyDb,
  TEquipmentDb,
  TEsotericaDb,
  TGeneralDb,
  TLineUpTeamGeneralDb,
  TTaskList,
} from '../../proto';
import { getUserDb } from '../userdata';
import { getLoginDataOut, getProfileDb } from './records';
import { sessionState } from './session';

/**
 * What the player owns, as the server told it: the stored maps themselves, into which replies and notifications write.
 * They are null before the game is entered.
 */
type Id = number | string;
export type Owned<T> = { [id: string]: T };

/** By the number that each owned general has. */
export const getOwnPet = (): Owned<TGeneralDb> | null => getLoginDataOut('mallgeneral');
export const ownGenerals = (): TGeneralDb[] => Object.values(getOwnPet() ?? {});
/** How many generals the camp has room for. */
export function campSize(): number {
  const { inormalgridnums = 0, ivipgridnums = 0 } = getLoginDataOut('stgeneralgridinfo') ?? {};
  return inormalgridnums + ivipgridnums;
}
export const campRoom = (): number => Math.max(0, campSize() - ownGenerals().length);
export const campHasRoomFor = (count: number): boolean => count <= campRoom();
export const getGeneralDb = (insid: Id): TGeneralDb | null => getOwnPet()?.[insid] ?? null;

export const getOwnBeauty = (): Owned<TBeautyDb> | null => getLoginDataOut('mbeauty');
export const ownBeauties = (): TBeautyDb[] => Object.values(getOwnBeauty() ?? {});
export const getBeautyDb = (id: Id): TBeautyDb | null => getOwnBeauty()?.[id] ?? null;

export const getOwnEsoterica = (): Owned<TEsotericaDb> | null => getLoginDataOut('mesotericadb');

/** Line-ups by their type. */
export const getLineMap = (): Owned<TLineUpTeamGeneralDb> | null => getLoginDataOut('mtypegeneralteam');
/** Formations by their id. */
export const getAuraDbMap = (): Owned<TAuraDb> | null => getLoginDataOut('mauradb');

/** Pieces of equipment in store for a position, by their own number. */
export const getEquipByPos = (position: Id): Owned<TEquipmentDb> | null =>
  getLoginDataOut('mequipstore')?.[Number(position)]?.mequipstoredb ?? null;

/** The player's part in activities of reached numbers, by the kind of number. */
export const getKpiActiveDBmap = (): Owned<KpiActiveDb> | null => getProfileDb()?.stkpidb?.mstkpiactivedb ?? null;

export const getTaskInfoByType = (type: Id): TTaskList | null => getUserDb('alltask')?.[Number(type)] ?? null;

// Battle power

const power = sessionState(() => ({ change: 0 }));

/** Of all generals together, so that every bit of training counts. */
export function getTotalBattlePower(): number {
  let total = 0;
  const generals = getOwnPet();
  for (const insid in generals) total += generals[insid].iscore;
  return total;
}

/** What the last training has changed, until a screen has shown it. */
export const getUpdateTotalPower = (): number => power.change;
export function setUpdateTotalPower(change: number): void {
  power.change = change;
}
