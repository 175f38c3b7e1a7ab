import { ITEMID_GENERAL_EXP_STUFF, ITEMID_LVL_EXP_EQUIPMENT, ITEMID_MONEY, ITEMID_USER_EXP } from '../../src/proto';
import { byKey, num, rows } from '../store/tables';
import type { Player } from './player';

/** What the camp makes: the column of t_pve_map, and where the player's state counts it. */
export const outputs = [
  { item: ITEMID_MONEY, column: 'money', held: ['imoney', 'ipvemoney'] },
  { item: ITEMID_USER_EXP, column: 'user_exp', held: ['iuserexp'] },
  { item: ITEMID_GENERAL_EXP_STUFF, column: 'general_exp', held: ['igeneralexp', 'ipvegeneralexp'] },
  { item: ITEMID_LVL_EXP_EQUIPMENT, column: 'equipment_exp', held: ['iequipmentexp', 'ipveequipmentexp'] },
] as const;

/** Small gifts are counted for the first camp. Of what camps make, they bring more as the player's own makes more. */
export function grown(player: Player, item: number, count: number): number {
  const column = outputs.find((output) => output.item === item)?.column;
  const camp = byKey('t_pve_map').get(player.profile.stpveidledb?.icuridlemap ?? 0);
  if (!column || !camp) return count;
  return Math.floor((count * num(camp[column])) / num(rows('t_pve_map')[0]![column]));
}
