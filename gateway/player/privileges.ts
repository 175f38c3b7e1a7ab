import { byKey, pairs } from '../store/tables';
import type { Player } from './player';

/** What the player's VIP level brings of a kind; 0 for nothing. */
export const privilegeOf = ({ profile }: Player, category: number): number =>
  new Map(pairs(byKey('t_vip').get(profile.stvipdb?.iviplvl ?? 0)?.mprivilege)).get(category) ?? 0;
