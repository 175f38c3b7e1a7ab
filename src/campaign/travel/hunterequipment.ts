import { getItemCF } from '../../data/configdata';
import {
  BLUE_EQUIP_LVL,
  GREEN_EQUIP_LVL,
  ITEMSUBTYPE_SPE_EQUIP,
  ITEMTYPE_EQUIP,
  PURPLE_ADD_ONE_EQUIP_LVL,
  PURPLE_ADD_THREE_EQUIP_LVL,
  PURPLE_ADD_TWO_EQUIP_LVL,
  PURPLE_EQUIP_LVL,
} from '../../proto';

/** Grades of the equipment that bounties bring, by the hunter's level. */
const grades = [GREEN_EQUIP_LVL, BLUE_EQUIP_LVL, PURPLE_EQUIP_LVL, PURPLE_ADD_ONE_EQUIP_LVL, PURPLE_ADD_TWO_EQUIP_LVL];

/** The piece that a hunter of this level gets for a special one, `step` grades better; 0 for anything else. */
export function getRealItemId(itemId: number, step: number, level: number): number {
  const { shitemtype, shsubitemtype } = getItemCF(itemId) ?? {};
  if (shitemtype !== ITEMTYPE_EQUIP || shsubitemtype !== ITEMSUBTYPE_SPE_EQUIP) return 0;
  const plain = 1000 * Math.floor(itemId / 1000) + 100 * (Math.floor(itemId / 100) % 10);
  return plain + (grades[level] ?? PURPLE_ADD_THREE_EQUIP_LVL) + step;
}
