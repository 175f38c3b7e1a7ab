import type { TAuraDb, THotDataInfo, TItemCF, TTeamGeneralDb } from '../../proto';
import { configCSV, getAuraBase, getItemCFbyEmbattleID, getNumberValue } from '../configdata';
import { getUserDb } from '../userdata';
import { getItemCount } from './items';
import { getAuraDbMap, getLineMap, getOwnBeauty, type Owned } from './owned';
import { getLoginDataOut } from './records';

/**
 * Line-ups: for each purpose (LINEUP_GENERAL_...) up to five generals on the places 1 to 5, and the formation in which
 * they stand.
 */

const PLACES = [1, 2, 3, 4, 5] as const;

/** The saved generals by their places; null when no such line-up has been saved. */
export const getOnLineList = (type: number | string): Owned<TTeamGeneralDb> | null => getLineMap()?.[type]?.mgeneralteam ?? null;

/** Whether a line-up can fight: a saved one stays when everybody has left it. */
export const isManned = (type: number): boolean => Object.values(getOnLineList(type) ?? {}).some(({ iid }) => iid);

/** The formation of a saved line-up; 0, the loose one, when none is named. */
export const getTeamGeneralAuraID = (type: number | string): number => getLineMap()?.[type]?.iauraid ?? 0;

/** Whether a line-up under work (a general's own number for each place, 0 for nobody) differs from the saved one. */
export function isOnlineListChanged(type: number, edited: { readonly [place: number]: number }, formation: number): boolean {
  const saved = getOnLineList(type);
  if (Number(formation) !== getTeamGeneralAuraID(type)) return true;
  return PLACES.some((place) => Number(edited[place] ?? 0) !== (saved?.[place]?.iid ?? 0));
}

// Formations

/** A row of the formation table, and what the player knows of it. */
interface Formation {
  aura_id: string;
  name: string;
  icon_pic: string;
  counter_rate: string;
  aura_desc: string;
  /** null while it isn't learned. */
  auraDB: TAuraDb | null;
}

export interface FormationChoice extends Formation {
  /** The book that teaches it, and how many of it the player has; only while it isn't learned. */
  itemCF?: TItemCF;
  itemAmount?: number;
  isOpened: boolean;
  isSelected: boolean;
}

function getFormation(id: number): Formation | null {
  const row = getAuraBase(id);
  return row && ({ ...row, auraDB: getAuraDbMap()?.[id] ?? null } as Formation);
}

function getChoice(id: number, used: number): FormationChoice {
  const formation = { ...(getFormation(id) as Formation), isOpened: id === used, isSelected: id === used };
  if (formation.auraDB) return formation;
  const itemCF = getItemCFbyEmbattleID(id);
  return { ...formation, itemCF, itemAmount: itemCF ? getItemCount(itemCF.iitemid) : 0 };
}

/** All formations, and which of them the line-up of this type uses; null while their table is missing. */
export function getAllEmbattleData(type: number): FormationChoice[] | null {
  const rows = configCSV.auraBase?.tabledata;
  if (!rows || !getAuraDbMap()) return null;
  const used = getTeamGeneralAuraID(type);
  // Whole numbers as keys come in their order.
  return Object.keys(rows).map((id) => getChoice(Number(id), used));
}

/** The formation of a line-up. */
export const getUsedEmbattleData = (type: number): Formation | null => getFormation(getTeamGeneralAuraID(type));

// The beauties' own stage in battle

/** The stage in use; 0 for none. */
export const getCurBeautyEmbattle = (): number => getLoginDataOut('ibeautybattlefield') ?? 0;

const capped = (value: number, most: number): number => (most === 0 ? value : Math.min(value, most));

/** What the beauties add who care for the player, beyond the first so many. */
function getBeautyEmbattleSkillIncrease(needed: number, each: number, most: number): number {
  const beauties = getOwnBeauty();
  let fond = 0;
  for (const id in beauties) if (beauties[id].shfavorlvl > 0) fond++;
  return capped(Math.max(0, fond - needed) * each, most);
}

/** Strength of the stage in use. */
export function getCurBeautyEmbattleEffectValue(): number {
  const column = (name: string) => getNumberValue('beautybattlefield', getCurBeautyEmbattle(), name) || 0;
  const most = column('max_value');
  const increase = getBeautyEmbattleSkillIncrease(column('study_condition'), column('external_value'), most);
  return capped(column('base_value') + increase, most);
}

// Cards of players whose line-ups have been looked at

/** `player` is the player's key, "zone_account". */
export const getLineUpTeamHotData = (player: string): THotDataInfo | null =>
  getUserDb('otherTeamInfolist')?.get(player)?.data.sthotdatainfo ?? null;

/** The line-ups themselves stay: a list of players closes just when one of them is being looked at. */
export function clearAllLineUpTeamHotData(): void {
  for (const { data } of getUserDb('otherTeamInfolist')?.values() ?? []) delete data.sthotdatainfo;
}
