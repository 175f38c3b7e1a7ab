/*
 * Reads the weddings, their prices and their awards from configured lists, where "9:100|16:5"
 * gives 100 of item 9 and 5 of item 16. Entries without a usable id are dropped, so an empty list
 * yields no goods.
 */
import { getCommConf } from '../../data/configdata';
import {
  COMMCONF_PK_TOURNAMENT_LUXURY_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_LUXURY_USE_ITEM,
  COMMCONF_PK_TOURNAMENT_NORMAL_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_SENIOR_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_SENIOR_USE_ITEM,
} from '../../proto';

/** Things with their counts. */
interface Goods {
  readonly id: number;
  readonly num: number;
}

export interface Wedding {
  readonly level: number;
  /**
   * Only the first entry of a price list counts. Undefined when that list yields nothing, and for
   * level 1, which has no price.
   */
  readonly cost?: Goods;
  readonly awards: readonly Goods[];
}

/** "9:100|16:5" */
const goodsOf = (key: string): Goods[] =>
  getCommConf(key)
    .split('|')
    .map((entry) => entry.split(':').map(Number))
    .flatMap(([id = 0, num = 0]) => (id ? { id, num } : []));

/** The weddings that the champion can choose from, the grandest first. */
export const weddings = (): Wedding[] => [
  {
    level: 3,
    cost: goodsOf(COMMCONF_PK_TOURNAMENT_LUXURY_USE_ITEM)[0],
    awards: goodsOf(COMMCONF_PK_TOURNAMENT_LUXURY_AWARD_ITEM),
  },
  {
    level: 2,
    cost: goodsOf(COMMCONF_PK_TOURNAMENT_SENIOR_USE_ITEM)[0],
    awards: goodsOf(COMMCONF_PK_TOURNAMENT_SENIOR_AWARD_ITEM),
  },
  { level: 1, awards: goodsOf(COMMCONF_PK_TOURNAMENT_NORMAL_AWARD_ITEM) },
];
