import { ATTR_CATEGORY_FIRE, ATTR_CATEGORY_WATER, ATTR_CATEGORY_WOOD, GENERAL_GOLD_LVL } from '../../src/proto';
import { byKey, num } from '../store/tables';
import { Deed, did } from './deeds';
import type { Player } from './player';

const elements: Readonly<Record<number, number>> = {
  [ATTR_CATEGORY_WATER]: Deed.recruitWater,
  [ATTR_CATEGORY_FIRE]: Deed.recruitFire,
  [ATTR_CATEGORY_WOOD]: Deed.recruitWood,
};

/** The player has called somebody and he has come: from a wall, the lamps, by his keepsakes or out of several others. */
export function recruited(player: Player, id: number, times = 1): void {
  const row = byKey('t_general_base').get(id);
  const element = elements[num(row?.attr_category)];
  if (element) did(player, element, times);
  if (num(row?.quality) >= GENERAL_GOLD_LVL) did(player, Deed.ssr, times);
}
