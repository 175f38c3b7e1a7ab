import { ITEMID_GENERAL_EXP_STUFF, ITEMID_LVL_EXP_EQUIPMENT, ITEMID_MONEY, ITEMID_USER_EXP } from '../../src/proto';
import { byKey, num } from '../store/tables';
import type { Player } from './player';

/** What the camp makes: the column of t_pve_map, and where the player's state counts it. */
export const outputs = [
  { item: ITEMID_MONEY, column: 'money', held: ['imoney', 'ipvemoney'] },
  { item: ITEMID_USER_EXP, column: 'user_exp', held: ['iuserexp'] },
  { item: ITEMID_GENERAL_EXP_STUFF, column: 'general_exp', held: ['igeneralexp', 'ipvegeneralexp'] },
  { item: ITEMID_LVL_EXP_EQUIPMENT, column: 'equipment_exp', held: ['iequipmentexp', 'ipveequipmentexp'] },
] as const;

/** Small gifts are counted for the first camp, or a later one. Of what camps make, they bring more as the player's own makes more. */
export function grown(player: Player, item: number, count: number, land = 1): number {
  const column = outputs.find((output) => output.item === item)?.column;
  const own = player.profile.stpveidledb?.icuridlemap;
  if (!column || !own) return count;
  const rateIn = (camp: number) => num(byKey('t_pve_map').get(camp)?.[column]);
  return Math.floor((count * rateIn(Math.max(land, own))) / rateIn(land));
}
