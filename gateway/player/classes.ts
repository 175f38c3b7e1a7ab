import { byKey, num, pairs, type Row } from '../store/tables';
import type { Player } from './player';

const rowOf = (player: Player): Row | undefined => byKey('t_career').get(player.profile.stcareerdb?.icareerlv ?? 0);

/** Percent that the player's official class adds to what a VIP privilege is about. */
export const classBonus = (player: Player, category: number): number =>
  new Map(pairs(rowOf(player)?.mprivilege)).get(category) ?? 0;

/** What the class gives more of: bounties on a new board, free boards a day, free quick kills a day. */
export const classExtra = (player: Player, column: 'bounties' | 'boards' | 'runs'): number => num(rowOf(player)?.[column]);
