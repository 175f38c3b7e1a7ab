import { getColKey, getCommConfInt, getGenaralCollectListObj, getNumberValue, getStringValue } from '../data/configdata';
import {
  campHasRoomFor,
  getAllCombinableGeneralBaseData,
  getCurrentLv,
  getGeneralDb,
  getItemCount,
  getKeepSakeConbineData,
  getLoginDataOut,
  getOnLineList,
  getPetEquipInfo,
  isInSacrificeMatrix,
  ownBeauties,
  ownGenerals,
} from '../data/datamanager';
import * as proto from '../proto';
import { getSceneSkipIsOpen } from '../shell/gates';
import { betterPieces } from './dressing';
import { capsOf, fits, listOf, needsOf } from './growth/steps';

/** What waits to be done for the player's generals. The red points of their screens ask here; all take instance ids. */

const whole = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;

/** Things and their counts, "item:count|item:count"; entries that are written otherwise don't count. */
export type Cost = readonly [item: number, count: number];
export const costsOf = (text: string): Cost[] =>
  text
    .split('|')
    .map((entry) => entry.split(':').map(whole))
    .filter((entry) => entry.length === 2)
    .map(([item, count]) => [item, count] as const);
export const canPay = ([item, count]: Cost): boolean => getItemCount(item) >= count;
const affordable = (text: string): boolean => costsOf(text).every(canPay);

// ---- level and class

/** The step that a general can take by his levels: up to the end of his class, and there to the next class. */
function nextStep(insId: number): 'level' | 'class' | null {
  const general = getGeneralDb(insId);
  // Generals in the sacrifice array get their level from it, and can't be trained.
  if (!general || isInSacrificeMatrix(insId)) return null;
  const { shown, next } = capsOf(general);
  if (general.shlvl < shown) return 'level';
  return next ? 'class' : null;
}

/** The next step, or null for a new class that the player's own level doesn't allow yet. Costs aren't checked. */
function openStep(insId: number): 'level' | 'class' | null {
  const step = nextStep(insId);
  const needed = listOf(proto.COMMCONF_PET_UP_CLASS_LV_LIMIT)[getGeneralDb(insId)?.shclasslvl ?? 0] ?? 0;
  return step === 'class' && getCurrentLv() < needed ? null : step;
}

/** What the next level takes. */
export function levelCosts(level: number): Cost[] {
  const cost = (column: string) => getNumberValue('petlv', level, column) || 0;
  const stones = cost('cost_stone');
  return [
    [proto.ITEMID_MONEY, cost('cost_money')],
    stones ? [proto.ITEMID_GENERAL_CLASS_UP, stones] : [proto.ITEMID_GENERAL_EXP_STUFF, cost('cost_item')],
  ];
}
interface Price {
  readonly step: 'level' | 'class';
  readonly costs: readonly Cost[];
  /** The others whom it takes, as the tables write it. */
  readonly people: string;
}
/** What the step that is open to him takes; null when there is none. */
function nextPrice(insId: number): Price | null {
  const step = openStep(insId);
  if (!step) return null;
  const { iid, shlvl, shclasslvl } = getGeneralDb(insId)!;
  if (step === 'level') return { step, costs: levelCosts(shlvl), people: '' };
  const cell = (column: string) => getStringValue('petclass', 1000 * iid + shclasslvl + 1, column);
  return { step, costs: costsOf(cell('cost_item')), people: cell('spe_cost_item') };
}
/** What the player still has to find for his next step, when nothing else keeps him from it. */
export function missingFor(insId: number): Cost[] {
  const price = nextPrice(insId);
  if (!price || !hasPeople(price.people, insId)) return [];
  return price.costs.flatMap(([item, count]) => {
    const missing = count - getItemCount(item);
    return missing > 0 ? [[item, missing] as const] : [];
  });
}
function canTake(step: 'level' | 'class', insId: number): boolean {
  const price = nextPrice(insId);
  return price?.step === step && price.costs.every(canPay) && hasPeople(price.people, insId);
}
export const canLevelUp = (insId: number): boolean => canTake('level', insId);
export const canClassUp = (insId: number): boolean => canTake('class', insId);

/** Those who fight in the campaign and can rise a level. */
export const pupils = (): number[] =>
  Object.values(getOnLineList(proto.LINEUP_GENERAL_TEAM_PVE) ?? {})
    .map(({ iid }) => iid)
    .filter(canLevelUp);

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

/** Tells who can leave without anybody noticing: he has nothing to do, and no great name. */
export function findSpare(): (general: proto.TGeneralDb) => boolean {
  const kept = inKeptLines();
  return ({ igeneralinsid, ilockflag, shqualitylvl, bfly, brewardsystem }) =>
    !ilockflag && !bfly && !brewardsystem && shqualitylvl < proto.GENERAL_PURPLE_LVL && !kept.has(igeneralinsid);
}

/** Whether somebody else is free for each place of a recipe, and nobody needed twice; the first `own` places are his. */
function hasPeople(recipe: string, insId: number, own = 0): boolean {
  const kept = inKeptLines();
  let free = ownGenerals().filter(
    ({ igeneralinsid, ilockflag, bfly, brewardsystem }) =>
      igeneralinsid !== insId && !kept.has(igeneralinsid) && !ilockflag && !bfly && !brewardsystem,
  );
  return needsOf(recipe)
    .slice(own)
    .every((need) => {
      const { quality, neednum } = need;
      const isAnybody = !need.classlv && !need.career && !need.needpetid && quality >= proto.GENERAL_GOLD_ADD_ONE_LVL;
      const souls = isAnybody ? getItemCount(proto.ITEMID_SOUL_FIRST + quality - proto.GENERAL_GOLD_ADD_ONE_LVL) : 0;
      const taken = free.filter((general) => fits(general, need)).slice(0, neednum);
      free = free.filter((general) => !taken.includes(general));
      return souls + taken.length >= neednum;
    });
}

/** Whether the price of his next quality can be paid, and everybody is there whom it takes. */
function canRise(general: proto.TGeneralDb): boolean {
  const { iid, igeneralinsid, shqualitylvl } = general;
  const cell = (column: string) => getStringValue('petquality', 1000 * iid + shqualitylvl + 1, column);
  const people = cell('spe_cost_item');
  if (!people || people === '0' || !affordable(cell('cost_item'))) return false;
  // Up to the first star the general himself counts as one of the generals that are needed.
  return hasPeople(people, igeneralinsid, Number(shqualitylvl <= proto.GENERAL_GOLD_LVL));
}
const isGolden = ({ shqualitylvl }: proto.TGeneralDb): boolean => shqualitylvl >= proto.GENERAL_GOLD_LVL;

/** Stars begin with gold. */
export function canRaiseQuality(insId: number): boolean {
  const general = getGeneralDb(insId);
  return general !== null && isGolden(general) && canRise(general);
}
/** Others become golden in the clinic. */
export function canGild(insId: number): boolean {
  const general = getGeneralDb(insId);
  return general !== null && !isGolden(general) && canRise(general);
}
/** Whether the player has all that the clinic needs for somebody of this quality. */
export const canCompose = (iid: number, quality: number): boolean =>
  ownGenerals().some((general) => general.iid === iid && general.shqualitylvl === quality - 1 && canRise(general));

/** The first whom a newcomer makes of others: his guide in the clinic is about him. */
export const PUPIL = 20_097;
export const canMakePupil = (): boolean => canCompose(PUPIL, proto.GENERAL_GOLD_LVL);

/** Enough of his keepsakes are there to call him. */
export const canCall = (general: number): boolean =>
  getKeepSakeConbineData(general)?.every(({ total, consumeAmount }) => total >= consumeAmount) ?? false;
export function canCallAnybody(): boolean {
  if (!campHasRoomFor(1)) return false;
  const column = getColKey('petbase', 'general_id');
  return getAllCombinableGeneralBaseData().some((row) => canCall(Number(row[column])));
}

// ---- company and equipment

const EQUIPMENT = 12;

/** Places where a stored piece is better than what he wears: 'empty' where he wears nothing. */
export function betterEquipment(insId: number): Record<number, 'empty' | 'better'> {
  const worn = getPetEquipInfo(insId);
  const places = Object.keys(betterPieces(insId).pieces).map(Number);
  return Object.fromEntries(places.map((place) => [place, worn?.[place]?.iequipmentid ? 'better' : 'empty']));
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
