import { getAllData, getNotHavePetSortWeight, getNumberValue, getStringValue } from '../../data/configdata';
import { ATT_OTHER, ATT_TYPE, ATTR_CATEGORY_OTHER } from '../../data/constants';
import {
  ATTR_CATEGORY_FIRE,
  ATTR_CATEGORY_WATER,
  ATTR_CATEGORY_WOOD,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_GOLD_LVL,
} from '../../proto';

/** Somebody who can be made of others, and of whom. */
export interface Recipe {
  readonly petid: number;
  readonly qualitylv: number;
  /** "element:quality:class:profession:general:count", several joined by "|". */
  readonly costitem: string;
}

/** The tables' elements by the buttons of the filter. */
const elements: Readonly<Record<number, number>> = {
  [ATT_TYPE.ATT_FIRE]: ATTR_CATEGORY_FIRE,
  [ATT_TYPE.ATT_WOOD]: ATTR_CATEGORY_WOOD,
  [ATT_TYPE.ATT_WATER]: ATTR_CATEGORY_WATER,
  [ATT_OTHER]: ATTR_CATEGORY_OTHER,
};
const MADE = [GENERAL_GOLD_LVL, GENERAL_GOLD_ADD_ONE_LVL];
const NO_WEIGHT = 999;

const elementOf = (general: number): number => getNumberValue('petbase', general, 'attr_category');

/** Stars first; 0 for every element. */
export function recipes(filter = 0): Recipe[] {
  const weights = getNotHavePetSortWeight();
  const weight = ({ petid }: Recipe) => weights[petid] ?? NO_WEIGHT;
  return Object.keys(getAllData('petquality'))
    .map(Number)
    .map((key) => ({ key, petid: Math.floor(key / 1000), qualitylv: key % 1000 }))
    .filter(({ petid, qualitylv }) => MADE.includes(qualitylv) && (!filter || elementOf(petid) === elements[filter]))
    .map(({ key, petid, qualitylv }) => ({ petid, qualitylv, costitem: getStringValue('petquality', key, 'spe_cost_item') }))
    .sort((a, b) => b.qualitylv - a.qualitylv || weight(a) - weight(b));
}

/** What a recipe costs besides those who are given. */
export const priceOf = ({ petid, qualitylv }: Recipe): string =>
  getStringValue('petquality', 1000 * petid + qualitylv, 'cost_item');
