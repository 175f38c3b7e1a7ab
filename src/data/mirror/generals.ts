import {
  EQUIPPOSTYPE_HELMET,
  EQUIPPOSTYPE_NECKLACE,
  GENERAL_BLUE_LVL,
  GENERAL_GREEN_LVL,
  GENERAL_PURPLE_LVL,
  GENERAL_WHITE_LVL,
  ITEMTYPE_GENERAL,
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MATTACK,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_SPEED,
  type TGeneralDb,
  type TGeneralScoreDb,
} from '../../proto';
import { getBeautyIdByFetterPet, getNumberValue, getStringValue } from '../configdata';
import { ATT_OTHER, ATT_TYPE, ATTR_CATEGORY_OTHER, PET_TYPE } from '../constants';
import { getItemIDType, newName } from './items';
import { getEquipByPos, getGeneralDb, ownGenerals } from './owned';
import { getLoginDataOut } from './records';
import { mirror } from './session';

type Id = number | string;

// Numbers of generals

/** Longer numbers begin with the general's five digits, followed by his form, his quality or his costume. */
const forms: readonly (readonly [from: number, below: number, divisor: number])[] = [
  [200_000, 300_000, 10],
  [2_000_000, 3_000_000, 100],
  [20_000_000, 30_000_000, 1000],
];
const KEEPSAKES = 80_000;

/** The number under which the tables know a general, from any id that names him. */
export function getBasePetId(id: Id): number {
  const number = Number(id);
  for (const [from, below, divisor] of forms) if (number > from && number < below) return Math.floor(number / divisor);
  return number > KEEPSAKES && number < KEEPSAKES + 10_000 ? number - mirror.petidinterval : number;
}

/** The same, where the number may also be that of a general of the player's own. */
export const findGeneralId = (id: Id): number => getGeneralDb(id)?.iid ?? getBasePetId(id);

export const isGeneralID = (id: number): boolean => getItemIDType(id) === ITEMTYPE_GENERAL;

// Names and kinds

/** "" when the number names no general. */
export function getPetName(id: Id): string {
  const general = findGeneralId(id);
  return getStringValue('petbase', general, 'name') || newName(general, ITEMTYPE_GENERAL);
}

/** Element of the general: ATTR_CATEGORY_... */
export const getPetAttrType = (id: Id): number => getNumberValue('petbase', findGeneralId(id), 'attr_category') || 0;

const qualityWords: Readonly<Record<number, string>> = {
  [GENERAL_WHITE_LVL]: 'N',
  [GENERAL_GREEN_LVL]: 'NR',
  [GENERAL_BLUE_LVL]: 'R',
  [GENERAL_PURPLE_LVL]: 'SR',
};
export const getPetQualityWord = (quality: number): string => qualityWords[quality] ?? 'SSR';

// Lists of generals

/** Elements in the order of the filter's buttons. */
const filtered: Readonly<Record<number, number>> = {
  [ATT_TYPE.ATT_FIRE]: 2,
  [ATT_TYPE.ATT_WOOD]: 3,
  [ATT_TYPE.ATT_WATER]: 1,
  [ATT_OTHER]: ATTR_CATEGORY_OTHER,
};

/** Those of the chosen element: of the collection (ids with a form) or of the player's own generals. */
export function attributeSelection<T extends Id>(ids: T[], list: number, inCollection: number, amongOwn: number): T[] {
  const collection = list === PET_TYPE.TAB_PIECE;
  const element = filtered[collection ? inCollection : amongOwn];
  if (element === undefined) return ids;
  const base = (id: T) => (collection ? Math.floor(Number(id) / 10) : getGeneralDb(id)?.iid);
  return ids.filter((id) => getNumberValue('petbase', base(id) ?? 0, 'attr_category') === element);
}

/**
 * Own generals that can be given for a rise in quality, as many as are asked for; null when there are too few. `needed` is
 * "element:quality:class:profession:general:count", where 0 stands for any.
 */
export function getIsPetUpQualityCostItemEnough(needed: string, without?: readonly number[] | null): number[] | null {
  const [element, quality, grade, profession, id, count] = needed.split(':').map(Number);
  const fits = (wanted: number, value: number) => wanted === 0 || wanted === value;
  const found = ownGenerals().filter(
    (general) =>
      !without?.includes(general.igeneralinsid) &&
      fits(id, general.iid) &&
      fits(quality, general.shqualitylvl) &&
      fits(grade, general.shclasslvl) &&
      fits(element, getNumberValue('petbase', general.iid, 'attr_category')) &&
      fits(profession, getNumberValue('petbase', general.iid, 'profession_type')),
  );
  return found.length >= count ? found.slice(0, count).map(({ igeneralinsid }) => igeneralinsid) : null;
}

// What a general is worth, part by part

function getEquipmentScore(general: TGeneralDb): number {
  let score = 0;
  for (let position = EQUIPPOSTYPE_HELMET; position <= EQUIPPOSTYPE_NECKLACE; position++) {
    const piece = getEquipByPos(position)?.[general.mequipgrid[position]?.iuniqid];
    if (piece) score += 2 ** piece.istarlvl + 2 ** piece.iclasslvl;
  }
  return score;
}

function getBeautyScore({ iid, ibeautyid }: TGeneralDb): number {
  if (!ibeautyid) return 0;
  return getBeautyIdByFetterPet(iid).includes(ibeautyid) ? 1000 : 500;
}

export function getOwnPetScoreDb(insid: Id): TGeneralScoreDb | null {
  const general = getGeneralDb(insid);
  return (
    general && {
      $typeName: 'Google.SORP.TGeneralScoreDb',
      igeneralid: general.iid,
      ilevelscore: 10 * general.shlvl,
      iqualityscore: 2 ** general.shqualitylvl,
      istarscore: 100 * general.shstarlvl,
      ifatescore: 200 * general.vfate.length,
      iequipmentscore: getEquipmentScore(general),
      ibeautyscore: getBeautyScore(general),
    }
  );
}

/** The general stands in the sacrifice array. */
export const isInSacrificeMatrix = (insid: Id): boolean =>
  getLoginDataOut('stsacrificematrixdb')?.vresonancegrid.some(({ igeneralinsid }) => igeneralinsid === Number(insid)) ?? false;

const PHYSICAL = 1;
/** The five by which a general is judged; his attack is outer or inner by his nature. */
export function abilityTypesOf(general: number, last: number = PK_ATTRTYPE_SPEED): number[] {
  const attack = getNumberValue('petbase', general, 'nature') === PHYSICAL ? PK_ATTRTYPE_ATTACK : PK_ATTRTYPE_MATTACK;
  return [PK_ATTRTYPE_HP, attack, PK_ATTRTYPE_DEFENCE, PK_ATTRTYPE_MDEFENCE, last];
}
