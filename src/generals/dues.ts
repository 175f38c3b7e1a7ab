import { getCommConfInt, getGenaralCollectListObj, getNumberValue, getStringValue } from '../data/configdata';
import {
  getCurrentLv,
  getEquipInfo,
  getGeneralDb,
  getIsPetUpQualityCostItemEnough,
  getItemCount,
  getLoginDataOut,
  getOnLineList,
  getOwnTopClassEquipment,
  getPetEquipInfo,
  isInSacrificeMatrix,
  isWorthChanging,
  ownBeauties,
  ownGenerals,
} from '../data/datamanager';
import * as proto from '../proto';
import { getSceneSkipIsOpen } from '../shell/gates';
import { capsOf, listOf } from './growth/steps';

/** What waits to be done for the player's generals. The red points of their screens ask here; all take instance ids. */

const whole = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;

/** Things and their counts, "item:count|item:count"; entries that are written otherwise don't count. */
export const costsOf = (text: string): (readonly [item: number, count: number])[] =>
  text
    .split('|')
    .map((entry) => entry.split(':').map(whole))
    .filter((entry) => entry.length === 2)
    .map(([item, count]) => [item, count] as const);
const affordable = (text: string): boolean => costsOf(text).every(([item, count]) => getItemCount(item) >= count);

// ---- level and class

/** Up to this class somebody at the end of his quality's levels may still rise in class. */
const EARLY_CLASS = 4;

/** The step that a general can take by his levels: up to the end of his class, and there to the next class. */
function nextStep(insId: number): 'level' | 'class' | null {
  const general = getGeneralDb(insId);
  // Who sits in the array rises with it alone.
  if (!general || isInSacrificeMatrix(insId)) return null;
  const { shclasslvl, shlvl } = general;
  const { quality, grade, next } = capsOf(general);
  const mayRise = shlvl === grade && next > 0;
  if (shlvl >= quality && !(shclasslvl <= EARLY_CLASS && mayRise)) return null;
  if (shlvl < grade) return 'level';
  return mayRise ? 'class' : null;
}

export function canLevelUp(insId: number): boolean {
  if (nextStep(insId) !== 'level') return false;
  const cost = (column: string) => getNumberValue('petlv', getGeneralDb(insId)!.shlvl, column) || 0;
  if (getItemCount(proto.ITEMID_MONEY) < cost('cost_money')) return false;
  const stones = cost('cost_stone');
  if (stones) return getItemCount(proto.ITEMID_GENERAL_CLASS_UP) >= stones;
  return getItemCount(proto.ITEMID_GENERAL_EXP_STUFF) >= cost('cost_item');
}

/** Those who fight in the campaign and can rise a level. */
export const pupils = (): number[] =>
  Object.values(getOnLineList(proto.LINEUP_GENERAL_TEAM_PVE) ?? {})
    .map(({ iid }) => iid)
    .filter(canLevelUp);

/** The same as far as the player's own level allows it, whatever it costs. */
export function openStep(insId: number): 'level' | 'class' | null {
  const step = nextStep(insId);
  const needed = listOf(proto.COMMCONF_PET_UP_CLASS_LV_LIMIT)[getGeneralDb(insId)?.shclasslvl ?? 0] ?? 0;
  return step === 'class' && getCurrentLv() < needed ? null : step;
}
export function canClassUp(insId: number): boolean {
  if (openStep(insId) !== 'class') return false;
  const { iid, shclasslvl } = getGeneralDb(insId)!;
  return affordable(getStringValue('petclass', 1000 * iid + shclasslvl + 1, 'cost_item'));
}

// ---- awakening and quality

const MOST_COSTS = 6;

export function canAwaken(insId: number): boolean {
  const general = getGeneralDb(insId);
  if (!general || !(getCurrentLv() >= getCommConfInt(proto.COMMCONF_GENERAL_STAR_OPEN_LV))) return false;
  const next = 1000 * general.iid + general.shstarlvl + 1;
  // Beyond the last star there is no row.
  if (!getNumberValue('petstar', next, 'star_lvl')) return false;
  const costs = getStringValue('petstar', next, 'cost_item');
  return costsOf(costs).length <= MOST_COSTS && affordable(costs);
}

const KEPT_LINES = [1, 2, 3, 10];
/** Generals who stand in a line-up that the player relies on, or sit in the array; nobody gives them away. */
export const inKeptLines = (): Set<number> => {
  const seated = getLoginDataOut('stsacrificematrixdb')?.vresonancegrid.map(({ igeneralinsid }) => igeneralinsid) ?? [];
  return new Set([...KEPT_LINES.flatMap((type) => Object.values(getOnLineList(type) ?? {}).map(({ iid }) => iid)), ...seated]);
};

/** Whether enough others are there of the kind that "element:quality:class:profession:general:count" asks for. */
function hasMaterial(needed: string, insId: number, kept: ReadonlySet<number>): boolean {
  const [element, quality, grade, profession, id, count] = needed.split(':').map(whole);
  const anybody = !grade && !profession && !id && quality >= proto.GENERAL_GOLD_ADD_ONE_LVL;
  const souls = anybody ? getItemCount(proto.ITEMID_SOUL_FIRST + quality - proto.GENERAL_GOLD_ADD_ONE_LVL) : 0;
  const fits = (wanted: number, value: number) => !wanted || wanted === value;
  const others = ownGenerals().filter(
    (general) =>
      general.igeneralinsid !== insId &&
      !kept.has(general.igeneralinsid) &&
      fits(id, general.iid) &&
      fits(quality, general.shqualitylvl) &&
      fits(grade, general.shclasslvl) &&
      fits(element, getNumberValue('petbase', general.iid, 'attr_category')) &&
      fits(profession, getNumberValue('petbase', general.iid, 'profession_type')),
  );
  return souls + others.length >= count;
}

export function canRaiseQuality(insId: number): boolean {
  const general = getGeneralDb(insId);
  if (!general) return false;
  const next = 1000 * general.iid + general.shqualitylvl + 1;
  const material = getStringValue('petquality', next, 'spe_cost_item');
  if (!material || material === '0' || !affordable(getStringValue('petquality', next, 'cost_item'))) return false;
  const kept = inKeptLines();
  // The first star is a rebirth, of which he himself is the first part.
  const others = material.split('|').slice(Number(general.shqualitylvl === proto.GENERAL_GOLD_LVL));
  return others.every((needed) => hasMaterial(needed, insId, kept));
}

/** Whether the player has everybody for a recipe, each of them for one place only. */
export function canCompose(recipe = ''): boolean {
  const taken: number[] = [];
  if (!recipe || recipe === '0') return false;
  return recipe.split('|').every((need) => {
    const found = getIsPetUpQualityCostItemEnough(need, taken);
    taken.push(...(found ?? []));
    return found !== null;
  });
}

// ---- company and equipment

const EQUIPMENT = 12;

/** Places where a stored piece is better than what he wears: 'empty' where he wears nothing. */
export function betterEquipment(insId: number): Record<number, 'empty' | 'better'> {
  const worn = getPetEquipInfo(insId);
  const places: Record<number, 'empty' | 'better'> = {};
  if (!worn) return places;
  for (const [place, best] of Object.entries(getOwnTopClassEquipment())) {
    const old = worn[place]?.iequipmentid ? getEquipInfo(worn[place].iuniqid, place) : null;
    if (old && !isWorthChanging(old, best)) continue;
    places[Number(place)] = old ? 'better' : 'empty';
  }
  return places;
}
export const canEquip = (insId: number): boolean =>
  getSceneSkipIsOpen(EQUIPMENT) && Object.keys(betterEquipment(insId)).length > 0;

/** Nobody stands by him, and a beauty who likes the player is free. */
export const canTakeBeauty = (insId: number): boolean =>
  !getGeneralDb(insId)?.ibeautyid && ownBeauties().some(({ igeneralid, shfavorlvl }) => !igeneralid && shfavorlvl >= 1);

/** Everything that the training panel offers. */
export const canTrain = (insId: number): boolean =>
  canLevelUp(insId) || canClassUp(insId) || canAwaken(insId) || canRaiseQuality(insId) || canEquip(insId);

/** Something waits for a member of a line-up, or for the one who is named. */
export function lineWaits(lineup: number, insId?: number): boolean {
  const members = Object.values(getOnLineList(lineup) ?? {}).map(({ iid }) => iid);
  return members.some((member) => member && (!insId || member === insId) && (canTrain(member) || canTakeBeauty(member)));
}

// ---- the collection

const AWARD_WAITS = 1;

/** An award for somebody newly collected waits; with an element, for one of it. */
export function collectionWaits(element = 0): boolean {
  const states = getLoginDataOut('mcollectgeneral') ?? {};
  return getGenaralCollectListObj().some(
    ({ pettrationid, awardid, awardnum }) =>
      states[pettrationid] === AWARD_WAITS &&
      awardid > 0 &&
      awardnum > 0 &&
      (!element || getNumberValue('petbase', Math.floor(pettrationid / 10), 'attr_category') === element),
  );
}
